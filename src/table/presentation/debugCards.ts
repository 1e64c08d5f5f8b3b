import type { DebugHandRanking, RoomPlayer } from '../../protocol/room';
import { isRecord, toList, toText } from '../../protocol/values';
import { toTitleCase } from './showdownHandRanks';

/**
 * The server deals the whole board in advance, and shows everybody's cards, to accounts that test the game. Both
 * are drawn only while the table shows the very hand to which they belong.
 */
interface DebugHand {
  enabled: boolean;
  visualGameId: string | null | undefined;
  visualHandId: string | null | undefined;
  currentGameId: string | null | undefined;
  currentHandId: string | null | undefined;
}

export interface DebugHandRankingRow extends Omit<DebugHandRanking, 'handName'> {
  seatIndex: number;
  displayName: string;
  rawHandName: string;
  handTitle: string;
  isCurrentUser: boolean;
}

const BOARD_CARDS = 5;
const HOLE_CARDS = 2;

export function resolveDebugCommunityCards(hand: DebugHand & { cards: unknown }): string[] | null {
  return isShown(hand) ? readCards(hand.cards, BOARD_CARDS) : null;
}

export function resolveDebugHoleCards(
  hand: DebugHand & {
    visualPlayer: Pick<RoomPlayer, 'userId' | 'seatIndex'> | null | undefined;
    authoritativePlayers: readonly RoomPlayer[];
  },
): string[] | null {
  const { visualPlayer } = hand;
  if (!isShown(hand) || !visualPlayer?.userId || !Number.isInteger(visualPlayer.seatIndex)) return null;
  const player = hand.authoritativePlayers.find(
    ({ userId, seatIndex }) => userId === visualPlayer.userId && seatIndex === visualPlayer.seatIndex,
  );
  return readCards(player?.cards, HOLE_CARDS);
}

/** Who would win, by place; equal places keep the server's order. */
export function buildDebugHandRankingRows(
  hand: DebugHand & {
    rankings: unknown;
    debugCommunityCards: unknown;
    displayedPlayers: readonly RoomPlayer[];
    authoritativePlayers: readonly RoomPlayer[];
    currentUserId: string;
  },
): DebugHandRankingRow[] {
  const { displayedPlayers, authoritativePlayers, currentUserId } = hand;
  if (!resolveDebugCommunityCards({ ...hand, cards: hand.debugCommunityCards })) return [];
  const isCurrentUserSeated = authoritativePlayers.some(
    ({ userId, seatIndex }) => userId === currentUserId && Number.isInteger(seatIndex),
  );
  const rows = toList(hand.rankings).filter(isRanking).flatMap(({ handName, ...ranking }) => {
    const player = displayedPlayers.find(({ userId }) => userId === ranking.userId);
    if (!player?.username || !resolveDebugHoleCards({ ...hand, visualPlayer: player })) return [];
    return [{
      ...ranking,
      seatIndex: player.seatIndex,
      displayName: player.username,
      rawHandName: handName,
      handTitle: formatDebugHandTitle(handName),
      isCurrentUser: isCurrentUserSeated && ranking.userId === currentUserId,
    }];
  });
  return rows.sort((row, other) => row.place - other.place);
}

/** "twoPair" and "TWO_PAIR" both read "Two Pair". */
export function formatDebugHandTitle(name: string): string {
  const words = name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/([A-Z]+)([A-Z][a-z])/g, '$1 $2')
    .replace(/[_-]/g, ' ');
  return toTitleCase(words);
}

function isShown(hand: DebugHand): boolean {
  const { enabled, currentGameId, currentHandId, visualGameId, visualHandId } = hand;
  return enabled && !!currentGameId && !!currentHandId && currentGameId === visualGameId && currentHandId === visualHandId;
}

function readCards(cards: unknown, count: number): string[] | null {
  const codes = toList(cards);
  return codes.length === count && codes.every((code) => toText(code)) ? (codes as string[]) : null;
}

function isRanking(value: unknown): value is DebugHandRanking {
  return (
    isRecord(value) &&
    !!toText(value.userId) &&
    Number.isFinite(value.place) &&
    typeof value.handName === 'string' &&
    typeof value.isBest === 'boolean' &&
    typeof value.tied === 'boolean' &&
    typeof value.isTu === 'boolean'
  );
}
