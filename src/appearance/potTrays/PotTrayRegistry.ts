import { NamedPresets } from '../../cards/NamedPresets';
import { potTrayCatalog } from './potTrayCatalog';
import { isValidPotTrayPreset, NONE_POT_TRAY_NAME, type PotTrayPreset } from './PotTrayPreset';

export interface PotTrayResolution {
  readonly requestedName: string | null;
  readonly preset: PotTrayPreset;
  readonly didFallback: boolean;
}

/** The mats that can lie under the pots. What is no sound mat is left out. */
export class PotTrayRegistry extends NamedPresets<PotTrayPreset> {
  constructor(entries: readonly unknown[]) {
    super(entries.filter(isValidPotTrayPreset), NONE_POT_TRAY_NAME, 'Poker pot trays require a none preset');
  }

  /** No mat, when the name is unknown. */
  resolve(name: unknown): PotTrayResolution {
    return this.find(name);
  }
}

export const createPotTrayRegistry = (entries: readonly unknown[]): PotTrayRegistry => new PotTrayRegistry(entries);

export const defaultPotTrayRegistry = createPotTrayRegistry(potTrayCatalog);
