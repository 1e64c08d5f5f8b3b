/*
 * Draws a night train as SVG markup: a felt ringed by a railway track, and a saloon car with
 * mountains behind its windows. For the felt, drawMotif lays the track and the winged wheels on
 * the cloth, and inlay decorates the rail, both following the rim through alongRim and rimShape.
 * For the room, drawCar paints the wall, cuts the night scene to the window panes, and then adds
 * curtains, panels and floor. Many shapes are drawn as one half around x 0 and completed by
 * mirrored.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { relief } from '../lib/light';
import { onFloor, type RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, polygon, type Point } from '../lib/shapes';

const [brass, wine] = ['#dcb56a', '#8c2f2a'];

// The felt: a line that runs round the table and comes home, and the company's winged wheel.

const track = (view: FeltView): string => {
  // Measured from the table's edge, so the track lies on the cloth. A sleeper reaches 38 to either
  // side of this line, which leaves 20 between its end and the rail.
  const inset = view.rail + 58;
  const sleepers = alongRim(view, inset, view.name === 'desktop' ? 118 : 88).map(({ point, turn }) =>
    place('<rect x="-8" y="-38" width="16" height="76" rx="3"/>', point, { turn }),
  );
  // The sleepers go first so that the two brass lines run over them. Those lie 19 either side of
  // the middle, the same distance all the way round.
  return `<g fill="#7a5a36">${sleepers.join('')}</g>
    ${[-19, 19]
      .map((away) => rimShape(view, inset + away, `fill="none" stroke="${brass}" stroke-width="8"`))
      .join('')}`;
};

const feather = (index: number): string => {
  // Feathers shorten from 204 at the top to 84 for the fifth. From an eighth one on, the length
  // would be negative and the feather would point into the wheel.
  const length = 204 - index * 30;
  const y = -52 + index * 26;
  return `<path d="M66 ${y}Q${66 + length * 0.6} ${y - 34} ${66 + length} ${y - 30 + index * 5}
    Q${66 + length * 0.84} ${y + 12} 62 ${y + 18}Z"/>`;
};

const wing = draw(5, feather);

/**
 * The angle step 1.2566 is a fifth of a circle in radians, and taking off 1.57 starts the first
 * spoke at the top. Spokes run from 22 to 66, just inside the strokes of hub and rim, which end at
 * 23 and begin at 64.5, so no gap opens at either end.
 */
const wingedWheel = `<g fill="${brass}">${wing}${mirrored(wing)}</g><g fill="none" stroke="${brass}">
  <circle r="72" stroke-width="15"/><circle r="18" stroke-width="10"/>
  <path d="${draw(
    5,
    (index) =>
      `M0 0m${(Math.cos(index * 1.2566 - 1.57) * 22).toFixed(1)} ${(Math.sin(index * 1.2566 - 1.57) * 22).toFixed(1)}
      L${(Math.cos(index * 1.2566 - 1.57) * 66).toFixed(1)} ${(Math.sin(index * 1.2566 - 1.57) * 66).toFixed(1)}`,
  )}"
      stroke-width="10"/></g>
  <path d="M-16 -84L-26 -122L-10 -108L0 -130L10 -108L26 -122L16 -84Z" fill="${brass}"/>`;

const drawMotif = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 0.78 : 0.84;
  // On the desktop a wheel left of x 1000 moves 40 to the right and any other moves 40 to the
  // left. The other layout keeps x as it comes.
  return `<g opacity=".42">${track(view)}</g><g opacity=".46">
    ${besideBoard(view)
      .map(([x, y]) => place(wingedWheel, [view.name === 'desktop' ? x + (x < 1000 ? 40 : -40) : x, y + 10], { scale }))
      .join('')}</g>`;
};

/** Mahogany with an inlay of brass. */
const inlay = (view: FeltView): string => {
  // 0.46 is midway between the brass lines at 0.24 and 0.68: on a rail 100 wide the diamonds are
  // centred at 46, between lines at 24 and 68.
  const diamonds = alongRim(view, view.rail * 0.46, 44).map(({ point, turn }) =>
    place('<path d="M-22 0L0 -9L22 0L0 9Z"/>', point, { turn }),
  );
  const line = (share: number): string =>
    rimShape(view, view.rail * share, `fill="none" stroke="${brass}" stroke-width="4"`);
  return `${line(0.24)}${line(0.68)}<g fill="${brass}">${relief(diamonds.join(''), { edge: 2, polish: 0.4 })}</g>`;
};

// The room: a saloon car somewhere in the mountains, after dinner.

const peaks: readonly Point[] = [
  [0, 0.62],
  [0.1, 0.42],
  [0.19, 0.56],
  [0.3, 0.3],
  [0.42, 0.54],
  [0.52, 0.36],
  [0.64, 0.58],
  [0.76, 0.28],
  [0.88, 0.52],
  [1, 0.4],
];

