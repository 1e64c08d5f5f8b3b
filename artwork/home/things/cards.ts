/*
 * Turns the SVG pictures of a card's front and back into skins and lays them on the two sides of
 * one curved mesh, returned as scene text for POV-Ray. Columns of two points run across an arc,
 * and the faces refer to those points by number. The points, normals and picture coordinates must
 * therefore stay in the same column order.
 */
import { readFileSync } from 'node:fs';
import { skin, vector } from '../studio';
import type { Vector } from '../studio';
import { list } from './shapes';

const CARD_STEPS = 14;

/** A playing card, upright and facing the camera, 1 wide and 1.4 high; `bend` in degrees from side to side. */
export function card(name: string, bend = 16): string {
  const face = skin(`card-${name}`, readFileSync(`public/images/deck-01/${name}.svg`, 'utf8'), 500);
  const back = skin('card-back', readFileSync('public/images/deck-01/1B.svg', 'utf8'), 500);
  // This radius makes the arc exactly 1 long, so bending never stretches the picture. With `bend`
  // 16 it is about 3.58, and the side edges lie at x ±0.498 and z 0.035. `bend` must not be 0,
  // which would make the radius infinite and the points NaN.
  const radius = 180 / (Math.PI * bend);
  const columns = Array.from({ length: CARD_STEPS + 1 }, (_, index) => {
    const share = index / CARD_STEPS;
    const angle = ((share - 0.5) * bend * Math.PI) / 180;
    const point = (y: number): Vector => [Math.sin(angle) * radius, y, (1 - Math.cos(angle)) * radius];
    return { share, points: [point(-0.7), point(0.7)], normal: [-Math.sin(angle), 0, -Math.cos(angle)] as const };
  });
  const faces = Array.from({ length: CARD_STEPS }, (_, index) => {
    // Each column gives its lower and then its upper point, so column 3 owns points 6 and 7, and
    // its strip ends at 8 and 9.
    const first = index * 2;
    return [vector([first, first + 1, first + 2]), vector([first + 1, first + 3, first + 2])];
  }).flat();
  const paper = (picture: string) =>
    `uv_mapping pigment{image_map{png "${picture}" interpolate 2 once}}
      finish{ambient 0 diffuse .88 specular .12 roughness .05}`;
  return `mesh2{
    vertex_vectors${list(columns.flatMap(({ points }) => points.map(vector)))}
    normal_vectors${list(columns.flatMap(({ normal }) => [vector(normal), vector(normal)]))}
    uv_vectors${list(columns.flatMap(({ share }) => [vector([share, 0]), vector([share, 1])]))}
    face_indices${list(faces)}
    texture{${paper(face)}} interior_texture{${paper(back)}}}`;
}
