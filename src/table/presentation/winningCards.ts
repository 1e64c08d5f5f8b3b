/*
 * Finds the cards to highlight for the winners of a hand. Card codes are normalized first, then
 * cut down to those that make the named hand, then joined per player and compared with the board.
 * resolveShowdownWinningCards runs this twice: once over the snapshot's winners, and once over the
 * cards of all sources together.
 */
import { isValidCardCode, normalizeCardCode } from '../../protocol/cards';
import { findByName, isRecord, toList, toRecord, toText } from '../../protocol/values';
import { isSameHandOfTable, type HandIdentity } from './handIdentity';

/** More cards than a hand has: the server's list is not to be trusted with a highlight. */
const MAX_HIGHLIGHTED_WINNING_CARDS = 5;

export interface WinningCardsSummary {
  readonly cardsByUserId: ReadonlyMap<string, readonly string[]>;
  readonly winningCardUnion: readonly string[];
  /** In the order of the board. */
  readonly winningCommunityCards: readonly string[];
  /** Every winner has cards to show, and no more than a hand has. */
  readonly canHighlightBoard: boolean;
}

/** Of `sameRank` or more cards of one rank, a hand has exactly `count`. The first name that fits decides. */
const handRules: { name: RegExp; sameRank: number; count: number }[] = [
  { name: /royalflush|straightflush/, sameRank: 1, count: 5 },
  { name: /fullhouse/, sameRank: 2, count: 5 },
  { name: /four|quad/, sameRank: 4, count: 4 },
  { name: /three|trip/, sameRank: 3, count: 3 },
  { name: /twopair/, sameRank: 2, count: 4 },
  { name: /^pair$|onepair/, sameRank: 2, count: 2 },
  { name: /straight|flush/, sameRank: 1, count: 5 },
];

const valuesOfFaces = { J: 11, Q: 12, K: 13, A: 14 };

export function normalizeWinningCardCode(value: unknown): string | null {
  return typeof value === 'string' && isValidCardCode(value) ? normalizeCardCode(value) : null;
}

/**
 * Duplicates are removed after normalizing, so "TH" and "10H" count as one card. The order of
 * first appearance stays.
 */
export function uniqueWinningCardCodes(value: unknown): string[] {
  const codes = toList(value).map(normalizeWinningCardCode);
  return [...new Set(codes.filter((code) => code !== null))];
}

/** The cards that the server names for a winner, beside the entry and inside its hand. */
export function collectWinnerCards(winner: unknown): string[] {
  const { winningCards, handRank } = toRecord(winner);
  return uniqueWinningCardCodes([...toList(winningCards), ...toList(toRecord(handRank).winningCards)]);
}

/**
 * Only a missing handCategory gives way to the next name. A blank one ends the search and leaves
 * the hand without a name.
 */
export function winnerHandName(winner: unknown): string | null {
  const { handCategory, handName, handRank } = toRecord(winner);
  const name = handCategory ?? handName ?? toRecord(handRank).handName;
  return typeof name === 'string' ? toText(name.trim()) : null;
}

/**
 * Ranks in digits are read as numbers, and one that can't be read counts as 0, below every real
 * card.
 */
export function cardRankValue(rank: string): number {
  return findByName(valuesOfFaces, rank) ?? (Number(rank) || 0);
}

/** Only the cards that make the named hand: a pair without its kickers. */
export function selectWinningCardsForHand(winner: unknown): string[] {
  const cards = collectWinnerCards(winner);
  // Separators go, so that "one_pair" and "One Pair" both fit the rule for "onepair".
  const handName = (winnerHandName(winner) ?? '').replace(/[^a-z0-9]/gi, '').toLowerCase();
  if (cards.length === 0 || !handName) return cards;

  const rule = handRules.find(({ name }) => name.test(handName));
  if (rule) {
    // For a full house of 10 10 10 K K 2, the 2 stands alone and falls out, which leaves the five
    // that the rule asks for.
    const madeOf = cards.filter((card) => countOfRank(cards, card) >= rule.sameRank);
    // A wrong count means that the cards and the name don't agree. Then nothing is highlighted
    // instead of part of a hand: 10 10 K K is four cards, not the five of a full house.
    return madeOf.length === rule.count ? madeOf : [];
  }
  if (!handName.includes('highcard')) return cards;
  // The list has at least one card here, as empty ones returned above. Cards that share the
  // highest rank are all kept.
  const highest = Math.max(...cards.map((card) => cardRankValue(rankOf(card))));
  return cards.filter((card) => cardRankValue(rankOf(card)) === highest);
}

