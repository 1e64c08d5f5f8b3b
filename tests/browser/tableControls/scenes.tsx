/*
 * Exports a map from scene names to components that show the table's controls, panels, dialogs and
 * throwables, each with fixed data and no server. Wrapper components hold the state a table would
 * hold, so a choice made in a control comes back to it as a prop. Most callbacks go through
 * `note`, which appends the call to `window.calls`, where code outside React can read it. The
 * query string sets the layout for the whole page and the throw that arrives. Module-level dates
 * count from one base time taken at load, so constants that use it must stand below it.
 */
import { useCallback, useEffect, useState, type ComponentType } from 'react';
import { createBrowserEnvironment } from '../../../src/core/browserEnvironment';
import type {
  ActivityMessage,
  PlayerTurnRecord,
  RoomPlayer,
  SitOptions,
  TableAction,
} from '../../../src/protocol/room';
import type { TableReactionId } from '../../../src/protocol/tableReaction';
import { AutoActionOptions } from '../../../src/table/controls/AutoActionOptions';
import { toAdditionalBetAmounts } from '../../../src/table/controls/betSizing';
import { ShowCardsOptions } from '../../../src/table/controls/ShowCardsOptions';
import { SitOutOptions } from '../../../src/table/controls/SitOutOptions';
import { TopUpOptions } from '../../../src/table/controls/TopUpOptions';
import { TurnActionControls, type BetPreset } from '../../../src/table/controls/TurnActionControls';
import { formatMoney, getAmountDecimals, type TableCurrency } from '../../../src/table/money';
import BuyinModal, { type BuyinModalProps } from '../../../src/table/panels/BuyinModal';
import { GameInfoPanel } from '../../../src/table/panels/GameInfoPanel';
import { TableStatusBar, type TableStatusBarProps } from '../../../src/table/panels/TableStatusBar';
import WinnersDisplay from '../../../src/table/panels/WinnersDisplay';
import { WinTournamentModal } from '../../../src/table/panels/WinTournamentModal';
import { clampBetAmount } from '../../../src/table/presentation/potArithmetic';
import { getTableReactionPoint } from '../../../src/table/throwables/getTableReactionPoint';
import { tableReactionCatalog } from '../../../src/table/throwables/tableReactionCatalog';
import { TableReactionOverlay } from '../../../src/table/throwables/TableReactionOverlay';
import { TableReactionPicker } from '../../../src/table/throwables/TableReactionPicker';
import { TableThrowables, type TableReactionStatus } from '../../../src/table/throwables/TableThrowables';
import { useStore } from '../../../src/ui/useStore';
import { useWindowContext } from '../../../src/ui/WindowContext';

declare global {
  interface Window {
    /** What the scene's components have asked for. */
    calls: unknown[][];
    /**
     * Set by an effect in `Info`; before that scene has mounted there is nothing to call.
     */
    addLogLine: () => void;
  }
}
// Must exist before the first callback fires, because `note` pushes to it without checking.
window.calls = [];

// `note` can be used above its definition because function declarations are hoisted. The cast
// hides that just these four methods exist; calling another one of the handler would throw.
window.interactionHandler = {
  sendTournamentRebuyAccept: note('accept rebuy'),
  sendTournamentRebuyDecline: note('decline rebuy'),
  sendTournamentAddonAccept: note('accept addon'),
  sendTournamentAddonDecline: note('decline addon'),
} as unknown as typeof window.interactionHandler;

/**
 * Read once at load. For the layout flags presence alone counts, so `?mobile=0` turns the mobile
 * layout on just as `?mobile` does.
 */
const parameters = new URLSearchParams(location.search);
const layout = {
  isMobile: parameters.has('mobile'),
  microDesktopPresentation: parameters.has('micro'),
};

const dollars: TableCurrency = { currencyType: 'fiat', currency: 'USD' };
const chips: TableCurrency = { currencyType: 'tournament_chips', currency: '' };
const bnb: TableCurrency = { currencyType: 'crypto', currency: 'BNB' };

/**
 * Returns a callback that records its name followed by its arguments: `note('send')('call', 2)`
 * appends `['send', 'call', 2]`. `window.calls` is looked up at the time of the call, so an array
 * put in its place later receives the later entries. The inner `void` drops the new length that
 * `push` returns.
 */
