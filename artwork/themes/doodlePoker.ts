/*
 * Draws a card table and its room as one sketchbook: ink lines, loose patches of felt-tip colour
 * and a slight wobble over both. Small drawings are kept as pairs of line and fill centred on or
 * standing at 0, 0; one helper joins the pair, others set it on the cloth, along the rail or in
 * the room. The finished groups then pass through a displacement filter, so the wobble is applied
 * last, in picture units, whatever scale a drawing was given. Paper and page backgrounds stay
 * outside that filter.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { onFloor, type Room, type RoomView } from '../lib/room';
import { shadeCorners } from '../lib/scenery';
import { around, draw, place, polyline, repeat, softLine } from '../lib/shapes';
import { suitOutlines, type Suit } from '../lib/suits';
import { short } from '../lib/svg';
import { seededRandom } from '../sounds/signal';

const night = '#18161c';
const paper = '#fffaf2';
const ink = '#151515';
const red = '#df423c';
const orange = '#fb6530';

/** Nobody draws a straight line by hand. */
const byHand = (markup: string, unrest: number): string => {
  // The id comes from the strength alone, so groups of different strength in one picture need
  // strengths that stay different here: the felt uses 30, 14 and 12. The noise seed is fixed,
  // which keeps the wobble the same on each drawing. A strength of 30 moves a point by at most 15
  // either way, and whatever leaves the box by more than 5% is cut off.
  const id = `hand${short(unrest, 0)}`;
  return `<filter id="${id}" x="-5%" y="-5%" width="110%" height="110%">
      <feTurbulence type="fractalNoise" baseFrequency=".011" numOctaves="2" seed="7"/>
      <feDisplacementMap in="SourceGraphic" scale="${unrest}" xChannelSelector="R" yChannelSelector="G"/>
    </filter><g filter="url(#${id})">${markup}</g>`;
};

interface Sketch {
  /** What the pen draws. */
  lines: string;
  /** What the felt-tip fills, never quite inside the lines. */
  fill?: string;
}

/**
 * The fill goes first, 7 to the left and 5 down, so the pen lines stay on top and the colour
 * misses them a little. The lines set no colour themselves and take stroke and width from the
 * group around them.
 */
const sketch = ({ lines, fill = '' }: Sketch, color = red): string =>
  `<g fill="${color}" stroke="none" transform="translate(-7 5)">${fill}</g>${lines}`;

/**
 * Point 50, 50 of the outline moves to 0, 0, so turning and scaling happen around it. Spades and
 * clubs get an empty fill and stay bare outlines, whatever colour is passed to the sketch.
 */
const suitSketch = (suit: Suit): Sketch => {
  const drawn = `<path transform="translate(-50 -50)" d="${suitOutlines[suit]}"/>`;
  return { lines: drawn, fill: suit === 'H' || suit === 'D' ? drawn : '' };
};

/**
 * The same path serves as line and as fill. The separate stroke under the crown has no area, so it
 * vanishes in the fill.
 */
const crownLine = '<path d="M-70 40L-84 -34L-40 2L0 -52L40 2L84 -34L70 40ZM-68 58H68"/>';
const crown: Sketch = { lines: crownLine, fill: crownLine };

const chip: Sketch = {
  lines: `<circle r="50"/><circle r="30"/>
    <path d="${draw(8, (index) => polyline([around([0, 0], index / 8, 30), around([0, 0], index / 8, 50)]))}"/>`,
  fill: '<circle r="50"/>',
};

/**
 * Eight points make one turn, so 18 points wind a little over twice while the radius grows from 3
 * to 26.8.
 */
const swirl = `<path d="${softLine(repeat(18, (index) => around([0, 0], index / 8, 3 + index * 1.4)))}"/>`;
const cross = '<path d="M-12 -12L12 12M12 -12L-12 12"/>';

/** The whole cloth is filled in with a felt-tip, stroke by stroke. */
function feltTip({ width, height }: FeltView): string {
  const random = seededRandom('felt-tip');
  const step = 66;
  // Each stroke runs as far left as it runs down, height + 40, so it lies at 45 degrees. Strokes
  // must therefore start as far right as width + height to reach the lower right corner: 1600 by
  // 900 takes 38 of them.
  const strokes = draw(Math.ceil((width + height) / step), (index) => {
    // The start strays by up to 7 either way, far less than the step of 66, so strokes keep their
    // order.
    const start = index * step + (random() - 0.5) * 14;
    return `M${short(start)} -20L${short(start - height - 40)} ${height + 20}`;
  });
  return byHand(`<path d="${strokes}" stroke="#8f2a1c" stroke-opacity=".32" stroke-width="12" fill="none"/>`, 30);
}

