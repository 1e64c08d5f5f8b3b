/*
 * Plans the synthwave background for both viewports and checks that lengths cover the room, that
 * the parts share one horizon, and that animations have their keyframes or vanish under reduced
 * motion.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { resolveBackgroundRenderPlan } from '../planBackground';
import { synthwaveLength } from './buildSynthwaveLayerStyles';
import { synthwaveKlassikBackground } from './synthwaveKlassikBackground';
import { synthwaveDesktopLayout } from './synthwaveLayouts';

function plan(viewport: 'desktop' | 'mobile', prefersReducedMotion = false) {
  const context = { viewport, isTournamentTable: false, isFinalTournamentTable: false };
  const plan = resolveBackgroundRenderPlan(synthwaveKlassikBackground, context, prefersReducedMotion);
  // A failed renderer yields empty layer lists, so stopping here names the cause before any style
  // is compared.
  if (plan.kind !== 'composite' || plan.usedFallback) throw new Error('The evening is not drawn from its layers');
  const layers = [...plan.backdropLayers, ...plan.overlayLayers];
  return { ...plan, layers, styleOf: (key: string) => layers.find((layer) => layer.key === key)?.style };
}

test('lengths of the design cover the room as a picture would', () => {
  // 390 / 1440 is 27.083% of the width and 390 / 730 is 53.425% of the height; the larger result
  // wins.
  expect(synthwaveLength(synthwaveDesktopLayout, 390)).toBe('max(27.083cqw, 53.425cqh)');
});

test.each([
  ['desktop', '40.68', 'game-room-background-synthwave-grid-desktop 2.4s linear infinite'],
  ['mobile', '32.35', 'game-room-background-synthwave-grid-mobile 1.6s linear infinite'],
] as const)('on the %s sky, floor, grid and skyline meet on one line', (viewport, horizon, gridAnimation) => {
  // The expected numbers are horizon row over design height: 297 / 730 gives 40.68 and 273 / 844
  // gives 32.35.
  const { position, styleOf } = plan(viewport);
  expect(position).toBe(`50% ${horizon}%`);
  expect(styleOf('synthwave-sky')).toMatchObject({ top: '0', height: `${horizon}cqh` });
  expect(styleOf('synthwave-floor')).toMatchObject({ top: `${horizon}cqh` });
  expect(styleOf('synthwave-grid')).toMatchObject({ top: `${horizon}cqh`, animation: gridAnimation });
});

test('every movement has its keyframes, and none is left for who wishes stillness', () => {
  const keyframes = readFileSync(new URL('synthwaveKlassik.css', import.meta.url), 'utf8');
  for (const viewport of ['desktop', 'mobile'] as const) {
    const movements = plan(viewport).layers.flatMap(({ style }) => style.animation ?? []);
    // Five of the 16 layers have no animation: sky, sun disc, floor, floor glow and the quiet
    // centre.
    expect(movements).toHaveLength(11);
    for (const movement of movements) {
      // An animation starts with the name of its keyframes; the brace keeps a longer name from
      // passing for it.
      expect(keyframes).toContain(`@keyframes ${String(movement).split(' ')[0]} {`);
    }
    const still = plan(viewport, true).layers;
    expect(still).toHaveLength(16);
    expect(still.filter(({ style }) => style.animation)).toEqual([]);
  }
});
