/*
 * Lists the lights a player can choose, each with a renderer for the moving picture and a still
 * style for when that fails. The renderers turn viewport and motion into gradient layers; the
 * viewport changes only how far the layers reach, and the motion decides whether an animation is
 * added. Gradients that do not depend on either are built once and shared between a renderer and
 * its fallback, so that the two look alike.
 */
import { drift, glow } from './glow';
import { NONE_OVERLAY_EFFECT_NAME, type OverlayEffectPreset, type OverlayRenderer } from './OverlayEffectPreset';
import { renderTensionOverlay, tensionPlasmaField } from './renderTensionOverlay';

/** Light along the rim, none over the board. */
const tealRim = 'radial-gradient(ellipse, transparent 44%, rgb(72 220 206 / 34%) 74%, rgb(54 128 222 / 30%) 100%)';

/**
 * The negative insets make each layer larger than its container: on mobile "-7% -12%" reaches 7%
 * past top and bottom and 12% past the sides.
 */
const renderChillOverlay: OverlayRenderer = ({ viewport, motion }) => {
  const isMobile = viewport === 'mobile';
  // The cycles differ in length, and alternate doubles them: 17 seconds there and back for the
  // first layer and 24 for the second, so they meet in the same position only every 408 seconds.
  // With reduced motion, drift returns an empty object and the spread adds nothing.
  return {
    style: { mixBlendMode: 'screen' },
    layers: [
      {
        key: 'cool-breath',
        style: {
          position: 'absolute',
          inset: isMobile ? '-7% -12%' : '-10% -7%',
          opacity: 0.58,
          background: [
            glow({ at: [18, 26], colors: ['rgb(84 227 210 / 55%)', 'rgb(40 150 190 / 26%) 26%'], fadesOutAt: 52 }),
            glow({ at: [82, 68], colors: ['rgb(76 146 246 / 52%)', 'rgb(34 84 170 / 26%) 26%'], fadesOutAt: 54 }),
            tealRim,
          ].join(', '),
          ...drift(motion, { keyframes: 'chill-breathe', seconds: 8.5 }),
        },
      },
      {
        key: 'soft-current',
        style: {
          position: 'absolute',
          inset: isMobile ? '-4% -9%' : '-8% -4%',
          opacity: 0.68,
          background:
            'radial-gradient(ellipse, transparent 50%, rgb(96 232 214 / 20%) 70%, rgb(70 140 232 / 24%) 88%, transparent)',
          ...drift(motion, { keyframes: 'chill-current', seconds: 12 }),
        },
      },
    ],
  };
};

/**
 * Becomes an ellipse centred at 32% 30% that goes from its first colour to the second at 26% and
 * is fully transparent at 58%.
 */
const cyanCurtain = glow({
  at: [32, 30],
  colors: ['rgb(62 232 226 / 58%)', 'rgb(32 176 190 / 32%) 26%'],
  fadesOutAt: 58,
});
/**
 * In the fallback this gradient comes second in the background list, so it is painted beneath the
 * cyan one.
 */
const violetCurtain = glow({
  at: [70, 66],
  colors: ['rgb(178 112 250 / 60%)', 'rgb(126 66 214 / 34%) 28%'],
  fadesOutAt: 60,
});

/**
 * Each curtain is a layer of its own, so that they can drift at different speeds, 9 and 11.5
 * seconds a sweep. The three-part mobile inset of the violet one reads top, sides, bottom: it
 * starts 2% inside the top and reaches 14% past the sides and 8% past the bottom.
 */
const renderAuroraOverlay: OverlayRenderer = ({ viewport, motion }) => {
  const isMobile = viewport === 'mobile';
  return {
    style: { mixBlendMode: 'screen' },
    layers: [
      {
        key: 'aurora-cyan',
        style: {
          position: 'absolute',
          inset: isMobile ? '-8% -13%' : '-12% -8%',
          opacity: 0.72,
          background: cyanCurtain,
          ...drift(motion, { keyframes: 'aurora-cyan', seconds: 9 }),
        },
      },
      {
        key: 'aurora-violet',
        style: {
          position: 'absolute',
          inset: isMobile ? '2% -14% -8%' : '-10% -3% -13%',
          opacity: 0.68,
          background: violetCurtain,
          ...drift(motion, { keyframes: 'aurora-violet', seconds: 11.5 }),
        },
      },
    ],
  };
};

/** In the order of the menu. */
export const overlayEffectCatalog: readonly OverlayEffectPreset[] = Object.freeze([
  { name: NONE_OVERLAY_EFFECT_NAME, displayName: 'None', swatch: 'linear-gradient(90deg, #2b2d36, #50535f)' },
  {
    name: 'chill',
    displayName: 'Chill',
    swatch: 'linear-gradient(90deg, #183f68, #54e3d2)',
    renderer: renderChillOverlay,
    fallbackStyle: { background: tealRim, mixBlendMode: 'screen' },
  },
  {
    name: 'aurora-felt',
    displayName: 'Aurora',
    swatch: 'linear-gradient(90deg, #29c8d1, #9c62ef)',
    renderer: renderAuroraOverlay,
    fallbackStyle: { background: `${cyanCurtain}, ${violetCurtain}`, mixBlendMode: 'screen' },
  },
  {
    name: 'tension',
    displayName: 'Tension',
    swatch: 'linear-gradient(90deg, #4f0503, #d91e08 38%, #ff7a0a 68%, #ffe26a)',
    renderer: renderTensionOverlay,
    fallbackStyle: { background: tensionPlasmaField, mixBlendMode: 'screen' },
  },
]);
