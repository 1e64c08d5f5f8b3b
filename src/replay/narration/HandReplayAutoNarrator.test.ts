/*
 * Checks what the automatic narrator says of the sample hand and of short invented runs of events.
 * `narrate` gives invented events to `resolveTimelineComments` in place of the hand's own
 * timeline, so names and currency still come from the sample. Wording is drawn from pools, so most
 * expectations accept whichever template of the right pool was drawn. The last two tests call the
 * helpers for board remarks and stakes directly.
 */
import { expect, test } from 'vitest';
import { t } from '../../i18n/textFiles';
import type { HandReplayDocument, ReplayEvent, ReplayFrame, ReplayPlayerAction } from '../document/HandReplayDocument';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { describeBoardTexture } from './describeBoardTexture';
import { HandReplayAutoNarrator } from './HandReplayAutoNarrator';
import { formatNarrationStakesLabel } from './NarrationContext';
import { narrationPhrasePools as pools } from './narrationPhrasePools';

/**
 * The cast is needed because an imported JSON file has plain `string` where the document type
 * wants literal kinds.
 */
const replay = kingsOnTheRiver as unknown as HandReplayDocument;

/** Never adds an opener or a closer. */
const plain = { random: () => 0.999 };

/**
 * The narrator reads nothing but `event` of an entry, so the other fields of a frame can be left
 * out.
 */
function narrate(events: readonly ReplayEvent[], changes: Partial<HandReplayDocument> = {}): readonly string[] {
  const entries = events.map((event) => ({ event }) as ReplayFrame);
  return new HandReplayAutoNarrator({ ...replay, ...changes }, plain).resolveTimelineComments(entries);
}

/**
 * `amount` and `totalBetAfter` differ, so that a line shows which of the two it tells: 7 for a
 * raise, 5 for a call.
 */
const act = (playerId: string, action: ReplayPlayerAction['action'], change: Partial<ReplayPlayerAction> = {}) => ({
  kind: 'playerAction' as const,
  playerId,
  action,
  amount: '5',
  totalBetAfter: '7',
  isAuto: false,
  isTimeout: false,
  ...change,
});

/**
 * Matches the start alone, since `t` gives the template without the full stop that ends the line.
 */
const isOneOf = (templates: readonly string[], name: string, amount = '') =>
  expect.toSatisfy((line: string) => templates.some((template) => line.startsWith(t(template, { name, amount }))));

test('comments on every event in a clean line, and opens each run in another way', () => {
  const openings = new Set<string>();
  // Forty runs go eight times through the five start templates, so each of them must turn up.
  for (let run = 0; run < 40; run += 1) {
    const comments = new HandReplayAutoNarrator(replay, { variationIndex: run, seed: run }).resolveTimelineComments();
    expect(comments).toHaveLength(replay.timeline.length);
    // Only neighbours are compared; the first line is compared with `undefined` and passes.
    expect(comments.every((line, index) => line !== comments[index - 1])).toBe(true);
    for (const line of comments) {
      // Catches a value that was missing when a template was filled, and the double space an empty
      // one leaves.
      expect(line).not.toMatch(/\p{Control}| {2}|undefined|NaN/u);
      expect(line.length).toBeLessThanOrEqual(300);
    }
    openings.add(comments[0]!.split('.')[0]!);
  }
  expect(openings.size).toBe(pools.startTemplates.length);
});

test('the opening names place, game, players and stakes', () => {
  const facts = {
    place: 'Harbour 6 on Velmora',
    game: 'No-Limit Hold’em cash game',
    players: '3 players',
    stakes: 'blinds 1/2 USD',
  };
  const open = (changes: Partial<HandReplayDocument>, variationIndex: number): string =>
    new HandReplayAutoNarrator({ ...replay, ...changes }, { ...plain, variationIndex }).openingComment();
  // With five templates, 7 wraps to index 2 and -1 to index 4.
  expect(open({}, 7)).toBe(`${t(pools.startTemplates[2]!, facts)}.`);
  expect(open({}, -1)).toBe(`${t(pools.startTemplates[4]!, facts)}.`);
  // The table is called like the site apart from case, so the place is told once and not as
  // "VELMORA on Velmora".
  expect(open({ table: { name: 'VELMORA', maxSeats: 6 } }, 0)).toBe(
    `${t(pools.startTemplates[0]!, { ...facts, place: 'VELMORA' })}.`,
  );
});

