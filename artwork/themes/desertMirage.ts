import { alongRim, atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, gradient, relief } from '../lib/light';
import { around, place, softLine, softShape, type Point } from '../lib/shapes';

interface Ridge {
  /** How far from the end of the table. */
  distance: number;
  phase: number;
  lit: string;
  shaded: string;
}

/** Seen from high above: each ridge catches the evening sun, and throws its shadow on the next. */
function ridge(reach: number, { distance, phase, lit, shaded }: Ridge): string {
  const half = reach * 1.3;
  const crest = Array.from({ length: 21 }, (_point, step): Point => {
    const across = (step / 10 - 1) * half;
    const swing = Math.sin(step * 0.62 + phase) * 0.085 + Math.sin(step * 0.27 + phase * 2) * 0.06;
    return [across, -reach * (distance + swing)];
  });
  const line = softLine(crest);
  const sand = gradient([0, -reach * (distance + 0.13)], [0, -reach * (distance - 0.3)], [
    [0, lit],
    [1, shaded],
  ]);
  return `${sand.definition}${blurred(`<path d="${line}" fill="none" stroke="#1d0f06" stroke-opacity=".55" stroke-width="34"/>`, 13)}
    <path fill="${sand.fill}" d="${line}V200H${-half}Z"/>
    <path fill="none" stroke="#ffd9a0" stroke-opacity=".4" stroke-width="4" d="${line}"/>`;
}

const ridges: readonly Ridge[] = [
  { distance: 1, phase: 0.5, lit: '#6d4220', shaded: '#4a2b15' },
  { distance: 0.78, phase: 2.9, lit: '#87552a', shaded: '#54311a' },
  { distance: 0.33, phase: 4.4, lit: '#9c6633', shaded: '#66401f' },
  { distance: 0.1, phase: 1.6, lit: '#a87239', shaded: '#6f4723' },
];

/** Water that isn't there. It lies in the widest valley, and shines. */
function mirage(reach: number): string {
  const shore = Array.from({ length: 14 }, (_point, index): Point => {
    const [x, y] = around([0, -reach * 0.56], index / 14, reach * (0.52 + 0.09 * Math.sin(index * 2.1)), 0.27);
    return [x, y];
  });
  const water = gradient([0, -reach * 0.72], [0, -reach * 0.42], [
    [0, '#2ca7a0'],
    [1, '#0f5a5c'],
  ]);
  return `${water.definition}${glow([0, -reach * 0.56], reach * 0.8, reach * 0.26, { color: '#2ca7a0', opacity: 0.5 })}
    <path d="${softShape(shore)}" fill="${water.fill}" stroke="#c9965a" stroke-opacity=".6" stroke-width="5"/>`;
}

const dunes = (reach: number): string =>
  ridges.map((each, index) => ridge(reach, each) + (index === 1 ? mirage(reach) : '')).join('');

const stitches = (view: FeltView): string =>
  alongRim(view, view.rail * 0.26, view.name === 'desktop' ? 150 : 120)
    .map(({ point, turn }) => place('<rect x="-13" y="-3" width="26" height="6" rx="3"/>', point, { turn }))
    .join('');

export const desertMirageFelt: Felt = {
  name: 'desert-mirage',
  cloth: ['#71451f', '#4b2c16', '#2a170b'],
  nap: 0.25,
  rail: { tones: ['#c08a54', '#96633a', '#5f3c22'], trim: '#2ca7a0', trimWidth: 12, polish: 0.12 },
  calm: 0.7,
  motif: (view) => atEnds(view, dunes(view.name === 'desktop' ? 560 : 470)),
  ornament: (view) =>
    `${rimShape(view, view.rail * 0.26, 'fill="none" stroke="#3a2212" stroke-opacity=".35" stroke-width="9"')}
    ${relief(`<g fill="#f3dcb2">${stitches(view)}</g>`, { edge: 1.5 })}`,
};
