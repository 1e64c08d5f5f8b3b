import { isRecord } from '../../protocol/values';
import {
  DEFAULT_GAME_ROOM_BACKGROUND_NAME,
  roomDefaultBackground,
  type GameRoomBackgroundPreset,
} from './GameRoomBackgroundPreset';
import { validateBackgroundPreset } from './validateBackgroundPreset';

export interface GameRoomBackgroundResolution {
  /** Null when nothing was asked for. */
  readonly requestedName: string | null;
  readonly preset: GameRoomBackgroundPreset;
  readonly didFallback: boolean;
  readonly fallbackReason: 'invalid' | 'missing' | null;
}

/** What may lie behind a table, the default first. Unsound entries, and all that share a name, are left out. */
export class GameRoomBackgroundRegistry {
  private readonly presetsByName = new Map([[DEFAULT_GAME_ROOM_BACKGROUND_NAME, roomDefaultBackground]]);
  private readonly invalidNames = new Set<string>();
  private readonly presets: readonly GameRoomBackgroundPreset[];

  constructor(entries: readonly unknown[] = []) {
    for (const entry of entries) this.register(entry);
    this.presets = Object.freeze([...this.presetsByName.values()]);
  }

  list(): readonly GameRoomBackgroundPreset[] {
    return this.presets;
  }

  resolve(name: unknown): GameRoomBackgroundResolution {
    const requestedName = typeof name === 'string' && name !== '' ? name : null;
    const preset = requestedName === null ? undefined : this.presetsByName.get(requestedName);
    if (preset) return { requestedName, preset, didFallback: false, fallbackReason: null };
    const isInvalid = requestedName !== null && this.invalidNames.has(requestedName);
    return {
      requestedName,
      preset: roomDefaultBackground,
      didFallback: true,
      fallbackReason: isInvalid ? 'invalid' : 'missing',
    };
  }

  private register(entry: unknown): void {
    const name = isRecord(entry) && typeof entry.name === 'string' ? entry.name : null;
    // Nobody takes the place of the room's own picture.
    if (name === DEFAULT_GAME_ROOM_BACKGROUND_NAME) return;
    const validation = validateBackgroundPreset(entry);
    if (validation.valid && !this.isTaken(validation.preset.name)) {
      this.presetsByName.set(validation.preset.name, Object.freeze({ ...validation.preset }));
    } else if (name !== null) {
      this.invalidNames.add(name);
      this.presetsByName.delete(name);
    }
  }

  private isTaken(name: string): boolean {
    return this.presetsByName.has(name) || this.invalidNames.has(name);
  }
}

export function createGameRoomBackgroundRegistry(entries?: readonly unknown[]): GameRoomBackgroundRegistry {
  return new GameRoomBackgroundRegistry(entries);
}