function note(name: string) {
  return (...values: unknown[]): void => void window.calls.push([name, ...values]);
}

/**
 * Shares of the pot before any conversion: with the default pot of 24 the presets give 12, 18 and
 * 24.
 */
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
  // Takes the first raise or bet in the list. Turns that offer neither, such as `short` and `aof`,
  // leave this undefined and start with an amount of 0; `openingTurn` starts at its minimum raise
  // of 4.
  const sizing = actions.find(({ type }) => type === 'raise' || type === 'bet');
  const [betAmount, setBetAmount] = useState(sizing?.minAmount ?? 0);
  const currencyDecimals = getAmountDecimals(currency);
  // A number is an amount already chosen; a string names a share of the pot that still has to be
  // turned into one.
  const change = (amount: number | BetPreset): void => {
    // Records what the control asked for, before conversion and clamping, so the log can differ
    // from the amount shown afterwards.
    note('bet')(amount);
    const additional = toAdditionalBetAmounts({ gameType, actions, playerCurrentBet, currencyDecimals });
    const share = typeof amount === 'string' ? pot * fractions[amount] : amount;
    // A preset is a sum to add on top, so it goes through `toTotal` when the helper gives a
    // conversion. Plain numbers skip this, and without a conversion the share itself is the
    // target.
    const target = typeof amount === 'string' && additional ? additional.toTotal(share) : share;
    // Spreading `sizing` supplies `minAmount` and `maxAmount` as the bounds, 4 and 200 for
    // `openingTurn`. The assertion holds only for turns with a bet or raise; without one the
    // spread would add no bounds at all.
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
 * The same controls as in `Turn`, but with no turn, no actions and no bet. `props` is spread last,
 * so a scene needs to name only the reason the player is away.
 */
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

/**
 * Facing a bet changes three things together: the first action becomes a call of 12.5 in place of
 * a check, the fold label shortens to Fold, and folding is stored as its own choice. For types
 * other than `texas` no label is passed.
 */
function PreActions({ facingBet = false, type = 'texas' }: { facingBet?: boolean; type?: string }) {
  // These are the names the control uses for its selected option; they differ from the button
  // names it reports, so the change handler translates between the two.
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
        // Records the button under the name the control reported, before translation. A null
        // button means the choice was taken back.
        note('auto')(button, amount);
        // With no bet to face, check and fold are one choice, so both light up `checkOrFold`.
        // Facing a bet, `fold` stands alone.
        const intents = { check: 'checkOrFold', fold: facingBet ? 'fold' : 'checkOrFold', call: 'call' } as const;
        const more = { 'call-any': 'callAny', 'all-in': 'allIn' } as const;
        // The cast only satisfies the type checker; the merged object also holds the keys of
        // `more`. So `call-any` gives `callAny`, null clears the selection, and a button name in
        // neither table would store undefined.
        setSelected(button === null ? null : { ...intents, ...more }[button as keyof typeof intents]);
      }}
    />
  );
}

/**
 * Four flags stand in for the table's player lists. At the start the player is down for a top-up
 * next hand and for sitting out at the next big blind.
 */
