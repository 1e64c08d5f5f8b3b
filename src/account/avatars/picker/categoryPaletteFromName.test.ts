/*
 * Checks that capitals and surrounding spaces leave a category's hue unchanged.
 */
import { expect, test } from 'vitest';
import { categoryPaletteFromName } from './categoryPaletteFromName';

// The hash of "foobar" is 0xbf9cf968.
test('a name has its colour, however it is written', () => {
  // Exact arithmetic in thousandths of a degree. The division cuts the fraction off where the
  // function rounds, hence the tolerance of 1.
  const hue = Number(((BigInt(0xbf9cf968) * 137_508n) % 360_000n) / 1000n);
  const { text, border } = categoryPaletteFromName(' FooBar ');
  expect(Math.abs(Number(/\d+/.exec(text)![0]) - hue)).toBeLessThanOrEqual(1);
  expect(border).toMatch(/^hsla\(\d+, 68%, 80%, 0\.38\)$/);
});
