/*
 * Draws a disco theme as SVG text: a felt whose rail is covered in small mirrors, and a club room
 * lit by one ball. The exported felt and room are given functions that take a view, while flower,
 * mirrorball, loudspeakers and skate are strings made once at load. In the room, drawFurniture
 * fixes the ball's position and hands it to the beams, the sparks and the glow, so they share one
 * source. Colours are picked by remainders, and each divisor must match the length of its list.
 */
import { alongRim, atEnds, type Felt, type FeltView } from '../lib/felt';
import { blurred, relief } from '../lib/light';
import { onFloor, type RoomView } from '../lib/room';
import { furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, polygon, type Point } from '../lib/shapes';

const [pink, gold, orange, violet] = ['#ff5fb0', '#ffd166', '#ff8a4a', '#a03aa6'];

// The felt: a rainbow of 1977 that turns at each end, inside a rail of little mirrors.

const stripes = (radius: number): string =>
  [gold, orange, pink, violet]
    .map((color, index) => `<circle r="${radius - index * 44}" fill="none" stroke="${color}" stroke-width="36"/>`)
    .join('');

/**
 * Reading flower ahead of its declaration works because nothing calls this function while the
 * module loads. The innermost stripe's inner edge is at 180 units and the flower, moved up by 10,
 * reaches 146, so the two stay apart.
 */
const drawMotif = (view: FeltView): string => {
  const isWide = view.name === 'desktop';
  const rainbow = `<g transform="scale(${isWide ? 1 : 0.86})">${stripes(330)}<g transform="translate(0 -10)">
    ${flower}</g></g>`;
  return `<g opacity=".34">${atEnds(view, rainbow, isWide ? 20 : 0)}</g>`;
};

const flower = `${draw(
  7,
  (index) => `<ellipse cy="-84" rx="36" ry="52" fill="${pink}" transform="rotate(${index * (360 / 7)})"/>`,
)}
    <circle r="40" fill="${gold}"/>`;

const glass = ['#f3e6ff', '#b98ad9', '#ffb8dc', '#7a5aa8', '#ffe6b0', '#d9c2ef', '#9a6ac0'];

const mirrors = (view: FeltView): string => {
  // A tile covers 0.368 of the rail, so the row centred at 0.24 spans 0.056 to 0.424 and the one
  // at 0.66 spans 0.476 to 0.844, which leaves a thin gap between them.
  const size = view.rail * 0.4;
  const count = view.name === 'desktop' ? 156 : 128;
  return [0.24, 0.66]
    .flatMap((share, row) =>
      alongRim(view, view.rail * share, count).map(({ point, turn }, index) =>
        place(
          `<rect x="${-size * 0.46}" y="${-size * 0.46}" width="${size * 0.92}" height="${size * 0.92}"
          fill="${glass[(index * 5 + row * 3 + (index % 11)) % 7]}"/>`,
          point,
          { turn },
        ),
      ),
    )
    .join('');
};

// The room: the floor is lit from below, and everything else by one ball.

const facets = ['#ffffff', '#d9c2ef', '#ffb8dc', '#8a6ab8', '#ffe6b0', '#6d4a94', '#c9a0e6'];

/** Squares of its surface, smaller towards the edge. */
const mirrorball = (() => {
  const ROWS = 11;
  const tiles = draw(ROWS * 15, (item) => {
    const [row, column] = [Math.floor(item / 15), item % 15];
    // Projects a point on the front half of a sphere straight onto the picture by dropping its
    // depth. Equal angles shrink towards the rim: along the middle line the centre column is about
    // 31 units wide and the last about 3. At the top and bottom the cosine is zero, so the outer
    // rows close to a point.
    const corner = (across: number, down: number): Point => {
      const [turn, tilt] = [(across / 15 - 0.5) * Math.PI, (down / ROWS - 0.5) * Math.PI];
      return [Math.sin(turn) * Math.cos(tilt) * 150, Math.sin(tilt) * 150];
    };
    const square = [corner(column, row), corner(column + 1, row), corner(column + 1, row + 1), corner(column, row + 1)];
    return `<path d="${polygon(square)}" fill="${facets[(row * 3 + column * 5 + ((row * column) % 4)) % 7]}"/>`;
  });
  return `<path d="M0 -400V-140" stroke="#3a1a48" stroke-width="8"/><circle r="152" fill="#3a1a48"/>
    <g stroke="#3a1a48" stroke-width="3">${tiles}</g><circle r="151" fill="round #fff/0 #1d0a26/.1@60 #1d0a26/.7"/>`;
})();

