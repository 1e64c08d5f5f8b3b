/*
 * Drives a real TableViewModel through whole hands and player requests, with time under the tests'
 * control. ShownTable stands in for the screen: records go in through receive, which draws them
 * and lets the model follow, and events go in through publish over a real event bus. What comes
 * out is read from the drawn picture, the model's store, the seat marks, the list of sounds or the
 * mocked operations. As those operations only note their calls, a test has to feed in the server's
 * answer itself.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { createGameplayEventBus } from '../../core/rooms/gameplayEventBus';
import { JoinedRoomStateFactory } from '../../core/rooms/JoinedRoomStateFactory';
import type { GameplayEvent, WinnerDeclaredEvent, HandResult } from '../../protocol/gameplay';
import type { IJoinedRoomState, RoomPatch, SitOptions } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { createHandEvents, streetDealt, testHand } from '../presentation/testing/testHand';
import type { SeatOccupant } from '../seat/SeatPicture';
import { AudioPresetManager } from '../sound/AudioPresetManager';
import type { TablePicture } from '../picture/drawTable';
import type { GameRoomViewProps } from './GameRoomViewProps';
import { TableViewModel } from './TableViewModel';

/**
 * The factory passed to vi.mock is moved above the imports, so the array it writes to has to be
 * hoisted as well. All tests share it; one that checks sounds empties it first.
 */
const sounds = vi.hoisted(() => [] as string[]);
vi.mock('../../sound', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  // Only the last part of the path is noted, so a test compares bare file names. The rest of the
  // sound module stays real.
  playSound: (file: string) => void sounds.push(file.split('/').at(-1)!),
}));

/**
 * The given fields are spread last and win over the defaults. The name is the id in capitals, so
 * "u1" is shown as "U1".
 */
const player = (userId: string, seatIndex: number, fields: Partial<RoomPlayer> = {}): RoomPlayer => ({
  userId,
  username: userId.toUpperCase(),
  seatIndex,
  balance: 100,
  currentBet: 0,
  cards: null,
  isPlayingCurrentGame: true,
  ...fields,
});

/**
 * The viewer u1 sits at seat 0 with known cards, while those of u2 and u3 are null, as the server
 * keeps them hidden. Tests share this record, so they copy it with changes and do not write to it.
 */
const firstRecord = JoinedRoomStateFactory.createWithDefaults({
  ...testHand,
  type: 'texas',
  stateName: 'preFlop',
  smallBlind: 1,
  bigBlind: 2,
  players: [player('u1', 0, { cards: ['AS', 'KD'] }), player('u2', 2), player('u3', 4)],
});

/** A table as its screen uses it: every record is drawn, and then the logic hears of it. */
class ShownTable {
  /**
   * Only these operations exist, and the cast below hides that from the compiler: a test that
   * reaches another one fails with a TypeError until it is added here.
   */
  readonly operations = {
    sendAction: vi.fn(),
    updateRoomState: vi.fn(),
    requestSitOptions: vi.fn(),
    requestSit: vi.fn(),
    sendBalanceUpdate: vi.fn(),
    requestSetAutoAction: vi.fn(),
    requestCancelAutoAction: vi.fn(),
  };
  readonly model: TableViewModel;
  /**
   * May be changed during a test, since the window below reads it at each call.
   */
  hasFocus = false;
  private readonly bus = createGameplayEventBus();
  private props: GameRoomViewProps;

  constructor(room: RoomPatch = {}) {
    this.props = {
      ...(this.operations as unknown as GameRoomViewProps),
      roomState: { ...firstRecord, ...room },
      userState: { id: 'u1', username: 'U1', balance: 1000 },
      isSingleRoomView: true,
    };
    // The timer functions are looked up when they are called and not when the table is built, so
    // they reach whichever timers, faked or real, are installed at that moment.
    const window = {
      now: () => Date.now(),
      setTimeout: (callback: () => void, delayMs: number) => setTimeout(callback, delayMs),
      clearTimeout: (timer: unknown) => clearTimeout(timer as ReturnType<typeof setTimeout>),
      hasFocus: () => this.hasFocus,
    };
    this.model = new TableViewModel(this.props, window, new AudioPresetManager());
    // The first record is drawn and followed before the model listens or starts, so no event can
    // reach a model that has not yet seen a record.
    this.draw();
    this.model.listen(this.bus);
    this.model.start();
  }

