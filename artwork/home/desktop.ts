// The pictures of the two cards beside the desktop's tables.
import { glow, gradient } from '../lib/light';
import { toWebp } from '../lib/raster';
import { draw } from '../lib/shapes';
import { drawing } from '../lib/svg';
import { print } from './print';
import { pose, shoot } from './studio';
import { chip, chips, coin, coins } from './things/chips';
import { trophy } from './things/prizes';

/** A wall with fine golden arches, which the lamp grazes from above on the left. */
function wall(dark: string, lit: string): Buffer {
  const [width, height] = [760, 640];
  // Ends at 70% of the width, which tilts the run away from the lamp's corner.
  const run = gradient(
    [0, 0],
    [width * 0.7, height],
    [
      [0, lit],
      [1, dark],
    ],
  );
  // Circles around one point, with radii from 150 to 522. The outer ones are wider than the
  // picture, so its edges cut them into arches.
  const arches = draw(7, (index) => `<circle cx="${width / 2}" cy="${height * 0.62}" r="${150 + index * 62}"/>`);
  const light = glow([width * 0.2, 0], width * 0.8, height * 0.8, { color: lit, opacity: 0.9, blend: 'screen' });
  // The light comes last, so that it brightens the arches as well as the wall.
  const picture = `${run.definition}<rect width="${width}" height="${height}" fill="${run.fill}"/>
    <g fill="none" stroke="#ffd98a" stroke-opacity=".1" stroke-width="2">${arches}</g>${light}`;
  return toWebp(drawing(width, height, picture), width, 80);
}

const size = { width: 640, height: 320 };

/** Without a ground of their own, but with their shadow on it. */
function things(scene: string, angle: number): Promise<Buffer> {
  const shadow = glow([size.width / 2, size.height * 0.9], size.width * 0.44, 34, { color: '#000', opacity: 0.55 });
  // Both pictures are taken from the same spot towards the same point; only the angle differs,
  // 38.5 and 39.
  return print(shoot(scene, { from: [0, 3.2, -11], to: [0, 1.58, 0], angle }, size), { ...size, under: shadow });
}

/**
 * The constant type keeps the exact names of the colours, which chips() receives one by one.
 * Spread twice, it makes a stack of ten.
 */
const stake = ['crimson', 'crimson', 'ivory', 'crimson', 'night'] as const;

/**
 * Paths below the lobby folder. The values are functions, so home.ts paints just the pictures
 * asked for; it awaits the result, so a buffer and a promise both do.
 */
export const desktopPictures: Record<string, () => Buffer | Promise<Buffer>> = {
  'home/mtt-background.webp': () => wall('#1d0f18', '#6b1131'),
  'home/deposit-background.webp': () => wall('#14121f', '#3b2a5e'),
  /** The tournament's own mark stands at its upper left. */
  'home/mtt-graphic.webp': () =>
    things(
      pose(trophy(), { at: [0.3, 0, 0] }) +
        pose(coins(6), { at: [-1.7, 0, -0.3], scale: 0.7 }) +
        pose(coins(3), { at: [-2.8, 0, 0.2], scale: 0.7 }) +
        pose(chip('crimson'), { turn: [-74, -24, 0], at: [2.4, 0.8, -0.3], scale: 0.8 }),
      38.5,
    ),
  'home/deposit-graphic.webp': () =>
    things(
      pose(chips(...stake, ...stake), { at: [-1.5, 0, 0.4], scale: 1.18 }) +
        pose(coins(14), { at: [1.3, 0, 0.4], scale: 1.12 }) +
        pose(chip('crimson'), { turn: [-72, 18, 0], at: [-0.2, 0.95, -1.2], scale: 0.95 }) +
        pose(coin(), { turn: [-70, -24, 0], at: [3, 0.72, -0.4], scale: 0.75 }),
      39,
    ),
};
