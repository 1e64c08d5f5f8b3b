/*
 * Holds the stone lantern as rows of letters, each standing for one colour, and the one pixel the
 * scene lights up. That pixel counts from the sprite's top left corner, so both must change
 * together.
 */
import { pixelSprite } from '../pixelSprite';

export const stoneLanternSprite = pixelSprite(
  new Map([
    ['s', '#5a675c'],
    ['h', '#9aa79a'],
    ['d', '#39453d'],
    ['g', '#d8a84e'],
  ]),
  [
    '.....g.......',
    '.....hs......',
    '....hssd.....',
    '...hssssd....',
    '.....hd......',
    '....hssd.....',
    '..hhsssssd...',
    '.hhssssssssd.',
    'hssssssssssdd',
    '...dddddddd..',
    '...hsggsd....',
    '...hssssd....',
    '..hhssssssd..',
    '.hssssssssdd.',
    'ddddddddddddd',
    'dsdsdsdsdsdsd',
  ],
);

/** Where the light in it flares up. */
export const lanternWindow = { column: 6, row: 10 };
