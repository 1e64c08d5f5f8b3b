import { element, picture, wait } from './dom';
import type { Room } from './Room';

const DEAL_MS = 320;

/** One hand on the table, with its name and its points. */
export class CardRow {
  readonly view: HTMLElement;
  private readonly room: Room;
  private readonly cards = element('div', { class: 'cards' });
  private readonly points = element('output', { class: 'points' });
  private shown: readonly string[] = [];

  constructor(room: Room, name: string) {
    this.room = room;
    this.view = element('section', { class: 'hand' }, element('h2', {}, name, ' ', this.points), this.cards);
  }

  /** Deals only what doesn't lie there yet. */
  async show(cards: readonly string[], points: number | null): Promise<void> {
    const isSameHand = this.shown.every((card, index) => cards[index] === card);
    if (!isSameHand || this.shown.length === 0) this.clear();
    for (const card of cards.slice(this.shown.length)) {
      this.cards.append(this.draw(card));
      await wait(DEAL_MS);
    }
    this.shown = cards;
    this.points.textContent = points === null ? '' : String(points);
  }

  clear(): void {
    this.cards.replaceChildren();
    this.points.textContent = '';
    this.shown = [];
  }

  /** An empty place, so that the table doesn't jump when the first card comes. */
  showBacks(): void {
    this.clear();
    this.cards.replaceChildren(this.draw('back'), this.draw('back'));
  }

  private draw(card: string): HTMLElement {
    return picture(`${this.room.data.picturesPath}card/${card}.svg`, card === 'back' ? '' : card);
  }
}
