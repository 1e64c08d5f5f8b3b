// Draws the logos of the practice room's tournaments: node scripts/run.mjs artwork/tournamentLogos.ts
import { emblem } from './lib/emblem';
import { drawing, reportPictures, writePicture } from './lib/svg';

/**
 * Only the size of the drawing follows from this. The circles and the shift of the sign below are
 * written out for 160, with the centre at 80, and have to change along with it.
 */
const SIZE = 160;

/**
 * A logo brings only its colours and its sign. The ground, the ring and the gold gradient come
 * from the frame that is put around each of them at the end.
 */
interface Logo {
  /**
   * Becomes the name of the written file, so two logos of one name would go to the same path.
   */
  name: string;
  /** Of the medal's ground, in the light and at its edge. */
  light: string;
  /**
   * The outer stop of the ground's gradient, where it is called edge.
   */
  dark: string;
  /** In a box of 100 by 100. */
  sign: string;
}

/**
 * An attribute to be put into a tag. It points to the gradient with the id g, which the frame
 * below defines, so a sign shows its gold only inside that frame.
 */
const gold = 'fill="url(#g)"';
/**
 * For lines instead of areas. Without the fill of none, an open path such as a crack would be
 * closed and filled with black.
 */
const engraved =
  'fill="none" stroke="#3a2108" stroke-opacity=".55" stroke-width="3" stroke-linejoin="round" stroke-linecap="round"';

/**
 * Two columns of three, at 35 and 65. They have no colour of their own and take it from the group
 * that they are put into, which also tilts them together with the die.
 */
const pips = [30, 50, 70].map((y) => `<circle cx="35" cy="${y}" r="6.5"/><circle cx="65" cy="${y}" r="6.5"/>`).join('');

/**
 * Within a sign, later shapes cover earlier ones. A sign may leave its box of 100 a little, as
 * long as it stays within the ring, whose inner edge is 73 from the centre. The light at the foot
 * of the morning's door goes to -4 and 104, which lands at 28.2 and 130.8 on the medal, 72.6 from
 * its centre.
 */
