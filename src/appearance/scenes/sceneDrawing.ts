export type SceneContext = CanvasRenderingContext2D;
export type Rgb = readonly [red: number, green: number, blue: number];

export function plotScenePixel(context: SceneContext, x: number, y: number, color: string): void {
  context.fillStyle = color;
  context.fillRect(Math.floor(x), Math.floor(y), 1, 1);
}

/** Paints at least one pixel, however small the extent. */
export function fillSceneRect(
  context: SceneContext,
  x: number,
  y: number,
  width: number,
  height: number,
  color: string,
): void {
  context.fillStyle = color;
  context.fillRect(Math.floor(x), Math.floor(y), Math.max(1, Math.round(width)), Math.max(1, Math.round(height)));
}

/** Channels move in steps of this size: bands, as a small palette gives them. */
const CHANNEL_STEP = 5;

/** Fills the rows from `firstRow` up to `endRow`, which stays free, with colours between the stops. */
export function fillRowGradient(
  context: SceneContext,
  width: number,
  firstRow: number,
  endRow: number,
  stops: readonly Rgb[],
): void {
  const lastSpan = stops.length - 2;
  for (let row = firstRow; row < endRow; row++) {
    const position = ((row - firstRow) / (endRow - firstRow)) * (stops.length - 1);
    const span = Math.min(lastSpan, Math.floor(position));
    context.fillStyle = bandColor(stops[span]!, stops[span + 1]!, position - span);
    context.fillRect(0, row, width, 1);
  }
}

function bandColor(from: Rgb, to: Rgb, share: number): string {
  const channels = from.map((channel, index) => {
    const exact = channel + (to[index]! - channel) * share;
    return Math.round(exact / CHANNEL_STEP) * CHANNEL_STEP;
  });
  return `rgb(${channels.join(',')})`;
}

/** What is left of the value by the modulus, never negative: things that leave on one side come back on the other. */
export function wrapPositive(value: number, modulus: number): number {
  const rest = value % modulus;
  return rest < 0 ? rest + modulus : rest;
}

/** Whether a pixel, counted from the middle, belongs to a disc; a plain circle would have lone pixels at its four ends. */
export function isInDisc(dx: number, dy: number, radius: number): boolean {
  return dx * dx + dy * dy <= radius * (radius + 0.8);
}
