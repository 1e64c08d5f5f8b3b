/*
 * Draws a theme of compass roses, rope and a trading hall above a harbour as strings of SVG. The
 * felt puts a rose at either end and lays short strands along the rim. The room is painted from
 * back to front: sky, water and ships, then the posts of the hall, panelling and floor, and last
 * the furniture. Rose, flags, board and anchor are constants made as the module loads, while flag
 * line, lamps and scenery are worked out from points or the view.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, furnishedRoom, hangingLine, shine, standing } from '../lib/scenery';
import { around, at, draw, place, polygon, polyline, repeat, type Point } from '../lib/shapes';

/**
 * Used in constants further down while the module loads, so it must stay above them.
 */
const cream = '#f1e3c4';

// The felt: a compass rose at each end, and a rope around the cloth.

/** One ray of the rose: half in light, half in shade. */
function ray(index: number, length: number, waist: number): string {
  // Taking off a quarter turn makes index 0 point straight up, not to the right.
  const tip = around([0, 0], index / 16 - 0.25, length);
  // The waist lies half a step, 1/32 of a turn, to either side. Both triangles share the line from
  // centre to tip, which becomes the ridge between light and shade.
  const side = (turn: number): Point => around([0, 0], index / 16 - 0.25 + turn, waist);
  return `<path d="${polygon([[0, 0], side(-1 / 32), tip])}" fill="${cream}"/>
    <path d="${polygon([[0, 0], side(1 / 32), tip])}" fill="#5f93b8"/>`;
}

/**
 * Draws the rays whose index leaves the remainder kind when divided by step: 1 of 2 gives the
 * eight odd ones, 2 of 4 gives 2, 6, 10 and 14. The kind must be smaller than the step, or nothing
 * is drawn.
 */
const rays = (kind: number, step: number, length: number, waist: number): string =>
  draw(16, (index) => (index % step === kind ? ray(index, length, waist) : ''));

/**
 * The dashes close without a seam: a radius of 262 gives a circumference of about 1646, which is
 * 24 pairs of 34.3 and 34.3. A new radius needs a new dash length. The longest rays come last and
 * lie over the shorter ones.
 */
const compassRose = `
  <g fill="none" stroke="${cream}"><circle r="300" stroke-width="5"/><circle r="222" stroke-width="11"/>
    <circle r="262" stroke-width="26" stroke-dasharray="34.3 34.3" stroke-opacity=".5"/></g>
  ${rays(1, 2, 205, 74)}${rays(2, 4, 262, 84)}${rays(0, 4, 338, 96)}
  <circle r="34" fill="#12365a" stroke="${cream}" stroke-width="8"/>`;

const drawMotif = (view: FeltView): string => {
  const [first, second] = besideBoard(view);
  const scale = view.name === 'desktop' ? 0.92 : 0.78;
  // The opacity sits on the group, so the rose fades as a whole and its overlapping rays don't
  // show through each other.
  return `<g opacity=".4">${place(compassRose, first, { scale })}${place(compassRose, second, { scale })}</g>`;
};

const strand = '<path d="M-17 13Q-5 -16 17 -13Q5 16 -17 13Z" fill="down #fff3d6 #c9ae7c@50 #6d5532"/>';

const rope = (view: FeltView): string =>
  alongRim(view, view.rail + 2, view.name === 'desktop' ? 186 : 150)
    .map(({ point, turn }) => place(strand, point, { turn }))
    .join('');

// The room: a trading floor above the quay, at nightfall.

/** Lamps on the quay and their light on the water. */
const quayLights = (width: number, horizon: number): string =>
  draw(22, (index) => {
    // Spreads the lamps without randomness: index 0 falls at 0.1 of the width, index 1 at 0.718,
    // index 2 at 0.336.
    const x = ((index * 0.618 + 0.1) % 1) * width;
    return `<circle cx="${x}" cy="${horizon - 6}" r="6" fill="#ffd890"/>
      <rect x="${x - 4}" y="${horizon + 8}" width="8" height="${34 + (index % 4) * 16}" fill="down #ffce7d/.8
      #ffce7d/0"/>`;
  });

const crane = `<path d="M-34 0L-12 -150H14L34 0M-24 -60L24 -60M-20 -100H18" stroke="#0b1d31" stroke-width="10"
  fill="none"/>
  <path d="M-70 -158L190 -238L196 -222L-60 -136Z" fill="#0b1d31"/><path d="M180 -232V-96M0 -150L10 -230L180 -232"
  stroke="#0b1d31" stroke-width="5" fill="none"/>`;

/**
 * Hull, masts and rigging share one colour, so their overlaps merge into a silhouette. The hull
 * reaches 12 below its origin and so dips under the line it is placed on.
 */
