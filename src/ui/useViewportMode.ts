import type { RefObject } from 'react';
import { useElementSize, type ElementSize } from './useElementSize';

export type ViewportMode = 'mobile' | 'desktop';

const WIDEST_MOBILE_PX = 720;

/** Whether an element has the shape of a telephone. On a mobile device (the fallback says so) it always has. */
export function useViewportMode(element: RefObject<HTMLElement | null>, fallback: ViewportMode): ViewportMode {
  const size = useElementSize(element);
  return size ? classifyViewport(fallback, size) : fallback;
}

export function classifyViewport(fallback: ViewportMode, { width, height }: ElementSize): ViewportMode {
  if (fallback === 'mobile' || !Number.isFinite(width) || !Number.isFinite(height)) return fallback;
  const isUpright = width > 0 && height >= width;
  return isUpright && width <= WIDEST_MOBILE_PX ? 'mobile' : 'desktop';
}