const bigSketches = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 1.16 : 0.92;
  const [first, second] = besideBoard(view);
  const lay = (x: number, y: number, drawn: string, turn: number, size = 1): string =>
    place(drawn, [x, y], { turn, scale: size });
  // Positions here are relative to the middle of the group, and the outer scale multiplies the
  // inner one: on the desktop the main drawing ends up at 1.15 * 1.16, about 1.33.
  const group = (main: Sketch, left: Sketch, right: Sketch): string =>
    `${lay(0, -10, sketch(main, '#d9622f'), -6, 1.15)}${lay(-96, 128, sketch(left, '#d9622f'), -18, 0.62)}
    ${lay(98, 122, sketch(right, '#d9622f'), 14, 0.62)}${lay(-110, -112, cross, 0)}${lay(112, -104, swirl, 0)}`;
  const drawn =
    place(group(crown, suitSketch('H'), suitSketch('C')), first, { scale }) +
    place(group(chip, suitSketch('S'), suitSketch('D')), second, { scale });
  return byHand(
    `<g fill="none" stroke="${ink}" stroke-width="8" stroke-linejoin="round" stroke-linecap="round">${drawn}</g>`,
    14,
  );
};

/** A paper rail between two pen lines, with what one draws while the others think. */
function paperRail(view: FeltView): string {
  const { rail } = view;
  // The two empty entries differ on purpose: null becomes a cross and undefined a swirl.
  const marks = [suitSketch('S'), suitSketch('H'), null, suitSketch('C'), suitSketch('D'), undefined];
  const scribbles = alongRim(view, rail * 0.5, view.name === 'desktop' ? 48 : 36).map(({ point, turn }, index) => {
    const mark = marks[index % marks.length];
    // Orange falls on multiples of four, but shows as a fill just on diamonds: index 4 is an
    // orange diamond, index 10 a red one. Hearts sit at odd places and stay red.
    const drawn = mark
      ? `<g stroke-width="11">${sketch(mark, index % 4 ? red : orange)}</g>`
      : `<g stroke="${orange}" stroke-width="9">${mark === null ? cross : swirl}</g>`;
    // The extra turn lies between -15 and 14 degrees and depends on the index alone; index 1 gives
    // -8. Crosses and swirls are drawn smaller than suits, hence the smaller divisor.
    return place(drawn, point, { turn: turn + ((index * 37) % 30) - 15, scale: rail / (mark ? 185 : 105) });
  });
  const line = (inset: number, thickness: number): string =>
    rimShape(view, inset, `fill="none" stroke="${ink}" stroke-width="${thickness}"`);
  // The paper reaches from 20 outside the rim to exactly the rail's width inside it. The pen line
  // at rail - 2 covers that inner edge, and the thin one at rail + 15 already lies on the cloth.
  return `${rimShape(view, rail * 0.5 - 10, `fill="none" stroke="${paper}" stroke-width="${rail + 20}"`)}
    ${byHand(
      `<g fill="none" stroke="${ink}" stroke-linejoin="round" stroke-linecap="round">${scribbles.join('')}</g>
      ${line(7, 8)}${line(rail - 2, 9)}${line(rail + 15, 4)}`,
      12,
    )}`;
}

export const doodlePokerFelt: Felt = {
  name: 'doodle-poker',
  cloth: ['#b84329', '#b03e26', '#a53922'],
  rail: { tones: [paper, paper, '#4a4038'], trim: ink, polish: 0, shade: 0 },
  calm: 0.55,
  quality: 28,
  motif: (view) => feltTip(view) + bigSketches(view),
  ornament: paperRail,
};
const page = '#25222a';

/** Each thing of the room stands on 0, 0, or hangs from it. */
const lamp: Sketch = {
  lines:
    '<path d="M0 -400V0M-74 58C-70 18 -40 0 0 0S70 18 74 58ZM-20 60Q0 86 20 60M-104 84L-126 104M104 84L126 104M0 100V126"/>',
  fill: '<path d="M-74 58C-70 18 -40 0 0 0S70 18 74 58Z"/>',
};
/**
 * The moon is repeated in the fill, so the panes and the stars stay uncoloured.
 */
const moonlitWindow: Sketch = {
  lines: `<path d="M-76 -150H76V0H-76ZM0 -150V0M-76 -76H76M-92 4H92V18H-92Z"/>
    <path d="M48 -128A22 22 0 1 0 58 -94A28 28 0 0 1 48 -128Z"/>
    <path d="M-46 -126V-110M-54 -118H-38M-30 -48V-36M-36 -42H-24"/>`,
  fill: '<path d="M48 -128A22 22 0 1 0 58 -94A28 28 0 0 1 48 -128Z"/>',
};
/**
 * At .46 the outline's centre lands on 0, -56, the middle of the frame, and a stroke of 11 comes
 * out near 5, the pen width of the room. Here black suits are filled too.
 */
