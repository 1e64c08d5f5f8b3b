import type { BackgroundLayerDeclaration } from './buildBackgroundPreset';

/** Darkens the middle of a lively room, where the table lies. */
export const quietCenterLayer: BackgroundLayerDeclaration = Object.freeze({
  key: 'quiet-center',
  style: {
    background:
      'radial-gradient(ellipse 38% 35% at 50% 49%, rgb(4 7 14 / 0.54), rgb(4 7 14 / 0.32) 50%, transparent 100%)',
  },
  mobileStyle: {
    background:
      'radial-gradient(ellipse 43% 37% at 50% 48%, rgb(4 7 14 / 0.58), rgb(4 7 14 / 0.34) 52%, transparent 100%)',
  },
});
