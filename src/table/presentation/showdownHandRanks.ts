/*
 * Turns the result of a hand into one label per player, in a map that lists winners before losers.
 * A hand won without a showdown gets a fixed label and names no cards. Otherwise the losers who
 * may be seen are picked first, because only their categories decide which winners and losers also
 * get a tie-break text.
 */
import type { HandResult } from '../../protocol/gameplay';
import { toFiniteNumber } from '../../protocol/values';
import { formatTieBreakLabel, normalizeHandCategory } from './tieBreakLabel';
import { winnerHandName } from './winningCards';

/** What the seat of a player says about the hand once it is decided. */
export interface ShowdownHandRank {
  readonly playerId: string;
  readonly isWinner: boolean;
  /**
   * Null when the hand ended without a showdown, as is handValue.
   */
  readonly handCategory: string | null;
  readonly handValue: number | null;
  readonly label: string;
  /**
   * Also true for a win by default.
   */
  readonly wonByFold: boolean;
  /** Only where a winner and a shown loser hold hands of one category. */
  readonly resultContext?: { readonly kind: 'tie-break'; readonly label: string };
}

export interface ShowdownResult {
  winners: readonly HandResult[];
  nonWinners?: readonly HandResult[];
  foldWin?: boolean;
  byDefault?: boolean;
  /** Absent: everybody's cards count as shown. */
  publiclyRevealedPlayerIds?: Iterable<string>;
  /**
   * Applies to both lists: a winner named here gets no rank either.
   */
  foldedPlayerIds?: Iterable<string>;
}

export function buildShowdownHandRanks(result: ShowdownResult): Map<string, ShowdownHandRank> {
  if (result.foldWin || result.byDefault) return labelWinnersWithoutShowdown(result.winners);

  const { winners, nonWinners = [], publiclyRevealedPlayerIds } = result;
  const folded = new Set(result.foldedPlayerIds);
  // An absent list hides nobody, while an empty one becomes an empty set and hides every loser.
  // Winners are not checked against it.
  const revealed = publiclyRevealedPlayerIds && new Set(publiclyRevealedPlayerIds);
  const shownLosers = nonWinners.filter(({ userId }) => !folded.has(userId) && (!revealed || revealed.has(userId)));
  const losingCategories = new Set(shownLosers.map(categoryOf));
  // With a two pair winner and losers holding two pair and a flush, only two pair is contested,
  // and the flush gets no tie-break text.
  const contested = new Set(winners.map(categoryOf).filter((category) => losingCategories.has(category)));

  const ranks = new Map<string, ShowdownHandRank>();
  // The first rank of a player stays. Winners are added first, so a player in both lists remains a
  // winner.
  const addRank = (entry: HandResult, isWinner: boolean): void => {
    const rank = buildHandRank(entry, isWinner, contested.has(categoryOf(entry)));
    if (rank && !ranks.has(entry.userId)) ranks.set(entry.userId, rank);
  };
  for (const entry of winners) if (!folded.has(entry.userId)) addRank(entry, true);
  for (const entry of shownLosers) addRank(entry, false);
  return ranks;
}

/** "two pair" and "TWO  PAIR" both read "Two Pair". */
export function toTitleCase(text: string): string {
  const words = text.trim().split(/\s+/);
  return words.map((word) => word.slice(0, 1).toUpperCase() + word.slice(1).toLowerCase()).join(' ');
}

function labelWinnersWithoutShowdown(winners: readonly HandResult[]): Map<string, ShowdownHandRank> {
  const ranks = winners.map(({ userId }): [string, ShowdownHandRank] => [
    userId,
    {
      playerId: userId,
      isWinner: true,
      handCategory: null,
      handValue: null,
      label: 'Won Before Showdown',
      wonByFold: true,
    },
  ]);
  return new Map(ranks);
}

function buildHandRank(entry: HandResult, isWinner: boolean, isContested: boolean): ShowdownHandRank | null {
  const handCategory = winnerHandName(entry);
  // Without a name there is nothing to write, so the player is missing from the map.
  if (!handCategory) return null;
  const tieBreak = isContested ? formatTieBreakLabel(entry) : null;
  return {
    playerId: entry.userId,
    isWinner,
    handCategory,
    handValue: toFiniteNumber(entry.handValue),
    label: toTitleCase(handCategory),
    wonByFold: false,
    ...(tieBreak && { resultContext: { kind: 'tie-break', label: tieBreak } }),
  };
}

function categoryOf(entry: HandResult): string {
  // Nameless hands share the empty category, which has no effect because buildHandRank drops them.
  return normalizeHandCategory(winnerHandName(entry) ?? '');
}
