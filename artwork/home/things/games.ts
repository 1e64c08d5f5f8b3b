// What stands for the games beside the poker tables.
import { draw } from '../../lib/shapes';
import { drawing, short } from '../../lib/svg';
import { color, skin, vector } from '../studio';
import { closeOutline, cutOut, gold, lacquer, lacquered, turned } from './shapes';
import type { Outline, Profile } from './shapes';

/**
 * Corners in a box of 100 by 100 with y growing downwards. The first is not repeated at the end,
 * because `closeOutline` adds it: [14, 6] becomes [-0.36, 0.44].
 */
const sevenOutline: Outline = [
  [14, 6],
  [88, 6],
  [88, 26],
  [54, 94],
  [28, 94],
  [60, 29],
  [32, 29],
  [32, 37],
  [14, 37],
];

/** The number that everybody hopes for, 1 high, with a golden rim. */
export function seven(): string {
  const corners = closeOutline(sevenOutline);
  // The closed list has 10 points for 9 corners, so the rim has no opening. One rim follows the
  // front edge of the red plate and one the back edge, at the same ±0.13 between which the plate
  // is cut.
  const rim = (z: number) =>
    `sphere_sweep{linear_spline ${corners.length},${corners.map(([x, y]) => `${vector([x, y, z])},.045`).join(',')}}`;
  // Slightly larger than the red plate but thinner, 0.12 against 0.13 to each side. The gold thus
  // covers the flanks, while the red still stands in front on both faces.
  const side = `object{${cutOut(sevenOutline, -0.12, 0.12)} rotate -90*x scale <1.03,1.03,1>}`;
  return `union{
    object{${cutOut(sevenOutline, -0.13, 0.13)} rotate -90*x ${lacquered('#e00f47')}}
    union{${rim(-0.13)} ${rim(0.13)} ${side} ${gold}}}`;
}

const POCKETS = 37;

function drawWheelFace(): string {
  const pockets = draw(POCKETS, (index) => {
    // The count is odd and 0 is green, so red and dark alternate from 1 to 36 and no two
    // neighbours share a colour.
    const fill = index === 0 ? '#0f8a4c' : index % 2 === 0 ? '#16161d' : '#d50f44';
    // At its outer end the wedge spans about 9.66 degrees, just under the 9.73 of one pocket; the
    // stroke covers the seam. Its inner part disappears under the circles painted later.
    return `<path transform="rotate(${short((index * 360) / POCKETS, 2)} 200 200)" fill="${fill}" stroke="#e9bd62"
      stroke-width="1.6" d="M200 200L187.5 52H212.5Z"/>`;
  });
  const staves = draw(8, (index) => `<path transform="rotate(${index * 45} 200 200)" d="M200 200L189 99H211Z"/>`);
  return drawing(
    400,
    400,
    `<rect width="400" height="400" fill="#54201a"/><circle cx="200" cy="200" r="153" fill="#e9bd62"/>${pockets}
    <circle cx="200" cy="200" r="104" fill="#e9bd62"/><circle cx="200" cy="200" r="101" fill="#5e241c"/>
    <g fill="#7d3426">${staves}</g>`,
  );
}

/** A roulette wheel, radius 2, lying on the ground. */
export function rouletteWheel(): string {
  // Runs along the underside, around the rim and back over the inside, the direction in which
  // `turned` gets normals that point outwards. The radii belong to the picture, where 100 units
  // make 1: the level part from 1.5 to 1.08 carries the pockets, which show from 148 to 104.
  // Moving one means moving the other.
  const bowl: Profile = [
    [0.001, 0],
    [1.7, 0],
    [1.95, 0.2],
    [2, 0.46],
    [1.93, 0.52],
    [1.85, 0.47],
    [1.62, 0.3],
    [1.54, 0.22],
    [1.5, 0.2],
    [1.08, 0.2],
    [1.02, 0.27],
    [0.6, 0.36],
    [0.001, 0.42],
  ];
  // Begins at 0.3, below the bowl's middle at 0.42, so that it sits in the wood without a gap.
  const turret: Profile = [
    [0.001, 0.3],
    [0.34, 0.36],
    [0.3, 0.44],
    [0.1, 0.52],
    [0.08, 0.74],
    [0.16, 0.82],
    [0.16, 0.9],
    [0.06, 0.98],
    [0.001, 1],
  ];
  const arms = [20, 110, 200, 290]
    .map((turn) => `union{cylinder{.7*y,<.46,.7,0>,.035} sphere{<.5,.7,0>,.075} rotate ${turn}*y}`)
    .join('');
  return `union{
    object{${turned(bowl)} pigment{image_map{png "${skin('wheel', drawWheelFace(), 1200)}" interpolate 2}
      translate <-.5,-.5,0> rotate 90*x scale 4} ${lacquer}}
    union{${turned(turret)} ${arms} torus{1.94,.05 translate .5*y} torus{1.53,.02 translate .22*y} ${gold}}
    sphere{<-.9,.31,-.95>,.085 ${lacquered('#ffffff')}}}`;
}

