import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { TableAction, TurnCommand } from '../../protocol/room';
import { findSizingAction, toAdditionalBetAmounts } from './betSizing';
import type { BetPreset } from './TurnActionControls';
import { clampBetAmount, potForBetSizing, potFractionAmount } from '../presentation/potArithmetic';
import { getTableCurrency } from '../picture/tableCurrency';

const potFractions: Record<BetPreset, number> = { halfPot: 0.5, threeFourthsPot: 0.75, fullPot: 1 };

export function clampToAction({ minAmount, maxAmount }: TableAction, target: number, room: IJoinedRoomState): number {
  return clampBetAmount({ target, minAmount, maxAmount, currencyDecimals: getTableCurrency(room).currencyPrecision });
}

/** The total that the player's bet in this round would come to. Null while there is nothing to bet. */
export function chooseBetAmount(
  choice: number | BetPreset,
  room: IJoinedRoomState,
  playerCurrentBet: number,
): number | null {
  const action = findSizingAction(room.availableActions?.actions ?? []);
  if (!action) return null;
  const target = typeof choice === 'number' ? choice : sizeByPot(choice, room, playerCurrentBet);
  return clampToAction(action, target ?? action.minAmount, room);
}

/** A part of the pot means chips to add, where that is how the player chooses them. */
function sizeByPot(preset: BetPreset, room: IJoinedRoomState, playerCurrentBet: number): number | null {
  const totalPot = potForBetSizing(room);
  if (totalPot === 0) return null;
  const amount = potFractionAmount({ totalPot, fraction: potFractions[preset] });
  const actions = room.availableActions?.actions ?? [];
  const turn = {
    gameType: room.type,
    actions,
    playerCurrentBet,
    currencyDecimals: getTableCurrency(room).currencyPrecision,
  };
  return toAdditionalBetAmounts(turn)?.toTotal(amount) ?? amount;
}

/** The chosen amount lives as long as its turn; a turn that is offered anew only bounds it. */
export function followTurn(betAmount: number, room: IJoinedRoomState, previous: TurnCommand | null): number {
  const action = findSizingAction(room.availableActions?.actions ?? []);
  if (!action) return betAmount;
  return isSameTurn(room.availableActions, previous) ? clampToAction(action, betAmount, room) : action.minAmount;
}

function isSameTurn(turn: TurnCommand | null, other: TurnCommand | null): boolean {
  return turn?.turnId === other?.turnId && turn?.actionRequestId === other?.actionRequestId;
}
