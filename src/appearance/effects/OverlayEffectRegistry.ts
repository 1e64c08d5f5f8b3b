import { NamedPresets } from '../../cards/NamedPresets';
import { overlayEffectCatalog } from './overlayEffectCatalog';
import { NONE_OVERLAY_EFFECT_NAME, validateOverlayEffect, type OverlayEffectPreset } from './OverlayEffectPreset';

export interface OverlayEffectResolution {
  readonly requestedName: string | null;
  readonly effect: OverlayEffectPreset;
  readonly didFallback: boolean;
}

/** The lights that can lie over a felt. What is no sound effect is left out. */
export class OverlayEffectRegistry extends NamedPresets<OverlayEffectPreset> {
  constructor(entries: readonly unknown[]) {
    const effects = entries.filter(validateOverlayEffect).map((effect) => Object.freeze({ ...effect }));
    super(effects, NONE_OVERLAY_EFFECT_NAME, 'Poker table overlay effects require a none preset');
  }

  /** No light, when the name is unknown. */
  resolve(name: unknown): OverlayEffectResolution {
    const { preset: effect, ...resolution } = this.find(name);
    return { ...resolution, effect };
  }
}

export const defaultOverlayEffectRegistry = new OverlayEffectRegistry(overlayEffectCatalog);
