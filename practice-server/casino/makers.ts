import type { Motif } from './games';
import type { Ground } from './pictures/grounds';
import type { Typeface } from './pictures/letterforms';

/** Those who make the casino's games. None of them exists. */
export interface Maker {
  readonly id: string;
  readonly title: string;
  /** All pictures of a maker have one style. */
  readonly typeface: Typeface;
  readonly ground: Ground;
  readonly color: string;
  /** In his sign. */
  readonly emblem: Motif;
}

export const makers: readonly Maker[] = [
  {
    id: 'velmora', title: 'Velmora Games',
    typeface: 'plain', ground: 'felt', color: '#e5134d', emblem: { emblem: 'gem' },
  },
  {
    id: 'lantern-row', title: 'Lantern Row',
    typeface: 'deco', ground: 'theatre', color: '#d9a441', emblem: { emblem: 'lantern' },
  },
  {
    id: 'northlight', title: 'Northlight',
    typeface: 'roman', ground: 'night', color: '#4fb3d9', emblem: { emblem: 'star' },
  },
  {
    id: 'copperleaf', title: 'Copperleaf',
    typeface: 'saloon', ground: 'hills', color: '#d0722d', emblem: { emblem: 'acorn' },
  },
  {
    id: 'tidewater', title: 'Tidewater',
    typeface: 'wave', ground: 'waves', color: '#2a9d9a', emblem: { emblem: 'wave' },
  },
  {
    id: 'brass-fox', title: 'Brass Fox',
    typeface: 'fat', ground: 'engraving', color: '#b98a3c', emblem: { emblem: 'gear' },
  },
  {
    id: 'quiet-thunder', title: 'Quiet Thunder',
    typeface: 'comic', ground: 'comic', color: '#7d5cf0', emblem: { emblem: 'lightning' },
  },
  {
    id: 'ninth-harbour', title: 'Ninth Harbour',
    typeface: 'neon', ground: 'highway', color: '#e046b4', emblem: { emblem: 'anchor' },
  },
  {
    id: 'halfmoon-works', title: 'Halfmoon Works',
    typeface: 'soft', ground: 'bubbles', color: '#ff7a8a', emblem: { emblem: 'moon' },
  },
  {
    id: 'paper-crane', title: 'Paper Crane',
    typeface: 'block', ground: 'folds', color: '#46a758', emblem: { emblem: 'crane' },
  },
];

export function findMaker(id: string): Maker {
  const maker = makers.find((candidate) => candidate.id === id);
  if (!maker) throw new Error(`There is no maker ${id}`);
  return maker;
}
