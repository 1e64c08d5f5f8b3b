import { abbreviateMoney } from '../figures/money';
import { setApart } from '../i18n/setApart';
import type { LobbyRoom } from '../protocol/lobby';
import { isPlayerSeatedAt, type OpenTable } from './lobbyRoom';

export interface RowState {
  name: 'seated' | 'observing' | 'needsPlayers' | 'full' | 'open';
  color: string;
  /** In the common texts; `count`: how many players are missing. */
  textKey: string;
  count?: number;
}

/** What a table is to the player, told by the row's colour and its line of text. */
export function getRowState(room: LobbyRoom, userId: string, joinedRooms: readonly OpenTable[]): RowState {
  const { maxPlayers, minPlayers, playerSatCount, roomId } = room;
  if (isPlayerSeatedAt(room, userId)) return { name: 'seated', color: '#EBC54F', textKey: 'table.youAreSeated' };
  if (joinedRooms.some((joined) => joined.roomId === roomId)) {
    return { name: 'observing', color: '#ffffff', textKey: 'table.youAreObserving' };
  }
  if (playerSatCount < minPlayers) {
    const count = minPlayers - playerSatCount;
    return { name: 'needsPlayers', color: '#ae982d', textKey: 'table.needPlayersToStart', count };
  }
  if (playerSatCount === maxPlayers) return { name: 'full', color: '#f52740', textKey: 'table.tableFull' };
  return { name: 'open', color: '#42c079', textKey: 'table.openSeats' };
}

/** Of the game's name, and with less strength behind it. */
export function getGameColor(type: string): string {
  if (type === 'texas') return '#4ddaa2';
  return type === 'aof' ? '#fc5468' : '#d76dfd';
}

export function formatRowSeats({ maxPlayers, playerSatCount }: LobbyRoom): string {
  return `${Math.min(playerSatCount, maxPlayers)}/${maxPlayers}`;
}

/** The ante, or null in a game with blinds. */
export function formatRowAnte({ ante, currencyType }: LobbyRoom): string | null {
  return ante && ante > 0 ? abbreviateMoney(ante, currencyType) : null;
}

export function formatRowBlinds({ bigBlind, currencyType, smallBlind }: LobbyRoom): string {
  return setApart(`${abbreviateMoney(smallBlind, currencyType)}/${abbreviateMoney(bigBlind, currencyType)}`);
}

export function formatRowBuyIn({ currencyType, maxBuyIn, minBuyIn, type }: LobbyRoom): string {
  const highest = abbreviateMoney(maxBuyIn, currencyType);
  return type === 'aof' ? highest : setApart(`${abbreviateMoney(minBuyIn, currencyType)} / ${highest}`);
}
