import type { AppearanceViewport } from '../appearance/AppearanceViewport';
import { resolveNativeTableArtwork } from '../appearance/tables/nativeTableArtwork';
import type { LobbyRoom } from '../protocol/lobby';
import { preloadImage } from '../ui/preloadImage';

export function getLobbyRoomArtworkUrl(room: LobbyRoom, viewport: AppearanceViewport): string {
  const { currency, currencyType, stakeLevel, isTournamentTable, isFinalTournamentTable } = room;
  return resolveNativeTableArtwork({
    viewport,
    gameType: room.type || room.gameType,
    currencyType,
    currency,
    stakeLevel,
    isTournamentTable,
    isFinalTournamentTable,
  });
}

export function preloadLobbyRoomArtwork(room: LobbyRoom, viewport: AppearanceViewport): Promise<void> {
  return preloadImage(getLobbyRoomArtworkUrl(room, viewport));
}

/** The room whose row a pointer or the focus has reached. Rows bear their room's id as `data-id`. */
export function findLobbyRoomByElement(target: unknown, rooms: readonly LobbyRoom[]): LobbyRoom | undefined {
  const element = target as Partial<Element> | null | undefined;
  const roomId = element?.closest?.('[data-id]')?.getAttribute('data-id');
  return roomId ? rooms.find((room) => String(room.roomId) === roomId) : undefined;
}
