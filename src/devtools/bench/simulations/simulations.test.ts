/*
 * Checks what the bench simulations make of a room, using rooms built from real configurations
 * instead of handwritten ones. Street and settlement events are also put through the reader for
 * gameplay payloads, so an event of a shape it doesn't accept fails here. Forced bets are checked
 * by their money, reactions by whether there is an event at all.
 */
import { describe, expect, test } from 'vitest';
import { readGameplayEvent } from '../../../core/rooms/gameplayPayloads';
import type { JsonRecord } from '../../../protocol/values';
import { buildTestBenchRoomState } from '../state/buildTestBenchRoomState';
import { normalizeTestBenchConfiguration } from '../state/normalizeTestBenchConfiguration';
import type { TestBenchConfiguration } from '../TestBenchConfiguration';
import { buildTestBenchForcedBetPlan } from './buildTestBenchForcedBetPlan';
import { buildTestBenchReactionEvent } from './buildTestBenchReactionEvent';
import { buildTestBenchSettlementEvent } from './buildTestBenchSettlementEvent';
import { buildTestBenchStreetEvents } from './buildTestBenchStreetReplay';

/**
 * A test names just the settings it cares about; normalizing fills in the rest, and the viewer is
 * always 'me'.
 */
const build = (configuration: Partial<TestBenchConfiguration> = {}) =>
  buildTestBenchRoomState({
    roomId: 'bench',
    viewerUserId: 'me',
    configuration: normalizeTestBenchConfiguration(configuration),
  });

describe('the streets', () => {
  // The lists hold the ends of the event ids in the order they are told. Two cards are fewer than
  // a flop, so there isn't even a start of the hand. The last row sets no card count and gets all
  // three streets, so five cards are the default.
  test.each([
    ['nothing without a flop', { communityCardCount: 2 }, []],
    ['the flop, hands and chances', { communityCardCount: 3 }, ['hand-started', 'flop', 'hole-cards', 'equity']],
    ['no hidden hands', { communityCardCount: 4, playerCards: 'private' }, ['hand-started', 'flop', 'turn', 'equity']],
    ['no chances of one player', { occupiedSeatCount: 1 }, ['hand-started', 'flop', 'turn', 'river', 'hole-cards']],
  ] as const)('tell %s', (_, configuration, names) => {
    const events = buildTestBenchStreetEvents(build(configuration), 7);
    expect(events.map(({ eventId }) => eventId)).toEqual(names.map((name) => `test-bench-replay-7-${name}`));
    // Revision 7 starts at 1_000_000 + 7 × 10 = 1_000_070. A hand has at most six events, so the
    // numbers of two revisions don't overlap.
    expect(events.map(({ sequence }) => sequence)).toEqual(names.map((_name, index) => 1_000_070 + index));
    // Just as a server might have sent them.
    for (const event of events)
      expect(readGameplayEvent(event as unknown as JsonRecord)).toMatchObject({ kind: event.kind });
  });
});

describe('the settlement', () => {
  test('pays out what was bet', () => {
    const room = build({ winnerPresentationVisible: true });
    const event = buildTestBenchSettlementEvent(room)!;
    expect(readGameplayEvent(event as unknown as JsonRecord)).toMatchObject({ kind: 'winnerDeclared' });
    const paid = [
      ...event.winners.map(({ winAmount = 0 }) => winAmount),
      ...event.returns!.map(({ amount }) => amount),
    ];
    // Winners come first, then the return: 600 in all. The second has his 150 of the main pot and
    // the side pot of 200.
    expect(paid).toEqual([150, 350, 100]);
    expect(event.winnerIds).toEqual(room.players.slice(0, 2).map(({ userId }) => userId));
  });

  test('is told of no other hand', () => {
    const room = build({ winnerPresentationVisible: true });
    // The other two start from a room that is accepted and change one thing, so the null can come
    // from nothing else: here a different hand, then the same board in another order, then a
    // missing side pot.
    expect(buildTestBenchSettlementEvent(build({ mode: 'showdown' }))).toBeNull();
    expect(buildTestBenchSettlementEvent({ ...room, communityCards: [...room.communityCards].reverse() })).toBeNull();
    expect(buildTestBenchSettlementEvent({ ...room, sidePots: [] })).toBeNull();
  });
});

// The blinds add up to 5 + 10 = 15, three antes to 3 × 5 = 15. A lone texas player puts down
// nothing.
test.each([
  ['texas', 2, ['test-bench-player-1 smallBlind 5', 'me bigBlind 10'], 15],
  ['texas', 1, [], 0],
  ['aof', 3, ['test-bench-player-1 ante 5', 'test-bench-player-2 ante 5', 'me ante 5'], 15],
] as const)('%s with %i players begins with its forced bets', (variant, occupiedSeatCount, expected, pot) => {
  const room = build({ variant, occupiedSeatCount });
  const { initialState, steps } = buildTestBenchForcedBetPlan(room, 1);
  expect(steps.map(({ cue }) => `${cue.playerId} ${cue.kind} ${cue.amount}`)).toEqual(expected);
  expect(initialState).toMatchObject({ potBeforeDistribution: 0, communityCards: [], activePlayerId: null });

  // States build on one another, so the last holds all bets; without steps the start is also the
  // end.
  const end = steps.at(-1)?.roomState ?? initialState;
  const sum = (players: typeof end.players) => players.reduce((total, { balance = 0 }) => total + balance, 0);
  expect(end.potBeforeDistribution).toBe(pot);
  // What the stacks lose has to be what the pot gained. The loose comparison allows for rounding
  // in floating-point sums.
  expect(sum(initialState.players) - sum(end.players)).toBeCloseTo(pot);
});

// Each row changes at most one field of a valid throw, so a refusal is due to that field. The
// blank time is refused because it is trimmed before the check.
test.each([
  ['a throw', {}, true],
  ['one at oneself', { targetId: 'me' }, false],
  ['one at somebody who is not there', { targetId: 'nobody' }, false],
  ['something that cannot be thrown', { reactionId: 'chair' }, false],
  ['a throw without a number', { sequence: 0 }, false],
  ['a throw at no time', { serverTime: ' ' }, false],
])('the table hears of %s, or not', (_, change, isHeard) => {
  const thrown = {
    sourceId: 'me',
    targetId: 'test-bench-player-2',
    reactionId: 'beer',
    sequence: 3,
    serverTime: 'now',
  };
  const event = buildTestBenchReactionEvent(build(), { ...thrown, ...change });
  expect(event?.reactionEventId).toBe(isHeard ? 'bench:test-bench-reaction:me:3' : undefined);
});
