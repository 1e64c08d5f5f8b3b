/*
 * Draws the pictures for one table theme, a felt and the room around it, as strings of SVG markup.
 * Fixed objects such as the satellite, the suit and the garden are built once when the module
 * loads, around an origin of their own, and are later moved, scaled and turned into position. What
 * depends on the layout is a function of the view, with one set of numbers for 'desktop' and
 * another for anything else. The two exports at the end hand these functions over, so nothing that
 * needs a view is drawn on import. Within a string, later markup is painted over earlier markup,
 * so the order of the pieces is part of the picture.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/**
 * Two accents that tie felt and room together: the orange marks lamps, stripes and the suit, the
 * blue serves as rail trim, outer glow of the planet and seams of the floor. A change here shows
 * in both pictures.
 */
const [signal, sky] = ['#ff7a3c', '#4cc3ff'];

// The felt: a satellite with its wings spread, on its way round the table.

const solarWing = (side: -1 | 1): string =>
  [0, 1]
    .map((index) => {
      // The left edge of a panel 94 wide. To the right the panels start at 74 and 178; to the left
      // the panel's own width is taken off as well, giving -168 and -272. Both wings thus begin 74
      // from the middle and leave a gap of 10 between panels.
      const x = side * (74 + index * 104) - (side < 0 ? 94 : 0);
      // Two upright lines cut the panel into near thirds, and three level ones cut its height of
      // 144 into quarters of 36.
      const cells = `M${x + 31} -72V72M${x + 63} -72V72M${x} -36H${x + 94}M${x} 0H${x + 94}M${x} 36H${x + 94}`;
      return `<rect x="${x}" y="-72" width="94" height="144" rx="5" fill="slant #3f86b8 #1f4f7c" stroke="#b9c8d6"
        stroke-width="7"/><path d="${cells}" stroke="#8fc0e0" stroke-width="4"/>`;
    })
    .join('');

/**
 * The beam comes first, so that panels and body cover it and it shows just in the gaps between
 * them. It ends at 74 on both sides, where the inner panels begin.
 */
const satellite = `
  <path d="M-74 0H74" stroke="#b9c8d6" stroke-width="15"/>${solarWing(-1)}${solarWing(1)}
  <rect x="-44" y="-56" width="88" height="112" rx="10" fill="slant #d9a24a #8a5c22"/>
  <path d="M-44 -20L44 10M-44 24L20 56M0 -56L44 -30" stroke="#6d4518" stroke-width="5"/>
  <path d="M0 -56V-90" stroke="#b9c8d6" stroke-width="9"/>
  <path d="M-62 -138Q-54 -84 0 -84Q54 -84 62 -138Q0 -116 -62 -138Z" fill="#c9d6e2"/>
  <path d="M0 -116V-160" stroke="#b9c8d6" stroke-width="6"/><circle cy="-164" r="10" fill="${signal}"/>
  <path d="M-20 56H20L30 84H-30Z" fill="#8fa0b0"/>`;

function drawMotif(view: FeltView): string {
  const isWide = view.name === 'desktop';
  // Two dashed rings, both measured from the inner side of the rail. The nearer one is grey with
  // long dashes; the other has dashes of 3, which the round caps of a stroke 5 wide stretch to 8,
  // so they read as dots.
  const orbits = [96, 150].map((inset, index) =>
    rimShape(
      view,
      view.rail + inset,
      `fill="none" stroke="${index ? sky : '#b9c8d6'}"
      stroke-opacity="${index ? 0.28 : 0.2}" stroke-width="5" stroke-dasharray="${index ? '3 22' : '60 22'}"
      stroke-linecap="round"`,
    ),
  );
  // The first satellite leans 16 degrees one way and the next 16 the other way, so the pair
  // doesn't look like one stamp used twice.
  const satellites = besideBoard(view).map((point, index) =>
    place(satellite, point, { scale: isWide ? 0.86 : 0.8, turn: index ? 16 : -16 }),
  );
  // The opacity sits on the group and not on the parts: each satellite's overlapping pieces are
  // blended as a whole, and the beam doesn't shine through the body.
  return `${orbits.join('')}<g opacity=".48">${satellites.join('')}</g>`;
}