test('an answer is told as one, within its street', () => {
  const flop: ReplayEvent = { kind: 'streetDealt', street: 'flop', cards: ['2C', '7D', 'KH'] };
  // Ann's check after the flop follows a check too, Cat's, but on the street before; it must not
  // be told as an answer.
  const [, tooAfter, , , onNewStreet] = narrate([
    act('p-ann', 'check'),
    act('p-bob', 'check'),
    act('p-cat', 'check', { isTimeout: true }),
    flop,
    act('p-ann', 'check'),
  ]);
  expect(tooAfter).toEqual(isOneOf(pools.checkAgainTemplates, 'Bob'));
  expect(onNewStreet).not.toEqual(isOneOf(pools.checkAgainTemplates, 'Ann'));

  // Bob's raise answers a raise, his call an all-in. His first line tells the total of 7, the
  // second the 5 he adds.
  const [, reRaise, , call] = narrate([
    act('p-ann', 'raise'),
    act('p-bob', 'raise'),
    act('p-ann', 'allIn'),
    act('p-bob', 'call'),
  ]);
  expect(reRaise).toEqual(isOneOf(pools.reRaiseTemplates, 'Bob', '7 USD'));
  expect(call).toEqual(isOneOf(pools.callAfterShoveTemplates, 'Bob', '5 USD'));
});

test('says when the clock or a choice made before has acted', () => {
  // Bob's check has both flags, and the clock must win. It also follows a check, yet his name
  // comes straight after the prefix.
  const [, timedOut, automatic] = narrate([
    act('p-ann', 'check'),
    act('p-bob', 'check', { isTimeout: true, isAuto: true }),
    act('p-cat', 'fold', { isAuto: true }),
  ]);
  expect(pools.timeoutPrefixes.some((prefix) => timedOut!.startsWith(`${t(prefix)} Bob `))).toBe(true);
  expect(pools.autoPrefixes.some((prefix) => automatic!.startsWith(`${t(prefix)} Cat `))).toBe(true);
});

test('follows who leads a pot', () => {
  const update = (ann: number, bob: number): ReplayEvent => ({
    kind: 'allInEquityUpdated',
    street: 'flop',
    pots: [
      {
        potId: 'side-2',
        playerEquities: [
          { playerId: 'p-ann', winPercentage: ann, tiePercentage: 0, equityPercentage: ann },
          { playerId: 'p-bob', winPercentage: bob, tiePercentage: 0, equityPercentage: bob },
        ],
      },
    ],
  });
  // The four lines are the four cases: no earlier leader, the same leader alone again, another
  // leader, and a tie. 66.666 is rounded to 66.67, while 87.5 and 70 get no zeros added.
  expect(narrate([update(66.666, 33.334), update(70, 30), update(12.5, 87.5), update(50, 50)])).toEqual([
    'flop equity: Ann leads side pot 2 at 66.67%.',
    'flop equity: Ann still leads side pot 2 at 70%.',
    'flop equity: Bob takes the lead in side pot 2 at 87.5%.',
    'flop equity: Ann and Bob are tied in side pot 2 at 50%.',
  ]);
});

test.each([
  ['a pair', [], ['AS', 'AD', '7C'], 'The board is now paired.'],
  ['a second pair', ['AS', 'AD', '7C'], ['7D'], 'The board pairs again.'],
  ['a third card of a rank', ['AS', 'AD', '7C'], ['AC'], undefined],
  ['a pair of tens, written in two ways', ['TS', '9D', '7C'], ['10D'], 'The board is now paired.'],
  ['a suit', [], ['AH', '9H', '2H'], 'Three hearts are now on the board.'],
  ['one more of it', ['AH', '9H', '2H'], ['3H'], 'Four hearts are now on the board.'],
  ['another suit after that', ['AH', '9H', '2H'], ['3S'], undefined],
])('remarks on the board: %s', (_, before, cards, remark) => {
  // The new cards alone decide whether there is a remark: a third ace after a pair, or a spade
  // after three hearts, adds nothing to tell.
  const moment = { boardBefore: before, boardAfter: [...before, ...cards], previousEquityLeaders: new Map() };
  expect(describeBoardTexture(moment)).toBe(remark);
});

// Zero goes by value, so an ante of "0.00" isn't told, and "1.0" takes the singular though it is
// shown as written. A big blind alone is enough for blinds to be told.
test.each([
  ['blinds 1/2 USD', { smallBlind: '1', bigBlind: '2', ante: '0.00' }, 'fiat'],
  ['blinds 50/100, ante 10 chips', { smallBlind: '50', bigBlind: '100', ante: '10' }, 'tournament_chips'],
  ['ante 1.0 chip', { smallBlind: '0', bigBlind: '0', ante: '1.0' }, 'tournament_chips'],
  ['blinds 0/1 chips', { smallBlind: '0', bigBlind: '1', ante: '0' }, 'tournament_chips'],
] as const)('names the stakes: %s', (label, stakes, type) => {
  expect(formatNarrationStakesLabel({ ...replay, stakes, currency: { ...replay.currency, type } })).toBe(label);
});
