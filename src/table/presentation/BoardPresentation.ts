import { normalizeCardCode } from '../../protocol/cards';

/** The board that lies on the table. While cards are being dealt it lags behind the server's. */
export class BoardPresentation {
  private visibleCommunityCards: readonly string[];

  constructor(cards: readonly string[]) {
    this.visibleCommunityCards = [...cards];
  }

  getVisibleCommunityCards(): string[] {
    return [...this.visibleCommunityCards];
  }

  getCount(): number {
    return this.visibleCommunityCards.length;
  }

  /** The new board, or null when it was the same. */
  resetToSnapshot(cards: readonly string[]): string[] | null {
    if (isSameBoard(cards, this.visibleCommunityCards)) return null;
    this.visibleCommunityCards = [...cards];
    return this.getVisibleCommunityCards();
  }

  /** Never adds cards: those that a snapshot has in addition wait until they are dealt. */
  syncSnapshot(cards: readonly string[]): string[] | null {
    return cards.length <= this.visibleCommunityCards.length ? this.resetToSnapshot(cards) : null;
  }

  /**
   * Puts a card on its place and takes away what lay behind it; the new board, or null when it was the same.
   * Where the cards before it never came, the server's own board fills the gap.
   */
  revealCard(
    { cardIndex, card }: { cardIndex: number; card: string },
    recordCards: readonly string[],
  ): string[] | null {
    const before = [
      ...this.visibleCommunityCards.slice(0, cardIndex),
      ...recordCards.slice(this.visibleCommunityCards.length, cardIndex),
    ];
    if (cardIndex < 0 || before.length < cardIndex) return null;
    return this.resetToSnapshot([...before, card]);
  }
}

function isSameBoard(cards: readonly string[], others: readonly string[]): boolean {
  // A ten may be written "TD" in a snapshot and "10D" in an event: no reason to lay the card anew.
  const isSameCard = (card: string, index: number): boolean =>
    normalizeCardCode(card) === normalizeCardCode(others[index] ?? '');
  return cards.length === others.length && cards.every(isSameCard);
}
