// What lies on the tables of the house, to be photographed. All stand on the ground y = 0 or hang around it.
import { readFileSync } from 'node:fs';
import { emblem } from '../lib/emblem';
import { drawing, short } from '../lib/svg';
import { draw } from '../lib/shapes';
import { color, skin, vector } from './studio';
import type { Vector } from './studio';

const lacquer = 'finish{ambient 0 diffuse .82 specular .25 roughness .02 reflection{.01,.28 fresnel on} conserve_energy}';
/**
 * The `fresnel` reflection in `lacquer` takes its strength from this refractive index. It is kept
 * apart because an interior belongs to the object, not to its texture.
 */
const glassy = 'interior{ior 1.5}';

/**
 * Little diffuse light and much reflection: the shape shows mainly through the room's reflectors.
 * `metallic` tints those reflections with the pigment, so gold reflects golden.
 */
export const metal = (hex: string, polish = 0.8): string =>
  `pigment{${color(hex)}} finish{ambient 0 diffuse .32 brilliance 1.6 specular .8 roughness .02 metallic
    reflection{${polish} metallic}}`;

export const gold = metal('#ffcb69');
export const paleGold = metal('#ffe3a6');
export const plain = (hex: string): string => `pigment{${color(hex)}} ${lacquer}`;

/** A disc of radius 1 without sharp edges, its middle at 0. */
const disc = (height: number, edge: number): string => {
  const half = height / 2;
  // The ring's tube has radius `edge` and its centre line lies at 1 - `edge`, so it reaches
  // exactly radius 1 and rounds the corner between the two cylinders.
  const ring = (y: number) => `torus{${1 - edge},${edge} translate ${short(y, 3)}*y}`;
  // The `merge` is left open on purpose of use: the caller must write one closing brace straight
  // after this text, as `chip` and `coin` do. For height 0.24 and edge 0.05 the narrow cylinder
  // runs from -0.12 to 0.12 and the wide one from -0.07 to 0.07.
  return `merge{cylinder{${-half}*y,${half}*y,${1 - edge}} cylinder{${edge - half}*y,${half - edge}*y,1}
    ${ring(half - edge)}${ring(edge - half)}`;
};

const CHIP_HEIGHT = 0.24;

interface ChipColors {
  face: string;
  mark: string;
  inlay: string;
  sign: string;
}

/**
 * A key also becomes part of the skin's name, and `skin` keeps the first drawing it gets under a
 * name.
 */
export const chipColors = {
  crimson: { face: '#e01048', mark: '#fff6f2', inlay: '#fdf6f2', sign: '#d50f44' },
  night: { face: '#23242f', mark: '#e9bd62', inlay: '#2c2d3a', sign: '#f0c873' },
  ivory: { face: '#f3ebe0', mark: '#d50f44', inlay: '#d50f44', sign: '#fff6f2' },
} satisfies Record<string, ChipColors>;

function drawChipFace({ face, mark, inlay, sign }: ChipColors): string {
  // Six wedges stand 60 degrees apart with a thin notch half way between them. The wedges start at
  // the middle and run past the edge; the circle of radius 72 drawn later covers their inner part,
  // so that order matters.
  const marks = draw(
    6,
    (index) => `<path transform="rotate(${index * 60} 100 100)" fill="${mark}" d="M100 100L82 -20H118Z"/>
      <path transform="rotate(${index * 60 + 30} 100 100)" fill="${mark}" d="M98 9H102V21H98Z"/>`,
  );
  // The gem's colour hangs on the exact text of crimson's `inlay`. Changing that value in
  // `chipColors` alone would turn the gem from gold to the colour of `mark`.
  return drawing(
    200,
    200,
    `<rect width="200" height="200" fill="${face}"/>${marks}<circle cx="100" cy="100" r="72" fill="${face}"/>
    <circle cx="100" cy="100" r="64" fill="none" stroke="${mark}" stroke-width="2.5"/>
    <circle cx="100" cy="100" r="58" fill="${inlay}"/>
    <g transform="translate(64 62)scale(.72)"><path fill="${sign}" d="${emblem.letter}"/>
      <path fill="${inlay === '#fdf6f2' ? '#e0a53a' : mark}" d="${emblem.gem}"/></g>`,
  );
}

