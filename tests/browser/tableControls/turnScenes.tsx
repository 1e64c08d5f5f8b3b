/*
 * Shows the controls of a player's turn, of a player who is away and of the choices made before a
 * turn, with amounts picked for edge cases. Turn keeps the bet amount itself: a request from the
 * controls is recorded, turned into a total, clamped and handed back as a prop. Away has no state,
 * and PreActions keeps the selected intent. Requests to send or rejoin are only recorded through
 * note.
 */
import { useState } from 'react';
import { getRoomCurrencyPrecision } from '../../../src/cash/vocabulary/cashAmounts';
import { formatMoney, type TableCurrency } from '../../../src/figures/money';
import type { AutoActionIntent, TableAction } from '../../../src/protocol/room';
import { AutoActionOptions } from '../../../src/table/controls/AutoActionOptions';
import { toAdditionalBetAmounts } from '../../../src/table/controls/betSizing';
import { getAutoActionIntent } from '../../../src/table/controls/preActions';
import {
  TurnActionControls,
  type BetPreset,
  type TurnActionControlsProps,
} from '../../../src/table/controls/TurnActionControls';
import { clampBetAmount } from '../../../src/table/presentation/potArithmetic';
import { action, bnb, chips, dollars, formatDollars, layout, note, timeIn } from './setting';

/**
 * Each preset as a share of the pot.
 */
const fractions: Record<BetPreset, number> = { halfPot: 0.5, threeFourthsPot: 0.75, fullPot: 1 };
const fold = action('fold');
const check = action('check');

interface TurnProps {
  actions: TableAction[];
  playerCurrentBet?: number;
  pot?: number;
  gameType?: string;
  currency?: TableCurrency;
}

/** A turn with a table around it that bounds the amount as the real one does. */
function Turn({ actions, playerCurrentBet = 0, pot = 24, gameType = 'texas', currency = dollars }: TurnProps) {
  // Scenes with neither a raise nor a bet leave this undefined, and the amount then starts at 0.
  const sizing = actions.find(({ type }) => type === 'raise' || type === 'bet');
  const [betAmount, setBetAmount] = useState(sizing?.minAmount ?? 0);
  const currencyDecimals = getRoomCurrencyPrecision(currency);
  const change = (amount: number | BetPreset): void => {
    // Recorded before any conversion, so window.calls shows what the control asked for and not the
    // clamped result.
    note('bet')(amount);
    const additional = toAdditionalBetAmounts({ gameType, actions, playerCurrentBet, currencyDecimals });
    // With the usual pot of 24, halfPot becomes 12 and threeFourthsPot 18. A number passes
    // unchanged.
    const share = typeof amount === 'string' ? pot * fractions[amount] : amount;
    // Only a preset's share goes through toTotal. A number from the controls is taken as a total
    // already, so converting it too would change what the player entered.
    const target = typeof amount === 'string' && additional ? additional.toTotal(share) : share;
    // The spread supplies minAmount and maxAmount. It counts on a raise or bet being among the
    // actions; without one there are no bounds to clamp to.
    setBetAmount(clampBetAmount({ target, ...sizing!, currencyDecimals }));
  };
  return (
    <TurnActionControls
      {...layout}
      gameType={gameType}
      isSitOut={false}
      isCurrentPlayerTurn
      availableActions={{ actions }}
      betAmount={betAmount}
      playerCurrentBet={playerCurrentBet}
      currencyDecimals={currencyDecimals}
      formatCurrency={(amount) => formatMoney(amount, currency)}
      onBetAmountChange={change}
      onSendAction={note('send')}
      onRejoinClick={note('rejoin')}
    />
  );
}

/**
 * The scene's props are spread last, so they replace the defaults of a player who is seated but
 * not on turn.
 */
function Away(props: Partial<TurnActionControlsProps>) {
  return (
    <TurnActionControls
      {...layout}
      gameType="texas"
      isSitOut={false}
      isCurrentPlayerTurn={false}
      availableActions={{ actions: [] }}
      betAmount={0}
      playerCurrentBet={0}
      currencyDecimals={2}
      formatCurrency={formatDollars}
      onBetAmountChange={note('bet')}
      onSendAction={note('send')}
      onRejoinClick={note('rejoin')}
      {...props}
    />
  );
}

interface PreActionsProps {
  type?: string;
  first?: TableAction;
  foldLabel?: string;
}

function PreActions({ type = 'texas', first = check, foldLabel }: PreActionsProps) {
  const [selected, setSelected] = useState<AutoActionIntent | null>(null);
  return (
    <AutoActionOptions
      {...layout}
      type={type}
      isEnabled
      potentialActions={[first, fold, action('all-in', 240)]}
      selectedAutoAction={selected}
      preActionFoldLabel={foldLabel}
      formatCurrency={formatDollars}
      onAutoActionChange={(button, amount) => {
        note('auto')(button, amount);
        // A null button clears the choice. Otherwise the intent is derived with the same fold
        // label that the control shows, so that both speak of the same action.
        setSelected(button === null ? null : getAutoActionIntent(button, foldLabel));
      }}
    />
  );
}

const fiveActions = [fold, check, action('call', 1250), action('raise', 2500, 90_000), action('all-in', 123_456)];
/**
 * Amounts finer than two decimals, to be shown in a currency whose precision comes from
 * getRoomCurrencyPrecision.
 */
const fineActions = [fold, action('call', 0.00125), action('raise', 0.0025, 0.1234567), action('all-in', 0.1234567)];

export const turnScenes = {
  turn: () => <Turn actions={[fold, action('call', 2), action('raise', 4, 200), action('all-in', 200)]} />,
  check: () => <Turn actions={[fold, check, action('bet', 2, 98.5), action('all-in', 98.5)]} />,
  // Here the all-in of 90 is lower than the raise's upper bound of 100, and 2 are already bet.
  apart: () => (
    <Turn actions={[fold, action('call', 2), action('raise', 4, 100), action('all-in', 90)]} playerCurrentBet={2} />
  ),
  five: () => <Turn actions={fiveActions} currency={chips} pot={7400} />,
  short: () => <Turn actions={[fold, action('all-in', 3.4)]} />,
  // A raise given one amount has 8 as both minimum and maximum, so the bet can't be moved.
  stuck: () => <Turn actions={[fold, action('call', 4), action('raise', 8), action('all-in', 8)]} />,
  aof: () => <Turn gameType="aof" actions={[fold, action('all-in', 5)]} />,
  crypto: () => <Turn actions={fineActions} currency={bnb} pot={0.0075} />,
  preActions: () => <PreActions foldLabel="Check/Fold" />,
  preActionsFacingBet: () => <PreActions first={action('call', 12.5)} foldLabel="Fold" />,
  preActionsAof: () => <PreActions type="aof" />,
  // Both values come from the same 125.2 seconds, but expiresAt counts from the load of the page.
  sitOut: () => <Away isSitOut sitOutBank={{ isActive: true, remainingSeconds: 125.2, expiresAt: timeIn(125.2) }} />,
  sitOutWithoutBank: () => <Away isSitOut />,
  tournamentSitOut: () => <Away isTournamentSitOut />,
  waitingForBigBlind: () => <Away isWaitingForBigBlind />,
};
