/*
 * Holds the paints of the mats and lists them, together with the paintless 'none', for the
 * registry. Each surface joins its layers into one CSS background, where the first lies on top, so
 * the vignette leads and an opaque gradient closes the list. Overlays are drawn in list order,
 * later ones above earlier ones. The registry leaves out an entry that fails isValidPotTrayPreset
 * without raising an error, so a misspelt field makes a mat vanish from the menu.
 */
import { gradient } from '../gradient';
import { potTrayDots, potTrayFringe, potTrayLines, potTrayShadow, potTrayVignette, potTrayWeave } from './potTrayPaint';
import { NONE_POT_TRAY_NAME, type PotTrayPaint, type PotTrayPreset } from './PotTrayPreset';

const CLEAR = 'transparent';

/**
 * The weave call yields three layers by itself: threads every 15px at 45 and at -45 degrees, and a
 * fill 7.5px wide. The solid border has the default depth of 1; the dashed one lies twice as deep
 * and, being fine, is dropped on microDesktop.
 */
const crimsonCloth: PotTrayPaint = {
  surface: {
    background: [
      potTrayVignette,
      `linear-gradient(115deg, ${CLEAR} 20%, rgb(255 190 180 / 13%) 44%, ${CLEAR} 66%)`,
      potTrayWeave('rgb(60 4 18 / 55%)', 'rgb(60 4 18 / 16%)', 15),
      potTrayLines(90, 'rgb(255 200 200 / 5%)', 2),
      'linear-gradient(#962034, #6e1223 55%, #400913)',
    ].join(', '),
    border: '1px solid rgb(216 174 98 / 50%)',
    boxShadow: potTrayShadow,
  },
  overlays: [
    { style: { border: '1px solid rgb(240 206 150 / 42%)', boxShadow: 'inset 0 0 0 1px rgb(40 4 12 / 55%)' } },
    { style: { border: '1px dashed rgb(222 182 108 / 62%)' }, depth: 2, fine: true },
  ],
};

/**
 * One gradient for each corner, centred 8px from both edges. Each is transparent from 3px
 * outwards, so the four can be stacked as layers without hiding one another.
 */
const rivets = ['8px 8px', 'calc(100% - 8px) 8px', '8px calc(100% - 8px)', 'calc(100% - 8px) calc(100% - 8px)'].map(
  (place) =>
    `radial-gradient(circle at ${place}, #e3e9ee 0.6px, #8a949d 1.5px, rgb(12 15 18 / 70%) 2.1px, ${CLEAR} 3px)`,
);

/**
 * Two stops at the same 1.5px make a sharp bright line along the top instead of a fade. The rivets
 * use depth 0, so their 8px count from the mat's edge and not from a rim further in. They are not
 * marked fine, so they stay at every table size.
 */
const brushedSteel: PotTrayPaint = {
  surface: {
    background: [
      potTrayVignette,
      `linear-gradient(rgb(255 255 255 / 42%) 1.5px, ${CLEAR} 1.5px)`,
      potTrayLines(90, 'rgb(255 255 255 / 5%)', 4),
      `linear-gradient(112deg, ${CLEAR} 8%, rgb(255 255 255 / 17%) 24%, ${CLEAR} 40% 58%, rgb(255 255 255 / 11%) 74%, ${CLEAR} 88%)`,
      'linear-gradient(#6b737d, #454c55 52%, #232830)',
    ].join(', '),
    border: '1px solid rgb(196 207 217 / 48%)',
    boxShadow: potTrayShadow,
  },
  overlays: [
    {
      style: {
        background: 'rgb(18 22 27 / 30%)',
        boxShadow: 'inset 0 1px 4px rgb(0 0 0 / 55%), 0 1px rgb(255 255 255 / 12%)',
      },
    },
    { style: { background: rivets.join(', ') }, depth: 0 },
    { style: { background: potTrayLines(90, 'rgb(222 231 240 / 8%)', 3) }, depth: 2, fine: true },
  ],
};

/**
 * The gold lines and the weave share the angles 45 and -45 and the step of 17, so the weave's dark
 * threads run exactly under the gold ones. Change one step alone and the two patterns drift apart.
 * The dots carry a position and tile size, which the background shorthand accepts but
 * backgroundImage would not.
 */