/** A chip of the room, flat, radius 1. */
export function chip(kind: keyof typeof chipColors): string {
  const picture = skin(`chip-${kind}`, drawChipFace(chipColors[kind]), 800);
  // The picture fills a unit square, so it is centred, laid flat and doubled to span -1 to 1. It
  // runs straight through the chip along y, which carries the wedges down the side. The torus cuts
  // a groove: its centre lies 0.006 above the face and its tube is 0.02 thick, so it goes 0.014
  // deep.
  return `difference{${disc(CHIP_HEIGHT, 0.05)}}
      torus{.69,.02 translate ${CHIP_HEIGHT / 2 + 0.006}*y}
      pigment{image_map{png "${picture}" interpolate 2} translate <-.5,-.5,0> rotate 90*x scale 2}
      ${lacquer} ${glassy}}`;
}

/** Chips on each other, none quite above the one below. */
export function stack(kinds: readonly (keyof typeof chipColors)[], thing: (kind: keyof typeof chipColors) => string = chip): string {
  const chips = kinds.map((kind, index) => {
    // Sines of the index instead of random numbers give the same stack on each run, with at most
    // 0.035 of drift along x and z. A chip's middle is its origin, hence the half: the first lies
    // at 0.12, the second at 0.36, touching without a gap. Another `thing` must have the same
    // height.
    const drift = [Math.sin(index * 2.4) * 0.035, CHIP_HEIGHT * (index + 0.5), Math.cos(index * 3.7) * 0.035] as const;
    // The turn has to come before the move; after it, the chip would swing around the stack's axis
    // with its drift.
    return `object{${thing(kind)} rotate ${index * 67}*y translate ${vector(drift)}}`;
  });
  return `union{${chips.join('')}}`;
}

const COIN_HEIGHT = 0.18;

/** A gold coin with the room's emblem, flat, radius 1. */
export function coin(): string {
  // These greys are heights for the bump map, not colours: black is low, the ring at `#555` a
  // third of the way up and the white emblem highest.
  const relief = skin(
    'coin',
    drawing(
      200,
      200,
      `<rect width="200" height="200" fill="#000"/><circle cx="100" cy="100" r="82" fill="#555"/>
      <circle cx="100" cy="100" r="74" fill="#000"/>
      <g fill="#fff" transform="translate(57 54)scale(.86)"><path d="${emblem.letter}"/><path d="${emblem.gem}"/></g>`,
    ),
    600,
  );
  // The cylinder sinks the upper face by 0.035 inside radius 0.86 and leaves a raised rim. It
  // reaches up to y = 1, well past the coin, so that no two surfaces coincide at the top.
  return `difference{${disc(COIN_HEIGHT, 0.045)}}
    cylinder{${COIN_HEIGHT / 2 - 0.035}*y,1*y,.86}
    ${gold} normal{bump_map{png "${relief}" interpolate 2 bump_size 3} translate <-.5,-.5,0> rotate 90*x scale 2}}`;
}

/**
 * Built like `stack`, with the lowest coin on the ground: five coins reach 5 × 0.18 = 0.9. Each
 * layer writes the whole coin again, but they share one skin.
 */
export const coins = (count: number): string =>
  `union{${Array.from({ length: count }, (_, index) => {
    const drift = [Math.sin(index * 2.1) * 0.05, COIN_HEIGHT * (index + 0.5), Math.cos(index * 3.3) * 0.05];
    return `object{${coin()} rotate ${index * 41}*y translate ${vector(drift)}}`;
  }).join('')}}`;

const CARD_STEPS = 14;