  get room(): IJoinedRoomState {
    return this.props.roomState;
  }

  /**
   * The patch is laid over the record one level deep: a list such as players is replaced as a
   * whole, so a test has to pass every player who is to stay.
   */
  receive(patch: RoomPatch): void {
    this.props = { ...this.props, roomState: { ...this.room, ...patch } };
    this.draw();
  }

  publish(...events: GameplayEvent[]): void {
    for (const event of events) this.bus.publish(event);
  }

  /**
   * The picture is made before the model follows the record, so what follow changes is seen at the
   * next draw. Tests therefore draw again after receive instead of relying on its own drawing.
   */
  draw(): TablePicture {
    const state = this.model.resolveState(this.props);
    const picture = this.model.draw(this.props, state, { isUpright: false, isMicroDesktop: false });
    this.model.follow(this.props);
    return picture;
  }

  /**
   * Draws anew at each call, so it shows the state of that moment. A user without a seat makes it
   * throw, which fails the test.
   */
  seatOf(userId: string): SeatOccupant {
    return this.draw().seats.find(({ occupant }) => occupant?.userId === userId)!.occupant!;
  }
}

/**
 * The balance after settlement is the 100 that a player starts with here plus the 40 won.
 */
const winner = {
  userId: 'u2',
  username: 'U2',
  winAmount: 40,
  balanceAfterSettlement: 140,
  cards: ['QH', 'QD'],
  handCategory: 'One Pair',
  winningCards: ['QH', 'QD'],
};

// The faked clock has to be in place before a table is built, because the model may set timers
// from its start on.
beforeEach(() => void vi.useFakeTimers());
// Going back to real timers after each test also keeps a timer that is still pending from firing
// in the next one.
afterEach(() => void vi.useRealTimers());

