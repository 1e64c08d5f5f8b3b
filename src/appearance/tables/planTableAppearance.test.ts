/*
 * Checks the plan for pictures, CSS looks and failing effects, with attention to the cases in
 * which something else has to stand in. The plan helper wraps a source in a minimal preset and
 * always asks for the desktop layout.
 */
import { describe, expect, it } from 'vitest';
import { planTableAppearance } from './planTableAppearance';
import { fixedTableArtMetadata, type TableAppearancePreset, type TableAppearanceSource } from './TableAppearancePreset';

const MASK = './felt.svg';
const replacing = { composition: 'replace-native', clipMode: 'native-silhouette' } as const;
const layer = { key: 'glow', style: {} };
const image = { src: 'a.webp' };

/**
 * By default motion is allowed and the mask is usable, so a test names only what it changes.
 */
function plan(source: TableAppearanceSource, { still = false, mask = MASK }: { still?: boolean; mask?: string } = {}) {
  const preset: TableAppearancePreset = {
    name: 'velvet',
    displayName: 'Velvet',
    layoutProfile: 'fixed-table-v1',
    art: fixedTableArtMetadata,
    source,
  };
  return planTableAppearance(preset, 'desktop', still, mask);
}

describe('what is drawn for a table look', () => {
  it('stretches a picture over the felt, in whose shape it is cut', () => {
    const source: TableAppearanceSource = {
      kind: 'image',
      ...replacing,
      responsive: { desktop: image, mobile: image },
    };
    expect(plan(source)).toMatchObject({
      kind: 'image',
      fit: 'fill',
      position: { x: 0.5, y: 0.5 },
      nativeArtworkMaskUrl: MASK,
    });
    // A look cut to the felt can't be drawn without a usable outline, so the default look is
    // expected in its place. The freeform variant below needs no outline and stays a picture even
    // with an empty mask.
    const standIn = { kind: 'native', presetName: 'default', usedRuntimeFallback: true };
    expect(plan(source, { mask: 'javascript:alert(1)' })).toMatchObject(standIn);
    expect(plan({ ...source, clipMode: 'freeform' }, { mask: '' })).toMatchObject({
      kind: 'image',
      nativeArtworkMaskUrl: null,
    });
  });

  it('stands still for who wishes so, and never takes a click', () => {
    const source: TableAppearanceSource = {
      kind: 'css',
      ...replacing,
      style: { color: 'red', animation: 'glow 1s', pointerEvents: 'auto' },
      reducedMotionStyle: { color: 'brown' },
    };
    // The source asks for 'auto' on purpose: its own pointerEvents must lose against these values.
    const untouchable = { pointerEvents: 'none', userSelect: 'none' };
    expect(plan(source)).toMatchObject({ style: { color: 'red', animation: 'glow 1s', ...untouchable } });
    expect(plan(source, { still: true })).toMatchObject({ style: { color: 'brown', ...untouchable } });
    // toMatchObject ignores surplus keys, so the absence of the animation needs a check of its
    // own.
    expect(plan(source, { still: true })).not.toHaveProperty('style.animation');
  });

  it.each<[string, () => object]>([
    ['fails', () => JSON.parse('nonsense')],
    ['repeats a key', () => ({ layers: [layer, layer] })],
    ['answers no style', () => ({ layers: [{ key: 'glow' }] })],
  ])('shows the plain style of an effect that %s', (_, renderer) => {
    const fallbackStyle = { color: 'red', animation: 'glow 1s' };
    // Motion is allowed here, yet the animation must go, because a fallback style is always
    // finished as for reduced motion.
    const drawn = plan({ kind: 'effect', ...replacing, renderer, fallbackStyle });
    expect(drawn).toMatchObject({ kind: 'css', style: { color: 'red' }, usedEffectFallback: true });
    expect(drawn).not.toHaveProperty('style.animation');
  });
});
