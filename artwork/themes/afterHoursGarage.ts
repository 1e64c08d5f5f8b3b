/*
 * Draws a garage theme twice over: a felt with hot rod flames and a tyre tread on the rail, and a
 * room with a car, a neon sign and a half open door. The flame outline is computed from a table of
 * tongues, then used at two thicknesses. The room is built from strings of SVG that are joined
 * back to front, so the order within each template decides what covers what. Furniture is drawn
 * around its own origin and then placed and scaled per view. Fills such as "down #8fa3a8 #4a5c61"
 * are shorthand and not SVG paint, so these strings cannot be used raw.
 */
import { alongRim, atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, drawWall, furnishedRoom, shine, standing } from '../lib/scenery';
import { draw, place, repeat, softShape, type Point } from '../lib/shapes';

const orange = '#f36a2c';

// The felt: flames as on the bonnet of a hot rod, inside a tyre.

interface Tongue {
  /**
   * Center of the root; the tip ends at x plus bend.
   */
  x: number;
  /**
   * Full width at the root, before the thickness is applied.
   */
  width: number;
  /**
   * Measured from y 0 although the root starts at -40, so it must exceed 40 for the tongue to
   * point up.
   */
  height: number;
  /** How far its tip bends aside. */
  bend: number;
}

/**
 * Keep these sorted by x: the outlines are chained from left to right into one shape, and a tongue
 * out of order would make the outline cross itself.
 */
const tongues: readonly Tongue[] = [
  { x: -385, width: 84, height: 230, bend: 70 },
  { x: -262, width: 96, height: 400, bend: -78 },
  { x: -132, width: 92, height: 300, bend: 84 },
  { x: 0, width: 110, height: 540, bend: -70 },
  { x: 136, width: 92, height: 320, bend: 86 },
  { x: 262, width: 96, height: 430, bend: -80 },
  { x: 385, width: 84, height: 250, bend: 60 },
];

/**
 * Points on each side of a tongue. With the tip and the hollow behind it, one tongue gives 20
 * points.
 */
const STEPS = 9;

/** From the hollow before a tongue up to its tip and down again; `thickness` 1 is the whole tongue. */
function tongueOutline({ x, width, height, bend }: Tongue, thickness: number): Point[] {
  // `way` runs from 0 at the root to 1 at the tip. The sine makes the tongue lean against its bend
  // before it follows it. For the middle one (width 110, height 540, bend -70) the root spans -55
  // to 55 at y -40, halfway up the center has moved to about +10 at y -290, and the tip lies at
  // -70, -540.
  const edge = (way: number, side: -1 | 1): Point => {
    const sway = bend * (way ** 1.5 - 0.5 * Math.sin(Math.PI * way));
    return [x + sway + side * (width / 2) * thickness * (1 - way) ** 0.75, -40 - (height - 40) * way];
  };
  const up = repeat(STEPS, (step) => edge(step / STEPS, -1));
  // The tip is added once because both sides meet there. The closing hollow has to fall before the
  // next root: the first tongue puts it at about -330, between its own edge at -343 and the next
  // one at -310.
  return [...up, edge(1, 1), ...repeat(STEPS, (step) => edge(1 - (step + 1) / STEPS, 1)), [x + width * 0.66, -12]];
}

/**
 * Thickness narrows the tongues but leaves tips, hollows and base where they are, so the thin
 * version lies inside the whole one.
 */
const flames = (thickness: number): string =>
  softShape([
    [-560, 90],
    [-560, -60],
    [-450, -12],
    ...tongues.flatMap((tongue) => tongueOutline(tongue, thickness)),
    [560, -60],
    [560, 90],
  ]);

const paintedFlames = `
  <path d="${flames(1)}" fill="down #ffc04f ${orange}@55 #b8381a" stroke="#e9eef0" stroke-width="9"
  stroke-linejoin="round"/>
  <path d="${flames(0.42)}" fill="#ffd27a" opacity=".4"/>`;

/**
 * The opacity sits on the outer group, so outline, flame and inner light fade together as one
 * painting.
 */
const drawMotif = (view: FeltView): string =>
  `<g opacity=".37">${atEnds(
    view,
    `<g transform="scale(${view.name === 'desktop' ? 0.88 : 0.8})">${paintedFlames}
    </g>`,
  )}</g>`;

/**
 * Two mirrored slabs that form an arrow towards negative x, with a groove between them: for a half
 * of 50 it runs from y -6 to 6.
 */
const treadBlock = (half: number): string =>
  `<path d="M${-half * 0.7} ${-half}H${half * 0.42}L${half * 0.1} ${-half * 0.12}H${-half * 0.98}ZM${-half * 0.98}
    ${half * 0.12}H${half * 0.1}L${half * 0.42} ${half}H${-half * 0.7}Z"/>`;

