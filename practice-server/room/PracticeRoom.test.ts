/*
 * Runs the real client against a PracticeRoom and checks that what the client shows agrees with
 * what the server holds. In the long test a wild but seeded player acts after every step of a
 * clock that client and server share, and the two states are compared before each of his moves.
 * Hooks gather console errors, warnings and the sequence numbers of gameplay events, which the
 * tests judge at their end. Two shorter tests cover a page loaded anew in the middle of a hand and
 * a server started anew from the same storage.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { gameplayEventBus } from '../../src/core/rooms/gameplayEventBus';
import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import type { RoomServerState, TableAction } from '../../src/protocol/room';
import { MemoryStorage } from '../accounts/AccountFile';
import { randomBelow, seededRandom, type Random } from '../poker/random';
import { showAllCards } from '../tables/allCards';
import { planTables } from '../tables/defaultTables';
import type { Table } from '../tables/Table';
import { describeTable } from '../tables/tableState';
import { ConnectedClient } from '../testing/ConnectedClient';
import { Evening } from '../testing/Evening';
import { hideQuickly } from '../testing/hideQuickly';
import { UNTIL_DONE } from '../testing/longRuns';
import { PracticeRoom } from './PracticeRoom';

const PASSWORD = 'open sesame';
const STEP_MS = 400;
const LONGEST_HAND_MS = 120_000;

/** Plays as nobody would, so that every corner of a hand is seen. */
class WildPlayer {
  /**
   * The request already dealt with, whether answered or left to run out. Since act is called every
   * 400 ms, a turn meant to run out would otherwise be rolled for again at each step and nearly
   * always be answered after all.
   */
  private lastTurn = '';

  constructor(
    private readonly client: ConnectedClient,
    private readonly roomId: string,
    private readonly random: Random,
  ) {}

  act(): void {
    const { handler } = this.client;
    const table = this.client.table(this.roomId);
    const userId = this.userId;
    const own = table.players.find((player) => player.userId === userId);
    const { availableActions: turn } = table;
    if (turn && turn.actionRequestId !== this.lastTurn) {
      this.lastTurn = turn.actionRequestId;
      // Now and then the time runs out.
      if (this.random() < 0.97) this.answer(turn.actions);
    }
    // Brings the player back whenever he has run out of chips or sits out; otherwise one wild wish
    // could keep him away for the rest of the evening.
    if (table.showSitOptionsModal && table.sitOptions?.gameState.balanceWarning) this.buyChips(table);
    else if (own?.isSitOut && own.balance! > 0) handler.sendAction(this.roomId, 'rejoinNextHand', 0, userId);
    if (this.random() < 0.01) this.pick(this.wishes)(this.roomId);
    // Only between his turns: an automatic action is chosen ahead of the turn it is for.
    if (own?.potentialActions?.length && !turn && this.random() < 0.05) {
      handler.requestSetAutoAction(this.roomId, this.pick(['checkOrFold', 'callAny', 'allIn'] as const));
    }
  }

  private get userId(): string {
    return this.client.page.model.getState().user.id;
  }

  private get wishes() {
    const { handler } = this.client;
    // These requests are handed around and called without their handler, so they have to work
    // unbound.
    const { requestSitOutNextBb, requestCancelSitOutNextBb } = handler;
    const hasBlinds = this.client.table(this.roomId).type === 'texas';
    return [
      handler.requestTopUpNextHand,
      handler.requestTopUpAlways,
      handler.requestCancelTopUp,
      handler.requestSitOutNextHand,
      ...(hasBlinds ? [requestSitOutNextBb, requestCancelSitOutNextBb] : []),
    ];
  }

  private answer(actions: TableAction[]): void {
    const { type, minAmount, maxAmount } = this.pick(actions);
    // Rounded to cents: between 2 and 10, a roll of 0.333 gives 4.664 and so 4.66. Where both
    // limits are equal, the amount is that limit.
    const amount = Math.round(100 * (minAmount + this.random() * (maxAmount - minAmount))) / 100;
    this.client.handler.sendAction(this.roomId, type, amount, this.userId);
  }

  private buyChips({ sitOptions }: IJoinedRoomState): void {
    this.client.handler.sendBalanceUpdate(this.roomId, this.userId, sitOptions!.buyInLimits.max);
    // Closes the dialog as the page would. If it stayed open, the next act would buy chips a
    // second time.
    this.client.handler.updateRoomState({
      roomId: this.roomId,
      state: { showSitOptionsModal: false, sitOptions: null },
    });
  }

  private pick<T>(choices: readonly T[]): T {
    // The list must not be empty, as there would be nothing to return.
    return choices[randomBelow(choices.length, this.random)]!;
  }
}

/** What the client shows of everything that the server has said. */
function pickShown(record: IJoinedRoomState, state: RoomServerState): RoomServerState {
  // Goes by the fields that the server's state has, so what the client keeps for itself plays no
  // part in the comparison.
  return Object.fromEntries(Object.keys(state).map((field) => [field, record[field as keyof IJoinedRoomState]]));
}

/**
 * Without what the client knows better (its open turn), what comes with the end of a hand only (its log), and what
 * the time changes by itself.
 */
function pickLasting({ players, playerTurnHistory: _log, showdownEquity: _chances, ...state }: RoomServerState) {
  // Needs a state that includes its players. Cards that are missing and an empty hand count as the
  // same.
  return {
    ...state,
    players: players!.map(
      ({ availableActions: _actions, cards, potentialActions: _potential, sitOutBank: _bank, ...player }) => ({
        ...player,
        cards: cards ?? [],
      }),
    ),
  };
}

