import { findByName } from '../../protocol/values';
import {
  getTableSoundPreset,
  tableSoundPresets,
  type TableSound,
  type TableSoundPreset,
  type TableSoundPresetId,
} from './tableSoundPresets';

const STORAGE_KEY = 'velmora.poker.audioPreset';

const soundOfAction = {
  fold: 'fold',
  check: 'check',
  ante: 'bet',
  bet: 'bet',
  call: 'call',
  raise: 'raise',
  'all-in': 'allIn',
} as const satisfies Record<string, TableSound>;

/** Either call may throw, where the browser denies storage. */
type PresetStorage = Pick<Storage, 'getItem' | 'setItem'>;

const getPageStorage = (): PresetStorage | undefined => globalThis.window?.localStorage;

/** Holds the sounds that one table plays, and remembers the choice for the tables that are opened later. */
export class AudioPresetManager {
  private selectedPreset: TableSoundPreset;

  constructor(private readonly getStorage: () => PresetStorage | undefined = getPageStorage) {
    this.selectedPreset = getTableSoundPreset(this.readStoredId());
  }

  getPresets(): readonly TableSoundPreset[] {
    return tableSoundPresets;
  }

  getPreset(id: string): TableSoundPreset {
    return getTableSoundPreset(id);
  }

  getSelectedPreset(): TableSoundPreset {
    return this.selectedPreset;
  }

  getSelectedPresetId(): TableSoundPresetId {
    return this.selectedPreset.id;
  }

  setSelectedPresetId(id: TableSoundPresetId): TableSoundPresetId {
    this.selectedPreset = getTableSoundPreset(id);
    try {
      this.getStorage()?.setItem(STORAGE_KEY, id);
    } catch {
      // The choice then holds for this table only.
    }
    return id;
  }

  getPlayerActionSoundFile(action: string, roomType: string): string | null {
    // At an all-in-or-fold table every bet is all-in, and nothing to startle at.
    const sound = action === 'all-in' && roomType === 'aof' ? 'raise' : findByName(soundOfAction, action);
    return sound ? this.selectedPreset.sounds[sound] : null;
  }

  private readStoredId(): string | null {
    try {
      return this.getStorage()?.getItem(STORAGE_KEY) ?? null;
    } catch {
      return null;
    }
  }
}
