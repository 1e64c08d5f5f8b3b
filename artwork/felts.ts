// Draws the poker tables: node scripts/run.mjs artwork/felts.ts
import { atLightness, clothTone, lightnessOf, mix } from './lib/color';
import { lean, reportPictures, short, writePicture } from './lib/svg';
import { textOutline, measureText } from './lib/text';
import { drawWordmark } from './pictures/logo';

type Felt = {
  /** What follows "game-table" in the file's name. */
  suffix: string;
  cloth: string;
  trim: string;
  /** A word under the name of the room. */
  caption?: string;
};

/** Felts on which hold'em is played. All others belong to all-in or fold. */
const holdemFelts = ['', '-tournament', '-tournament-final'];

const felts: readonly Felt[] = [
  { suffix: '', cloth: '#5e3d3c', trim: '#efd845' },
  { suffix: '-tournament', cloth: '#8d4035', trim: '#f52740', caption: 'TOURNAMENT' },
  { suffix: '-tournament-final', cloth: '#8d4035', trim: '#fae0c9', caption: 'FINAL TABLE' },
  { suffix: '-low', cloth: '#5e3d3c', trim: '#efd845' },
  { suffix: '-mid', cloth: '#9c1f38', trim: '#d33e55' },
  { suffix: '-high', cloth: '#19181b', trim: '#686a70' },
  { suffix: '-aura', cloth: '#af2133', trim: '#f52740', caption: 'AURA' },
  { suffix: '-bnb', cloth: '#4a381e', trim: '#ffdc3e', caption: 'BNB' },
  { suffix: '-busd', cloth: '#b68f17', trim: '#fff12c', caption: 'BUSD' },
  { suffix: '-dai', cloth: '#f5ac37', trim: '#fff12c', caption: 'DAI' },
  { suffix: '-doge', cloth: '#6e5130', trim: '#cfb66c', caption: 'DOGE' },
  { suffix: '-dot', cloth: '#ff4aa2', trim: '#ffdc3e', caption: 'DOT' },
  { suffix: '-kltv', cloth: '#3f2418', trim: '#b27d41', caption: 'KLTV' },
  { suffix: '-opl', cloth: '#565aa6', trim: '#ff154c', caption: 'OPL' },
  { suffix: '-shib', cloth: '#f65e5a', trim: '#ffa409', caption: 'SHIB' },
  { suffix: '-sol', cloth: '#4ad7b0', trim: '#957aa6', caption: 'SOL' },
  { suffix: '-solama', cloth: '#9f6f2d', trim: '#ffdc3e', caption: 'SOLAMA' },
  { suffix: '-usdc', cloth: '#3274a5', trim: '#3ec8ff', caption: 'USDC' },
  { suffix: '-usdt', cloth: '#2f8f72', trim: '#4ad7b0', caption: 'USDT' },
  { suffix: '-vlx', cloth: '#5e3d8d', trim: '#5e8bff', caption: 'VLX' },
  { suffix: '-xmr', cloth: '#9f3518', trim: '#ff732b', caption: 'XMR' },
];

type Layout = {
  name: 'desktop' | 'mobile';
  /** The table's outline. Everything is in percent, so that the ends stay round at any proportions. */
  outline: string;
  /** How far the table's side shows below its top. */
  sideShift: string;
  light: string;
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

/** Lines and letters on the cloth stay lighter than it, whatever the trim's colour. */
const printColor = (felt: Felt) => atLightness(felt.trim, Math.max(0.78, lightnessOf(felt.trim)), 0.8);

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
  const depth = Math.min(0.42, Math.max(0.27, lightnessOf(felt.cloth)));
  const lit = clothTone(felt.cloth, depth + 0.08, 0.07, 0.115);
  const cloth = clothTone(felt.cloth, depth - 0.02, 0.07, 0.11);
  const shaded = clothTone(felt.cloth, depth - 0.15, 0.05, 0.075);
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
        <stop stop-color="${mix(felt.trim, '#ffffff', 0.35)}"/><stop offset=".5" stop-color="${mix(felt.trim, '#2a1711', 0.45)}"/>
        <stop offset="1" stop-color="${mix(felt.trim, '#2a1711', 0.15)}"/>
      </linearGradient>
      <linearGradient id="r" x2="0" y2="1">
        <stop stop-color="#fff" stop-opacity=".4"/><stop offset=".5" stop-color="#fff" stop-opacity=".06"/>
      </linearGradient>
      <rect id="o" ${layout.outline}/>
      <clipPath id="c"><use href="#o"/></clipPath>
    </defs>
    <rect ${layout.sideShift} fill="#0a0809"/>
    <g clip-path="url(#c)" fill="none">
      <use href="#o" fill="url(#f)"/>
      ${band(9.1, printColor(felt), 0.4)}${band(8.88, 'url(#f)')}
      ${softBand(6.6, 4.6, '#000', 0.6)}
      ${band(4.45, 'url(#m)')}${band(4.05, '#0b090a')}${band(3.9, 'url(#l)')}
      ${softBand(3.7, 2.2, '#fff', 0.13)}${softBand(1.7, 0.2, '#000', 0.5)}
      ${band(0.12, 'url(#r)')}
    </g>
    ${drawBrand(felt, layout)}
  </svg>`);
}

reportPictures(
  layouts.flatMap((layout) =>
    felts.map((felt) =>
      writePicture(`table/${layout.name}-game-table${felt.suffix}.svg`, drawTable(felt, layout)),
    ),
  ),
);
