/*
 * Builds one SVG drawing as a string while the module loads, from fixed numbers only, so that it
 * comes out the same on every run. Everything stands on the line y = HEIGHT, and heights are
 * counted upwards from it. The two mountain ranges come first, then a glow on the horizon, then
 * the wheel and the houses, blurred together. A mask over all of it fades out the lowest 90 units.
 * The definitions of both gradients must stay in the drawing, since the fills refer to them.
 */
import { blurred, glow, gradient } from '../lib/light';
import { around, draw, polyline, repeat, softLine } from '../lib/shapes';
import type { Point } from '../lib/shapes';
import { drawing, short } from '../lib/svg';

const WIDTH = 1000;
const HEIGHT = 340;
const neon = ['#ff5b94', '#ffb765', '#8fd6ff', '#ffe7a3'];

interface House {
  left: number;
  width: number;
  height: number;
  top: 'flat' | 'steps' | 'spire';
}

/**
 * The gap between 472 and 610 belongs to the big wheel, whose hub at 541 is its exact middle. The
 * rim reaches from 467 to 615, slightly behind the houses on both sides.
 */
const houses: readonly House[] = [
  { left: 30, width: 62, height: 92, top: 'flat' },
  { left: 104, width: 44, height: 150, top: 'steps' },
  { left: 160, width: 88, height: 116, top: 'flat' },
  { left: 262, width: 46, height: 196, top: 'spire' },
  { left: 322, width: 78, height: 142, top: 'steps' },
  { left: 414, width: 58, height: 104, top: 'flat' },
  { left: 610, width: 70, height: 128, top: 'flat' },
  { left: 694, width: 50, height: 214, top: 'spire' },
  { left: 758, width: 92, height: 150, top: 'steps' },
  { left: 864, width: 52, height: 186, top: 'flat' },
  { left: 926, width: 66, height: 110, top: 'flat' },
];

const wall = gradient(
  [0, HEIGHT - 200],
  [0, HEIGHT],
  [
    [0, '#3b1d56'],
    [1, '#7b2f6b'],
  ],
);

function drawHouse({ left, width, height, top }: House, index: number): string {
  const roof = HEIGHT - height;
  // The steps reach one unit into the wall, so that no seam shows between them.
  const crowns = {
    flat: '',
    steps: `<rect x="${left + width * 0.2}" y="${roof - 14}" width="${width * 0.6}" height="15"/>`,
    spire: `<path d="M${left} ${roof}L${left + width / 2} ${roof - 58}L${left + width} ${roof}Z"/>`,
  };
  // A window takes 11 by 13 units with its gap: the first house, 62 by 92, has 5 columns and 7
  // rows.
  const columns = Math.floor(width / 11);
  const windows = draw(columns * Math.floor(height / 13), (light) => {
    // Looks random but is plain arithmetic; remainders 0 and 1 are lit. In the first house window
    // 3 gives 21 + 9 = 30, remainder 0, and is lit, while window 1 gives 7 + 1 = 8, remainder 3,
    // and stays dark.
    const isLit = (light * 7 + index * 5 + ((light * light) % 11)) % 5 < 2;
    if (!isLit) return '';
    const x = left + 5 + (light % columns) * 11;
    const y = roof + 12 + Math.floor(light / columns) * 13;
    // Runs from 0.35 to 0.85 in seven levels.
    const opacity = short(0.35 + ((light * 13) % 7) / 12, 2);
    return `<rect x="${short(x)}" y="${short(y)}" width="5" height="6" opacity="${opacity}"/>`;
  });
  // Neighbours differ, and the fifth house starts over with the first colour.
  const color = neon[index % neon.length]!;
  return `<g fill="${wall.fill}">${crowns[top]}<rect x="${left}" y="${roof}" width="${width}" height="${height}"/></g>
    <g fill="#ffd9a0">${windows}</g>
    <path fill="none" stroke="${color}" stroke-width="3.4" d="M${left} ${roof + 1}H${left + width}"/>
    ${glow([left + width / 2, roof], width * 0.9, 46, { color, opacity: 0.5, blend: 'screen' })}`;
}

const hub: Point = [541, HEIGHT - 112];

const spokes = draw(12, (index) => polyline([hub, around(hub, index / 12, 74)]));
const legs = polyline([[hub[0] - 42, HEIGHT], hub, [hub[0] + 42, HEIGHT]]);

/**
 * Lamps sit every 15 degrees and spokes every 30, both from the same start, so every second lamp
 * ends a spoke.
 */
const bigWheel = `<g fill="none" stroke="#ff8ab4" stroke-width="2.6"><circle cx="${hub[0]}" cy="${hub[1]}" r="74"/>
    <circle cx="${hub[0]}" cy="${hub[1]}" r="66" stroke-opacity=".5" stroke-width="1.5"/>
    <path stroke-opacity=".5" stroke-width="1.5" d="${spokes}"/>
    <path stroke="#a2508f" stroke-width="5" d="${legs}"/></g>
  ${draw(24, (index) => {
    const [x, y] = around(hub, index / 24, 74);
    return `<circle cx="${short(x)}" cy="${short(y)}" r="4" fill="${neon[index % neon.length]}"/>`;
  })}
  ${glow(hub, 130, 130, { color: '#ff5b94', opacity: 0.4, blend: 'screen' })}`;

const mountains = (height: number, color: string, phase: number): string => {
  // The points run from -20 to 1020, so that the ridge's ends lie outside the picture. Peaks swing
  // by at most 40 around the given height.
  const ridge = repeat(14, (index): Point => {
    const peak = 26 * Math.sin(index * 1.7 + phase) + 14 * Math.sin(index * 3.1);
    return [index * 80 - 20, HEIGHT - height - peak];
  });
  return `<path fill="${color}" d="${softLine(ridge)}L${WIDTH + 40} ${HEIGHT}H-20Z"/>`;
};

/** Where the picture ends above the ground, it fades into haze. */
const ground = gradient(
  [0, HEIGHT - 90],
  [0, HEIGHT],
  [
    [0, '#fff'],
    [1, '#000'],
  ],
);

/** A city of lights in the desert at nightfall, a little out of focus, as behind something near. */
export const desertCity = drawing(
  WIDTH,
  HEIGHT,
  `${wall.definition}${ground.definition}
  <mask id="ground"><rect width="${WIDTH}" height="${HEIGHT}" fill="${ground.fill}"/></mask><g mask="url(#ground)">
  ${mountains(84, '#57246f', 0.4)}${mountains(52, '#451c5c', 2.2)}
  ${glow([WIDTH / 2, HEIGHT], WIDTH * 0.62, 190, { color: '#ff7f8e', opacity: 0.6, blend: 'screen' })}
  ${blurred(`${bigWheel}${houses.map(drawHouse).join('')}`, 1.5)}</g>`,
);
