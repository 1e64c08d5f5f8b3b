/*
 * Draws a theme as SVG strings in two halves: a felt with part of a snowflake made of circuit
 * traces and a lit strip along the rail, and a room with a polar night over a frozen sea. The felt
 * gets its motif from arm by way of snowflake, while the room stacks sky, stars, aurora, peaks and
 * ice from back to front. Chance comes from seeded generators made anew inside the painting
 * functions, so painting the same view again uses the same numbers.
 */
import { divide, scatter, shrink } from '../lib/cells';
import { atEnds, rimShape, type Felt } from '../lib/felt';
import { blurred, glow, gradient, relief } from '../lib/light';
import { onFloor, type Room, type RoomView } from '../lib/room';
import { shadeCorners } from '../lib/scenery';
import { around, at, draw, place, polygon, polyline, repeat, type Point } from '../lib/shapes';
import { seededRandom } from '../sounds/signal';

const night = '#040c1a';
const ice = '#36cfff';

/** One arm of a snowflake, soldered: its branches are traces that end in a pad. */
function arm(length: number): { traces: string; pads: readonly Point[] } {
  const pads: Point[] = [[0, -length]];
  const branches = [0.24, 0.4, 0.56, 0.72, 0.86].flatMap((foot, index) => {
    // The two lists run in step: foot says where a branch begins, this factor how far it reaches.
    // With length 560 the second branch starts at y -224 with a reach of 168, bends at y -308 and
    // ends at y -378.56. A new foot needs a factor of its own.
    const reach = length * [0.16, 0.3, 0.25, 0.17, 0.08][index]!;
    return [-1, 1].map((side) => {
      const start: Point = [0, -length * foot];
      const bend: Point = [side * reach * 0.87, start[1] - reach * 0.5];
      const end: Point = [bend[0], bend[1] - reach * 0.42];
      pads.push(end);
      // The trace stops 9 short of the pad's centre, which is the radius snowflake gives the pads.
      return polyline([start, bend, [end[0], end[1] + 9]]);
    });
  });
  return {
    traces:
      polyline([
        [0, 0],
        [0, 12 - length],
      ]) + branches.join(''),
    pads,
  };
}

