/*
 * Paints a felt and a room of dark stone over fire, as SVG text. Both rest on the same idea: glows
 * go down first, then a sheet of scattered points is divided into cells, and each cell is shrunk
 * so that the fire shows through the gaps. The plates must therefore follow the glow in every
 * string. Each stone layer starts a generator from a fixed word of its own, so a change to one
 * layer leaves the numbers of the others alone.
 */
import { divide, scatter, shrink } from '../lib/cells';
import { atEnds, type Felt, type FeltView } from '../lib/felt';
import { glow, gradient, relief } from '../lib/light';
import { onFloor, type Room, type RoomView } from '../lib/room';
import { shadeCorners } from '../lib/scenery';
import { draw, polygon, type Point } from '../lib/shapes';
import { seededRandom } from '../sounds/signal';

const night = '#08070a';
const ember = '#e8622a';

/** The fire under the plates burns at the ends of the table alone. */
function embers(view: FeltView): string {
  // The glows get smaller as they get paler, and later ones lie on top, so the brightest sits in
  // the middle. At 660 they measure 726 by 660, 528 by 462 and 330 by about 238.
  const reach = view.name === 'desktop' ? 660 : 600;
  return atEnds(
    view,
    glow([0, 0], reach * 1.1, reach, { color: '#b5360f' }) +
      glow([0, 0], reach * 0.8, reach * 0.7, { color: '#ff7a2c' }) +
      glow([0, 0], reach * 0.5, reach * 0.36, { color: '#ffd28a' }),
  );
}

/** Plates of volcanic glass. Each catches the lamp from a side of its own. */
function plates({ width, height }: FeltView): string {
  const random = seededRandom('obsidian');
  return divide(scatter(random, width, height, 150), width, height)
    .filter(({ corners }) => corners.length > 2)
    .map((cell) => {
      const corners = shrink(cell, 7);
      // The gradient runs from a random corner to one roughly opposite: with 5 corners and a start
      // of 3, the far one is (3 + 3) % 5 = 1.
      const start = Math.floor(random() * corners.length);
      const glass = gradient(corners[start]!, corners[(start + Math.ceil(corners.length / 2)) % corners.length]!, [
        [0, '#3b3a43'],
        [0.45, '#1d1c22'],
        [1, '#131217'],
      ]);
      return `${glass.definition}<path d="${polygon(corners)}" fill="${glass.fill}" stroke="${glass.fill}"
        stroke-width="5" stroke-linejoin="round"/>`;
    })
    .join('');
}

export const obsidianEmberFelt: Felt = {
  name: 'obsidian-ember',
  cloth: ['#1f1e24', '#131216', '#0b0a0d'],
  rail: { tones: ['#34313a', '#1e1c21', '#141216'], trim: ember, trimWidth: 8, polish: 0.8 },
  calm: 0.8,
  motif: (view) => embers(view) + plates(view),
};

/** Columns of basalt, as they stand where lava cooled, with the fire behind them. */
function columns(view: RoomView): string {
  const random = seededRandom('basalt');
  const { width, height, floor } = view;
  const step = view.name === 'desktop' ? 62 : 58;
  return draw(Math.ceil(width / step) + 1, (index) => {
    const x = index * step - step / 2;
    const fromMiddle = Math.abs(x + step / 2 - width / 2) / (width / 2);
    // In the middle the top lies between 0.67 and 1.01 of the floor line's height, at the sides
    // between about 0.11 and 0.17, so tall columns frame a low gap where the glow shows.
    const top = floor * (0.84 - fromMiddle * 0.7) * (0.8 + random() * 0.4);
    const foot = floor + 10 + fromMiddle ** 2 * height * 0.12 + random() * 14;
    const side = gradient(
      [x, 0],
      [x + step, 0],
      [
        [0, '#3f363d'],
        [0.3, '#29232b'],
        [0.72, '#17131a'],
        [1, '#5a2a1a'],
      ],
    );
    const face: readonly Point[] = [
      [x, top + 12],
      [x + step * 0.3, top + 22],
      [x + step * 0.75, top + 22],
      [x + step, top + 10],
    ];
    // The back edge is listed from right to left, so the outline carries on from the face without
    // crossing itself.
    const lid: readonly Point[] = [...face, [x + step * 0.7, top], [x + step * 0.25, top]];
    return `${side.definition}<path d="${polygon([...face, [x + step, foot], [x, foot]])}" fill="${side.fill}"/>
      <path d="${polygon(lid)}" fill="#6b4f52"/>`;
  });
}

/** The same plates underfoot; the fire shows between them at the sides. */
function lavaFloor(view: RoomView): string {
  const { width, height, floor } = view;
  const random = seededRandom('lava');
  // Plates are cut on a flat sheet of this size and mapped to the floor corner by corner, gaps
  // included. Across the sheet x becomes -3 to 3, and y becomes 1 at the first row down to 0 at
  // the last.
  const [columnsOfPlates, rowsOfPlates] = [2400, view.name === 'desktop' ? 1300 : 4200];
  const stone = gradient(
    [0, floor],
    [0, height],
    [
      [0, '#3a2220'],
      [0.3, '#1f191d'],
      [1, '#121015'],
    ],
  );
  const ground = divide(scatter(random, columnsOfPlates, rowsOfPlates, 130), columnsOfPlates, rowsOfPlates)
    .filter(({ corners }) => corners.length > 2)
    .map((cell) =>
      polygon(shrink(cell, 6).map(([x, y]) => onFloor(view, (x / columnsOfPlates - 0.5) * 6, 1 - y / rowsOfPlates))),
    )
    .join('');
  const fire = (x: number, y: number): string =>
    glow([x, y], width * 0.42, height * 0.26, { color: ember }) +
    glow([x, y], width * 0.24, height * 0.15, { color: '#ffb25a' });
  return `${stone.definition}<rect y="${floor}" width="${width}" height="${height - floor}" fill="#0c0a0d"/>
    ${fire(width * 0.04, height * 0.8)}${fire(width * 0.96, height * 0.8)}${fire(width / 2, height * 1.04)}
    <path d="${ground}" fill="${stone.fill}"/>`;
}

export const obsidianEmberRoom: Room = {
  name: 'obsidian-ember',
  night: night,
  calm: 0.45,
  paint: (view) => {
    const { width, floor } = view;
    // The floor's opaque ground cuts off the lower part of the glow, and the columns must follow
    // it because their feet reach below the floor line.
    return `${glow([width / 2, floor * 0.9], width * 0.62, floor * 1.05, { color: '#d24a18' })}
      ${glow([width / 2, floor * 0.95], width * 0.3, floor * 0.6, { color: '#ffb35a', opacity: 0.8 })}
      ${lavaFloor(view)}${relief(columns(view), { edge: 2, polish: 0.15 })}${shadeCorners(view, night)}`;
  },
};
