// What there is to be won, and the way there.
import { emblem } from '../../lib/emblem';
import { drawing } from '../../lib/svg';
import { skin } from '../studio';
import { emblemOutlines } from './emblem';
import { block, cutOut, gold, lacquer, lacquered, pair, rod, turned } from './shapes';
import type { Outline, Profile } from './shapes';

/**
 * Goes up the outside, over the lip and down the inside, so the cup has a real wall: at height 2
 * it reaches from radius 0.78 to 0.86. `trophy` uses the same line again to shape the inlays,
 * which therefore follow any change made here.
 */
const bowl: Profile = [
  [0.001, 1.28],
  [0.2, 1.3],
  [0.56, 1.5],
  [0.86, 2],
  [0.99, 2.6],
  [1.03, 3.16],
  [1.1, 3.26],
  [1.1, 3.34],
  [1.02, 3.36],
  [0.96, 3.28],
  [0.92, 2.6],
  [0.78, 2],
  [0.5, 1.6],
  [0.001, 1.45],
];

/**
 * Both ends are hidden: the lower one starts at 0.5, where the dark foot ends, and the upper one
 * closes at 1.4, within the cup's floor between 1.28 and 1.45.
 */
const stem: Profile = [
  [0.001, 0.5],
  [0.62, 0.5],
  [0.62, 0.58],
  [0.4, 0.66],
  [0.17, 0.86],
  [0.15, 0.98],
  [0.27, 1.06],
  [0.27, 1.14],
  [0.15, 1.22],
  [0.22, 1.36],
  [0.001, 1.4],
];

/**
 * The first and last entries only steer the curve. The visible rod runs from [0.98, 2.95] to
 * [0.62, 1.72], and both places lie within the cup's wall, so the ends neither float outside nor
 * poke through.
 */
const handle = rod([
  [0.8, 2.9, 0.07],
  [0.98, 2.95, 0.075],
  [1.42, 3, 0.085],
  [1.62, 2.6, 0.095],
  [1.36, 2.08, 0.085],
  [0.9, 1.82, 0.075],
  [0.62, 1.72, 0.07],
  [0.4, 1.7, 0.07],
]);

/** A cup of gold, 3.4 high, on a dark foot. */
export function trophy(): string {
  // The outline is pushed through a bowl that is 3% wider than the cup, so the inlay follows the
  // curve and stands out by about 0.03. After the turn the plate reaches from z 0 to -2, which
  // puts the emblem on the front only.
  const inlay = (outline: Outline, material: string) =>
    `intersection{object{${cutOut(outline, 0, 2)} rotate -90*x scale <.8,.8,1> translate 2.52*y}
      object{${turned(bowl)} scale <1.03,1,1.03>} ${material}}`;
  return `union{
    union{${turned(bowl)}${turned(stem)}${pair(handle)} cylinder{0,.12*y,.86} torus{.86,.06 translate .06*y} ${gold}}
    ${inlay(emblemOutlines.letter, lacquered('#4d0a20'))} ${inlay(emblemOutlines.gem, lacquered('#ff2257'))}
    cone{.1*y,.8,.5*y,.7 ${lacquered('#2a1a20')}}}`;
}

/** A present with a golden ribbon, 2 wide and 2 high without its bow. */
export function present(): string {
  // Starts and ends its visible part at [0, 0], so the loop closes. Stretching z by 6 turns the
  // wire into a ribbon: a radius of 0.03 becomes 0.18, or 0.36 across, as wide as the bands on the
  // box.
  const loop = `object{${rod([
    [-0.1, -0.1, 0.03],
    [0, 0, 0.03],
    [0.36, 0.44, 0.035],
    [0.84, 0.56, 0.035],
    [0.94, 0.24, 0.035],
    [0.46, 0.04, 0.03],
    [0, 0, 0.03],
    [-0.1, 0, 0.03],
  ])} scale <1,1,6>}`;
  // The box fills the heights 0 to 1.5 and the lid 1.5 to 2. The bands are 2.16 long against the
  // lid's 2.1, so they stand out by 0.03 on each side instead of sharing a surface with it.
  return `union{
    object{${block([1.9, 1.5, 1.9], 0.06)} translate .75*y ${lacquered('#d80f45')}}
    object{${block([2.1, 0.5, 2.1], 0.1)} translate 1.75*y ${lacquered('#ee1a53')}}
    union{object{${block([0.36, 2.04, 2.16], 0.05)} translate y} object{${block([2.16, 2.04, 0.36], 0.05)} translate y}
      union{${pair(loop)} rotate 12*y translate 2.08*y} union{${pair(loop)} rotate 96*y translate 2.08*y}
      object{${block([0.4, 0.3, 0.4], 0.4)} translate 2.16*y} ${gold}}}`;
}