let complaints: string[];
/** Of the events that reached the table views. */
let sequences: number[];
let stopListening: () => void;

beforeEach(() => {
  complaints = [];
  sequences = [];
  stopListening = gameplayEventBus.subscribe((event) => void sequences.push(event.sequence));
  // Complaints are collected instead of printed, so that a test can insist that there were none.
  for (const level of ['error', 'warn'] as const) {
    vi.spyOn(console, level).mockImplementation((...words) => void complaints.push(words.map(String).join(' ')));
  }
});

afterEach(() => {
  // Otherwise the listener of a finished test would go on adding to the numbers of the next.
  stopListening();
  vi.restoreAllMocks();
});

test.each([
  ["hold'em", 't1', 150, 'North'],
  ['all-in or fold', 't2', 150, 'North'],
  ["hold'em with all cards open", 't1', 60, 'engineer'],
])(
  'the client follows a long evening of %s without asking twice',
  async (_, roomId, hands, username) => {
    const client = new ConnectedClient();
    const storage = new MemoryStorage();
    // The room runs on the client's timers, so one step moves both sides. Together with the fixed
    // seeds this lets an evening be played again in the same way.
    const room = new PracticeRoom({
      tables: planTables(2),
      storage,
      clock: client.timers,
      seed: roomId,
      speed: 1,
      hidePassword: hideQuickly,
      debugPassword: PASSWORD,
    });
    const { table }: { table: Table } = room.tables.get(roomId)!;
    room.open();
    await client.signIn(room, username);
    client.handler.joinRoom(roomId);
    await client.play(0);
    // The first seat that is free, since others may already be taken when the player arrives.
    const seat = [0, 1, 2, 3, 4, 5].find((candidate) => table.isSeatFree(candidate))!;
    client.handler.requestSit(roomId, seat, table.settings.maxBuyIn / 100);
    const player = new WildPlayer(client, roomId, seededRandom('wild'));

    // Everybody tries the correct password, and null means success. It must work for the engineer
    // alone, as the name counts too.
    const seesAllCards = room.debugCardDesk.enable(player['userId'], PASSWORD) === null;
    expect(seesAllCards).toBe(username === 'engineer');

    // For 150 hands this allows 18,000,000 ms, five hours on the test's clock. A table that stands
    // still then fails the test instead of keeping the loop running for ever.
    const end = client.timers.now() + hands * LONGEST_HAND_MS;
    while (table.handsPlayed < hands) {
      await client.play(STEP_MS);
      expect(client.timers.now(), 'the table has stopped').toBeLessThan(end);
      const { scene } = table;
      const told = describeTable(scene, player['userId'], 'full');
      // The expected state is widened by the same function that opens all cards, so the engineer's
      // client is held to the full view and North's to his own.
      const state = pickLasting(seesAllCards ? showAllCards(told, scene) : told);
      expect(pickLasting(pickShown(client.table(roomId), state))).toEqual(state);
      // Acts only after the comparison, so that his own new requests cannot blur it.
      player.act();
    }
    const count = (name: string): number => client.said.filter((said) => said === name).length;
    expect(complaints).toEqual([]);
    // A client looks at its table anew when a top-up has come, or takes long, and only then.
    expect(count('room/requestState')).toBe(count('room/balanceUpdateStatus'));
    // Guards against an empty success: the player must really have answered turns and set
    // automatic actions, more than twenty times each.
    expect(Math.min(count('room/playerTurnResponse'), count('room/setAutoAction'))).toBeGreaterThan(20);
    // Each number must follow the one before it: 7, 8, 9 passes, while a gap, a repeat or a change
    // of order fails.
    expect(sequences).toEqual(sequences.map((_, index) => sequences[0]! + index));
  },
  UNTIL_DONE,
);

test('a page that is loaded anew in the middle of a hand comes back to its seat and its turn', async () => {
  const first = new ConnectedClient();
  const evening = new Evening({ clock: first.timers });
  await first.signIn(evening.room, 'North');
  first.handler.joinRoom('t1');
  await first.play(0);
  first.handler.requestSit('t1', 0, 100);
  await first.play(0);
  evening.seat('East', 1);
  await first.play(5_000);
  const { players, turnId } = first.table('t1');
  // Without an open turn, the comparison after the return would prove nothing.
  expect(turnId).toBeDefined();

  first.close();
  const second = new ConnectedClient();
  await second.signIn(evening.room, 'North');
  // The server still runs on the timers of the first client although that one is closed, so both
  // clocks have to be moved.
  first.timers.advance(1_000);
  await second.play(0);
  expect(second.table('t1')).toMatchObject({ turnId, playerSeatIndex: 0 });
  expect(second.table('t1').players[0]!.cards).toEqual(players[0]!.cards);
  // The test sends no join for the second page: it finds its way back to the table by itself.
  expect(second.page.model.getState().user.singleViewRoomId).toBe('t1');
  expect(complaints).toEqual([]);
});

test('a server that starts anew opens a table at which people have kept their seats', () => {
  const storage = new MemoryStorage();
  const evening = new Evening({ storage });
  evening.seat('Ann', 0);
  // Closed before the next one opens, as both use the same storage.
  evening.room.close();
  const { settings } = evening.table;
  // Asks for as many bots as there are seats, so the kept seat and the bots compete for room. The
  // table must end up exactly full, with the returning player among those seated.
  const crowded = { ...settings, bots: { least: settings.seats, most: settings.seats } };
  const next = new Evening({ storage, tables: [crowded], clock: evening.clock });
  expect(next.table.players).toHaveLength(settings.seats);
  expect(next.table.findPlayer(evening.room.book.all[0]!.id)).toBeDefined();
});
