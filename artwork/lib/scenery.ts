// What rooms are furnished with: how far away a thing is, and how it stands on the floor.
import { blurred, glow } from './light';
import { onFloor, type Room, type RoomView } from './room';
import { at, between, draw, place, type Point } from './shapes';

/** Walls and views: well out of focus. */
export const far = (markup: string): string => blurred(markup, 3.2);

/** Furniture beside the table: nearly in focus. */
export const near = (markup: string): string => blurred(markup, 1.1);

interface Standing {
  scale?: number;
  /** How wide its foot is before scaling. */
  foot: number;
}

/** Puts a thing that was drawn upwards from 0, 0 on the floor, with its shadow. */
export function standing(markup: string, point: Point, { scale = 1, foot }: Standing): string {
  const shade = glow(point, foot * scale * 0.85, foot * scale * 0.2, { color: '#000000', opacity: 0.75 });
  return shade + place(markup, point, { scale });
}

/** Light in the air around a lamp. */
export const shine = (point: Point, radius: number, color: string, opacity: number, flatness = 1): string =>
  glow(point, radius, radius * flatness, { color, opacity, blend: 'screen' });

/** The table's name and tools stand in white at the head of the room, the player's controls at its foot. */
const shadeHeadAndFoot = ({ width, height }: RoomView, night: string): string =>
  `<rect width="${width}" height="${height}" fill="down ${night}/.66 ${night}/.28@11 ${night}/0@26 ${night}/0@56 ${night}/.62@92"/>`;

/** For a room whose middle shines: it darkens only what lies under the table's name and tools. */
export function shadeCorners({ name, width, height }: RoomView, night: string): string {
  if (name === 'mobile') {
    return `<rect width="${width}" height="${height}" fill="down ${night}/.8 ${night}/.62@4.5 ${night}/0@13"/>`;
  }
  return [0.08, 0.95]
    .map((share) => glow([width * share, 0], width * 0.32, height * 0.19, { color: night, opacity: 0.88 }))
    .join('');
}

/** The seams of so many boards, from the far wall towards the player. */
export const boardSeams = (view: RoomView, count: number): string =>
  draw(count + 1, (index) => {
    const across = (index / count - 0.5) * 7.6;
    return `M${at(onFloor(view, across, 1))}L${at(onFloor(view, across, 0))}`;
  });

/** Flat colour from wall to wall, with something on it. */
export const drawFloor = ({ width, height, floor }: RoomView, paint: string, markup = ''): string =>
  `<rect x="-40" y="${floor}" width="${width + 80}" height="${height - floor + 40}" fill="${paint}"/>${markup}`;

export const drawWall = ({ width, floor }: RoomView, paint: string): string =>
  `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="${paint}"/>`;

export const mirrored = (markup: string): string => `<g transform="scale(-1 1)">${markup}</g>`;

/** The points of a line that hangs between two nails; the way along it runs from 0 to 1. */
export const hangingLine =
  (from: Point, to: Point, sag: number) =>
  (way: number): Point => {
    const [x, y] = between(from, to, way);
    return [x, y + sag * 4 * way * (1 - way)];
  };

interface FurnishedRoom {
  name: string;
  night: string;
  /** The colour in which the floor around the table is lit. */
  lamp: string;
  surroundings(view: RoomView): string;
  things(view: RoomView): string;
}

/** A room with its walls out of focus, light around the table, and things that stand nearer. */
export const furnishedRoom = ({ name, night, lamp, surroundings, things }: FurnishedRoom): Room => ({
  name,
  night,
  paint: (view) => `${far(surroundings(view))}${shadeHeadAndFoot(view, night)}${lightAroundTable(view, lamp)}
    ${near(things(view))}${shadeCorners(view, night)}`,
});

const lightAroundTable = ({ table: { center, radiusX, radiusY } }: RoomView, lamp: string): string =>
  glow([center[0], center[1] + radiusY * 0.45], radiusX * 1.25, radiusY * 1.3, {
    color: lamp,
    opacity: 0.3,
    blend: 'screen',
  });
