/*
 * Paints a bough as a chain of straight bark lines and sets blossoms along it. The blossoms follow
 * from the pixel's position alone, so the same points give the same branch without a random
 * generator.
 */
import { plotScenePixel, type SceneContext } from '../sceneDrawing';
import type { Point } from './valleys';

const BARK = '#2a1a1c';
const blossoms = ['#7d4a64', '#a5688a', '#5f3850'];

/** A branch through the points from which lanterns hang. Muted, since texts lie over it. */
export function drawBlossomBranch(context: SceneContext, points: readonly Point[]): void {
  points.slice(1).forEach((end, index) => {
    const start = points[index]!;
    // The longer axis sets the number of steps, which leaves no holes in the line. It is also the
    // divisor below, so neighbouring points must differ.
    const steps = Math.max(Math.abs(end.x - start.x), Math.abs(end.y - start.y));
    for (let step = 0; step <= steps; step++) {
      const x = Math.round(start.x + ((end.x - start.x) * step) / steps);
      const y = Math.round(start.y + ((end.y - start.y) * step) / steps);
      plotScenePixel(context, x, y, BARK);
      if (index === 0) plotScenePixel(context, x, y + 1, BARK);
      drawBlossoms(context, x, y);
    }
  });
}

/** Here and there, above and below the bark. */
function drawBlossoms(context: SceneContext, x: number, y: number): void {
  // Five of eleven places bloom. At (10, 6) the sum is 88 and the place 0, the fullest blossom:
  // two pixels above the bark and one over them.
  const place = (x * 7 + y * 3) % 11;
  if (place > 4) return;
  const blossom = blossoms[place % blossoms.length]!;
  const side = place % 2 === 0 ? -1 : 1;
  plotScenePixel(context, x, y + side, blossom);
  if (place < 2) plotScenePixel(context, x + 1, y + side, blossom);
  if (place === 0) plotScenePixel(context, x, y + 2 * side, blossoms[1]!);
}
