import type { CSSProperties } from 'react';
import { PresetRegistry } from './PresetRegistry';

/** A light over the felt, under everything that lies on it. */
export interface OverlayEffectPreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
  /** Absent: there is no light. */
  readonly style?: CSSProperties;
}

export const NONE_OVERLAY_EFFECT_NAME = 'none';

export const defaultOverlayEffectRegistry = new PresetRegistry<OverlayEffectPreset>({
  name: NONE_OVERLAY_EFFECT_NAME,
  displayName: 'None',
  swatch: 'linear-gradient(90deg, #2b2d36, #50535f)',
});
