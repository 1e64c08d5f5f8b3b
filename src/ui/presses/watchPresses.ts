import { hadRested } from './rest';

interface Press {
  readonly beganAt: number;
  readonly x: number;
  readonly y: number;
  /** What lay under the hand, and the control that it belongs to. */
  readonly target: EventTarget | null;
  readonly control: unknown;
}

const CONTROLS = 'a, button, input, label, select, textarea, [tabindex]';
/** They do what a click does, or throw away what is asked. */
const pressingKeys = new Set(['Enter', ' ', 'Escape']);

/** Swallows each press in the window that was meant for something else. Returns how the window is left alone. */
export function watchPresses(view: Window): () => void {
  const watching = new AbortController();
  const options = { capture: true, signal: watching.signal };
  let press: Press | null = null;
  let keyDownAt = -Infinity;

  const handleClick = (click: MouseEvent): void => {
    // Keys, readers of screens and the page itself click without a hand.
    const byHand = click.detail > 0 ? press : null;
    press = null;
    const isMeant = hadRested(click, byHand?.beganAt ?? performance.now()) && (!byHand || isAimedAt(click, byHand));
    if (!isMeant) swallow(click);
  };
  const handleKey = (event: KeyboardEvent): void => {
    // One that is held down repeats itself.
    if (event.type === 'keydown' && !event.repeat) keyDownAt = performance.now();
    if (pressingKeys.has(event.key) && !hadRested(event, keyDownAt)) swallow(event);
  };

  view.addEventListener('pointerdown', (event) => (press = beginPress(event)), options);
  view.addEventListener('pointercancel', () => (press = null), options);
  for (const type of ['click', 'dblclick'] as const) view.addEventListener(type, handleClick, options);
  for (const type of ['keydown', 'keyup'] as const) view.addEventListener(type, handleKey, options);
  return () => watching.abort();
}

function beginPress({ target, clientX: x, clientY: y }: PointerEvent): Press {
  return { beganAt: performance.now(), x, y, target, control: findControl(target) };
}

/** A thumb's click goes to whatever lies under it when it is lifted, not to what it came down on. */
function isAimedAt({ target }: MouseEvent, { control, x, y, ...press }: Press): boolean {
  const clicked = findControl(target);
  if (clicked === null || clicked === control) return true;
  // It came down beside the control, close enough for the browser, and nothing has changed there.
  return (target as Element).ownerDocument.elementFromPoint(x, y) === press.target;
}

/** Two buttons that say the same of what a press does are as good as one. */
function findControl(target: EventTarget | null): unknown {
  const control = (target as Element).closest<HTMLElement>(CONTROLS);
  return control?.dataset.press ?? control;
}

function swallow(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}
