/*
 * Checks how values and rows of items stay on screen while they fade out, and which layout a box
 * size leads to. The clock is faked, so a fade ends only when a test moves the time on.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { isAmountDecrease } from '../presentation/potArithmetic';
import { ExitPresence } from './ExitPresence';
import { KeyedPresence } from './KeyedPresence';
import { classifyViewport } from '../../ui/useViewportMode';

const FADE_MS = 120;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  { held: 100, next: 150, rendered: 150, isExiting: false },
  { held: 150, next: 80, rendered: 150, isExiting: true },
  { held: 80, next: null, rendered: 80, isExiting: true },
  { held: null, next: 40, rendered: 40, isExiting: false },
])('goes from $held to $next with $rendered on screen', ({ held, next, ...presence }) => {
  const amount = new ExitPresence<number>(held, 'h1');
  expect(amount.resolve(next, 'h1', isAmountDecrease)).toEqual(presence);
  // Under a new reset key nothing is left to fade: 80 after 150 is a decrease, yet it shows at
  // once.
  expect(amount.resolve(next, 'h2', isAmountDecrease)).toEqual({ rendered: next, isExiting: false });

  const drawAgain = vi.fn();
  amount.leave(next, 'h1', FADE_MS, drawAgain);
  vi.advanceTimersByTime(FADE_MS);
  expect(drawAgain).toHaveBeenCalledOnce();
  expect(amount.resolve(next, 'h1', isAmountDecrease)).toEqual({ rendered: next, isExiting: false });
});

it('keeps every item in its slot until one that went has faded out', () => {
  const presence = new KeyedPresence<string>();
  const show = (items: string, resetKey = 'h1'): string => {
    const slots = presence.resolve(items.split(''), (item) => item, resetKey);
    presence.hold(slots, resetKey, FADE_MS, () => {});
    return slots.map((slot) => `${slot.slotIndex}${slot.key}${slot.isExiting ? '-' : ''}`).join(' ');
  };

  expect(show('abc')).toBe('0a 1b 2c');
  expect(show('ac')).toBe('0a 1b- 2c');
  // Only 100 of the 120 ms are over, so b still fades in slot 1 and d has to queue behind c. When
  // b returns, it gets its old slot back.
  vi.advanceTimersByTime(100);
  expect(show('acd')).toBe('0a 1b- 2c 3d');
  expect(show('abcd')).toBe('0a 1b 2c 3d');
  // By now 200 ms have passed since b first went. Its return called off that fade, so here it
  // starts a new one.
  vi.advanceTimersByTime(100);
  expect(show('cd')).toBe('0a- 1b- 2c 3d');
  vi.advanceTimersByTime(FADE_MS);
  expect(show('cd')).toBe('0c 1d');
  expect(show('d', 'h2')).toBe('0d');
});

// A box of 0 by 0 says nothing about the size and keeps the page's own mode.
it.each([
  ['desktop', 720, 720, 'mobile'],
  ['desktop', 721, 900, 'desktop'],
  ['desktop', 0, 0, 'desktop'],
  ['mobile', 1400, 800, 'mobile'],
] as const)('on a %s page a box of %s by %s is %s', (fallback, width, height, mode) => {
  expect(classifyViewport(fallback, { width, height })).toBe(mode);
});
