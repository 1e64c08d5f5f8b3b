/*
 * Draws a star chart felt and the observatory room that goes with it. On the felt, each side of
 * the board gets a chart of rings, hour lines and one constellation, with graduated ticks running
 * along the rim. The room is layered from wall and ribs through the open slit of sky to the floor,
 * and the instruments stand before it. Nothing here uses a random generator: scattered stars come
 * from plain arithmetic on their index, so each drawing of a view is the same.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { furnishedRoom, shine, standing } from '../lib/scenery';
import { around, at, draw, place, polygon, polyline, type Point } from '../lib/shapes';

const brass = '#d6b46a';

// The felt: a star chart at each end, and the degrees of a setting circle along the rim.

interface Constellation {
  readonly stars: readonly Point[];
  /**
   * Each entry is one continuous thread, given as positions in `stars`. A thread may pass a star
   * again, as the hunter's first does to close its outline. Each position must exist in `stars`,
   * because the lookup asserts it without checking.
   */
  readonly lines: readonly (readonly number[])[];
}

const hunter: Constellation = {
  stars: [
    [-95, -150],
    [70, -165],
    [-35, -5],
    [0, -14],
    [36, -26],
    [-78, 150],
    [92, 128],
    [-10, -235],
    [150, -60],
    [178, -130],
  ],
  lines: [
    [0, 2, 5, 6, 4, 1, 0],
    [2, 3, 4],
    [0, 7, 1],
    [1, 8, 9],
  ],
};
const swan: Constellation = {
  stars: [
    [0, -210],
    [0, -70],
    [8, 60],
    [14, 190],
    [-110, -30],
    [-190, 40],
    [115, -85],
    [205, -140],
    [60, 130],
  ],
  lines: [
    [0, 1, 2, 3],
    [5, 4, 1, 6, 7],
    [2, 8],
  ],
};

/**
 * Four points joined by curves whose control points lie close to the centre, at 0.12 of the size,
 * which pulls the sides inwards. For size 21 that is 2.52.
 */
const sparkle = (size: number): string => {
  const waist = size * 0.12;
  return `<path d="M0 ${-size}Q${waist} ${-waist} ${size} 0Q${waist} ${waist} 0 ${size}Q${-waist} ${waist} ${-size}
    0Q${-waist} ${-waist} 0 ${-size}Z"/>`;
};

function drawConstellation({ stars, lines }: Constellation): string {
  const threads = lines.map((line) => polyline(line.map((index) => stars[index]!))).join('');
  // The stars at positions 0, 3, 6 and so on are the large ones. Reordering a list of stars thus
  // changes their sizes as well as the threads between them.
  const knots = stars.map((point, index) => place(sparkle(index % 3 ? 13 : 21), point)).join('');
  return `<path d="${threads}" stroke="${brass}" stroke-opacity=".55" stroke-width="3.5" fill="none"/>
    <g fill="${brass}" fill-opacity=".62">${knots}</g>`;
}

/**
 * The lines run from the innermost circle to the outermost: 105 plus three steps of 88 is 369. If
 * the circles in `starChart` change, both radii here must follow.
 */
const hourLine = (hour: number): string =>
  `M${at(around([0, 0], hour / 24, 105))}L${at(around([0, 0], hour / 24, 369))}`;

const starChart = (constellation: Constellation): string =>
  `<g fill="none" stroke="#8fa4ee" stroke-opacity=".42">
    ${draw(4, (ring) => `<circle r="${105 + ring * 88}" stroke-width="${ring === 2 ? 6 : 3}"/>`)}
    <path d="${draw(24, hourLine)}" stroke-width="2.5"/></g>${drawConstellation(constellation)}`;

/**
 * Every fifth tick is longer, wider and stronger. 180 divides by five, giving 36 long ticks with
 * no irregular gap where the rim closes.
 */
const degrees = (view: FeltView): string =>
  alongRim(view, view.rail + 34, 180)
    .map(({ point, turn }, index) => {
      const [length, width, opacity] = index % 5 ? [14, 3, 0.5] : [28, 5, 0.8];
      return place(
        `<path d="M0 0V${length}" stroke="${brass}" stroke-width="${width}"
        opacity="${opacity}"/>`,
        point,
        { turn },
      );
    })
    .join('');

function drawMotif(view: FeltView): string {
  const scale = view.name === 'desktop' ? 1 : 0.9;
  const [first, second] = besideBoard(view);
  return `${place(starChart(hunter), first, { scale })}${place(starChart(swan), second, { scale })}${degrees(view)}`;
}

// The room: under the dome, open to the sky.

