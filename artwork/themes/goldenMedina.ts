/*
 * Draws a theme of star tilework and a lantern-lit court as strings of SVG. The felt's tilework is
 * built from star and kite outlines around one origin, and its brass arches follow the rim. The
 * room layers a wall of horseshoe openings and a carpeted floor, then sets lanterns, spices and
 * tea before them. Tilework, lantern, spices and tea are constants made as the module loads, so
 * the colours and outline helpers must come first. What depends on the view is left to functions,
 * which tell the wide layout from the upright one by name.
 */
import { alongRim, atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import { glow, relief } from '../lib/light';
import { onFloor, type RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { around, at, draw, place, polygon, repeat, type Point } from '../lib/shapes';

const [azure, saffron, sand] = ['#1f6a9c', '#d98f2b', '#f6e0b0'];
const origin: Point = [0, 0];

// The felt: a star of sixteen rays whose lines go on as a net, as cutters of tiles lay it.

const starOf = (count: number, outer: number, inner: number, turn = 0): string =>
  polygon(repeat(count * 2, (index) => around(origin, (index + turn) / (count * 2), index % 2 ? inner : outer)));

/**
 * Index and half are measured in steps of 1 / count, so an index may be fractional: adding 0.5
 * puts a kite between two neighbours. A half of 0.42 makes it 0.84 of a step wide and leaves 0.16
 * free.
 */
const kite = (index: number, count: number, inner: number, outer: number, half: number): string => {
  // The kite is widest halfway between its two points.
  const middle = (inner + outer) / 2;
  return polygon([
    around(origin, index / count, inner),
    around(origin, (index + half) / count, middle),
    around(origin, index / count, outer),
    around(origin, (index - half) / count, middle),
  ]);
};

/**
 * The rings are offset by half a step in turn, and the tips of one end near the widest radius of
 * the next: 196 beside 198, 250 beside 263, 320 beside 323, 384 beside 386. That locks the kites
 * into a net, so changing one ring's radii means moving those outside it as well. The turn of 1 on
 * the smallest star puts its rays between those of the star below.
 */
const tilework = `
  <path d="${starOf(16, 132, 92)}" fill="${saffron}"/><path d="${starOf(8, 84, 50)}" fill="#123c6b"/>
  <path d="${starOf(8, 46, 26, 1)}" fill="${sand}"/>
  <path d="${draw(16, (index) => kite(index + 0.5, 16, 104, 196, 0.42))}" fill="${azure}"/>
  <path d="${draw(16, (index) => kite(index, 16, 146, 250, 0.38))}" fill="#2f8a7a"/>
  <path d="${draw(16, (index) => kite(index + 0.5, 16, 206, 320, 0.4))}" fill="${saffron}"/>
  <path d="${draw(16, (index) => kite(index, 16, 262, 384, 0.38))}" fill="${azure}"/>
  <path d="${draw(16, (index) => kite(index + 0.5, 16, 332, 440, 0.3))}" fill="none" stroke="${sand}"
    stroke-width="5"/>`;

const drawMotif = (view: FeltView): string => {
  const isWide = view.name === 'desktop';
  const star = `<g transform="scale(${isWide ? 1.08 : 0.94})">${tilework}</g>`;
  return `<g opacity=".52">${atEnds(view, star, isWide ? 70 : 40)}</g>
    ${rimShape(view, view.rail + 26, `fill="none" stroke="${sand}" stroke-opacity=".45" stroke-width="5"`)}`;
};

/** Little horseshoe arches, beaten into brass. */
const arcade = (view: FeltView): string => {
  const arch = '<path d="M-15 20V4Q-25 -10 -10 -20L0 -30L10 -20Q25 -10 15 4V20Z"/>';
  // The arch is 50 high, from -30 to 20, and the scale follows the rail: at a rail of 82 it is
  // drawn at full size, and a thinner rail shrinks it alike.
  const arches = alongRim(view, view.rail * 0.46, view.name === 'desktop' ? 108 : 88).map(({ point, turn }) =>
    place(arch, point, { turn, scale: view.rail / 82 }),
  );
  // The arches are joined into one group first, so a single call of relief covers the whole row.
  return relief(`<g fill="#f2c25e">${arches.join('')}</g>`, { edge: 3, height: 0.9, polish: 0.5 });
};

// The room: a court of the old town, under a hundred lanterns.

const horseshoe = (half: number, height: number): string =>
  `M${-half * 0.86} 0V${-height}Q${-half * 1.2} ${-height - half * 0.9} 0 ${-height - half * 1.5}
    Q${half * 1.2} ${-height - half * 0.9} ${half * 0.86} ${-height}V0Z`;

function drawCourt(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  const places = isWide ? [0.12, 0.31, 0.5, 0.69, 0.88] : [0.16, 0.5, 0.84];
  // Half the width of an opening and the height of its straight sides. The tip rises a further 1.5
  // halves, so on the desktop the inmost shape, with half 102, peaks 112 + 153 = 265 above the
  // floor.
  const [half, height] = isWide ? [106, 112] : [104, 170];
  // Each opening is three shapes painted from large to small, so the blue and the sand stay
  // visible as bands. The beads lie on the sand, and the inmost shape, painted after them, cuts
  // off what reaches inward.
  const openings = places.map((share) => {
    // An exact comparison, which holds because both lists contain the literal 0.5. Shift that
    // entry, and no opening gets the bright fill.
    const middle = share === 0.5;
    const within = middle ? 'down #ffe0a0 #ffb04a@60 #c9702c' : 'down #8a4a24 #d9853c@70 #7a3c1c';
    return place(
      `<path d="${horseshoe(half + 22, height)}" fill="${azure}"/>
        <path d="${horseshoe(half + 12, height)}" fill="${sand}"/>
      ${draw(
        13,
        (index) => `<circle cx="${Math.cos(Math.PI * (index / 12)) * (half + 2)}"
        cy="${-height - 26 - Math.sin(Math.PI * (index / 12)) * half * 0.9}" r="9"
        fill="${index % 2 ? saffron : azure}"/>`,
      )}
      <path d="${horseshoe(half - 4, height)}" fill="${within}"/>`,
      [width * share, floor],
    );
  });
  const carpets = draw(11, (index) => {
    // Strips start every 0.22 and are 0.11 wide, so carpet and bare floor alternate evenly. The
    // first begins at -1.1, the last at 1.1.
    const across = -1.1 + index * 0.22;
    return polygon([
      onFloor(view, across, 1),
      onFloor(view, across + 0.11, 1),
      onFloor(view, across + 0.11, 0),
      onFloor(view, across, 0),
    ]);
  });
  // From row 0 to row 6 the depth falls from 0.9 to 0.12, while the stroke grows from 5 to 17 and
  // the dashes from 12 to 48, so the bands look nearer.
  const bands = draw(
    7,
    (row) =>
      `<path d="M${at(onFloor(view, -1.1, 0.9 - row * 0.13))}L${at(onFloor(view, 1.1, 0.9 - row * 0.13))}"
      stroke="${sand}" stroke-opacity=".3" stroke-width="${5 + row * 2}" stroke-dasharray="${12 + row * 6}"/>`,
  );
  // The blue skirting is painted after the openings and hides their feet. It reaches 2 below the
  // floor line, where the floor then covers it, so no gap shows.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}"
    fill="across #7a3c1c #c9783c@30 #e0964f@50 #c9783c@70 #7a3c1c"/>${openings.join('')}
    <rect x="-40" y="${floor - 22}" width="${width + 80}" height="24" fill="${azure}"/>
    ${drawFloor(
      view,
      'down #b5602c #7a3a1e@24 #34170d',
      `<path d="${carpets}" fill="#8a2c20" opacity=".6"/>
      ${bands}`,
    )}`;
}

/** A lantern of pierced brass; its holes throw coloured light. */
const lantern = `
  <path d="M0 -340V-116" stroke="#3a1d12" stroke-width="5"/><path d="M-12 -116H12L26 -84H-26Z" fill="#b07a24"/>
  <path d="M-26 -84H26L62 -30H-62Z" fill="across #8a5a18 #ffd98a@40 #8a5a18"/>
  <path d="M-62 -30H62L50 60H-50Z" fill="round #fff6cf #ffc04a@50 #c97a24"/>
  <path d="M-50 60H50L0 116Z" fill="across #8a5a18 #ffd98a@40 #8a5a18"/>
  ${draw(
    5,
    (index) => `<path d="M${-44 + index * 22} -18L${-36 + index * 20} 14L${-42 + index * 21} 48
    L${-50 + index * 22} 14Z" fill="${['#d9473c', '#2f8a7a', '#1f6a9c', '#2f8a7a', '#d9473c'][index]}"
    opacity=".85"/>`,
  )}
  <path d="M-64 -30H64M-52 60H52" stroke="#7a4c14" stroke-width="8"/><circle cy="124" r="9" fill="#ffd98a"/>`;

/**
 * The point is the lantern's own origin, between roof and body, and the chain rises 340 * scale
 * from it. A lantern at y 84 with scale 0.72 has its chain end at about -161, above the picture;
 * hung much lower, the loose end would show. The light scales along and is laid over the brass.
 */
const litLantern = (point: Point, scale: number): string =>
  place(lantern, point, { scale }) + shine(point, 240 * scale, '#ffb84a', 0.6);

/** Spices in brass bowls, heaped to a point. */
const spices = `${(
  [
    [-110, '#c9402a'],
    [110, '#e8b52c'],
    [0, '#d9782c'],
  ] as const
)
  .map(
    ([x, color]) => `<g transform="translate(${x} ${x ? 0 : 34})">
    <path d="M-92 -84Q-40 -112 0 -216Q40 -112 92 -84Z" fill="slant #ffffff/0 #000/.3"/>
    <path d="M-92 -84Q-40 -112 0 -216Q40 -112 92 -84Z" fill="${color}"/>
    <path d="M8 -200Q44 -112 92 -84H20Z" fill="#000" opacity=".18"/>
    <path d="M-106 -88H106Q98 -10 40 0H-40Q-98 -10 -106 -88Z" fill="across #8a5a18 #ffe0a0@36 #9a6a20@60 #6d4210"/>
    </g>`,
  )
  .join('')}`;

/** A teapot on its tray, with two glasses. */
const tea = `
  <path d="M-40 0L-70 -150M40 0L70 -150M0 0V-150" stroke="#5a3018" stroke-width="14"/>
  <ellipse cy="-156" rx="150" ry="28" fill="across #9a6a20 #ffe6ae@40 #8a5a18"/>
  <path d="M-70 -176Q-96 -260 -34 -290L-20 -318H20L34 -290Q96 -260 70 -176Z"
    fill="across #8d959a #ffffff@36 #7a8287@70 #c9d0d4"/>
    <path d="M66 -210Q110 -220 132 -296" fill="none" stroke="#b9c1c6" stroke-width="16"/>
    <path d="M-64 -200Q-130 -220 -96 -280Q-80 -300 -50 -280" fill="none" stroke="#8d959a" stroke-width="11"/>
    <circle cy="-328" r="12" fill="#dfe5e8"/>
  ${[-112, 104]
    .map(
      (x) => `<path d="M${x - 17} -216H${x + 17}L${x + 13} -162H${x - 13}Z" fill="down #cfe6c0 #6fa04a"/>
    <path d="M${x - 17} -204H${x + 17}" stroke="${saffron}" stroke-width="6"/>`,
    )
    .join('')}`;

/**
 * The positions are fixed numbers fitted to each layout, not shares of the view. On the desktop
 * the six lanterns mirror each other about x = 800: 250 with 1350, 470 with 1130, 640 with 960.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${[
        [250, 52, 0.62],
        [470, 84, 0.72],
        [640, 40, 0.5],
        [960, 40, 0.5],
        [1130, 84, 0.72],
        [1350, 52, 0.62],
      ]
        .map(([x, y, scale]) => litLantern([x!, y!], scale!))
        .join('')}
      ${standing(spices, [150, 560], { scale: 0.86, foot: 230 })}
      ${standing(tea, [1472, 520], { scale: 0.84, foot: 150 })}
      ${glow([800, 900], 700, 90, { color: '#34170d', opacity: 0.5 })}`
    : `${litLantern([150, 200], 0.8)}${litLantern([660, 190], 0.86)}
      ${standing(spices, [90, 480], { scale: 0.62, foot: 230 })}${standing(tea, [730, 500], { scale: 0.7, foot: 150 })}
      ${standing(spices, [160, 1590], { scale: 0.74, foot: 230 })}`;

export const goldenMedinaFelt: Felt = {
  name: 'golden-medina',
  cloth: ['#1c5488', '#123c6b', '#0a2344'],
  rail: { tones: ['#c98a34', '#8f5c1c', '#4f300c'], trim: sand, polish: 0.5 },
  motif: drawMotif,
  ornament: arcade,
  quality: 40,
};

export const goldenMedinaRoom = furnishedRoom({
  name: 'golden-medina',
  night: '#220e08',
  lamp: '#ffb45a',
  surroundings: drawCourt,
  things: drawFurniture,
});
