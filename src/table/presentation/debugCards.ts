/*
 * Narrows debug cards and rankings down to what belongs to the hand being drawn. Board, hole cards
 * and ranking rows all depend on one check of the hand's ids, and come out as null or an empty
 * list when it fails. The rows are built through the two card resolvers, so a player is ranked
 * only where the board and that player's own cards can be shown too.
 */
import type { DebugHandRanking, RoomPlayer } from '../../protocol/room';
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

const HOLE_CARDS = 2;

export function resolveDebugCommunityCards(hand: DebugHand & { cards: string[] | undefined }): string[] | null {
  return isShown(hand) ? (hand.cards ?? null) : null;
}

export function resolveDebugHoleCards(
  hand: DebugHand & {
    visualPlayer: Pick<RoomPlayer, 'userId' | 'seatIndex'> | null | undefined;
    authoritativePlayers: readonly RoomPlayer[];
  },
): string[] | null {
  const { visualPlayer } = hand;
  // Seat 0 is valid, hence the test for an integer and not for a truthy value.
  if (!isShown(hand) || !visualPlayer?.userId || !Number.isInteger(visualPlayer.seatIndex)) return null;
  // User and seat both have to match: a player drawn at seat 3 whom the authoritative list has at
  // seat 5 gets no cards.
  const player = hand.authoritativePlayers.find(
    ({ userId, seatIndex }) => userId === visualPlayer.userId && seatIndex === visualPlayer.seatIndex,
  );
  return player?.cards?.length === HOLE_CARDS ? player.cards : null;
}

/** Who would win, by place; equal places keep the server's order. */
export function buildDebugHandRankingRows(
  hand: DebugHand & {
    rankings: readonly DebugHandRanking[] | undefined;
    debugCommunityCards: string[] | undefined;
    displayedPlayers: readonly RoomPlayer[];
    authoritativePlayers: readonly RoomPlayer[];
    currentUserId: string;
  },
): DebugHandRankingRow[] {
  const { rankings = [], displayedPlayers, authoritativePlayers, currentUserId } = hand;
  // A missing board leaves no rows, while an empty array still counts as a board.
  if (!resolveDebugCommunityCards({ ...hand, cards: hand.debugCommunityCards })) return [];
  const isCurrentUserSeated = authoritativePlayers.some(
    ({ userId, seatIndex }) => userId === currentUserId && Number.isInteger(seatIndex),
  );
  // An empty list drops a ranking whose player is not displayed, has no name or has no two cards
  // to show. The hand's name is taken out of the rest because the row carries it as rawHandName.
  const rows = rankings.flatMap(({ handName, ...ranking }) => {
    const player = displayedPlayers.find(({ userId }) => userId === ranking.userId);
    if (!player?.username || !resolveDebugHoleCards({ ...hand, visualPlayer: player })) return [];
    return [
      {
        ...ranking,
        seatIndex: player.seatIndex,
        displayName: player.username,
        rawHandName: handName,
        handTitle: formatDebugHandTitle(handName),
        isCurrentUser: isCurrentUserSeated && ranking.userId === currentUserId,
      },
    ];
  });
  return rows.sort((row, other) => row.place - other.place);
}

/** "twoPair" and "TWO_PAIR" both read "Two Pair". */
export function formatDebugHandTitle(name: string): string {
  // The first step makes "twoPair" into "two Pair", the second parts a run of capitals from the
  // word after it, as "AKHigh" into "AK High", and the third makes "TWO_PAIR" into "TWO PAIR".
  const words = name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/([A-Z]+)([A-Z][a-z])/g, '$1 $2')
    .replace(/[_-]/g, ' ');
  return toTitleCase(words);
}

function isShown(hand: DebugHand): boolean {
  const { enabled, currentGameId, currentHandId, visualGameId, visualHandId } = hand;
  const isHandShown = currentGameId === visualGameId && currentHandId === visualHandId;
  // Two missing ids are equal to each other, so both current ids must also be present.
  return enabled && Boolean(currentGameId && currentHandId) && isHandShown;
}
