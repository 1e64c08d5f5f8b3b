/** What a table's surface needs to know of the look that it wears. */
import type { AppearanceViewport } from '../AppearanceViewport';
import { isSafeImageSource } from '../presetChecks';
import type { TableAppearancePreset } from './TableAppearancePreset';

type OptionalPreset = TableAppearancePreset | null | undefined;

/** The felt to draw: the preset's, where it brings one for this layout, else the room's. */
export function resolvePresetNativeArtworkUrl(
  preset: OptionalPreset,
  viewport: AppearanceViewport,
  nativeUrl: string,
): string {
  const ownArtwork = preset?.source.kind === 'native' ? preset.source.responsiveArtwork?.[viewport] : undefined;
  return isSafeImageSource(ownArtwork) ? ownArtwork : nativeUrl;
}

/** Then the table draws no felt itself: the preset lies in its place. */
export function presetReplacesNativeArtwork(preset: OptionalPreset, nativeUrl?: string | null): boolean {
  if (!preset || preset.source.kind === 'native') return false;
  return presetUsesFreeformClip(preset) || !nativeUrl || isSafeImageSource(nativeUrl);
}

/** Then the preset gives the table its outline. */
export function presetUsesFreeformClip(preset: OptionalPreset): boolean {
  return preset != null && preset.source.kind !== 'native' && preset.source.clipMode === 'freeform';
}
