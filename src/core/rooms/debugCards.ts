/*
 * Validates the extra board and rankings that a message may carry, and strips such extras from a
 * table again. The validators answer undefined for anything not entirely well formed and hand out
 * copies otherwise, while rankings count only together with a valid board. Stripping builds a new
 * room and leaves the given one unchanged.
 */
import type { DebugHandRanking, RoomPlayer, RoomServerState } from '../../protocol/room';
import { isRecord } from '../../protocol/values';

const CARDS_ON_A_BOARD = 5;

type RoomCards = Pick<RoomServerState, 'players' | 'showdownCards' | 'debugCommunityCards' | 'debugHandRankings'>;

/**
 * Being a Record over the type's keys, this must gain a check whenever the type gains a field. The
 * number of entries is also the exact number of keys that a ranking may have.
 */
const rankingFields: Record<keyof DebugHandRanking, (value: unknown) => boolean> = {
  userId: (value) => typeof value === 'string' && value !== '',
  place: Number.isFinite,
  handName: (value) => typeof value === 'string',
  isBest: isFlag,
  tied: isFlag,
  isTu: isFlag,
};

/** The whole board of the hand, which the server shows only to accounts that test it. */
export function normalizeDebugCommunityCards(value: unknown): string[] | undefined {
  if (!Array.isArray(value) || value.length !== CARDS_ON_A_BOARD) return undefined;
  return value.every((card) => typeof card === 'string' && card !== '') ? [...value] : undefined;
}

/** How the hands will rank on that board. One wrong entry makes the whole list worthless. */
export function validateDebugHandRankings(rankings: unknown, board: unknown): DebugHandRanking[] | undefined {
  // The board serves only as a condition here. An empty list of rankings passes and comes back
  // empty, which differs from undefined.
  if (!normalizeDebugCommunityCards(board) || !Array.isArray(rankings)) return undefined;
  return rankings.every(isRanking) ? rankings.map((ranking) => ({ ...ranking })) : undefined;
}

/** Of the others' hole cards those stay that were shown at showdown. */
export function hideDebugCards<Room extends RoomCards>(room: Room, viewerId: string): Room {
  const { players, showdownCards = [] } = room;
  const shownCards = new Map(
    showdownCards
      .filter((entry) => entry.show === true && Array.isArray(entry.cards))
      .map((entry) => [entry.userId, entry.cards]),
  );
  const hide = (player: RoomPlayer): RoomPlayer => {
    const { userId, cards } = player;
    // A player with nothing to hide stays the same object. Another's ['7C', '2H'] becomes []
    // without a showdown entry, or a copy of the cards in that entry.
    return userId === viewerId || !cards?.length ? player : { ...player, cards: [...(shownCards.get(userId) ?? [])] };
  };
  // Both debug fields are set to undefined explicitly, so that spreading the result over a record
  // clears them; players appears only if the room had it.
  return {
    ...room,
    debugCommunityCards: undefined,
    debugHandRankings: undefined,
    ...(players && { players: players.map(hide) }),
  };
}

function isRanking(value: unknown): value is DebugHandRanking {
  if (!isRecord(value)) return false;
  const fields = Object.entries(rankingFields);
  // Equal counts plus a valid value under each known name leave no room for an extra key: with six
  // fields, a seventh fails here, and a missing one fails here or below.
  if (Object.keys(value).length !== fields.length) return false;
  return fields.every(([name, isValid]) => isValid(value[name]));
}

function isFlag(value: unknown): boolean {
  return typeof value === 'boolean';
}
