/*
 * Paints a felt as coarse pixel art: a lagoon between two beaches, inside a rail that looks like a
 * swimming ring. Two functions, one for the cloth and one for the rail, each prepare what they
 * need for a view and return a second function that names the colour of a single cell. One painter
 * asks that function for cell after cell and turns runs of equal colour into SVG paths. Cells are
 * a quarter of the rail wide, so the rail's width sets the scale of the whole picture.
 */
import { depthAt, type Felt, type FeltView } from '../lib/felt';
import type { Point } from '../lib/shapes';
import { seededRandom } from '../sounds/signal';

/** The side of one pixel of this beach. Four of them make the rail. */
const sizeOf = (view: FeltView): number => view.rail / 4;

/** Paints what `colorAt` says, cell by cell; neighbours of one colour become one stroke. */
function paintPixels(view: FeltView, colorAt: (column: number, row: number) => string | undefined): string {
  const size = sizeOf(view);
  // Gathers the runs of each colour from all rows, so the result has one path per colour however
  // many cells there are.
  const strokes = new Map<string, string[]>();
  for (let row = 0; row * size < view.height; row += 1) {
    let start = 0;
    // Goes one step past the right edge on purpose: there the test below can't skip, so the last
    // run of the row is closed. With a width of 100 and cells of 10, column 11 does this.
    for (let column = 1; column * size <= view.width + size; column += 1) {
      // Asked again for the same cell at each step, so colorAt must give the same answer for the
      // same cell; a fresh random number in it would tear the runs apart.
      const color = colorAt(start, row);
      if (column * size <= view.width && colorAt(column, row) === color) continue;
      // A cell without a colour stays open, and what lies beneath shows through. Numbers are whole
      // cells here; the scale on the group brings them to size, and crispEdges avoids pale seams
      // between neighbours.
      if (color)
        strokes.set(color, [...(strokes.get(color) ?? []), `M${start} ${row}h${column - start}v1h${start - column}z`]);
      start = column;
    }
  }
  const paths = [...strokes].map(([color, path]) => `<path fill="${color}" d="${path.join('')}"/>`);
  return `<g shape-rendering="crispEdges" transform="scale(${size})">${paths.join('')}</g>`;
}

/**
 * The half step samples a cell in its middle and not at its corner.
 */
const centerOf = (view: FeltView, column: number, row: number): Point => [
  (column + 0.5) * sizeOf(view),
  (row + 0.5) * sizeOf(view),
];

const colors: Readonly<Record<string, string>> = {
  p: '#ff6f80',
  c: '#ffe9c9',
  g: '#2f9a5c',
  d: '#1c6e45',
  b: '#8a5a34',
  y: '#ffd065',
  o: '#e0872f',
  t: '#18aabd',
};

/**
 * Sprites are read row by row from the top, one letter per cell from the colours above, and a dot
 * is transparent. Rows of one sprite must be equally long, because the first row stands for its
 * width.
 */
const parasol = ['..ppcc..', '.pppccc.', 'ccppccpp', 'cccpcppp', 'pppcpccc', 'ppccppcc', '.cccppp.', '..ccpp..'];
const palm = ['.gg...gg.', 'ggggdgggg', '.ddgdgdd.', '..ggbgg..', 'gggdbdggg', 'gd.gdg.dg', 'g..ggg..g', '...gdg...'];
const starfish = ['..o..', 'ooooo', '.ooo.', '.o.o.'];
const towel = ['ttt', 'yyy', 'ttt', 'yyy', 'ttt', 'yyy'];

/** From the middle of the end of the table: along its edge, and inwards; in pixels. */
const things: readonly (readonly [sprite: readonly string[], along: number, inwards: number])[] = [
  [parasol, -15, 5],
  [towel, -6, 6],
  [palm, 9, 4],
  [starfish, 2, 9],
];

/** The colour of whatever lies on the beach there, if anything does. */
function thingAt(view: FeltView, column: number, row: number): string | undefined {
  const size = sizeOf(view);
  const wide = view.name === 'desktop';
  const [columns, rows] = [Math.round(view.width / size), Math.round(view.height / size)];
  // Everything lies on both beaches; this tells which half of the table the cell is in.
  const isSecondEnd = wide ? column > columns / 2 : row > rows / 2;
  for (const [sprite, along, inwards] of things) {
    const depth = inwards + 6;
    // At the second end the place is reflected about the middle, while the sprite stays upright.
    // The parasol, 8 wide at -15, covers -15 to -8 at the first end and 7 to 14 at the other.
    const middle = Math.round((wide ? rows : columns) / 2) + (isSecondEnd ? -along - sprite[0]!.length : along);
    const far = (wide ? columns : rows) - depth - sprite.length - (wide ? 1 : 5);
    const [left, top] = wide ? [isSecondEnd ? far : depth, middle] : [middle, isSecondEnd ? far : depth];
    // Outside the sprite the index gives undefined, so no test of its bounds is needed. A dot lets
    // the search go on, and where two things overlap the earlier entry wins.
    const mark = sprite[row - top]?.[column - left];
    if (mark && mark !== '.') return colors[mark];
  }
  return undefined;
}

