/*
 * Sets up the vetted presets for backgrounds, with the room's default first and the background
 * checks applied to the other entries.
 */
import { VettedPresets } from '../VettedPresets';
import { roomDefaultBackground, type GameRoomBackgroundPreset } from './GameRoomBackgroundPreset';
import { validateBackgroundPreset } from './validateBackgroundPreset';

/** What may lie behind a table. */
export class GameRoomBackgroundRegistry extends VettedPresets<GameRoomBackgroundPreset> {
  constructor(entries: readonly unknown[] = []) {
    super(entries, {
      defaultPreset: roomDefaultBackground,
      validate: validateBackgroundPreset,
      // Freezes a copy, so the caller's entry stays changeable. The copy is shallow: `source` is
      // still the caller's object.
      freeze: (preset) => Object.freeze({ ...preset }),
    });
  }
}

export function createGameRoomBackgroundRegistry(entries?: readonly unknown[]): GameRoomBackgroundRegistry {
  return new GameRoomBackgroundRegistry(entries);
}
