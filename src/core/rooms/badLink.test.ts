/*
 * Plays the same seeded hands over two links, one without faults and one that repeats, delays,
 * damages or loses frames, and expects both clients to arrive at the same table. A link passes
 * each frame on, perhaps with a fault, and then answers whatever its client has asked. Now and
 * then both links settle and the two rooms are compared. At the end the published events and the
 * number of requests are checked as well.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { GameplayEvent } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { JsonRecord } from '../../protocol/values';
import { gameplayEventBus } from './gameplayEventBus';
import { createRandom } from './testing/randomNumbers';
import { RecordedTable, type TableFrame } from './testing/RecordedTable';
import { TestClient } from './testing/TestClient';

const HANDS = 75;
const SNAPSHOTS_BETWEEN_CHECKS = 16;
/** Enough for a few requests in a row to go wrong. */
const SECONDS_TO_SETTLE = 10;

/** How often, of all frames. */
const faults = { twice: 0.05, late: 0.05, malformed: 0.04, dropped: 0.005 };

/**
 * Four kinds of damage: a missing hand id, an id of the wrong type, parts replaced by something
 * else, and numbers sent as text. Each returns a copy, so the table's own frame stays whole.
 */
const damages: ((data: JsonRecord) => JsonRecord)[] = [
  ({ handId: _lost, ...data }) => data,
  (data) => ({ ...data, gameId: true }),
  (data) => ({ ...data, state: 'none', kind: null, availableActions: 'all' }),
  (data) => ({ ...data, stateVersion: 'one', sequence: '1' }),
];

/** Carries a table's frames to a client, and the client's questions back. Not always well. */
class Link {
  readonly client = new TestClient();
  faultCount = 0;
  requestCount = 0;
  private late: { frame: TableFrame; framesToWait: number }[] = [];

  constructor(
    private readonly table: RecordedTable,
    private readonly random: () => number,
  ) {
    // Joining leaves a command with the client, and answering it at once gives the link a joined
    // table before the first frame.
    this.client.handler.joinRoom(table.roomId);
    this.answer();
  }

  pass(frame: TableFrame): void {
    const chance = this.random();
    let limit = 0;
    // The shares are added up in order, giving the limits 0.05, 0.10, 0.14 and 0.145. A chance of
    // 0.07 thus means "late", and anything from 0.145 upwards means no fault.
    const fault = Object.entries(faults).find(([, share]) => chance < (limit += share))?.[0];
    if (fault) this.faultCount += 1;
    // Waits for one to six further passes. The countdown also runs at the end of this pass, which
    // takes a wait of 1 to 0; the frame is due only below 0.
    if (fault === 'late') this.late.push({ frame, framesToWait: 1 + Math.floor(this.random() * 6) });
    else if (fault === 'dropped') this.drop();
    else if (fault === 'malformed') this.deliver({ ...frame, data: this.pick(damages)(frame.data) });
    else this.deliver(frame);
    // The second copy follows directly on the first.
    if (fault === 'twice') this.deliver(frame);
    // Held-up frames come after the current one, which puts them out of order. Answers come last,
    // so they reply to all that was delivered.
    this.deliverLate();
    this.answer();
  }

  /** Until nothing is under way any more. */
  async settle(): Promise<void> {
    for (let second = 0; second < SECONDS_TO_SETTLE; second += 1) {
      // The countdown in deliverLate takes 0 below zero, so everything held up is due at once.
      this.late.forEach((entry) => (entry.framesToWait = 0));
      this.deliverLate();
      this.client.environment.socket.receiveFrame('pong');
      // Moves the client's timers on, so that requests which wait for one can go out. The answers
      // may fail again, hence the repeated rounds.
      this.client.environment.timers.advance(1000);
      this.answer();
    }
    await this.client.draw();
  }

  private deliver({ event, data }: TableFrame): void {
    this.client.receive(event, data);
  }

  private deliverLate(): void {
    // The filter counts down as it selects, so it may run only once per call.
    const due = this.late.filter((entry) => (entry.framesToWait -= 1) < 0);
    // Entries leave the list before they are delivered.
    this.late = this.late.filter((entry) => !due.includes(entry));
    for (const { frame } of due) this.deliver(frame);
  }

  /** Whatever is on its way is lost. */
  private drop(): void {
    this.late = [];
    // The frame being passed is lost too. The answer at the end of the pass then serves what the
    // client sends on its new connection.
    this.client.reconnect();
  }

