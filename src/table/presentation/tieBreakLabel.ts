import { parseShowdownHandEvidence } from '../../core/rooms/showdownEvidence';
import type { HandCategory, HandResult } from '../../protocol/gameplay';
import { winnerHandName } from './winningCards';

const LOWEST_RANK = 2;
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

const tieBreakTexts: Record<HandCategory, (ranks: string[]) => string> = {
  'straight-flush': ([high]) => `${high}-high straight flush`,
  'four-of-a-kind': ([quads, kicker]) => `Quads ${quads} · ${kicker} kicker`,
  'full-house': ([trips, pair]) => `${trips} full of ${pair}`,
  flush: (ranks) => `${ranks.join('-')} flush`,
  straight: ([high]) => `${high}-high straight`,
  'three-of-a-kind': ([trips, ...kickers]) => `Trips ${trips} · ${kickers.join('-')}`,
  'two-pair': ([high, low, kicker]) => `${high}/${low} · ${kicker} kicker`,
  'one-pair': ([pair, ...kickers]) => `Pair ${pair} · ${kickers.join('-')}`,
  'high-card': (ranks) => `${ranks.join('-')} high`,
};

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
