import { expect, it } from 'vitest';
import { findFreePlace } from './placing';

const table = { width: 1000, height: 600 };
const at = (left: number, top: number) => ({ left, top, ...table });
const screen = (screenWidth: number, screenHeight: number, screenLeft = 0) => ({
  screenLeft,
  screenTop: 0,
  screenWidth,
  screenHeight,
});

it.each([
  ['beside the first', [at(0, 0)], screen(2500, 1300), [1000, 0]],
  ['below, when the row is full', [at(0, 0), at(1000, 0)], screen(2500, 1300), [0, 600]],
  ['between two that the player has moved apart', [at(0, 0), at(2000, 0)], screen(3000, 700), [1000, 0]],
  ['on the screen of the page, wherever that lies', [at(100, 0)], screen(2500, 700, 2500), [2500, 0]],
  ['at the far corner, where there is no room', [at(0, 0)], screen(1900, 1000), [900, 400]],
  [
    'a little aside, when all corners are taken',
    [at(0, 0), at(200, 0), at(0, 100), at(200, 100)],
    screen(1200, 700),
    [40, 0],
  ],
  ['at the edge of a screen that is too small', [at(0, 0)], screen(800, 500), [0, 0]],
])('a new window stands %s', (_name, others, area, [left, top]) => {
  expect(findFreePlace(table, others, area)).toEqual({ left, top });
});