describe('a hand', () => {
  const number = createHandEvents();
  const flop = ['10H', '4S', '2C'];

  // Brings a hand from the fold of u3 to its end without moving the clock, so callers advance the
  // time themselves to see the winner. The record stops at the flop with its old balances;
  // everything later is told by events alone.
  function playToItsEnd(table: ShownTable, winners: HandResult[] = [winner]): void {
    const number = createHandEvents();
    table.publish(number({ kind: 'playerAction', actorUserId: 'u3', action: 'fold' }));
    table.receive({ stateName: 'flop', communityCards: flop });
    table.publish(
      number(streetDealt('flop', ...flop)),
      number({ kind: 'showdownStarted' }),
      number({ kind: 'showdownCardsRevealed', players: [{ userId: 'u2', cards: ['QH', 'QD'] }] }),
      number({ kind: 'winnerDeclared', winners }),
      number({ kind: 'handEnded' }),
    );
  }

  it('marks also a winner of whom nobody says what he has won', () => {
    const table = new ShownTable();
    playToItsEnd(table, [{ ...winner, winAmount: undefined }]);
    vi.advanceTimersByTime(1600);
    // An amount that is missing counts as 0, and the seat is marked as won all the same.
    expect(table.seatOf('u2').result).toEqual({ kind: 'won', amount: 0 });
  });

  it('marks what a player did, until the next turn comes to the same player', () => {
    const table = new ShownTable({ activePlayerId: 'u2', currentTurnStartTime: '2026-01-01T00:00:00Z' });
    const number = createHandEvents();
    table.publish(number({ kind: 'playerAction', actorUserId: 'u2', action: 'check' }));
    expect(table.model.seatMarks.getAction('u2')).toBe('check');
    // The turn of another player leaves the mark of u2 alone. It goes only when u2 is active again
    // with a new start time, five seconds and then four seconds later.
    table.receive({ activePlayerId: 'u3', currentTurnStartTime: '2026-01-01T00:00:05Z' });
    expect(table.model.seatMarks.getAction('u2')).toBe('check');
    table.receive({ activePlayerId: 'u2', currentTurnStartTime: '2026-01-01T00:00:09Z' });
    expect(table.model.seatMarks.getAction('u2')).toBeNull();
  });

  it('calls the player to a turn that he has answered beforehand only when the server asks him after all', () => {
    const table = new ShownTable();
    const isReadingResults = (): boolean => table.model.store.getState().openedResults !== null;
    const lastTurn = { userId: 'u2' } as IJoinedRoomState['playerTurnHistory'][number];
    // A winner together with a finished turn in the history gives the model results to show, and
    // the pin then opens them.
    table.receive({ winners: [winner], playerTurnHistory: [lastTurn] });
    table.model.handlePinToggle();
    table.hasFocus = true;
    // Emptied in place, because the mocked playSound holds on to this very array.
    sounds.length = 0;

    // The answer given beforehand is for preFlop, the street being played, so neither the active
    // player nor the turnStarted event makes a sound or closes the results.
    table.receive({ autoActionRoundName: 'preFlop', activePlayerId: 'u1', currentTurnStartTime: 'now' });
    table.publish(number({ kind: 'turnStarted', actorUserId: 'u1' }));
    expect([sounds, isReadingResults()]).toEqual([[], true]);
    // An offer of actions addressed to u1 is what counts as being asked, even with an empty list.
    // It sounds the call and closes the results that were being read.
    table.receive({
      availableActions: { ...testHand, userId: 'u1', turnId: 't1', actionRequestId: 'a1', actions: [] },
    });
    expect([sounds, isReadingResults()]).toEqual([['your-turn.mp3'], false]);
  });

  it('keeps the hand whose results the player reads, though the next one ends meanwhile', () => {
    const table = new ShownTable();
    const lastTurn = { userId: 'u2' } as IJoinedRoomState['playerTurnHistory'][number];
    table.receive({ winners: [winner], playerTurnHistory: [lastTurn] });
    table.model.handlePinToggle();
    const { openedResults } = table.model.store.getState();
    // A second entry in the history stands for the next hand's end. The opened results have to
    // remain the same object, while the last results move on to another.
    table.receive({ winners: [{ ...winner }], playerTurnHistory: [lastTurn, lastTurn] });
    expect(table.model.store.getState().openedResults).toBe(openedResults);
    expect(table.model.store.getState().lastResults).not.toBe(openedResults?.hand);
  });

  it('lists in its results also those who have left the table since, as everybody has when it closes', () => {
    const table = new ShownTable();
    const { players } = firstRecord;
    // The balances noted with the turn name all three players, which is where the names come from
    // once the record no longer lists them.
    const playerBalances = players.map(({ userId, username }) => ({ userId, username, amount: 100 }));
    const lastTurn = { userId: 'u2', playerBalances } as IJoinedRoomState['playerTurnHistory'][number];
    const listResults = (left: RoomPlayer[]): string[] => {
      table.receive({ winners: [{ ...winner }], playerTurnHistory: [lastTurn], players: left });
      return table.model.store.getState().lastResults!.players.map(({ username }) => username);
    };
    // First only U3 is gone, then everybody; the order of the list stays the same in both cases.
    expect(listResults(players.slice(0, 2))).toEqual(['U1', 'U2', 'U3']);
    expect(listResults([])).toEqual(['U1', 'U2', 'U3']);
  });

  it('leaves nothing in the pot once it is paid, though a bet was never matched', () => {
    // Only u2 has a bet in front of him, so the total is the visible 20 plus his 90, which makes
    // 110.
    const bettors = firstRecord.players.map((seated) => ({ ...seated, currentBet: seated.userId === 'u2' ? 90 : 0 }));
    const table = new ShownTable({ players: bettors, visiblePot: 20 });
    expect(table.draw().pots.totalPot).toBe(110);
    playToItsEnd(table);
    vi.advanceTimersByTime(1600);
    // The record gives up the bet and the pot only after the payment has been shown, and the
    // unmatched 90 must not stay behind in the total.
    table.receive({ players: firstRecord.players, visiblePot: 0 });
    expect(table.draw().pots.totalPot).toBe(0);
  });

  it('pays its winner, dwells, fades and leaves an empty table', () => {
    const table = new ShownTable();
    playToItsEnd(table);
    vi.advanceTimersByTime(1600);
    // The record still gives u2 a balance of 100 and no cards, so the 140, the pulse and the open
    // cards all come from the events.
    expect(table.seatOf('u2')).toMatchObject({
      balance: 140,
      balancePulse: { tone: 'winner' },
      result: { kind: 'won', amount: 40 },
      handName: 'One Pair',
      holeCards: { cards: ['QH', 'QD'], areFaceUp: true },
    });
    // Having folded, u3 still has cards on the table, but they are not turned up.
    expect(table.seatOf('u3')).toMatchObject({ holeCards: { areFaceUp: false } });
    expect(table.model.seatMarks.getAction('u3')).toBe('fold');
    expect(table.draw()).toMatchObject({ communityCards: flop, winningCards: ['QH', 'QD'] });

    // The fade has begun 5100 ms after the hand's events, and while it runs the board is still
    // drawn. The table is empty 180 ms later, at 5280 ms.
    vi.advanceTimersByTime(3500);
    expect(table.model.store.getState().completedHandPresentationFadingOut).toBe(true);
    expect(table.draw().communityCards).toEqual(flop);
    vi.advanceTimersByTime(180);
    expect(table.draw()).toMatchObject({ communityCards: [], winningCards: [] });
    expect(table.seatOf('u2')).toMatchObject({ result: null, handName: null, holeCards: null });
  });

  it('takes everything along when the next one begins', () => {
    const table = new ShownTable();
    playToItsEnd(table);
    vi.advanceTimersByTime(1600);
    const players = table.room.players.map((seated) => ({ ...seated, balance: 90 }));
    // The next hand arrives after 1600 ms, while the result of the last one is still showing, so
    // nothing has been cleared by its own timers yet.
    table.receive({ handId: 'h2', stateName: 'preFlop', communityCards: [], players });
    const check = (): void => {
      expect(table.draw()).toMatchObject({ communityCards: [], winningCards: [] });
      for (const userId of ['u1', 'u2', 'u3']) {
        expect(table.seatOf(userId)).toMatchObject({ balance: 90, result: null, handName: null, badge: null });
        expect(table.model.seatMarks.getAction(userId)).toBeNull();
      }
      // The record has null for the cards of u2, which is drawn as two cards face down; the queens
      // shown before must be gone.
      expect(table.seatOf('u2').holeCards).toEqual({ cards: ['1B', '1B'], areFaceUp: false });
    };
    check();
    // Checked again after ten seconds, so that a timer left over from the hand before can't bring
    // anything back or clear what belongs to the new one.
    vi.advanceTimersByTime(10_000);
    check();
  });

  // The two ages lie on either side of the limit: after 3.4 seconds the winner is still worth
  // showing, after 3.6 seconds no longer.
  it.each([
    [3400, 'won'],
    [3600, undefined],
  ])('shows its winner to a table that is opened %s ms later: %s', (age, kind) => {
    const event = number({ kind: 'winnerDeclared', winners: [winner] }) as WinnerDeclaredEvent;
    // The time of receipt is counted on the clock of performance.now(), so the age has to be taken
    // from that clock too.
    const receivedAt = performance.now() - age;
    const table = new ShownTable({ lastWinnerDeclaredEvent: event, lastWinnerDeclaredReceivedAt: receivedAt });
    vi.advanceTimersByTime(10);
    expect(table.seatOf('u2').result?.kind).toBe(kind);
    // A winner taken from the record is shown at the seat but not written to the log, which tells
    // only what came in as an event.
    expect(table.model.store.getState().gameplayActivityMessages).toEqual([]);
  });

  it('goes on after a link that was lost, and shows a showdown that was missed', () => {
    const table = new ShownTable({ showdownPresentationHydrationRevision: 1 });
    // A higher revision says that the record was fetched anew. After it the balance of 50 has to
    // come through at once, with no event to release it.
    table.receive({ showdownPresentationHydrationRevision: 2, stateName: 'flop' });
    table.receive({ players: table.room.players.map((seated) => ({ ...seated, balance: 50 })) });
    expect(table.seatOf('u2').balance).toBe(50);

    // No event is published here: the hand's name and the open cards have to be taken from the
    // record's winners and showdown cards.
    table.receive({
      showdownPresentationHydrationRevision: 3,
      stateName: 'showdown',
      showdownCards: [{ userId: 'u2', show: true, cards: ['QH', 'QD'] }],
      winners: [winner],
    });
    expect(table.seatOf('u2')).toMatchObject({ handName: 'One Pair', holeCards: { cards: ['QH', 'QD'] } });
  });

  it('is told in the log, each event once', () => {
    const table = new ShownTable();
    const [started, raised, ofOtherHand] = [
      number({ kind: 'handStarted' }),
      number({ kind: 'playerAction', actorUserId: 'u2', action: 'raise', amount: 6 }),
      createHandEvents({ ...testHand, handId: 'h9' })({ kind: 'handStarted' }),
    ];
    // Four events go in and two messages come out: the repeated one is told once, and the one from
    // hand h9 is left out. The match on the array also checks its length.
    table.publish(started, started, raised, ofOtherHand);
    expect(table.model.store.getState().gameplayActivityMessages).toMatchObject([
      { template: 'systemMessage', data: { message: 'Hand started', eventId: started.eventId } },
      { template: 'playerAction', data: { username: 'U2', action: 'raise', amount: 6 } },
    ]);
  });
});

