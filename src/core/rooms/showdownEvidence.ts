import { isValidCardCode, normalizeCardCode } from '../../protocol/cards';
import { handCategories, ranksOfCategory, type HandTieBreak, type ShowdownHandEvidence } from '../../protocol/gameplay';
import { isRecord, toList } from '../../protocol/values';

const CARDS_IN_A_HAND = 5;
const LOWEST_RANK = 2;
const HIGHEST_RANK = 14;

/**
 * The cards and ranks by which a hand won or lost. Undefined when the entry brings none, null when what it brings
 * is wrong.
 */
export function parseShowdownHandEvidence(entry: unknown): ShowdownHandEvidence | null | undefined {
  if (!isRecord(entry)) return null;
  if (entry.bestFiveCards === undefined && entry.tieBreak === undefined) return undefined;
  const bestFiveCards = readBestFiveCards(entry.bestFiveCards);
  const tieBreak = readTieBreak(entry.tieBreak);
  return bestFiveCards && tieBreak ? { bestFiveCards, tieBreak } : null;
}

/** A copy of a result entry that keeps its evidence only when that is valid; null when it is no record. */
export function normalizeShowdownHandEvidence<Entry>(entry: Entry): Entry | null {
  if (!isRecord(entry)) return null;
  const { bestFiveCards: _cards, tieBreak: _tieBreak, ...rest } = entry;
  return { ...rest, ...parseShowdownHandEvidence(entry) } as Entry;
}

function readBestFiveCards(value: unknown): string[] | null {
  const cards = toList(value);
  if (cards.length !== CARDS_IN_A_HAND) return null;
  if (!cards.every((card) => typeof card === 'string' && isValidCardCode(card))) return null;
  const codes = (cards as string[]).map(normalizeCardCode);
  return new Set(codes).size === CARDS_IN_A_HAND ? codes : null;
}

function readTieBreak(value: unknown): HandTieBreak | null {
  if (!isRecord(value) || typeof value.category !== 'string') return null;
  const name = value.category.trim();
  const category = handCategories.find((candidate) => candidate === name);
  const ranks = toList(value.ranks);
  if (!category || ranks.length !== ranksOfCategory[category]) return null;
  if (!ranks.every(isRank) || new Set(ranks).size !== ranks.length) return null;
  return { category, ranks: [...ranks] };
}

function isRank(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= LOWEST_RANK && (value as number) <= HIGHEST_RANK;
}