function drawNight({ width, floor, name }: RoomView): string {
  // The waterline has to lie no higher than the lowest peak, which is at 0.62 of the floor height,
  // or that peak would sink below it.
  const shore = floor * (name === 'desktop' ? 0.66 : 0.62);
  // The join puts an L between points only; the path that uses the ridge adds the ones before and
  // after it.
  const ridge = peaks.map(([x, y]) => `${x * width} ${y * floor}`).join('L');
  const moon: Point = [width * (name === 'desktop' ? 0.44 : 0.58), floor * 0.2];
  // The lake is painted over the foot of the mountains, and the moon's reflection takes its x from
  // the moon, so the two move together. The firs stand at 33 equal steps, which puts one on either
  // edge. Their heights vary by a remainder: index 2 gives 8, so its tip is 34 above the shore and
  // its foot 12 below.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #101c3a #34507d@60 #7f9ab8"/>
    ${shine(moon, 200, '#dfeaff', 0.6)}<circle cx="${moon[0]}" cy="${moon[1]}" r="30" fill="#f7fbff"/>
    <path d="M-40 ${shore}L${ridge}L${width + 40} ${shore}Z" fill="down #6f8cb0 #2c4468"/>
    <rect x="-40" y="${shore - 4}" width="${width + 80}" height="${floor}" fill="down #54749a #1d3150"/>
    <path d="M${moon[0] - 40} ${shore + 12}h80M${moon[0] - 26} ${shore + 28}h56M${moon[0] - 34} ${shore + 46}h70"
      stroke="#eaf2ff" stroke-width="5"/>
    ${draw(
      34,
      (index) => `<path d="M${index * (width / 33)} ${shore + 12}l-14 0
      L${index * (width / 33)} ${shore - 26 - ((index * 17) % 26)}l14 ${38 + ((index * 17) % 26)}Z"
      fill="#14263c"/>`,
    )}`;
}

function drawCar(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  const places = isWide ? [0.14, 0.38, 0.62, 0.86] : [0.2, 0.64];
  // Half the width of a window, its upper edge and its lower edge. Panes, curtains and frames all
  // build on these three, which keeps them in line.
  const [half, top, sill] = [isWide ? 138 : 132, floor * (isWide ? 0.05 : 0.14), floor * 0.78];
  const panes = places
    .map((share) => `<rect x="${width * share - half}" y="${top}" width="${half * 2}" height="${sill - top}" rx="26"/>`)
    .join('');
  // The curtain is drawn around x 0 so that mirrored can supply its partner, and place then moves
  // the pair to the window. Heights are already those of the room, hence the 0 for y.
  const dressed = places.map((share) => {
    const curtain = `<path d="M${-half} ${top - 8}H${-half * 0.5}
      Q${-half * 0.56} ${sill * 0.6} ${-half * 0.94} ${sill * 0.72}V${sill}H${-half}Z"
      fill="across #5a1c1a #b5453c@50 #7a2824"/><path d="M${-half} ${sill * 0.7}L${-half * 0.78} ${sill * 0.72}"
      stroke="${brass}" stroke-width="9"/>`;
    return place(
      `${curtain}${mirrored(curtain)}<rect x="${-half}" y="${top}" width="${half * 2}" height="${sill - top}"
      rx="26" fill="none" stroke="${brass}" stroke-width="7"/>`,
      [width * share, 0],
    );
  });
  // Panels repeat every 130 units and are 108 wide. The extra one carries the row past the right
  // edge: at a width of 1000 there are nine, the last starting at 990.
  const panels = draw(
    Math.ceil(width / 130) + 1,
    (index) =>
      `<rect x="${index * 130 - 50}" y="${floor * 0.84}" width="108" height="${floor * 0.12}" rx="5" fill="none"
      stroke="#c98a4e" stroke-opacity=".7" stroke-width="5"/>`,
  );
  // The corners go along one end and back along the other. In any other order the outline would
  // cross itself.
  const strip = (from: number, to: number): string =>
    polygon([onFloor(view, from, 1), onFloor(view, to, 1), onFloor(view, to, 0), onFloor(view, from, 0)]);
  const reach = isWide ? 1 : 1.5;
  // Three strips from wide to narrow: the red carpet, a brass line near each border, and the dark
  // middle, which stops at 0.88 and leaves the brass at 0.92 free.
  const runner = `<path d="${strip(-1.02 * reach, 1.02 * reach)}" fill="#7a2a2a"/>
    <path d="${strip(-0.96 * reach, -0.92 * reach)}${strip(0.92 * reach, 0.96 * reach)}" fill="${brass}" opacity=".7"/>
    <path d="${strip(-0.88 * reach, 0.88 * reach)}" fill="#5a1c20"/>`;
  // The night covers the full width but shows only inside the panes; the frames are painted
  // afterwards, over the cut edges. The id "panes" must be unique in the finished document, since
  // the clip finds its shape by that name.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #4a2415 #7a4226@60 #4f2818"/>
    <clipPath id="panes">${panes}</clipPath><g clip-path="url(#panes)">${drawNight(view)}</g>${dressed.join('')}
    ${panels}
    <rect x="-40" y="${floor - 6}" width="${width + 80}" height="12" fill="${brass}"/>
    ${drawFloor(view, 'down #6d4026 #47291a@26 #1c100c', runner)}`;
}

