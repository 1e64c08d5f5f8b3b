import { GameRoomAppearancePreferenceStore } from './GameRoomAppearancePreferenceStore';

/** One store for each room: a player who returns to a table finds it as it was left. */
export class GameRoomAppearancePreferenceRegistry {
  private readonly stores = new Map<string, GameRoomAppearancePreferenceStore>();

  get(roomId: string): GameRoomAppearancePreferenceStore {
    if (typeof roomId !== 'string' || roomId.trim() === '') {
      throw new Error('A non-empty roomId is required for a GameRoom appearance preference');
    }
    const store = this.stores.get(roomId) ?? new GameRoomAppearancePreferenceStore();
    this.stores.set(roomId, store);
    return store;
  }
}

export const gameRoomAppearancePreferences = new GameRoomAppearancePreferenceRegistry();
