/*
 * Turns a drawing in text into the canvas of the sign. The rows for the viewport are mirrored into
 * full width, each # becomes a cell, and the cells are painted as glow and then as tubes. The
 * result carries its size, which the scene needs to keep loose lights out of the sign.
 */
import type { ForEachViewport } from '../../AppearanceViewport';
import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { renderSceneLayer } from '../renderSceneLayer';
import { fillSceneRect, plotScenePixel } from '../sceneDrawing';

/** A spade between two sprigs of laurel: its left half and its middle column. */
const leftHalves: ForEachViewport<readonly string[]> = {
  desktop: [
    '...........',
    '..#........',
    '..#.......#',
    '#.#.#....#.',
    '.###....#..',
    '..#....#...',
    '#.#.#.#....',
    '.###..#....',
    '..#...#....',
    '#.#.#..##..',
    '.###.....#.',
    '..#.....#..',
    '#.#.#...###',
    '.###.......',
    '..#........',
    '...#.......',
    '....##.....',
    '......#####',
  ],
  mobile: [
    '............',
    '..#.........',
    '..#........#',
    '#.#.#.....#.',
    '.###.....#..',
    '..#.....#...',
    '#.#.#..#....',
    '.###..#.....',
    '..#...#.....',
    '#.#.#.#.....',
    '.###...###..',
    '..#.......#.',
    '#.#.#....#..',
    '.###.....###',
    '..#.........',
    '#.#.#.......',
    '.###........',
    '..##........',
    '....##......',
    '......######',
  ],
};

export type Emblem = { readonly canvas: HTMLCanvasElement; readonly width: number; readonly height: number };

/** The sign with a glow of one pixel around its tubes. */
export function renderEmblem(setup: GameRoomBackgroundSceneSetup): Emblem {
  const rows = leftHalves[setup.viewport].map(mirror);
  // The first row sets the width, so the rows of a drawing must be equally long. The 2 makes room
  // for the glow on both sides: 11 characters mirror to 21, and the canvas is 23 wide.
  const size = { width: rows[0]!.length + 2, height: rows.length + 2 };
  // Moved by 1 in both directions, past the margin.
  const cells = rows.flatMap((row, y) => Array.from(row.matchAll(/#/g), ({ index }) => ({ x: index + 1, y: y + 1 })));
  const canvas = renderSceneLayer(
    setup,
    (context) => {
      // All glow goes first; in a single loop the glow of one cell would paint over the tube of
      // its neighbour.
      for (const { x, y } of cells) fillSceneRect(context, x - 1, y - 1, 3, 3, '#3a0a1a');
      for (const { x, y } of cells) plotScenePixel(context, x, y, '#ef1552');
    },
    size,
  );
  return { canvas, ...size };
}

function mirror(leftHalf: string): string {
  // Leaves the last character out of the reversed part so that the middle column is not doubled:
  // '..#' becomes '..#..'.
  return leftHalf + Array.from(leftHalf.slice(0, -1)).reverse().join('');
}