function snowflake(length: number): string {
  const { traces, pads } = arm(length);
  const drawn = `<path d="${traces}"/>${pads.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="9"/>`).join('')}`;
  // The arms stand 60 degrees apart, but the two of six that would point down are left out.
  const arms = [-90, -30, 30, 90].map((turn) => place(drawn, [0, 0], { turn })).join('');
  const ring = (radius: number): string =>
    `<path d="${polygon(repeat(6, (corner) => around([0, 0], corner / 6 + 1 / 12, radius)))}"/>`;
  // The group sets no stroke colour or width because it is used twice: wide and blurred as a halo,
  // then thin on top with the fading gradient. Its fill of none turns the pads into open rings.
  const flake = `<g fill="none" stroke-linecap="round" stroke-linejoin="round">${arms}${ring(length * 0.16)}${ring(length * 0.31)}</g>`;
  const cold = gradient(
    [0, 0],
    [0, -length],
    [
      [0, '#a8efff'],
      [0.5, ice, 0.6],
      [1, ice, 0.15],
    ],
  );
  return `${cold.definition}<g stroke="${ice}" stroke-width="12" opacity=".45">${blurred(flake, 14)}</g>
    <g stroke="${cold.fill}" stroke-width="5">${flake}</g>`;
}

export const arcticCircuitFelt: Felt = {
  name: 'arctic-circuit',
  cloth: ['#12375f', '#0a2242', '#051226'],
  rail: { tones: ['#8ea6b8', '#5b7389', '#33475a'], trim: ice, trimWidth: 7, polish: 0.7 },
  calm: 0.6,
  quality: 52,
  motif: (view) => {
    const reach = view.name === 'desktop' ? 560 : 450;
    return atEnds(view, glow([0, 0], reach * 1.1, reach, { color: '#1584bd', opacity: 0.5 }) + snowflake(reach));
  },
  ornament: (view) => {
    // The glow and the bright core below must keep the same dash pattern, or the light would slip
    // away from the lit pieces.
    const strip = (color: string, width: number, more = ''): string =>
      rimShape(view, view.rail * 0.5, `fill="none" stroke="${color}" stroke-width="${width}" ${more}`);
    return `${relief(strip('#16283a', 20), { edge: 3, polish: 0.3 })}
      <g opacity=".8">${blurred(strip(ice, 12, 'stroke-dasharray="150 42"'), 8)}</g>
      ${strip('#c9f6ff', 5, 'stroke-dasharray="150 42"')}`;
  },
};

/** Curtains of light over the ice. */
function aurora(view: RoomView): string {
  const { width, floor } = view;
  // The three curtains share this generator, and each takes 47 numbers: a phase, then one for each
  // of its 46 rays. Changing the number of rays or the order of the curtains reshapes the later
  // ones.
  const random = seededRandom('aurora');
  const curtain = (color: string, foot: number, height: number): string => {
    const rays = 46;
    const phase = random() * 6;
    return draw(rays, (index) => {
      // Rays run from 5% left of the picture to 5% right of it. Their step is about 0.0244 of the
      // width and a ray is about 0.0326 wide, so neighbours overlap without gaps.
      const x = (index / (rays - 1)) * width * 1.1 - width * 0.05;
      const wave = Math.sin(index * 0.22 + phase) + Math.sin(index * 0.09 + phase * 2);
      const y = floor * (foot + wave * 0.07);
      const rise = floor * height * (0.6 + random() * 0.5);
      const light = gradient(
        [0, y],
        [0, y - rise],
        [
          [0, color, 0],
          [0.12, color, 0.65],
          [1, color, 0],
        ],
      );
      return `${light.definition}<rect x="${x.toFixed(0)}" y="${(y - rise).toFixed(0)}" width="${(width / rays) * 1.5}"
        height="${rise.toFixed(0)}" fill="${light.fill}"/>`;
    });
  };
  const curtains = curtain('#2bd8c0', 0.72, 0.72) + curtain('#3aa8ff', 0.5, 0.5) + curtain('#7a6bff', 0.34, 0.34);
  return `<g style="mix-blend-mode:screen">${blurred(curtains, 9)}</g>`;
}

/** Peaks of ice, lit from the left by the sky. */
function peaks(view: RoomView, height: number, tone: string, shade: string, seed: string): string {
  const random = seededRandom(seed);
  const { width, floor } = view;
  const count = view.name === 'desktop' ? 9 : 5;
  return draw(count, (index) => {
    const x = ((index + 0.5 + (random() - 0.5) * 0.7) / count) * width;
    const top: Point = [x, floor - floor * height * (0.55 + random() * 0.6)];
    const [left, right] = [x - (width / count) * (0.8 + random() * 0.5), x + (width / count) * (0.8 + random() * 0.5)];
    // Both faces share this jagged ridge, so they meet without a gap. It ends 6 below the horizon,
    // where seaIce, painted later, covers the foot.
    const ridge: readonly Point[] = [
      top,
      [x + 18, top[1] + (floor - top[1]) * 0.4],
      [x - 12, top[1] + (floor - top[1]) * 0.7],
      [x + 26, floor + 6],
    ];
    return `<path fill="${tone}" d="${polygon([...ridge, [left, floor + 6]])}"/>
      <path fill="${shade}" d="${polygon([...ridge, [right, floor + 6]])}"/>`;
  });
}

/** A frozen sea, with current running in its cracks. */
function seaIce(view: RoomView): string {
  const { width, height, floor } = view;
  const [columns, rows] = [2400, view.name === 'desktop' ? 1300 : 4200];
  // Floes are cut and shrunk on a flat sheet and only then laid on the floor, so the cracks follow
  // the same perspective as the ice. Cells with fewer than three corners have no area and are
  // dropped.
  const floes = divide(scatter(seededRandom('floes'), columns, rows, 210), columns, rows)
    .filter(({ corners }) => corners.length > 2)
    .map((cell) => polygon(shrink(cell, 3).map(([x, y]) => onFloor(view, (x / columns - 0.5) * 6, 1 - y / rows))))
    .join('');
  const sheet = gradient(
    [0, floor],
    [0, height],
    [
      [0, '#2a7d99'],
      [0.25, '#12415f'],
      [1, '#071a30'],
    ],
  );
  const current =
    glow([0, height * 0.85], width * 0.5, height * 0.3, { color: ice }) +
    glow([width, height * 0.85], width * 0.5, height * 0.3, { color: ice });
  // The dark water and the glow go first, so that the floes on top leave them to shine through the
  // cracks.
  return `${sheet.definition}<rect y="${floor}" width="${width}" height="${height - floor}" fill="#0b2c48"/>${current}
    <path d="${floes}" fill="${sheet.fill}"/>`;
}

const stars = (view: RoomView): string => {
  const random = seededRandom('stars');
  const spots = draw(70, () => {
    const point: Point = [random() * view.width, random() * view.floor * 0.7];
    return `M${at(point)}h.01`;
  });
  return `<path d="${spots}" stroke="#dff6ff" stroke-width="3" stroke-linecap="round" opacity=".6"/>`;
};

export const arcticCircuitRoom: Room = {
  name: 'arctic-circuit',
  night: night,
  calm: 0.4,
  paint: (view) => {
    const sky = gradient(
      [0, 0],
      [0, view.floor],
      [
        [0, '#050d22'],
        [1, '#0d3a5a'],
      ],
    );
    // The sky runs 2 past the horizon so that no seam opens above the sea. The aurora blends with
    // what is already painted, so it must follow the sky and stars and come before the peaks that
    // stand in front of it.
    return `${sky.definition}<rect width="${view.width}" height="${view.floor + 2}" fill="${sky.fill}"/>${stars(view)}
      ${aurora(view)}${peaks(view, 0.42, '#2f7f9f', '#154a69', 'far')}${peaks(view, 0.26, '#7cc6da', '#2a6d8c', 'near')}
      ${seaIce(view)}${glow([view.width / 2, view.floor], view.width * 0.75, view.height * 0.05, { color: '#7fd6e6', opacity: 0.5 })}${shadeCorners(view, night)}`;
  },
};
