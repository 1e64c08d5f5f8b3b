/*
 * Recipes for the start page's pictures, kept as records from a file name to a function that makes
 * the picture. A recipe joins the markup of several things with `+` and places them with `pose`. A
 * helper such as `slide`, `promo` or `graphic` then adds the camera, the size and, for the first
 * two, ground and wall. The card backgrounds and `refer.webp` use no scene, just a gradient and a
 * glow. The icons differ in timing: their things are built while the module loads, and the rest
 * waits for the call.
 */
import { toWebp } from '../lib/raster';
import { drawing } from '../lib/svg';
import { glow, gradient } from '../lib/light';
import { pose, shoot, stage } from './studio';
import type { Vector } from './studio';
import { card, chip, coin, coins, crystalBall, hourglass, present, rocket, rouletteWheel, seven, stack, suitcase, trophy } from './things';

type Pictures = Record<string, () => Buffer>;

/** A photograph as part of a drawing. */
const print = (photo: Buffer, width: number, height: number): string =>
  `<image width="${width}" height="${height}" href="data:image/png;base64,${photo.toString('base64')}"/>`;

const ICON_SIZE = 132;

/**
 * `things` arrives as finished markup, so `card('KH', 10)` reads its SVG files and registers its
 * skins at import. `size` is the camera's angle: the origin is 11.57 away, so 19 degrees show 2 ×
 * 11.57 × tan 9.5°, about 3.9 units across. The scene is asked for at 264 pixels and laid into a
 * drawing of 132.
 */
const iconOf = (things: string, size: number, middle: Vector = [0, 0, 0]) => () =>
  toWebp(
    drawing(ICON_SIZE, ICON_SIZE, print(shoot(things, { from: [0, 3.6, -11], to: middle, angle: size }, { width: ICON_SIZE * 2, height: ICON_SIZE * 2 }), ICON_SIZE, ICON_SIZE)),
    ICON_SIZE,
    84,
  );

/** The games on a telephone's start page, 42 pixels each. */
export const shortcuts: Pictures = {
  'home/blackjack.webp': iconOf(
    pose(card('KH', 10), { turn: [0, 0, 14], at: [-0.42, 0, 0.3], scale: 1.9 }) + pose(card('AS', 10), { turn: [0, 0, -12], at: [0.5, -0.1, -0.2], scale: 1.9 }),
    19,
  ),
  'home/slots.webp': iconOf(pose(seven(), { turn: [-6, 16, 0], scale: 3 }), 19),
  'home/predict.webp': iconOf(pose(crystalBall(), { at: [0, -1.25, 0] }), 15.5),
  'home/live-casino.webp': iconOf(pose(rouletteWheel(), { turn: [-42, 0, 0], at: [0, -0.2, 0] }), 22.5),
  'home/crash.webp': iconOf(pose(rocket(), { turn: [0, 0, -38], at: [-0.55, -0.75, 0] }), 20.5),
};

/**
 * Both colours need `#` and six digits, because `color` cuts the text at 1, 3 and 5; a short form
 * such as `#fff` would write NaN into the scene.
 */
interface Slide {
  /**
   * Laid out around x = 0. `slide` moves the whole group by 2.5, so a chip at x = -1.55 ends at
   * 0.95.
   */
  things: string;
  ground: string;
  wall: string;
}

/** 2:1, the things on its right; towards the left it becomes one colour, so that it can stand on a wider box. */
function slide({ things, ground, wall }: Slide): Buffer {
  const [width, height] = [840, 420];
  // At 42 degrees the camera sees about 4.26 units to each side of its target, so the group's
  // middle at x = 2.5 falls near pixel 666 of 840. A wider angle would pull it towards the words.
  const photo = shoot(
    stage(ground, wall, 2.6) + pose(things, { at: [2.5, 0, 0] }),
    { from: [0, 3.1, -11], to: [0, 1.55, 0], angle: 42 },
    { width, height },
  );
  // The dark colour is solid up to 0.12 × 520.8, about 62 pixels, and has faded out at pixel 521,
  // before the middle of the things.
  const shade = gradient([0, 0], [width * 0.62, 0], [[0, '#191a1f'], [0.12, '#191a1f'], [1, '#191a1f', 0]]);
  return toWebp(drawing(width, height, `${print(photo, width, height)}${shade.definition}<rect width="${width}" height="${height}" fill="${shade.fill}"/>`), width, 82);
}

/**
 * A chip or coin that leans on its rim needs a height to match its tilt and scale: radius 1 turned
 * by -78 degrees reaches almost 1 down, hence y = 0.98.
 */
export const slides: Pictures = {
  'hero-promo-background-freerolls-mobile.webp': () =>
    slide({
      things: hourglass() + pose(chip('crimson'), { turn: [-78, 24, 0], at: [-1.55, 0.98, -1] }) + pose(coins(3), { at: [1.7, 0, -0.9], scale: 0.62 }),
      ground: '#5c0f28',
      wall: '#a3173f',
    }),
  'hero-promo-background-schedule-mobile.webp': () =>
    slide({
      things: trophy() + pose(coins(5), { at: [-1.6, 0, -0.6], scale: 0.66 }) + pose(coins(3), { at: [1.5, 0, -1.2], scale: 0.66 }) + pose(coin(), { turn: [-74, -20, 0], at: [1.9, 0.64, 0.2], scale: 0.66 }),
      ground: '#17234d',
      wall: '#2f4aa0',
    }),
  'hero-promo-background-vegas-mobile.webp': () =>
    slide({
      things: pose(suitcase(), { turn: [0, 20, 0] }) + pose(stack(['night', 'crimson', 'ivory', 'crimson']), { at: [-1.8, 0, -1.2], scale: 0.6 }) + pose(card('AS'), { turn: [0, 12, 10], at: [1.35, 2.35, 0.9], scale: 1.3 }),
      ground: '#3d1a55',
      wall: '#8a3fa8',
    }),
};

