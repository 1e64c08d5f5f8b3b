/*
 * Checks the grid of tables on common screen sizes, by the distinct column and row starts and the
 * size a window gets in its cell. Every case also checks that no cell reaches beyond the right or
 * lower edge, even where tables must overlap.
 */
import { expect, it } from 'vitest';
import { fitInCell, layOutGrid } from './tiling';

const chrome = { width: 0, height: 55 };

interface GridCase {
  screen: [width: number, height: number];
  count: number;
  columns: number[];
  rows: number[];
  /** Of each window with its frame. */
  size: [width: number, height: number];
}

const unique = (values: number[]) => [...new Set(values)];

// Six tables on 1366 pixels make three columns. A third would be 455, less than the smallest
// table's 480, so the step shrinks to (1366 - 480) / 2 = 443 and the last tile ends exactly at
// 1366.
it.each<GridCase>([
  { screen: [1366, 768], count: 2, columns: [0, 683], rows: [0], size: [683, 713] },
  { screen: [1366, 768], count: 4, columns: [0, 683], rows: [0, 384], size: [683, 384] },
  // Too many for the smallest tables: they overlap.
  { screen: [1366, 768], count: 6, columns: [0, 443, 886], rows: [0, 384], size: [480, 384] },
  { screen: [1366, 768], count: 9, columns: [0, 443, 886], rows: [0, 236, 472], size: [480, 295] },
  { screen: [1920, 1080], count: 3, columns: [0, 960], rows: [0, 540], size: [960, 485] },
  { screen: [1920, 1080], count: 5, columns: [0, 640, 1280], rows: [0, 540], size: [640, 485] },
  { screen: [1920, 1080], count: 9, columns: [0, 640, 1280], rows: [0, 360, 720], size: [640, 360] },
  { screen: [2560, 1440], count: 4, columns: [0, 1280], rows: [0, 720], size: [1280, 665] },
  { screen: [2560, 1440], count: 9, columns: [0, 853, 1706], rows: [0, 480, 960], size: [853, 480] },
])('$count tables stay on a screen of $screen', ({ screen: [screenWidth, screenHeight], count, ...expected }) => {
  // The work area starts away from zero, so a layout that ignored its origin would fail.
  const cells = layOutGrid(count, chrome, { screenLeft: 100, screenTop: 30, screenWidth, screenHeight });
  // All cells are of one size, so the first speaks for all. A height of 540 gives 485 without the
  // chrome, but 384 stays whole, being under the comfortable 480.
  const { width, height } = fitInCell(cells[0]!, chrome);
  expect({
    columns: unique(cells.map(({ left }) => left - 100)),
    rows: unique(cells.map(({ top }) => top - 30)),
    size: [width, height],
  }).toEqual(expected);
  expect(Math.max(...cells.map((cell) => cell.left + cell.width))).toBeLessThanOrEqual(100 + screenWidth);
  expect(Math.max(...cells.map((cell) => cell.top + cell.height))).toBeLessThanOrEqual(30 + screenHeight);
});
