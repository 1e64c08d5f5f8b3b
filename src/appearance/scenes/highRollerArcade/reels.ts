/*
 * Builds the spinning reels of a cabinet's screen and paints one of them for a given moment.
 * `makeReels` comes first and fixes each reel's place, starting symbol, speed and phase with the
 * random generator. `drawReel` then derives the position of the strip from the time alone, so
 * nothing is stored between frames. It goes through the symbols that can reach into the window and
 * leaves the clipping to `drawSymbol`.
 */
import { plotScenePixel, wrapPositive, type SceneContext } from '../sceneDrawing';
import { pixelSprite, type PixelSprite } from '../pixelSprite';
import { randomBetween, type SceneRandom } from '../sceneRandom';
import type { Cabinet } from './arcadeHall';

const glyph = (color: string, ...rows: string[]) => pixelSprite(new Map([['#', color]]), rows);

/** In the order in which they follow one another on the strip. */
const slotReelSymbols: readonly PixelSprite[] = [
  glyph('#cbd6e8', '..#..', '.###.', '#####', '#####', '..#..'),
  glyph('#e82432', '.#.#.', '#####', '#####', '.###.', '..#..'),
  glyph('#cbd6e8', '..#..', '.###.', '#####', '.###.', '..#..'),
  glyph('#2f6bff', '..#..', '.###.', '##.##', '#####', '..#..'),
  glyph('#7c88a8', '.###.', '#####', '#.#.#', '#####', '.###.'),
  glyph('#ffffff', '#.#.#', '#####', '.###.', '#####', '#.#.#'),
];

const REEL_WIDTH = 5;
const REEL_GAP = 3;
const SYMBOL_ROWS = 9;
/**
 * Nine steps through six symbols move the strip on by three places, so a reel comes to rest on two
 * symbols in turn. With a multiple of six it would stop at the same one after every spin.
 */
const SYMBOLS_PER_SPIN = 9;
/** A reel moves for this share of a spin, and rests for what is left. */
const MOVING_SHARE = 0.72;

export type Reel = {
  readonly x: number;
  readonly top: number;
  readonly end: number;
  readonly firstSymbol: number;
  readonly spinsPerSecond: number;
  readonly phase: number;
};

export function makeReels(cabinet: Cabinet, random: SceneRandom): Reel[] {
  const { x, width, screenTop, screenHeight, reelCount } = cabinet;
  // No gap follows the last reel: three reels take 3 * 8 - 3 = 21 pixels.
  const reelsWidth = reelCount * (REEL_WIDTH + REEL_GAP) - REEL_GAP;
  const left = x + Math.floor((width - reelsWidth) / 2);
  return Array.from({ length: reelCount }, (_, index) => ({
    x: left + index * (REEL_WIDTH + REEL_GAP),
    top: screenTop,
    end: screenTop + screenHeight,
    firstSymbol: Math.floor(randomBetween(random, 0, slotReelSymbols.length)),
    spinsPerSecond: randomBetween(random, 0.22, 0.38) + 0.05 * index,
    phase: randomBetween(random, 0, 1),
  }));
}

/** Slows down like a wheel that is let go. */
const easeOut = (share: number) => 1 - (1 - share) ** 3;

/** The strip runs upward, and every spin ends with a symbol flush with the top of the window. */
export function drawReel(context: SceneContext, reel: Reel, time: number): void {
  const { x, top, end, firstSymbol } = reel;
  const spins = time * reel.spinsPerSecond + reel.phase;
  const wholeSpins = Math.floor(spins);
  // At 0.36 of a spin the share is 0.5, and 0.875 of the way is done. The cap at 1 holds the strip
  // still for the rest, and the next spin starts from that same offset, so nothing jumps.
  const progress = easeOut(Math.min(1, (spins - wholeSpins) / MOVING_SHARE));
  const offset = (wholeSpins + progress) * SYMBOLS_PER_SPIN * SYMBOL_ROWS;
  const passedSymbols = Math.floor(offset / SYMBOL_ROWS);
  const shift = Math.floor(offset - SYMBOL_ROWS * passedSymbols);

  context.fillStyle = '#080b16';
  context.fillRect(x, top, REEL_WIDTH, end - top);
  // One more than fits, since a shifted strip shows parts of symbols at both edges.
  const shownSymbols = Math.ceil((end - top) / SYMBOL_ROWS) + 1;
  for (let index = 0; index < shownSymbols; index++) {
    const symbol = wrapPositive(firstSymbol + passedSymbols + index, slotReelSymbols.length);
    drawSymbol(context, slotReelSymbols[symbol]!, reel, top + SYMBOL_ROWS * index - shift);
  }
  plotScenePixel(context, x + REEL_WIDTH, top, '#16203a');
  plotScenePixel(context, x + REEL_WIDTH, end - 1, '#16203a');
}

/** Only what shows in the window. */
function drawSymbol(context: SceneContext, symbol: PixelSprite, { x, top, end }: Reel, symbolTop: number): void {
  for (const { column, row, length, color } of symbol) {
    const y = symbolTop + row;
    if (y < top || y >= end) continue;
    context.fillStyle = color;
    context.fillRect(x + column, y, length, 1);
  }
}
