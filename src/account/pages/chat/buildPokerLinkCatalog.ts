/*
 * Picks the rooms and tournaments that can be offered as links in the chat and describes each by
 * its id, a name and one line of details. Rooms must pass several tests, while tournaments drop
 * out only by their status. The order of the input is kept, and an id stands in for an empty name.
 */
import { isOfTournament } from '../../../core/rooms/tournamentMarks';
import { withCurrencyCode } from '../../../figures/money';
import { formatNumber } from '../../../figures/numbers';
import { t } from '../../../i18n/textFiles';
import { isManualSeatingRoom } from '../../../core/rooms/quickJoinPool';
import type { LobbyRoom } from '../../../protocol/lobby';
import type { TournamentRecord } from '../../../protocol/tournament';
import { findByName, toFiniteNumber } from '../../../protocol/values';
import {
  formatBuyIn,
  formatStart,
  formatStatus,
  joinDetails,
  readPasswordFlags,
  type PokerLinkCatalog,
  type PokerLinkItem,
} from './pokerLinks';

const gameLabels = { texas: "Hold'em", aof: 'AOF', omaha: 'OMAHA' };
const finishedStatuses: readonly string[] = ['completed', 'cancelled'];

/** What the lobby shows and players can sit down at. */
export function buildPokerLinkCatalog(
  rooms: readonly LobbyRoom[],
  tournaments: readonly TournamentRecord[],
): PokerLinkCatalog {
  return {
    cashTables: rooms.filter(isOpenCashTable).map(describeTable),
    tournaments: tournaments.filter(({ status }) => !finishedStatuses.includes(status)).map(describeTournament),
  };
}

function isOpenCashTable(room: LobbyRoom): boolean {
  // Only an explicit `false` makes a room inactive; one without `isActive` counts as open unless
  // its table is closed.
  const isOpen = room.isActive !== false && !room.isTableClosed;
  // The label doubles as a filter: a room whose type has none in `gameLabels` is left out.
  return Boolean(findGameLabel(room)) && isOpen && !isOfTournament(room) && isManualSeatingRoom(room);
}

function findGameLabel({ type }: LobbyRoom): string | undefined {
  return findByName(gameLabels, type?.toLowerCase());
}

function describeTable(room: LobbyRoom): PokerLinkItem {
  const { roomId, name, smallBlind, bigBlind, ante, currency, players, playerSatCount, maxPlayers } = room;
  // All-in-or-fold is played for antes only.
  const bets = !smallBlind && !bigBlind && ante ? [ante] : [smallBlind, bigBlind];
  // Bets that are no finite numbers drop out: blinds of 1 and 2 give `1 / 2`, a big blind of 2
  // alone gives `2`. With none left the text is empty, and no currency is added to it.
  const stakes = bets
    .map(toFiniteNumber)
    .filter((bet) => bet !== null)
    .map(formatNumber)
    .join(' / ');
  // A list of players wins over the stored count, even when it is empty.
  const playerCount = Array.isArray(players) ? players.length : (playerSatCount ?? 0);
  return {
    id: roomId,
    name: name || roomId,
    meta: joinDetails([
      findGameLabel(room),
      stakes && withCurrencyCode(stakes, currency),
      t('OperatorPages:chat.players', { players: playerCount, seats: maxPlayers }),
    ]),
  };
}

function describeTournament(tournament: TournamentRecord): PokerLinkItem {
  const { gameId, name, imageName, status, startTime, buyIn } = tournament;
  return {
    id: gameId,
    name: name || gameId,
    meta: joinDetails([formatStatus(status), formatStart(startTime), formatBuyIn(buyIn)]),
    imageName,
    ...readPasswordFlags(tournament),
  };
}
