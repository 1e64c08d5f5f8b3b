/*
 * Fixes the exact sentences of the static narrator, which has no chance in it, so whole lines can
 * be compared. The sample hand covers most kinds of event through the timeline; `describe` makes a
 * narrator for one invented event and can replace parts of the document, for cases the sample
 * doesn't have.
 */
import { expect, test } from 'vitest';
import type { HandReplayDocument, ReplayEvent, ReplayFrame, ReplayResult } from '../document/HandReplayDocument';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { HandReplayStaticNarrator } from './HandReplayStaticNarrator';

const replay = kingsOnTheRiver as unknown as HandReplayDocument;

/**
 * Asks for the mode by name, since without it the narrator says nothing.
 */
function describe(event: ReplayEvent, changes: Partial<HandReplayDocument> = {}): string | undefined {
  const entry = { event } as ReplayFrame;
  return new HandReplayStaticNarrator({ ...replay, ...changes }).resolveFrameComment(entry, 'automatic');
}

test('each event of a hand has its plain sentence', () => {
  const narrator = new HandReplayStaticNarrator(replay);
  // One line for each frame, in the order of the timeline, so a change to the sample hand changes
  // this list too.
  expect(narrator.resolveTimelineComments('automatic')).toEqual([
    'The hand begins at Harbour 6 with 3 players.',
    'Bob posts the small blind of 1 USD.',
    'Cat posts the big blind of 2 USD.',
    'Hole cards are dealt to Bob, Cat, Ann.',
    'Ann is next to act.',
    'Ann moves all-in to 100 USD.',
    'Bob is next to act.',
    'Bob folds.',
    'Cat is next to act.',
    'Cat moves all-in to 60 USD.',
    'Betting is complete and the hand moves to showdown.',
    'Ann reveals QS QD; Cat reveals AH KC.',
    'Preflop equity — Main pot: Ann 56.7%, Cat 43.3%; Side pot 1: Ann 100%.',
    'Flop dealt: AS, 7D, 2C.',
    'Turn dealt: 10H.',
    'River dealt: KD.',
    'Cat wins 120 USD from Main pot with Two Pair.',
    'The hand is complete.',
  ]);
});

test('the comments of the document are shown as they are, and none where there is none', () => {
  const narrator = new HandReplayStaticNarrator(replay);
  // Frames without a comment give `undefined`; they are dropped to show the two that have one.
  const comments = narrator.resolveTimelineComments('authored').filter((comment) => comment !== undefined);
  expect(comments).toEqual(['Ann studies her cards.', 'QS QD races against AH KC.']);
  // Without a mode the list is still as long as the timeline, so its indexes match the frames.
  expect(narrator.resolveTimelineComments()).toEqual(replay.timeline.map(() => undefined));
});

test('what the sample hand lacks', () => {
  const action = {
    kind: 'playerAction',
    playerId: 'p-ann',
    totalBetAfter: '6',
    isAuto: false,
    isTimeout: false,
  } as const;
  const chips = { currency: { code: 'CHIPS', type: 'tournament_chips', fractionDigits: 0 } } as const;
  // The amount is told as written: "2.50" keeps its zero.
  expect(describe({ ...action, action: 'call', amount: '2.50' })).toBe('Ann calls 2.50 USD.');
  // A raise tells the total of 6, not the 4 that was added.
  expect(describe({ ...action, action: 'raise', amount: '4' }, chips)).toBe('Ann raises to 6 chips.');
  // No player has this id, so the id itself stands in for the name.
  expect(describe({ ...action, action: 'check', amount: '0', playerId: 'p-zoe' })).toBe('p-zoe checks.');
  // 4.1 seconds are rounded up to 5.
  expect(describe({ kind: 'timerWarning', playerId: 'p-bob', remainingMs: 4100 })).toBe('Bob has 5 seconds remaining.');
  // The 120 comes from the document's result, not from the event. Bob, below, isn't among its
  // winners, so no amount is told.
  expect(describe({ kind: 'winnerDeclared', winnerIds: ['p-cat'], reason: 'fold' })).toBe(
    'Cat wins 120 USD after the fold.',
  );
  expect(describe({ kind: 'winnerDeclared', winnerIds: ['p-bob'], reason: 'fold' })).toBe('Bob wins after the fold.');
});

test('an Arabic name doesn’t turn an English sentence around', () => {
  const players = replay.players.map((player) => (player.id === 'p-ann' ? { ...player, displayName: 'محمد' } : player));
  const event: ReplayEvent = { kind: 'holeCardsDealt', playerIds: ['p-ann', 'p-bob'] };
  // U+2068 and U+2069 isolate the direction of the text between them, so the comma and the next
  // name keep their places. Bob's name gets no such marks.
  expect(describe(event, { players })).toBe('Hole cards are dealt to \u2068محمد\u2069, Bob.');
});

test('a sentence that is too long gives way to a short one, or is cut between two words', () => {
  // Each name grows to 78 characters, so the three alone take 234 before any award is told.
  const players = replay.players.map((player) => ({ ...player, displayName: player.displayName.repeat(26) }));
  const winners = players.map(({ id }) => ({ ...replay.result.winners[0]!, playerId: id }));
  const result: ReplayResult = { ...replay.result, winners };
  const event: ReplayEvent = { kind: 'winnerDeclared', winnerIds: ['p-ann', 'p-bob', 'p-cat'], reason: 'showdown' };
  expect(describe(event, { players, result })).toBe(`${'Ann'.repeat(26)} and 2 others win at showdown.`);

  // 60 times five characters and "name" make 304, so the table's name alone is over the limit.
  const table = { name: `${'long '.repeat(60)}name`, maxSeats: 6 };
  const opening = describe({ kind: 'handStarted' }, { table })!;
  // The last whole word stays in front of the ellipsis.
  expect(opening).toMatch(/ long…$/);
  expect(opening.length).toBeLessThanOrEqual(300);
});