const portrait = (suit: Suit): Sketch => ({
  lines: `<path d="M-44 -112H44V0H-44ZM-32 -100H32V-12H-32ZM-20 -112L0 -132L20 -112"/>
    <path transform="translate(-23 -79) scale(.46)" stroke-width="11" d="${suitOutlines[suit]}"/>`,
  fill: `<path transform="translate(-23 -79) scale(.46)" d="${suitOutlines[suit]}"/>`,
});
const plant: Sketch = {
  lines: `<path d="M-38 -62H38L28 0H-28ZM-44 -76H44V-62H-44Z"/>
    <path d="M0 -76C-4 -130 -6 -150 -2 -190C22 -160 20 -120 0 -76C-30 -108 -66 -120 -78 -164C-34 -158 -8 -128 0 -76C24 -112 50 -122 80 -150C74 -110 40 -84 0 -76"/>`,
  fill: '<path d="M-38 -62H38L28 0H-28Z"/>',
};
const cat: Sketch = {
  lines: `<path d="M-96 0C-122 -64 -66 -100 -10 -88C0 -96 12 -98 22 -96L30 -122L48 -100C60 -102 68 -102 78 -98L96 -118L98 -88C116 -62 108 -20 84 0ZM-96 0C-130 4 -150 -14 -146 -40"/>
    <path d="M40 -66Q48 -58 56 -66M74 -66Q82 -58 90 -66M62 -50L66 -46L70 -50M20 -52H-2M22 -44L2 -38"/>
    <path d="M-60 -150H-38L-60 -124H-38M-22 -186H2L-22 -156H2"/>`,
  fill: '<path d="M-96 0C-122 -64 -66 -100 -10 -88C-40 -60 -40 -30 -30 0Z"/>',
};
const mug: Sketch = {
  lines:
    '<path d="M-40 -74H36V-14Q36 0 22 0H-26Q-40 0 -40 -14ZM36 -60C72 -64 72 -14 36 -20M-20 -92C-30 -108 -10 -116 -20 -134M8 -92C-2 -108 18 -116 8 -134"/>',
  fill: '<path d="M-40 -74H36V-14Q36 0 22 0H-26Q-40 0 -40 -14Z"/>',
};

type Standing = readonly [thing: Sketch, x: number, y: number, scale: number];

/**
 * The position in the list also picks the colour and the painting order, so a new entry in the
 * middle recolours those after it. Lamp cords are 400 long and start above the picture: 34 - 400 *
 * 0.78 is -278.
 */
const furniture: Readonly<Record<RoomView['name'], readonly Standing[]>> = {
  desktop: [
    [moonlitWindow, 150, 268, 0.95],
    [portrait('H'), 318, 214, 0.85],
    [lamp, 560, 34, 0.78],
    [portrait('S'), 800, 142, 0.82],
    [lamp, 1040, 34, 0.78],
    [portrait('D'), 1276, 214, 0.85],
    [plant, 1470, 345, 1.15],
    [cat, 268, 770, 0.9],
    [mug, 1408, 764, 0.95],
  ],
  mobile: [
    [moonlitWindow, 128, 306, 0.9],
    [lamp, 405, 58, 0.95],
    [portrait('H'), 690, 262, 0.95],
    [cat, 190, 1500, 1.05],
    [plant, 680, 1510, 1.15],
  ],
};

/** Boards that run away from the player, and the line where the wall stands. */
function hallLines(view: RoomView): string {
  // Both ends of a board share one sideways value, from -2.94 to 2.94 with the eighth board in the
  // middle; the slant comes from the projection.
  const boards = draw(15, (index) =>
    polyline([onFloor(view, (index - 7) * 0.42, 0), onFloor(view, (index - 7) * 0.42, 1)]),
  );
  return `<path d="M-20 ${view.floor}H${view.width + 20}M-20 ${view.floor + 16}H${view.width + 20}"/>
    <path stroke-opacity=".3" d="${boards}"/>`;
}

/** The room is on the black page of the same sketchbook. */
export const doodlePokerRoom: Room = {
  name: 'doodle-poker',
  night: night,
  calm: 0.5,
  paint: (view) => {
    const things = furniture[view.name].map(([thing, x, y, scale], index) =>
      place(sketch(thing, index % 3 === 1 ? '#c23a34' : '#cf5a30'), [x, y], { scale }),
    );
    // The page is painted outside the wobble, which would otherwise pull its edges into view.
    return `<rect width="${view.width}" height="${view.height}" fill="${page}"/>
      ${byHand(
        `<g fill="none" stroke="#e9dfd0" stroke-width="5" stroke-linejoin="round" stroke-linecap="round">
        <g opacity=".45">${hallLines(view)}</g><g opacity=".85">${things.join('')}</g></g>`,
        12,
      )}${shadeCorners(view, night)}`;
  },
};