it('draws only the seats that have changed, however often the server speaks', () => {
  const table = new ShownTable();
  const before = table.draw();
  // The clone has equal values in new objects, as a fresh message from the server would. The
  // picture has to be the very same object, so comparing references is not enough for the model.
  table.receive({ players: structuredClone(table.room.players), stateVersion: 2 });
  expect(table.draw()).toBe(before);

  table.receive({ players: table.room.players.with(1, player('u2', 2, { currentBet: 6 })) });
  // Compares seats by reference, so a seat that is rebuilt with equal content would be counted as
  // changed.
  const changed = table.draw().seats.filter((seat, index) => seat !== before.seats[index]);
  expect(changed.map(({ occupant }) => occupant?.userId)).toEqual(['u2']);
});

it('keeps the last pot of an all-in-or-fold hand on the table until its winner is paid', () => {
  const pots = { sidePots: [], visibleSidePots: [] };
  const table = new ShownTable({ type: 'aof', stateName: 'turn', pot: 12, mainPot: 12, ...pots });
  // The record drops the pot to 0 before any winner is declared, and the 12 have to stay on the
  // table until then.
  table.receive({ pot: 0, mainPot: 0 });
  expect(table.draw().pots.totalPot).toBe(12);
  table.publish(createHandEvents()({ kind: 'winnerDeclared', winners: [winner] }));
  vi.advanceTimersByTime(10);
  expect(table.draw().pots.totalPot).toBe(0);
  // Once the winner is paid the record is followed again, so a new pot of 5 is not held back.
  table.receive({ pot: 5, mainPot: 5 });
  expect(table.draw().pots.totalPot).toBe(5);
});

