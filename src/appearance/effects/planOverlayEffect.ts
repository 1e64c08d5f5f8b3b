/*
 * Turns a light into a plan that can be drawn without further checks on its model. There are three
 * outcomes: a shared empty plan when there is no light, the finished output of the renderer, or a
 * still fallback without layers when the renderer gives no usable model.
 */
import type { CSSProperties } from 'react';
import type { AppearanceViewport } from '../AppearanceViewport';
import {
  finalizeAppearanceStyle,
  finalizeLayers,
  isValidStyledModel,
  renderModel,
  type AppearanceMotion,
  type StyledLayer,
} from '../styledLayers';
import type { TableArtMetadata } from '../tables/TableAppearancePreset';
import { NONE_OVERLAY_EFFECT_NAME, type OverlayEffectPreset } from './OverlayEffectPreset';

export interface OverlayEffectPlan {
  readonly kind: 'none' | 'effect';
  readonly effectName: string;
  readonly style: Readonly<CSSProperties>;
  readonly layers: readonly StyledLayer[];
  /** The renderer has failed, and a still picture stands in. */
  readonly usedFallback: boolean;
}

/**
 * One object serves all calls without a light, so it is frozen together with its style and layers.
 */
const noEffect: OverlayEffectPlan = Object.freeze({
  kind: 'none',
  effectName: NONE_OVERLAY_EFFECT_NAME,
  style: Object.freeze({}),
  layers: Object.freeze([]),
  usedFallback: false,
});

export function planOverlayEffect(
  effect: OverlayEffectPreset,
  viewport: AppearanceViewport,
  prefersReducedMotion: boolean,
  art: TableArtMetadata,
): OverlayEffectPlan {
  const { name: effectName, renderer, fallbackStyle = {} } = effect;
  // A light without a renderer also ends here, even if it has a fallback style, and its plan
  // carries the name none.
  if (effectName === NONE_OVERLAY_EFFECT_NAME || typeof renderer !== 'function') return noEffect;
  const motion: AppearanceMotion = prefersReducedMotion ? 'reduced' : 'full';
  const model = renderModel(renderer, { viewport, motion, art }, isValidStyledModel);
  if (!model) {
    // Always finished as reduced, whatever the player prefers: a fallback of opacity 0.5 with an
    // animation keeps the opacity and loses the animation.
    const style = finalizeAppearanceStyle(fallbackStyle, 'reduced');
    return { kind: 'effect', effectName, style, layers: [], usedFallback: true };
  }
  return {
    kind: 'effect',
    effectName,
    style: finalizeAppearanceStyle(model.style ?? {}, motion),
    layers: finalizeLayers(model.layers ?? [], motion),
    usedFallback: false,
  };
}
