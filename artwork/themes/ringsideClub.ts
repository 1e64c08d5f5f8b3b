/*
 * Draws a boxing felt and its hall as strings of SVG markup, then hands the drawing functions to
 * the felt record and to furnishedRoom. Each scene is layered from back to front by the order in
 * which its strings are joined, so moving a piece changes what hides what. Rows of people, braces
 * and ropes are computed from the view's width and floor line, while furniture and corner glows
 * use fixed coordinates for each layout. Red and blue sides share one drawing, mirrored and
 * recoloured for the second.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, glow, relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/**
 * Ropes, posts, bucket and the floor's rings draw on these two. The matching blue, #2f66cc, is
 * written out in several places and must be changed in each of them.
 */
const [red, white] = ['#d12f36', '#f1ede4'];

// The felt: a red corner and a blue one, and a glove in each.

/** It strikes to the right; the thumb lies on top. */
const glove = (leather: string, light: string, seam: string): string =>
  `<g stroke="${seam}" stroke-width="9" stroke-linejoin="round">
  <path d="M-226 -66H-128V84H-226Q-238 10 -226 -66Z" fill="#989389"/>
  <path d="M-134 -78Q-70 -150 50 -150Q206 -150 212 -16Q214 112 84 116Q-30 120 -134 92Q-148 6 -134 -78Z"
    fill="${leather}"/>
  <path d="M-104 -64Q-40 -124 58 -104Q116 -90 108 -44Q98 -2 30 -16Q-40 -28 -92 8Q-120 -26 -104 -64Z" fill="${light}"/>
  </g>
  <path d="M148 -112Q188 -84 188 -28" stroke="${white}" stroke-opacity=".4" stroke-width="13" stroke-linecap="round"
    fill="none"/><path d="M-60 -62Q-16 -88 34 -82" stroke="${white}" stroke-opacity=".4" stroke-width="9"
    stroke-linecap="round" fill="none"/>
  <path d="M-208 -14H-146M-208 30H-146" stroke="${seam}" stroke-width="11"/>`;

function drawMotif(view: FeltView): string {
  const isWide = view.name === 'desktop';
  const [first, second] = besideBoard(view);
  // The point only tells which end is meant; the glow itself sits at fixed coordinates. On desktop
  // an x below 1000 gives a centre at 150, otherwise 2255. In the other layout y decides, with 700
  // as the border, so the two ends must lie on either side of these limits.
  const corner = (point: Point, color: string): string =>
    glow(
      isWide ? [point[0] < 1000 ? 150 : 2255, 485] : [562, point[1] < 700 ? 90 : 1470],
      isWide ? 620 : 560,
      isWide ? 640 : 430,
      { color, opacity: 0.95 },
    );
  const scale = isWide ? 0.88 : 0.84;
  // The glows go under the rim line and the gloves. The second glove is mirrored, so it strikes to
  // the left.
  return `${corner(first!, '#8f1f28')}${corner(second!, '#1a3f96')}
    ${rimShape(view, view.rail + 34, `fill="none" stroke="${white}" stroke-opacity=".3" stroke-width="7"`)}
    <g opacity=".58">${place(glove('#a82a32', '#c2434a', '#4a0d14'), first!, { scale })}
    ${place(mirrored(glove('#2a56a8', '#4474cc', '#0c1c44')), second!, { scale })}</g>`;
}

/** Three ropes, tied to one another. */
const ropes = (view: FeltView): string => {
  // The share is the middle of the rope, which is a quarter of the rail thick. With a rail of 100
  // the ropes cover 2.5 to 27.5, 33.5 to 58.5 and 64.5 to 89.5, leaving gaps of 6.
  const rope = (share: number, color: string): string =>
    rimShape(view, view.rail * share, `fill="none" stroke="${color}" stroke-width="${view.rail * 0.25}"`);
  // A tie is centred on the middle rope and 0.92 of the rail long, so it reaches across all three.
  const ties = alongRim(view, view.rail * 0.46, 20).map(({ point, turn }) =>
    place(
      `<rect x="-9" y="${-view.rail * 0.46}" width="18" height="${view.rail * 0.92}" rx="5" fill="#14151c"/>`,
      point,
      { turn },
    ),
  );
  // Two reliefs keep the ties on top of the ropes and give them a finer edge of their own.
  return (
    relief(`${rope(0.15, red)}${rope(0.46, white)}${rope(0.77, '#2f66cc')}`, { edge: 5, polish: 0.3 }) +
    relief(ties.join(''), { edge: 3, polish: 0.2 })
  );
};

