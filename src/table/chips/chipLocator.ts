import type { Point } from './chipFlight';
import type { ChipLocator } from './ChipFlightDetector';

const RACK = '[data-chip-stack-rack]';
const BET_PREFIX = 'bet-';

/** Finds the chips and the seats on a table by the marks that they carry. */
export function createChipLocator(table: Element, overlay: HTMLElement): ChipLocator {
  let project: ((element: Element) => Point) | undefined;
  const measure = (element: Element): Point => {
    project ??= createProjection(overlay);
    return project(element);
  };
  const find = (mark: string, value: string): Element | null =>
    table.querySelector(`[data-${mark}="${CSS.escape(value)}"]`);
  const locate = (element: Element | null): Point | null => element && measure(element.querySelector(RACK) ?? element);
  return {
    findBet: (userId) => locate(find('chip-anchor', BET_PREFIX + userId)),
    findPlayer: (userId) => {
      const seat = find('player-id', userId);
      return seat && measure(seat);
    },
    findPots: () => {
      const anchors = [...table.querySelectorAll<HTMLElement>('[data-chip-anchor]')];
      const pots = anchors.filter(({ dataset }) => !dataset.chipAnchor?.startsWith(BET_PREFIX));
      return new Map(pots.map((pot) => [pot.dataset.chipAnchor ?? '', locate(pot)!]));
    },
  };
}

/** The overlay may be drawn scaled; its children are placed in its own, unscaled pixels. */
function createProjection(overlay: HTMLElement): (element: Element) => Point {
  const origin = overlay.getBoundingClientRect();
  const scale = origin.width / overlay.offsetWidth || 1;
  return (element) => {
    const box = element.getBoundingClientRect();
    return {
      x: (box.left + box.width / 2 - origin.left) / scale,
      y: (box.top + box.height / 2 - origin.top) / scale,
    };
  };
}
