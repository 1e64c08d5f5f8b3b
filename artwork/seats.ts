// Draws what stands at a seat and on the bet slider: node scripts/run.mjs artwork/seats.ts
import { drawing, reportPictures, writePicture } from './lib/svg';

const icon = (size: number, content: string) => drawing(size, size, content);

/**
 * Gives attributes, not an element. On a g they are inherited by the paths inside it; sliderBars
 * sets them on its one path.
 */
const lines = (color: string, width: number) =>
  `fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;

/**
 * Head and shoulders are one path, so the gradient runs once over both, from y 13 to 96.
 */
const avatar = icon(
  96,
  `<linearGradient id="b" x2="0" y2="1"><stop stop-color="#4a5163"/><stop offset="1" stop-color="#232732"/></linearGradient>
  <linearGradient id="h" x2="0" y2="1"><stop stop-color="#c3c9d8"/><stop offset="1" stop-color="#8790a6"/></linearGradient>
  <rect width="96" height="96" fill="url(#b)"/>
  <path fill="url(#h)" d="M48 13C58 13 64 20 64 31C64 42 57 50 48 50C39 50 32 42 32 31C32 20 39 13 48 13ZM48 54C71 54 85 67 88 96H8C11 67 25 54 48 54Z"/>`,
);

const emptySeat = icon(
  48,
  `<g ${lines('#d5d9e4', 3)}><path d="M14 22V14Q14 8 20 8H28Q34 8 34 14V22"/>
  <path d="M14 30V25A4.5 4.5 0 1 0 8 29V36Q8 38 10 38H38Q40 38 40 36V29A4.5 4.5 0 1 0 34 25V30Z"/>
  <path d="M13 38V42M35 38V42"/></g>`,
);

/**
 * Drawn level, the plug is 34 long, from -1 to 33, and would not fit into 32. Turned about the
 * centre it lies along the diagonal, and its left end comes to about 4, 28.
 */
const disconnected = icon(
  32,
  `<g ${lines('#fff', 2.8)} transform="rotate(-45 16 16)"><path d="M-1 16H4.5A6.5 6.5 0 0 1 11 9.5V22.5A6.5 6.5 0 0 1 4.5 16M11 13H14.5M11 19H14.5"/>
  <path d="M33 16H27.5A6.5 6.5 0 0 0 21 9.5V22.5A6.5 6.5 0 0 0 27.5 16"/></g>`,
);

/**
 * Bars 2 wide at 4, 8 and 12 leave gaps of 2.
 */
const sliderBars = icon(16, `<path ${lines('#0b452a', 2)} d="M4 4.5V11.5M8 4.5V11.5M12 4.5V11.5"/>`);

reportPictures([
  writePicture('table/avatar.svg', avatar),
  writePicture('table/empty.svg', emptySeat),
  writePicture('table/disconnected.svg', disconnected),
  writePicture('table/bars.svg', sliderBars),
]);