// The room: the lights are on the ring, and the crowd is behind them.

/** Heads and shoulders, row behind row. */
const crowd = ({ width, floor, name }: RoomView): string =>
  draw(3, (row) => {
    const step = 56 - row * 4;
    // Two more figures than the width needs make up for the shifted row and the uneven spacing. At
    // width 1600 the first row has 31, the last of them at 1680 or a little beyond.
    return draw(Math.ceil(width / step) + 2, (index) => {
      // The remainders push a figure up to 12 sideways and 16 down, the same way on each drawing.
      // Row 1 is also shifted by 28, so its heads do not line up with the row behind.
      const [x, y] = [
        index * step - (row % 2 ? 28 : 0) + ((index * 17) % 13),
        floor - (name === 'desktop' ? 150 : 220) + row * 56 + ((index * 29) % 17),
      ];
      return `<path d="M${x - 27} ${y + 84}Q${x - 29} ${y + 30} ${x} ${y + 26}Q${x + 29} ${y + 30} ${x + 27} ${y + 84}Z"
        fill="${['#2b2a3c', '#35324a', '#241f30'][(index + row) % 3]}"/>
        <circle cx="${x}" cy="${y + 9}" r="19" fill="${['#4a4054', '#3d374c', '#564a5a'][(index * 5 + row) % 3]}"/>`;
    });
  });

const truss = ({ width, name }: RoomView): string => {
  const [top, bottom] = name === 'desktop' ? [8, 50] : [52, 104];
  // A brace ends where the next begins: index 0 runs from -10 over 20 to 50, and index 1 starts at
  // 50. Change the 60 and the offsets together, or the zigzag breaks.
  const braces = draw(
    Math.ceil(width / 60) + 1,
    (index) => `M${index * 60 - 10} ${bottom}L${index * 60 + 20} ${top}L${index * 60 + 50} ${bottom}`,
  );
  return `<path d="${braces}" fill="none" stroke="#5d6270" stroke-width="6"/>
    <path d="M-40 ${top}H${width + 40}M-40 ${bottom}H${width + 40}" stroke="#8d93a3" stroke-width="9"/>`;
};