const stars = (width: number, height: number, count: number): string =>
  draw(count, (index) => {
    const x = (index * 0.61803 * width) % width;
    const y = ((index * 0.75488 + 0.31) % 1) * height;
    const size = index % 9 === 0 ? 4 : index % 4 === 0 ? 2.6 : 1.6;
    return `<circle cx="${x.toFixed()}" cy="${y.toFixed()}" r="${size}" fill="#eaf0ff"/>`;
  });

/** The open slit of the dome between two ribs edged with brass. */
function drawSky(center: number, top: number, foot: number, height: number): string {
  const corners: Point[] = [
    [center - top, -20],
    [center + top, -20],
    [center + foot, height],
    [center - foot, height],
  ];
  // The order of the corners, clockwise from the top left, serves both the outline and the names
  // taken here.
  const [topLeft, topRight, footRight, footLeft] = corners as [Point, Point, Point, Point];
  return `<clipPath id="sky"><path d="${polygon(corners)}"/></clipPath>
    <g clip-path="url(#sky)">
      <rect x="${center - foot}" y="-20" width="${foot * 2}" height="${height + 20}" fill="down #0b1542 #2a46a6
      #86a4ee"/>
      <g transform="translate(${center} ${height * 0.4}) rotate(-28)">
        <ellipse rx="${foot * 1.4}" ry="${height * 0.36}" fill="round #dfe6ff/.8 #9db2f6/.35@45 #8da4f0/0"/>
        <ellipse cx="30" cy="${height * 0.07}" rx="${foot}" ry="${height * 0.08}" fill="round #1a2a70/.65 #1a2a70/0"/>
        </g>
      ${place(stars(foot * 2, height, 110), [center - foot, 0])}</g>
    <path d="${polyline([topLeft, footLeft])}${polyline([topRight, footRight])}" stroke="${brass}" stroke-width="10"/>
    <path d="${polyline([footLeft, footRight])}" stroke="#a88a4e" stroke-width="12"/>`;
}

function drawRibs({ width, floor }: RoomView): string {
  const middle = width / 2;
  // Ribs are counted from -9 to 9 about the middle. They stand 0.095 of the width apart at the
  // floor but only 0.028 at the top, so they converge, and the outer ones begin beyond the
  // picture. For the middle rib, foot, top and control point share one x, which leaves it
  // straight.
  return draw(19, (index) => {
    const foot = middle + (index - 9) * width * 0.095;
    const top = middle + (index - 9) * width * 0.028;
    return `<path d="M${foot} ${floor + 10}Q${foot * 0.9 + top * 0.1} ${floor * 0.25} ${top} -90" fill="none"
      stroke="${index % 2 ? '#2f4588' : '#4a64b4'}" stroke-opacity=".6" stroke-width="${index % 2 ? 4 : 10}"/>`;
  });
}

/** Brass rings let into the floor, as on the plate of a sundial. */
function drawFloor({ width, height, floor }: RoomView): string {
  const center: Point = [width / 2, height * 0.58];
  // `flatness` squeezes a circle into the ellipse seen from the side: at size 1 the half height
  // becomes 0.36 of the view's height. Ticks and rings must share it, or the ticks would no longer
  // start on the first ring.
  const [across, flatness] = [width * 0.54, (height * 0.36) / (width * 0.54)];
  const tick = (index: number): string => {
    // Every fourth of the 48 ticks is long, twelve in all, and even those end at 1.1, short of the
    // second ring at 1.12.
    const length = index % 4 ? 1.05 : 1.1;
    return polyline([1, length].map((size) => around(center, index / 48, across * size, flatness)));
  };
  const ring = (size: number, thickness: number): string =>
    `<ellipse cx="${center[0]}" cy="${center[1]}" rx="${across * size}" ry="${across * size * flatness}"
      stroke-width="${thickness}"/>`;
  return `<rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #233070 #18214f #0f1636"/>
    <g fill="none" stroke="${brass}" stroke-opacity=".45">${ring(1, 8)}${ring(1.12, 3)}${ring(1.3, 3)}
    <path d="${draw(48, tick)}" stroke-width="4"/></g>`;
}

