/*
 * Paints a card table's cloth and rail as SVG markup and exports the result as one `Felt`. Small
 * line drawings are built once when the module loads, as bare shapes around the origin without
 * colour. `motif` strews them over the cloth on top of two violet glows, and `ornament` sets bulbs
 * on the rail. Both work from the view they are given, and the seeded generator makes the carpet
 * repeat exactly.
 */
import { scatter } from '../lib/cells';
import { alongRim, depthAt, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, relief } from '../lib/light';
import { around, place, polygon, polyline, repeat, softLine, type Point } from '../lib/shapes';
import { suitOutlines } from '../lib/suits';
import { seededRandom } from '../sounds/signal';

const neon = ['#26d8ff', '#ff3faf', '#ffc447', '#8f6bff'] as const;

const outline = (path: string): string => `<path d="${path}"/>`;

const zigzag = outline(polyline(repeat(7, (index): Point => [index * 18 - 54, index % 2 ? 14 : -14])));
const wave = outline(softLine(repeat(9, (index): Point => [index * 15 - 60, index % 2 ? 20 : -20])));
const spiral = outline(softLine(repeat(22, (index) => around([0, 0], index / 9, 4 + index * 2))));
const triangle = outline(polygon(repeat(3, (index) => around([0, 0], index / 3, 40))));
const star = outline(polygon(repeat(10, (index) => around([0, 0], index / 10 - 0.25, index % 2 ? 18 : 42))));
/**
 * The pips have radius 3 but inherit a stroke of 9 from the carpet's group, so the stroke closes
 * over the centre and each becomes a solid dot of radius 7.5.
 */
const dice = `<rect x="-30" y="-30" width="60" height="60" rx="12"/>${[
  [-13, -13],
  [13, 13],
  [0, 0],
  [13, -13],
  [-13, 13],
]
  .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="3"/>`)
  .join('')}`;
/**
 * The translation applies first, bringing the point 50, 50 to the origin so that the mark turns
 * about its middle. The scale also thins the stroke: 11 becomes about 7.9, close to the 9 of the
 * other shapes.
 */
const suitMark = (suit: keyof typeof suitOutlines): string =>
  `<path transform="scale(.72) translate(-50 -50)" stroke-width="11" d="${suitOutlines[suit]}"/>`;
const planet = '<circle r="22"/><ellipse rx="44" ry="11" transform="rotate(-20)"/>';

const shapes = [
  zigzag,
  suitMark('H'),
  spiral,
  triangle,
  wave,
  dice,
  star,
  suitMark('S'),
  planet,
  suitMark('D'),
  suitMark('C'),
];

/** The carpet of every amusement hall, under black light. Towards the middle of the table its colours go out. */
function carpet(view: FeltView): string {
  const random = seededRandom('carpet');
  const { width, height } = view;
  const reach = view.name === 'desktop' ? width / 2 : height / 2;
  const seeds = scatter(random, width, height, 128);
  const drawn = seeds.flatMap((spot, index) => {
    if (depthAt(view, spot) < view.rail + 34) return [];
    const along = Math.abs((view.name === 'desktop' ? spot[0] : spot[1]) - reach) / reach;
    // `along` runs from 0 at the middle to 1 at either end. Colour starts at 0.42 and is full from
    // 0.74: at 0.58 the strength is 0.5, which gives an opacity of 0.45.
    const strength = Math.min(1, Math.max(0, (along - 0.42) / 0.32));
    if (strength < 0.06) return [];
    // Turn, scale and colour take their random numbers in this order, and skipped spots take none.
    // A changed threshold therefore also changes the look of the shapes that follow.
    const shape = place(shapes[index % shapes.length]!, spot, { turn: random() * 360, scale: 0.8 + random() * 0.35 });
    return [
      `<g stroke="${neon[Math.floor(random() * neon.length)]}" opacity="${(strength * 0.9).toFixed(2)}">${shape}</g>`,
    ];
  });
  return `<g fill="none" stroke-width="9" stroke-linejoin="round" stroke-linecap="round">${drawn.join('')}</g>`;
}

/** Lamps that chase each other around the table: two are on, one is off. */
function lamps(view: FeltView): string {
  // Both counts divide by three, so the rhythm of two on and one off also holds where the round
  // closes.
  const places = alongRim(view, view.rail * 0.5, view.name === 'desktop' ? 78 : 66);
  const isOn = (index: number): boolean => index % 3 !== 0;
  const bulb = (radius: number, wanted: boolean): string =>
    places
      .filter((_place, index) => isOn(index) === wanted)
      .map(({ point: [x, y] }) => `<circle cx="${x.toFixed(0)}" cy="${y.toFixed(0)}" r="${radius}"/>`)
      .join('');
  return `${relief(rimShape(view, view.rail * 0.5, 'fill="none" stroke="#10204f" stroke-width="40"'), { edge: 4, polish: 0.4 })}
    <g fill="#ffb52e" opacity=".8">${blurred(bulb(17, true), 9)}</g>
    <g fill="#6e4a1c">${bulb(11, false)}</g><g fill="#ffd56e">${bulb(12, true)}</g><g fill="#fff8e0">${bulb(6, true)}</g>`;
}

export const highRollerArcadeFelt: Felt = {
  name: 'high-roller-arcade',
  cloth: ['#2450b4', '#173787', '#0c1d52'],
  rail: { tones: ['#ff4fb4', '#d42a8c', '#8a1760'], trim: '#26d8ff', trimWidth: 9, polish: 0.7 },
  calm: 0.3,
  quality: 38,
  motif: (view) => {
    const { width, height } = view;
    return `${glow([0, height / 2], width * 0.36, height * 0.7, { color: '#5a1a9a', opacity: 0.75 })}
      ${glow([width, height / 2], width * 0.36, height * 0.7, { color: '#5a1a9a', opacity: 0.75 })}${carpet(view)}`;
  },
  ornament: lamps,
};
