/*
 * Draws a table felt and a room as strings of SVG markup. Helpers join small shapes into text and
 * pass it up, and what comes later in a string is painted over what comes before. Scattered things
 * take their place from their index, not from chance, so the same view gives the same picture.
 * Fills such as "down #16222e #385266@60" are not SVG paint as they stand and must be turned into
 * gradients. The view name 'desktop' picks one layout; other names share the second.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow } from '../lib/light';
import type { RoomView } from '../lib/room';
import { furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { around, draw, place, type Point } from '../lib/shapes';

const cabYellow = '#ffd34d';
const origin: Point = [0, 0];

// The felt: umbrellas seen from a window above, on a street full of puddles.

const PANELS = 8;

/**
 * For index 0 the points lie at shares 0, 0.0625 and 0.125. The middle one is the curve's control
 * point: at radius 230 it sits at 193.2, which pulls the hem inwards between two ribs.
 */
const panel = (index: number, radius: number): string => {
  const [from, middle, to] = [0, 0.5, 1].map((way) =>
    around(origin, (index + way) / PANELS, way === 0.5 ? radius * 0.84 : radius),
  );
  return `M0 0L${from!.join(' ')}Q${middle!.join(' ')} ${to!.join(' ')}Z`;
};

/**
 * PANELS must stay even, or two panels of one colour meet where the round closes. The ribs come
 * second to cover the seams, and reach 238 against 230 so that their tips stick out.
 */
const umbrella = (dark: string, light: string): string => `
  ${draw(PANELS, (index) => `<path d="${panel(index, 230)}" fill="${index % 2 ? dark : light}"/>`)}
  <path d="${draw(PANELS, (index) => `M0 0L${around(origin, index / PANELS, 238).join(' ')}`)}" stroke="#101820"
    stroke-width="5"/><circle r="13" fill="#101820"/>`;

const ripples = (view: FeltView): string =>
  draw(26, (index) => {
    // The remainder of a multiplied fraction scatters the rings: index 1 lands at 0.618 of the
    // width and 0.371 of the height, index 2 at 0.236 and 0.642.
    const [x, y] = [((index * 0.618) % 1) * view.width, ((index * 0.271 + 0.1) % 1) * view.height];
    return [26, 52, 84]
      .map(
        (radius, ring) =>
          `<ellipse cx="${x}" cy="${y}" rx="${radius + (index % 3) * 8}" ry="${(radius + (index % 3) * 8) * 0.5}"
        fill="none" stroke="#9fc0d6" stroke-width="${4 - ring}" opacity="${0.34 - ring * 0.09}"/>`,
      )
      .join('');
  });

function drawMotif(view: FeltView): string {
  const scale = view.name === 'desktop' ? 1 : 0.88;
  const [first, second] = besideBoard(view);
  // The shade comes first so that the umbrella covers it. Its radii follow the scale, but its
  // offset of 26 and 40 does not.
  const open = (point: Point, dark: string, light: string, turn: number): string =>
    `${glow([point[0] + 26, point[1] + 40], 290 * scale, 270 * scale, { color: '#05090d', opacity: 0.85 })}
    <g opacity=".74">${place(umbrella(dark, light), point, { scale, turn })}</g>`;
  return `${ripples(view)}${open(first, '#705614', '#a88226', 11)}${open(second, '#6d2426', '#a84a44', 28)}`;
}

/** The band that cabs wear on their doors. */
const checks = (view: FeltView): string => {
  const count = view.name === 'desktop' ? 200 : 160;
  const size = view.rail * 0.17;
  // Both rows ask for the same count and keep the even or the odd places, which makes the chequer.
  // With a rail of 100 the squares are 17 high on lines at 42 and 59, so the rows touch.
  const places = [0, 1].flatMap((row) =>
    alongRim(view, view.rail * 0.42 + row * size, count).filter((_place, index) => index % 2 === row),
  );
  const squares = places.map(({ point, turn }) =>
    place(`<rect x="${-size * 0.9}" y="${-size / 2}" width="${size * 1.8}" height="${size}"/>`, point, { turn }),
  );
  return `<g fill="${cabYellow}">${squares.join('')}</g>`;
};