export function buildWinningCardsSummary(
  winners: unknown,
  communityCards: readonly string[] = [],
): WinningCardsSummary {
  const cardsByUserId = new Map<string, readonly string[]>();
  for (const winner of toList(winners)) {
    const userId = isRecord(winner) ? toText(winner.userId) : null;
    if (!userId) continue;
    // A player listed twice gets the cards of both entries, each cut down by its own hand name
    // before they are joined.
    const cards = new Set([...(cardsByUserId.get(userId) ?? []), ...selectWinningCardsForHand(winner)]);
    cardsByUserId.set(userId, Object.freeze([...cards]));
  }

  // A winner without cards is still in this list, with an empty hand, and so keeps
  // canHighlightBoard false.
  const hands = [...cardsByUserId.values()];
  const union = new Set(hands.flat());
  // Filtering the board and not the union keeps the order in which the board lies.
  const winningCommunityCards = uniqueWinningCardCodes(communityCards).filter((card) => union.has(card));
  return Object.freeze({
    cardsByUserId,
    winningCardUnion: Object.freeze([...union]),
    winningCommunityCards: Object.freeze(winningCommunityCards),
    canHighlightBoard: hands.length > 0 && hands.every(isHighlightable),
  });
}

export interface ShowdownWinningCards {
  declaredWinnerIds: Iterable<string>;
  presentationHand: Partial<HandIdentity>;
  snapshotHand: Partial<HandIdentity>;
  eventCardsByUserId: ReadonlyMap<string, readonly string[]>;
  frozenCardsByUserId: ReadonlyMap<string, readonly string[]>;
  snapshotWinners: unknown;
  communityCards: readonly string[];
}

/** What is to be highlighted for the shown winners, from all that is known of their hands. */
export function resolveShowdownWinningCards(showdown: ShowdownWinningCards): WinningCardsSummary {
  // A snapshot may already be of another hand, whose cards must not light up for these winners.
  const isSnapshotOfHand = isSameHandOfTable(showdown.presentationHand, showdown.snapshotHand);
  const snapshot = buildWinningCardsSummary(isSnapshotOfHand ? showdown.snapshotWinners : []);
  const winnerIds = new Set([...showdown.declaredWinnerIds].filter((userId) => toText(userId)));
  // These entries carry no hand name on purpose of the rules above: selectWinningCardsForHand then
  // returns their cards whole. The snapshot's cards were already cut down, while those of the
  // event and the frozen ones are taken as given.
  const winners = [...winnerIds].map((userId) => ({
    userId,
    winningCards: [
      ...(showdown.eventCardsByUserId.get(userId) ?? []),
      ...(showdown.frozenCardsByUserId.get(userId) ?? []),
      ...(snapshot.cardsByUserId.get(userId) ?? []),
    ],
  }));
  return buildWinningCardsSummary(winners, showdown.communityCards);
}

/**
 * The suit is the last character, so "10H" gives "10".
 */
function rankOf(card: string): string {
  return card.slice(0, -1);
}

/**
 * The card itself is counted too, so a rule with sameRank 1 keeps every card.
 */
function countOfRank(cards: string[], card: string): number {
  return cards.filter((other) => rankOf(other) === rankOf(card)).length;
}

/**
 * Joined sources can disagree and add up to six cards or more, and then the board is not
 * highlighted.
 */
function isHighlightable(hand: readonly string[]): boolean {
  return hand.length > 0 && hand.length <= MAX_HIGHLIGHTED_WINNING_CARDS;
}
