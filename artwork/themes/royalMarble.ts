/*
 * Paints a dark marble felt and a columned hall as SVG markup. The room is a plain record with its
 * own paint function, which joins floor, hall and corner shade in that order. Gradients come in
 * two parts, a definition and a fill that refers to it, and both have to end up in the markup.
 * Chance enters only in the veins, from a fixed seed.
 */
import { besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { grow } from '../lib/growth';
import { blurred, glow, gradient, relief } from '../lib/light';
import { onFloor, type Room, type RoomView } from '../lib/room';
import { shadeCorners } from '../lib/scenery';
import { draw, place, polygon, softLine, tapered, type Point } from '../lib/shapes';
import { seededRandom } from '../sounds/signal';

/**
 * Serves as the room's night colour and as the tone of the shaded corners, so the two stay alike.
 */
const night = '#0a0b0f';
const gold = '#e1cb91';

/** Veins of another stone: a breath of colour around each, and a fine line in it. */
function veins({ width, height }: FeltView): string {
  // The source is made anew on each call, so a view gets the same veins every time. All six limbs
  // draw from it in turn; an extra draw in one changes those after it.
  const random = seededRandom('royal');
  // Even veins start in the top 30 percent and odd ones just below the bottom edge, heading the
  // other way. Starts run from -0.2 to 0.8 of the width.
  const limbs = Array.from({ length: 6 }, (_vein, index) =>
    grow({
      from: [width * (index / 5 - 0.2), index % 2 ? height * 1.02 : height * 0.3 * random()],
      heading: index % 2 ? -24 : 20,
      length: width * 0.5,
      width: 6,
      bend: 20,
      spread: 26,
      forks: 0.22,
      orders: 1,
      joints: 12,
      random,
    }),
  ).flat();
  const broad = limbs.map(({ points }) => softLine(points)).join('');
  const fine = limbs.map(({ points, widths }) => tapered(points, ...widths)).join('');
  // The same limbs are drawn twice: wide and blurred for the haze, then tapered and sharp on top.
  return `<g opacity=".3">${blurred(`<path d="${broad}" fill="none" stroke="#b9b4ae" stroke-width="44"/>`, 26)}</g>
    <path d="${fine}" fill="#d6cdb9" opacity=".5"/>`;
}

/** A crown of five points over a band, with pearls. */
const crown = `<path d="M-100 0L-128 -96L-66 -48L-46 -122L0 -58L46 -122L66 -48L128 -96L100 0Z"/>
  <path d="M-102 14H102V34H-102Z"/>
  <circle cx="-128" cy="-106" r="13"/><circle cx="-46" cy="-134" r="13"/><circle cx="46" cy="-134" r="13"/>
  <circle cx="128" cy="-106" r="13"/>`;

const leaf = 'M0 0C-20 -16 -20 -44 0 -66C20 -44 20 -16 0 0Z';

/** A branch of laurel that bends around the crown. */
const laurel = draw(9, (index) => {
  // Nine steps from 0.42 to 2.02 radians. The first pair of leaves sits near (84, 127), below the
  // crown, and the last near (185, -149), so the branch climbs the right side. The left one is
  // this branch mirrored in the crest.
  const angle = 0.42 + index * 0.2;
  const [x, y] = [205 * Math.sin(angle), 205 * Math.cos(angle) - 60];
  // Turns the leaves along with the curve, from about 66 degrees to -26. The two at each place
  // then open by 28 and -40 around it.
  const turn = 90 - (angle * 180) / Math.PI;
  return (
    place(`<path d="${leaf}"/>`, [x, y], { turn: turn + 28, scale: 0.92 - index * 0.03 }) +
    place(`<path d="${leaf}"/>`, [x, y], { turn: turn - 40, scale: 0.78 - index * 0.03 })
  );
});

export const royalMarbleFelt: Felt = {
  name: 'royal-marble',
  cloth: ['#2c2e36', '#191b21', '#0d0e12'],
  rail: { tones: ['#f1e7d2', '#cfc2a8', '#8f8470'], trim: '#d9b866', trimWidth: 14, polish: 0.5 },
  calm: 0.8,
  motif: (view) => {
    // Crown and both branches go through relief as one group, and the finished crest is then set
    // at each end.
    const crest = relief(`<g fill="#8f7843">${crown}${laurel}<g transform="scale(-1 1)">${laurel}</g></g>`, {
      edge: 2.5,
      polish: 0.4,
    });
    const scale = view.name === 'desktop' ? 0.84 : 0.72;
    return `${veins(view)}
      ${rimShape(view, view.rail + 46, `fill="none" stroke="${gold}" stroke-width="4" stroke-opacity=".55"`)}
      <g opacity=".85">${besideBoard(view)
        .map((end) => place(crest, end, { scale }))
        .join('')}</g>`;
  },
};

/** A fluted column of pale stone, lit from the middle of the hall. */
function column(x: number, width: number, foot: number, isLeft: boolean): string {
  // The near edge faces the middle of the hall. For a left column at x 0 and 94 wide the light
  // runs from 0 to 94 and is brightest at about 80.
  const [near, far] = isLeft ? [x + width, x] : [x, x + width];
  const stone = gradient(
    [far, 0],
    [near, 0],
    [
      [0, '#3d3932'],
      [0.55, '#a89c84'],
      [0.85, '#e9dfc8'],
      [1, '#b8ab92'],
    ],
  );
  // The 0.7 and 5.4 centre the five grooves: at 94 wide the outer ones lie at 12 and 82. They end
  // at foot - 34, under the gold band that is drawn later.
  const flutes = draw(5, (index) => `M${(x + ((index + 0.7) * width) / 5.4).toFixed(0)} 0V${foot - 34}`);
  return `${stone.definition}<rect x="${x}" width="${width}" height="${foot - 20}" fill="${stone.fill}"/>
    <path d="${flutes}" stroke="#3a342a" stroke-width="${width / 22}" opacity=".35"/>
    <rect x="${x - width * 0.14}" y="${foot - 40}" width="${width * 1.28}" height="14" rx="5" fill="#c9a85c"/>
    <rect x="${x - width * 0.2}" y="${foot - 26}" width="${width * 1.4}" height="32" rx="4" fill="${stone.fill}"/>`;
}

function paintHall(view: RoomView): string {
  const { width, floor } = view;
  const wide = view.name === 'desktop';
  const drape = draw(24, (index) => {
    const step = width / 24;
    // The gradient runs between points in the picture, not within the rectangle, so each fold
    // needs its own. The rectangles are 1 wider than the step to hide hairlines between them.
    const fold = gradient(
      [index * step, 0],
      [(index + 1) * step, 0],
      [
        [0, '#0d0f16'],
        [0.45, '#2b2f40'],
        [1, '#0d0f16'],
      ],
    );
    return `${fold.definition}<rect x="${(index * step).toFixed(1)}" width="${(step + 1).toFixed(1)}" height="${floor}" fill="${fold.fill}"/>`;
  });
  const places = wide ? [0.03, 0.2, 0.74, 0.91] : [0.02, 0.84];
  const columns = places
    .map((share) => column(width * share, wide ? 94 : 110, floor + (wide ? 10 : 14), share < 0.5))
    .join('');
  return `${drape}${glow([width / 2, 0], width * 0.4, floor * 1.1, { color: '#ffdf9e', opacity: 0.5, blend: 'screen' })}
    ${chandelier([width / 2, floor * 0.26], wide ? 1 : 1.1)}${columns}`;
}

function chandelier([x, y]: Point, size: number): string {
  const arms = [-150, -90, -30, 30, 90, 150]
    .map((reach) => {
      // Outer arms end higher: a reach of 150 gives 30, which raises the tip by 9, against 1.8 for
      // a reach of 30. Candle and flame use the same term and stay on their arm.
      const lift = Math.abs(reach) / 5;
      return `<path fill="none" stroke="#b8924a" stroke-width="6" d="M0 46Q${reach * 0.7} 70 ${reach} ${10 - lift * 0.3}"/>
        <path fill="#fff3d0" d="M${reach - 6} ${8 - lift * 0.3}V${-28 - lift * 0.3}H${reach + 6}V${8 - lift * 0.3}Z"/>
        <ellipse cx="${reach}" cy="${-38 - lift * 0.3}" rx="6" ry="12" fill="#ffd27a"/>`;
    })
    .join('');
  // The glow lies outside place, so it has to multiply its radii by the size itself.
  return (
    glow([x, y - 20], 320 * size, 150 * size, { color: '#ffd88a', opacity: 0.8, blend: 'screen' }) +
    place(
      `<path stroke="#b8924a" stroke-width="6" d="M0 -300V60"/>${arms}<circle cy="58" r="13" fill="#d9b866"/>`,
      [x, y],
      { scale: size },
    )
  );
}

/** Black and pale slabs, polished so that the lamps stand in them. */
function paintFloor(view: RoomView): string {
  const { width, height, floor } = view;
  const rows = view.name === 'desktop' ? 12 : 26;
  const slabs = draw(rows * 18, (index) => {
    const [row, column] = [Math.floor(index / 18), index % 18];
    // Half of the cells return nothing, and there the dark ground shows as the black slabs.
    if ((row + column) % 2) return '';
    const [near, far] = [row / rows, (row + 1) / rows];
    const [left, right] = [(column - 9) / 2.6, (column - 8) / 2.6];
    return polygon([
      onFloor(view, left, near),
      onFloor(view, right, near),
      onFloor(view, right, far),
      onFloor(view, left, far),
    ]);
  });
  // One gradient covers the pale slabs together, so they darken from the back wall towards the
  // viewer.
  const pale = gradient(
    [0, floor],
    [0, height],
    [
      [0, '#a3967c'],
      [0.3, '#5f5848'],
      [1, '#353129'],
    ],
  );
  return `${pale.definition}<rect y="${floor}" width="${width}" height="${height - floor}" fill="#131419"/>
    <path d="${slabs}" fill="${pale.fill}"/>
    ${glow([width / 2, floor], width * 0.5, height * 0.2, { color: '#ffdf9e', opacity: 0.4, blend: 'screen' })}`;
}

export const royalMarbleRoom: Room = {
  name: 'royal-marble',
  night: night,
  calm: 0.5,
  // The hall must follow the floor because the column bases reach below the floor line. The slight
  // blur is on the hall alone, and the slabs stay sharp.
  paint: (view) => paintFloor(view) + blurred(paintHall(view), 1.4) + shadeCorners(view, night),
};
