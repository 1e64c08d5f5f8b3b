/*
 * Paints the backgrounds of three card rooms as SVG text. Each room has a `paint` that takes a
 * view and stacks layers, where a later layer covers an earlier one, and the shaded corners come
 * last. `isWide` chooses the counts and sizes for the wide or the narrow layout, while `onFloor`
 * places what lies on the floor. Rooms with scattered details start their own generator inside
 * `paint`, so each view begins from the same seed.
 */
import { blurred, glow, gradient, relief } from '../lib/light';
import { onFloor, type Room, type RoomView } from '../lib/room';
import { shadeCorners, shine } from '../lib/scenery';
import { draw, place, polygon, polyline, repeat, type Point } from '../lib/shapes';
import { short } from '../lib/svg';
import { seededRandom } from '../sounds/signal';

const brass = '#b98d4e';

/**
 * Any view with another name gets the narrow layout.
 */
const isWide = (view: RoomView): boolean => view.name === 'desktop';

/** A lattice woven into the carpet, with a knot in every other rhomb; it leads towards the far wall. */
function carpet(view: RoomView, ground: string, thread: string): string {
  const { width, height, floor } = view;
  const depth = isWide(view) ? 0.052 : 0.02;
  // Enough rows to cover the whole depth: 1 / 0.052 is 19.2, so 20 rows on the wide view, and 50
  // on the narrow one.
  const [rows, columns, across] = [Math.ceil(1 / depth), 44, 0.2];
  const corner = (column: number, row: number): Point => onFloor(view, column * across, row * depth);
  // A diagonal moves one column sideways for each row. It starts half a row early, so the
  // whole-numbered corners fall in the middle of the rhombs and not on the crossings, which leaves
  // them free for the knots.
  const diagonal = (column: number, direction: number): string =>
    polyline([corner(column, -0.5), corner(column + direction * (rows + 0.5), rows)]);
  // Three times the columns, because a line drifts sideways by `rows + 0.5` columns on its way. On
  // the narrow view that is 50.5, so lines that start far outside are needed to fill the sides.
  const lattice = draw(
    columns * 3,
    (index) => diagonal(index - columns * 1.5, 1) + diagonal(index - columns * 1.5, -1),
  );
  const knots = draw(rows * columns, (index) => {
    const [row, column] = [Math.floor(index / columns), (index % columns) - columns / 2];
    // Columns run from -22 to 21, and the remainder of a negative odd sum is -1, which still
    // counts as true here. Row 0 with column -21 is skipped like row 0 with column 21.
    if ((row + column) % 2) return '';
    // In units of one cell. The rhomb around a knot reaches 0.5 from its centre, so 0.26 leaves a
    // margin.
    const size = 0.26;
    return polygon([
      corner(column, row - size),
      corner(column + size, row),
      corner(column, row + size),
      corner(column - size, row),
    ]);
  });
  // The clip is needed because the lattice starts before row 0 and runs past a depth of 1. The id
  // "carpet" allows one carpet in a drawing.
  return `<rect y="${floor}" width="${width}" height="${height - floor}" fill="${ground}"/>
    <clipPath id="carpet"><rect y="${floor}" width="${width}" height="${height - floor}"/></clipPath>
    <g clip-path="url(#carpet)"><path d="${lattice}" fill="none" stroke="${thread}" stroke-opacity=".13" stroke-width="2.4"/>
    <path d="${knots}" fill="${thread}" fill-opacity=".13"/></g>`;
}

/** A wall lamp of brass and opal glass. */
const sconce = ([x, y]: Point, size: number, light: string): string =>
  `${shine([x, y - 10], 190 * size, light, 0.62, 1.15)}${place(
    `<path fill="${brass}" d="M-4 20H4V66H-4ZM-16 62H16V70H-16ZM-24 14H24V22H-24Z"/>
    <path fill="#ffe6bd" d="M-22 14C-30 -14 -22 -40 0 -46C22 -40 30 -14 22 14Z"/>`,
    [x, y],
    { scale: size },
  )}`;

