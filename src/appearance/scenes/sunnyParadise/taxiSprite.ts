import { pixelSprite } from '../pixelSprite';

/** Drives to the right. */
export const taxiSprite = pixelSprite(
  new Map([
    ['y', '#f5c542'],
    ['w', '#3f5165'],
    ['h', '#f3dc93'],
    ['f', '#e8b892'],
    ['t', '#2a2420'],
    ['s', '#fdfaf0'],
  ]),
  [
    '........ssss..........',
    '......yyyyyyyyyy......',
    '.....yyyyyyyyyyyy.....',
    '.....ywwwwwywwwwwy....',
    '.....yhhhwwywwwwwy....',
    '....yyfffwwywwwwwyy...',
    '.yyyyyyyyyyyyyyyyyyyy.',
    'yyyyytytytytytytyyyyys',
    'yyyyyyyyyyyyyyyyyyyyyy',
    '.ttt...........ttt....',
    '.ttt...........ttt....',
  ],
);
