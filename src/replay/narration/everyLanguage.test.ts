/*
 * Runs both narrators over a wide spread of made-up hands, in each supported language, and looks
 * for faults that show in the finished lines: leftover keys or placeholders, stray spaces, doubled
 * stops, repeats and too great a length. A second test turns this round and asks whether each
 * English narration text gets said at all. Both draw on the same hands, boards and list of events,
 * so a new text mostly needs an event or a setting added there. The text library is shared and
 * changed by the tests, and its language is put back after each.
 */
import { readFileSync } from 'node:fs';
import { afterEach, expect, test } from 'vitest';
import { supportedLanguages } from '../../i18n/languages';
import { followReadingDirection } from '../../i18n/setApart';
import { library } from '../../i18n/textFiles';
import type {
  HandReplayDocument,
  ReplayActionName,
  ReplayEvent,
  ReplayFrame,
  ReplaySource,
} from '../document/HandReplayDocument';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { summarizeReplayEvent } from './describeReplayEvent';
import { HandReplayAutoNarrator } from './HandReplayAutoNarrator';
import { HandReplayStaticNarrator } from './HandReplayStaticNarrator';

const hand = kingsOnTheRiver as unknown as HandReplayDocument;
/**
 * Chance picks the phrases, so one run doesn't reach them all. Fewer runs are quicker, but may
 * leave texts unsaid and fail the last test.
 */
const RUNS = 12;

/** Ten players with names of which few have room in a sentence, and who all win something. */
const crowd: Partial<HandReplayDocument> = {
  currency: { code: 'CHIPS', type: 'tournament_chips', fractionDigits: 0 },
  players: Array.from({ length: 10 }, (_, seat) => {
    // Twelve characters six times over: 72 for each name, and ten such names alone exceed the 300
    // that a comment may have.
    return { ...hand.players[0]!, id: `p-${seat}`, displayName: `Longfellow ${seat}`.repeat(6) };
  }),
  result: {
    ...hand.result,
    winners: Array.from({ length: 10 }, (_, seat) => {
      // The first winner loses the hand category and the other nine keep it, so that one crowd
      // calls for the wordings with and without a hand.
      const { handCategory, ...winner } = hand.result.winners[0]!;
      return { ...winner, playerId: `p-${seat}`, ...(seat > 0 && { handCategory }) };
    }),
  },
};

const modes: Pick<ReplaySource, 'mode' | 'tournamentStage'>[] = [
  { mode: 'cash' },
  { mode: 'tournament', tournamentStage: 'regular' },
  { mode: 'tournament', tournamentStage: 'final' },
];
/**
 * Three modes, two variants and three betting structures make 18 sources. The structure changes
 * fastest, which matters for the stakes dealt out by index below.
 */
const sources = modes.flatMap((mode) =>
  (['texas', 'aof'] as const).flatMap((variant) =>
    (['no-limit', 'pot-limit', 'fixed-limit'] as const).map((bettingStructure) => ({
      ...hand.source,
      ...mode,
      variant,
      bettingStructure,
    })),
  ),
);
const stakes = [
  { smallBlind: '1', bigBlind: '2', ante: '0' },
  { smallBlind: '50', bigBlind: '100', ante: '10' },
  { smallBlind: '0', bigBlind: '0', ante: '1' },
];
/**
 * Every second hand gets the crowd, and the stakes go round in threes: hand 0 has the players of
 * the file and blinds of 1 and 2, hand 1 has the crowd with 50, 100 and an ante of 10.
 */
const hands = sources.map((source, index): HandReplayDocument => ({
  ...hand,
  ...(index % 2 === 1 && crowd),
  source,
  stakes: stakes[index % stakes.length]!,
}));