const logos: Logo[] = [
  {
    name: 'ultimate',
    light: '#d81b4e',
    dark: '#33040f',
    sign: `<path ${gold} d="${emblem.letter}"/><path fill="#fff3cf" d="${emblem.gem}"/>
      <path fill="#ff9db5" fill-opacity=".7" d="M50 4L63 24L50 48Z"/>`,
  },
  {
    name: 'quick-six',
    light: '#a3173f',
    dark: '#2a0713',
    sign: `<g transform="rotate(-12 50 50)"><rect x="15" y="15" width="70" height="70" rx="15" ${gold}/>
      <g fill="#3a0a18">${pips}</g></g>`,
  },
  {
    name: 'harbour-lights',
    light: '#1f6c9e',
    dark: '#071c33',
    sign: `<path fill="#ffe6a8" fill-opacity=".34" d="M46 24L-6 6V36ZM54 24L106 6V36Z"/>
      <path ${gold} d="M42 34H58L65 88H35ZM40 15H60V31H40ZM38 12L50 2L62 12ZM27 90H73V97H27Z"/>
      <path fill="#0b2a47" d="M40.400 47H59.600L61.400 60H38.600ZM36.800 73H63.200L64.600 83H35.400Z"/>
      <path fill="#fff7dd" d="M44 18H56V29H44Z"/>`,
  },
  {
    name: 'ember-rebuy',
    light: '#b4451a',
    dark: '#2c0d06',
    sign: `<path ${gold} d="M52 2C56 22 80 32 80 62C80 82 67 96 50 96C33 96 20 82 20 63C20 48 29 40 33 28C40 34 43 40 43 46C51 36 54 20 52 2Z"/>
      <path fill="#7d1f0c" d="M51 48C54 58 64 63 64 76C64 86 58 92 50 92C42 92 36 86 36 77C36 68 41 65 43 58C46 61 47 64 47 67C50 62 51 56 51 48Z"/>`,
  },
  {
    name: 'summit-satellite',
    light: '#3c6b5a',
    dark: '#0a1f1a',
    sign: `<path ${gold} d="M2 90L50 14L98 90Z"/>
      <path fill="none" stroke="#12352b" stroke-width="7" stroke-linecap="round" stroke-linejoin="round" d="M40 86C58 78 72 74 60 66S34 62 44 53S58 47 50 36"/>
      <path fill="#fff3cf" d="M50 4L53 11L60 14L53 17L50 24L47 17L40 14L47 11Z"/>`,
  },
  {
    name: 'cellar-club',
    light: '#6a4a2c',
    dark: '#1d1008',
    sign: `<g transform="rotate(45 50 50)"><path ${gold} fill-rule="evenodd" d="M50 -4A21 21 0 0 1 56 37V92H66V100H44V37A21 21 0 0 1 50 -4ZM50 7A10 10 0 0 0 50 27A10 10 0 0 0 50 7ZM56 70H67V79H56Z"/></g>`,
  },
  {
    name: 'summit',
    light: '#3a4fb0',
    dark: '#0b1030',
    sign: `<path ${gold} d="M-2 90L34 34L46 52L62 20L102 90Z"/>
      <path fill="#fff" fill-opacity=".92" d="M62 20L76 44L69 50L62 42L55 50L49 46ZM34 34L42 46L36 50L31 46L26 47Z"/>
      <path fill="#ff3f68" d="M63.500 -2L84 5L63.500 12Z"/><path fill="#fff3cf" d="M60.500 -4H63.500V21H60.500Z"/>`,
  },
  {
    name: 'morning-freeroll',
    light: '#c08426',
    dark: '#3a1d07',
    sign: `<path fill="#ffe9b0" fill-opacity=".3" d="M30 88L-4 104H104L70 88Z"/>
      <path ${gold} d="M24 90V36A26 26 0 0 1 76 36V90H68V36A18 18 0 0 0 32 36V90Z"/>
      <path fill="#fff3cf" d="M32 36A18 18 0 0 1 68 36V90H32Z"/>
      <path fill="#7a3d12" d="M32 36A18 18 0 0 1 50 18V98L32 90Z"/><circle cx="44.500" cy="58" r="3" fill="#ffd98a"/>`,
  },
  {
    name: 'champions-table',
    light: '#6b2f8f',
    dark: '#1b0a2b',
    sign: `<path ${gold} d="M4 26L28 46L50 10L72 46L96 26L86 76H14ZM14 81H86V92H14Z"/>
      <g fill="#fff3cf"><circle cx="4" cy="22" r="6"/><circle cx="50" cy="8" r="7"/><circle cx="96" cy="22" r="6"/></g>
      <path fill="#ff3f68" d="M50 50L58 61L50 72L42 61Z"/><path fill="#6b2f8f" d="M27 56L32 63L27 70L22 63ZM73 56L78 63L73 70L68 63Z"/>`,
  },
  {
    name: 'glass-ceiling',
    light: '#2d7f86',
    dark: '#06252b',
    sign: `<path fill="#bff3f5" d="M22 16H78L98 40L50 94L2 40Z"/>
      <path fill="#7fd6dc" d="M2 40H30L50 94ZM98 40H70L50 94Z"/><path fill="#fff" fill-opacity=".85" d="M22 16L30 40L50 16ZM78 16L70 40L50 16Z"/>
      <path ${engraved} d="M52 17L45 34L56 46L48 60L54 74"/>`,
  },
];

// Every logo is a drawing of its own, so all can use the ids b and g. The ring of radius 74.5 is 3
// wide and covers 73 to 76, inside the ground's 79. The sign's middle, 50 and 50, comes to 32 + 48
// = 80 and 31 + 48 = 79, one unit above the centre of the medal.
reportPictures(
  logos.map(({ name, light, dark: edge, sign }) =>
    writePicture(
      `tournament/${name}.svg`,
      drawing(
        SIZE,
        SIZE,
        `<radialGradient id="b" cy=".35"><stop stop-color="${light}"/><stop offset="1" stop-color="${edge}"/></radialGradient>
        <linearGradient id="g" x2=".4" y2="1"><stop stop-color="#fff0bd"/><stop offset=".45" stop-color="#f2bd55"/>
          <stop offset="1" stop-color="#b06f1c"/></linearGradient>
        <circle cx="80" cy="80" r="79" fill="url(#b)"/>
        <circle cx="80" cy="80" r="74.500" fill="none" stroke="#e6ad48" stroke-opacity=".75" stroke-width="3"/>
        <g transform="translate(32 31) scale(.96)">${sign}</g>`,
      ),
    ),
  ),
);