const tread = (view: FeltView): string => {
  // Centers at 0.44 of the rail with a half of 0.42 fill it from 0.02 to 0.86, which leaves room
  // for the pale line at 0.96.
  const blocks = alongRim(view, view.rail * 0.44, view.name === 'desktop' ? 112 : 92).map(({ point, turn }) =>
    place(treadBlock(view.rail * 0.42), point, { turn }),
  );
  return `${relief(`<g fill="#4a4f52">${blocks.join('')}</g>`, { edge: 3, polish: 0.1 })}
    ${rimShape(view, view.rail * 0.96, 'fill="none" stroke="#f1ede4" stroke-width="12"')}`;
};

// The room: one car, one neon sign, and the door half open.

/** Through the door: the street at night. */
function drawDoor({ width, floor, name }: RoomView): string {
  // `half` is half the door's width, and `open` is the height at which its lower edge hangs.
  const [half, open] = name === 'desktop' ? [330, floor * 0.2] : [250, floor * 0.44];
  const middle = width / 2;
  // Rows count upwards from the lower edge, and two spare ones carry the door past the top of the
  // picture. With open at 120 there are 8 slats, and the highest starts at -56.
  const slats = draw(
    Math.ceil(open / 22) + 2,
    (row) => `<rect x="${middle - half}" y="${open - row * 22 - 22}"
    width="${half * 2}" height="20" fill="down #8fa3a8 #4a5c61"/>`,
  );
  // The street comes first, so slats, posts and the orange lip cover it. The remainders scatter
  // roofs and windows without a random source. The houses are a full floor height tall and run on
  // below the floor line.
  return `<rect x="${middle - half}" y="0" width="${half * 2}" height="${floor}" fill="down #1b2c4a #35406e@50
    #a85a5c@90"/>
    ${draw(
      10,
      (index) => `<rect x="${middle - half + index * half * 0.2}" y="${floor * 0.5 - ((index * 43) % 70)}"
    width="${half * 0.19}" height="${floor}" fill="#141c2e"/>
      <rect x="${middle - half + index * half * 0.2 + 14}" y="${floor * 0.56 - ((index * 43) % 60)}" width="13"
      height="15" fill="#ffd07a"/>`,
    )}
    ${slats}<path d="M${middle - half} -20V${floor}M${middle + half} -20V${floor}" stroke="#d8dde0"
    stroke-width="15"/><rect x="${middle - half}" y="${open}" width="${half * 2}" height="9" fill="${orange}"/>`;
}

const drawWorkshop = (view: RoomView): string => {
  // The door has to follow the wall stripes, which it interrupts, and the floor has to follow the
  // door, since it hides the lower ends of the houses. The dark panel reaches 1.01 of the floor
  // height, so no gap shows at the joint.
  const { width, floor } = view;
  const bricks = draw(12, (row) => `M-40 ${row * 34}H${width + 40}`);
  return `${drawWall(view, 'down #1d4a54 #2f6b78')}<path d="${bricks}" stroke="#143840" stroke-width="4"/>
    <rect x="-40" y="${floor * 0.62}" width="${width + 80}" height="20" fill="${orange}"/>
    <rect x="-40" y="${floor * 0.62 + 28}" width="${width + 80}" height="8" fill="#d8dde0"/>
    <rect x="-40" y="${floor * 0.74}" width="${width + 80}" height="${floor * 0.27}" fill="#173c45"/>${drawDoor(view)}
    ${drawFloor(
      view,
      'down #6d7a7d #3d484b@28 #171d1f',
      `<path d="${boardSeams(view, 8)}" stroke="#f1c24b"
    stroke-opacity=".4" stroke-width="9"/>`,
    )}
    <ellipse cx="${width * 0.5}" cy="${floor + 90}" rx="${width * 0.32}" ry="70" fill="round #a85a5c/.6 #a85a5c/0"/>`;
};