/** Walnut panels in brass frames, and between them the lamps. */
function panelledWall(view: RoomView): string {
  const { width, floor } = view;
  const count = isWide(view) ? 8 : 4;
  const step = width / count;
  // These rectangles set no fill or stroke, as they are used twice: once filled and raised, and
  // once as bare brass outlines.
  const panels = draw(count, (index) => {
    // A margin of 34 on both sides leaves a gap of 68 between neighbours, centred on the multiples
    // of `step`.
    const x = index * step + 34;
    return `<rect x="${short(x)}" y="${short(floor * 0.1)}" width="${short(step - 68)}" height="${short(floor * 0.56)}" rx="5"/>
      <rect x="${short(x)}" y="${short(floor * 0.75)}" width="${short(step - 68)}" height="${short(floor * 0.17)}" rx="4"/>`;
  });
  // Lamps hang in the gaps at odd multiples of `step`: 1, 3, 5 and 7 for eight panels, 1 and 3 for
  // four. The edges of the wall, at 0 and `count`, are even and stay empty.
  const lamps = draw(count + 1, (index) =>
    index % 2 ? sconce([index * step, floor * 0.4], isWide(view) ? 0.82 : 1.05, '#ffc382') : '',
  );
  // The rail at 0.7 lies between the upper panels, which end at 0.66, and the lower ones, which
  // begin at 0.75. The skirting reaches 2 below the floor line and covers the seam with the
  // carpet.
  return `<rect width="${width}" height="${floor}" fill="down #17110f #30241f@45 #241a17@70 #1a1311"/>
    ${relief(`<g fill="#3b2c25">${panels}</g>`, { edge: 4, height: 0.7 })}
    <g fill="none" stroke="${brass}" stroke-width="2.5" opacity=".55">${panels}</g>
    <rect y="${short(floor * 0.7)}" width="${width}" height="5" fill="${brass}" opacity=".7"/>
    <rect y="${floor - 12}" width="${width}" height="14" fill="#0e0a09"/>${lamps}`;
}

/** Where most hands are played: a quiet club at night. */
export const clubRoom: Room = {
  name: '',
  night: '#0b090b',
  calm: 0.42,
  paint: (view) => {
    const { width, floor, height } = view;
    // The wall comes after the carpet so that its skirting can overlap it. The corner colour
    // repeats the value of `night`.
    return `${carpet(view, 'down #3a2f31 #29232a@30 #1a171d', '#c99a63')}
      ${glow([width / 2, floor + height * 0.1], width * 0.62, height * 0.2, { color: '#ffbe85', opacity: 0.16, blend: 'screen' })}
      ${blurred(panelledWall(view), 1.8)}${shadeCorners(view, '#0b090b')}`;
  },
};

/** A table far off: its players, its cloth and the lamp above it. */
function farTable([x, y]: Point, size: number, cloth: string, random: () => number): string {
  const players = (side: -1 | 1): string =>
    draw(5, (index) => {
      // Only seats 1 and 3 are taken on the near side, so the cloth shows between the players. The
      // skip comes before the call to `random`, so a table uses seven values: five behind and two
      // in front.
      if (side > 0 && index % 2 === 0) return '';
      // Seats lie 46 apart around the middle, from -92 to 92, and each shifts by up to 6 either
      // way.
      const seat = (index - 2) * 46 + (random() - 0.5) * 12;
      const height = side < 0 ? -22 : 18;
      return `<path d="M${short(seat - 15)} ${height + 16}Q${short(seat - 15)} ${height - 16} ${short(seat)} ${height - 16}T${short(seat + 15)} ${height + 16}Z"/><circle cx="${short(seat)}" cy="${height - 27}" r="10"/>`;
    });
  // Order gives the depth: the far players, the table over them, then the near players over the
  // cloth.
  const drawn = `<g fill="#2b181d">${players(-1)}</g><ellipse rx="140" ry="25" fill="#0d0709"/>
    <ellipse cy="-4" rx="130" ry="20" fill="${cloth}"/><g fill="#12090c">${players(1)}</g>
    <path fill="#3c2a2c" d="M-58 -128H58L36 -146H-36Z"/><path stroke="#3c2a2c" stroke-width="3" d="M0 -146V-420"/>
    <path fill="#ffe3bd" d="M-52 -127H52V-121H-52Z"/>`;
  return `${shine([x, y - 62 * size], 190 * size, '#ff9d7a', 0.5, 0.75)}${place(drawn, [x, y], { scale: size })}`;
}

/** A hall full of tables, of which this is one. */
export const tournamentHall: Room = {
  name: '-tournament',
  night: '#0d0508',
  calm: 0.4,
  paint: (view) => {
    const { width, floor, height } = view;
    const random = seededRandom('hall');
    // Listed from the farthest row to the nearest, because later rows are painted over earlier
    // ones. `y` is a share of the wall's height, so a value above 1 stands on the carpet.
    const rows: readonly (readonly [y: number, size: number, count: number])[] = isWide(view)
      ? [
          [0.62, 0.42, 9],
          [0.82, 0.62, 7],
          [1.14, 0.94, 5],
        ]
      : [
          [0.6, 0.46, 5],
          [0.8, 0.66, 4],
          [1.1, 0.98, 3],
        ];
    const tables = rows.map(([y, size, count], row) => {
      // The row spans 1.16 times the width and starts 0.08 before the left edge, so it seems to go
      // on outside. With nine tables the first centre is at -0.016 of the width; with five it is
      // at 0.036. Adding the row number to the colour index shifts the colours from row to row.
      const drawn = repeat(count, (index) =>
        farTable(
          [((index + 0.5) / count) * width * 1.16 - width * 0.08, floor * y],
          size,
          ['#8d3038', '#a5383f', '#7c2a38'][(index + row) % 3]!,
          random,
        ),
      );
      // Nearer rows are sharper: the blur falls from 2.6 to 2.1 and 1.6.
      return blurred(drawn.join(''), 2.6 - row * 0.5);
    });
    return `${carpet(view, 'down #4a2229 #2d161c@30 #1b0e13', '#f0596a')}
      <rect width="${width}" height="${floor + 1}" fill="down #12080b #2a1319@45 #5a2830@56 #4a2229"/>${tables.join('')}
      ${glow([width / 2, floor + height * 0.1], width * 0.6, height * 0.18, { color: '#ff6a6a', opacity: 0.12, blend: 'screen' })}
      ${shadeCorners(view, '#0d0508')}`;
  },
};