// The room: a crossing in the rain, with the lights on red.

const facade = (x: number, width: number, height: number, floor: number, tone: string): string =>
  `<rect x="${x}" y="${floor - height}" width="${width}" height="${height}" fill="${tone}"/>
  ${draw(Math.floor(height / 52) * 3, (index) => {
    const [column, row] = [index % 3, Math.floor(index / 3)];
    const isLit = (column * 5 + row * 3 + Math.round(x)) % 4 === 0;
    return `<rect x="${x + width * (0.12 + column * 0.29)}" y="${floor - height + 16 + row * 52}"
      width="${width * 0.18}" height="32" fill="${isLit ? '#ffd98c' : '#101a24'}"/>`;
  })}`;

/**
 * Share of the width, share of the way down to the floor line, size, colour.
 */
const signs: readonly (readonly [number, number, number, string])[] = [
  [0.2, 0.42, 26, '#ff4d6a'],
  [0.34, 0.62, 20, '#4fd6ff'],
  [0.44, 0.5, 16, cabYellow],
  [0.63, 0.44, 24, '#5affc0'],
  [0.75, 0.6, 20, '#ff7a3c'],
];

/** Each light stands on the wet street a second time. */
function drawStreet(view: RoomView): string {
  const { width, height, floor, name } = view;
  const isWide = name === 'desktop';
  const blocks = isWide ? 9 : 5;
  const houses = draw(blocks, (index) => {
    // Distance from the middle of the street: with nine blocks index 4 gives 0 and index 0 gives
    // 0.89. Houses rise from half the floor height to 1.03 of it, so the sky stays open in the
    // middle.
    const middle = Math.abs(index - (blocks - 1) / 2) / (blocks / 2);
    return facade(
      (index / blocks) * width - 4,
      width / blocks - 6,
      floor * (0.5 + middle * 0.6),
      floor,
      ['#243645', '#1d2b39', '#2b3f4f'][index % 3]!,
    );
  });
  const lit = signs.map(
    ([x, y, size, color]) =>
      `<rect x="${width * x - size / 2}" y="${floor * y - size}" width="${size}" height="${size * 3.2}" rx="5"
      fill="${color}"/>${shine([width * x, floor * y + 20], 110, color, 0.6)}`,
  );
  // The height share is skipped because the reflections all start 30 below the floor line, twice
  // as wide as their signs.
  const mirrorings = signs.map(
    ([x, , size, color]) =>
      `<rect x="${width * x - size}" y="${floor + 30}" width="${size * 2}" height="${height * 0.66}"
      fill="down ${color}/.7 ${color}/.45@60 ${color}/0"/>`,
  );
  // The street must follow the houses and signs, and the blurred reflections must follow the
  // street, or it would cover them.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #16222e #385266@60 #7d96a3"/>
    ${houses}${lit.join('')}
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #4a6577 #2a3d4c@30 #101a23"/>
    ${blurred(mirrorings.join(''), 14)}
    ${draw(
      6,
      (index) => `<path d="M${width * (0.31 + index * 0.066)}
      ${floor + 12}h${width * 0.04}l-${6 + (2.5 - index) * 3} 26h-${width * 0.045}Z" fill="#c9d8e0" opacity=".5"/>`,
    )}`;
}

/** A cab that waits; it looks to the right. */
const cab = `
  <path d="M-250 -40Q-262 -120 -210 -134L-150 -142Q-110 -222 -40 -226H60Q110 -222 150 -146L220 -132Q262 -122 258 -40Z"
    fill="down #ffe07a #f2b51c@45 #a8720c"/>
  <path d="M-130 -144Q-96 -206 -42 -208H0V-144ZM20 -208H58Q94 -206 124 -144H20Z" fill="slant #a9c6d8 #2b4152@60"/>
  <rect x="-26" y="-254" width="72" height="28" rx="6" fill="#fff7d8"/>
  <path d="M-246 -100H250" stroke="#1a1c1f" stroke-width="15" stroke-dasharray="15 15"/>
  <path d="M-231 -86H250" stroke="#1a1c1f" stroke-width="14" stroke-dasharray="15 15"/>
  <rect x="-262" y="-50" width="526" height="17" rx="8" fill="#c9d3d8"/>
  <ellipse cx="246" cy="-106" rx="14" ry="17" fill="#fffbe0"/>
  <rect x="-258" y="-116" width="16" height="28" rx="5" fill="#e23b3b"/>
  ${[-150, 150]
    .map(
      (x) => `<circle cx="${x}" cy="-38" r="46" fill="#0c1014"/>
    <circle cx="${x}" cy="-38" r="22" fill="#c9d3d8"/>`,
    )
    .join('')}`;

/** A traffic light on its pole, on red. */
const signal = `
  <path d="M0 0V-440" stroke="#33454f" stroke-width="17"/><path d="M-20 0H20V-30H-20Z" fill="#33454f"/>
  <rect x="-44" y="-560" width="88" height="196" rx="14" fill="across #e0a92c #f7cf52@40 #a87a14"/>
  ${['#ff3d35', '#5a4614', '#1f4a30']
    .map((color, index) => `<circle cy="${-524 + index * 60}" r="23" fill="${color}"/>`)
    .join('')}`;

/**
 * The red lamp sits at -524 in the drawing, so the shine needs the same number times the scale: at
 * y 600 and 0.96 it lands near 97. Move the lamp and this has to move too.
 */
const litSignal = (point: Point, scale: number): string =>
  `${standing(signal, point, { scale, foot: 60 })}
    ${shine([point[0], point[1] - 524 * scale], 190 * scale, '#ff4438', 0.75)}`;

/**
 * The drops lean 9 to the left, and their starts spread over 1.1 widths so that some come in from
 * beyond the right edge.
 */
const rain = ({ width, height }: RoomView): string => {
  const drops = draw(
    80,
    (index) => `M${((index * 0.618) % 1) * width * 1.1} ${((index * 0.377) % 1) * height}l-9 ${44 + (index % 4) * 12}`,
  );
  return `<path d="${drops}" stroke="#cfe4f0" stroke-opacity=".3" stroke-width="2.5"/>`;
};

/**
 * Positions are fixed numbers for each layout and do not follow the view's size. Rain comes last
 * in both, to fall in front of everything.
 */
const drawFurniture = (view: RoomView): string =>
  view.name === 'desktop'
    ? `${standing(cab, [1420, 400], { scale: 0.84, foot: 300 })}${shine([1220, 320], 170, '#fff0b0', 0.3)}
      ${litSignal([150, 600], 0.96)}${rain(view)}`
    : `${standing(mirrored(cab), [700, 410], { scale: 0.7, foot: 300 })}${litSignal([66, 560], 0.74)}
      ${standing(cab, [110, 1590], { scale: 0.92, foot: 300 })}${rain(view)}`;

export const rainOnNinthFelt: Felt = {
  name: 'rain-on-ninth',
  cloth: ['#324656', '#202f3c', '#111a23'],
  rail: { tones: ['#2b3238', '#14181c', '#08090b'], trim: cabYellow, trimWidth: 7, polish: 0.7 },
  motif: (view) => `${drawMotif(view)}
    ${rimShape(view, view.rail + 30, 'fill="none" stroke="#9fc0d6" stroke-opacity=".25" stroke-width="4"')}`,
  ornament: checks,
  quality: 44,
};

export const rainOnNinthRoom = furnishedRoom({
  name: 'rain-on-ninth',
  night: '#0a1017',
  lamp: '#7fa6c0',
  surroundings: drawStreet,
  things: drawFurniture,
});