/** An old coupé seen from the front, with its lamps on. */
const car = `
  <path d="M-190 -20V-70H-120V-20ZM190 -20V-70H120V-20Z" fill="#111618"/>
  <path d="M-150 -196Q-130 -290 -84 -300H84Q130 -290 150 -196Z" fill="down #3d1a10 #b5441a"/>
  <path d="M-130 -200Q-114 -276 -76 -284H76Q114 -276 130 -200Z" fill="slant #cfe6ea #4f7f8a@40 #1d3c45"/>
  <path d="M-222 -56Q-236 -176 -176 -196Q-90 -214 0 -214Q90 -214 176 -196Q236 -176 222 -56Z" fill="down #ff9a5a
  ${orange}@30 #9c3412"/>
  <path d="M-92 -206Q0 -220 92 -206L66 -130H-66Z" fill="#ffb380" opacity=".45"/>
  <path d="M-84 -136H84L68 -74H-68Z" fill="#1a2022"/>${draw(
    7,
    (index) => `<path d="M${-66 + index * 22}
  -132L${-54 + index * 18} -78" stroke="#e9eef0" stroke-width="6"/>`,
  )}
  <path d="M-234 -70H234V-42Q0 -26 -234 -42Z" fill="down #ffffff #a3b0b5@45 #59656a"/>
  ${[-148, 148]
    .map(
      (x) => `<circle cx="${x}" cy="-128" r="44" fill="#d8dde0"/>
  <circle cx="${x}" cy="-128" r="35" fill="round #ffffff #fff3c4@60 #ffd880"/>`,
    )
    .join('')}`;

const tyre = `<path d="M-96 -52Q-96 -2 0 0Q96 -2 96 -52V-20Q96 22 0 24Q-96 22 -96 -20Z" fill="#0f1315"/>
  <ellipse cy="-52" rx="96" ry="27" fill="#2b3235"/><ellipse cy="-52" rx="68" ry="18" fill="none" stroke="#e9eef0"
  stroke-width="6"/><ellipse cy="-50" rx="46" ry="12" fill="#0b0e0f"/>`;
/**
 * Stacked from the bottom up, so each tyre overlaps the one beneath. The shift of -22 brings the
 * lowest edge from 24 to 2, which sets the pile on its origin.
 */
const tyres = draw(4, (index) => place(tyre, [index % 2 ? 7 : -5, -22 - index * 50]));

/**
 * Centered on its origin, so the board can hang three sizes at one height: 180 tall here, then
 * about 176, 148 and 119.
 */
const spanner =
  '<path d="M-9 -60V60Q-24 70 -24 90L-8 80H8L24 90Q24 70 9 60V-60Q24 -70 24 -90L8 -80H-8L-24 -90Q-24 -70 -9 -60Z"/>';

/** Tools on their board, each in its outline. */
const toolBoard = `<rect x="-150" y="-130" width="300" height="260" rx="6" fill="down #d9a86a #8a6238"/>
  ${draw(
    48,
    (index) => `<circle cx="${-130 + (index % 8) * 37}" cy="${-112 + Math.floor(index / 8) * 44}" r="4"
  fill="#4a3018"/>`,
  )}
  <g fill="#e9eef0" stroke="#26363a"
  stroke-width="4">${[-110, -62, -20].map((x, index) => place(spanner, [x, -10], { scale: 0.98 - index * 0.16 })).join('')}
  <path d="M26 -90H70V-66H56V80H40V-66H26Z"/><path d="M92 -96H106V0H114V84H84V0H92Z" fill="${orange}"/></g>`;

/** A sign of bent glass: a piston with wings. */
const neonShape = `<path d="M-34 -70H34V-8H-34ZM-34 -48H34M-10 -8V52M10 -8V52"/><circle cy="70" r="21"/>
  <path d="M48 -56Q120 -86 190 -66Q160 -34 120 -34Q100 -10 48 -14M-48 -56Q-120 -86 -190 -66Q-160 -34 -120 -34Q-100 -10
  -48 -14"/>`;

const neon = (point: Point, scale: number): string => {
  // The same tube is drawn twice, wide and blurred for the glow, then narrow and pale for the hot
  // core.
  const tube = (width: number, color: string): string => `<g fill="none" stroke="${color}" stroke-width="${width}"
    stroke-linecap="round" stroke-linejoin="round">${neonShape}</g>`;
  return `${shine(point, 330 * scale, '#ff5a2c', 0.6, 0.7)}
    ${place(blurred(tube(17, '#ff5a2c'), 7) + tube(6, '#ffe3cf'), point, { scale })}`;
};

/**
 * The offsets 148 and -128 repeat the lamps in the car drawing and must change with them. With the
 * car at 660, 380 and scale 0.72, the lights fall at about 553 and 767, at height 288.
 */
const headlights = (point: Point, scale: number): string =>
  [-148, 148].map((x) => shine([point[0] + x * scale, point[1] - 128 * scale], 170 * scale, '#ffe9a8', 0.85)).join('');

const drawFurniture = ({ name }: RoomView): string => {
  // The tuple type is needed: without it the mixed array would lose which entry is the point and
  // which the scale.
  const [parked, scale]: [Point, number] = name === 'desktop' ? [[1428, 272], 0.84] : [[660, 380], 0.72];
  const coupe = `${standing(car, parked, { scale, foot: 250 })}${headlights(parked, scale)}`;
  // The neon sign comes before the car, so the car covers it where they meet. The second pile of
  // tyres exists just in the tall layout.
  return name === 'desktop'
    ? `${place(toolBoard, [186, 188], { scale: 0.64 })}${neon([800, 66], 0.62)}${coupe}
      ${standing(tyres, [150, 650], { scale: 0.9, foot: 110 })}`
    : `${neon([190, 210], 0.86)}${coupe}${standing(tyres, [70, 540], { scale: 0.8, foot: 110 })}
      ${standing(tyres, [110, 1580], { scale: 1, foot: 110 })}`;
};

export const afterHoursGarageFelt: Felt = {
  name: 'after-hours-garage',
  cloth: ['#1b5a69', '#124551', '#0a2a32'],
  rail: { tones: ['#33393c', '#1c2022', '#0c0e0f'], trim: '#d8dde0', polish: 0.1 },
  motif: drawMotif,
  ornament: tread,
};

/**
 * Shares its name with the felt, so a choice by name finds both.
 */
export const afterHoursGarageRoom = furnishedRoom({
  name: 'after-hours-garage',
  night: '#0b1214',
  lamp: '#a9d9e0',
  surroundings: drawWorkshop,
  things: drawFurniture,
});