  /**
   * A join is answered without faults, while the answer to a state request goes through pass and
   * can go wrong in its turn. As pass calls this method again, the commands are taken out before
   * the loop starts.
   */
  private answer(): void {
    for (const { event } of this.client.takeSent()) {
      if (event === 'join') this.deliver({ event: 'joinSuccessful', data: this.table.snapshot() });
      if (event === 'requestState') {
        this.requestCount += 1;
        this.pass({ event: 'stateUpdate', data: this.table.snapshot() });
      }
      const isFresh = event === 'join' || event === 'requestState';
      // An open turn is sent again after the fresh table, so that a client which lost the request
      // can still offer the actions.
      if (isFresh && this.table.openTurn) this.pass(this.table.openTurn);
    }
  }

  private pick<T>(choices: T[]): T {
    // Needs a random number below 1. The good link's constant 1 never comes here, because it never
    // meets a fault.
    return choices[Math.floor(this.random() * choices.length)]!;
  }
}

/** What the server has said, without the client's own counters and without what only happened on the way. */
function getServerState(room: IJoinedRoomState): JsonRecord {
  const {
    roomId: _roomId,
    joinedAt: _joinedAt,
    snapshotSeq: _snapshotSeq,
    lastAppliedGameplaySequence: _appliedSequence,
    lastGameplayEventSequence: _sequence,
    lastGameplayEventId: _eventId,
    lastWinnerDeclaredEvent: _winner,
    lastWinnerDeclaredReceivedAt: _winnerAt,
    presentationEpoch: _epoch,
    forcedBetPresentationEpoch: _betEpoch,
    showdownEquityHydrationRevision: _equityRevision,
    showdownPresentationHydrationRevision: _presentationRevision,
    boardRepairRevision: _repairs,
    players,
    ...state
  } = room;
  // Whether an entry lacks its actions or names none is all the same.
  const noActions = { availableActions: null, potentialActions: null };
  // The nulls come first, so an entry's own actions replace them.
  return { ...state, players: players.map((player) => ({ ...noActions, ...player })) };
}

function* playHands(table: RecordedTable): Generator<TableFrame> {
  // Hands are played only as their frames are asked for, so a snapshot taken for an answer doesn't
  // run hands ahead.
  for (let hand = 0; hand < HANDS; hand += 1) yield* table.playHand();
}

describe('a bad link', () => {
  // Both clients publish on the same bus, so the events are told apart by their room.
  let published: GameplayEvent[];
  let stopListening: () => void;

  beforeEach(() => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    published = [];
    stopListening = gameplayEventBus.subscribe((event) => published.push(event));
  });

  afterEach(() => {
    stopListening();
    vi.restoreAllMocks();
  });

  it.each([1, 2, 3, 4])('shows what a good one shows (seed %i)', async (seed) => {
    const random = createRandom(seed * 1000);
    const goodTable = new RecordedTable(seed, 'good');
    const badTable = new RecordedTable(seed, 'bad');
    // A constant 1 lies above every limit in pass, so this link has no faults.
    const good = new Link(goodTable, () => 1);
    const bad = new Link(badTable, random);
    const badFrames = playHands(badTable);
    let snapshots = 0;
    for (const frame of playHands(goodTable)) {
      good.pass(frame);
      // Equal seeds give equal frames, so both tables advance in step.
      bad.pass(badFrames.next().value as TableFrame);
      // Drawing after about half of the frames lets the bad client be caught with several changes
      // waiting.
      if (random() < 0.5) await bad.client.draw();
      if (frame.event !== 'stateUpdate') continue;
      snapshots += 1;
      if (snapshots % SNAPSHOTS_BETWEEN_CHECKS > 0) continue;
      // Without settling, frames still held up or questions still open would make the rooms differ
      // for a while.
      await Promise.all([good.settle(), bad.settle()]);
      expect(getServerState(bad.client.room('bad'))).toEqual(getServerState(good.client.room('good')));
    }

    const [goodEvents, badEvents] = ['good', 'bad'].map((roomId) =>
      published.filter((event) => event.roomId === roomId).map((event) => event.sequence),
    ) as [number[], number[]];
    // Events must come out in ascending order and none twice, whatever the link did.
    expect(badEvents).toEqual([...new Set(badEvents)].toSorted((one, other) => one - other));
    // Some events may be lost for good, but less than a fifth of them.
    expect(badEvents.length).toBeGreaterThan(goodEvents.length * 0.8);
    expect(bad.faultCount).toBeGreaterThan(200);
    // On the whole, a fault may cost at most one request.
    expect(bad.requestCount).toBeLessThanOrEqual(bad.faultCount);
    expect(good.requestCount).toBe(0);
  });
});
