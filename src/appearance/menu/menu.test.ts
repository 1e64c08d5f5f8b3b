/*
 * Checks three functions of the menu by tables of cases, without drawing anything: which colours a
 * chip accepts, where the menu goes beside its button, and which chip a felt without a swatch
 * gets.
 */
import { describe, expect, it } from 'vitest';
import { defaultTableAppearancePreset, type TableAppearanceSource } from '../tables/TableAppearancePreset';
import { getTableAppearanceSwatch } from './appearanceSections';
import { placeMenu } from './menuPlacement';
import { sanitizeSwatchColor } from './sanitizeSwatchColor';

it.each([
  ['  #123456 ', '#123456'],
  ['linear-gradient(90deg, red, blue)', 'linear-gradient(90deg, red, blue)'],
  ['URL (https://elsewhere)', null],
  ['-webkit-image-set("a.png" 1x)', null],
  ['var(--x)', null],
  [' ', null],
  [7, null],
])('a chip draws %s as %s', (color, drawn) => {
  expect(sanitizeSwatchColor(color)).toBe(drawn);
});

// The margin is 8. The first button has -4 above and 640 - 32 - 8 = 600 below; the second has 300
// above and 200 below. The third has 92 and 112, both under the least room of 160, so the height
// becomes 248 - 16 = 232.
it.each([
  // Below the button there is more room than above it, and the other way round.
  [{ top: 4, bottom: 32 }, 640, { side: 'bottom', maxHeight: 600, slides: false }],
  [{ top: 308, bottom: 336 }, 544, { side: 'top', maxHeight: 300, slides: false }],
  // Too little of either: the menu takes the window's height.
  [{ top: 100, bottom: 128 }, 248, { side: 'bottom', maxHeight: 232, slides: true }],
])('beside a button at %o in a window of %i px the menu is %o', (button, windowHeight, placement) => {
  expect(placeMenu(button, windowHeight)).toEqual(placement);
});

describe('the chip of a felt that names none', () => {
  const replacing = { composition: 'replace-native', clipMode: 'freeform' } as const;
  it.each<[TableAppearanceSource, string]>([
    [{ kind: 'css', ...replacing, style: { background: 'red' } }, 'red'],
    [{ kind: 'css', ...replacing, style: { background: 'url(a.png)' } }, 'linear-gradient(90deg, #3d1e24, #b69045)'],
    [{ kind: 'effect', ...replacing, renderer: () => ({}), fallbackStyle: { backgroundColor: 'blue' } }, 'blue'],
    [{ kind: 'native' }, 'linear-gradient(90deg, #3d1e24, #b69045)'],
  ])('for %o is %s', (source, swatch) => {
    // Only the source is replaced, so the default preset must have no swatch: it would be returned
    // before the source is looked at.
    expect(getTableAppearanceSwatch({ ...defaultTableAppearancePreset, source })).toBe(swatch);
  });
});
