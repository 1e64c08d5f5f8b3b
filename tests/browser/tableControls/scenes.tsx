import { useState, type ComponentType } from 'react';
import type { TableAction } from '../../../src/protocol/room';
import { AutoActionOptions } from '../../../src/table/controls/AutoActionOptions';
import { toAdditionalBetAmounts } from '../../../src/table/controls/betSizing';
import { ShowCardsOptions } from '../../../src/table/controls/ShowCardsOptions';
import { SitOutOptions } from '../../../src/table/controls/SitOutOptions';
import { TopUpOptions } from '../../../src/table/controls/TopUpOptions';
import { TurnActionControls, type BetPreset } from '../../../src/table/controls/TurnActionControls';
import { formatMoney, getAmountDecimals, type TableCurrency } from '../../../src/table/money';
import { clampBetAmount } from '../../../src/table/presentation/potArithmetic';

declare global {
  interface Window {
    /** What the scene's components have asked for. */
    calls: unknown[][];
  }
}
window.calls = [];

const parameters = new URLSearchParams(location.search);
const layout = {
  isMobile: parameters.has('mobile'),
  microDesktopPresentation: parameters.has('micro'),
};

const dollars: TableCurrency = { currencyType: 'fiat', currency: 'USD' };
const chips: TableCurrency = { currencyType: 'tournament_chips', currency: '' };
const bnb: TableCurrency = { currencyType: 'crypto', currency: 'BNB' };

function note(name: string) {
  return (...values: unknown[]): void => void window.calls.push([name, ...values]);
}

const fractions: Record<BetPreset, number> = { halfPot: 0.5, threeFourthsPot: 0.75, fullPot: 1 };

interface TurnSceneProps {
  actions: TableAction[];
  playerCurrentBet?: number;
  pot?: number;
  gameType?: string;
  currency?: TableCurrency;
}

/** A turn with a table around it that bounds the amount as the real one does. */
function Turn({ actions, playerCurrentBet = 0, pot = 24, gameType = 'texas', currency = dollars }: TurnSceneProps) {
  const sizing = actions.find(({ type }) => type === 'raise' || type === 'bet');
  const [betAmount, setBetAmount] = useState(sizing?.minAmount ?? 0);
  const currencyDecimals = getAmountDecimals(currency);
  const change = (amount: number | BetPreset): void => {
    note('bet')(amount);
    const additional = toAdditionalBetAmounts({ gameType, actions, playerCurrentBet, currencyDecimals });
    const share = typeof amount === 'string' ? pot * fractions[amount] : amount;
    const target = typeof amount === 'string' && additional ? additional.toTotal(share) : share;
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

function Away(props: Partial<Parameters<typeof TurnActionControls>[0]>) {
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
      formatCurrency={String}
      onBetAmountChange={note('bet')}
      onSendAction={note('send')}
      onRejoinClick={note('rejoin')}
      {...props}
    />
  );
}

function PreActions({ facingBet = false, type = 'texas' }: { facingBet?: boolean; type?: string }) {
  const [selected, setSelected] = useState<'checkOrFold' | 'call' | 'callAny' | 'allIn' | 'fold' | null>(null);
  const call = action('call', 12.5, 12.5);
  return (
    <AutoActionOptions
      {...layout}
      type={type}
      isEnabled
      potentialActions={[facingBet ? call : action('check'), action('fold'), action('all-in', 240, 240)]}
      selectedAutoAction={selected}
      preActionFoldLabel={type === 'texas' ? (facingBet ? 'Fold' : 'Check/Fold') : undefined}
      formatCurrency={(amount) => formatMoney(amount, dollars)}
      onAutoActionChange={(button, amount) => {
        note('auto')(button, amount);
        const intents = { check: 'checkOrFold', fold: facingBet ? 'fold' : 'checkOrFold', call: 'call' } as const;
        const more = { 'call-any': 'callAny', 'all-in': 'allIn' } as const;
        setSelected(button === null ? null : { ...intents, ...more }[button as keyof typeof intents]);
      }}
    />
  );
}

function SeatOptions({ iconOnly = true }: { iconOnly?: boolean }) {
  const [lists, setLists] = useState({ next: true, all: false, hand: false, bb: true });
  const holds = (isIn: boolean): string[] => (isIn ? ['me'] : []);
  return (
    <div style={{ position: 'fixed', bottom: 16, left: 16, display: 'grid', gap: 8 }}>
      <SitOutOptions
        playerId="me"
        roomType="texas"
        iconOnly={iconOnly}
        isSatOut={false}
        willSitOutNextHandPlayers={holds(lists.hand)}
        willSitOutNextBbPlayers={holds(lists.bb)}
        onSitOutOptionChange={(hand) => setLists({ ...lists, hand })}
        onSitOutBbOptionChange={(bb) => setLists({ ...lists, bb })}
      />
      <TopUpOptions
        playerId="me"
        iconOnly={iconOnly}
        isSatOut={false}
        topUpNextHandPlayers={holds(lists.next)}
        topUpAllHandsPlayers={holds(lists.all)}
        onTopUpOptionChange={(option) => setLists({ ...lists, next: option === 'next', all: option === 'all' })}
      />
    </div>
  );
}

function action(type: string, minAmount = 0, maxAmount = minAmount): TableAction {
  return { type, minAmount, maxAmount };
}

const openingTurn = [action('fold'), action('call', 2), action('raise', 4, 200), action('all-in', 200)];

export const scenes: Record<string, ComponentType> = {
  turn: () => <Turn actions={openingTurn} />,
  check: () => <Turn actions={[action('fold'), action('check'), action('bet', 2, 98.5), action('all-in', 98.5)]} />,
  apart: () => (
    <Turn actions={[action('fold'), action('call', 2), action('raise', 4, 100), action('all-in', 90)]} playerCurrentBet={2} />
  ),
  five: () => (
    <Turn
      actions={[action('fold'), action('check'), action('call', 1250), action('raise', 2500, 90000), action('all-in', 123456)]}
      currency={chips}
      pot={7400}
    />
  ),
  short: () => <Turn actions={[action('fold'), action('all-in', 3.4)]} />,
  stuck: () => <Turn actions={[action('fold'), action('call', 4), action('raise', 8, 8), action('all-in', 8)]} />,
  aof: () => <Turn gameType="aof" actions={[action('fold'), action('all-in', 5)]} />,
  crypto: () => (
    <Turn
      actions={[action('fold'), action('call', 0.00125), action('raise', 0.0025, 0.1234567), action('all-in', 0.1234567)]}
      currency={bnb}
      pot={0.0075}
    />
  ),
  preActions: () => <PreActions />,
  preActionsFacingBet: () => <PreActions facingBet />,
  preActionsAof: () => <PreActions type="aof" />,
  sitOut: () => (
    <Away
      isSitOut
      sitOutBank={{ isActive: true, remainingSeconds: 125.2, expiresAt: new Date(Date.now() + 125_200).toISOString() }}
    />
  ),
  sitOutWithoutBank: () => <Away isSitOut />,
  tournamentSitOut: () => <Away isTournamentSitOut />,
  waitingForBigBlind: () => <Away isWaitingForBigBlind />,
  seatOptions: () => <SeatOptions />,
  seatOptionsInWords: () => <SeatOptions iconOnly={false} />,
  showCards: () => <ShowCardsOptions {...layout} cards={['10H', 'AS']} onOptionSelect={note('show')} />,
};
