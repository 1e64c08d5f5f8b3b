// Draws the poker tables: node scripts/run.mjs artwork/felts.ts
import { atLightness, clothTone, lightnessOf, mix } from './lib/color';
import { lean, reportPictures, short, writePicture } from './lib/svg';
import { textOutline, measureText } from './lib/text';
import { feltPrints } from './pictures/feltPrints';
import { drawWordmark } from './pictures/logo';

type Felt = {
  /** What follows "game-table" in the file's name. */
  suffix: string;
  cloth: string;
  trim: string;
  /** What the dyer takes for the cloth and for its ends, where the plain colour would turn to mud in the shade. */
  dye?: string;
  glow?: string;
  /** A word under the name of the room. */
  caption?: string;
};

/** Felts on which hold'em is played. All others belong to all-in or fold. */
const holdemFelts = ['', '-tournament', '-tournament-final'];

const felts: readonly Felt[] = [
  { suffix: '', cloth: '#5e3d3c', trim: '#efd845', glow: '#a8581c' },
  { suffix: '-tournament', cloth: '#8d4035', trim: '#f52740', caption: 'TOURNAMENT' },
  { suffix: '-tournament-final', cloth: '#8d4035', trim: '#fae0c9', glow: '#b8863c', caption: 'FINAL TABLE' },
  { suffix: '-low', cloth: '#5e3d3c', trim: '#efd845', glow: '#a8581c' },
  { suffix: '-mid', cloth: '#9c1f38', trim: '#d33e55', glow: '#7a2a6a' },
  { suffix: '-high', cloth: '#19181b', trim: '#686a70' },
  { suffix: '-aura', cloth: '#af2133', trim: '#f52740', glow: '#ff4a3a', caption: 'AURA' },
  { suffix: '-bnb', cloth: '#4a381e', trim: '#ffdc3e', glow: '#c98a1e', caption: 'BNB' },
  { suffix: '-busd', cloth: '#b68f17', trim: '#fff12c', dye: '#cf8c1c', glow: '#d9791a', caption: 'BUSD' },
  { suffix: '-dai', cloth: '#f5ac37', trim: '#fff12c', dye: '#ee7f2a', glow: '#c9481a', caption: 'DAI' },
  { suffix: '-doge', cloth: '#6e5130', trim: '#cfb66c', glow: '#a8702c', caption: 'DOGE' },
  { suffix: '-dot', cloth: '#ff4aa2', trim: '#ffdc3e', glow: '#e0782c', caption: 'DOT' },
  { suffix: '-kltv', cloth: '#3f2418', trim: '#b27d41', caption: 'KLTV' },
  { suffix: '-opl', cloth: '#565aa6', trim: '#ff154c', caption: 'OPL' },
  { suffix: '-shib', cloth: '#f65e5a', trim: '#ffa409', glow: '#f0861a', caption: 'SHIB' },
  { suffix: '-sol', cloth: '#4ad7b0', trim: '#957aa6', caption: 'SOL' },
  { suffix: '-solama', cloth: '#9f6f2d', trim: '#ffdc3e', glow: '#c9581e', caption: 'SOLAMA' },
  { suffix: '-usdc', cloth: '#3274a5', trim: '#3ec8ff', caption: 'USDC' },
  { suffix: '-usdt', cloth: '#2f8f72', trim: '#4ad7b0', glow: '#2f9fa8', caption: 'USDT' },
  { suffix: '-vlx', cloth: '#5e3d8d', trim: '#5e8bff', caption: 'VLX' },
  { suffix: '-xmr', cloth: '#9f3518', trim: '#ff732b', glow: '#ff8a1a', caption: 'XMR' },
];

type Layout = {
  name: 'desktop' | 'mobile';
  /** The table's outline. Everything is in percent, so that the ends stay round at any proportions. */
  outline: string;
  /** How far the table's side shows below its top. */
  sideShift: string;
  light: string;
  /** Where the felt's second colour glows, and its print lies. */
  ends: readonly { glow: string; print: string }[];
  wordmarkBoxes: readonly string[];
  /** At an all-in-or-fold table a player sits in front of the middle. */
  allInOrFoldWordmarkBoxes: readonly string[];
};