/** White hull plates with a lamp on every third. */
const plates = (view: FeltView): string => {
  const places = alongRim(view, view.rail * 0.46, view.name === 'desktop' ? 60 : 48);
  // A seam is drawn upright around its point, 0.52 of the rail one way and 0.5 the other, and then
  // turned with the rim. It needs both parts to span the rail, as its length isn't tied to
  // anything else.
  const seams = places.map(({ point, turn }) =>
    place(`<path d="M0 ${-view.rail * 0.52}V${view.rail * 0.5}"/>`, point, { turn }),
  );
  // Lamps take places 1, 4, 7 and so on, bolts take 0, 3, 6, so the two never share a seam and
  // places 2, 5, 8 stay bare.
  const lamps = places
    .filter((_place, index) => index % 3 === 1)
    .map(({ point, turn }) =>
      place(`<rect x="-19" y="-6" width="38" height="12" rx="6" fill="${signal}"/>`, point, { turn }),
    );
  const bolts = places
    .filter((_place, index) => index % 3 === 0)
    .map(({ point, turn }) => place('<circle cx="-26" r="5"/><circle cx="26" r="5"/>', point, { turn }));
  // Seams get their stroke and bolts their fill from the groups around them. Relief is applied to
  // the bolts alone; the lamps come last and stay flat.
  return `<g stroke="#4f5a66" stroke-width="5">${seams.join('')}</g><g fill="#6d7884">
    ${relief(bolts.join(''), { edge: 2 })}</g>${lamps.join('')}`;
};

// The room: the window deck, two hours before the sun comes round.

