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

/** False also for two tables that both show no hand. */
export function isSameHand(hand: PartialHand, other: PartialHand): boolean {
  return (
    !!hand.roomId &&
    !!hand.gameId &&
    !!hand.handId &&
    hand.roomId === other.roomId &&
    hand.gameId === other.gameId &&
    hand.handId === other.handId
  );
}
