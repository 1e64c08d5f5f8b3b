/*
 * Draws a riverboat felt and a saloon looking out on a river, both as strings of SVG markup. The
 * fixed pieces, such as the wheel, the steamer and the settee, are built once when the module
 * loads; functions then scale and place them for a given view. The saloon is stacked from the far
 * shore to the near floor, and its columns, arches and railing are computed from the width.
 * Furniture has fixed coordinates for each of two layouts.
 */
import { alongRim, atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/**
 * The railing in drawSaloon repeats this white as a plain #f3ead8, so it does not follow a change
 * here.
 */
const [white, red] = ['#f3ead8', '#a52a3a'];

// The felt: a paddle wheel turns at each end, half behind the rail.

const paddle = (turn: number): string =>
  `<g transform="rotate(${turn})"><path d="M-9 -60V-420M9 -60V-420" stroke="${white}" stroke-width="7"/>
  <rect x="-62" y="-438" width="124" height="62" rx="5" fill="${red}" stroke="${white}" stroke-width="5"/></g>`;

/**
 * Sixteen paddles at 22.5 degrees fill the circle, and the half step of 11.25 leaves a gap, not a
 * paddle, at the top. Rings and hub come afterwards to cover the inner ends of the spokes, which
 * start at 60.
 */
const wheel = `${draw(16, (index) => paddle(index * 22.5 + 11.25))}
  <g fill="none" stroke="${white}"><circle r="356" stroke-width="13"/><circle r="222" stroke-width="9"/>
  <circle r="72" stroke-width="14"/></g><circle r="60" fill="${red}"/>`;

/** The edge of the cloth is cut like the woodwork over a deck. */
const lace = (view: FeltView): string =>
  alongRim(view, view.rail + 8, view.name === 'desktop' ? 76 : 60)
    .map(({ point, turn }) =>
      place(
        `<path d="M-34 0Q-34 30 -12 30Q-6 48 0 48Q6 48 12 30Q34 30 34 0Z"
      fill="${white}"/><circle cy="15" r="7" fill="#1f4436"/>`,
        point,
        { turn },
      ),
    )
    .join('');

/**
 * The lace lies over the wheels with an opacity of its own. Its scallops are 68 wide whatever the
 * spacing, so the counts of 76 and 60 in lace must suit the length of the rim: fewer open gaps,
 * more make them overlap.
 */
const drawMotif = (view: FeltView): string =>
  `<g opacity=".33">${atEnds(
    view,
    `<g transform="scale(${view.name === 'desktop' ? 0.96 : 0.86})">${wheel}
    </g>`,
    -10,
  )}</g><g opacity=".38">${lace(view)}</g>`;

// The room: a white saloon on the upper deck; another boat passes at dusk.

const steamer = `
  <path d="M-230 0H210L236 -34H-236Z" fill="#1d1a2c"/>
  ${[0, 1, 2]
    .map(
      (deck) => `<rect x="${-210 + deck * 26}" y="${-74 - deck * 40}" width="${400 - deck * 62}"
  height="36" fill="#43344a"/>
    ${draw(
      12 - deck * 2,
      (index) => `<rect x="${-198 + deck * 26 + index * 32}" y="${-66 - deck * 40}" width="16"
    height="20" fill="#ffd58a"/>`,
    )}`,
    )
    .join('')}
  <path d="M-96 -150V-262M-36 -150V-262" stroke="#1d1a2c" stroke-width="19"/>
  <path d="M-114 -262L-108 -282H-84L-78 -262ZM-54 -262L-48 -282H-24L-18 -262Z" fill="#1d1a2c"/>
  <circle cx="212" cy="-44" r="62" fill="none" stroke="#7a2434" stroke-width="15"/>
  <path d="M212 -106V18M150 -44H274M168 -88L256 0M168 0L256 -88" stroke="#7a2434" stroke-width="7"/>
  <path d="M-96 -284Q-40 -330 40 -318Q150 -346 240 -318" stroke="#d9a6a0" stroke-opacity=".6" stroke-width="26"
  stroke-linecap="round" fill="none"/>`;

function drawRiver({ width, floor, name }: RoomView): string {
  const isWide = name === 'desktop';
  // The waterline. Hills, steamer and glints are all measured from it, so the whole scene moves
  // with this one number.
  const bank = floor * (isWide ? 0.5 : 0.62);
  // Eighteen hills of 0.06 widths make 1.08 widths, enough to pass the right edge. Their tops vary
  // by a remainder between 0 and 33. The steamer stands 16 below the waterline, so that its hull
  // sits in the water and not on the horizon, and the glints come last to lie on the surface.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${bank + 42}" fill="down #5b4a78 #c46f76@55 #ffbf86"/>
    <path d="M-40 ${bank}V${bank - 30}${draw(
      18,
      (index) => `Q${index * width * 0.06 - 10}
    ${bank - 52 - ((index * 31) % 34)} ${(index + 1) * width * 0.06} ${bank - 26}`,
    )}V${bank}Z" fill="#4a3350"/>
    <rect x="-40" y="${bank}" width="${width + 80}" height="${floor}" fill="down #f0a685 #80566f@45 #3d2f4c"/>
    ${place(steamer, [width * 0.5, bank + 16], { scale: isWide ? 0.52 : 0.62 })}
    ${draw(
      9,
      (index) => `<path d="M${width * 0.36 + ((index * 53) % 190)}
    ${bank + 34 + index * 10}h${70 + ((index * 41) % 80)}" stroke="#ffdc9a" stroke-opacity=".75" stroke-width="6"/>`,
    )}`;
}

/** Carved brackets between two white columns. */
function bracketArch(width: number, drop: number): string {
  const half = width / 2;
  // One closed outline, thin in the middle and deep at the columns: with a drop of 200 it hangs 12
  // down at the centre and 200 at both ends. It starts at -60 to run out over the top edge. The
  // circles are painted in a dark tone and are not holes, so the river does not show through them.
  return `<path fill-rule="evenodd" d="M${-half} -60H${half}V${drop}Q${half * 0.92} ${drop * 0.34} ${half * 0.5}
    ${drop * 0.28}Q${half * 0.2} ${drop * 0.24} 0 ${drop * 0.06}Q${-half * 0.2} ${drop * 0.24} ${-half * 0.5}
    ${drop * 0.28}Q${-half * 0.92} ${drop * 0.34} ${-half} ${drop}Z" fill="down #c9b9a4 #fff8ea"/>
    ${[-1, 1]
      .map(
        (side) => `<circle cx="${side * half * 0.8}" cy="${drop * 0.2}" r="${drop * 0.1}" fill="#7a5560"/>
    <circle cx="${side * half * 0.55}" cy="${drop * 0.08}" r="${drop * 0.065}" fill="#7a5560"/>`,
      )
      .join('')}`;
}

function drawSaloon(view: RoomView): string {
  const { width, floor, name } = view;
  const bay = name === 'desktop' ? 330 : 270;
  // Rounding up lets the bays overhang evenly on both sides. At width 1600 and a bay of 330 there
  // are five, 1650 in all, with the outer columns at -25 and 1625.
  const count = Math.ceil(width / bay);
  // One column more than there are arches, since a column stands on both sides of each bay.
  const columns = draw(count + 1, (index) => {
    const x = width / 2 + (index - count / 2) * bay;
    return `<rect x="${x - 15}" y="-40" width="30" height="${floor + 42}" fill="across #a8947f #fffaf0@36 #8d7868"/>
      <rect x="${x - 23}" y="${floor * 0.52}" width="46" height="13" fill="#d9b273"/>`;
  });
  // Half a bay off the columns: the first arch is centred on 140, between columns at -25 and 305.
  // Both formulas must keep the same bay and count, or the brackets miss their columns.
  const arches = draw(count, (index) => {
    const x = width / 2 + (index - (count - 1) / 2) * bay;
    return place(bracketArch(bay, floor * 0.4), [x, 0]);
  });
  const rail = draw(
    Math.ceil(width / 34),
    (index) => `<path d="M${index * 34} ${floor * 0.74}V${floor}"
    stroke="#f3ead8" stroke-width="9"/>`,
  );
  // The river goes first and the railing before it; columns and arches then cover the railing
  // where they cross. The floor is last because the water and the feet of the columns run past the
  // floor line.
  return `${drawRiver(view)}${rail}<rect x="-40" y="${floor * 0.7}" width="${width + 80}" height="15"
    fill="#8b2f38"/>${columns}${arches}
    ${drawFloor(
      view,
      'down #8a3d40 #57242a@28 #24100f',
      `<path d="${boardSeams(view, 16)}" stroke="#d9b273"
    stroke-opacity=".32" stroke-width="7"/>`,
    )}`;
}

/** A life buoy on its hook. */
const buoy = `<circle r="80" fill="none" stroke="#20100f" stroke-opacity=".4" stroke-width="42" transform="translate(5
  9)"/><circle r="80" fill="none" stroke="${white}" stroke-width="40"/>
  <circle r="80" fill="none" stroke="${red}" stroke-width="40" stroke-dasharray="62.8 62.8" stroke-dashoffset="31"/>
  <circle r="97" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="5"/>
  <circle r="110" fill="none" stroke="#d9b273" stroke-width="6"/>`;

/** The ship's bell on its bracket. */
const bell = `<path d="M-96 -120H20V-76" stroke="#3a2a20" stroke-width="13" fill="none"/>
  <path d="M-96 -160V-70" stroke="#3a2a20" stroke-width="17"/>
  <path d="M20 -78Q70 -74 72 -10Q74 30 104 50H-64Q-34 30 -32 -10Q-30 -74 20 -78Z" fill="across #7d5422 #fff0b8@36
  #c9963f@55 #5f3f17"/><path d="M-68 50H108V62H-68Z" fill="#8a6128"/>
  <circle cx="20" cy="74" r="13" fill="#5f3f17"/><path d="M20 86V150" stroke="${white}" stroke-width="7"/>
  <path d="M13 130h14v36h-14Z" fill="${red}"/>`;

/** A velvet settee with a carved back. */
const settee = `
  <path d="M-200 -110Q-210 -250 -110 -250Q0 -320 110 -250Q210 -250 200 -110Z" fill="#d9b273"/>
  <path d="M-184 -110Q-190 -234 -106 -234Q0 -298 106 -234Q190 -234 184 -110Z" fill="down #c23f4e #7a1f2b"/>
  ${[
    [-110, -180],
    [-37, -200],
    [37, -200],
    [110, -180],
    [-74, -146],
    [0, -150],
    [74, -146],
  ]
    .map(
      ([x, y]) => `<circle
  cx="${x}" cy="${y}" r="7" fill="#f0c98a"/>`,
    )
    .join('')}
  <path d="M-214 -118Q0 -142 214 -118V-56H-214Z" fill="down #d65563 #8b2431"/>
  <path d="M-216 -58H216V-42H-216Z" fill="#d9b273"/><path d="M-190 -42Q-196 -16 -176 0M190 -42Q196 -16 176 0"
  stroke="#d9b273" stroke-width="13" fill="none"/>`;

/**
 * The globe is centred on the origin and the rod goes up from it, which lets litLamp use one point
 * for both lamp and shine. At y 60 and scale 0.7 the rod starts at -80, above the picture.
 */
const globeLamp = `<path d="M0 -200V-58" stroke="#b08a4a" stroke-width="7"/>
  <path d="M-24 -58H24L16 -40H-16Z" fill="#d9b273"/><circle r="44" fill="round #ffffff #fff0c4@55 #f0c070"/>`;

const litLamp = (point: Point, scale: number): string =>
  place(globeLamp, point, { scale }) + shine(point, 270 * scale, '#ffd594', 0.6);

/**
 * Things that hang are set with place; the settee alone stands, with a foot. It is 216 wide to
 * either side, or 186 at scale 0.86, so at x 180 its left arm just passes the edge.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(buoy, [150, 205], { scale: 0.76 })}${place(bell, [1440, 210], { scale: 0.95 })}
      ${litLamp([470, 60], 0.7)}${litLamp([1130, 60], 0.7)}
      ${standing(settee, [180, 800], { scale: 0.86, foot: 210 })}`
    : `${place(buoy, [110, 290], { scale: 0.82 })}${place(bell, [700, 270], { scale: 0.8 })}
      ${litLamp([250, 150], 0.7)}${litLamp([560, 150], 0.7)}
      ${standing(settee, [170, 1590], { scale: 0.86, foot: 210 })}`;

/**
 * Half the rail's width puts the line along its middle.
 */
const redLine = (view: FeltView): string =>
  rimShape(
    view,
    view.rail * 0.5,
    `fill="none" stroke="${red}"
  stroke-width="13"`,
  );

export const riverboatStateroomFelt: Felt = {
  name: 'riverboat-stateroom',
  cloth: ['#2f6650', '#234a3c', '#132c23'],
  rail: { tones: ['#fffaf0', '#d3c4ae', '#8d7d6c'], trim: '#d9b273', polish: 0.3 },
  motif: drawMotif,
  ornament: redLine,
  quality: 56,
};

export const riverboatStateroomRoom = furnishedRoom({
  name: 'riverboat-stateroom',
  night: '#1c0d10',
  lamp: '#ffc4a0',
  surroundings: drawSaloon,
  things: drawFurniture,
});
