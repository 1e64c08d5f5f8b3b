/*
 * Turns the numeric metrics of a seat's plate into CSS custom properties. Both sets are made once
 * at loading, so each call for the same orientation returns the same object.
 */
import type { CSSProperties } from 'react';
import { getSeatPlateMetrics } from '../geometry/seatPlateMetrics';

const desktopSizes = listSizes(false);
const mobileSizes = listSizes(true);

/** The sizes of a seat for its style sheets: `plateWidth` is `--seat-plate-width`, in pixels. */
export function getSeatSizes(isUpright: boolean): CSSProperties {
  return isUpright ? mobileSizes : desktopSizes;
}

function listSizes(isUpright: boolean): CSSProperties {
  // The plate's path is text, not a length, and is left out here.
  const sizes = Object.entries(getSeatPlateMetrics(isUpright)).filter(([, size]) => typeof size === 'number');
  // Each capital becomes a hyphen and its small letter: `faceUpCardTop` gives
  // `--seat-face-up-card-top`.
  const nameOf = (size: string): string => `--seat-${size.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`;
  return Object.fromEntries(sizes.map(([name, size]) => [nameOf(name), `${size}px`]));
}
