import type { PracticeRoom } from '../room/PracticeRoom';

const POOR_CENTS = 20_000;
const GIFT_CENTS = 100_000;

/** Else a long run ends with one player who has everything, and others who only watch. Returns what was given, in cents. */
export function supportPoor({ book, cash }: PracticeRoom): number {
  const poor = book.all.filter(({ wallet }) => wallet < POOR_CENTS);
  for (const { id } of poor) cash.give(id, GIFT_CENTS);
  return poor.length * GIFT_CENTS;
}
