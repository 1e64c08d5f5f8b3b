/*
 * Draws a sea chart on the felt and, for the room, a cabin whose stern windows look out on a
 * moonlit sea. The coast and the islands are plain lists of points that become one outline, which
 * is then stroked and filled several times to make the chart. In the room `drawStern` paints the
 * sea first and lays lead, posts, beams, sill and floor over it, with one function setting the
 * slant of everything upright. The positions of ornaments and furniture are fixed numbers, chosen
 * separately for the desktop and the other layout.
 */
import { atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { around, draw, place, polyline, softShape, type Point } from '../lib/shapes';

const [ink, paper] = ['#2a180e', '#d9c593'];

// The felt: an old sea chart, with coasts at both ends and a course marked along the rim.

const coast: readonly Point[] = [
  [-420, 60],
  [-360, -130],
  [-270, -90],
  [-250, -210],
  [-150, -190],
  [-120, -300],
  [-20, -250],
  [10, -150],
  [90, -190],
  [130, -330],
  [220, -290],
  [240, -170],
  [330, -180],
  [380, -60],
  [440, 60],
];
const islands: readonly (readonly Point[])[] = [
  [
    [-250, -330],
    [-200, -380],
    [-140, -350],
    [-160, -300],
    [-220, -285],
  ],
  [
    [40, -330],
    [70, -390],
    [120, -400],
    [100, -330],
    [70, -300],
  ],
  [
    [290, -300],
    [340, -330],
    [370, -270],
    [320, -240],
  ],
];

/**
 * Joining all lands into one path means a translucent stroke is painted once, with no darker
 * patches where the surf of two lands overlaps. In `surf` each pale stroke is covered by an opaque
 * one 7 narrower, which leaves a line of 3.5 on either side. The widest must come first, or it
 * would bury the narrower ones.
 */
const lands = [coast, ...islands].map(softShape).join('');

/** Around every land run lines that grow fainter, as engravers drew the surf. */
const surf = [54, 34, 14]
  .map(
    (width, index) => `<path d="${lands}" fill="none" stroke="${paper}" stroke-opacity="${0.22 + index * 0.14}"
    stroke-width="${width}"/>
    <path d="${lands}" fill="none" stroke="#554a2e" stroke-width="${width - 7}"/>`,
  )
  .join('');

/**
 * Sixteen rays leave one point above the land. They start 40 away from it, so they do not run
 * together in a blot at the centre.
 */
const rhumbLines = draw(16, (index) => polyline([40, 900].map((length) => around([0, -560], index / 16, length))));

/**
 * The rays lie at the bottom, so the opaque bands of the surf cut them off before they reach a
 * coast. The fill of the land then hides the inner half of those strokes.
 */
const chart = `<path d="${rhumbLines}" stroke="${paper}" stroke-opacity=".2" stroke-width="3"/>${surf}
  <path d="${lands}" fill="#b08a50" stroke="${paper}" stroke-width="5"/>`;

/** Paler would blind the white texts that may lie on it. */
const faded = '#a39468';

const serpent = `<g fill="none" stroke="${faded}" stroke-linecap="round">
  <path d="M-100 0Q-74 -66 -48 0M-30 0Q-6 -54 18 0M34 0Q52 -38 70 0" stroke-width="15"/>
  <path d="M-128 0Q-142 -74 -112 -92Q-88 -100 -78 -84" stroke-width="14"/>
  <path d="M88 0Q104 -26 92 -44L116 -36" stroke-width="8"/></g>`;

const galleon = `<g fill="${faded}"><path d="M-74 -20Q-60 26 -30 28H36Q62 22 74 -28Q30 -8 -74 -20Z"/>
  <path d="M-40 -28V-90Q-8 -72 -6 -32ZM0 -30V-118Q46 -90 44 -30Z"/><path d="M-40 -98L-62 -106L-40 -114ZM0 -126L-26
  -135L0 -144Z"/></g>
  <path d="M-96 46q16 -14 32 0t32 0t32 0t32 0t32 0" fill="none" stroke="${faded}" stroke-width="6"/>`;

/**
 * These coordinates belong to the whole felt and do not follow from the size of the view, so they
 * need new values if a layout changes. The cross stays outside the faint group and keeps its full
 * colour.
 */
function drawMotif(view: FeltView): string {
  const isWide = view.name === 'desktop';
  const cross: Point = isWide ? [1690, 812] : [330, 1140];
  const monster: Point = isWide ? [690, 760] : [780, 1085];
  const ship: Point = isWide ? [1700, 300] : [350, 470];
  return `<g opacity=".48">${atEnds(view, chart)}${place(serpent, monster, { scale: isWide ? 0.95 : 0.72 })}
    ${place(galleon, ship, { scale: isWide ? 0.9 : 0.7 })}</g>
    ${rimShape(
      view,
      view.rail + 64,
      `fill="none" stroke="${paper}" stroke-opacity=".4" stroke-width="7"
    stroke-dasharray="34 24" stroke-linecap="round"`,
    )}
    <g stroke="#c4553a" stroke-width="12" stroke-linecap="round">
    ${place('<path d="M-22 -22L22 22M22 -22L-22 22"/>', cross)}</g>`;
}

// The room: at the stern, with the moon on the wake.

function drawSea({ width, floor, name }: RoomView): string {
  // The moon, the clouds and the glints are all measured from this line, so moving the horizon
  // moves them along.
  const horizon = floor * (name === 'desktop' ? 0.3 : 0.46);
  const moon: Point = [width * 0.5, horizon * 0.5];
  // Nine dashes, 16 apart, start 10 below the horizon. The remainders vary where they begin and
  // how long they are: index 1 starts 33 to the left of the moon's centre and is 97 long.
  const glints = draw(
    9,
    (index) => `M${moon[0] - 74 + ((index * 41) % 50)}
    ${horizon + 10 + index * 16}h${60 + ((index * 37) % 70)}`,
  );
  // The clouds are translucent and follow the moon; the second, at 0.51 of the width and 0.53 of
  // the horizon, drifts across it. The sea is drawn deeper than needed, and the sill and floor
  // cover the surplus.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${horizon + 42}" fill="down #16303f #3f7382@70 #8fbcc2"/>
    <circle cx="${moon[0]}" cy="${moon[1]}" r="36" fill="#f5fbef"/>
    ${draw(
      4,
      (index) => `<ellipse cx="${width * ((index * 0.37 + 0.14) % 1)}" cy="${horizon * (0.4 + index * 0.13)}"
    rx="150" ry="12" fill="#b9d6d6" opacity=".35"/>`,
    )}
    <rect x="-40" y="${horizon}" width="${width + 80}" height="${floor}" fill="down #6fa7b5 #2f6475@40 #173844"/>
    <path d="${glints}" stroke="#eaf6ee" stroke-width="7" stroke-linecap="round"/>`;
}

/** Leaded panes between carved posts that lean outwards. */
function drawStern(view: RoomView): string {
  const { width, floor, name } = view;
  const bay = name === 'desktop' ? 212 : 178;
  const count = Math.ceil(width / bay) + 1;
  // Distances from the middle are stretched by 1.12 at the top and by 1 at the floor, which makes
  // the posts lean outwards. With a width of 1600 and bays of 212 there are 9 bays, and post 0
  // runs from about -268 at the top to -154 at the floor.
  const lean = (index: number, y: number): number =>
    width / 2 + (index - count / 2) * bay * (1.12 - (y / floor) * 0.12);
  // A bar ends at 0.82 of the floor height, slightly below the top of the sill at 0.8, so its
  // lower end is hidden.
  const bar = (index: number): string =>
    polyline([
      [lean(index, 0), -20],
      [lean(index, floor), floor * 0.82],
    ]);
  // One more post than bays, since the last bay needs its right side too.
  const posts = draw(count + 1, bar);
  // Thirds of an index put two thin bars between neighbouring posts. Each third bar coincides with
  // a post and vanishes under it.
  const lead = draw(count * 3, (index) => bar(index / 3));
  const cross = draw(4, (row) => `M-40 ${floor * (0.12 + row * 0.2)}H${width + 40}`);
  // The bow flattens from beam to beam. The first has its ends at -34 and its control point at
  // -70, while for the fifth both come to -6, a straight line.
  const beams = draw(
    5,
    (index) => `<path d="M-40 ${-34 + index * 7}Q${width / 2} ${-70 + index * 16} ${width + 40}
    ${-34 + index * 7}" stroke="${index % 2 ? '#6f4426' : '#4a2b17'}" stroke-width="15" fill="none"/>`,
  );
  // The same posts are stroked twice, 32 wide in dark and 12 wide in a lighter brown, which leaves
  // a dark edge of 10 on both sides. The panels take their places from `lean` at floor level,
  // where a bay has its plain width: they start at 0.12 of it and end at 0.82.
  return `${drawSea(view)}<path d="${lead}${cross}" stroke="#14242a" stroke-width="5"/>
    <path d="${posts}" stroke="#2a170d" stroke-width="32"/>
    <path d="${posts}" stroke="#8a5a33" stroke-width="12"/>${beams}
    <rect x="-40" y="${floor * 0.8}" width="${width + 80}" height="${floor * 0.21}" fill="down #9a6539 #4a2b17"/>
    ${draw(
      count,
      (index) => `<rect x="${lean(index + 0.12, floor)}" y="${floor * 0.85}" width="${bay * 0.7}"
    height="${floor * 0.11}" rx="6" fill="#5c3820"/>`,
    )}
    ${drawFloor(
      view,
      'down #7d4f2e #4a2d1a@28 #1c0f08',
      `<path d="${boardSeams(view, 30)}" stroke="#1a0d07"
    stroke-opacity=".65" stroke-width="5"/>`,
    )}`;
}

