// The pictures of a telephone's start page.
import { glow, gradient } from '../lib/light';
import { toWebp } from '../lib/raster';
import { drawing } from '../lib/svg';
import { desertCity } from './desertCity';
import { print } from './print';
import { horizon, pose, shoot, stage } from './studio';
import { card } from './things/cards';
import { chip, chips, coin, coins } from './things/chips';
import { crystalBall, rocket, rouletteWheel, seven } from './things/games';
import { hourglass, present, suitcase, trophy } from './things/prizes';

/**
 * Both kinds of result are allowed because `referGround` draws without a scene and returns its
 * buffer at once, while the others wait for a photograph. A caller that awaits the result handles
 * both.
 */
type Pictures = Record<string, () => Buffer | Promise<Buffer>>;

/** Three times the 42 pixels in which they stand. */
const ICON_SIZE = 126;

/** `angle` is what of the thing fits in, in degrees. */
function shortcut(thing: string, angle: number): Promise<Buffer> {
  const size = { width: ICON_SIZE, height: ICON_SIZE };
  // `smoothness` travels inside the format through `shoot` to `photograph`; the larger scenes
  // leave it out. `print` gets the plain size.
  return print(shoot(thing, { from: [0, 3.6, -11], to: [0, 0, 0], angle }, { ...size, smoothness: 4 }), size);
}

/**
 * The offsets bring a thing's visual middle to the origin, where the camera aims. The rocket
 * turned by -38 degrees has its nose at about (1.81, 2.32) and its flame's tip at (-0.77, -0.99);
 * moved by (-0.55, -0.75) they lie at (1.26, 1.57) and (-1.32, -1.74), nearly opposite each other.
 */
const shortcuts: Pictures = {
  'home/blackjack.webp': () =>
    shortcut(
      pose(card('KH', 10), { turn: [0, 0, 14], at: [-0.42, 0, 0.3], scale: 1.9 }) +
        pose(card('AS', 10), { turn: [0, 0, -12], at: [0.5, -0.1, -0.2], scale: 1.9 }),
      18,
    ),
  'home/slots.webp': () => shortcut(pose(seven(), { turn: [-6, 16, 0], scale: 3 }), 17),
  'home/predict.webp': () => shortcut(pose(crystalBall(), { at: [0, -1.18, 0] }), 14.4),
  'home/live-casino.webp': () => shortcut(pose(rouletteWheel(), { turn: [-42, 0, 0], at: [0, -0.2, 0] }), 21.5),
  'home/crash.webp': () => shortcut(pose(rocket(), { turn: [0, 0, -38], at: [-0.55, -0.75, 0] }), 17.6),
};

/**
 * `ground` colours the floor and also the foot of the wall, which `stage` blends into `wall` over
 * 0.35 × 12 = 4.2 units of height. That hides the seam, so the two should be chosen as a pair.
 */
interface Place {
  ground: string;
  wall: string;
}

const wineRed: Place = { ground: '#2a0f1b', wall: '#7a1738' };
const midnightBlue: Place = { ground: '#131a33', wall: '#2b458c' };
const violet: Place = { ground: '#1f1230', wall: '#4b2468' };
const clothGreen: Place = { ground: '#0c2119', wall: '#14563c' };

/** The things stand on the right; the words have the left. */
function slide(things: string, { ground, wall }: Place): Promise<Buffer> {
  const size = { width: 840, height: 420 };
  // The wall light takes the same x as the things, so the bright spot stays behind them. Change
  // both together.
  const scene = stage(ground, wall, 2.4) + pose(things, { at: [2.4, 0, 0.3] });
  // One `size` serves camera and print: `shoot` derives the view's proportions from it, and a
  // different one in `print` would no longer fit the photograph.
  return print(shoot(scene, { from: [0, 3.1, -11], to: [0, 1.6, 0], angle: 42 }, size), size);
}

/**
 * The desert city is part of the things, so the shift in `slide` moves it too: its left edge goes
 * from -9.9 to -7.5 and its right edge from 2.3 to 4.7. That carries it past the left border of
 * the view at that depth.
 */
