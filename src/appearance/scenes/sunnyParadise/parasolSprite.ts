import { pixelSprite } from '../pixelSprite';

/** Stands over a towel on the beach. */
export const parasolSprite = pixelSprite(
  new Map([
    ['r', '#d9695a'],
    ['d', '#b8504a'],
    ['w', '#fbf3e2'],
    ['p', '#8f7a63'],
    ['b', '#5aa9bd'],
    ['s', '#c4a878'],
  ]),
  [
    '.....p.....',
    '...wrrrw...',
    '.rwwrrrwwd.',
    'rrwwrrrwwdd',
    '.....p.....',
    '.....p.....',
    '.....p.....',
    '..bbbbwbb..',
    '..sssssss..',
  ],
);