/** A lantern that swings with the ship. */
const shipLantern = `<g transform="rotate(9)"><path d="M0 -200V-96" stroke="#1c0f08" stroke-width="6"/>
  <circle cy="-92" r="13" fill="none" stroke="#c99a4e" stroke-width="7"/>
  <path d="M-46 -46L0 -86L46 -46Z" fill="slant #f0cf82 #8a6330"/>
  <rect x="-38" y="-46" width="76" height="92" fill="round #fffbe0 #ffc45e@50 #c97a2c"/>
  <path d="M-38 -46V46M-13 -46V46M13 -46V46M38 -46V46" stroke="#8a6330" stroke-width="6"/>
  <path d="M-50 46H50L38 66H-38Z" fill="#b5833e"/></g>`;

/**
 * `x` is the middle of the sail and `y` its upper edge. The right side bulges out to 0.58 of the
 * width while the left is drawn in to 0.4, so the wind seems to come from the left. The lower edge
 * curves upwards.
 */
const sail = (x: number, y: number, width: number, height: number): string =>
  `<path d="M${x - width / 2} ${y}H${x + width / 2}Q${x + width * 0.66} ${y + height * 0.5} ${x + width / 2}
    ${y + height}Q${x} ${y + height * 0.84} ${x - width / 2} ${y + height}Q${x - width * 0.3} ${y + height * 0.5}
    ${x - width / 2} ${y}Z" fill="across #fff6dd #d9c593@70 #a8905c"/>`;

