import type { AccountBook } from '../accounts/AccountBook';
import type { Diaries } from '../accounts/Diaries';
import { Diary } from '../accounts/Diary';
import { MOST_HANDS_KEPT } from '../ground/limits';
import type { SettledHand } from '../tables/SettledHand';
import { readHand, writeHand, type HandRecord } from './HandRecord';
import { recordHand } from './recordHand';

/** Remembers for every player the hands that they have played for money. */
export class HandHistory {
  private readonly hands: Diary<HandRecord>;

  constructor(
    private readonly book: AccountBook,
    diaries: Diaries,
  ) {
    this.hands = new Diary(diaries, 'hands', { read: readHand, write: writeHand, most: MOST_HANDS_KEPT });
  }

  list(userId: string): HandRecord[] {
    return this.hands.list(userId);
  }

  find(userId: string, gameId: string): HandRecord | undefined {
    return this.hands.find(userId, gameId);
  }

  /** A past that the player has not had. */
  give(userId: string, past: readonly string[]): void {
    this.hands.begin(userId, past);
  }

  /** The money has found its owners already, so nothing that goes wrong here may reach the table. */
  note(hand: SettledHand): void {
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
