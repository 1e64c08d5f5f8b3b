/*
 * Joins the players of a hand with its results into sorted rows, and words the rank of a hand for
 * display.
 */
import { isListedAsFolded } from '../../core/rooms/presence';
import { setApart } from '../../i18n/setApart';
import type { HandResult } from '../../protocol/gameplay';
import type { RoomPlayer } from '../../protocol/room';
import { nameHand } from '../presentation/nameHand';

export interface HandResultRow extends Omit<HandResult, 'cards'> {
  readonly username: string;
  readonly cards: readonly string[];
  readonly isWinner: boolean;
}

/** One row for each player: winners first, then those who stayed in, the better hand higher. */
export function listHandResults(
  players: readonly RoomPlayer[],
  winners: readonly HandResult[],
  nonWinners: readonly HandResult[],
): HandResultRow[] {
  // Mapping makes a new list, so the sorting below leaves the caller's players in their order.
  const rows = players.map((player) => {
    const { userId, username, cards } = player;
    const win = winners.find((result) => result.userId === userId);
    const loss = nonWinners.find((result) => result.userId === userId);
    // Where a player is in both lists the fields of the loss win, yet the row still counts as a
    // winner's. A player in neither gets the cards and the folded state from the room.
    const result = { ...win, ...loss };
    return {
      ...result,
      userId,
      username,
      cards: result.cards ?? cards ?? [],
      hasFolded: result.hasFolded ?? isListedAsFolded(player),
      isWinner: win !== undefined,
    };
  });
  // Each difference of 0 passes on to the next test. A missing rank counts as 0 and sinks below
  // the ranked hands of its group.
  return rows.sort(
    (a, b) =>
      Number(b.isWinner) - Number(a.isWinner) ||
      Number(a.hasFolded) - Number(b.hasFolded) ||
      (b.handRank?.value ?? 0) - (a.handRank?.value ?? 0),
  );
}

/** "Two Pair (2:1204)" */
export function describeHandRank({ handRank }: Pick<HandResult, 'handRank'>): string | null {
  if (!handRank?.handName) return null;
  const name = nameHand(handRank.handName.replace(/(^|\s)\S/g, (start) => start.toUpperCase()));
  // A missing number is left out with its colon: a value of 2 alone gives (2).
  const numbers = [handRank.value, handRank.handRank].filter((number) => number !== undefined);
  return numbers.length > 0 ? `${name} ${setApart(`(${numbers.join(':')})`)}` : name;
}
