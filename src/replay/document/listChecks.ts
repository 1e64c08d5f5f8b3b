import { normalizeCardCode } from '../../protocol/cards';
import { validateReplayIdentifier, validateReplayString, type TextRule } from './fieldChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const cardRule: TextRule = { min: 2, max: 3, pattern: /^(?:[2-9]|10|[TJQKA])[CDHS]$/ };

export interface ListRule {
  /** What is said of anything but a list. */
  notAList: string;
  min?: number;
  max?: number;
  wrongCount?: string;
  /** Whether a list that is too long or too short isn't read at all. */
  isLeftOutAtWrongCount?: boolean;
}

/** The elements that are to be checked one by one. */
export function readReplayList(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  { notAList, min = 0, max = Infinity, wrongCount = '', isLeftOutAtWrongCount = false }: ListRule,
): readonly unknown[] {
  if (!Array.isArray(value)) {
    errors.add(path, 'invalid-type', notAList);
    return [];
  }
  // Copied, because loops pass over the holes that a list may have.
  if (value.length >= min && value.length <= max) return [...value];
  errors.add(path, 'limit-exceeded', wrongCount);
  return isLeftOutAtWrongCount ? [] : [...value];
}

/** The cards of a list that are cards, each once. A ten is the same card whether it is written "10" or "T". */
export function validateReplayCards(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  min: number,
  max: number,
): string[] | undefined {
  if (!Array.isArray(value)) {
    errors.add(path, 'invalid-type', 'Expected an array of cards');
    return undefined;
  }
  if (value.length < min || value.length > max) {
    errors.add(path, 'limit-exceeded', `Card count must be between ${min} and ${max}`);
  }

  const cards = new Map<string, string>();
  for (const [index, element] of value.entries()) {
    const card = validateReplayString(element, `${path}[${index}]`, errors, cardRule);
    if (card === undefined) continue;
    const physicalCard = normalizeCardCode(card);
    if (cards.has(physicalCard)) {
      errors.add(`${path}[${index}]`, 'duplicate-value', 'Physical card is duplicated');
    } else {
      cards.set(physicalCard, card);
    }
  }
  return [...cards.values()];
}

export function validateReplayIdentifierList(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  min: number,
  max: number,
): string[] | undefined {
  if (!Array.isArray(value)) {
    errors.add(path, 'invalid-type', 'Expected an array of identifiers');
    return undefined;
  }
  if (value.length < min || value.length > max) {
    errors.add(path, 'limit-exceeded', `Item count must be between ${min} and ${max}`);
  }

  const identifiers = new Set<string>();
  for (const [index, element] of value.entries()) {
    const identifier = validateReplayIdentifier(element, `${path}[${index}]`, errors);
    if (identifier === undefined) continue;
    if (identifiers.has(identifier)) {
      errors.add(`${path}[${index}]`, 'duplicate-value', 'Identifier is duplicated');
    }
    identifiers.add(identifier);
  }
  return [...identifiers];
}

/** The same cards in the same order. */
export function areSameCards(cards: readonly string[], others: readonly string[]): boolean {
  if (cards.length !== others.length) return false;
  return cards.every((card, index) => {
    const other = others[index] ?? '';
    return card === other || normalizeCardCode(card) === normalizeCardCode(other);
  });
}

/** The same members, in any order. */
export function areSameMembers(names: readonly string[], others: readonly string[]): boolean {
  return names.length === others.length && names.every((name) => others.includes(name));
}