/** A curtain in deep folds; the light comes from the middle of the stage. */
function curtain(view: RoomView, isLeft: boolean): string {
  const { width, floor } = view;
  const folds = isWide(view) ? 9 : 5;
  const span = isWide(view) ? width * 0.3 : width * 0.34;
  const foot = floor + (isWide(view) ? 16 : 22);
  return draw(folds, (index) => {
    const way = index / folds;
    // Both sides count from the outer edge inwards, so `way` grows towards the stage and the folds
    // past 0.5 get the brighter red. The right side also takes off one fold's width, as a
    // rectangle is placed by its left edge.
    const x = isLeft ? way * span : width - way * span - span / folds;
    const edge = gradient(
      [x, 0],
      [x + span / folds, 0],
      [
        [0, '#2a0a0e'],
        [0.4, way > 0.5 ? '#a3303a' : '#7a222c'],
        [1, '#2a0a0e'],
      ],
    );
    // Each fold is one wider than its share, so no gap shows between neighbours. The gradient's
    // definition has to go out along with the fill that refers to it.
    return `${edge.definition}<rect x="${short(x)}" width="${short(span / folds + 1)}" height="${foot}" fill="${edge.fill}"/>
      <rect x="${short(x)}" y="${foot - 26}" width="${short(span / folds + 1)}" height="12" fill="#d9a94f" opacity=".8"/>`;
  });
}

/** A cone of light from above, with dust in it. */
function beam(from: Point, to: Point, spread: number): string {
  const light = gradient(from, to, [
    [0, '#ffe3a8', 0.42],
    [1, '#ffe3a8', 0],
  ]);
  // The beam is 18 wide at the lamp and twice `spread` at its foot, where the light has faded to
  // nothing and the flat end does not show.
  return `${light.definition}<path fill="${light.fill}" d="${polygon([
    [from[0] - 9, from[1]],
    [from[0] + 9, from[1]],
    [to[0] + spread, to[1]],
    [to[0] - spread, to[1]],
  ])}"/>`;
}

/** The last table stands on a stage. */
export const finalStage: Room = {
  name: '-tournament-final',
  night: '#0c0704',
  calm: 0.36,
  paint: (view) => {
    const { width, floor, height } = view;
    const random = seededRandom('final');
    // The outer beams, at indexes 0 and 3, cross the middle and the inner ones swing outwards: the
    // lamp at 0.24 shines to 0.656 of the width, and the one at 0.38 to 0.116.
    const beams = [0.24, 0.38, 0.62, 0.76].map((share, index) =>
      beam(
        [width * share, -10],
        [width * (0.5 + (share - 0.5) * (index % 3 ? 3.2 : -0.6)), height * 0.72],
        width * 0.12,
      ),
    );
    // Index 8 is the board line on the centre, with eight more on either side.
    const boards = draw(17, (index) =>
      polyline([onFloor(view, (index - 8) * 0.42, 0), onFloor(view, (index - 8) * 0.42, 1)]),
    );
    // Each scrap takes five values in a fixed order: two for the spot, then colour, turn and
    // scale. Another call in between would rearrange all the scraps that follow.
    const confetti = draw(44, () => {
      const spot: Point = [random() * width, random() * height * 0.98];
      const paper = `<rect x="-7" y="-3" width="14" height="6" fill="${['#ffd27a', '#e8a63c', '#fff0cf', '#d1434e'][Math.floor(random() * 4)]}"/>`;
      return place(paper, spot, { turn: random() * 180, scale: 0.6 + random() * 0.8 });
    });
    // The beams are blended with "screen", which only lightens what is beneath, so they come after
    // the curtains. The confetti lies above them and stays sharp.
    return `<rect width="${width}" height="${floor}" fill="down #1a0f08 #4a2f16"/>
      ${glow([width / 2, floor * 0.75], width * 0.42, floor, { color: '#ffb95a', opacity: 0.6, blend: 'screen' })}
      <rect y="${floor}" width="${width}" height="${height - floor}" fill="down #6b4a28 #3a2716@28 #1d130c"/>
      <path d="${boards}" stroke="#120b06" stroke-width="3" opacity=".5"/>
      ${blurred(curtain(view, true) + curtain(view, false), 1.6)}
      <g style="mix-blend-mode:screen">${blurred(beams.join(''), 7)}</g>
      <g opacity=".75">${confetti}</g>${shadeCorners(view, '#0c0704')}`;
  },
};
