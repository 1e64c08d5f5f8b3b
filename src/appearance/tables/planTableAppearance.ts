/*
 * Turns a preset into a flat, frozen description of what to draw for one viewport, with the
 * fallbacks already decided. Native looks are answered at once. The others first need their mask
 * settled, and then take the branch for picture, CSS or effect. Whoever draws the result can go by
 * its kind and needn't look at the preset again.
 */
import type { CSSProperties } from 'react';
import type { AppearanceViewport } from '../AppearanceViewport';
import { isSafeImageSource } from '../presetChecks';
import {
  finalizeAppearanceStyle,
  finalizeLayers,
  isValidStyledModel,
  renderModel,
  type StyledLayer,
} from '../styledLayers';
import {
  defaultTableAppearancePreset,
  type ImageFit,
  type Point,
  type TableAppearancePreset,
  type TableArtMetadata,
  type TableClipMode,
} from './TableAppearancePreset';

interface PlanOfPreset {
  readonly presetName: string;
  readonly art: TableArtMetadata;
}

/**
 * The mask address can be null only if the clip mode isn't 'native-silhouette'; that pairing is
 * turned into a native plan before this one is built.
 */
interface ReplacingPlan extends PlanOfPreset {
  readonly composition: 'replace-native';
  readonly clipMode: TableClipMode;
  /** The felt whose outline the surface is cut to. */
  readonly nativeArtworkMaskUrl: string | null;
}

/** What to draw under a table's contents, with every fallback taken. */
export type TableAppearancePlan =
  | (PlanOfPreset & {
      readonly kind: 'native';
      /** The chosen look has no outline to be cut to, so that the room's own felt stands in for it. */
      readonly usedRuntimeFallback: boolean;
    })
  | (ReplacingPlan & {
      readonly kind: 'image';
      readonly src: string;
      readonly fit: ImageFit;
      readonly position: Point;
    })
  | (ReplacingPlan & {
      readonly kind: 'css';
      readonly style: CSSProperties;
      /** The effect failed, and its plain style stands in for it. */
      readonly usedEffectFallback: boolean;
    })
  | (ReplacingPlan & {
      readonly kind: 'effect';
      readonly style: CSSProperties;
      readonly layers: readonly StyledLayer[];
      readonly usedEffectFallback: false;
    });

export function planTableAppearance(
  preset: TableAppearancePreset,
  viewport: AppearanceViewport,
  prefersReducedMotion: boolean,
  nativeArtworkMaskUrl: string | null | undefined,
): TableAppearancePlan {
  const { name: presetName, source } = preset;
  const art = preset.art[viewport];
  // This comes before the mask is looked at, as a native look isn't cut to anything.
  if (source.kind === 'native') return Object.freeze({ kind: 'native', presetName, art, usedRuntimeFallback: false });

  const mask = isSafeImageSource(nativeArtworkMaskUrl) ? nativeArtworkMaskUrl : null;
  if (source.clipMode === 'native-silhouette' && mask === null) {
    // Name and art are both taken from the default preset, so the plan doesn't mix them with those
    // of the look it replaces.
    const { name, art } = defaultTableAppearancePreset;
    return Object.freeze({ kind: 'native', presetName: name, art: art[viewport], usedRuntimeFallback: true });
  }

  const { composition, clipMode } = source;
  const common = { composition, clipMode, presetName, art, nativeArtworkMaskUrl: mask };
  const motion = prefersReducedMotion ? 'reduced' : 'full';
  if (source.kind === 'image') {
    // The picture's own values win; without them it fills the surface and is placed by the focal
    // point for this viewport.
    const { src, fit = 'fill', position = art.focalPoint } = source.responsive[viewport];
    return Object.freeze({ ...common, kind: 'image', src, fit, position });
  }
  if (source.kind === 'css') {
    // The reduced style is laid over the normal one, so it need only name what differs: red with a
    // brown override becomes brown, and other properties stay. An animation left over is removed
    // when the style is finished.
    const style = prefersReducedMotion ? { ...source.style, ...source.reducedMotionStyle } : source.style;
    return Object.freeze({
      ...common,
      kind: 'css',
      style: finalizeAppearanceStyle(style, motion),
      usedEffectFallback: false,
    });
  }
  // The model is checked before use, and a renderer that throws or answers something invalid
  // leaves nothing to draw.
  const model = renderModel(source.renderer, { viewport, motion, art }, isValidStyledModel);
  if (!model) {
    const style = finalizeAppearanceStyle(source.fallbackStyle, 'reduced');
    return Object.freeze({ ...common, kind: 'css', style, usedEffectFallback: true });
  }
  return Object.freeze({
    ...common,
    kind: 'effect',
    style: finalizeAppearanceStyle(model.style ?? {}, motion),
    layers: finalizeLayers(model.layers ?? [], motion),
    usedEffectFallback: false,
  });
}