/** A model of a ship under full sail, on its cradle. */
const modelShip = `
  <path d="M-90 0H90V-14H-90ZM-60 -14L-46 -44H-30L-40 -14ZM60 -14L46 -44H30L40 -14Z" fill="#4a2b17"/>
  <path d="M-150 -100Q-130 -40 -60 -34H74Q128 -40 160 -112Q80 -84 -150 -100Z" fill="down #a86a38 #5c3820@60 #2a170d"/>
  <path d="M-146 -88Q60 -72 154 -100" stroke="#e0b56a" stroke-width="5" fill="none"/>
  <path d="M-84 -94V-300M6 -90V-350M92 -94V-290M154 -108L232 -156" stroke="#5c3820" stroke-width="8"/>
  <path d="M-84 -296L6 -346L92 -286L228 -152M6 -346L-150 -100" stroke="${ink}" stroke-width="2.5" fill="none"/>
  ${sail(-84, -290, 62, 56)}${sail(-84, -226, 88, 88)}${sail(6, -334, 66, 62)}${sail(6, -264, 92, 72)}
  ${sail(6, -184, 106, 70)}${sail(92, -280, 60, 56)}${sail(92, -216, 82, 82)}
  <path d="M6 -350L40 -362L6 -374Z" fill="#c4553a"/>`;

