// How things are formed and what they are made of.
import { around, repeat } from '../../lib/shapes';
import { short } from '../../lib/svg';
import { color, vector } from '../studio';
import type { Vector } from '../studio';

/** Throws back the more light the flatter it falls. */
export const lacquer = `finish{ambient 0 diffuse .82 specular .25 roughness .02 reflection{.01,.28 fresnel on} conserve_energy}
  interior{ior 1.5}`;

export const lacquered = (hex: string): string => `pigment{${color(hex)}} ${lacquer}`;

export const gold = `pigment{${color('#ffd27a')}}
  finish{ambient 0 diffuse .26 brilliance 1.3 specular .8 roughness .02 metallic reflection{.8 metallic}}`;

/** A disc of radius 1 without sharp edges, its middle at 0. */
export function disc(height: number, edge: number): string {
  const half = height / 2;
  const ring = (y: number) => `torus{${1 - edge},${edge} translate ${short(y, 3)}*y}`;
  return `merge{cylinder{${-half}*y,${half}*y,${1 - edge}} cylinder{${edge - half}*y,${half - edge}*y,1}
    ${ring(half - edge)}${ring(edge - half)}}`;
}

/** A block without sharp edges, its middle at 0. */
export const block = (size: Vector, roundness: number): string =>
  `superellipsoid{<${roundness},${roundness}> scale ${vector(size.map((side) => side / 2))}}`;

/** A bent rod through all points but the first and the last, which say where it comes from and goes to. */
export const rod = (points: readonly (readonly [x: number, y: number, radius: number])[]): string =>
  `sphere_sweep{cubic_spline ${points.length},
    ${points.map(([x, y, radius]) => `${vector([x, y, 0])},${radius}`).join(',')}}`;

/** The same thing on the left and on the right. */
export const pair = (thing: string): string => `object{${thing}} object{${thing} scale <-1,1,1>}`;

export type Outline = readonly (readonly [x: number, y: number])[];

/** From a box of 100 by 100 that is read from above, into one of 1 by 1 around 0 that is read upwards. */
export const closeOutline = (outline: Outline): Outline =>
  [...outline, outline[0]!].map(([x, y]) => [x / 100 - 0.5, 0.5 - y / 100] as const);

/** Cut out of a plate that lies flat between two heights. */
export function cutOut(outline: Outline, from: number, to: number): string {
  const closed = closeOutline(outline);
  return `prism{linear_spline ${from},${to},${closed.length},${closed.map(vector).join(',')}}`;
}

export type Profile = readonly (readonly [radius: number, height: number])[];

const LATHE_TURNS = 96;
const LATHE_STEPS = 7;

/** A line that runs softly through all points. */
function soften(points: Profile): Profile {
  const bends = points.slice(0, -1).flatMap((from, index) => {
    const to = points[index + 1]!;
    const [before, after] = [points[index - 1] ?? from, points[index + 2] ?? to];
    return repeat(LATHE_STEPS, (step) => {
      const way = step / LATHE_STEPS;
      const along = (axis: 0 | 1): number => {
        const [a, b, c, d] = [before[axis], from[axis], to[axis], after[axis]];
        return b + (way / 2) * (c - a + way * (2 * a - 5 * b + 4 * c - d + way * (3 * (b - c) + d - a)));
      };
      return [Math.max(0.001, along(0)), along(1)] as const;
    });
  });
  return [...bends, points.at(-1)!];
}

/** Turned on a lathe from a line that runs from the axis around the outside back to the axis. */
export function turned(profile: Profile): string {
  const line = soften(profile);
  const normals = line.map((point, index) => {
    const [from, to] = [line[index - 1] ?? point, line[index + 1] ?? point];
    return [to[1] - from[1], from[0] - to[0]] as const;
  });
  const turn = (points: Profile): string[] =>
    points.flatMap(([radius, height]) =>
      repeat(LATHE_TURNS, (index) => {
        const [x, z] = around([0, 0], index / LATHE_TURNS, radius);
        return vector([x, height, z]);
      }),
    );
  const faces = repeat(line.length - 1, (row) =>
    repeat(LATHE_TURNS, (index) => {
      const [near, far] = [row * LATHE_TURNS, (row + 1) * LATHE_TURNS];
      const next = (index + 1) % LATHE_TURNS;
      return [vector([near + index, far + index, near + next]), vector([near + next, far + index, far + next])];
    }),
  ).flat(2);
  return `mesh2{vertex_vectors${list(turn(line))} normal_vectors${list(turn(normals))}
    face_indices${list(faces)} inside_vector y}`;
}

/** Entries as the scene's language counts them. */
export const list = (entries: readonly string[]): string => `{${entries.length},${entries.join(',')}}`;
