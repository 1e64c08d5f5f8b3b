/*
 * Writes the ranks that separate two hands of one category, in the language of the reader. A
 * hand's evidence is parsed first, then its category is compared with the hand's name in
 * normalized form, and only then is the text for that category filled with rank letters.
 */
import { parseShowdownHandEvidence } from '../../core/rooms/showdownEvidence';
import { setApart } from '../../i18n/setApart';
import { t } from '../../i18n/textFiles';
import type { HandCategory, HandResult } from '../../protocol/gameplay';
import { winnerHandName } from './winningCards';

const LOWEST_RANK = 2;
/**
 * The position is the rank less LOWEST_RANK: rank 10 is at index 8, T, and rank 14 at index 12, A.
 */
const RANK_LETTERS = '23456789TJQKA';

/** Names differ between games. The first that fits decides. */
const handNames: [RegExp, string][] = [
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

/**
 * Ranks are read by position, the deciding ones first: two pair with 13, 12 and 5 gives the pairs
 * K/Q and the kicker 5.
 */
const tieBreakTexts: Record<HandCategory, (ranks: string[]) => string> = {
  'straight-flush': ([rank]) => t('GameRoom:tieBreak.straightFlush', { rank }),
  'four-of-a-kind': ([rank, kicker]) => t('GameRoom:tieBreak.fourOfAKind', { rank, kicker }),
  'full-house': ([trips, pair]) => t('GameRoom:tieBreak.fullHouse', { trips, pair }),
  flush: (ranks) => t('GameRoom:tieBreak.flush', { ranks: listRanks(ranks) }),
  straight: ([rank]) => t('GameRoom:tieBreak.straight', { rank }),
  'three-of-a-kind': ([rank, ...kickers]) => t('GameRoom:tieBreak.threeOfAKind', { rank, kickers: listRanks(kickers) }),
  'two-pair': ([high, low, kicker]) => t('GameRoom:tieBreak.twoPair', { pairs: setApart(`${high}/${low}`), kicker }),
  'one-pair': ([rank, ...kickers]) => t('GameRoom:tieBreak.onePair', { rank, kickers: listRanks(kickers) }),
  'high-card': (ranks) => t('GameRoom:tieBreak.highCard', { ranks: listRanks(ranks) }),
};

function listRanks(ranks: string[]): string {
  return setApart(ranks.join('-'));
}

/**
 * The order of the patterns matters: "Straight Flush" becomes "straightflush", which would also
 * fit the plain straight. A name that fits none is returned stripped, so equal unknown names still
 * compare as equal.
 */
export function normalizeHandCategory(text: string): string {
  const name = text.toLowerCase().replace(/[^a-z0-9]/g, '');
  return handNames.find(([pattern]) => pattern.test(name))?.[1] ?? name;
}

/** The ranks that decided between two hands of one category, or null where the server doesn't prove them. */
export function formatTieBreakLabel(entry: HandResult): string | null {
  const tieBreak = parseShowdownHandEvidence(entry)?.tieBreak;
  const handName = winnerHandName(entry);
  if (!tieBreak || !handName) return null;
  if (normalizeHandCategory(tieBreak.category) !== normalizeHandCategory(handName)) return null;
  return tieBreakTexts[tieBreak.category](tieBreak.ranks.map((rank) => RANK_LETTERS.charAt(rank - LOWEST_RANK)));
}
