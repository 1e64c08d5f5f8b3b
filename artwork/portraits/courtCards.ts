/*
 * Draws the court cards and the joker as portraits, each a pair of background colours and a string
 * of SVG shapes. Builders for robe, head, crown and facial details take colours and a suit, so
 * that one figure differs from the next mostly by arguments and a few hand-drawn shapes. The
 * finished strings are made while the module loads, so the builders and colours have to stand
 * above the record that calls them. Inside each string, order is depth: what comes later covers
 * what came before.
 */
import { suitOutlines, type Suit } from '../lib/suits';
import { both, eyes, line, shape, type Portrait } from './parts';

/**
 * Shared by clasps, trims and earrings, and the metal of a crown unless another is passed.
 */
const gold = '#f6c445';
const red = '#ef1552';

/**
 * Places a suit by its centre, taking the outline to fill a box of 100 by 100. Half the size is
 * subtracted before scaling: the clasp, at 50 98 with size 9.5, moves to 45.25 93.25 and scales by
 * 0.095, so the middle of the box lands back on 50 98.
 */
const suit = (kind: Suit, x: number, y: number, size: number, color: string) =>
  `<path fill="${color}" transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 100})" d="${suitOutlines[kind]}"/>`;

/** A robe with a collar of fur, and the suit on its clasp. */
const robe = (color: string, kind: Suit, clasp: string) => `
  ${shape(color, 'M4 112C2 88 24 80 50 80S98 88 96 112Z')}
  ${shape('#fbf7f2', 'M22 84Q50 74 78 84Q80 96 50 102Q20 96 22 84Z')}
  ${line('M30 88V91M39 92V95M61 92V95M70 88V91', 2.6)}
  <circle cx="50" cy="98" r="8" fill="${gold}"/>${suit(kind, 50, 98, 9.5, clasp)}`;

/**
 * The ears take the colour of the skin unless one is given. They are painted before the face,
 * which hides their inner part and leaves about 4 units showing beyond its edge at x 25.
 */
const head = (skin: string, ears = skin) => `
  ${both(`<circle cx="26" cy="56" r="5" fill="${ears}"/>`)}
  ${shape(skin, 'M50 28C66 28 75 40 75 55C75 72 64 86 50 86S25 72 25 55C25 40 34 28 50 28Z')}`;

/**
 * Call it after the head and hair, since its lower edge has to cover the top of the forehead. The
 * second shape is black at about 13 percent opacity, so one shade darkens the band of any metal.
 * The balls sit on the points of the first shape, and the suit comes last to stay on top.
 */
const crown = (kind: Suit, suitColor: string, metal = gold) => `
  ${shape(metal, 'M24 33L18 9L34 19L50 3L66 19L82 9L76 33Q50 26 24 33Z')}
  ${shape('#0002', 'M24 33L22.7 28Q50 21 77.3 28L76 33Q50 26 24 33Z')}
  ${both(`<circle cx="18" cy="9" r="3.6" fill="${metal}"/>`)}<circle cx="50" cy="4" r="4" fill="${metal}"/>
  ${suit(kind, 50, 18, 12, suitColor)}`;

/**
 * Slightly see-through, so the colour passed blends with the skin and looks softer than its code.
 */
const cheeks = (color: string) => both(`<circle cx="33" cy="66" r="5" fill="${color}" opacity=".55"/>`);

/**
 * `y` is the same number given to `eyes`, so that the lashes follow when the eyes move. For 57 the
 * strokes go from 31 55 to 27.5 52 and from 34 52 to 32 48.5, both outwards and up.
 */
const lashes = (y: number) => both(line(`M31 ${y - 2}L27.5 ${y - 5}M34 ${y - 5}L32 ${y - 8.5}`, 1.8));

/**
 * `y` is the height of the corners of the mouth. At 74 the upper lip dips to 72.6 in the middle,
 * and the lower one reaches 77, halfway to its control point at 80.
 */
const lips = (color: string, y = 74) =>
  shape(color, `M43 ${y}Q47 ${y - 3.4} 50 ${y - 1.4}Q53 ${y - 3.4} 57 ${y}Q50 ${y + 6} 43 ${y}Z`);

/**
 * The keys name the picture files, and in the merge in `artwork/portraits.ts` a later set wins if
 * it repeats one. Each queen begins with the hair that shows behind her, before the robe, while
 * the jacks' hair comes after the robe but before the head. Beards, fringes and headgear follow
 * the head. Keep that order when adding a figure, or hair will cover the face or collar.
 */
