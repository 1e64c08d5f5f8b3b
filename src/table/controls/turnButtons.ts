import type { TableAction } from '../../protocol/room';
import { boundTotal, isAllInSize, resolveBetSizing, type BetSizing, type TurnOffer } from './betSizing';

/** One button of a turn. What it says is what it sends. */
export interface TurnButton {
  /** As the server offers it. */
  readonly type: string;
  /** As it goes to the server: a raise with the whole stack is an all-in. */
  readonly commandType: string;
  readonly amount: number;
  /** Null where the amount says nothing. */
  readonly shownAmount: number | null;
}

export interface TurnChoice {
  readonly buttons: readonly TurnButton[];
  readonly sizing: BetSizing | null;
  /** The chosen size of a bet or a raise, as a total. */
  readonly total: number;
}

/** All that a player can do now, with the bet that is being chosen. */
export function resolveTurnChoice(offer: TurnOffer, betAmount: number): TurnChoice {
  const sizing = resolveBetSizing(offer);
  const total = sizing ? boundTotal(sizing, betAmount, offer.currencyDecimals) : betAmount;
  const isAllIn = sizing !== null && isAllInSize(sizing, total, offer.currencyDecimals);
  const buttons = offer.actions
    .filter((action) => !sizing?.allInAction || action.type !== 'all-in')
    .map((action) => {
      if (action !== sizing?.action) return toButton(action);
      if (isAllIn) return { ...toButton(sizing.allInAction!), type: action.type };
      return { type: action.type, commandType: action.type, amount: total, shownAmount: sizing.toDisplay(total) };
    });
  return { buttons, sizing, total };
}

export function toButton({ type, minAmount, maxAmount }: TableAction): TurnButton {
  const amount = type === 'all-in' ? maxAmount : minAmount;
  const hasAmount = type !== 'fold' && type !== 'check' && type !== 'call-any';
  return { type, commandType: type, amount, shownAmount: hasAmount ? amount : null };
}

/** What a press of a button does, with the amount as it is written there. */
export function namePress(commandType: string, amount: string | false | undefined): string {
  return amount ? `${commandType} ${amount}` : commandType;
}