const midnightLeather: PotTrayPaint = {
  surface: {
    background: [
      potTrayVignette,
      `linear-gradient(118deg, ${CLEAR} 16%, rgb(255 236 214 / 10%) 40%, ${CLEAR} 62%)`,
      potTrayLines(45, 'rgb(212 172 102 / 20%)', 17),
      potTrayLines(-45, 'rgb(212 172 102 / 20%)', 17),
      potTrayWeave('rgb(0 0 0 / 30%)', 'rgb(0 0 0 / 14%)', 17),
      potTrayDots('rgb(255 240 220 / 7%)', 6),
      potTrayDots('rgb(0 0 0 / 34%)', 8),
      'linear-gradient(#3a3532, #221f1e 55%, #131111)',
    ].join(', '),
    border: '1px solid rgb(212 172 102 / 40%)',
    boxShadow: potTrayShadow,
  },
  overlays: [
    { style: { boxShadow: 'inset 0 0 0 1px rgb(0 0 0 / 55%), inset 0 2px 6px rgb(0 0 0 / 55%)' } },
    { style: { border: '1px dashed rgb(212 172 102 / 56%)' }, depth: 2, fine: true },
  ],
};

/**
 * Lines at 58 and -58 degrees cross in stretched diamonds, not in the squares that 45 would give.
 * The fringe shows 1.5px of thread in every 3.5px; its extend must stay above 0, or the whole
 * preset counts as invalid.
 */
const silkScarf: PotTrayPaint = {
  surface: {
    background: [
      potTrayVignette,
      `linear-gradient(104deg, ${CLEAR} 6%, rgb(255 224 236 / 17%) 20%, ${CLEAR} 36% 52%, rgb(214 196 255 / 17%) 68%, ${CLEAR} 84%)`,
      potTrayLines(58, 'rgb(232 205 150 / 17%)', 7),
      potTrayLines(-58, 'rgb(232 205 150 / 17%)', 7),
      potTrayLines(0, 'rgb(255 255 255 / 4%)', 3),
      'linear-gradient(100deg, #33255e, #6d2445 55%, #1d1430)',
    ].join(', '),
    border: '1px solid rgb(232 205 150 / 42%)',
    boxShadow: potTrayShadow,
  },
  overlays: [
    { style: { border: '1px solid rgb(232 205 150 / 46%)', boxShadow: 'inset 0 0 0 1px rgb(20 10 34 / 55%)' } },
    { style: { background: potTrayLines(45, 'rgb(232 205 150 / 24%)', 13) }, depth: 2, fine: true },
  ],
  trim: { extend: 9, style: potTrayFringe('#e8cd96', 3.5) },
};

/**
 * The stripes repeat every 47px: 13 sand, 14 teal, 6 sand, 14 red. They are translucent, so the
 * dark gradient beneath mutes them.
 */
const beachTowel: PotTrayPaint = {
  surface: {
    background: [
      potTrayVignette,
      potTrayDots('rgb(255 255 255 / 13%)', 4),
      potTrayDots('rgb(0 0 0 / 17%)', 5),
      'repeating-linear-gradient(90deg, rgb(233 214 178 / 72%) 0 13px, rgb(58 140 150 / 78%) 13px 27px, rgb(233 214 178 / 72%) 27px 33px, rgb(198 92 74 / 78%) 33px 47px)',
      'linear-gradient(#3a4a4c, #222d2f)',
    ].join(', '),
    border: '1px solid rgb(233 214 178 / 34%)',
    boxShadow: potTrayShadow,
  },
  overlays: [
    { style: { border: '1px solid rgb(24 36 38 / 52%)', boxShadow: 'inset 0 0 0 1px rgb(233 214 178 / 34%)' } },
    { style: { border: '1px dashed rgb(243 228 198 / 58%)' }, depth: 2, fine: true },
  ],
  trim: { extend: 8, style: potTrayFringe('#e9d6b2', 4.5) },
};

/** In the order of the menu. */
export const potTrayCatalog: readonly PotTrayPreset[] = Object.freeze([
  { name: NONE_POT_TRAY_NAME, displayName: 'None', swatch: gradient('#252833', '#4c515e') },
  {
    name: 'crimson-cloth',
    displayName: 'Crimson Cloth',
    swatch: gradient('#43091a', '#a02036', '#d8ae62'),
    paint: crimsonCloth,
  },
  {
    name: 'brushed-steel',
    displayName: 'Brushed Steel',
    swatch: gradient('#232830', '#8b959f', '#444b54'),
    paint: brushedSteel,
  },
  {
    name: 'midnight-leather',
    displayName: 'Midnight Leather',
    swatch: gradient('#131111', '#3a3431', '#d4ac66'),
    paint: midnightLeather,
  },
  {
    name: 'silk-scarf',
    displayName: 'Silk Scarf',
    swatch: gradient('#1b1533', '#6d2445', '#e8cd96'),
    paint: silkScarf,
  },
  {
    name: 'beach-towel',
    displayName: 'Beach Towel',
    swatch: gradient('#e9d6b2', '#3a8c96', '#c65c4a'),
    paint: beachTowel,
  },
]);
