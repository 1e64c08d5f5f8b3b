import type { CSSProperties } from 'react';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { getSeatPlateMetrics } from '../geometry/seatPlateMetrics';

export const seatPlate = getSeatPlateMetrics(isMobileLayout);

/** The sizes of a seat for its style sheets: `plateWidth` is `--seat-plate-width`, in pixels. */
export const seatSizes: CSSProperties = Object.fromEntries(
  Object.entries(seatPlate)
    .filter(([, size]) => typeof size === 'number')
    .map(([name, size]) => [`--seat-${name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`, `${size}px`]),
);
