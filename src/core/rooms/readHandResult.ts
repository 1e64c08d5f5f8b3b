/*
 * Turns one player's entry in a hand's result from untyped data into a `HandResult`. The field
 * readers run first, and what they give then goes through the evidence check, which judges the
 * best five cards and the tie-break as a pair.
 */
import { amount, cards, flag, listOf, or, recordOf, text } from '../../protocol/fieldReaders';
import type { HandResult, PotShare, ShowdownHandEvidence } from '../../protocol/gameplay';
import { toIdentifier } from '../../protocol/values';
import { normalizeShowdownHandEvidence } from './showdownEvidence';

const readPotShare = recordOf<PotShare>({ amount: or(amount, 0), potIndex: amount, isExcessReturn: flag });

const readHandRank = recordOf<NonNullable<HandResult['handRank']>>({
  value: amount,
  handName: text,
  // Also a number, which is only shown.
  handRank: (value) => toIdentifier(value) ?? undefined,
  winningCards: cards,
});

/**
 * The two evidence fields have no reader here and pass through as they came, for the check that
 * follows.
 */
const readResult = recordOf<Omit<HandResult, keyof ShowdownHandEvidence>>(
  {
    userId: or(text, ''),
    username: text,
    cards,
    winAmount: amount,
    wonAmount: amount,
    balanceAfterSettlement: amount,
    pot: amount,
    mainPotAmount: amount,
    sidePotAmounts: listOf(readPotShare),
    handCategory: text,
    handName: text,
    handValue: amount,
    winningCards: cards,
    handRank: readHandRank,
    hasFolded: flag,
  },
  'userId',
);

/** What a hand has come to for one player. */
export function readHandResult(value: unknown): HandResult | undefined {
  // The check gives null for what is no record; callers get undefined instead.
  return normalizeShowdownHandEvidence(readResult(value)) ?? undefined;
}
