/*
 * Builds the tension light from four stacked layers: a base of two fires, two currents of heat
 * over it, and a scatter of embers on top. The gradients are strings made once when the module
 * loads; a call only picks sizes for the viewport and adds the drift. The base gradient is
 * exported because the catalog also uses it as the still fallback.
 */
import type { StyledModel } from '../styledLayers';
import { drift, glow } from './glow';
import type { OverlayRendererInput } from './OverlayEffectPreset';

/** Two fires that face each other over the felt. */
export const tensionPlasmaField = [
  glow({
    at: [18, 38],
    colors: ['rgb(255 188 74 / 62%)', 'rgb(244 104 22 / 46%) 16%', 'rgb(140 18 8 / 26%) 36%'],
    fadesOutAt: 55,
  }),
  glow({
    at: [82, 64],
    colors: ['rgb(255 176 62 / 58%)', 'rgb(236 88 18 / 44%) 17%', 'rgb(128 14 8 / 25%) 37%'],
    fadesOutAt: 56,
  }),
].join(', ');

const heatCurrent = [
  glow({ at: [28, 48], colors: ['rgb(255 236 178 / 34%)', 'rgb(255 120 34 / 24%) 20%'], fadesOutAt: 60 }),
  glow({ at: [76, 34], colors: ['rgb(255 230 166 / 30%)', 'rgb(250 92 26 / 22%) 22%'], fadesOutAt: 60 }),
].join(', ');

/**
 * Its centres lie lower than those of heatCurrent, at 58% and 72% of the height against 48% and
 * 34%, so the two currents light different parts.
 */
const flareCurrent = [
  glow({ at: [66, 58], colors: ['rgb(255 190 80 / 30%)', 'rgb(226 40 16 / 26%) 24%'], fadesOutAt: 60 }),
  glow({ at: [24, 72], colors: ['rgb(255 176 66 / 28%)', 'rgb(206 30 14 / 24%) 22%'], fadesOutAt: 60 }),
].join(', ');

/**
 * Positions in percent of the layer, each within 16% of an edge, which leaves the middle free.
 * Each pair becomes one dot measured in pixels, so a larger layer spreads the embers without
 * enlarging them. Even indexes fade out at 4px and odd ones at 3.5px: the dot at 7% 48% is a
 * little larger than the one at 14% 72%.
 */
const embers = [
  [7, 48],
  [14, 72],
  [23, 14],
  [36, 87],
  [48, 8],
  [61, 91],
  [72, 12],
  [84, 78],
  [93, 43],
]
  .map(
    ([x, y], index) =>
      `radial-gradient(circle at ${x}% ${y}%, #fff3c4 1px, rgb(255 132 32 / 85%) 2px, transparent ${index % 2 ? 3.5 : 4}px)`,
  )
  .join(', ');

/** Heat that rises as if the table were about to catch fire. */
export function renderTensionOverlay({
  viewport,
  motion,
}: Pick<OverlayRendererInput, 'viewport' | 'motion'>): StyledModel {
  const isMobile = viewport === 'mobile';
  // An opacity below 1 makes the container a group of its own, so the screen layers blend with the
  // layers beneath them here and not with the felt. It also multiplies theirs: the base at 0.46
  // ends up near 0.35 on desktop and 0.33 on mobile. Each layer starts partway into its cycle, the
  // base 2.3 seconds into 5.4, so that they do not begin in step.
  return {
    style: { mixBlendMode: 'normal', opacity: isMobile ? 0.72 : 0.77 },
    layers: [
      {
        key: 'plasma-field',
        style: {
          position: 'absolute',
          inset: isMobile ? '-5% -12%' : '-10% -6%',
          mixBlendMode: 'normal',
          opacity: 0.46,
          background: tensionPlasmaField,
          ...drift(motion, { keyframes: 'plasma-field', seconds: 5.4, startedSecondsAgo: 2.3 }),
        },
      },
      {
        key: 'plasma-heat-current',
        style: {
          position: 'absolute',
          inset: isMobile ? '-8% -18%' : '-16% -9%',
          mixBlendMode: 'screen',
          opacity: 0.72,
          background: heatCurrent,
          ...drift(motion, { keyframes: 'plasma-heat', seconds: 3.8, startedSecondsAgo: 1.6 }),
        },
      },
      {
        key: 'plasma-flare-current',
        style: {
          position: 'absolute',
          inset: isMobile ? '-10% -16%' : '-14% -8%',
          mixBlendMode: 'screen',
          opacity: 0.66,
          background: flareCurrent,
          ...drift(motion, { keyframes: 'plasma-flare', seconds: 4.6, startedSecondsAgo: 3.1 }),
        },
      },
      {
        key: 'plasma-embers',
        style: {
          position: 'absolute',
          inset: isMobile ? '-3% -8%' : '-5% -3%',
          mixBlendMode: 'screen',
          opacity: 0.24,
          background: embers,
          ...drift(motion, { keyframes: 'plasma-embers', seconds: 3.2, startedSecondsAgo: 1.2 }),
        },
      },
    ],
  };
}
