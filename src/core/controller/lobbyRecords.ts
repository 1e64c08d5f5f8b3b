import type { ChatMessage, LobbyRoom } from '../../protocol/lobby';
import type { TournamentRecord } from '../../protocol/tournament';
import { isRecord, toAmount, toIdentifier, toList, toText, withFields, type JsonRecord } from '../../protocol/values';
import { readTournament } from '../model/readTournament';

/** What the lists read of a table. A missing or broken field counts as empty. */
const roomTexts = ['name', 'type', 'currency', 'currencyType'] as const satisfies (keyof LobbyRoom)[];
const roomNumbers = [
  'ante',
  'smallBlind',
  'bigBlind',
  'minBuyIn',
  'maxBuyIn',
  'playerSatCount',
  'minPlayers',
  'maxPlayers',
] as const satisfies (keyof LobbyRoom)[];
const roomTournamentIds = ['tournamentId', 'tournamentGameId'] as const satisfies (keyof LobbyRoom)[];

export function readLobbyRooms(value: unknown): LobbyRoom[] {
  return toList(value)
    .filter(isRecord)
    .filter(({ roomId }) => toIdentifier(roomId) !== null)
    .map(readLobbyRoom);
}

function readLobbyRoom(source: JsonRecord): LobbyRoom {
  const room: JsonRecord = withFields(source, {
    roomId: toIdentifier(source.roomId),
    isActive: source.isActive === true,
    players: toList(source.players).filter(isRecord).map(readPlayer),
  });
  for (const field of roomTexts) room[field] = toText(source[field]) ?? '';
  for (const field of roomNumbers) room[field] = toAmount(source[field]) ?? 0;
  // At a cash table some servers say 0.
  for (const field of roomTournamentIds) room[field] = toIdentifier(source[field] || null) ?? undefined;
  return room as unknown as LobbyRoom;
}

function readPlayer(player: JsonRecord): JsonRecord {
  return withFields(player, { userId: toIdentifier(player.userId) ?? '', username: toText(player.username) ?? '' });
}

/** The lobby's feed names a tournament in any of three ways. Fields that nobody here knows pass through. */
export function readListedTournament(source: JsonRecord): TournamentRecord {
  const { gameId, tournamentGameId, tournamentId } = source;
  const id = [gameId, tournamentGameId, tournamentId].map(toIdentifier).find((name) => name !== null);
  return readTournament(source, id ?? '', source);
}

export function readChatMessages(value: unknown): ChatMessage[] {
  return toList(value).filter(isChatMessage);
}

function isChatMessage(value: unknown): value is ChatMessage {
  return isRecord(value) && typeof value.message === 'string' && typeof value.user === 'string';
}
