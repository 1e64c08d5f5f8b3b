import type { AppearanceViewport } from '../appearance/AppearanceViewport';
import type { TextLookUp } from '../i18n';
import type { LobbyRoom } from '../protocol/lobby';
import type { IJoinedRoomState } from '../core/model/IJoinedRoomState';
import { isManualSeatingRoom } from '../core/rooms/quickJoinPool';

/** A table that the player has open. No list needs more of it, or should hold who sits there. */
export type OpenTable = Pick<IJoinedRoomState, 'roomId'>;

export type LobbyList = 'aof' | 'cash' | 'crypto' | 'tournamentTables';

/** The rooms of one list, in its order. Equal rooms keep the order of the feed. */
export function selectLobbyRooms(
  rooms: readonly LobbyRoom[],
  list: LobbyList,
  layout: AppearanceViewport = 'desktop',
): LobbyRoom[] {
  if (list === 'tournamentTables') {
    return layout === 'desktop'
      ? byPlayers(rooms.filter((room) => room.isTournamentTable))
      : rooms.filter((room) => room.tournamentId);
  }
  const manualRooms = rooms.filter(isManualSeatingRoom);
  if (list === 'cash') {
    const cashRooms = manualRooms.filter((room) => room.type === 'texas');
    return layout === 'desktop' ? byPlayers(cashRooms) : cashRooms;
  }
  const allInOrFold = manualRooms.filter((room) => room.type === 'aof');
  const ofCurrencyType = (type: string): LobbyRoom[] => allInOrFold.filter((room) => room.currencyType === type);
  if (list === 'crypto') return byPlayers(ofCurrencyType('crypto'));
  return byPlayers(layout === 'desktop' ? allInOrFold : [...ofCurrencyType('fiat'), ...ofCurrencyType('crypto')]);
}

function byPlayers(rooms: readonly LobbyRoom[]): LobbyRoom[] {
  return [...rooms].sort((one, other) => other.playerSatCount - one.playerSatCount);
}

export function isPlayerSeatedAt(room: LobbyRoom, userId: string): boolean {
  return userId !== '' && (room.players ?? []).some((player) => player.userId === userId);
}

/** `t` answers in the list's own namespace. Games without a text are shown by their name. */
export function getGameLabel(type: string, t: TextLookUp): string {
  if (type === 'texas') return t('gameTypes.holdem');
  if (type === 'aof') return t('gameTypes.aof');
  return type.charAt(0).toUpperCase() + type.slice(1);
}
