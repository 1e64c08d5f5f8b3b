/*
 * Tests the path of a light from the registry, which filters and looks up entries, to the plan
 * that is drawn. The built-in lights are checked for motion and stillness, and a small made-up
 * light is given broken renderers to see what stands in for them.
 */
import { expect, test } from 'vitest';
import { defaultTableAppearancePreset } from '../tables/TableAppearancePreset';
import type { OverlayEffectPreset } from './OverlayEffectPreset';
import { defaultOverlayEffectRegistry, OverlayEffectRegistry } from './OverlayEffectRegistry';
import { planOverlayEffect } from './planOverlayEffect';

const none = { name: 'none', displayName: 'None', swatch: '#000' };
/**
 * The animation in the fallback style is there for the last test, which expects it to be gone from
 * the plan.
 */
const glow: OverlayEffectPreset = {
  name: 'glow',
  displayName: 'Glow',
  swatch: '#fff',
  renderer: () => ({}),
  fallbackStyle: { opacity: 0.5, animation: 'pulse 1s' },
};
const art = defaultTableAppearancePreset.art.desktop;

test('a list of lights keeps the first sound one of a name, and needs one that is none', () => {
  // The second "glow" and the blank name are dropped, so two of the four entries remain.
  const registry = new OverlayEffectRegistry([glow, { ...glow, displayName: 'Other' }, { ...glow, name: ' ' }, none]);
  expect(registry.list().map(({ displayName }) => displayName)).toEqual(['Glow', 'None']);
  // "constructor" is inherited by plain objects, so a lookup in one would wrongly find something.
  expect(registry.resolve('constructor')).toMatchObject({ effect: none, didFallback: true });
  expect(registry.resolve(undefined).requestedName).toBeNull();
  // A none entry with a renderer is filtered out, which leaves the registry without the preset it
  // requires.
  expect(() => new OverlayEffectRegistry([glow, { ...none, renderer: glow.renderer }])).toThrow(
    'require a none preset',
  );
});

test('a light moves, unless the player wishes it to hold still', () => {
  // Skips the none entry, which relies on it being first in the catalog.
  for (const effect of defaultOverlayEffectRegistry.list().slice(1)) {
    const moving = planOverlayEffect(effect, 'desktop', false, art);
    const still = planOverlayEffect(effect, 'mobile', true, art);
    expect(moving.layers.every(({ style }) => String(style.animation).includes('infinite alternate'))).toBe(true);
    // The viewport differs too, so a renderer must give the same keys in the same order for both.
    expect(still.layers.map(({ key }) => key)).toEqual(moving.layers.map(({ key }) => key));
    expect(still.layers.some(({ style }) => 'animation' in style || 'willChange' in style)).toBe(false);
  }
});

test.each<[string, OverlayEffectPreset['renderer']]>([
  [
    'throws',
    () => {
      throw new Error('broken');
    },
  ],
  [
    'repeats a key',
    () => ({
      layers: [
        { key: 'a', style: {} },
        { key: 'a', style: {} },
      ],
    }),
  ],
])('a renderer that %s leaves a still light', (_fault, renderer) => {
  // Full motion is asked for, yet the fallback must come out still.
  const plan = planOverlayEffect({ ...glow, renderer }, 'desktop', false, art);
  expect(plan).toMatchObject({ usedFallback: true, layers: [], style: { opacity: 0.5, pointerEvents: 'none' } });
  expect(plan.style).not.toHaveProperty('animation');
});
