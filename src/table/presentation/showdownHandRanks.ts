import type { HandResult } from '../../protocol/gameplay';
import { toFiniteNumber, toList, toText } from '../../protocol/values';
import { formatTieBreakLabel, normalizeHandCategory } from './tieBreakLabel';
import { winnerHandName } from './winningCards';

/** What the seat of a player says about the hand once it is decided. */
export interface ShowdownHandRank {
  readonly playerId: string;
  readonly isWinner: boolean;
  readonly handCategory: string | null;
  readonly handValue: number | null;
  readonly label: string;
  readonly wonByFold: boolean;
  /** Only where a winner and a shown loser hold hands of one category. */
  readonly resultContext?: { readonly kind: 'tie-break'; readonly label: string };
}

export interface ShowdownResult {
  winners?: readonly HandResult[] | null;
  /** Names winners without an entry of their own. */
  winnerIds?: Iterable<string>;
  nonWinners?: readonly HandResult[] | null;
  foldWin?: boolean;
  byDefault?: boolean;
  /** Absent: everybody's cards count as shown. */
  publiclyRevealedPlayerIds?: Iterable<string>;
  foldedPlayerIds?: Iterable<string>;
}

export function buildShowdownHandRanks(result: ShowdownResult): Map<string, ShowdownHandRank> {
  if (result.foldWin || result.byDefault) return labelWinnersWithoutShowdown(result);

  const folded = new Set(result.foldedPlayerIds);
  const revealed = result.publiclyRevealedPlayerIds && new Set(result.publiclyRevealedPlayerIds);
  const winners = toList<HandResult>(result.winners).filter((entry) => toText(entry.userId));
  const shownLosers = toList<HandResult>(result.nonWinners).filter(
    ({ userId }) => toText(userId) && !folded.has(userId) && (!revealed || revealed.has(userId)),
  );
  const loserCategories = new Set(shownLosers.map(categoryOf));
  const contested = new Set(winners.map(categoryOf).filter((category) => loserCategories.has(category)));

  const ranks = new Map<string, ShowdownHandRank>();
  const addRank = (entry: HandResult, isWinner: boolean): void => {
    const rank = buildHandRank(entry, isWinner, contested.has(categoryOf(entry)));
    if (rank) ranks.set(entry.userId, rank);
  };
  for (const entry of winners) if (!folded.has(entry.userId)) addRank(entry, true);
  for (const entry of shownLosers) if (!ranks.has(entry.userId)) addRank(entry, false);
  return ranks;
}

/** "two pair" and "TWO PAIR" both read "Two Pair". */
export function toTitleCase(text: string): string {
  const words = text.trim().split(/\s+/);
  return words.map((word) => word.slice(0, 1).toUpperCase() + word.slice(1).toLowerCase()).join(' ');
}

function labelWinnersWithoutShowdown({ winners, winnerIds }: ShowdownResult): Map<string, ShowdownHandRank> {
  const userIds = [...toList<HandResult>(winners).map((entry) => entry.userId), ...(winnerIds ?? [])];
  const ranks = userIds.filter((userId) => toText(userId)).map((playerId): [string, ShowdownHandRank] => [
    playerId,
    {
      playerId,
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
  return normalizeHandCategory(winnerHandName(entry) ?? '');
}