/** A wing chair in green velvet; it looks to the right. */
const chair = `
  <path d="M-96 -20V0M96 -20V0" stroke="#2a140c" stroke-width="17"/>
  <path d="M-130 -24V-330Q-130 -410 -64 -410Q-4 -410 -8 -330L0 -170H120Q140 -168 140 -140V-24Z"
    fill="slant #4f8a6a #2b5d47@40 #143024"/>
  <path d="M-20 -206H108Q126 -206 126 -186V-130H-20Z" fill="down #6fa884 #2f664e"/>
  <path d="M-100 -392Q-40 -420 -18 -372L-22 -324Q-70 -350 -118 -326Z" fill="#f3ead8" opacity=".9"/>
  ${draw(
    6,
    (index) => `<circle cx="${-90 + (index % 2) * 46}" cy="${-290 + Math.floor(index / 2) * 56}" r="6"
    fill="#0f261c"/>`,
  )}<path d="M-130 -30H140" stroke="${brass}" stroke-width="7"/>`;

/** Luggage for a long journey. */
const suitcases = `
  <rect x="-150" y="-112" width="300" height="112" rx="14" fill="across #5a3018 #b5743c@36 #5f341a"/>
  <path d="M-90 -112V0M90 -112V0" stroke="#3a1c0e" stroke-width="17"/>
  <rect x="-24" y="-70" width="48" height="30" rx="5" fill="${brass}"/>
  <rect x="-122" y="-206" width="236" height="92" rx="12" fill="across #143024 #3a7a5c@36 #183a2c"/>
  <path d="M-122 -160H114" stroke="${brass}" stroke-width="6"/><path d="M-34 -206Q-34 -230 -4 -230T26 -206" fill="none"
    stroke="#3a1c0e" stroke-width="11"/>
  <rect x="-96" y="-190" width="46" height="30" fill="#f3ead8" transform="rotate(-8 -70 -176)"/>
  <circle cx="72" cy="-144" r="18" fill="${wine}"/><ellipse cx="0" cy="-240" rx="80" ry="13" fill="#2a2422"/>
  <path d="M-48 -242Q-52 -296 -26 -300Q0 -290 26 -300Q52 -296 48 -242Z" fill="across #2a2422 #5d534d@40 #2a2422"/>
  <path d="M-49 -252H49" stroke="${wine}" stroke-width="13"/>`;

const wallLamp = `<path d="M0 60Q0 20 0 0" stroke="${brass}" stroke-width="9"/>
  <path d="M-14 60H14V76H-14Z" fill="${brass}"/><path d="M-24 -62H24L48 4H-48Z" fill="down #fff0c8 #ffc56a"/>
  <path d="M-48 4H48" stroke="${wine}" stroke-width="7"/>`;
/**
 * The glow sits 20 above the lamp's origin, inside the shade. Its radius follows the scale, so
 * 0.86 gives 215, but the 20 does not.
 */
const litLamp = (point: Point, scale: number): string =>
  place(wallLamp, point, { scale }) + shine([point[0], point[1] - 20], 250 * scale, '#ffc06a', 0.6);

/**
 * Positions are fixed for each layout. The narrow one has a second chair, mirrored so that the two
 * face each other.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${[416, 800, 1184].map((x) => litLamp([x, 84], 0.86)).join('')}
      ${standing(chair, [186, 560], { scale: 0.92, foot: 140 })}
      ${standing(suitcases, [1448, 610], { scale: 0.92, foot: 170 })}`
    : `${litLamp([344, 176], 0.86)}${standing(chair, [80, 500], { scale: 0.7, foot: 140 })}
      ${standing(mirrored(chair), [740, 500], { scale: 0.7, foot: 140 })}
      ${standing(suitcases, [160, 1590], { scale: 0.86, foot: 170 })}`;

export const sleeperExpressFelt: Felt = {
  name: 'sleeper-express',
  cloth: ['#2a5a45', '#183a2c', '#0c211a'],
  rail: { tones: ['#8a4a2c', '#5a2a18', '#2c130b'], trim: brass, polish: 0.6 },
  motif: drawMotif,
  ornament: inlay,
  quality: 48,
};

export const sleeperExpressRoom = furnishedRoom({
  name: 'sleeper-express',
  night: '#180c08',
  lamp: '#ffb870',
  surroundings: drawCar,
  things: drawFurniture,
});
