/** What names a hand within its table, as any record or message has it. */
interface HandOfTable {
  gameId?: unknown;
  handId?: unknown;
}

/** For records and messages of one table. False also when neither names a hand. */
export function isSameHand(one: HandOfTable | null | undefined, other: HandOfTable | null | undefined): boolean {
  if (!one?.gameId || !one.handId) return false;
  return one.gameId === other?.gameId && one.handId === other.handId;
}

/** For two records that a table has had one after the other: it may have shown no hand, and still show none. */
export function isHandUnchanged(room: HandOfTable, previous: HandOfTable): boolean {
  return room.gameId === previous.gameId && room.handId === previous.handId;
}
