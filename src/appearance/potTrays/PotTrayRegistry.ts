import { potTrayCatalog } from './potTrayCatalog';
import { isValidPotTrayPreset, NONE_POT_TRAY_NAME, type PotTrayPreset } from './PotTrayPreset';

export interface PotTrayResolution {
  readonly requestedName: string | null;
  readonly preset: PotTrayPreset;
  readonly didFallback: boolean;
}

/** The mats that can lie under the pots. What is no sound mat is left out, and the first of a name counts. */
export class PotTrayRegistry {
  private readonly presetsByName = new Map<string, PotTrayPreset>();
  private readonly none: PotTrayPreset;

  constructor(entries: readonly unknown[]) {
    for (const entry of entries) {
      if (isValidPotTrayPreset(entry) && !this.presetsByName.has(entry.name)) this.presetsByName.set(entry.name, entry);
    }
    const none = this.presetsByName.get(NONE_POT_TRAY_NAME);
    if (!none) throw new Error('Poker pot trays require a none preset');
    this.none = none;
  }

  list(): readonly PotTrayPreset[] {
    return [...this.presetsByName.values()];
  }

  /** No mat, when the name is unknown. */
  resolve(name: unknown): PotTrayResolution {
    const requestedName = typeof name === 'string' ? name : null;
    const preset = requestedName === null ? undefined : this.presetsByName.get(requestedName);
    return { requestedName, preset: preset ?? this.none, didFallback: preset === undefined };
  }
}

export const createPotTrayRegistry = (entries: readonly unknown[]): PotTrayRegistry => new PotTrayRegistry(entries);

export const defaultPotTrayRegistry = createPotTrayRegistry(potTrayCatalog);