function SeatOptions({ iconOnly = true }: { iconOnly?: boolean }) {
  // `next` and `all` belong to the top-up control, `hand` and `bb` to the sit-out control. They
  // share one object, so each handler has to copy the others along or it would lose them.
  const [lists, setLists] = useState({ next: true, all: false, hand: false, bb: true });
  // The controls take lists of player ids, not flags. The id in the list must equal the `playerId`
  // passed to them, otherwise the option would not count as this player's.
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

/**
 * Leaving out the maximum makes it equal to the minimum: `action('call', 2)` is exactly 2,
 * `action('raise', 4, 200)` is a range, and `action('fold')` is 0 to 0.
 */
function action(type: string, minAmount = 0, maxAmount = minAmount): TableAction {
  return { type, minAmount, maxAmount };
}

const openingTurn = [action('fold'), action('call', 2), action('raise', 4, 200), action('all-in', 200)];

/**
 * One base for all of `timeIn`, so a given offset yields the same string on every render and
 * related times keep their distance from each other.
 */
const now = Date.now();
/**
 * Negative offsets lie in the past. As a `const` arrow function it is not hoisted, unlike `note`
 * and `action`, so module-level data that calls it has to stay below this line.
 */
const timeIn = (seconds: number): string => new Date(now + seconds * 1000).toISOString();
const reaction: TableReactionStatus = {
  id: '1',
  sourceUsername: 'RiverRat',
  targetUsername: 'Queen of Hearts 1987',
  reactionLabel: 'Banana',
  reactionAssetUrl: tableReactionCatalog.banana.assetUrl,
};

/**
 * Starts from a bar with nothing to report. Of the layout flags it passes on only `isMobile`, and
 * `props` can override even that.
 */
function StatusBar(props: Partial<TableStatusBarProps>) {
  return (
    <TableStatusBar
      isMobile={layout.isMobile}
      isTableClosed={false}
      isTournamentStarting={false}
      tournamentExtraInformation={null}
      gameStartingIn={null}
      notification={null}
      tableReactionStatus={null}
      {...props}
    />
  );
}

/**
 * `Results` takes the first four by position, and `u1` and `u2` are also the two avatars in
 * `Throwing`. Seat index 3 stays empty because `BuyIn` asks for it.
 */
const players: RoomPlayer[] = [
  { userId: 'u1', username: 'North', seatIndex: 0, balance: 198.5, currentBet: 2, isPlayingCurrentGame: true },
  { userId: 'u2', username: 'RiverRat', seatIndex: 1, balance: 1240, isPlayingCurrentGame: true, hasFolded: true },
  { userId: 'u3', username: 'Queen of Hearts 1987 the Great', seatIndex: 2, balance: 80, isPlayingCurrentGame: true },
  { userId: 'u4', username: 'South', seatIndex: 4, balance: 12, isSitOut: true },
  { userId: 'u5', username: 'Late', seatIndex: 5, balance: 100, isWaitingForNextHand: true },
];

/**
 * The `map` at the end gives the 15 messages timestamps one second apart, from 60 to 46 seconds
 * before load, so they are in time order. It copies `data` to do so.
 */
const activity: ActivityMessage[] = [
  { template: 'playerJoin', data: { username: 'Late' } },
  { template: 'systemMessage', data: { message: 'Hand started' } },
  { template: 'stateChange', data: { state: 'PreFlop' } },
  { template: 'blindPost', data: { username: 'RiverRat', amount: 1, blindType: 'small blind' } },
  { template: 'blindPost', data: { username: 'North', amount: 2, blindType: 'big blind' } },
  { template: 'playerAction', data: { username: 'Queen of Hearts 1987 the Great', action: 'raise', amount: 12.5 } },
  { template: 'playerAction', data: { username: 'South', action: 'fold', amount: 0 } },
  { template: 'playerAction', data: { username: 'RiverRat', action: 'call', amount: 12.5 } },
  { template: 'playerAction', data: { username: 'North', action: 'check' } },
  { template: 'stateChange', data: { state: 'flop' } },
  { template: 'playerAction', data: { username: 'RiverRat', action: 'all-in', amount: 1240 } },
  { template: 'excessChipsReturn', data: { username: 'RiverRat', amount: 1042, reason: 'smaller_stack' } },
  { template: 'finalPot', data: { amount: 402.5 } },
  {
    template: 'winners',
    data: { winners: [{ username: 'North', amount: 402.5, handRank: 'Two Pair' }, { username: 'RiverRat', amount: 12 }] },
  },
  { template: 'gameStarting', data: { seconds: 5 } },
].map((message, index) => ({ ...message, data: { ...message.data, timestamp: timeIn(index - 60) } }));

/**
 * `inline` is passed on as `inlineTrigger`.
 */
function Info({ inline = false }: { inline?: boolean }) {
  const [messages, setMessages] = useState(activity);
  // Publishes the function after the first render. With an empty dependency list it is set once
  // and stays the same function while the log grows.
  useEffect(() => {
    window.addLogLine = () =>
      setMessages((lines) => {
        // Inside the updater `lines` is the current list, so calls in quick succession each add a
        // line. The length numbers them: the first is a bet of 15 stamped 15 seconds after load,
        // the next 16 at 16 seconds.
        const data = { username: 'North', action: 'bet', amount: lines.length, timestamp: timeIn(lines.length) };
        return [...lines, { template: 'playerAction', data }];
      });
  }, []);
  return (
    <GameInfoPanel
      players={players}
      pot={27.5}
      currentBet={12.5}
      roundName="preFlop"
      activePlayerId="u3"
      dealerId="u1"
      smallBlindId="u1"
      bigBlindId="u3"
      smallBlind={1}
      bigBlind={2}
      ante={0}
      roomType="texas"
      formatCurrency={formatDollars}
      activityMessages={messages}
      inlineTrigger={inline}
    />
  );
}

/**
 * `state` goes into `sitOptions` and the remaining props go to the modal, where they override the
 * defaults by being spread last.
 */
function BuyIn({ state, ...props }: Partial<BuyinModalProps> & { state?: Partial<SitOptions> }) {
  // Built anew on every render, so its identity changes. The merge is one level deep: a scene that
  // passes `gameState` has to give `isGameActive` and `requiresChoice` again.
  const sitOptions: SitOptions = {
    seatIndex: 3,
    buyInLimits: { min: 40, max: 200 },
    gameState: { isGameActive: true, requiresChoice: true },
    ...state,
  };
  const [isOpen, setIsOpen] = useState(true);
  // Records the call first, then unmounts the dialog. The function keeps its identity across
  // renders.
  const close = useCallback(() => {
    note('close')();
    setIsOpen(false);
  }, []);
  if (!isOpen) return null;
  return (
    <BuyinModal
      sitOptions={sitOptions}
      roomName="Rio Grande #4"
      type="texas"
      smallBlind={1}
      bigBlind={2}
      ante={0}
      currency="USD"
      currencyType="fiat"
      userBalance={1234.5}
      onConfirm={note('confirm')}
      onClose={close}
      isMobile={layout.isMobile}
      {...props}
    />
  );
}

/**
 * Everything about a balance warning except its `type`, which each scene adds. 40 and 200 repeat
 * the default buy-in limits.
 */
const warning = { currentBalance: 3, requiredAmount: 40, recommendedAmount: 200, willSitOut: true };
/**
 * `secondsToExpire` and `expiresAt` state the same 45 seconds, one as a fixed number and one as a
 * moment counted from load.
 */
const rebuyOffer = { tournamentId: 't1', chips: 1500, price: 5.5, secondsToExpire: 45, expiresAt: timeIn(45) };
const addonOffer = { tournamentId: 't1', chips: 3000, price: 5, maxPerPlayer: 1, endsAt: timeIn(245) };

/**
 * Listed from last place to first, with `position` counting down from 12. `Math.max` keeps the
 * prize index at 0 up to index 7; then come 12.5, 80, 240 and 1200 for positions 4 to 1. Only the
 * winner, index 11, has chips left.
 */
const rankingData = Array.from({ length: 12 }, (_, index) => ({
  id: String(index),
  position: 12 - index,
  username: index === 9 ? 'North' : index === 11 ? 'Queen of Hearts 1987' : `Player ${12 - index}`,
  country: ['BR', 'CN', 'BD'][index % 3],
  balance: index === 11 ? 180_000 : 0,
  prize: [0, 12.5, 80, 240, 1200][Math.max(0, index - 7)],
}));

/**
 * `seconds` is passed on as `secondsToClose`, so `wonClosing` starts with 2.
 */
function Won({ hasPrize = true, seconds = 20 }: { hasPrize?: boolean; seconds?: number }) {
  // The value is never read; setting it is what causes the redraw. Random numbers serve because
  // React skips the redraw if the state stays equal.
  const [, drawAgain] = useState(0);
  // As often as a table does while it is played on.
  useEffect(() => {
    // Each tick rebuilds `winnerInformation` and `onClose`, while `rankingData` stays the same
    // array. A timer in the modal has to keep going across those new props if it is ever to
    // finish.
    const timer = setInterval(() => drawAgain(Math.random()), 150);
    // Without this the interval would go on after the scene is gone, setting state on an unmounted
    // component.
    return () => clearInterval(timer);
  }, []);
  return (
    <WinTournamentModal
      winnerInformation={{
        username: 'Queen of Hearts 1987',
        country: 'BR',
        chips: 180_000,
        ...(hasPrize && { prize: 1200 }),
      }}
      rankingData={rankingData}
      secondsToClose={seconds}
      currentUsername="North"
      onClose={note('close')}
      isMobile={layout.isMobile}
    />
  );
}

/**
 * The index drives every changing field, and `index % 3` picks the same player in both the id and
 * the name list. Index 2 is a call by `u3` of 5 into a pot of 22, before the flop; index 3 is a
 * check by `u1` for 0 into 31.5, with three cards on the board. Only the balance of `u1` moves,
 * from 198 down to 193.
 */
const turnHistory: PlayerTurnRecord[] = ['call', 'raise', 'call', 'check', 'bet', 'fold'].map((type, index) => ({
  time: `10:0${index}:12`,
  roundName: index < 3 ? 'preFlop' : 'flop',
  userId: ['u1', 'u2', 'u3'][index % 3]!,
  username: ['North', 'RiverRat', 'Queen of Hearts 1987'][index % 3]!,
  selectedAction: { action: type, amount: type === 'check' || type === 'fold' ? 0 : 2 + index * 1.5 },
  availableActions: [action('fold'), action('call', 2), action('raise', 4, 200)],
  pot: 3 + index * 9.5,
  communityCards: index < 3 ? [] : ['AS', '10H', '4D'],
  playerBalances: [
    { userId: 'u1', username: 'North', amount: 198 - index },
    { userId: 'u2', username: 'RiverRat', amount: 1240 },
    { userId: 'u3', username: 'Queen of Hearts 1987', amount: 80.5 },
  ],
  playerCurrentBets: [{ userId: 'u2', amount: 1 }, { userId: 'u3', amount: 2 }],
  playerCards: [{ userId: 'u1', cards: ['AD', 'KD'] }, { userId: 'u2', cards: ['9C', '9S'] }],
  dealerId: 'u1',
  smallBlindId: 'u2',
  bigBlindId: 'u3',
}));

/**
 * The currency changes how the sums are shown; the sums themselves stay the same in
 * `resultsInChips`.
 */
function Results({ currency = dollars }: { currency?: TableCurrency }) {
  // Taking the pin off removes the display, and nothing in the scene brings it back.
  const [isPinned, setIsPinned] = useState(true);
  if (!isPinned) return null;
  // The listed cards combine the winner's AD KD with AS, 10H and 10D from the board below. A
  // change to either has to be repeated here.
  const twoPair = { value: 3, handName: 'two pair', handRank: '1204', winningCards: ['AS', 'AD', '10H', '10D', 'KD'] };
  return (
    <WinnersDisplay
      players={players.slice(0, 4)}
      winners={[{ userId: 'u1', wonAmount: 402.5, pot: 402.5, cards: ['AD', 'KD'], handRank: twoPair }]}
      nonWinners={[
        { userId: 'u2', pot: 402.5, cards: ['9C', '9S'], handRank: { value: 2, handName: 'pair', handRank: '88' } },
        { userId: 'u3', hasFolded: true },
      ]}
      communityCards={['AS', '10H', '4D', '10D', '2C']}
      playerTurnHistory={turnHistory}
      isPinned
      onPinToggle={() => setIsPinned(false)}
      currency={currency}
      roomId="r1"
      gameId="g-7f3a91"
    />
  );
}

/**
 * Left and top in pixels. With avatars 80 wide and high the centres lie at (200, 460) and (860,
 * 200). The keys have to be ids found in `seated`, since the click handler asserts that its lookup
 * succeeds.
 */
const avatarPlaces = { u1: [160, 420], u2: [820, 160] } as const;
/**
 * The flag is set for all five, also for the players who sit out or wait, though only two of them
 * get an avatar.
 */
const seated = players.map((player) => ({ ...player, isActiveInCurrentGame: true }));

/**
 * Runs the real `TableThrowables` with browser timers. A click on an avatar opens the picker, a
 * pick goes from the picker to the controller, and the request ends in `window.calls`. Nothing
 * answers that request here; the separate button feeds in an event as though the server had sent
 * it. The room id `r1` appears in the controller, the point lookup, the event and the wrapper's
 * attribute, and has to be the same in all of them.
 */
function Throwing() {
  const { document } = useWindowContext();
  // The initializer function makes React build the controller once. Built directly in the render,
  // a new one would be created each time, and its state would be lost if it were used.
  const [throwables] = useState(
    () =>
      new TableThrowables({
        roomId: 'r1',
        timers: createBrowserEnvironment(window).timers,
        requestSendTableReaction: note('throw'),
        // Binds the document and the room, so the controller needs to know only the user id. The
        // name on the right is the imported helper, not this property.
        getTableReactionPoint: (userId) => getTableReactionPoint(document, 'r1', userId),
      }),
  );
  // Selects the whole state, as the overlay, the picker and the status bar below each read a
  // different part of it.
  const state = useStore(throwables, (current) => current);
  // Plays a throw from North at RiverRat. The reaction comes from `?throw=`, with `banana` used
  // only when the parameter is absent; the cast does not check that the id exists.
  const receive = (reactionId: TableReactionId): void => {
    const names = { sourceUserId: 'u1', sourceUsername: 'North', targetUserId: 'u2', targetUsername: 'RiverRat' };
    // A fresh id per click makes repeated throws separate events, although `sequence` stays 1.
    const reactionEventId = String(Math.random());
    throwables.handleTableReactionEvent({ reactionEventId, roomId: 'r1', sequence: 1, serverTime: '', reactionId, ...names });
  };
  return (
    <div style={{ position: 'absolute', inset: 0 }} data-poker-table-reaction-overlay-room-id="r1">
      {Object.entries(avatarPlaces).map(([userId, [left, top]]) => (
        <button
          key={userId}
          type="button"
          data-poker-reaction-player-avatar={userId}
          style={{ position: 'absolute', left, top, width: 80, height: 80, borderRadius: 40, background: '#345' }}
          onClick={(event) =>
            throwables.handleOpenTableReactionPicker(seated.find((player) => player.userId === userId)!, event.currentTarget)
          }
        >
          {userId}
        </button>
      ))}
      <button type="button" onClick={() => receive((parameters.get('throw') ?? 'banana') as TableReactionId)}>
        A throw comes
      </button>
      <TableReactionOverlay reactions={state.activeTableReactions} />
      <TableReactionPicker
        anchorEl={state.tableReactionPickerTarget?.anchorEl ?? null}
        targetUsername={state.tableReactionPickerTarget?.username ?? ''}
        cooldownSeconds={state.tableReactionCooldownSecondsRemaining}
        onSelect={throwables.handleSelectTableReaction}
        onClose={throwables.handleCloseTableReactionPicker}
      />
      <StatusBar tableReactionStatus={state.tableReactionStatus} />
    </div>
  );
}

/**
 * A declaration at module level, so its identity is stable across renders of `Info`, unlike the
 * inline formatter in `Turn`.
 */
function formatDollars(amount: number): string {
  return formatMoney(amount, dollars);
}

/**
 * The values are rendered as components. Their element trees are built at render time, but what
 * they take from module constants was fixed at load.
 */
export const scenes: Record<string, ComponentType> = {
  turn: () => <Turn actions={openingTurn} />,
  // Offers a bet in place of a raise, which `Turn` treats the same way when it looks for the
  // range.
  check: () => <Turn actions={[action('fold'), action('check'), action('bet', 2, 98.5), action('all-in', 98.5)]} />,
  // Here the top of the raise range, 100, and the all-in of 90 differ, and the player already has
  // 2 in.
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
  // No call and no raise, so there is no amount to choose and the bet amount stays 0.
  short: () => <Turn actions={[action('fold'), action('all-in', 3.4)]} />,
  // The range has a single value: minimum, maximum and all-in are 8, so clamping leads back to 8
  // whatever is asked for.
  stuck: () => <Turn actions={[action('fold'), action('call', 4), action('raise', 8, 8), action('all-in', 8)]} />,
  aof: () => <Turn gameType="aof" actions={[action('fold'), action('all-in', 5)]} />,
  // Amounts go down to seven decimals, so rounding has to follow the decimals of the currency and
  // not the two used for dollars.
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
  // `expiresAt` is taken from the clock at render and not from `timeIn`, so it matches the 125.2
  // remaining seconds when the scene appears, however long ago the page loaded.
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
  statusClosed: () => <StatusBar isTableClosed />,
  statusBreak: () => (
    <StatusBar
      isPausedForTableOperation
      tournamentExtraInformation={{ scheduledBreakStatus: 'active', nextGameEndPause: timeIn(75) }}
    />
  ),
  statusAddonBreak: () => <StatusBar isPausedForTableOperation tournamentExtraInformation={{ addonStatus: 'active' }} />,
  statusStarting: () => <StatusBar isTournamentStarting gameStartingIn={59} />,
  statusCountdown: () => <StatusBar gameStartingIn={3} />,
  statusNotice: () => (
    <StatusBar notification={{ type: 'SYSTEM_INFO', message: `The blinds are up. ${'A long notice goes on and on. '.repeat(6)}` }} />
  ),
  statusSuccess: () => <StatusBar notification={{ type: 'SYSTEM_SUCCESS', message: 'Game ID copied to clipboard' }} />,
  statusEliminated: () => (
    <StatusBar notification={{ type: 'TOURNAMENT_ELIMINATED', message: 'RiverRat is out in place 12.' }} />
  ),
  statusReaction: () => <StatusBar tableReactionStatus={reaction} />,
  info: () => <Info />,
  buyIn: () => <BuyIn />,
  buyInSmallBlinds: () => (
    <BuyIn smallBlind={0.03} bigBlind={0.07} state={{ buyInLimits: { min: 2, max: 7 } }} />
  ),
  buyInNoChoice: () => <BuyIn state={{ gameState: { isGameActive: false, requiresChoice: false } }} />,
  // The props agree with the warning: a balance of 3 against a required 40.
  buyInShort: () => (
    <BuyIn
      userBalance={3}
      state={{ gameState: { isGameActive: true, requiresChoice: false, balanceWarning: { type: 'notEnoughBalance', ...warning } } }}
    />
  ),
  buyInTopUp: () => (
    <BuyIn state={{ gameState: { isGameActive: true, requiresChoice: false, balanceWarning: { type: 'shouldReload', ...warning } } }} />
  ),
  // At a big blind of 0.00002 the limits are 20 and 100 big blinds. The currency is given both as
  // a prop and in the options, in different case.
  buyInCrypto: () => (
    <BuyIn
      currency="bnb"
      currencyType="crypto"
      smallBlind={0.00001}
      bigBlind={0.00002}
      state={{ buyInLimits: { min: 0.0004, max: 0.002 }, currency: 'BNB', currencyType: 'crypto', exchangeRate: 612.3 }}
    />
  ),
  // With equal limits there is one possible amount, 20 antes of 0.25.
  buyInAof: () => <BuyIn type="aof" ante={0.25} state={{ buyInLimits: { min: 5, max: 5 } }} />,
  // 3900 seconds and `1:05:00` are the same span and have to be changed together.
  buyInAofLocked: () => (
    <BuyIn
      type="aof"
      ante={0.25}
      state={{
        buyInLimits: { min: 17.4, max: 17.4 },
        stoodAt: timeIn(-60),
        normalBuyinResetAt: timeIn(3900),
        timeUntilNormalBuyinResets: '1:05:00',
      }}
    />
  ),
  rebuy: () => <BuyIn currencyType="tournament_chips" smallBlind={50} bigBlind={100} state={{ rebuyOffer }} />,
  addon: () => <BuyIn currencyType="tournament_chips" smallBlind={50} bigBlind={100} state={{ addonOffer }} />,
  // Overrides only `expiresAt`; `secondsToExpire` stays at 45. The 2.5 seconds count from load, so
  // a slow start leaves less of them.
  rebuyExpiring: () => <BuyIn state={{ rebuyOffer: { ...rebuyOffer, expiresAt: timeIn(2.5) } }} />,
  won: () => <Won />,
  wonClosing: () => <Won seconds={2} />,
  wonChips: () => <Won hasPrize={false} />,
  results: () => <Results />,
  resultsInChips: () => <Results currency={chips} />,
  throwing: () => <Throwing />,
  showCards: () => <ShowCardsOptions {...layout} cards={['10H', 'AS']} onOptionSelect={note('show')} />,
};