function drawHall(view: RoomView): string {
  const { width, height, floor, name } = view;
  const isWide = name === 'desktop';
  const lamps = (isWide ? [0.28, 0.39, 0.5, 0.61, 0.72] : [0.44, 0.62]).map((share) => {
    // The lamp hangs from the truss: its housing starts 20 above y, at 44 or 102, just over the
    // lower bar at 50 or 104. These heights have to follow those in truss.
    const [x, y] = [width * share, isWide ? 64 : 122];
    return `${blurred(
      `<path d="M${x - 16} ${y}L${x - 150} ${floor + 40}H${x + 150}L${x + 16} ${y}Z"
      fill="down #fff3d0/.55 #fff3d0/0"/>`,
      10,
    )}<path d="M${x - 26} ${y - 20}H${x + 26}L${x + 36} ${y + 17}H${x - 36}Z"
      fill="#20222c"/><ellipse cx="${x}" cy="${y + 17}" rx="34" ry="10" fill="#fffbe8"/>
      ${shine([x, y + 17], 120, '#fff0c8', 0.7)}`;
  });
  // Shares of the floor height. The casts are needed because the mixed pairs are typed as number
  // or string. The control point lies 17 lower, so a rope sags by 8.5 in the middle.
  const ring = [
    [0.52, red],
    [0.72, white],
    [0.92, '#2f66cc'],
  ].map(
    ([share, color]) =>
      `<path d="M-40 ${floor * (share as number)}
      Q${width / 2} ${floor * (share as number) + 17} ${width + 40} ${floor * (share as number)}" fill="none"
      stroke="${color}" stroke-width="13"/>`,
  );
  // The crowd comes before the beams and ropes, which pass in front of it. The floor comes after,
  // since the front row's shoulders run below the floor line.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #12131c #2c2436"/>${crowd(view)}
    ${truss(view)}${lamps.join('')}${ring.join('')}
    ${drawFloor(
      view,
      'down #dfe4ec #8f9db5@24 #2b3450',
      `<path d="M${width * 0.1} ${height}L${width * 0.3} ${floor}
      M${width * 0.9} ${height}L${width * 0.7} ${floor}" stroke="#5d7096" stroke-opacity=".5" stroke-width="7"/>
      <g fill="none"><ellipse cx="${width / 2}" cy="${height * 0.62}" rx="${width * 0.4}" ry="${height * 0.27}"
        stroke="${red}" stroke-opacity=".6" stroke-width="20"/>
        <ellipse cx="${width / 2}" cy="${height * 0.62}" rx="${width * 0.37}" ry="${height * 0.245}" stroke="#2f66cc"
          stroke-opacity=".6" stroke-width="11"/></g>`,
    )}`;
}

/** A ring post with its padding, a stool before it, and a bucket. */
const cornerPost = (pad: string, shade: string): string => `
  <rect x="-17" y="-470" width="34" height="470" fill="across #4a4f5c #c9ced9@40 #4a4f5c"/>
  <path d="M-28 -482H28V-462H-28Z" fill="#8d93a3"/>
  <rect x="-48" y="-440" width="96" height="290" rx="26" fill="across ${shade} ${pad}@42 ${shade}"/>
  <path d="M-48 -372H48M-48 -296H48M-48 -220H48" stroke="${white}" stroke-width="9"/>
  <path d="M34 -130L14 0M150 -130L170 0M60 -124L56 -6M124 -124L128 -6M30 -52H156" stroke="#a9b0bd" stroke-width="9"/>
  <rect x="18" y="-152" width="148" height="28" rx="13" fill="${pad}"/>`;

/**
 * The bottom is at y 0, as with the post, so the point given to standing is where it touches the
 * floor. The bell below is centred on its origin instead and is hung with place.
 */
const bucket = `<path d="M-60 -110H60L46 0H-46Z" fill="across #6d7683 #f0f3f7@40 #6d7683"/>
  <ellipse cy="-110" rx="60" ry="15" fill="#9fc8e6"/><path d="M-58 -116Q0 -220 58 -116" fill="none" stroke="#a9b0bd"
    stroke-width="7"/><path d="M-70 -112Q-40 -130 10 -118L18 -40Q-10 -30 -40 -44Z" fill="${white}"/>
    <path d="M-62 -92L14 -98" stroke="${red}" stroke-width="8"/>`;

const bell = `<path d="M-60 -70H60V60H-60Z" fill="#5a3a24"/><circle r="50" fill="round #fff3c0 #e6b54a@50 #8a5c1c"/>
  <circle r="13" fill="#6d4518"/><path d="M40 50L64 20" stroke="#c9ced9" stroke-width="9"/>
  <circle cx="66" cy="18" r="11" fill="#c9ced9"/>`;

/**
 * The stool is drawn to the right of the post, so mirroring the blue one turns both stools towards
 * the middle. The bell appears only in the layout that is not desktop.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(cornerPost('#e04a50', '#7a1820'), [120, 560], { scale: 1.02, foot: 80 })}
      ${standing(mirrored(cornerPost('#4a82e6', '#16357a')), [1480, 560], { scale: 1.02, foot: 80 })}
      ${standing(bucket, [1420, 760], { scale: 0.86, foot: 70 })}`
    : `${standing(cornerPost('#e04a50', '#7a1820'), [60, 500], { scale: 0.78, foot: 80 })}
      ${standing(mirrored(cornerPost('#4a82e6', '#16357a')), [750, 500], { scale: 0.78, foot: 80 })}
      ${standing(bucket, [120, 1580], { scale: 1, foot: 70 })}${place(bell, [560, 190], { scale: 0.6 })}`;

export const ringsideClubFelt: Felt = {
  name: 'ringside-club',
  cloth: ['#2f4f8a', '#213a6c', '#14244a'],
  rail: { tones: ['#2b2d38', '#1a1b24', '#0c0d12'], trim: white, trimWidth: 7 },
  motif: drawMotif,
  ornament: ropes,
  quality: 54,
};

export const ringsideClubRoom = furnishedRoom({
  name: 'ringside-club',
  night: '#0c0d14',
  lamp: '#fff0d0',
  surroundings: drawHall,
  things: drawFurniture,
});
