import type { LobbyRoom } from '../protocol/lobby';
import { preloadImage } from './preloadImage';

export type LobbyLayout = 'desktop' | 'mobile';

export interface TableArtworkContext {
  viewport: LobbyLayout;
  gameType?: string;
  currencyType?: string;
  currency?: string;
  stakeLevel?: string;
  isTournamentTable?: boolean;
  isFinalTournamentTable?: boolean;
}

/** Answers the address of a table's picture. The tables' appearance provides it. */
export type ResolveTableArtwork = (context: TableArtworkContext) => string;

export function getLobbyRoomArtworkUrl(
  room: LobbyRoom,
  viewport: LobbyLayout,
  resolveArtwork: ResolveTableArtwork,
): string {
  const { currency, currencyType, stakeLevel, isTournamentTable, isFinalTournamentTable } = room;
  return resolveArtwork({
    viewport,
    gameType: room.type || room.gameType,
    currencyType,
    currency,
    stakeLevel,
    isTournamentTable,
    isFinalTournamentTable,
  });
}

export function preloadLobbyRoomArtwork(
  room: LobbyRoom,
  viewport: LobbyLayout,
  resolveArtwork: ResolveTableArtwork,
): Promise<void> {
  return preloadImage(getLobbyRoomArtworkUrl(room, viewport, resolveArtwork));
}

/** The room whose row a pointer or the focus has reached. Rows bear their room's id as `data-id`. */
export function findLobbyRoomByElement(target: unknown, rooms: readonly LobbyRoom[]): LobbyRoom | undefined {
  const element = target as Partial<Element> | null | undefined;
  const roomId = element?.closest?.('[data-id]')?.getAttribute('data-id');
  return roomId ? rooms.find((room) => String(room.roomId) === roomId) : undefined;
}

/** The server alone seats players at the tables of a pool. */
export function isManualSeatingRoom(room: LobbyRoom): boolean {
  return room.seatingMode !== 'pool';
}