/** All that can happen, on a board of one suit or with two pairs. */
function listEvents({ players }: HandReplayDocument, board: readonly string[]): ReplayEvent[] {
  const ids = players.map(({ id }) => id);
  // The cast holds only for hands with at least two players, as both the file's own and the crowd
  // must have.
  const [first, second] = ids as [string, string];
  // One, two and all: lists of names are worded differently for each of these.
  const groups = [ids.slice(0, 1), ids.slice(0, 2), ids];
  const act = (playerId: string, action: ReplayActionName, by?: 'isAuto' | 'isTimeout'): ReplayEvent => {
    const event = { kind: 'playerAction', playerId, action, amount: '1', totalBetAfter: '2.50' } as const;
    return { ...event, isAuto: by === 'isAuto', isTimeout: by === 'isTimeout' };
  };
  // Shares go to the players by seat, and whoever has none listed gets 0: [60, 40] leaves eight of
  // the crowd at 0. With 4 pots the ids are main, side-1, side-2 and side-3.
  const compare = (street: 'preFlop' | 'flop' | 'turn' | 'river', shares: number[], pots = 1): ReplayEvent => ({
    kind: 'allInEquityUpdated',
    street,
    pots: Array.from({ length: pots }, (_, pot) => ({
      potId: pot === 0 ? 'main' : `side-${pot}`,
      playerEquities: ids.map((playerId, place) => {
        const equityPercentage = shares[place] ?? 0;
        return { playerId, winPercentage: equityPercentage, tiePercentage: 0, equityPercentage };
      }),
    })),
  });
  // The order is part of the test. A second check, a raise upon a raise and a call after an all-in
  // each need the earlier action on the same street, because updateNarrationMoment drops the
  // actions when a street is dealt.
  return [
    { kind: 'handStarted' },
    ...(['ante', 'smallBlind', 'bigBlind', 'straddle', 'bringIn'] as const).map((betKind): ReplayEvent => ({
      kind: 'forcedBetPosted',
      playerId: first,
      betKind,
      amount: '2',
    })),
    ...groups.map((playerIds): ReplayEvent => ({ kind: 'holeCardsDealt', playerIds })),
    { kind: 'turnStarted', playerId: first },
    { kind: 'timerWarning', playerId: first, remainingMs: 800 },
    { kind: 'timerWarning', playerId: second, remainingMs: 4200 },
    act(first, 'check'),
    act(second, 'check'),
    act(first, 'check', 'isTimeout'),
    act(second, 'bet'),
    act(first, 'raise'),
    act(second, 'raise'),
    act(first, 'call'),
    compare('preFlop', [60, 40], 4),
    { kind: 'streetDealt', street: 'flop', cards: board.slice(0, 3) },
    act(first, 'allIn'),
    act(second, 'call'),
    act(first, 'fold'),
    act(second, 'fold', 'isAuto'),
    compare('flop', [66.667, 33.333], 4),
    compare('flop', [100]),
    { kind: 'streetDealt', street: 'turn', cards: board.slice(3, 4) },
    compare('turn', [20, 80], 3),
    { kind: 'streetDealt', street: 'river', cards: board.slice(4) },
    compare('river', [50, 50]),
    compare(
      'river',
      ids.map(() => 10),
    ),
    { kind: 'showdownStarted' },
    ...groups.map((group): ReplayEvent => ({
      kind: 'showdownCardsRevealed',
      players: group.map((playerId) => ({ playerId, cards: ['QS', 'QD'] })),
    })),
    ...groups.flatMap((winnerIds): ReplayEvent[] => [
      { kind: 'winnerDeclared', winnerIds, reason: 'showdown' },
      { kind: 'winnerDeclared', winnerIds, reason: 'fold' },
    ]),
    { kind: 'handEnded' },
  ];
}

/**
 * On a board of one suit the flop makes three of it, the turn four and the river five. The last
 * board pairs its aces on the flop and its sevens on the turn, which leads to the remark for a
 * second pair.
 */
const boards = [
  ...['C', 'D', 'H', 'S'].map((suit) => ['A', '9', '7', '5', '2'].map((rank) => rank + suit)),
  ['AS', 'AD', '7C', '7D', 'KH'],
];