/** A playing card, upright and facing the camera, 1 wide and 1.4 high; `bend` in degrees from side to side. */
export function card(name: string, bend = 16): string {
  // The path is relative to the working directory, and a name without an SVG file there makes the
  // read throw. The file is read on each call, even when the skin is already stored.
  const face = skin(`card-${name}`, readFileSync(`public/images/deck-01/${name}.svg`, 'utf8'), 500);
  const back = skin('card-back', readFileSync('public/images/deck-01/1B.svg', 'utf8'), 500);
  // The radius makes the arc exactly 1 long, so a bent card keeps its width: 16 degrees give 3.58.
  // `bend` must not be 0, which would make the radius infinite and the points NaN.
  const radius = 180 / (Math.PI * bend);
  const columns = Array.from({ length: CARD_STEPS + 1 }, (_, index) => {
    const share = index / CARD_STEPS;
    const angle = ((share - 0.5) * bend * Math.PI) / 180;
    // The middle of the card stays at z = 0 and its sides curve away from the camera: at 8 degrees
    // x is 0.498 and z is 0.035.
    const point = (y: number): Vector => [Math.sin(angle) * radius, y, (1 - Math.cos(angle)) * radius];
    return { share, points: [point(-0.7), point(0.7)], normal: [-Math.sin(angle), 0, -Math.cos(angle)] as const };
  });
  const list = (entries: readonly string[]) => `{${entries.length},${entries.join(',')}}`;
  const faces = Array.from({ length: CARD_STEPS }, (_, index) => {
    const first = index * 2;
    // Column n owns vertex 2n at the bottom and 2n + 1 at the top. Strip 0 becomes the triangles
    // <0,1,2> and <1,3,2>; 14 strips give 28 triangles over 30 vertices.
    return [vector([first, first + 1, first + 2]), vector([first + 1, first + 3, first + 2])];
  }).flat();
  const worn = (picture: string, flip = '') =>
    `uv_mapping pigment{image_map{png "${picture}" interpolate 2 once}${flip}} finish{ambient 0 diffuse .88 specular .12 roughness .05}`;
  // The lists for vertices, normals and picture positions share the indices in `face_indices`, so
  // they must keep the same order and length. The mesh has no thickness; the second texture
  // dresses its other side.
  return `mesh2{
    vertex_vectors${list(columns.flatMap(({ points }) => points.map(vector)))}
    normal_vectors${list(columns.flatMap(({ normal }) => [vector(normal), vector(normal)]))}
    uv_vectors${list(columns.flatMap(({ share }) => [vector([share, 0]), vector([share, 1])]))}
    face_indices${list(faces)}
    texture{${worn(face)}} interior_texture{${worn(back)}}}`;
}

type Profile = readonly (readonly [radius: number, height: number])[];

/** Turned on a lathe; the line bends softly through its points. */
export const turned = (profile: Profile, material: string): string => {
  // A cubic spline uses its first and last points only to steer the curve and does not draw to
  // them. Doubling both ends makes the line reach the whole profile, which must not be empty.
  const points = [profile[0]!, ...profile, profile.at(-1)!];
  return `lathe{cubic_spline ${points.length},${points.map(vector).join(',')} sturm ${material}}`;
};