/** A picture without words that speaks for itself, 16:9. */
function promo(things: string, ground: string, wall: string): Buffer {
  const [width, height] = [720, 405];
  // The group gets no shift of its own here, so the positions in `promos` are scene positions, and
  // the wall light sits behind x = 0.
  const photo = shoot(stage(ground, wall, 0) + things, { from: [0, 4.2, -11], to: [0, 1.35, 0], angle: 33 }, { width, height });
  return toWebp(drawing(width, height, print(photo, width, height)), width, 82);
}

export const promos: Pictures = {
  'slider-1.webp': () =>
    promo(pose(trophy(), { at: [0, 0, 0.4] }) + pose(hourglass(), { at: [-2.4, 0, 0.6], scale: 0.7 }) + pose(stack(['crimson', 'ivory', 'crimson', 'night', 'crimson']), { at: [2.2, 0, 0], scale: 0.8 }), '#17234d', '#2f4aa0'),
  'slider-2.webp': () => promo(pose(rouletteWheel(), { turn: [-14, 0, 0], at: [0.2, 0.55, 0.4], scale: 1.35 }), '#0d3b2c', '#1d7a56'),
  'slider-3.webp': () =>
    promo(
      pose(card('KS'), { turn: [8, 0, 12], at: [-0.75, 1.5, 0.5], scale: 2 }) + pose(card('AS'), { turn: [8, 0, -8], at: [0.55, 1.5, 0.1], scale: 2 }) +
        pose(stack(['crimson', 'crimson', 'ivory', 'crimson', 'night']), { at: [-2.6, 0, 0], scale: 0.85 }) + pose(chip('crimson'), { turn: [-76, -22, 0], at: [2.3, 0.83, -0.6], scale: 0.85 }),
      '#5c0f28', '#a3173f',
    ),
};

/** Things without a ground, for a card that has its own. */
function graphic(things: string, middle: Vector, angle: number, [width, height]: readonly [number, number]): Buffer {
  // Without `stage` there is no ground or wall, and the room's dome is marked `no_image`, so it
  // lights the things without being seen. `middle` is the point aimed at, about half the height of
  // the tallest thing.
  return toWebp(drawing(width, height, print(shoot(things, { from: [0, 3.4, -11], to: middle, angle }, { width, height }), width, height)), width, 86);
}

/**
 * The darker `far` comes first in the arguments but last in the gradient: `near` fills the top
 * left corner and `far` is reached at the bottom, half way across.
 */
const cardGround = (far: string, near: string) => (): Buffer => {
  const [width, height] = [760, 560];
  const run = gradient([0, 0], [width * 0.5, height], [[0, near], [1, far]]);
  return toWebp(
    drawing(width, height, `${run.definition}<rect width="${width}" height="${height}" fill="${run.fill}"/>
      ${glow([width * 0.5, height * 0.42], width * 0.55, height * 0.6, { color: '#ffffff', opacity: 0.16 })}`),
    width, 80,
  );
};

export const desktopCards: Pictures = {
  'home/mtt-graphic.webp': () => graphic(trophy() + pose(coins(4), { at: [-1.75, 0, -0.5], scale: 0.62 }) + pose(chip('crimson'), { turn: [-74, -24, 0], at: [1.65, 0.72, -0.7], scale: 0.72 }), [0, 1.66, 0], 26, [480, 400]),
  'home/deposit-graphic.webp': () =>
    graphic(pose(stack(['crimson', 'crimson', 'ivory', 'crimson', 'night', 'crimson', 'crimson']), { at: [-1.2, 0, 0.3] }) + pose(coins(9), { at: [1.2, 0, 0.3] }) + pose(chip('crimson'), { turn: [-72, 16, 0], at: [0, 0.9, -1.3], scale: 0.9 }), [0, 0.95, 0], 26, [480, 400]),
  'home/mtt-background.webp': cardGround('#2a0b18', '#7b1234'),
  'home/deposit-background.webp': cardGround('#1c1420', '#5a2c4c'),
};

export const refer: Pictures = {
  'refer-graphic.webp': () => graphic(pose(present(), { turn: [0, 28, 0] }) + pose(coins(3), { at: [-1.7, 0, -0.8], scale: 0.62 }) + pose(coin(), { turn: [-70, -26, 0], at: [1.8, 0.6, -0.9], scale: 0.62 }), [0, 1.3, 0], 24, [440, 360]),
  'refer.webp': () => {
    const [width, height] = [800, 240];
    // The first 40 percent of the diagonal keep one flat colour; the darkening starts after that.
    const run = gradient([0, 0], [width, height], [[0, '#CC976D'], [0.4, '#CC976D'], [1, '#a9683c']]);
    return toWebp(drawing(width, height, `${run.definition}<rect width="${width}" height="${height}" fill="${run.fill}"/>${glow([width * 0.78, height * 0.4], 260, 190, { color: '#ffe9cf', opacity: 0.7 })}`), width, 82);
  },
};