const ship = `<path d="M-170 -34H170L138 12H-140Z" fill="#0b1d31"/>
  <path d="M-90 -34V-210M10 -34V-246M100 -34V-196M-90 -200L-170 -34M10 -240L-90 -34M10 -240L100 -34M100 -190L170
  -40M-130 -150H-50M-40 -190H60M60 -150H140" stroke="#0b1d31" stroke-width="5" fill="none"/>`;

const lighthouse = `<path d="M-22 0L-14 -170H14L22 0Z" fill="#f4e8cf"/>
  <path d="M-20 -44H20L18 -84H-18Z" fill="#b8473a"/><path d="M-16 -124H16L15 -150H-15Z" fill="#b8473a"/>
  <rect x="-13" y="-196" width="26" height="28" fill="#fff4c4"/><path d="M-20 -194L0 -222L20 -194Z" fill="#20303f"/>`;

function drawHarbour({ width, floor, name }: RoomView): string {
  const horizon = floor * (name === 'desktop' ? 0.42 : 0.6);
  // The middle of the lamp room, which spans -196 to -168 in the lighthouse drawing, times the
  // 0.62 at which the lighthouse is placed below. Change that scale in both places, or the beam
  // starts beside the lamp.
  const beacon: Point = [width * 0.5, horizon - 182 * 0.62];
  const beam = `<path d="M${at(beacon)}L${width + 60} ${horizon * 0.1}V${horizon * 0.62}Z" fill="across #fff0b8/.6
    #fff0b8/0"/>`;
  // The sky runs 2 past the horizon and the water is painted over it, so no seam shows. The beam
  // comes before the lighthouse, which covers its starting point.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${horizon + 42}" fill="down #16324f #3c6c8f@55
    #f0a868@96 #ffd095"/>
    <rect x="-40" y="${horizon}" width="${width + 80}" height="${floor}" fill="down #a98a74 #2d5a7d@30 #12304c"/>
    ${quayLights(width, horizon)}${beam}${place(lighthouse, [width * 0.5, horizon], { scale: 0.62 })}
    ${place(ship, [width * 0.37, horizon + 4], { scale: 0.5 })}${place(crane, [width * 0.62, horizon], { scale: 0.6 })}
    ${place(crane, [width * 0.86, horizon], { scale: 0.56 })}
    ${place(ship, [width * 0.16, horizon + 8], { scale: 0.55 })}`;
}

function drawHall(view: RoomView): string {
  const { width, height, floor, name } = view;
  const bay = name === 'desktop' ? 250 : 205;
  const posts = draw(Math.ceil(width / bay) + 1, (index) => {
    // Centres the row on the hall and lets it reach both edges. With width 1100 and bay 250 there
    // are six posts, from -75 to 1175. Each brings a thin bar half a bay to its right.
    const x = width / 2 + (index - Math.ceil(width / bay) / 2) * bay;
    return `<rect x="${x - 13}" y="-40" width="26" height="${floor + 40}" fill="across #1c120c #6d4a2e@40 #20140d"/>
      <path d="M${x + bay / 2} -40V${floor}" stroke="#2a1b12" stroke-width="7"/>`;
  });
  // The harbour comes first, so the posts stand before it. The panelling runs 6 below the floor
  // line and is covered there by the floor.
  return `${drawHarbour(view)}${posts}
    <rect x="-40" y="${floor * 0.8}" width="${width + 80}" height="${floor * 0.2 + 6}" fill="down #7c5535 #3a2517"/>
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #5a4331 #35271e@30 #1a1613"/>
    <path d="${boardSeams(view, 26)}" stroke="#120d0a" stroke-opacity=".6" stroke-width="5" fill="none"/>`;
}

/**
 * Each flag is 46 by 40 with its origin at the upper left corner, the point by which flagLine
 * hangs it.
 */
const flags: readonly string[] = [
  `<rect width="46" height="40" fill="#f0c24b"/><rect width="23" height="40" fill="#2b5f9a"/>`,
  `<rect width="46" height="40" fill="${cream}"/><rect x="12" y="10" width="22" height="20" fill="#b8473a"/>`,
  `<rect width="46" height="40" fill="#b8473a"/><path d="M0 0L46 40M46 0L0 40" stroke="${cream}" stroke-width="9"/>`,
  `<rect width="46" height="40" fill="#2b5f9a"/><rect y="13" width="46" height="14" fill="${cream}"/>`,
  `<rect width="46" height="40" fill="${cream}"/><path d="M0 0H46L0 40Z" fill="#2b5f9a"/>`,
];

/** Signal flags on a line that sags between two points. */
function flagLine(from: Point, to: Point, sag: number, count: number): string {
  const pointAt = hangingLine(from, to, sag);
  const hung = draw(count, (index) => {
    // Follows the sag: the first flag tilts by 13 degrees down the falling side, the middle ones
    // hang nearly straight, and the last of eleven tilts by about -10.6.
    const turn = (0.5 - index / count) * 26;
    // Flags repeat after the fifth. The quarter step moves the first one in from the line's end,
    // since a flag extends to the right of its point.
    return place(flags[index % flags.length]!, pointAt((index + 0.25) / count), { scale: 1.1, turn });
  });
  // Uses the same pointAt as the flags, so they stay on the rope. Twenty-five points give both
  // ends, 0 and 1, and 24 straight pieces between.
  return `<path d="${polyline(repeat(25, (step) => pointAt(step / 24)))}" stroke="#20140d"
    stroke-width="4" fill="none"/>${hung}`;
}

/** The board on which prices are chalked, under a clock. */
const priceBoard = `
  <rect x="-150" y="-400" width="300" height="330" rx="6" fill="#5a3b24"/>
  <rect x="-134" y="-384" width="268" height="298" fill="slant #2a4238 #16261f"/>
  ${draw(
    7,
    (row) => `<path d="M-114 ${-352 + row * 38}h${66 + ((row * 23) % 40)}M20
  ${-352 + row * 38}h${34 + ((row * 17) % 26)}M92 ${-352 + row * 38}h26" stroke="${cream}" stroke-opacity=".75"
  stroke-width="8" stroke-dasharray="${row % 2 ? '22 7' : '13 6'}"/>`,
  )}
  <path d="M-120 -70L-150 0M120 -70L150 0" stroke="#3a2517" stroke-width="16"/>`;

/** An old anchor that leans on the wall. */
const anchor = `<g transform="rotate(-9)" fill="none" stroke-linecap="round" stroke-linejoin="round">
  <path d="M-150 -128Q-122 -22 0 -14Q122 -22 150 -128M0 -14V-372" stroke="#0d1a27" stroke-width="40"/>
  <path d="M-150 -128Q-122 -22 0 -14Q122 -22 150 -128M0 -14V-372" stroke="#47637a" stroke-width="27"/>
  <path d="M-12 -30V-366" stroke="#9db8cb" stroke-width="6"/>
  <path d="M-186 -112L-150 -176L-110 -116ZM186 -112L150 -176L110 -116Z" fill="#47637a" stroke="#0d1a27"
  stroke-width="7"/>
  <path d="M-104 -316H104" stroke="#0d1a27" stroke-width="32"/>
  <path d="M-104 -316H104" stroke="#8a5c36" stroke-width="21"/>
  <circle cy="-414" r="36" stroke="#47637a" stroke-width="15"/>
  <path d="M26 -440Q120 -420 70 -300Q30 -220 110 -180" stroke="#d9bd88" stroke-width="15"/></g>`;

const pendant = `<path d="M0 -300V-40" stroke="#14100d" stroke-width="5"/>
  <path d="M-74 22Q-66 -38 0 -46Q66 -38 74 22Z" fill="across #1d4a45 #4c9188@38 #12302d"/>
  <ellipse cy="22" rx="74" ry="13" fill="#ffe7ad"/>`;

/**
 * The light is centred 40 * scale below the point, just under the shade's mouth at 22, and so
 * seems to fall out of it.
 */
const litPendant = (point: Point, scale: number): string =>
  `${place(pendant, point, { scale })}${shine([point[0], point[1] + 40 * scale], 260 * scale, '#ffbf6a', 0.6)}`;

/**
 * The cable reaches 300 * scale above its point: at y 220 and scale 0.85 it ends at -35, still out
 * of sight. Lower a lamp further, and the cable needs more length.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${flagLine([470, -12], [1130, -12], 44, 11)}${standing(priceBoard, [1460, 470], { scale: 0.98, foot: 160 })}
      ${litPendant([1290, 44], 0.8)}
      ${standing(anchor, [158, 640], { scale: 0.98, foot: 130 })}`
    : `${flagLine([-20, 110], [830, 90], 60, 12)}${standing(anchor, [130, 1600], { scale: 0.86, foot: 130 })}
      ${standing(priceBoard, [720, 500], { scale: 0.66, foot: 160 })}
      ${litPendant([110, 220], 0.85)}${standing(anchor, [80, 530], { scale: 0.66, foot: 130 })}`;

export const harbourExchangeFelt: Felt = {
  name: 'harbour-exchange',
  cloth: ['#1d4d7c', '#143a61', '#0c2540'],
  rail: { tones: ['#7d4a2c', '#4a2917', '#22130b'], trim: '#c9ae7c', polish: 0.45 },
  motif: drawMotif,
  ornament: rope,
  quality: 50,
};

/**
 * The lamp colour is the one litPendant uses for its glow, written out twice, so a change to one
 * doesn't reach the other.
 */
export const harbourExchangeRoom = furnishedRoom({
  name: 'harbour-exchange',
  night: '#0b1622',
  lamp: '#ffbf6a',
  surroundings: drawHall,
  things: drawFurniture,
});
