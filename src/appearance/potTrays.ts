/*
 * Describes a mat as three menu texts plus an optional paint, and sets up a registry whose one
 * entry here is 'none', which carries no paint.
 */
import type { CSSProperties } from 'react';
import { PresetRegistry } from './PresetRegistry';

/** A mat under the pot. */
export interface PotTrayPreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
  /** Absent: there is no mat. */
  readonly paint?: { readonly surface: CSSProperties };
}

export const NONE_POT_TRAY_NAME = 'none';

export const defaultPotTrayRegistry = new PresetRegistry<PotTrayPreset>({
  name: NONE_POT_TRAY_NAME,
  displayName: 'None',
  swatch: 'linear-gradient(90deg, #252833, #4c515e)',
});