/** A sea chest with charts rolled up on it. */
const seaChest = `
  <path d="M-170 0V-130H170V0Z" fill="across #4a2b17 #94602f@40 #3a2010"/>
  <path d="M-178 -130Q-170 -214 0 -218Q170 -214 178 -130Z" fill="across #5c3820 #b57a42@40 #4a2b17"/>
  <path d="M-110 0V-206M110 0V-206M-178 -130H178" stroke="#c99a4e" stroke-width="17" fill="none"/>
  <rect x="-26" y="-150" width="52" height="56" rx="7" fill="slant #ffe6a8 #a87a2c"/>
  <circle cy="-122" r="7" fill="${ink}"/>
  <rect x="-130" y="-250" width="210" height="32" rx="15" fill="down #fff3cf #cdb47c"/>
  <rect x="-70" y="-276" width="200" height="28" rx="14" fill="down #fffaf0 #d9c593"/>
  <circle cx="128" cy="-262" r="9" fill="#a8905c"/>`;

/**
 * The origin of the lantern is the middle of its glass, so the glow needs no offset, and the tilt
 * of the lantern turns about that same point.
 */
const litLantern = (point: Point, scale: number): string =>
  place(shipLantern, point, { scale }) + shine([point[0], point[1]], 330 * scale, '#ffb54f', 0.62);

/**
 * The model's cradle rests at y 0, so its point must share the y of the shelf's upper edge, 262 or
 * 366. Whoever moves one has to move the other.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${litLantern([585, 72], 0.7)}${standing(seaChest, [130, 560], { scale: 0.86, foot: 180 })}
      <path d="M1240 262H1640V282H1240Z"
      fill="#5c3820"/>${place(modelShip, [1415, 262], { scale: 0.72 })}${litLantern([1170, 70], 0.62)}`
    : `${litLantern([150, 210], 0.9)}
      <path d="M560 366H840V384H560Z" fill="#5c3820"/>${place(modelShip, [690, 366], { scale: 0.66 })}
      ${standing(seaChest, [140, 1590], { scale: 0.9, foot: 180 })}`;

const waves = (view: FeltView): string =>
  rimShape(view, view.rail * 0.5, `fill="none" stroke="#e0b56a" stroke-opacity=".75" stroke-width="7"`);

export const captainsCabinFelt: Felt = {
  name: 'captains-cabin',
  cloth: ['#6b5f3c', '#4d4329', '#2d2617'],
  rail: { tones: ['#8f5a32', '#57321a', '#27130a'], trim: '#d9a95a', polish: 0.6 },
  motif: drawMotif,
  ornament: waves,
};

export const captainsCabinRoom = furnishedRoom({
  name: 'captains-cabin',
  night: '#180d07',
  lamp: '#ffb866',
  surroundings: drawStern,
  things: drawFurniture,
});