/** An hour of golden sand, 3.4 high. */
export function hourglass(): string {
  // `size` shrinks a bulb around its own middle; 0.95 gives the sand a shape just inside the
  // glass.
  const bulb = (y: number, size = 1) =>
    `sphere{0,1 scale <${0.84 * size},${0.76 * size},${0.84 * size}> translate ${y}*y}`;
  const plate = (y: number) => `cylinder{${y - 0.08}*y,${y + 0.08}*y,1.24} torus{1.24,.08 translate ${y}*y}`;
  const posts = [59, 149, 239, 329]
    .map((turn) => `union{cylinder{.2*y,3.2*y,.06} torus{.075,.03 translate 1.7*y} translate 1.06*x rotate ${turn}*y}`)
    .join('');
  // `merge` drops the surfaces where the bulbs and the neck overlap, which would show through
  // clear glass in a `union`. The bulbs reach from 0.22 to 3.18, exactly the inner sides of the
  // two plates, so their heights and the plates' belong together.
  return `union{
    merge{${bulb(0.98)}${bulb(2.42)} cylinder{1.5*y,1.9*y,.2} no_shadow pigment{rgbt<1,.96,.96,.94>}
      finish{ambient 0 diffuse .05 specular .9 roughness .004 reflection{.03,.8 fresnel on}} interior{ior 1.05}}
    union{intersection{${bulb(0.98, 0.95)} cone{.3*y,1.15,1.22*y,0}} intersection{${bulb(2.42, 0.95)} plane{y,2.5}}
      cylinder{.9*y,1.8*y,.02} ${lacquered('#f7bd48')}}
    union{${posts}${plate(0.14)}${plate(3.26)} ${gold}}}`;
}

const badge = drawing(
  100,
  100,
  `<circle cx="50" cy="50" r="48" fill="#e9bd62"/><circle cx="50" cy="50" r="44" fill="#2a1018"/>
  <g transform="translate(24 23)scale(.52)"><path fill="#ffe3a6" d="${emblem.letter}"/>
    <path fill="#ff2f63" d="${emblem.gem}"/></g>`,
);

/** A case for the journey, 3.2 wide and 2.2 high without its handle. */
export function suitcase(): string {
  const shell = block([3.2, 2.2, 1], 0.16);
  // The shell itself, enlarged by 1.8% and kept only within a ball around the corner, makes a cap
  // that fits the rounded edges.
  const corner = (y: number) => `intersection{object{${shell} scale 1.018} sphere{<1.6,${y},0>,.56}}`;
  const band = `object{${block([0.24, 2.26, 1.06], 0.1)} translate .95*x}`;
  const buckle = `object{${block([0.34, 0.26, 0.12], 0.2)} translate <.95,.3,-.55>}`;
  const grip = rod([
    [-0.6, 0.9, 0.08],
    [-0.5, 1.1, 0.08],
    [-0.36, 1.42, 0.085],
    [0.36, 1.42, 0.085],
    [0.5, 1.1, 0.08],
    [0.6, 0.9, 0.08],
  ]);
  // Everything is built around 0 and raised by half the height at the end. The badge is first
  // moved to <.5,.5>, because an image map fills the square from 0 to 1, and then goes back
  // together with its picture.
  return `union{
    object{${shell} ${lacquered('#c40d3e')}} union{${pair(band)} ${lacquered('#3a1420')}}
    union{${pair(corner(1.1))} ${pair(corner(-1.1))} ${pair(buckle)} ${grip} ${gold}}
    cylinder{<0,0,-.54>,<0,0,-.4>,.5 translate <.5,.5,0>
      pigment{image_map{png "${skin('badge', badge, 400)}" interpolate 2 once}} ${lacquer} translate <-.5,-.5,0>}
    translate 1.1*y}`;
}