const drawDome = (view: RoomView): string => {
  const { width, floor, name } = view;
  // The slit's measures are fixed for each layout, unlike the ribs, which follow the width. It is
  // drawn over the ribs, so that they appear to stop at its edges.
  const sky = name === 'desktop' ? drawSky(800, 230, 290, 178) : drawSky(405, 150, 215, 300);
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 60}" fill="down #101a48 #22357c #1a2658"/>
    ${drawRibs(view)}${sky}
    <rect x="-40" y="${floor - 30}" width="${width + 80}" height="34" fill="down #8a6f40 #2a2216"/>${drawFloor(view)}`;
};

/**
 * The tube is drawn lying flat around its pivot and then turned by 40 degrees at a height of 330,
 * which lifts the wide end to the upper left. The round joint and the wheel come after the turned
 * group, so they cover it and stay upright.
 */
const telescope = `
  <path d="M-36 -18L-20 -330H20L36 -18Z" fill="across #10183e #5068bd@35 #0c1230"/>
  <path d="M-78 0L-52 -28H52L78 0Z" fill="down #c79f56 #4c3618"/>
  <g transform="translate(0 -330) rotate(40)">
    <rect x="-330" y="-36" width="430" height="72" rx="6" fill="down #a37a38 #fff0c4@26 #c99a4e@52 #5a3f1c"/>
    <rect x="-374" y="-48" width="98" height="96" rx="8" fill="down #3c50a0 #8298e6@28 #2a3a7c@55 #0d1434"/>
    <rect x="-382" y="-53" width="16" height="106" rx="5" fill="down #fff0c4 #8d6a32"/>
    <rect x="-190" y="-42" width="16" height="84" fill="down #fff6da #8d6a32"/>
    <rect x="10" y="-42" width="16" height="84" fill="down #fff6da #8d6a32"/>
    <rect x="100" y="-22" width="62" height="44" fill="down #6f86dc #1a265c #0d1434"/>
    <rect x="162" y="-14" width="42" height="28" rx="4" fill="down #fff0c4 #7d5c2a"/>
    <rect x="-230" y="-70" width="200" height="19" rx="7" fill="down #fff0c4 #7d5c2a"/>
    <path d="M-200 -52v12M-60 -52v12" stroke="#7d5c2a" stroke-width="10"/></g>
  <circle cy="-330" r="36" fill="round #fff0c4 #b58a45 #5a3f1c"/><circle cy="-330" r="13" fill="#2b2113"/>
  <g fill="none" stroke="#d9b569" transform="translate(62 -250)"><circle r="38" stroke-width="8"/>
    <path d="M-38 0H38M0 -38V38" stroke-width="5"/></g>`;

/**
 * The rings lie around a centre 222 above the foot. The group has no fill, so the ball in the
 * middle sets its own and switches off the stroke it would inherit.
 */
const armillary = `
  <path d="M-9 -8V-124H9V-8Z" fill="across #6d4f24 #fff0c4 #6d4f24"/><path d="M-58 2Q0 -40 58 2Z" fill="down #e0bd74
  #5a3f1c"/>
  <g fill="none" stroke="#e0bd74" transform="translate(0 -222)"><circle r="100" stroke-width="9"/>
    <ellipse rx="100" ry="30" stroke-width="8" transform="rotate(-24)"/>
    <ellipse rx="36" ry="98" stroke-width="6" transform="rotate(18)" stroke="#b58a45"/>
    <ellipse rx="74" ry="98" stroke-width="5" transform="rotate(18)" stroke="#967238"/>
    <path d="M-60 -104L60 104" stroke-width="5"/>
    <circle r="26" fill="round #dbe5ff #5d7cd6 #1b2a68" stroke="none"/></g>`;

function drawThings({ name }: RoomView): string {
  return name === 'desktop'
    ? `${standing(armillary, [160, 520], { scale: 1.2, foot: 70 })}${shine([120, 250], 330, '#f0b45a', 0.28)}
      ${standing(telescope, [1440, 585], { scale: 1.08, foot: 90 })}`
    : `${standing(armillary, [118, 440], { scale: 0.95, foot: 70 })}${shine([90, 230], 230, '#f0b45a', 0.28)}
      ${standing(telescope, [722, 500], { scale: 0.72, foot: 90 })}`;
}

export const midnightObservatoryFelt: Felt = {
  name: 'midnight-observatory',
  cloth: ['#24378a', '#182562', '#0d1538'],
  rail: { tones: ['#6d4f38', '#3b281d', '#1b1210'], trim: brass, polish: 0.4 },
  motif: drawMotif,
};

export const midnightObservatoryRoom = furnishedRoom({
  name: 'midnight-observatory',
  night: '#0a1030',
  lamp: '#8fa9ff',
  // The bluish shine is added after the whole dome, so it lightens walls, sky and floor together.
  surroundings: (view) =>
    drawDome(view) + shine([view.width / 2, view.floor * 0.55], view.width * 0.42, '#8fa9ff', 0.4, 0.8),
  things: drawThings,
});
