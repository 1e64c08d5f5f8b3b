import { useEffect, useState } from 'react';
import { useWindowContext } from '../../ui/WindowContext';

/** Between the menu and the window's border. */
export const WINDOW_MARGIN_PX = 8;
/** With less room than this, the menu leaves its button and takes the window's whole height. */
const LEAST_ROOM_PX = 160;

export interface MenuPlacement {
  readonly side: 'top' | 'bottom';
  readonly maxHeight: number;
  /** It may move along to stay inside the window, over its own button if need be. */
  readonly slides: boolean;
}

const beforeMeasuring: MenuPlacement = { side: 'bottom', maxHeight: 480, slides: true };

/** On the side of the button that has more room. */
export function placeMenu(trigger: Pick<DOMRect, 'top' | 'bottom'>, windowHeight: number): MenuPlacement {
  const above = trigger.top - WINDOW_MARGIN_PX;
  const below = windowHeight - trigger.bottom - WINDOW_MARGIN_PX;
  const room = Math.max(above, below);
  if (room >= LEAST_ROOM_PX) {
    return { side: above > below ? 'top' : 'bottom', maxHeight: Math.round(room), slides: false };
  }
  return { side: 'bottom', maxHeight: Math.max(0, Math.round(windowHeight - 2 * WINDOW_MARGIN_PX)), slides: true };
}

/** Follows the button for as long as the menu is open. */
export function useMenuPlacement(trigger: HTMLElement, isOpen: boolean): MenuPlacement {
  const { window } = useWindowContext();
  const [placement, setPlacement] = useState(beforeMeasuring);
  useEffect(() => {
    if (!isOpen) return undefined;
    const measure = (): void => {
      const next = placeMenu(trigger.getBoundingClientRect(), window.innerHeight);
      setPlacement((last) => (isSamePlacement(last, next) ? last : next));
    };
    measure();
    window.addEventListener('resize', measure);
    window.addEventListener('scroll', measure, true);
    return () => {
      window.removeEventListener('resize', measure);
      window.removeEventListener('scroll', measure, true);
    };
  }, [trigger, isOpen, window]);
  return placement;
}

function isSamePlacement(one: MenuPlacement, other: MenuPlacement): boolean {
  return one.side === other.side && one.maxHeight === other.maxHeight && one.slides === other.slides;
}
