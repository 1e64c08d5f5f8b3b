import { classNames } from '../ui/classNames';
import styles from './AppearanceLayers.module.css';
import type { AppearanceViewport } from './AppearanceViewport';
import type { TableAppearancePreset } from './tables/TableAppearancePreset';
import { presetUsesFreeformClip } from './tables/tableSurface';

interface TableAppearanceLayerProps {
  preset: TableAppearancePreset;
  viewport: AppearanceViewport;
  /** The felt that the table shows, or would show without this layer. */
  nativeArtworkUrl?: string | null;
}

/** What a look lays in the place of the table's own felt. The felt itself is the table's to draw. */
export function TableAppearanceLayer({ preset, viewport, nativeArtworkUrl }: TableAppearanceLayerProps) {
  const { source } = preset;
  if (source.kind !== 'image') return null;
  const { src, fit = 'fill', position = preset.art[viewport].focalPoint } = source.responsive[viewport];
  const isCut = !presetUsesFreeformClip(preset) && nativeArtworkUrl;
  return (
    <div
      aria-hidden
      className={classNames(styles.table, isCut && styles.silhouette)}
      style={{ '--table-silhouette': isCut ? `url("${nativeArtworkUrl}")` : undefined }}
      data-poker-table-appearance={preset.name}
      data-poker-table-appearance-kind={source.kind}
    >
      <img
        src={src}
        alt=""
        draggable={false}
        style={{ objectFit: fit, objectPosition: `${position.x * 100}% ${position.y * 100}%` }}
      />
    </div>
  );
}
