import { expect, test } from 'vitest';
import { ticketHueForName } from './ticketHues';

test.each([
  ['', 132],
  ['A', 158],
  // Its hash is the lowest 32-bit number, which has no positive counterpart among them.
  ['UbvfSgn', 52],
])('%j has hue %i', (name, hue) => {
  expect(ticketHueForName(name)).toBe(hue);
});
