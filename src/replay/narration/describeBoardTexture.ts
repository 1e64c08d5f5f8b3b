import { t } from '../../i18n/textFiles';
import type { NarrationMoment } from './NarrationMoment';

/** What the new cards have made of the board, when that is worth a remark. */
export function describeBoardTexture({ boardBefore, boardAfter }: NarrationMoment): string | undefined {
  if (boardAfter.length === boardBefore.length) return undefined;
  return describePair(boardBefore, boardAfter) ?? describeSuit(boardBefore, boardAfter);
}

function describePair(before: readonly string[], after: readonly string[]): string | undefined {
  const ranksBefore = countBy(before, readRank);
  const hasNewPair = [...countBy(after, readRank)].some(
    ([rank, count]) => count >= 2 && (ranksBefore.get(rank) ?? 0) < 2,
  );
  if (!hasNewPair) return undefined;
  const wasPaired = [...ranksBefore.values()].some((count) => count >= 2);
  return t(wasPaired ? 'Narration:board.pairedAgain' : 'Narration:board.paired');
}

function describeSuit(before: readonly string[], after: readonly string[]): string | undefined {
  const suits = [...countBy(after, readSuit)];
  const count = Math.max(...suits.map(([, cards]) => cards));
  // A map keeps its order: of two suits with as many cards, the one that lay there first.
  const suit = suits.find(([, cards]) => cards === count)![0];
  if (count < 3 || count <= (countBy(before, readSuit).get(suit) ?? 0)) return undefined;
  const number = ['three', 'four'][count - 3] ?? 'five';
  return t(`Narration:board.${number}.${suit}`);
}

/** "10" and "T" are one rank. */
const readRank = (card: string): string => card.slice(0, -1).replace('T', '10');

const readSuit = (card: string): string => card.slice(-1);

function countBy(cards: readonly string[], read: (card: string) => string): Map<string, number> {
  const counts = new Map<string, number>();
  for (const card of cards) counts.set(read(card), (counts.get(read(card)) ?? 0) + 1);
  return counts;
}