/** A cup of gold, 3.4 high, on a dark foot. */
export function trophy(): string {
  // `side` mirrors the handle. The first and last spheres only steer the spline, so the visible
  // part runs from (0.98, 2.95) to (0.62, 1.72), where both ends disappear in the wall of the
  // bowl.
  const handle = (side: 1 | -1) =>
    `sphere_sweep{cubic_spline 8,${[
      [0.8, 2.9, 0.07], [0.98, 2.95, 0.075], [1.42, 3.0, 0.085], [1.62, 2.6, 0.095],
      [1.36, 2.08, 0.085], [0.9, 1.82, 0.075], [0.62, 1.72, 0.07], [0.4, 1.7, 0.07],
    ].map(([x, y, radius]) => `${vector([x! * side, y!, 0])},${radius}`).join(',')} ${gold}}`;
  // The line climbs the outside to the lip at 3.36 and comes back down the inside to 1.45, which
  // leaves a wall and a hollow. The order of the points is the shape.
  const bowl: Profile = [
    [0.001, 1.28], [0.2, 1.3], [0.56, 1.5], [0.86, 2.0], [0.99, 2.6], [1.03, 3.16], [1.1, 3.26], [1.1, 3.34], [1.02, 3.36],
    [0.96, 3.28], [0.92, 2.6], [0.78, 2.0], [0.5, 1.6], [0.001, 1.45],
  ];
  const stem: Profile = [
    [0.001, 0.5], [0.62, 0.5], [0.62, 0.58], [0.4, 0.66], [0.17, 0.86], [0.15, 0.98], [0.27, 1.06], [0.27, 1.14], [0.15, 1.22],
    [0.22, 1.36], [0.001, 1.4],
  ];
  // The outline is pushed towards the camera as a long bar and cut with a bowl 3 percent wider, so
  // just a thin layer that follows the curve stands out. Height is not widened, or the layer would
  // slip along the bowl. The gem's top at (50, 4) becomes 0.46 × 0.8 + 2.52 = 2.89.
  const sign = (points: readonly (readonly [number, number])[], material: string) =>
    `intersection{prism{linear_spline 0,2,${points.length + 1},${[...points, points[0]!]
      .map(([x, y]) => vector([x / 100 - 0.5, 0.5 - y / 100]))
      .join(',')} rotate -90*x scale <.8,.8,1> translate 2.52*y} object{${turned(bowl, material)} scale <1.03,1,1.03>} ${material}}`;
  const letter = sign([[2, 16], [27, 16], [50, 70], [73, 16], [98, 16], [61, 98], [39, 98]], paleGold);
  const gem = sign([[50, 4], [63, 24], [50, 48], [37, 24]], plain('#e0124a'));
  return `union{${turned(bowl, gold)}${turned(stem, gold)}${handle(1)}${handle(-1)}${letter}${gem}
    union{cylinder{0,.12*y,.86} torus{.86,.06 translate .06*y} ${gold}}
    cone{.1*y,.8,.5*y,.7 ${plain('#2a1a20')} ${glassy}}}`;
}

type Outline = readonly (readonly [x: number, y: number])[];

/** A thick sign with a golden rim, facing the camera; its outline lies in a box of 100 by 100. */
export function sign(outline: Outline, material: string, { depth = 0.26, rim = 0.045 } = {}): string {
  // Drawing coordinates count downwards from the top left, so y is flipped and the middle moved to
  // 0: (14, 6) becomes (-0.36, 0.44). The first point is repeated because prism and piping both
  // need a closed line.
  const closed = [...outline, outline[0]!].map(([x, y]) => [x / 100 - 0.5, 0.5 - y / 100] as const);
  const piping = (z: number) =>
    `sphere_sweep{linear_spline ${closed.length},${closed.map(([x, y]) => `${vector([x, y, z])},${rim}`).join(',')} ${gold}}`;
  // The second prism makes the golden edge. It is 3 percent larger in outline but 0.01 shallower
  // at each face, so it shows around the sign without covering its front. Its scale comes after
  // the rotation, so x and y grow and the depth does not.
  return `union{prism{linear_spline ${-depth / 2},${depth / 2},${closed.length},${closed.map(vector).join(',')} rotate -90*x
    ${material} ${glassy}} ${piping(-depth / 2)} ${piping(depth / 2)}
    prism{linear_spline ${-depth / 2 + 0.01},${depth / 2 - 0.01},${closed.length},${closed.map(vector).join(',')} rotate -90*x scale <1.03,1.03,1> ${gold}}}`;
}

export const seven = (): string =>
  sign([[14, 6], [88, 6], [88, 26], [54, 94], [28, 94], [60, 29], [32, 29], [32, 37], [14, 37]], plain('#e00f47'));

function drawWheelFace(): string {
  // Each pocket takes 360 / 37, about 9.73 degrees. Pocket 0 is green and the other 36 alternate,
  // so 36 ends dark beside the green one and no two neighbours match.
  const pockets = draw(37, (index) => {
    const fill = index === 0 ? '#0f8a4c' : index % 2 === 0 ? '#16161d' : '#d50f44';
    return `<path transform="rotate(${short((index * 360) / 37, 2)} 200 200)" fill="${fill}" stroke="#e9bd62" stroke-width="1.6"
      d="M200 200L187.5 52H212.5Z"/>`;
  });
  return drawing(
    400,
    400,
    `<rect width="400" height="400" fill="#54201a"/><circle cx="200" cy="200" r="153" fill="#e9bd62"/>${pockets}
    <circle cx="200" cy="200" r="104" fill="#e9bd62"/><circle cx="200" cy="200" r="101" fill="#5e241c"/>
    ${draw(8, (index) => `<path transform="rotate(${index * 45} 200 200)" fill="#7d3426" d="M200 200L189 99H211Z"/>`)}`,
  );
}

