/*
 * Draws two small desert pictures as rows of letters, where each letter stands for a colour in one
 * shared map.
 */
import { pixelSprite } from '../pixelSprite';

/**
 * From light to dark; the dot used in the rows has no colour here.
 */
const colors = new Map([
  ['L', '#d39552'],
  ['M', '#9a6338'],
  ['D', '#55321f'],
  ['S', '#2c1a15'],
]);

/** What is left of a temple. */
export const ruinSprite = pixelSprite(colors, [
  '.LLLLLLLLLL.......',
  '.MMMMMMMMMMDD.....',
  '..DSSSDSSSDS......',
  '..LM..LM..LM......',
  '..LM..LM..LM......',
  '..LM..LM..LM..D...',
  '..LM..LM..LM..LM..',
  '..LM..LM..LM..LM..',
  '.LMMD.MMD.MMDLMMD.',
  'LLLLLLLLLLLLLLLLLM',
  'DDDDDDDDDDDDDDDDDD',
]);

/**
 * Uses the two darkest colours, in rows of 13 cells each.
 */
export const palmCrownSprite = pixelSprite(colors, [
  '...DSS.SSS...',
  '.DDSSSSSSSSS.',
  'DSS.SSSSS.SSS',
  'S..SSSSSSS..S',
  '..DS..S..SS..',
  '..S.......S..',
]);
