/*
 * Makes a shoal of fish, moves them and paints them. Sprites are built once with the shoal,
 * already coloured and facing the right way. For each frame a fish is first moved, which changes
 * its x, and then drawn; the bobbing is worked out from the time and never stored.
 */
import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { mixHexColors } from '../mixHexColors';
import { drawSprite, pixelSprite, type PixelSprite } from '../pixelSprite';
import type { SceneContext } from '../sceneDrawing';
import type { Clearance } from '../sceneGeometry';
import { randomBetween, type SceneRandom } from '../sceneRandom';
import type { Seascape } from './seascapes';

const fishColors = ['#f2a33c', '#f2d06b', '#7fd4e8', '#e2765f', '#a5e0a0'];

/** They swim to the right: `#` in a fish's own colour, `s` in its shade, `e` the eye. */
const smallFish = ['#.##.', '.##e#', '#.ss.'];
const bigFish = ['...##..', '#.####.', '#####e#', '#.#ss#.', '...s...'];

export type Fish = {
  x: number;
  readonly y: number;
  /** Pixels in a second; negative swims left. */
  readonly speed: number;
  readonly sprite: PixelSprite;
  readonly bobPhase: number;
  readonly bobRate: number;
  readonly bobAmount: number;
};

/** Each in its lane, every other one to the left. */
export function makeShoal(
  { width, height }: GameRoomBackgroundSceneSetup,
  { fish, lanes }: Seascape,
  random: SceneRandom,
): Fish[] {
  return Array.from({ length: fish }, (_, index) => {
    // With an even number of lanes, fish that share a lane swim the same way: of 12 fish in 6
    // lanes, 0 and 6 both go right.
    const swimsRight = index % 2 === 0;
    return {
      x: randomBetween(random, -20, width + 20),
      y: Math.round(height * lanes[index % lanes.length]!) + randomBetween(random, -2, 2),
      speed: randomBetween(random, 4, 11) * (swimsRight ? 1 : -1),
      sprite: paintFish(random() > 0.72 ? bigFish : smallFish, fishColors[index % fishColors.length]!, swimsRight),
      bobPhase: randomBetween(random, 0, 2 * Math.PI),
      bobRate: randomBetween(random, 1.4, 2.8),
      bobAmount: randomBetween(random, 0.6, 1.6),
    };
  });
}

function paintFish(rows: readonly string[], color: string, swimsRight: boolean): PixelSprite {
  const colors = new Map([
    ['#', color],
    ['s', mixHexColors(color, '#123243', 0.35)],
    ['e', '#0b2a3a'],
  ]);
  // Mirroring each row puts the eye in front for fish that swim left.
  return pixelSprite(colors, swimsRight ? rows : rows.map((row) => Array.from(row).reverse().join('')));
}

/** Fish that leave turn up again on the other side. */
const BEYOND_THE_EDGE = 6;

export function swim(fish: Fish, width: number, delta: number): void {
  fish.x += fish.speed * delta;
  // The direction is tested too, so a fish that starts at -20 and swims right can enter normally.
  // On a width of 240 it returns to -6 once past 246.
  if (fish.speed > 0 && fish.x > width + BEYOND_THE_EDGE) fish.x = -BEYOND_THE_EDGE;
  if (fish.speed < 0 && fish.x < -BEYOND_THE_EDGE) fish.x = width + BEYOND_THE_EDGE;
}

export function drawFish(context: SceneContext, fish: Fish, time: number, clearance: Clearance): void {
  const x = Math.floor(fish.x);
  const y = Math.floor(fish.y + Math.sin(time * fish.bobRate + fish.bobPhase) * fish.bobAmount);
  // A fish near the table is merely not drawn; it swims on and reappears on the other side.
  if (clearance(x, y) >= 0.55) drawSprite(context, fish.sprite, x - 2, y - 1);
}
