import { isValidCardCode, normalizeCardCode } from '../../protocol/cards';
import type { HandResult } from '../../protocol/gameplay';
import { isRecord, toList } from '../../protocol/values';
import { winnerHandName } from './winningCards';

type CanonicalHand =
  | 'straightflush'
  | 'fourofakind'
  | 'fullhouse'
  | 'flush'
  | 'straight'
  | 'threeofakind'
  | 'twopair'
  | 'onepair'
  | 'highcard';

const HAND_SIZE = 5;
const LOWEST_RANK = 2;
const RANK_LETTERS = '23456789TJQKA';

/** Names differ between servers and games. The first that fits decides. */
const handNames: [RegExp, CanonicalHand][] = [
  [/^(?:straight|royal)flush/, 'straightflush'],
  [/^four(?:ofa)?kind/, 'fourofakind'],
  [/^fullhouse/, 'fullhouse'],
  [/^flush/, 'flush'],
  [/^straight/, 'straight'],
  [/^three(?:ofa)?kind/, 'threeofakind'],
  [/^twopair/, 'twopair'],
  [/^(?:one)?pair/, 'onepair'],
  [/^highcard/, 'highcard'],
];

const tieBreakTexts: Record<CanonicalHand, { ranks: number; write: (ranks: string[]) => string }> = {
  straightflush: { ranks: 1, write: ([high]) => `${high}-high straight flush` },
  fourofakind: { ranks: 2, write: ([quads, kicker]) => `Quads ${quads} · ${kicker} kicker` },
  fullhouse: { ranks: 2, write: ([trips, pair]) => `${trips} full of ${pair}` },
  flush: { ranks: 5, write: (ranks) => `${ranks.join('-')} flush` },
  straight: { ranks: 1, write: ([high]) => `${high}-high straight` },
  threeofakind: { ranks: 3, write: ([trips, ...kickers]) => `Trips ${trips} · ${kickers.join('-')}` },
  twopair: { ranks: 3, write: ([high, low, kicker]) => `${high}/${low} · ${kicker} kicker` },
  onepair: { ranks: 4, write: ([pair, ...kickers]) => `Pair ${pair} · ${kickers.join('-')}` },
  highcard: { ranks: 5, write: (ranks) => `${ranks.join('-')} high` },
};

export function normalizeHandCategory(text: string): string {
  const name = text.toLowerCase().replace(/[^a-z0-9]/g, '');
  return handNames.find(([pattern]) => pattern.test(name))?.[1] ?? name;
}

/** The ranks that decided between two hands of one category, or null where the evidence doesn't hold. */
export function formatTieBreakLabel(entry: HandResult): string | null {
  const category = normalizeHandCategory(winnerHandName(entry) ?? '');
  if (!isCanonicalHand(category) || !isWholeHand(entry.bestFiveCards) || !isRecord(entry.tieBreak)) return null;
  if (normalizeHandCategory(String(entry.tieBreak.category)) !== category) return null;

  const letters = toList<number>(entry.tieBreak.ranks).map((rank) => RANK_LETTERS[rank - LOWEST_RANK]);
  const text = tieBreakTexts[category];
  if (letters.length !== text.ranks || new Set(letters).size !== letters.length) return null;
  return letters.every((letter) => letter !== undefined) ? text.write(letters) : null;
}

function isCanonicalHand(category: string): category is CanonicalHand {
  return Object.hasOwn(tieBreakTexts, category);
}

function isWholeHand(cards: unknown): boolean {
  const codes = toList(cards).filter((card) => typeof card === 'string' && isValidCardCode(card)) as string[];
  return toList(cards).length === HAND_SIZE && new Set(codes.map(normalizeCardCode)).size === HAND_SIZE;
}
