import { useCallback, useState, type RefCallback } from 'react';

/** After its last move, touch or scroll a hand is still about to do something. */
const CALM_MS = 600;
/** A finger of which nothing more is heard has gone. */
const LONGEST_TOUCH_MS = 10_000;

const handEvents = [
  'touchstart',
  'touchmove',
  'touchend',
  'touchcancel',
  'mousedown',
  'mousemove',
  'mouseup',
  'wheel',
  'scroll',
] as const;

export interface SteadyRowsOptions {
  /** What they tell moves nothing, and stays up to date. */
  haveFixedHeight?: boolean;
}

/**
 * Rows that stay where they are while a hand is among them, so that a click meets the row at which it was aimed. News
 * comes when the hand has left or come to rest. `rows` is the same list until something has changed, and `watchHand` the
 * `ref` of the element around them.
 */
export function useSteadyRows<Row>(
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  { haveFixedHeight = false }: SteadyRowsOptions = {},
): { rows: readonly Row[]; watchHand: RefCallback<HTMLElement> } {
  const [hasHand, setHasHand] = useState(false);
  const watchHand = useCallback((area: HTMLElement) => watchHandIn(area, setHasHand), []);
  const [held, setHeld] = useState<{ rows: readonly Row[]; shown: readonly Row[] } | null>(null);
  if (!hasHand) {
    if (held) setHeld(null);
    return { rows, watchHand };
  }
  if (held?.rows === rows) return { rows: held.shown, watchHand };
  const shown = held ? keepInPlace(held.shown, rows, keyOf, haveFixedHeight) : rows;
  setHeld({ rows, shown });
  return { rows: shown, watchHand };
}

function keepInPlace<Row>(
  shown: readonly Row[],
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  isRefreshed: boolean,
): readonly Row[] {
  const shownKeys = new Set(shown.map(keyOf));
  const lastIndex = rows.findLastIndex((row) => shownKeys.has(keyOf(row)));
  // With none of them left, the player has asked for others.
  if (lastIndex < 0) return rows;
  const newest = new Map(isRefreshed ? rows.map((row) => [keyOf(row), row]) : []);
  // What comes at the end moves nothing.
  return [...shown.map((row) => newest.get(keyOf(row)) ?? row), ...rows.slice(lastIndex + 1)];
}

function watchHandIn(area: HTMLElement, tell: (isThere: boolean) => void): () => void {
  const page = area.ownerDocument;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isPressed = false;
  const handle = (event: Event): void => {
    const target = event.target as Node;
    const isScroll = event.type === 'scroll';
    const isHere = area.contains(target) || (isScroll && target.contains(area));
    if (isScroll && !isHere) return;
    if (!isScroll) isPressed = isPressing(event as TouchEvent | MouseEvent);
    clearTimeout(timer);
    if (isHere) timer = setTimeout(() => tell(false), isPressed ? LONGEST_TOUCH_MS : CALM_MS);
    tell(isHere);
  };
  const options = { capture: true, passive: true };
  for (const name of handEvents) page.addEventListener(name, handle, options);
  return () => {
    clearTimeout(timer);
    tell(false);
    for (const name of handEvents) page.removeEventListener(name, handle, options);
  };
}

function isPressing(event: TouchEvent | MouseEvent): boolean {
  return 'touches' in event ? event.touches.length > 0 : event.buttons > 0;
}