/** Sand at both ends, and between them the lagoon, the deeper the darker. */
function beach(view: FeltView): (column: number, row: number) => string {
  // The fixed seed and the table filled in advance give a cell the same speck whenever it is asked
  // for, as the painter requires.
  const random = seededRandom('lagoon');
  const swell = Array.from({ length: 400 }, random);
  const wide = view.name === 'desktop';
  const reach = wide ? view.width / 2 : view.height / 2;
  return (column, row) => {
    const [x, y] = centerOf(view, column, row);
    // A dark band under the rail and 1.4 cells beyond it. It is tested before the things, so none
    // can cover it.
    if (depthAt(view, [x, y]) < view.rail + sizeOf(view) * 1.4) return '#0a4a5a';
    const thing = thingAt(view, column, row);
    if (thing) return thing;
    // `along` runs from 0 at the middle of the table to 1 at its ends; `across` counts cells in
    // the other direction and drives the waves. They shift the shore by 0.036 at most.
    const [along, across] = wide ? [Math.abs(x - reach) / reach, row] : [Math.abs(y - reach) / reach, column];
    const wave = Math.sin(across * 0.34) * 0.014 + Math.sin(across * 0.13 + 2) * 0.022;
    const shore = along + wave;
    const speck = swell[(column * 31 + row * 17) % 400]!;
    // The limits fall from sand over foam to deep water, and each test relies on those before it.
    // With along = 0.79 and a wave of 0.02 the cell is sand; with a wave of -0.02 it is 0.77 and
    // becomes foam. Between 0.62 and 0.635 two blues alternate like a chessboard to soften the
    // step.
    if (shore > 0.8) return speck > 0.93 ? '#c9954a' : '#dcab5c';
    if (shore > 0.775) return '#b98446';
    if (shore > 0.755) return '#bfeee4';
    if (shore > 0.7) return '#2a9aa2';
    if (shore > 0.62) return (column + row) % 2 && shore < 0.635 ? '#10707f' : '#178491';
    if (shore > 0.5) return speck > 0.985 ? '#2a9aa2' : '#10707f';
    return speck > 0.992 ? '#178491' : '#0c6173';
  };
}

/** The rail is a swimming ring: coral and cream, round and wet. */
function swimmingRing(view: FeltView): (column: number, row: number) => string | undefined {
  const { edge } = view;
  const [middleX, middleY] = [edge.x + edge.width / 2, edge.y + edge.height / 2];
  const stripes = view.name === 'desktop' ? 0.0075 : 0.0105;
  return (column, row) => {
    const [x, y] = centerOf(view, column, row);
    const depth = depthAt(view, [x, y]) / sizeOf(view);
    // Cells deeper than the rail's four stay empty, so the beach isn't painted over.
    if (depth > 4) return undefined;
    // Along the longer sides by their length, around the ends by the angle.
    const half = view.name === 'desktop' ? edge.width / 2 - edge.radiusX : edge.height / 2 - edge.radiusY;
    const along = view.name === 'desktop' ? x - middleX : y - middleY;
    const across = view.name === 'desktop' ? y - middleY : x - middleX;
    // On the straight sides this equals `along`, so the bend below is 0. Past them it stops at the
    // end of the straight, and the angle times the smaller radius carries the length on around the
    // curve.
    const straight = Math.max(-half, Math.min(half, along));
    const bend = Math.atan2(along - straight, Math.abs(across)) * Math.min(edge.radiusX, edge.radiusY);
    // Stripes are about 133 long on desktop and 95 otherwise. Adding 0.5 centres a coral one on
    // the middle of the side.
    const isCoral = Math.floor((straight + bend) * stripes + 0.5) % 2 === 0;
    const tones = isCoral ? ['#c94a5e', '#ff8f98', '#ff6f80', '#b33d52'] : ['#cdb28c', '#fff6e4', '#ffe9c9', '#b99c74'];
    // A depth just below 0 counts as the outermost ring. At exactly 4 the index misses the four
    // tones and the cell stays empty.
    const ring = Math.max(0, Math.floor(depth));
    // In the lower half the two middle tones change places, so the highlight is on the upper side
    // of the tube all the way round.
    return tones[y < middleY ? ring : ring === 1 ? 2 : ring === 2 ? 1 : ring];
  };
}

export const pixelParadiseFelt: Felt = {
  name: 'pixel-paradise',
  cloth: ['#0c6173', '#0c6173', '#0a4a5a'],
  rail: { tones: ['#c94a5e', '#c94a5e', '#8f3347'], trim: '#0a4a5a', trimWidth: 2, polish: 0, shade: 0 },
  calm: 0,
  quality: 60,
  // Calling beach(view) once prepares the specks; the function it returns then answers for all
  // cells.
  motif: (view) => paintPixels(view, beach(view)),
  ornament: (view) => paintPixels(view, swimmingRing(view)),
};