/** A roulette wheel, radius 2, lying on the ground. */
export function rouletteWheel(): string {
  const face = skin('wheel', drawWheelFace(), 1200);
  // The drawing is 400 wide and is scaled to 4, so 100 of its units are 1 here: the circle of
  // radius 153 falls under the golden ring at 1.53. Change the drawing and `bowl` together.
  const wood = `pigment{image_map{png "${face}" interpolate 2} translate <-.5,-.5,0> rotate 90*x scale 4} ${lacquer}`;
  const bowl: Profile = [
    [0.001, 0], [1.7, 0], [1.95, 0.2], [2, 0.46], [1.93, 0.52], [1.85, 0.47], [1.62, 0.3], [1.54, 0.22], [1.5, 0.2], [1.08, 0.2],
    [1.02, 0.27], [0.6, 0.36], [0.001, 0.42],
  ];
  const turret: Profile = [
    [0.001, 0.3], [0.34, 0.36], [0.3, 0.44], [0.1, 0.52], [0.08, 0.74], [0.16, 0.82], [0.16, 0.9], [0.06, 0.98], [0.001, 1.0],
  ];
  // The extra 20 degrees keep the four arms from pointing straight at the camera or exactly
  // sideways.
  const arms = [0, 90, 180, 270]
    .map((turn) => `union{cylinder{<0,.7,0>,<.46,.7,0>,.035} sphere{<.5,.7,0>,.075} rotate ${turn + 20}*y}`)
    .join('');
  // The ball lies at radius √(0.9² + 0.95²), about 1.31, between 1.08 and 1.5 where the profile
  // keeps the pocket floor level.
  return `union{object{${turned(bowl, wood)} ${glassy}} ${turned(turret, gold)} union{${arms} ${gold}}
    torus{1.94,.05 translate .5*y ${gold}} torus{1.53,.02 translate .22*y ${gold}}
    sphere{<-.9,.31,-.95>,.085 ${plain('#ffffff')} ${glassy}}}`;
}

/** A rocket that points upwards, 3 high. */
export function rocket(): string {
  const hull: Profile = [[0.001, 0], [0.34, 0], [0.44, 0.4], [0.52, 1.0], [0.48, 1.7], [0.3, 2.4], [0.08, 2.86], [0.001, 2.94]];
  // Two stops at .64 make a hard edge between the colours instead of a blend, at 0.64 × 3 = 1.92.
  // The scale of 3 also keeps the hull, 2.94 high, within one run of the gradient.
  const painted = `pigment{gradient y color_map{[0 ${color('#f6efe9')}][.64 ${color('#f6efe9')}][.64 ${color('#e00f47')}][1 ${color('#e00f47')}]}
    scale 3} ${lacquer}`;
  const fin = `prism{linear_spline -.05,.05,5,<.36,1.05>,<.98,.3>,<.98,-.22>,<.38,.12>,<.36,1.05> rotate -90*x ${plain('#e00f47')} ${glassy}}`;
  // The flame's gradient is moved to start at its tip: transparent at -1.25, nearly opaque at the
  // nozzle. It shines by itself and casts no shadow.
  return `union{object{${turned(hull, painted)} ${glassy}} ${[0, 90, 180, 270].map((turn) => `object{${fin} rotate ${turn + 18}*y}`).join('')}
    ${turned([[0.001, -0.14], [0.3, -0.16], [0.26, 0.04], [0.001, 0.06]], gold)}
    torus{.2,.05 rotate 90*x translate <0,1.36,-.5> ${gold}}
    sphere{0,.2 scale <1,1,.4> translate <0,1.36,-.48> ${plain('#2a6fd0')} ${glassy}}
    cone{<0,-.1,0>,.25,<0,-1.25,0>,0 no_shadow pigment{gradient y color_map{[0 rgbt<1,.1,.05,1>][.5 rgbt<1,.45,.1,.3>][1 rgb<1,.92,.6>]}
      scale 1.2 translate -1.25*y} finish{emission 1.5 diffuse 0}}}`;
}

