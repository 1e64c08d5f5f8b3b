import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import { isRecord, toFiniteNumber, toList, toText, type JsonRecord } from '../../protocol/values';
import { normalizeDebugCommunityCards, validateDebugHandRankings } from './debugCards';

/** The hand to which a message belongs that also shows debug cards. */
export interface DebugCardsContext {
  roomId: string;
  gameId: string;
  handId: string;
  /** Of the message that carries the cards. */
  responseStateVersion: number | null;
  minimumStateVersion?: number | null;
}

/** Whether the cards inside another message are those of the hand that the table shows. */
export function isEmbeddedDebugVisibilityCorrelated(
  embedded: unknown,
  context: DebugCardsContext,
): embedded is JsonRecord {
  if (!isRecord(embedded)) return false;
  const namesAnotherHand = (['roomId', 'gameId', 'handId'] as const).some(
    (field) => field in embedded && toText(embedded[field]) !== context[field],
  );
  if (namesAnotherHand) return false;

  const { responseStateVersion, minimumStateVersion } = context;
  const ownVersion = toFiniteNumber(embedded.stateVersion);
  if ('stateVersion' in embedded && ownVersion === null) return false;
  if (responseStateVersion !== null && ownVersion !== null && ownVersion !== responseStateVersion) return false;
  const version = responseStateVersion ?? ownVersion;
  return minimumStateVersion == null || version === null || version >= minimumStateVersion;
}

/** Everybody's cards as the message shows them; null when it shows none. Who is missing there shows none here. */
export function getEmbeddedDebugVisibilityProjection(room: IJoinedRoomState, embedded: unknown): RoomPatch | null {
  if (!isRecord(embedded)) return null;
  const { players, debugCommunityCards, debugHandRankings } = embedded;
  const hasPlayers = Array.isArray(players);
  if (!hasPlayers && debugCommunityCards === undefined && debugHandRankings === undefined) return null;
  return {
    ...(hasPlayers && { players: showCards(room, players) }),
    debugCommunityCards: normalizeDebugCommunityCards(debugCommunityCards),
    debugHandRankings: validateDebugHandRankings(debugHandRankings, debugCommunityCards),
  };
}

function showCards(room: IJoinedRoomState, entries: unknown[]): IJoinedRoomState['players'] {
  const entryOf = new Map(entries.filter(isRecord).map((entry) => [entry.userId, entry]));
  return room.players.map((player) => {
    const { cards, seatIndex } = entryOf.get(player.userId) ?? {};
    const isHere = seatIndex === undefined || seatIndex === player.seatIndex;
    return { ...player, cards: isHere ? readHoleCards(cards) : [] };
  });
}

function readHoleCards(value: unknown): string[] {
  const cards = toList(value);
  return cards.length === 2 && cards.every((card) => toText(card) !== null) ? ([...cards] as string[]) : [];
}
