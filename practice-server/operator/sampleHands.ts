/*
 * Provides a short list of replays to choose from: one read from a JSON file, the others picked
 * out of hands invented from a fixed seed. Each wanted kind takes the first replay that fits its
 * test. The work is done at the first call and its result kept for later ones.
 */
import { readFileSync } from 'node:fs';
import type { HandReplayDocument } from '../../src/replay/document/HandReplayDocument';
import { inventHands } from '../history/inventHands';
import { writeHandReplay } from '../history/writeHandReplay';
import { seededRandom } from '../poker/random';

export interface SampleHand {
  readonly id: string;
  readonly title: string;
  readonly replay: HandReplayDocument;
}

/** Few, for the tables wait while they are dealt; among these there is one of each kind. */
const HANDS_TO_CHOOSE_FROM = 40;
/**
 * Which kinds turn up depends on this seed together with the number of hands; after changing
 * either, check that each kind is still found.
 */
const SEED = 'willow';
const TOLD_HAND = 'src/replay/testing/kingsOnTheRiver.json';

const wantedHands: readonly { title: string; fits: (replay: HandReplayDocument) => boolean }[] = [
  {
    title: 'All-in with a side pot',
    fits: ({ source, timeline }) =>
      source.variant === 'texas' &&
      timeline.some(({ event }) => event.kind === 'allInEquityUpdated' && event.pots.length > 1),
  },
  {
    title: 'A showdown after the river',
    // An all-in shows hands too, so a replay with equity updates is ruled out here.
    fits: ({ source, result, timeline }) =>
      source.variant === 'texas' &&
      (result.showdownHands?.length ?? 0) > 1 &&
      timeline.every(({ event }) => event.kind !== 'allInEquityUpdated'),
  },
  {
    title: 'Everybody folds',
    // More than three cards on the board means that the fold came on the turn or later.
    fits: ({ timeline }) =>
      timeline.some(
        ({ event, state }) => event.kind === 'winnerDeclared' && event.reason === 'fold' && state.board.length > 3,
      ),
  },
  {
    title: 'All-in or fold',
    fits: ({ source, result }) => source.variant === 'aof' && (result.showdownHands?.length ?? 0) > 1,
  },
];

let samples: readonly SampleHand[] | undefined;

/** One with comments of its own, and one of each kind that a table deals. */
export function findSampleHands(): readonly SampleHand[] {
  samples ??= [readToldHand(), ...dealSampleHands()];
  return samples;
}

function readToldHand(): SampleHand {
  // Takes clickUrl out of the replay; the other fields stay as the file has them.
  const { clickUrl: _, ...replay } = JSON.parse(readFileSync(TOLD_HAND, 'utf8')) as HandReplayDocument;
  return { id: 'told', title: replay.title ?? 'A hand with comments', replay };
}

function dealSampleHands(): SampleHand[] {
  const hands = inventHands(HANDS_TO_CHOOSE_FROM, seededRandom(SEED), Date.parse('2026-05-01T12:00:00Z'));
  const replays = hands.map((hand) => writeHandReplay(hand, { username: 'Sam' }));
  // A kind that no replay fits is left out without an error. Ids go by the place in wantedHands,
  // so the others keep theirs: without the second kind there are sample-0, sample-2 and sample-3.
  return wantedHands.flatMap(({ title, fits }, index) => {
    const replay = replays.find(fits);
    return replay ? [{ id: `sample-${index}`, title, replay: { ...replay, title } }] : [];
  });
}
