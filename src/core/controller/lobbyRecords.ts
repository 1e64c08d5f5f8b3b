import type { ChatMessage, LobbyRoom } from '../../protocol/lobby';
import type { TournamentRecord } from '../../protocol/tournament';
import { isRecord, toIdentifier, toList, toText, type JsonRecord } from '../../protocol/values';

/** What the lobby lists read of a room, and what stands in for a missing or broken field. */
const roomDefaults: JsonRecord = {
  name: '',
  type: '',
  currency: '',
  currencyType: '',
  smallBlind: 0,
  bigBlind: 0,
  minBuyIn: 0,
  maxBuyIn: 0,
  playerSatCount: 0,
  minPlayers: 0,
  maxPlayers: 0,
  isActive: false,
};

export function readLobbyRooms(value: unknown): LobbyRoom[] {
  return toList(value)
    .filter(isRecord)
    .filter(({ roomId }) => toIdentifier(roomId) !== null)
    .map(readLobbyRoom);
}

function readLobbyRoom(room: JsonRecord): LobbyRoom {
  const complete: JsonRecord = { ...room, roomId: toIdentifier(room.roomId), players: readPlayers(room.players) };
  for (const [field, otherwise] of Object.entries(roomDefaults)) {
    if (typeof room[field] !== typeof otherwise) complete[field] = otherwise;
  }
  return complete as unknown as LobbyRoom;
}

function readPlayers(value: unknown): JsonRecord[] {
  return toList(value)
    .filter(isRecord)
    .map((player) => ({ ...player, username: toText(player.username) ?? '' }));
}

export function readTournaments(value: unknown): TournamentRecord[] {
  return toList(value).filter(isRecord) as unknown as TournamentRecord[];
}

export function readChatMessages(value: unknown): ChatMessage[] {
  return toList(value).filter(isChatMessage);
}

function isChatMessage(value: unknown): value is ChatMessage {
  return isRecord(value) && typeof value.message === 'string' && typeof value.user === 'string';
}
