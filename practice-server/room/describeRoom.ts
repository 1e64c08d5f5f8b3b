/*
 * Turns a table into its entry in a lobby, copying the players field by field so that the rest of
 * a player, such as the stack, stays out of the list.
 */
import type { LobbyRoom } from '../../src/protocol/lobby';
import type { Table } from '../tables/Table';
import { describeTerms } from '../tables/tableState';

/** One table as the lobbies list it. */
export function describeRoom({ settings, players }: Table): LobbyRoom {
  return {
    ...describeTerms(settings),
    roomId: settings.roomId,
    playerSatCount: players.length,
    players: players.map(({ userId, username, avatarUrl, seat, isSitOut }) => ({
      userId,
      username,
      avatarUrl,
      seatIndex: seat,
      isSitOut,
    })),
  };
}