const layouts: readonly Layout[] = [
  {
    name: 'desktop',
    outline: 'x="2.5%" y="4.5%" width="95%" height="87.5%" ry="43.75%"',
    sideShift: 'x="2.5%" y="7.5%" width="95%" height="87.5%" ry="43.75%"',
    light: 'cx="50%" cy="36%" r="56%"',
    ends: [
      { glow: 'cx="4%" cy="48%" rx="30%" ry="62%"', print: 'x="7%" y="20%" width="26%" height="57%"' },
      { glow: 'cx="96%" cy="48%" rx="30%" ry="62%"', print: 'x="67%" y="20%" width="26%" height="57%"' },
    ],
    wordmarkBoxes: ['x="38%" y="67.5%" width="24%" height="9%"'],
    allInOrFoldWordmarkBoxes: [
      'x="11.5%" y="46%" width="17%" height="6.4%"',
      'x="71.5%" y="46%" width="17%" height="6.4%"',
    ],
  },
  {
    name: 'mobile',
    outline: 'x="6%" y="2%" width="88%" height="94%" rx="44%"',
    sideShift: 'x="6%" y="3.5%" width="88%" height="94%" rx="44%"',
    light: 'cx="50%" cy="40%" r="58%"',
    ends: [
      { glow: 'cx="50%" cy="4%" rx="62%" ry="30%"', print: 'x="20%" y="7%" width="60%" height="27%"' },
      { glow: 'cx="50%" cy="94%" rx="62%" ry="30%"', print: 'x="20%" y="60%" width="60%" height="27%"' },
    ],
    wordmarkBoxes: ['x="28%" y="70.6%" width="44%" height="6%"'],
    allInOrFoldWordmarkBoxes: ['x="28%" y="70.6%" width="44%" height="6%"'],
  },
];

/** A band along the inside of the table's edge; its width is in percent of the picture's size. */
const band = (width: number, color: string, opacity = 1) =>
  `<use href="#o" stroke="${color}" stroke-width="${short(width * 2, 2)}%"` +
  `${opacity < 1 ? ` stroke-opacity="${short(opacity, 3)}"` : ''}/>`;

/** Many thin steps that together shade the edge softly from one width to another, without a blur. */
function softBand(from: number, to: number, color: string, opacity: number): string {
  const steps = 7;
  return Array.from({ length: steps }, (_, step) =>
    band(from + ((to - from) * step) / (steps - 1), color, opacity / steps),
  ).join('');
}

/**
 * Shows what it masks at the table's far edge (0) or near edge (1), and less and less of it towards the middle. The
 * steps of a soft band can't fade themselves: so faint, they would all vanish at one line, and leave a seam there.
 */
const fadingHalf = (id: string, edge: 0 | 1) => `<linearGradient id="${id}g" x2="0" y1="${edge}" y2=".5">
    <stop stop-color="#fff"/><stop offset="1"/></linearGradient>
  <mask id="${id}"><use href="#o" fill="url(#${id}g)"/></mask>`;

/** Lines and letters on the cloth stay lighter than it, whatever the trim's colour. */
const printColor = (felt: Felt) => atLightness(felt.trim, Math.max(0.78, lightnessOf(felt.trim)), 0.8);

/** The second colour comes in from the ends; each felt has a print of its own in it. */
function drawEnds(felt: Felt, layout: Layout, depth: number): string {
  const second = clothTone(felt.glow ?? felt.trim, depth, 0.05, 0.12);
  // A wordmark over the print needs some ground of its own.
  const isPlain = layout.name === 'desktop' && holdemFelts.includes(felt.suffix);
  const ground = isPlain ? '' : '<ellipse rx="88" ry="34" stroke="none" fill="url(#e)"/>';
  const glows = layout.ends.map(({ glow }) => `<ellipse ${glow} fill="url(#e)"/>`).join('');
  const prints = layout.ends
    .map(({ print }) => `<svg ${print} viewBox="-102 -102 204 204"><use href="#p" opacity=".22"/>${ground}</svg>`)
    .join('');
  return `<radialGradient id="e"><stop stop-color="${second}" stop-opacity=".85"/>
    <stop offset=".5" stop-color="${second}" stop-opacity=".4"/>
      <stop offset="1" stop-color="${second}" stop-opacity="0"/></radialGradient>${glows}
    <g color="${printColor(felt)}" stroke="${printColor(felt)}" stroke-width="1.3">${prints}</g>`;
}

