/*
 * Renders an overlay effect as one decorative div that carries the preset's style and, unless the
 * table's look has its own outline, the felt's picture as its silhouette.
 */
import { classNames } from '../ui/classNames';
import styles from './AppearanceLayers.module.css';
import type { OverlayEffectPreset } from './overlayEffects';

interface TableOverlayEffectLayerProps {
  effect: OverlayEffectPreset;
  /** The felt that gives the light its outline. */
  nativeArtworkUrl?: string | null;
  /** The table's look has an outline of its own. */
  baseUsesFreeformCanvas?: boolean;
}

export function TableOverlayEffectLayer({
  effect,
  nativeArtworkUrl,
  baseUsesFreeformCanvas = false,
}: TableOverlayEffectLayerProps) {
  if (!effect.style || !(nativeArtworkUrl || baseUsesFreeformCanvas)) return null;
  // A freeform look wins over the felt: its picture is then ignored even when given.
  const isCut = !baseUsesFreeformCanvas;
  return (
    <div
      aria-hidden
      className={classNames(styles.effect, isCut && styles.silhouette)}
      style={{ ...effect.style, '--table-silhouette': isCut ? `url("${nativeArtworkUrl}")` : undefined }}
      data-poker-table-overlay-effect={effect.name}
    />
  );
}
