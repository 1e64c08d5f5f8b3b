/*
 * Builds a felt with two glowing grins and a rim of bats, and a moonlit garden with a crooked
 * house, a bare tree and lanterns. Face and bat are bare outlines without a colour, so the same
 * path serves felt and room and takes its fill from the group around it. The tree and the pumpkin
 * are finished once as the module loads; functions of the view then place everything. Light is
 * added by hand in layers, which makes the order within each string matter.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow } from '../lib/light';
import type { RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, tapered, type Point } from '../lib/shapes';
import { grow } from '../lib/growth';
import { seededRandom } from '../sounds/signal';

/**
 * Colours the bats, the blurred light of the grins and the trim of the rail, all on the felt.
 */
const ember = '#f07a1c';

// The felt: two grins cut out of the dark, with a candle behind them.

const face = `
  <path d="M-176 -58L-112 -150L-44 -66Q-108 -38 -176 -58ZM176 -58L112 -150L44 -66Q108 -38 176 -58ZM0 -48L32 4H-32Z"/>
  <path d="M-216 26Q-150 74 -120 72L-104 38L-62 84Q-30 92 -18 90L0 56L18 90Q40 92 62 84L104 38L120 72Q160 70 216 26
    Q186 160 84 172L66 134L26 182H-26L-66 134L-84 172Q-186 160 -216 26Z"/>`;

/**
 * Stacks three layers at the same two places: a wide glow, a blurred copy of the faces, and the
 * sharp faces on top. The blur has to lie beneath, or it would veil their edges. Faces are raised
 * by 6, while the glow stays on the point itself.
 */
const drawMotif = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 0.98 : 0.92;
  const faces = besideBoard(view)
    .map(([x, y]) => place(face, [x, y - 6], { scale }))
    .join('');
  const candles = besideBoard(view)
    .map((point) => glow(point, 330, 280, { color: '#8a3a1c', opacity: 0.55 }))
    .join('');
  return `${candles}<g fill="${ember}" opacity=".5">${blurred(faces, 16)}</g>
    <g fill="down #b8601c #a04414" opacity=".8">${faces}</g>`;
};

/**
 * About 92 wide around its own middle, with no fill of its own: orange on the rail, nearly black
 * against the sky.
 */
const bat = `<path d="M0 -9L5 -17L9 -8Q24 -22 46 -12Q36 -4 36 8Q26 0 18 8Q8 4 0 16Q-8 4 -18 8Q-26 0 -36 8Q-36 -4 -46 -12
  Q-24 -22 -9 -8L-5 -17Z"/>`;

/**
 * The scale follows the rail: at a rail of 84 a bat has its drawn size, at 42 half of it.
 * Neighbours tilt 9 degrees to opposite sides of the rim's direction, which breaks up the even
 * row.
 */
const bats = (view: FeltView): string =>
  `<g fill="${ember}">${alongRim(view, view.rail * 0.46, view.name === 'desktop' ? 34 : 28)
    .map(({ point, turn }, index) => place(bat, point, { turn: turn + (index % 2 ? 9 : -9), scale: view.rail / 84 }))
    .join('')}</g>`;

// The room: the garden of a house that nobody has lived in for long.

/** A crooked house on its hill. */
const house = `
  <path d="M-190 10L-170 -150L-186 -156L-120 -236L-78 -180L-86 -290L-98 -292L-40 -392L16 -286L6 -284L12 -196L70 -250
    L142 -150L128 -148L150 10Z" fill="#1a0f24"/>
  <path d="M92 -206V-286H120V-176" fill="#1a0f24"/><path d="M-40 -392V-424M-40 -418L-18 -410L-40 -402" stroke="#1a0f24"
    stroke-width="6" fill="none"/>
  <g fill="#ffb43c"><path d="M-58 -232Q-40 -262 -24 -232V-196H-58ZM-142 -120H-110V-76H-142ZM-40 -120H-8V-76H-40ZM72 -126
    H104V-82H72ZM6 10V-40Q24 -66 42 -40V10Z"/></g>
  <path d="M-126 -120V-76M-142 -98H-110M-24 -120V-76M-40 -98H-8M88 -126V-82M72 -104H104M-41 -250V-196" stroke="#1a0f24"
    stroke-width="5"/>`;