/** The logo's wordmark in one colour, with the caption centred below it. */
function drawBrand(felt: Felt, layout: Layout): string {
  const { caption } = felt;
  const color = printColor(felt);
  const name = drawWordmark()
    .replace(/ xmlns="[^"]*"/, ' width="724" height="104"')
    .replace(/ fill="#\w+"/g, '');
  const style = { typeface: 'caption', height: 32, tracking: 0.42 } as const;
  const captionOutline = caption ? textOutline(caption, 362 - measureText(caption, style) / 2, 148, style) : '';
  const boxes = holdemFelts.includes(felt.suffix) ? layout.wordmarkBoxes : layout.allInOrFoldWordmarkBoxes;
  const drawIn = (box: string): string => `<svg ${box} viewBox="0 0 724 184" fill="${color}" opacity=".45">
    ${name}${captionOutline && `<path d="${captionOutline}"/>`}</svg>`;
  return boxes.map(drawIn).join('');
}

function drawTable(felt: Felt, layout: Layout): string {
  const depth = Math.min(0.45, Math.max(0.27, lightnessOf(felt.cloth)));
  const dye = felt.dye ?? felt.cloth;
  const lit = clothTone(dye, depth + 0.08, 0.07, 0.14);
  const cloth = clothTone(dye, depth - 0.02, 0.07, 0.13);
  const shaded = clothTone(dye, depth - 0.15, 0.05, 0.075);
  const leather = mix('#1a1719', shaded, 0.25);
  return lean(`<svg xmlns="http://www.w3.org/2000/svg">
    <defs>
      <radialGradient id="f" gradientUnits="userSpaceOnUse" ${layout.light}>
        <stop stop-color="${lit}"/><stop offset=".5" stop-color="${cloth}"/><stop offset="1" stop-color="${shaded}"/>
      </radialGradient>
      <linearGradient id="l" x2="0" y2="1">
        <stop stop-color="#40383b"/><stop offset=".45" stop-color="${leather}"/><stop offset="1" stop-color="#141113"/>
      </linearGradient>
      <linearGradient id="m" x2=".3" y2="1">
        <stop stop-color="${mix(felt.trim, '#ffffff', 0.35)}"/>
        <stop offset=".5" stop-color="${mix(felt.trim, '#2a1711', 0.45)}"/>
        <stop offset="1" stop-color="${mix(felt.trim, '#2a1711', 0.15)}"/>
      </linearGradient>
      <linearGradient id="w" x2="0" y2="1">
        <stop/><stop offset=".5" stop-opacity="0"/><stop offset=".5" stop-color="#fff" stop-opacity="0"/>
        <stop offset="1" stop-color="#fff" stop-opacity=".6"/>
      </linearGradient>
      <linearGradient id="r" x2="0" y2="1">
        <stop stop-color="#fff" stop-opacity=".4"/><stop offset=".5" stop-color="#fff" stop-opacity=".06"/>
      </linearGradient>
      <rect id="o" ${layout.outline}/>
      <clipPath id="c"><use href="#o"/></clipPath>
      ${fadingHalf('a', 0)}${fadingHalf('b', 1)}
      <g id="s">${softBand(3.3, 1.2, 'currentColor', 0.34)}</g>
      <g id="t">${softBand(1.1, 0.2, 'currentColor', 0.5)}</g>
      <g id="p">${feltPrints[felt.suffix]}</g>
    </defs>
    <rect ${layout.sideShift} fill="#0a0809"/>
    <g clip-path="url(#c)" fill="none">
      <use href="#o" fill="url(#f)"/>${drawEnds(felt, layout, depth)}
      ${softBand(6.6, 4.6, '#000', 0.6)}
      ${band(4.45, 'url(#m)')}${band(4.05, '#0b090a')}${band(3.9, 'url(#l)')}
      ${band(3.9, 'url(#w)', 0.3)}
      <g mask="url(#a)"><use href="#s" color="#fff"/><use href="#t" color="#000"/></g>
      <g mask="url(#b)"><use href="#s" color="#000"/><use href="#t" color="#fff" opacity=".6"/></g>
      ${band(0.12, 'url(#r)')}
    </g>
    ${drawBrand(felt, layout)}
  </svg>`);
}

reportPictures(
  layouts.flatMap((layout) =>
    felts.map((felt) => writePicture(`table/${layout.name}-game-table${felt.suffix}.svg`, drawTable(felt, layout))),
  ),
);
