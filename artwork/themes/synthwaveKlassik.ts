/*
 * Builds one felt theme out of SVG strings: two leaning cassettes over a grid in perspective, and
 * a rail striped like polished metal. Cassette and grid are drawn around the point 0 0 once, when
 * the module loads; the drawing functions then set them into the view they are given. Everything
 * meets in the exported object, whose motif and ornament are functions of that view.
 */
import { atEnds, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred } from '../lib/light';
import { draw, place } from '../lib/shapes';

const [pink, cyan, amber] = ['#ff3d9a', '#2de2ff', '#ffb347'];

// A mixtape at each end, on the grid that every evening of that time ran across.

const reel = (x: number): string =>
  `<circle cx="${x}" r="43"/><circle cx="${x}" r="20"/>
    ${draw(6, (index) => `<path d="M${x} -20V-31" transform="rotate(${index * 60} ${x} 0)"/>`)}`;

/**
 * The fill that begins with "down" is not paint that SVG itself knows, so the string has to be
 * translated before a browser can show it.
 */
const cassette = `
  <path d="M-216 -126Q-216 -142 -200 -142H200Q216 -142 216 -126V126Q216 142 200 142H-200Q-216 142 -216 126Z"
    fill="#12082e" stroke="${pink}" stroke-width="11"/>
  <path d="M-180 -112H180V62H-180Z" fill="down #6a2470 #8a3c5a@60 #a0603a" stroke="none"/>
  <path d="M-160 -88H160M-160 -66H90" stroke="#e6c2e0" stroke-width="7" fill="none"/>
  <path d="M-112 -46H112Q130 -46 130 -28V28Q130 46 112 46H-112Q-130 46 -130 28V-28Q-130 -46 -112 -46Z" fill="#12082e"
    stroke="${cyan}" stroke-width="7"/>
  <g fill="none" stroke="${cyan}" stroke-width="7">${reel(-74)}${reel(74)}</g>
  <path d="M-24 -24H24V24H-24Z" fill="#4a1a66"/>
  <path d="M-128 142L-104 84H104L128 142" fill="none" stroke="${pink}" stroke-width="9"/><g fill="${amber}">
  <circle cx="-62" cy="114" r="9"/><circle cx="62" cy="114" r="9"/><circle cx="-190" cy="-118" r="6"/>
  <circle cx="190" cy="-118" r="6"/><circle cx="-190" cy="118" r="6"/><circle cx="190" cy="118" r="6"/></g>`;

/** Lines that meet far beyond the middle of the table. */
const grid = `<path d="${draw(15, (index) => `M${(index - 7) * 160} 40L${(index - 7) * 56} -640`)}${draw(7, (index) => {
  const y = -20 - 620 * (1 - 0.72 ** index);
  return `M-1100 ${y.toFixed(0)}H1100`;
})}" fill="none" stroke="down ${cyan}/0 ${cyan}/.3@40 ${cyan}" stroke-width="5"/>`;

const drawMotif = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 0.98 : 0.88;
  const tapes = besideBoard(view).map((point, index) => place(cassette, point, { scale, turn: index ? 8 : -8 }));
  // The grid comes first so that the tapes lie over it. Its cross lines crowd towards y -640
  // without reaching it: index 0, 1 and 2 give -20, -194 and -319.
  return `<g opacity=".26">${atEnds(view, grid)}</g><g opacity=".62">${tapes.join('')}</g>`;
};

/** Chrome in which a desert and its sky are mirrored. */
const chrome = (view: FeltView): string => {
  // Both numbers are shares of the rail, and a stroke spreads evenly to both sides of its path. On
  // a rail of 100, share 0.28 with width 0.2 covers 18 to 38, which overlaps the band before it by
  // 2.
  const band = (share: number, width: number, color: string): string =>
    rimShape(view, view.rail * share, `fill="none" stroke="${color}" stroke-width="${view.rail * width}"`);
  return `${blurred(`${band(0.1, 0.2, '#f2fbff')}${band(0.28, 0.2, '#5ab4f0')}${band(0.42, 0.12, '#2a2a8a')}`, 4)}
    ${band(0.5, 0.05, '#12062e')}
    ${blurred(`${band(0.62, 0.16, '#c93a9a')}${band(0.78, 0.18, '#ffb0c8')}`, 4)}${band(0.94, 0.09, '#fff2dc')}`;
};

export const synthwaveKlassikFelt: Felt = {
  name: 'synthwave-klassik',
  cloth: ['#38146a', '#200d48', '#0e0626'],
  rail: { tones: ['#8ac8f0', '#6a3aa0', '#3a1466'], trim: pink, trimWidth: 8, polish: 0.3 },
  motif: drawMotif,
  ornament: chrome,
  calm: 0.85,
  quality: 46,
};