function drawGarden(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  // The glow, the disc and its three spots all start from this point, so the moon can be moved
  // here alone.
  const moon: Point = isWide ? [1010, 92] : [540, 190];
  // Pickets 34 apart, in turn 62 and 76 above the floor line and reaching 8 below it. Each begins
  // with its own M, so the string can be joined with the two rails into a single path.
  const fence = draw(Math.ceil(width / 34), (index) => `M${index * 34} ${floor + 8}V${floor - 62 - (index % 2) * 14}`);
  // Painted from far to near: sky, moon, hill, house, bats, fence, ground. The sky ends 2 below
  // the floor line and the ground comes last, so no gap opens between them and the feet of the
  // fence are covered. House and bats are placed by shares of the floor height, the moon by fixed
  // numbers.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}"
    fill="down #160b24 #3d1f52@50 #8a3f52@88 #c9683c"/>
    ${shine(moon, 330, '#ffb45a', 0.55)}<circle cx="${moon[0]}" cy="${moon[1]}" r="86" fill="slant #fff0c0 #ffc46a"/>
    <g fill="#e0963c" opacity=".45"><circle cx="${moon[0] - 26}" cy="${moon[1] - 20}" r="17"/>
    <circle cx="${moon[0] + 30}" cy="${moon[1] + 24}" r="24"/><circle cx="${moon[0] + 18}" cy="${moon[1] - 44}" r="9"/>
    </g>
    <path d="M-40 ${floor}V${floor * 0.84}Q${width * 0.3} ${floor * 0.46} ${width * 0.56} ${floor * 0.8}
      T${width + 40} ${floor * 0.74}V${floor}Z" fill="#2a1436"/>
    ${place(house, isWide ? [530, floor * 0.72] : [280, floor * 0.72], { scale: isWide ? 0.62 : 0.78 })}
    <g fill="#1a0f24">${(
      [
        [0.68, 0.2, 1],
        [0.72, 0.36, 0.7],
        [0.47, 0.14, 0.8],
        [0.83, 0.12, 1.1],
      ] as const
    )
      .map(([x, y, scale]) => place(bat, [width * x, floor * y], { scale: scale * 1.1, turn: x * 40 - 30 }))
      .join('')}</g>
    <path d="${fence}M-40 ${floor - 40}H${width + 40}M-40 ${floor - 12}H${width + 40}" stroke="#150a1e"
      stroke-width="7"/>
    ${drawFloor(view, 'down #6a3a52 #3d2148@22 #150a1e')}`;
}

/** A tree that has lost its leaves. */
const bareTree = grow({
  from: [0, 0],
  heading: -86,
  length: 560,
  width: 66,
  random: seededRandom('bare tree'),
  bend: 17,
  spread: 52,
  forks: 0.85,
  orders: 3,
  joints: 9,
})
  .map(({ points, widths }) => `<path d="${tapered(points, widths[0], widths[1])}" fill="#1c1026"/>`)
  .join('');

/** A lantern that grins; its light falls on the ground before it. */
const pumpkin = `
  ${[
    [-104, 66],
    [104, 66],
    [-58, 84],
    [58, 84],
    [0, 78],
  ]
    .map(
      ([x, half]) =>
        `<ellipse cx="${x}" cy="-96" rx="${half}" ry="${92 + half! * 0.12}"
      fill="across #a8440e #f58a2a@45 #b04c10"/>`,
    )
    .join('')}
  <path d="M-14 -190Q-10 -236 -44 -252L-20 -266Q20 -246 18 -190Z" fill="across #4a6a2a #8ac24a #3a5420"/>
  <path d="M16 -216Q70 -262 84 -214Q92 -180 66 -190" fill="none" stroke="#6a9a3a" stroke-width="7"
    stroke-linecap="round"/>
  <g transform="translate(0 -90) scale(.66)" fill="down #ffe98a #ffb52c">${face}</g>`;

/**
 * Turning mirrors the drawing before it is set down, so the point on the ground stays the same.
 * The light is added after the pumpkin and centred 80 above its foot, scaled with it, so it spills
 * over the face and the ground nearby.
 */
const litPumpkin = (point: Point, scale: number, turned = false): string =>
  `${standing(turned ? mirrored(pumpkin) : pumpkin, point, { scale, foot: 190 })}
    ${shine([point[0], point[1] - 80 * scale], 260 * scale, '#ff9a2c', 0.6)}`;

/**
 * Where pumpkins stand close together, the one further down the picture comes later and so in
 * front: the one at 690 follows its neighbour at 560, and the one at 742 follows that at 640. Keep
 * this order when adding more. Coordinates are fixed for each layout.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(bareTree, [1500, 610], { scale: 1.08 })}${litPumpkin([128, 560], 0.92)}${litPumpkin([60, 690], 0.6)}
      ${litPumpkin([1450, 640], 0.94, true)}${litPumpkin([1330, 742], 0.5)}${litPumpkin([270, 752], 0.46, true)}`
    : `${place(bareTree, [760, 560], { scale: 0.92 })}${litPumpkin([80, 400], 0.66)}${litPumpkin([110, 1520], 0.86)}
      ${litPumpkin([710, 1560], 0.7, true)}`;

/**
 * The grins go on the cloth as motif, the bats on the rail as ornament; both are functions, called
 * with the view.
 */
export const pumpkinNightFelt: Felt = {
  name: 'pumpkin-night',
  cloth: ['#40234f', '#281533', '#150a1d'],
  rail: { tones: ['#3a2445', '#22122b', '#0e0713'], trim: ember, polish: 0.35 },
  motif: drawMotif,
  ornament: bats,
  calm: 0.5,
};

/**
 * Uses the felt's name again. Tree and lanterns are kept apart from the garden, as things rather
 * than surroundings.
 */
export const pumpkinNightRoom = furnishedRoom({
  name: 'pumpkin-night',
  night: '#0e0616',
  lamp: '#c9602c',
  surroundings: drawGarden,
  things: drawFurniture,
});
