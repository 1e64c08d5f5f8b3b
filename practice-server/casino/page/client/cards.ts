import { create } from '../../../operator/pages/kit';
import { picture, wait } from './dom';
import type { Room } from './Room';

const DEAL_MS = 320;
/** In place of a card that lies face down. */
export const BACK = 'back';

/** One hand on the table, with its name and its points. */
export class CardRow {
  readonly view: HTMLElement;
  private readonly cards = create('div', { className: 'cards' });
  private readonly points = create('output', { className: 'points' });
  private shown: readonly string[] = [];

  constructor(
    private readonly room: Room,
    name: string,
  ) {
    this.view = create('section', { className: 'hand' }, create('h2', {}, name, ' ', this.points), this.cards);
  }

  /** Deals only what doesn't lie there yet. A card that lay face down is turned over. */
  async show(cards: readonly string[], points: number): Promise<void> {
    const firstNew = cards.findIndex((card, index) => this.shown[index] !== card);
    if (firstNew < 0) return;
    [...this.cards.children].slice(firstNew).forEach((card) => card.remove());
    for (const card of cards.slice(firstNew)) {
      this.cards.append(this.draw(card));
      await wait(DEAL_MS);
    }
    this.shown = cards;
    this.points.textContent = String(points);
  }

  clear(): void {
    this.cards.replaceChildren();
    this.points.textContent = '';
    this.shown = [];
  }

  /** An empty place, so that the table doesn't jump when the first card comes. */
  showBacks(): void {
    this.clear();
    this.cards.append(this.draw(BACK), this.draw(BACK));
  }

  private draw(card: string): HTMLElement {
    return picture(`${this.room.data.cardsPath}${card}.svg`, card === BACK ? '' : card);
  }
}
