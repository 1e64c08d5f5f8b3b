/*
 * Feeds sequences of seat pictures through the placement memory and compares the label after each
 * step. The first picture only seeds the memory, so every expected list is one entry shorter than
 * its list of pictures.
 */
import { expect, it } from 'vitest';
import { followPlacement, startPlacementMemory, type SeatBetPicture } from './BlindPlacement';

const empty: SeatBetPicture = {
  bet: 0,
  identity: '1:h1',
  isEnabled: true,
  infersFromBet: true,
  explicitCue: null,
  inferredLabel: null,
};
const small = { ...empty, bet: 1, inferredLabel: 'SB' } as const;
const cue = { key: 'c1', label: 'BB', amount: 2 } as const;

/** What the seat shows as posted in each of its pictures. */
function placementsOf(first: SeatBetPicture, ...others: SeatBetPicture[]): (string | undefined)[] {
  let memory = startPlacementMemory(first);
  return others.map((picture) => {
    // Each step must start from the memory of the step before. With the announced BB of 2, the bet
    // of 0 leaves the cue pending, the bet of 2 places it, and the bet of 9 ends it, because the
    // cue is no longer pending and the amount has changed.
    memory = followPlacement(memory, picture);
    return memory.placement?.label;
  });
}

it.each<[string, SeatBetPicture[], (string | undefined)[]]>([
  ['a blind that comes', [empty, small, small], ['SB', 'SB']],
  ['not one that lies there already', [small, small], [undefined]],
  ['the next hand’s', [small, { ...small, identity: '1:h2' }], ['SB']],
  ['none when the table was only opened', [empty, { ...small, infersFromBet: false }], [undefined]],
  ['no raise', [small, { ...empty, bet: 6 }], [undefined]],
  [
    'an announced one, when its chips are there',
    [
      empty,
      { ...empty, explicitCue: cue },
      { ...empty, explicitCue: cue, bet: 2 },
      { ...empty, explicitCue: cue, bet: 9 },
    ],
    [undefined, 'BB', undefined],
  ],
  [
    'none that was taken back',
    [empty, { ...empty, explicitCue: cue }, empty, { ...empty, bet: 2, infersFromBet: false }],
    [undefined, undefined, undefined],
  ],
])('shows %s', (_name, [first, ...others], expected) => {
  expect(placementsOf(first!, ...others)).toEqual(expected);
});