/** A rocket that points upwards, 3 high, with its fire below 0. */
export function rocket(): string {
  const hull: Profile = [
    [0.001, 0],
    [0.34, 0],
    [0.44, 0.4],
    [0.52, 1],
    [0.48, 1.7],
    [0.3, 2.4],
    [0.08, 2.86],
    [0.001, 2.94],
  ];
  // Two entries at .64 make a hard border instead of a blend. The gradient is scaled by 3, so red
  // begins at height 1.92, and the hull ends at 2.94, before the pattern would repeat.
  const [white, red] = [color('#f6efe9'), color('#e00f47')];
  // A prism must name its first corner again, hence 5 points for 4 corners. It is drawn lying down
  // and then turned upright, so the second number becomes the height. The upper inner corner at
  // 0.36 is inside the hull, which is about 0.52 wide there.
  const fin = `prism{linear_spline -.05,.05,5,<.36,1.05>,<.98,.3>,<.98,-.22>,<.38,.12>,<.36,1.05> rotate -90*x}`;
  const fins = [18, 108, 198, 288].map((turn) => `object{${fin} rotate ${turn}*y}`).join('');
  // The flame's gradient is stretched to 1.2 and moved to -1.25, so one run of it covers the whole
  // cone: clear at the tip, brightest at the nozzle.
  return `union{
    object{${turned(hull)} ${lacquer}
      pigment{gradient y color_map{[0 ${white}][.64 ${white}][.64 ${red}][1 ${red}]} scale 3}}
    union{${fins} ${lacquered('#e00f47')}}
    union{${turned([
      [0.001, -0.14],
      [0.3, -0.16],
      [0.26, 0.04],
      [0.001, 0.06],
    ])}
      torus{.2,.05 rotate 90*x translate <0,1.36,-.5>} ${gold}}
    sphere{0,.2 scale <1,1,.4> translate <0,1.36,-.48> ${lacquered('#2a6fd0')}}
    cone{-.1*y,.25,-1.25*y,0 no_shadow finish{emission 1.5 diffuse 0}
      pigment{gradient y color_map{[0 rgbt<1,.1,.05,1>][.5 rgbt<1,.45,.1,.3>][1 rgb<1,.92,.6>]}
        scale 1.2 translate -1.25*y}}}`;
}

/**
 * Each point must stay within the ball's radius of 1 around the middle, or it finds no depth in
 * `crystalBall`.
 */
const forecast = [
  [-0.62, -0.34],
  [-0.46, -0.2],
  [-0.3, -0.04],
  [-0.18, -0.1],
  [-0.05, -0.18],
  [0.12, 0],
  [0.3, 0.2],
  [0.44, 0.34],
  [0.56, 0.5],
] as const;

/** A ball that knows what will be, on a golden foot, 2.5 high. */
export function crystalBall(): string {
  // The last point lies lower than the rim, which forms a hollow. Its middle at 0.5 is where the
  // ball, of radius 1 around 1.5, has its lowest point.
  const foot: Profile = [
    [0.001, 0],
    [0.86, 0],
    [0.86, 0.12],
    [0.62, 0.22],
    [0.5, 0.4],
    [0.6, 0.56],
    [0.7, 0.66],
    [0.001, 0.5],
  ];
  // Lifts the flat curve onto the ball's near side, on a sphere of radius about 1.005. The first
  // point, [-0.62, -0.34], gets z -0.714. The line is .062 thick to each side, so it stands half
  // out of the glass.
  const curve = forecast.map(([x, y]) => `${vector([x, y, -Math.sqrt(1.01 - x ** 2 - y ** 2)])},.062`);
  return `union{
    object{${turned(foot)} ${gold}}
    union{
      sphere{0,1 pigment{rgbt<.62,.4,1,.62>} interior{ior 1.2}
        finish{ambient 0 diffuse .3 specular .9 roughness .004 reflection{.05,.7 fresnel on}}}
      sphere{0,.9 no_shadow finish{emission .55 diffuse .1}
        pigment{gradient y color_map{[0 rgbt<.5,.1,.8,.25>][1 rgbt<.12,.05,.5,.45>]} scale 2 translate -y}}
      sphere_sweep{linear_spline ${curve.length},${curve.join(',')} no_shadow
        pigment{rgb<1,.82,.4>} finish{emission 1.2 diffuse 0}}
      translate 1.5*y}}`;
}
