import type { SceneContext } from './sceneDrawing';

type Run = { readonly column: number; readonly row: number; readonly length: number; readonly color: string };

/** A small picture as horizontal runs of one colour: a row costs a few rectangles. */
export type PixelSprite = readonly Run[];

/** Reads a picture from rows of letters, each of which stands for a colour; a dot stays clear. */
export function pixelSprite(colors: ReadonlyMap<string, string>, rows: readonly string[]): PixelSprite {
  return rows.flatMap((cells, row) =>
    Array.from(cells.matchAll(/([^.])\1*/g), ({ index, 0: run, 1: letter }) => {
      const color = colors.get(letter!);
      if (!color) throw new Error(`No colour for "${letter}" in a sprite`);
      return { column: index, row, length: run.length, color };
    }),
  );
}

export function drawSprite(context: SceneContext, sprite: PixelSprite, x: number, y: number): void {
  for (const { column, row, length, color } of sprite) {
    context.fillStyle = color;
    context.fillRect(x + column, y + row, length, 1);
  }
}