describe('what the player asks for', () => {
  // Offers u1 fold, raise and all-in, but no check. The id of the turn also serves as that of the
  // request, so another id makes it a new turn.
  const turn = (turnId: string, maxAmount: number): RoomPatch => ({
    activePlayerId: 'u1',
    visiblePot: 20.25,
    availableActions: {
      userId: 'u1',
      gameId: testHand.gameId,
      handId: testHand.handId,
      turnId,
      actionRequestId: turnId,
      actions: [
        { type: 'fold', minAmount: 0, maxAmount: 0 },
        { type: 'raise', minAmount: 4, maxAmount },
        { type: 'all-in', minAmount: 100, maxAmount: 100 },
      ],
    },
  });

  it('sizes a bet by the pot, within the turn and for as long as it lasts', () => {
    const table = new ShownTable();
    const { requests, store } = table.model;
    table.receive(turn('t1', 90));
    // A new turn starts with the smallest raise, which is 4.
    expect(store.getState().betAmount).toBe(4);
    requests.handleBetAmountChange('halfPot');
    // Half of 20.25 is 10.125, which is rounded to 10.13.
    expect(store.getState().betAmount).toBe(10.13);
    requests.handleBetAmountChange(500);
    expect(store.getState().betAmount).toBe(90);
    // Still the turn t1, but the most that can be raised has dropped to 60, so the chosen 90 is
    // brought down to it. The turn t2 then forgets the choice and begins at 4 again.
    table.receive(turn('t1', 60));
    expect(store.getState().betAmount).toBe(60);
    table.receive(turn('t2', 60));
    expect(store.getState().betAmount).toBe(4);

    // All of the stack: a part of the pot is then counted in chips to add.
    table.receive({ ...turn('t3', 102), players: [player('u1', 0, { currentBet: 2 })], visiblePot: 20 });
    requests.handleBetAmountChange('fullPot');
    // The maximum of 102 is the stack of 100 and the 2 already bet. The full pot therefore gives
    // 24 here and not the 20 that lie in it.
    expect(store.getState().betAmount).toBe(24);
  });

  it.each([
    ['all-in', 7, 100],
    ['fold', 7, 0],
    ['raise', 7, 7],
    ['raise', 700, 90],
  ])('sends %s with %s as %s', (type, amount, sent) => {
    const table = new ShownTable(turn('t1', 90));
    table.model.requests.sendAction(type, amount);
    // Check is not on offer in this turn, so the list of calls below must hold the first request
    // alone.
    table.model.requests.sendAction('check', 0);
    expect(table.operations.sendAction.mock.calls).toEqual([['r1', type, sent, 'u1']]);
  });

  it.each<[string, RoomPatch, number]>([
    ['open', {}, 1],
    ['at which the server gives out the seats', { seatingMode: 'pool' }, 0],
    ['to which money is on its way', { cashRecoveryFundingBlocked: true }, 0],
    ['at which a seat is being paid for', { cashAdmissionUnresolved: true }, 0],
  ])('asks for a seat at a table that is %s', (_kind, room, requests) => {
    // Nobody is seated, so u1 is free to ask for a seat, and the patch alone decides whether the
    // request goes out.
    const table = new ShownTable({ players: [], ...room });
    table.model.requests.handleSitButtonClick(3);
    expect(table.operations.requestSitOptions).toHaveBeenCalledTimes(requests);
  });

  it.each([
    ['texas', 2, [0, 1]],
    ['texas', 9, [0, 1, 2, 3, 4, 5]],
    ['aof', 2, [0, 1]],
  ])('offers only the seats that a table has: %s, for %i', (type, maxPlayers, seats) => {
    // A table for nine still has six seats to offer, as many as are drawn; one for two leaves the
    // others locked.
    const open = new ShownTable({ type, maxPlayers, players: [] }).draw().seats.filter(({ isLocked }) => !isLocked);
    expect(open.map(({ index }) => index)).toEqual(seats);
  });

  it('buys in, or tops up after a warning', () => {
    const gameState = { isGameActive: false, requiresChoice: false };
    const sitOptions = { seatIndex: 3, buyInLimits: { min: 40, max: 200 }, gameState };
    const table = new ShownTable({ sitOptions });
    const { operations, model } = table;
    model.requests.handleSitOptionsConfirm(60, 'wait');
    expect(operations.requestSit).toHaveBeenCalledWith('r1', 3, 60, 'wait');

    const amounts = { currentBalance: 5, requiredAmount: 40, recommendedAmount: 200 };
    const balanceWarning = { type: 'shouldReload', willSitOut: true, ...amounts };
    // The warning turns the same dialog into a top-up. The viewer sits at the table, and
    // requestSit stays at the one call from before.
    table.receive({ sitOptions: { ...sitOptions, gameState: { ...gameState, balanceWarning } } });
    model.requests.handleSitOptionsConfirm(60, 'post');
    expect(operations.sendBalanceUpdate).toHaveBeenCalledWith('r1', 'u1', 60);
    expect(operations.requestSit).toHaveBeenCalledTimes(1);
    // There is no tournament offer among these options, so closing the dialog clears them
    // altogether.
    expect(operations.updateRoomState).toHaveBeenLastCalledWith({
      roomId: 'r1',
      state: { showSitOptionsModal: false, sitOptions: null },
    });
  });

  it('puts an offer of chips aside that is closed without an answer', () => {
    const rebuyOffer = { tournamentId: 't', chips: 1500, price: 5, secondsToExpire: 20, expiresAt: '2030-01-01' };
    const table = new ShownTable({ sitOptions: { rebuyOffer } as SitOptions });
    table.model.requests.closeSitOptions();
    // The offer is handed back unchanged and only the dialog's flag goes down, so that it can be
    // opened again.
    expect(table.operations.updateRoomState).toHaveBeenLastCalledWith({
      roomId: 'r1',
      state: { showSitOptionsModal: false, sitOptions: { rebuyOffer } },
    });
  });

  it('takes a choice back that is chosen again', () => {
    const table = new ShownTable({ currentBet: 2 });
    const { requests } = table.model;
    requests.handleAutoActionSelect('fold');
    expect(table.operations.requestSetAutoAction).toHaveBeenCalledWith('r1', 'fold', undefined);
    // The mocked request changes nothing in the record, so the server's confirmation is fed in
    // here. Only then does the second click count as choosing the same again.
    table.receive({ autoActionIntent: 'fold' });
    requests.handleAutoActionSelect('fold');
    expect(table.operations.requestCancelAutoAction).toHaveBeenCalledTimes(1);
  });
});