/** What is said of every hand on every board, again and again: one list for each run. */
function narrateAll(): string[][] {
  return Array.from({ length: RUNS }, (_, run) =>
    hands.flatMap((replay, index) => {
      // Run and index together shift the board, so twelve runs bring each hand to all five boards
      // at least twice.
      const events = listEvents(replay, boards[(run + index) % boards.length]!);
      const entries = events.map((event) => ({ event }) as ReplayFrame);
      // The seed is made of run and hand, so a failure comes back with the same lines when the
      // test is run again.
      const options = { variationIndex: run + index, seed: `${run}/${index}` };
      return [...new HandReplayAutoNarrator(replay, options).resolveTimelineComments(entries)];
    }),
  );
}

function describeAll(): string[] {
  return hands.flatMap((replay, index) => {
    const timeline = listEvents(replay, boards[index % boards.length]!).map((event) => ({ event }) as ReplayFrame);
    return new HandReplayStaticNarrator({ ...replay, timeline }).resolveTimelineComments('automatic') as string[];
  });
}

const { language: spokenBefore } = library;
// The language and the reading direction outlive a test, so they are put back even when one fails.
afterEach(() => {
  library.language = spokenBefore;
  followReadingDirection(spokenBefore);
});

test.each(supportedLanguages.map(({ code }) => code))('comments are whole and clean in %s', (language) => {
  for (const namespace of ['GameRoom', 'Narration']) {
    const file = readFileSync(`public/locales/${language}/${namespace}.json`, 'utf8');
    library.add(language, namespace, JSON.parse(file));
  }
  library.language = language;
  followReadingDirection(language);
  const runs = narrateAll();
  // The hands of a run lie end to end in one list, so the last line of a hand is also compared
  // with the first of the next.
  expect(runs.flatMap((lines) => lines.filter((line, index) => line === lines[index - 1]))).toEqual([]);
  // The last part finds a stop put behind a mark that already ends the sentence, even with the
  // closing mark of set-apart text between them.
  const odd = /Narration:|GameRoom:|\{\{|\}\}|\s{2}|^\s|\s$|undefined|NaN|[.。।!?！？؟]\u2069?[.。।]/;
  expect([...runs.flat(), ...describeAll()].filter((line) => odd.test(line) || line.length > 300)).toEqual([]);
});

/** For hands that the page refuses, since they name nobody, or somebody who isn't there, or a winner of no pot. */
const spareTexts = ['lists.nobody', 'somebody', 'wins.amount', 'wins.amountWithHand', 'plain.wins.somebody'];

test('there is an occasion for every text', () => {
  // In a language in which each text bears a mark of its own.
  const marks = new Map<string, string>();
  const mark = (path: string, entry: unknown): unknown => {
    if (typeof entry === 'string') {
      // The next free code point of the private use area. Such characters are neither control
      // characters nor surrogates, so sanitizeNarrationText leaves them in the line.
      const sign = String.fromCodePoint(0xe000 + marks.size);
      // Singular and plural forms count as one text: it's enough that either is said.
      marks.set(sign, path.replace(/_(one|other)$/, ''));
      return sign + entry;
    }
    // Works for arrays too: their places become names, so the phrases of a pool get paths such as
    // foldVerbs.0.
    const entries = Object.entries(entry as object);
    return Object.fromEntries(entries.map(([name, value]) => [name, mark(path ? `${path}.${name}` : name, value)]));
  };
  library.add('sv', 'Narration', mark('', JSON.parse(readFileSync('public/locales/en/Narration.json', 'utf8'))));
  library.language = 'sv';
  const summaries = hands.flatMap((replay) =>
    listEvents(replay, boards[0]!).map((event) => summarizeReplayEvent(replay, { event } as ReplayFrame)),
  );
  const said = new Set([...narrateAll().flat(), ...describeAll(), ...summaries].join('').match(/\p{Private_Use}/gu));
  const saidTexts = new Set([...said].map((sign) => marks.get(sign)));
  // Compared as a list, in the order of the file. A spare text that finds an occasion after all
  // has to be taken out of spareTexts, or this fails.
  expect([...new Set(marks.values())].filter((path) => !saidTexts.has(path))).toEqual(spareTexts);
});
