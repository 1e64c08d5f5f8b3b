import type { AppearanceViewport } from '../AppearanceViewport';

/** The canvas of a scene in its own pixels; the page stretches it over the whole room. */
export const SCENE_CANVAS_SIZES = {
  desktop: { width: 240, height: 122 },
  mobile: { width: 96, height: 208 },
} as const;

/** The middle of the canvas, where the table stands: shares of its width and height. */
export const SCENE_TABLE_ZONE = {
  desktop: { width: 0.5, height: 0.48 },
  mobile: { width: 0.58, height: 0.54 },
} as const;

/** Over this share of the zone's half extents, a scene comes back from nothing to its full detail. */
const ZONE_RIM = 0.25;

/** How much detail a scene may have at a place: none where the table stands (0), all of it well clear of it (1). */
export type Clearance = (x: number, y: number) => number;

/** 0 where the table stands, 1 well clear of it. */
export function tableZoneClearance(
  x: number,
  y: number,
  width: number,
  height: number,
  zoneWidth: number,
  zoneHeight: number,
): number {
  const across = Math.abs(x - width / 2) / ((width * zoneWidth) / 2);
  const down = Math.abs(y - height / 2) / ((height * zoneHeight) / 2);
  return Math.min(1, Math.max(0, (Math.max(across, down) - 1) / ZONE_RIM));
}

/** The same for the canvas of a viewport. */
export function sceneClearance(viewport: AppearanceViewport): Clearance {
  const canvas = SCENE_CANVAS_SIZES[viewport];
  const zone = SCENE_TABLE_ZONE[viewport];
  return (x, y) => tableZoneClearance(x, y, canvas.width, canvas.height, zone.width, zone.height);
}
