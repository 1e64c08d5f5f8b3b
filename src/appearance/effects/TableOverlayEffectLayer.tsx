/*
 * Draws the planned light as a decorative element with one child for each layer, or nothing when
 * there is no light or no outline to hold it. The plan follows from the effect, the viewport, the
 * motion preference and the art for that viewport. The outline comes either from the felt's
 * picture, used as a mask, or from the freeform class.
 */
import { memo, useMemo } from 'react';
import { useDocumentVisible } from '../../ui/useDocumentVisible';
import { usePrefersReducedMotion } from '../../ui/useMediaQueryMatch';
import type { AppearanceViewport } from '../AppearanceViewport';
import type { TableAppearancePreset } from '../tables/TableAppearancePreset';
import type { OverlayEffectPreset } from './OverlayEffectPreset';
import './overlayEffects.css';
import { planOverlayEffect } from './planOverlayEffect';
import styles from './TableOverlayEffectLayer.module.css';

interface TableOverlayEffectLayerProps {
  effect: OverlayEffectPreset;
  appearance: TableAppearancePreset;
  viewport: AppearanceViewport;
  /** The felt that gives the light its outline. */
  nativeArtworkUrl?: string | null;
  /** The table's look has an outline of its own. */
  baseUsesFreeformCanvas?: boolean;
}

export const TableOverlayEffectLayer = memo(function TableOverlayEffectLayer(props: TableOverlayEffectLayerProps) {
  const { effect, appearance, viewport, nativeArtworkUrl, baseUsesFreeformCanvas = false } = props;
  const prefersReducedMotion = usePrefersReducedMotion();
  const isVisible = useDocumentVisible();
  // Keeps the renderer from running again when only the visibility of the page changes. A new
  // appearance object plans anew even if its contents are equal.
  const plan = useMemo(
    () => planOverlayEffect(effect, viewport, prefersReducedMotion, appearance.art[viewport]),
    [effect, viewport, prefersReducedMotion, appearance],
  );
  // Must stay below the hooks, which React needs to run in the same order on every render.
  if (plan.kind === 'none' || !(nativeArtworkUrl || baseUsesFreeformCanvas)) return null;
  // The mask follows the spread plan style and so overrides a mask set by the effect, also when it
  // is undefined.
  return (
    <div
      aria-hidden
      className={baseUsesFreeformCanvas ? styles.freeform : styles.silhouette}
      style={{ ...plan.style, maskImage: baseUsesFreeformCanvas ? undefined : `url("${nativeArtworkUrl}")` }}
      data-poker-table-overlay-effect={plan.effectName}
      data-poker-table-overlay-effect-visibility={isVisible ? 'visible' : 'hidden'}
      data-poker-table-overlay-effect-fallback={plan.usedFallback || undefined}
    >
      {plan.layers.map(({ key, style }) => (
        <div key={key} style={style} data-poker-table-overlay-effect-layer={key} />
      ))}
    </div>
  );
});