const sparks = ({ width, height }: RoomView, from: Point): string =>
  draw(64, (index) => {
    // 2.39996 radians is the golden angle, which keeps the sparks from lining up in spokes.
    // Distances lie between 160 and 952: sparks 0, 1 and 2 land at 160, 696 and 432.
    const [turn, away] = [index * 2.39996, 160 + ((index * 67) % 100) * 8];
    // The absolute value folds the upper half of the circle down, so no spark lies above the ball.
    // Those past the other edges are dropped below, so fewer than 64 may remain.
    const [x, y] = [from[0] + Math.cos(turn) * away, from[1] + Math.abs(Math.sin(turn)) * away];
    if (x < 0 || x > width || y > height) return '';
    return `<ellipse cx="${x}" cy="${y}" rx="${8 + away / 70}" ry="${5 + away / 130}"
      fill="${[gold, pink, '#fff', '#b98aff'][index % 4]}" opacity=".55"
      transform="rotate(${(turn * 57) % 40} ${x} ${y})"/>`;
  });

function drawClub(view: RoomView): string {
  const { width, height, floor, name } = view;
  const isWide = name === 'desktop';
  const colors = [pink, gold, '#5ab8ff', violet, orange, '#7affc9'];
  const tiles = draw(16 * 9, (index) => {
    const [column, row] = [(index % 16) - 8, Math.floor(index / 16)];
    // The last argument falls from 1 at the far edge to 0 at the near one. The exponent gives the
    // farthest row about 0.26 of that range and the nearest 0.07, where an even split would give
    // 0.11.
    const corner = (across: number, down: number): Point =>
      onFloor(view, across * (isWide ? 0.42 : 0.62), 1 - (down / 9) ** 0.62);
    const [left, right, far, near] = [column + 0.05, column + 0.95, row + 0.04, row + 0.94];
    // Column times 5 goes down to -40, and a negative remainder would find no colour; adding 88
    // keeps the sum at 48 or more.
    return `<path d="${polygon([corner(left, far), corner(right, far), corner(right, near), corner(left, near)])}"
      fill="${colors[(column * 5 + row * 7 + 88) % 6]}" opacity="${(column + row) % 2 ? 0.75 : 0.32}"/>`;
  });
  const arcs = [gold, orange, pink, violet].map((color, index) => {
    const radius = floor * (isWide ? 0.98 : 0.84) - index * 30;
    return [0, width]
      .map(
        (x) => `<circle cx="${x}" cy="${floor}" r="${radius}" fill="none" stroke="${color}"
      stroke-width="24" opacity=".8"/>`,
      )
      .join('');
  });
  // The arcs are whole circles centred on the floor line, so the opaque floor must come after them
  // to hide their lower halves.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #2a0d38 #7a2580@70 #c94a94"/>
    ${arcs.join('')}
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="#1d0a26"/>${tiles}
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height - floor}"
      fill="down #1d0a26/0 #1d0a26/.5@40 #1d0a26/.86"/>
    <rect x="-40" y="${floor - 5}" width="${width + 80}" height="10" fill="#ffd6f0"/>`;
}

const beams = ({ name, width }: RoomView, [x, y]: Point): string => {
  const turns = name === 'desktop' ? [-74, -52, -30, 30, 52, 74] : [-56, -30, 30, 56];
  // The cones start 60 below the centre, inside the ball's drawn radius of about 112 or 79, so the
  // ball painted later covers their narrow ends.
  const cones = turns.map((turn, index) => {
    const color = [pink, gold, '#b98aff'][index % 3];
    return `<path d="M-6 60L-70 ${width}H70L6 60Z" fill="down ${color}/.5 ${color}/0"
      transform="translate(${x} ${y}) rotate(${turn})"/>`;
  });
  return `<g style="mix-blend-mode:screen">${blurred(cones.join(''), 8)}</g>`;
};

/** A tower of loudspeakers. */
const loudspeakers = `
  <rect x="-104" y="-430" width="208" height="430" rx="10" fill="across #2b1236 #5a2a6a@40 #1d0a26"/>
  <rect x="-104" y="-430" width="208" height="430" rx="10" fill="none" stroke="#8a4a9a" stroke-width="6"/>
  ${[
    [-104, 80],
    [-288, 66],
  ]
    .map(
      ([y, radius]) =>
        `<circle cy="${y}" r="${radius}" fill="#14061c" stroke="${pink}" stroke-width="8"/>
      <circle cy="${y}" r="${radius! * 0.62}" fill="round #8a4a9a #2b1236"/>
      <circle cy="${y}" r="${radius! * 0.26}" fill="${gold}"/>`,
    )
    .join('')}
  <rect x="-66" y="-404" width="132" height="32" rx="6" fill="${orange}"/>`;

/** A boot on wheels. */
const skate = `
  <path d="M-86 -96V-290Q-40 -306 20 -290L26 -196Q100 -176 118 -136Q124 -112 118 -96Z"
    fill="slant #ffffff #f0d9ec@50 #b58ac0"/><path d="M-86 -250L22 -250M-86 -226L24 -226" stroke="${pink}"
    stroke-width="15"/><path d="M-86 -202L25 -202" stroke="${gold}" stroke-width="13"/>
  <path d="M30 -180L52 -200M50 -172L72 -190M70 -160L90 -178" stroke="${violet}" stroke-width="7"/>
  <path d="M-94 -100H124V-80H-94Z" fill="#5a2a6a"/><rect x="96" y="-84" width="34" height="36" rx="9" fill="${orange}"/>
  ${[-56, 64]
    .map(
      (x) => `<circle cx="${x}" cy="-40" r="40" fill="${orange}"/>
    <circle cx="${x}" cy="-40" r="14" fill="#fff0d0"/>`,
    )
    .join('')}`;

function drawFurniture(view: RoomView): string {
  const isWide = view.name === 'desktop';
  const ball: Point = isWide ? [800, 34] : [405, 168];
  const lit = `${beams(view, ball)}${sparks(view, ball)}${place(mirrorball, ball, { scale: isWide ? 0.74 : 0.52 })}
    ${shine(ball, isWide ? 330 : 260, '#ffd6f0', 0.4)}`;
  // The towers come before the light, so the beams brighten them; the skate comes after it and
  // stands in front.
  return isWide
    ? `${standing(loudspeakers, [138, 560], { scale: 1, foot: 130 })}
      ${standing(mirrored(loudspeakers), [1462, 560], { scale: 1, foot: 130 })}${lit}
      ${standing(mirrored(skate), [1420, 790], { scale: 0.62, foot: 120 })}`
    : `${standing(loudspeakers, [76, 500], { scale: 0.78, foot: 130 })}
      ${standing(mirrored(loudspeakers), [734, 500], { scale: 0.78, foot: 130 })}${lit}
      ${standing(skate, [130, 1590], { scale: 0.8, foot: 120 })}`;
}

export const mirrorballSevenFelt: Felt = {
  name: 'mirrorball-seven',
  cloth: ['#6a2478', '#4b1559', '#2a0a34'],
  rail: { tones: ['#6d4a94', '#4a2a68', '#241034'], trim: gold, polish: 0.4 },
  motif: drawMotif,
  ornament: (view) => relief(mirrors(view), { edge: 3, height: 0.4, polish: 0.25 }),
  quality: 42,
};

export const mirrorballSevenRoom = furnishedRoom({
  name: 'mirrorball-seven',
  night: '#16061e',
  lamp: '#c94aa0',
  surroundings: drawClub,
  things: drawFurniture,
});
