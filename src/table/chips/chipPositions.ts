import type { Point } from './chipFlight';
import type { ChipPositions } from './ChipFlightDetector';

const SEAT = '[data-player-id]';
const ANCHOR = '[data-chip-anchor]';
const RACK = '[data-chip-stack-rack]';
const BET_PREFIX = 'bet-';

/** Finds the chips and the seats on a table by the marks that they carry, in the pixels of its overlay. */
export function measureChipPositions(table: Element, overlay: HTMLElement): ChipPositions {
  const toOverlay = createProjection(overlay);
  const bets = new Map<string, Point>();
  const pots = new Map<string, Point>();
  const players = new Map<string, Point>();
  for (const anchor of table.querySelectorAll<HTMLElement>(ANCHOR)) {
    const name = anchor.dataset.chipAnchor ?? '';
    const position = toOverlay(anchor.querySelector(RACK) ?? anchor);
    if (name.startsWith(BET_PREFIX)) bets.set(name.slice(BET_PREFIX.length), position);
    else pots.set(name, position);
  }
  for (const seat of table.querySelectorAll<HTMLElement>(SEAT)) {
    players.set(seat.dataset.playerId ?? '', toOverlay(seat));
  }
  return { bets, pots, players };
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
