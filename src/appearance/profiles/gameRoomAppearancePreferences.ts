import {
  createGameRoomAppearancePreferenceStore,
  type AppearanceRegistries,
  type GameRoomAppearancePreferenceStore,
} from './GameRoomAppearancePreferenceStore';

/** One store for each room: a player who returns to a table finds it as it was left. */
export class GameRoomAppearancePreferenceRegistry {
  private readonly storesByRoomId = new Map<string, GameRoomAppearancePreferenceStore>();

  constructor(private readonly registries?: Partial<AppearanceRegistries>) {}

  get(roomId: string): GameRoomAppearancePreferenceStore {
    if (typeof roomId !== 'string' || roomId.trim() === '') {
      throw new Error('A non-empty roomId is required for a GameRoom appearance preference');
    }
    const store = this.storesByRoomId.get(roomId) ?? createGameRoomAppearancePreferenceStore(this.registries);
    this.storesByRoomId.set(roomId, store);
    return store;
  }

  /** Who still holds the room's store may go on with it. */
  resetRoom(roomId: string): void {
    this.storesByRoomId.delete(roomId);
  }

  resetAll(): void {
    this.storesByRoomId.clear();
  }
}

export const gameRoomAppearancePreferences = new GameRoomAppearancePreferenceRegistry();
