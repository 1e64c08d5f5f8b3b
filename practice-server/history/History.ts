import type { AccountBook } from '../accounts/AccountBook';
import type { Diaries } from '../accounts/Diaries';
import { MOST_HANDS_KEPT } from '../limits';
import type { SettledHand } from '../tables/SettledHand';
import { Diary } from './Diary';
import { readHand, writeHand, type HandRecord } from './HandRecord';
import { recordHand } from './recordHand';

/** Remembers for every player what they have played. */
export class History {
  readonly hands: Diary<HandRecord>;
  private readonly book: AccountBook;

  constructor(book: AccountBook, diaries: Diaries) {
    this.book = book;
    this.hands = new Diary(diaries, 'hands', { read: readHand, write: writeHand, most: MOST_HANDS_KEPT });
  }

  /** The money has found its owners already, so nothing that goes wrong here may reach the table. */
  noteHand(hand: SettledHand): void {
    for (const [seat, { userId }] of hand.players) {
      if (!this.book.has(userId)) continue;
      try {
        this.hands.add(userId, recordHand(hand, seat));
      } catch (error) {
        console.error('A hand is missing from the history:', error);
      }
    }
  }
}