export const courtCards: Readonly<Record<string, Portrait>> = {
  'king-of-spades': {
    light: '#6f88b8',
    dark: '#16223f',
    drawing: `${robe('#232b4d', 'S', '#1a2140')}${head('#f2c7a5')}
      ${shape('#c9ced9', 'M24 52Q29 62 35 63Q50 56 65 63Q71 62 76 52Q80 78 62 90Q56 100 50 101Q44 100 38 90Q20 78 24 52Z')}
      ${shape('#eef0f5', 'M50 66Q42 60 34 66Q28 70 26 66Q30 77 42 74Q48 73 50 69Q52 73 58 74Q70 77 74 66Q72 70 66 66Q58 60 50 66Z')}
      ${line('M44 78Q50 81 56 78', 2.4, '#8d5443')}${eyes(51, 11, 3.8)}${both(line('M32 43Q38 40 43 44', 3.4, '#c9ced9'))}
      ${crown('S', '#1a2140')}`,
  },
  'queen-of-hearts': {
    light: '#ff7d95',
    dark: '#6d0f2d',
    drawing: `${both(shape('#c2401f', 'M50 18C26 14 10 34 14 56C8 66 16 80 28 80L40 60Z'))}
      ${robe('#c30f40', 'H', red)}${head('#fbd5bd')}${shape('#d9502a', 'M25 52C22 36 34 25 50 25S78 36 75 52Q68 38 50 39Q32 38 25 52Z')}
      ${cheeks('#ff8f9d')}${eyes(56, 11.5, 4)}${lashes(56)}${both(line('M33 47Q38 44 43 46.5', 2, '#a83a1c'))}${lips('#d3143f')}
      ${both(`<circle cx="25" cy="66" r="2.8" fill="${gold}"/>`)}${crown('H', red)}`,
  },
  'jack-of-diamonds': {
    light: '#ffb25c',
    dark: '#8a3a0c',
    drawing: `${robe('#2b6f77', 'D', red)}${both(shape('#f2c95c', 'M50 26C28 24 18 42 20 60Q20 72 26 78L38 74L36 44Z'))}
      ${head('#f7cfae')}${both(shape('#f7d878', 'M50 28Q28 28 24 56Q32 52 36 42Q44 42 50 38Z'))}
      ${eyes(57, 11.5, 4)}${both(line('M33 48.5Q38 46 42 48', 2.2, '#b58a2b'))}${line('M43 73Q50 79 57 73', 2.6, '#8d4a36')}
      ${shape('#fdfbf7', 'M70 22Q90 12 92-4Q76-4 66 14Z')}${line('M70 20L88 0', 1.4, '#c9c3bb')}
      ${shape('#1f5a62', 'M18 32Q20 12 48 10Q78 10 82 30Q50 22 18 32Z')}${shape(gold, 'M17 33Q50 22 83 31L82 36Q50 28 18 38Z')}
      ${suit('D', 34, 20, 12, red)}`,
  },
  'king-of-clubs': {
    light: '#5fc08a',
    dark: '#0f3d2c',
    drawing: `${robe('#14513a', 'C', '#0f3d2c')}${head('#8d5a3b')}
      ${shape('#1c1512', 'M25 54Q28 64 34 66Q42 62 50 65Q58 62 66 66Q72 64 75 54Q77 76 64 86Q50 94 36 86Q23 76 25 54Z')}
      ${shape('#8d5a3b', 'M42 71Q50 67 58 71Q56 78 50 78T42 71Z')}${line('M44 72.5Q50 76.5 56 72.5', 2.4, '#4d1f16')}
      ${eyes(52, 11, 3.8)}${both(line('M31 44Q37 41 43 45', 3, '#1c1512'))}${crown('C', '#0f3d2c', '#dfe5ec')}`,
  },
  'queen-of-spades': {
    light: '#a58be8',
    dark: '#2a1456',
    drawing: `${both(shape('#17121f', 'M50 14C20 12 8 40 14 70Q12 92 20 100L40 96V30Z'))}
      ${robe('#3b1f6e', 'S', '#2a1456')}${head('#e8b48f')}
      ${shape('#17121f', 'M24 60C20 38 32 25 50 25S80 38 76 60Q72 44 60 36Q44 48 27 50Z')}
      ${eyes(57, 11.5, 4)}${lashes(57)}${both(line('M32 49Q37 45 43 48', 2.4, '#17121f'))}${lips('#7d1f5c')}
      <circle cx="60" cy="69" r="1.3" fill="#17121f"/>
      ${shape('#dfe5ec', 'M24 34Q30 24 36 24L40 14L45 22L50 6L55 22L60 14L64 24Q70 24 76 34Q50 22 24 34Z')}${suit('S', 50, 20, 8, '#2a1456')}
      ${both('<circle cx="25" cy="66" r="2.8" fill="#dfe5ec"/>')}`,
  },
  'jack-of-clubs': {
    light: '#8fc7ff',
    dark: '#1b3d78',
    drawing: `${robe('#7a2f1f', 'C', '#1d3a26')}${both(shape('#2a1a14', 'M50 22C26 20 16 38 19 58Q20 66 26 68L36 44Z'))}${head('#c68a5e')}
      ${eyes(55, 11.5, 4)}${both(line('M31 47Q37 43 43 46.5', 2.8, '#2a1a14'))}
      ${both(shape('#2a1a14', 'M50 67Q43 63 38 68Q33 72 30 66Q30 76 40 73Q47 72 50 69Z'))}${line('M46 76.5Q50 79 54 76.5', 2.4, '#6b2d1b')}
      ${shape('#2a1a14', 'M47 82H53L50 89Z')}
      ${shape('#b5432b', 'M14 26Q16 8 50 8Q88 6 88 22Q88 32 74 33Q50 26 24 36Q14 34 14 26Z')}${shape('#8f2f1c', 'M22 37Q50 26 77 33L76 38Q50 31 23 42Z')}
      ${suit('C', 66, 20, 13, gold)}`,
  },
  'queen-of-diamonds': {
    light: '#58d3d6',
    dark: '#0d4a5e',
    drawing: `<circle cx="50" cy="14" r="17" fill="#efeaf2"/>${robe('#e08a1e', 'D', red)}${head('#7a4a30')}
      ${shape('#efeaf2', 'M24 56C21 36 33 24 50 24S79 36 76 56Q72 42 50 41Q28 42 24 56Z')}
      ${cheeks('#b5523f')}${eyes(57, 11.5, 4)}${lashes(57)}${both(line('M33 48Q38 45 43 47.5', 2.2, '#d9d2dd'))}${lips('#d2453f')}
      ${shape(gold, 'M23 42Q50 20 77 42L76 47Q50 27 24 47Z')}${shape(gold, 'M50 14L59 27L50 40L41 27Z')}${suit('D', 50, 27, 13, red)}
      ${both(shape(gold, 'M25 62L29 70L25 78L21 70Z'))}`,
  },
  joker: {
    light: '#ffcf4d',
    dark: '#8a1238',
    drawing: `${shape('#5b2aa8', 'M4 112C2 88 24 80 50 80S98 88 96 112Z')}${shape(red, 'M50 80C76 80 98 88 96 112H50Z')}
      ${shape(gold, 'M20 86L30 80H70L80 86L72 98L61 88L50 102L39 88L28 98Z')}
      ${head('#fdf3ea')}${both('<circle cx="33" cy="67" r="6" fill="#ff8a9c"/>')}
      ${eyes(54, 11.5, 4)}${both(shape('#5b2aa8', 'M38.5 43L41 48.5H36ZM38.5 68L36 61.5H41Z'))}<circle cx="50" cy="63" r="5" fill="${red}"/>
      ${shape('#a30f38', 'M35 71Q50 78 65 71Q62 84 50 84T35 71Z')}${shape('#fff', 'M37.5 72.5Q50 78 62.5 72.5L61 76.5Q50 80.5 39 76.5Z')}
      ${shape('#5b2aa8', 'M50 40Q24 36 20 52Q4 52 4 34Q6 14 26 16Q42 14 50 28Z')}${shape(red, 'M50 40Q76 36 80 52Q96 52 96 34Q94 14 74 16Q58 14 50 28Z')}
      ${shape('#f2a51e', 'M35 38Q36 8 50-2Q64 8 65 38Q50 34 35 38Z')}
      ${[
        [8, 53],
        [92, 53],
        [50, 0],
      ]
        .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="5" fill="${gold}" stroke="#b67712" stroke-width="1.4"/>`)
        .join('')}`,
  },
};
