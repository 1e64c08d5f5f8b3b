/*
 * Checks the limits of moving and resizing the panel's box with worked numbers, in a roomy window
 * and in one smaller than the least size.
 */
import { expect, it } from 'vitest';
import { moveBox, resizeBox, type HeldEdges } from './panelBox';

const screen = { width: 1400, height: 1000 };
const box = { x: 100, y: 50, width: 850, height: 500 };
const upperLeft: HeldEdges = { horizontal: -1, vertical: -1 };
const lowerRight: HeldEdges = { horizontal: 1, vertical: 1 };

// Dragging the upper left corner keeps the right edge at 950 and the lower at 550: at the least
// size of 650 by 400, x is 300 and y 150.
it.each([
  ['a corner takes two edges along', lowerRight, 30, 40, { x: 100, y: 50, width: 880, height: 540 }],
  ['it ends at the least size', lowerRight, -500, -500, { x: 100, y: 50, width: 650, height: 400 }],
  ['the far edges stay where they are', upperLeft, 500, 500, { x: 300, y: 150, width: 650, height: 400 }],
  ['it ends at the edge of the window', upperLeft, -500, -500, { x: 0, y: 0, width: 950, height: 550 }],
  ['it ends at the largest size', lowerRight, 900, 900, { x: 100, y: 50, width: 1200, height: 900 }],
  ['one edge leaves the other axis alone', { horizontal: 0, vertical: 1 } as const, 99, 9, { ...box, height: 509 }],
])('resizing: %s', (_case, held, byX, byY, expected) => {
  expect(resizeBox(box, held, byX, byY, screen)).toEqual(expected);
});

it('stays within its window, also one that is smaller than the least size', () => {
  // The furthest place is the window less the box: 1400 - 850 and 1000 - 500.
  expect(moveBox(box, 999, 999, screen)).toMatchObject({ x: 550, y: 500 });
  const small = { width: 390, height: 380 };
  const filling = { x: 0, y: 0, ...small };
  expect(moveBox(filling, 40, -40, small)).toEqual(filling);
  expect(resizeBox(filling, lowerRight, -99, 99, small)).toEqual(filling);
});
