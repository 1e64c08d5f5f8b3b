import { isSameHand } from '../../protocol/sameHand';

/** A hand is one of a game, at one table. */
export interface HandIdentity {
  roomId: string;
  gameId: string;
  handId: string;
}

type PartialHand = { [field in keyof HandIdentity]?: string | null };

/** Names a hand in maps and comparisons. A table without a hand has a key too, which ends in a colon. */
export function getHandKey({ roomId, gameId, handId }: PartialHand): string {
  return `${roomId ?? ''}:${gameId ?? ''}:${handId ?? ''}`;
}

/** For what may come from different tables. False also for two tables that both show no hand. */
export function isSameHandOfTable(hand: PartialHand, other: PartialHand): boolean {
  return Boolean(hand.roomId) && hand.roomId === other.roomId && isSameHand(hand, other);
}
