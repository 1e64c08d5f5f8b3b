import { overlayEffectCatalog } from './overlayEffectCatalog';
import { NONE_OVERLAY_EFFECT_NAME, validateOverlayEffect, type OverlayEffectPreset } from './OverlayEffectPreset';

export interface OverlayEffectResolution {
  readonly requestedName: string | null;
  readonly effect: OverlayEffectPreset;
  readonly didFallback: boolean;
}

/** The lights that can lie over a felt. What is no sound effect is left out, and the first of a name counts. */
export class OverlayEffectRegistry {
  private readonly effectsByName = new Map<string, OverlayEffectPreset>();
  private readonly none: OverlayEffectPreset;

  constructor(entries: readonly unknown[]) {
    for (const entry of entries) {
      if (validateOverlayEffect(entry) && !this.effectsByName.has(entry.name)) {
        this.effectsByName.set(entry.name, Object.freeze({ ...entry }));
      }
    }
    const none = this.effectsByName.get(NONE_OVERLAY_EFFECT_NAME);
    if (!none) throw new Error('Poker table overlay effects require a none preset');
    this.none = none;
  }

  list(): readonly OverlayEffectPreset[] {
    return [...this.effectsByName.values()];
  }

  /** No light, when the name is unknown. */
  resolve(name: unknown): OverlayEffectResolution {
    const requestedName = typeof name === 'string' ? name : null;
    const effect = requestedName === null ? undefined : this.effectsByName.get(requestedName);
    return { requestedName, effect: effect ?? this.none, didFallback: effect === undefined };
  }
}

export const defaultOverlayEffectRegistry = new OverlayEffectRegistry(overlayEffectCatalog);
