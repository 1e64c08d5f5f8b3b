import type { LobbyRoom } from '../../src/protocol/lobby';
import { toDollars } from '../ground/money';
import type { Table } from '../tables/Table';
import { CURRENCY, MIN_PLAYERS } from '../tables/TableSettings';
import { getStakeLevel } from '../tables/tableState';

/** One table as the lobbies list it. */
export function describeRoom({ settings, players }: Table): LobbyRoom {
  const { roomId, name, game, seats } = settings;
  return {
    roomId,
    name,
    type: game,
    gameType: game,
    currency: CURRENCY,
    currencyType: 'fiat',
    currencyPrecision: 2,
    exchangeCurrencyValue: 1,
    smallBlind: toDollars(settings.smallBlind),
    bigBlind: toDollars(settings.bigBlind),
    ante: toDollars(settings.ante),
    minBuyIn: toDollars(settings.minBuyIn),
    maxBuyIn: toDollars(settings.maxBuyIn),
    minPlayers: MIN_PLAYERS,
    maxPlayers: seats,
    playerSatCount: players.length,
    players: players.map(({ userId, username, avatarUrl, seat, isSitOut }) => ({
      userId,
      username,
      avatarUrl,
      seatIndex: seat,
      isSitOut,
    })),
    isActive: true,
    isTableClosed: false,
    stakeLevel: getStakeLevel(settings),
    isTournamentTable: false,
  };
}
