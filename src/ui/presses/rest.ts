/**
 * Nobody can have aimed yet at what has just come, moved or changed: for so long it rests. A press counts only for what
 * lay under the hand when it began, and had rested by then, however late it ends. `watchPresses` sees to that.
 */
export const REST_MS = 500;

/** Since when this press would have done the same there, with another button perhaps. */
type FindEarlier = (press: Event) => number | undefined;

interface Arrival {
  readonly at: number;
  readonly findEarlier?: FindEarlier;
}

const arrivals = new WeakMap<Node, Arrival>();

/**
 * For an element that has come where something else stood, has moved, or does something else than before: now, a while
 * ago, or not yet altogether (`Infinity`).
 */
export function rest(element: HTMLElement, at = performance.now(), findEarlier?: FindEarlier): void {
  const arrival = { at, findEarlier };
  const remainingMs = at + REST_MS - performance.now();
  arrivals.set(element, arrival);
  element.toggleAttribute('data-resting', remainingMs > 0);
  if (remainingMs <= 0 || remainingMs === Infinity) return;
  setTimeout(() => {
    if (arrivals.get(element) === arrival) element.removeAttribute('data-resting');
  }, remainingMs);
}

/** Where the player has gone last, and when. */
let chosen = { meaning: '', at: -Infinity };

/** The player himself goes to what has this meaning for `useRest`, and so knows what will lie under his hand. */
export function noteChoice(meaning: string): void {
  chosen = { meaning, at: performance.now() };
}

/** For an element that has come in the place of another. */
export function restUnlessChosen(element: HTMLElement, meaning: unknown): void {
  const now = performance.now();
  const isChosen = meaning === chosen.meaning && now < chosen.at + REST_MS;
  // What was pressed before it came was still meant for the other one.
  rest(element, isChosen ? now - REST_MS : now);
}

/** For a window that has been given the focus unasked, and was in sight before: only its keys were another's until now. */
export function restKeys({ document }: Window): void {
  arrivals.set(document, { at: performance.now() });
}

/** Whether everything around the press had rested when that began. */
export function hadRested(press: Event, beganAt: number): boolean {
  const isKey = 'key' in press;
  let node = press.target as Node | null;
  while (node) {
    const arrival = arrivals.get(node);
    if (arrival && beganAt < (arrival.findEarlier?.(press) ?? arrival.at) + REST_MS) return false;
    node = isKey ? node.parentNode : node.parentElement;
  }
  return true;
}