function drawWindow(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  // The centre lies below the floor line, so just a cap of the planet rises over it: on desktop
  // 770 - 520 = 250 above the floor, otherwise 580 - 250 = 330. Change centre and radius together,
  // or the horizon moves.
  const middle: Point = isWide ? [width * 0.54, floor + 520] : [width * 0.56, floor + 250];
  const radius = isWide ? 770 : 580;
  // The stars look scattered but are computed, so they stay put from one drawing to the next.
  // Multiples of 0.618 and 0.377 keep their fraction: star 1 stands at 0.618 of the width, star 2
  // at 0.236. Index 0 and each seventh after it are warm in colour.
  const stars = draw(
    90,
    (index) => `<circle cx="${((index * 0.618) % 1) * width}" cy="${((index * 0.377) % 1) * floor}"
    r="${1.6 + (index % 5) * 0.7}" fill="${index % 7 ? '#fff' : '#ffd9a0'}" opacity="${0.5 + (index % 3) * 0.25}"/>`,
  );
  // Offsets and sizes are shares of the radius, so the lands keep their place on the planet in
  // both layouts. They sit close to its top, the part above the floor. The tilt follows the curve:
  // x of -0.36 gives -14.4 degrees, x of 0.28 gives 11.2.
  const lands = [
    [-0.36, -0.85, 0.2],
    [-0.08, -0.955, 0.1],
    [0.28, -0.9, 0.17],
    [0.05, -0.82, 0.1],
  ].map(
    ([x, y, size]) => `<ellipse cx="${middle[0] + x! * radius}" cy="${middle[1] + y! * radius}"
      rx="${size! * radius}" ry="${size! * radius * 0.24}" fill="#4f9a86" opacity=".8"
      transform="rotate(${x! * 40} ${middle[0] + x! * radius} ${middle[1] + y! * radius})"/>`,
  );
  // Twelve strokes step from -0.66 to 0.66 of the radius. Their height varies between 0.74 and
  // 0.94 of it, so some would stick out at the sides if the clip path didn't cut them off.
  const clouds = draw(
    12,
    (index) =>
      `<path d="M${middle[0] - radius * 0.66 + index * radius * 0.12}
      ${middle[1] - radius * (0.74 + ((index * 0.37) % 0.2))}q${radius * 0.08} -16 ${radius * 0.2} 0" stroke="#fff"
        stroke-opacity=".7" stroke-width="${9 + (index % 3) * 5}" stroke-linecap="round" fill="none"/>`,
  );
  // Sky and stars come first, then two larger pale discs as air around the planet, then the planet
  // itself, clipped to its circle. The coloured rectangle covers just the upper half of that
  // circle, since the lower half is below the floor line. The id 'planet' must stay unique in the
  // finished picture.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #03050c #0c1830"/>${stars}
    <circle cx="${middle[0]}" cy="${middle[1]}" r="${radius + 34}" fill="${sky}" opacity=".18"/>
    <circle cx="${middle[0]}" cy="${middle[1]}" r="${radius + 13}" fill="#8fe0ff" opacity=".5"/>
    <clipPath id="planet"><circle cx="${middle[0]}" cy="${middle[1]}" r="${radius}"/></clipPath>
    <g clip-path="url(#planet)"><rect x="${middle[0] - radius}" y="${middle[1] - radius}" width="${radius * 2}"
      height="${radius}" fill="across #7fd0f5 #2f86c9@35 #1a4f94@65 #0a2048"/>${lands.join('')}${clouds}</g>
    ${shine([middle[0] - radius * 0.52, middle[1] - radius * 0.88], 260, '#fff3d0', 0.75)}`;
}

function drawDeck(view: RoomView): string {
  const { width, floor, name } = view;
  const bay = name === 'desktop' ? 400 : 330;
  // One bay more than the width needs, and one strut more than there are bays, so the row runs
  // past both edges. With a width of 1600 and bays of 400, count is 5 and the six struts stand at
  // -200, 200, 600, 1000, 1400 and 1800.
  const count = Math.ceil(width / bay) + 1;
  const struts = draw(count + 1, (index) => {
    const x = width / 2 + (index - count / 2) * bay;
    // Each strut bends by 44 at half the height, even ones to the left and odd ones to the right,
    // so neighbours lean together and apart in turn.
    return `M${x} -40L${x + (index % 2 ? 44 : -44)} ${floor * 0.5}L${x} ${floor}`;
  });
  // The same struts are stroked twice, broad and pale, then narrow and dark, which gives them a
  // groove. The sill reaches from 0.86 to 1.02 of the floor height, so it overlaps the floor line
  // and leaves no slit. The floor's cross lines lie 14, 47, 110, 203, 326, 479 and 662 below that
  // line; the growing steps make the deck recede.
  return `${drawWindow(view)}<path d="${struts}" fill="none" stroke="#dfe7ee" stroke-width="24"/>
    <path d="${struts}" fill="none" stroke="#6d7f90" stroke-width="7"/>
    <rect x="-40" y="${floor * 0.86}" width="${width + 80}" height="${floor * 0.16}" fill="down #dfe7ee #7f8fa0"/>
    <path d="M-40 ${floor * 0.93}H${width + 40}" stroke="${signal}" stroke-width="8" stroke-dasharray="90 40"/>
    ${drawFloor(
      view,
      'down #5f7388 #2c3a4a@28 #0c121c',
      `<path d="${boardSeams(view, 12)}" stroke="${sky}"
      stroke-opacity=".35" stroke-width="6"/>
      ${draw(
        7,
        (row) => `<path d="M-40 ${floor + 14 + row * row * 15 + row * 18}H${width + 40}" stroke="#0c121c"
        stroke-opacity=".5" stroke-width="7"/>`,
      )}`,
    )}`;
}

/** A suit on its stand, ready for the next shift outside. */
const spaceSuit = `
  <path d="M-66 0V-30Q-66 -44 -50 -44L-54 -190H54L50 -44Q66 -44 66 -30V0H8V-150H-8V0Z"
    fill="across #8d9aa8 #ffffff@36 #a9b6c4@70 #7a8796"/>
    <path d="M-54 -92H-8M8 -92H54" stroke="${signal}" stroke-width="13"/>
  <path d="M-72 -360Q-116 -350 -120 -290L-126 -196Q-126 -176 -104 -176Q-86 -176 -84 -196L-72 -290ZM72 -360
    Q116 -350 120 -290L126 -196Q126 -176 104 -176Q86 -176 84 -196L72 -290Z" fill="across #9aa7b5 #fff@40 #8d9aa8"/>
  <path d="M-80 -340Q-80 -372 -46 -372H46Q80 -372 80 -340L62 -180H-62Z"
    fill="across #9aa7b5 #ffffff@38 #aebac6@70 #7a8796"/>
    <rect x="-40" y="-308" width="80" height="64" rx="9" fill="#5d6b7a"/>
    <path d="M-26 -290H6M-26 -270H26" stroke="#8fe0ff" stroke-width="7"/>
    <circle cx="20" cy="-290" r="8" fill="${signal}"/>
  <circle cy="-430" r="78" fill="across #a9b6c4 #ffffff@38 #8d9aa8"/>
  <path d="M-58 -436Q-56 -486 0 -488Q56 -486 58 -436Q54 -386 0 -384Q-54 -386 -58 -436Z"
    fill="slant #ffd9a0 #d9782c@40 #4a2a3a"/><path d="M-36 -450Q-30 -472 -6 -474" stroke="#fff" stroke-width="8"
    fill="none" stroke-linecap="round"/>`;

/**
 * The leaves go from the outermost pair to the upright one, which is painted last and stands in
 * front. Dividing by 2.4 spreads seven leaves over three greens: indexes 0 to 2 are dark, 3 and 4
 * medium, 5 and 6 light.
 */
const lettuce = [-72, 72, -44, 44, -20, 20, 0]
  .map(
    (turn, index) => `<path d="M0 0Q34 -34 0 -78Q-34 -34 0 0Z"
    fill="${['#3f9a56', '#56b362', '#8ad873'][Math.floor(index / 2.4)]}" transform="rotate(${turn})"/>`,
  )
  .join('');

/** Salad for the crew, in a column of light. */
const garden = `
  <path d="M-104 0H104V-40H-104Z" fill="down #c9d6e2 #5d6b7a"/>
  <path d="M-90 -40V-440H90V-40Z" fill="across #3a1440 #a8468c@45 #341238"/>
  ${draw(
    4,
    (row) => `${[-50, 50, 0].map((x) => place(lettuce, [x, -58 - row * 98], { scale: x ? 0.78 : 0.9 })).join('')}
      <rect x="-90" y="${-66 - row * 98}" width="180" height="17" fill="#dfe7ee"/>
      <path d="M-80 ${-140 - row * 98}H80" stroke="#ffb3e6" stroke-width="7"/>`,
  )}
  <path d="M-104 -440H104V-480H-104Z" fill="down #dfe7ee #7f8fa0"/>
  <path d="M-70 -52V-430" stroke="#fff" stroke-opacity=".45" stroke-width="9"/>`;

/**
 * The light follows the garden in the string, so it tints the plants too. Its centre is 240 above
 * the foot, half the cabinet's height of 480, and both that and its radius grow with the scale.
 */
const litGarden = (point: Point, scale: number): string => `${standing(garden, point, { scale, foot: 120 })}
  ${shine([point[0], point[1] - 240 * scale], 330 * scale, '#ff7ac4', 0.3)}`;

/**
 * These positions are fixed coordinates for the two layouts and don't follow width or floor. If
 * the size of a view changes, they have to be set again by hand.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(spaceSuit, [146, 590], { scale: 0.92, foot: 110 })}${litGarden([1466, 590], 0.92)}`
    : `${standing(spaceSuit, [72, 500], { scale: 0.68, foot: 110 })}${litGarden([744, 500], 0.7)}`;

/**
 * Motif and ornament are passed as functions, since rings, satellites and plates are all measured
 * from the view.
 */
export const orbitalStationFelt: Felt = {
  name: 'orbital-station',
  cloth: ['#465463', '#303b48', '#1a212a'],
  rail: { tones: ['#f2f6f9', '#c2ccd6', '#78848f'], trim: sky, trimWidth: 8, polish: 0.3 },
  motif: drawMotif,
  ornament: plates,
  quality: 56,
};

/**
 * Carries the same name as the felt above; keep the two equal.
 */
export const orbitalStationRoom = furnishedRoom({
  name: 'orbital-station',
  night: '#05080f',
  lamp: '#6fb4e0',
  surroundings: drawDeck,
  things: drawFurniture,
});