const slides: Pictures = {
  'hero-promo-background-freerolls-mobile.webp': () =>
    slide(hourglass() + pose(chip('crimson'), { turn: [-76, -16, 0], at: [0.62, 0.5, -1.9], scale: 0.5 }), wineRed),
  'hero-promo-background-schedule-mobile.webp': () =>
    slide(
      trophy() +
        pose(coins(5), { at: [-0.95, 0, -1], scale: 0.42 }) +
        pose(coins(3), { at: [0.8, 0, -1.2], scale: 0.42 }),
      midnightBlue,
    ),
  'hero-promo-background-vegas-mobile.webp': () =>
    slide(
      pose(suitcase(), { turn: [0, 20, 0], scale: 0.94 }) +
        pose(chips('night', 'crimson', 'ivory', 'crimson'), { at: [-0.85, 0, -1.2], scale: 0.4 }) +
        horizon('desert-city', desertCity, { left: -9.9, bottom: 0, width: 12.2, height: 4.1 }),
      violet,
    ),
};

/** Its name stands on the ground before the things. */
function promo(things: string, { ground, wall }: Place): Promise<Buffer> {
  const size = { width: 880, height: 495 };
  // Scaling comes before moving, so the hourglass at x = 2.3 ends at 2.3 × 0.9 + 0.3 = 2.37.
  // Things that stand on y = 0 stay there, since the scale leaves zero alone.
  const scene = stage(ground, wall, 0.6) + pose(things, { at: [0.3, 0, 0.4], scale: 0.9 });
  return print(shoot(scene, { from: [0, 3.6, -11.6], to: [0, 1.1, 0], angle: 35 }, size), size);
}

/**
 * The wheel's height follows from its tilt: the front of its base, at radius 1.7, sinks by 1.7 ×
 * 1.42 × sin 24°, about 0.98, and y = 1 lifts it back to the ground.
 */
const promos: Pictures = {
  'slider-1.webp': () =>
    promo(
      trophy() +
        pose(hourglass(), { at: [2.3, 0, 0.5], scale: 0.7 }) +
        pose(chips('crimson', 'ivory', 'crimson', 'night', 'crimson'), { at: [-2.2, 0, 0.5], scale: 0.76 }),
      midnightBlue,
    ),
  'slider-2.webp': () => promo(pose(rouletteWheel(), { turn: [-24, 0, 0], at: [0, 1, 0.9], scale: 1.42 }), clothGreen),
  'slider-3.webp': () =>
    promo(
      pose(card('KH'), { turn: [8, 0, 12], at: [-0.72, 1.6, 0.4], scale: 1.95 }) +
        pose(card('AS'), { turn: [8, 0, -8], at: [0.55, 1.6, 0], scale: 1.95 }) +
        pose(chips('crimson', 'crimson', 'ivory', 'crimson', 'night'), { at: [-2.5, 0, 0.5], scale: 0.78 }) +
        pose(chip('crimson'), { turn: [-76, -22, 0], at: [2.4, 0.8, 0], scale: 0.8 }),
      wineRed,
    ),
};

/** Copper that the lamp shines on where the present stands. */
function referGround(): Buffer {
  const [width, height] = [800, 240];
  const copper = gradient(
    [0, 0],
    [width, height],
    [
      [0, '#CC976D'],
      [0.4, '#CC976D'],
      [1, '#a9683c'],
    ],
  );
  const light = glow([width * 0.82, height * 0.4], 240, 190, { color: '#ffe9cf', opacity: 0.7 });
  const ground = `${copper.definition}<rect width="${width}" height="${height}" fill="${copper.fill}"/>${light}`;
  return toWebp(drawing(width, height, ground), width, 82);
}

const refer: Pictures = {
  'refer.webp': referGround,
  'refer-graphic.webp': () => {
    const size = { width: 400, height: 300 };
    const things =
      pose(present(), { turn: [0, 28, 0] }) +
      pose(coins(4), { at: [-1.85, 0, -0.5], scale: 0.6 }) +
      pose(coin(), { turn: [-70, -26, 0], at: [1.85, 0.58, -0.8], scale: 0.6 });
    // A scene without `stage` has no floor to catch a shadow, so one is painted. The ground at the
    // origin lands near row 245 and a point one unit nearer to the camera near row 270, which puts
    // row 262 under the present's front.
    const shadow = glow([200, 262], 190, 30, { color: '#4a2410', opacity: 0.6 });
    const photo = shoot(things, { from: [0, 3.4, -11], to: [0, 1.25, 0], angle: 25.5 }, size);
    return print(photo, { ...size, under: shadow });
  },
};

/**
 * Later records would replace earlier ones under the same file name without a warning, so names
 * must stay distinct across the four.
 */
export const telephonePictures: Pictures = { ...shortcuts, ...slides, ...promos, ...refer };
