import { defineInlinePaints } from './inlinePaint';
import { glow } from './light';
import { toWebp } from './raster';
import type { Point } from './shapes';
import { drawing, writePicture, type Picture } from './svg';

/** A room is painted twice, for a screen that is wide and for a telephone held upright. Both may lose a little at their edges. */
export interface RoomView {
  readonly name: 'desktop' | 'mobile';
  readonly width: number;
  readonly height: number;
  /** Where the far wall meets the floor. */
  readonly floor: number;
  /** Where all lines that lead away from the player meet. */
  readonly vanishing: Point;
  /** What the table covers. */
  readonly table: { readonly center: Point; readonly radiusX: number; readonly radiusY: number };
}

export const roomViews: readonly RoomView[] = [
  {
    name: 'desktop',
    width: 1600,
    height: 900,
    floor: 285,
    vanishing: [800, 120],
    table: { center: [800, 400], radiusX: 700, radiusY: 280 },
  },
  {
    name: 'mobile',
    width: 810,
    height: 1620,
    floor: 400,
    vanishing: [405, 190],
    table: { center: [405, 720], radiusX: 400, radiusY: 560 },
  },
];

export interface Room {
  readonly name: string;
  paint(view: RoomView): string;
  /** What the room's edges fade into. */
  readonly night: string;
  /** How dark it grows behind the table: 0 leaves it as it is painted. */
  readonly calm?: number;
  /** Of the picture, from 0 to 100. */
  readonly quality?: number;
}

/** A point of the floor: `across` from -1 to 1 along the near edge, `away` from 0 there to 1 at the far wall. */
export function onFloor({ width, height, floor, vanishing }: RoomView, across: number, away: number): Point {
  const [vanishingX, vanishingY] = vanishing;
  const farthest = (height - vanishingY) / (floor - vanishingY);
  const nearness = 1 / (1 + away * (farthest - 1));
  return [vanishingX + across * (width / 2) * nearness, vanishingY + (height - vanishingY) * nearness];
}

export function drawRoom(room: Room, view: RoomView): string {
  const { width, height, table } = view;
  const dusk = glow(table.center, table.radiusX * 1.3, table.radiusY * 1.35, {
    color: room.night,
    opacity: room.calm ?? 0.35,
  });
  return drawing(
    width,
    height,
    `<radialGradient id="edge" r=".76"><stop offset=".6" stop-color="${room.night}" stop-opacity="0"/>
      <stop offset="1" stop-color="${room.night}" stop-opacity=".75"/></radialGradient>
    <rect width="${width}" height="${height}" fill="${room.night}"/>${defineInlinePaints(room.paint(view))}${dusk}
    <rect width="${width}" height="${height}" fill="url(#edge)"/>`,
  );
}

const QUALITY = 76;

export const writeRoom = (room: Room): Picture[] =>
  roomViews.map((view) =>
    writePicture(
      `game-room-background/${room.name}-${view.name}.webp`,
      toWebp(drawRoom(room, view), view.width, room.quality ?? QUALITY),
    ),
  );