/** A ball that knows what will be, on a golden foot, 2.5 high. */
export function crystalBall(): string {
  const foot: Profile = [[0.001, 0], [0.86, 0], [0.86, 0.12], [0.62, 0.22], [0.5, 0.4], [0.6, 0.56], [0.7, 0.66], [0.001, 0.5]];
  const curve = [[-0.62, 1.2], [-0.3, 1.5], [-0.05, 1.32], [0.3, 1.75], [0.6, 2.05]];
  // The inner sphere is slightly smaller and glows through the clear outer one. Its gradient runs
  // from 0.5 to 2.5, the bottom and top of the ball.
  return `union{${turned(foot, gold)}
    sphere{1.5*y,1 pigment{rgbt<.62,.4,1,.62>} finish{ambient 0 diffuse .3 specular .9 roughness .004 reflection{.05,.7 fresnel on}} interior{ior 1.2}}
    sphere{1.5*y,.9 no_shadow pigment{gradient y color_map{[0 rgbt<.5,.1,.8,.25>][1 rgbt<.12,.05,.5,.45>]} scale 2 translate .5*y}
      finish{emission .55 diffuse .1}}
    sphere_sweep{linear_spline ${curve.length},${curve.map(([x, y]) => `${vector([x!, y!, -0.78])},.055`).join(',')}
      no_shadow pigment{rgb<1,.82,.4>} finish{emission 1.2 diffuse 0}}}`;
}

/**
 * A superellipsoid reaches from -1 to 1, hence half of each side. The box is centred on 0, so a
 * caller lifts it by half its height to stand it on the ground.
 */
const box = (size: Vector, roundness: number): string =>
  `superellipsoid{<${roundness},${roundness}> scale ${vector(size.map((side) => side / 2))}}`;

/** A present with a golden ribbon, 2 wide and 2.2 high without its bow. */
export function present(): string {
  // Widening along z by 1.7 turns the round sweep into a flat ribbon; the loop is turned around
  // its knot before it is lifted onto the lid.
  const loop = (side: 1 | -1, turn: number) =>
    `sphere_sweep{cubic_spline 8,${[
      [-0.1, -0.1, 0.06], [0, 0, 0.08], [0.34, 0.42, 0.12], [0.82, 0.5, 0.14], [0.86, 0.16, 0.13], [0.4, 0.04, 0.1], [0, 0, 0.08], [-0.1, 0, 0.06],
    ].map(([x, y, radius]) => `${vector([x! * side, y!, 0])},${radius}`).join(',')} scale <1,1,1.7> rotate ${turn}*y translate 2.12*y}`;
  // The body ends at 1.5, where the lid begins, and the lid ends at 2. The ribbon's bands are 2.16
  // deep against the lid's 2.1, so they stand out by 0.03 on each side and by 0.02 on top.
  return `union{object{${box([1.9, 1.5, 1.9], 0.06)} translate .75*y ${plain('#d80f45')} ${glassy}}
    object{${box([2.1, 0.5, 2.1], 0.1)} translate 1.75*y ${plain('#ee1a53')} ${glassy}}
    union{object{${box([0.36, 2.04, 2.16], 0.05)} translate 1.0*y} object{${box([2.16, 2.04, 0.36], 0.05)} translate 1.0*y}
      ${loop(1, 12)}${loop(-1, -12)}${loop(1, 84)}${loop(-1, 76)} sphere{2.16*y,.19} ${gold}}}`;
}

/** An hour of golden sand, 3.4 high. */
export function hourglass(): string {
  const glass: Profile = [
    [0.001, 0.3], [0.7, 0.32], [0.86, 0.6], [0.8, 1.05], [0.4, 1.46], [0.13, 1.7], [0.4, 1.94], [0.8, 2.35], [0.86, 2.8], [0.7, 3.08], [0.001, 3.1],
  ];
  // The filling is a smaller copy of the glass. The lift makes up for the scaling and keeps the
  // necks level: 1.7 × 0.985 + 0.025 is 1.6995.
  const inside = `object{${turned(glass, gold)} scale <.93,.985,.93> translate .025*y}`;
  const sand = `${plain('#f5b942')} normal{granite .35 scale .04}`;
  // The posts stand at 1.06, clear of the glass at 0.86, and their ends at 0.2 and 3.2 are sunk in
  // the plates.
  const posts = [45, 135, 225, 315]
    .map((turn) => `union{cylinder{.2*y,3.2*y,.06} torus{.075,.03 translate 1.7*y} translate 1.06*x rotate ${turn + 14}*y}`)
    .join('');
  const plate = (y: number) => `union{cylinder{${y - 0.08}*y,${y + 0.08}*y,1.24} torus{1.24,.08 translate ${y}*y}}`;
  // Below, a cone makes the heap; above, a cone taken out of the box leaves a hollow in the
  // surface. A thread of radius 0.022 runs through the neck and joins both.
  return `union{
    object{${turned(glass, '')} pigment{rgbt<1,.95,.95,.93>} finish{ambient 0 diffuse .06 specular .9 roughness .004 reflection{.03,.8 fresnel on}}
      interior{ior 1.06} no_shadow}
    intersection{${inside} union{cone{.2*y,1.1,1.25*y,0} cylinder{0,.5*y,1}} ${sand}}
    intersection{${inside} difference{box{<-1,1.7,-1>,<1,2.42,1>} cone{2.1*y,0,2.5*y,.8}} ${sand}}
    cylinder{.9*y,1.75*y,.022 ${sand}}
    union{${posts}${plate(0.14)}${plate(3.26)} ${gold}}}`;
}

/** A case for the journey, 3.2 wide and 2.3 high, with the emblem on it. */
export function suitcase(): string {
  const shell = box([3.2, 2.2, 1], 0.16);
  const bands = [-0.95, 0.95].map((x) => `object{${box([0.24, 2.26, 1.06], 0.1)} translate ${x}*x}`).join('');
  // Each cap is the part of a shell 1.8 percent larger that lies within 0.56 of a corner, so it
  // follows the rounding and stands just outside the case.
  const corners = [[-1, -1], [1, -1], [-1, 1], [1, 1]]
    .map(([x, y]) => `intersection{object{${shell} scale 1.018} sphere{<${x! * 1.6},${y! * 1.1},0>,.56}}`)
    .join('');
  const picture = skin(
    'badge',
    drawing(100, 100, `<circle cx="50" cy="50" r="48" fill="#e9bd62"/><circle cx="50" cy="50" r="44" fill="#2a1018"/>
      <g transform="translate(24 23)scale(.52)"><path fill="#ffe3a6" d="${emblem.letter}"/><path fill="#ff2f63" d="${emblem.gem}"/></g>`),
    400,
  );
  // The parts are laid out around the middle of the case and lifted together by 1.1, half its
  // height. The badge's front at z = -0.54 stands 0.04 before the case's; facing the camera
  // already, its picture needs no rotation.
  return `union{object{${shell} ${plain('#c40d3e')} ${glassy}} union{${corners} ${gold}} object{union{${bands}} ${plain('#3a1420')} ${glassy}}
    union{${[-0.95, 0.95].map((x) => `object{${box([0.34, 0.26, 0.12], 0.2)} translate <${x},.3,-.55>}`).join('')} ${gold}}
    sphere_sweep{cubic_spline 6,<-.6,.9,0>,.08,<-.5,1.1,0>,.08,<-.36,1.42,0>,.085,<.36,1.42,0>,.085,<.5,1.1,0>,.08,<.6,.9,0>,.08 ${gold}}
    cylinder{<0,0,-.54>,<0,0,-.4>,.5 pigment{image_map{png "${picture}" interpolate 2 once} translate <-.5,-.5,0>} ${lacquer} ${glassy}}
    translate 1.1*y}`;
}
