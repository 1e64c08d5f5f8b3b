/*
 * Answers a query over one list of hands: a filter built from the query picks the hands that meet
 * every wish, then `findPage` sorts them and cuts out a page. Filtering comes first, so the page's
 * limit and cursor count only wanted hands.
 */
import { findMoney } from '../ground/money';
import { findPage, type Page, type PageRequest, type SortValue } from './findPage';
import { hasText, isAmountBetween, isBetween, isInMoney, readTime } from './filters';
import type { HandRecord } from './HandRecord';

/** What is left out or null doesn't count. Amounts are in the money of the table. */
export interface HandQuery extends PageRequest {
  /**
   * Compared with the hand's game in capitals, so it has to be in capitals itself.
   */
  readonly gameType?: string | null;
  readonly roomNameContains?: string | null;
  readonly result?: 'WIN' | 'LOSS' | 'PUSH' | null;
  /**
   * Losses are negative here: to find them by amount, the limits must be below 0.
   */
  readonly minNetAmount?: number | null;
  readonly maxNetAmount?: number | null;
  /**
   * Both time limits are held against the start of the hand, not its end.
   */
  readonly startTimeFrom?: unknown;
  readonly startTimeTo?: unknown;
  readonly minSmallBlind?: number | null;
  readonly maxSmallBlind?: number | null;
  readonly minBigBlind?: number | null;
  readonly maxBigBlind?: number | null;
  readonly minAnte?: number | null;
  readonly maxAnte?: number | null;
  readonly currency?: string | null;
  readonly currencyType?: string | null;
}

/**
 * The keys are the names that `sortBy` may take; `findPage` refuses others. Amounts are sorted by
 * their recorded cents, without converting between currencies. Room names are lowered so that
 * capitals don't split the order.
 */
const sortValues = new Map<string, (hand: HandRecord) => SortValue>([
  ['startedAt', (hand) => hand.startedAt],
  ['roomName', (hand) => hand.roomName.toLowerCase()],
  ['gameType', (hand) => hand.game],
  ['blindsBig', (hand) => hand.bigBlind],
  ['pot', (hand) => hand.pot],
  ['netAmount', getNet],
]);

/**
 * The signs that `Math.sign` gives for a net: -800 becomes -1, which is a LOSS, and 0 is a PUSH.
 */
const results = { WIN: 1, LOSS: -1, PUSH: 0 } as const;

export function findHands(hands: readonly HandRecord[], query: HandQuery): Page<HandRecord> {
  return findPage(hands.filter(createFilter(query)), query, sortValues);
}

function createFilter(query: HandQuery): (hand: HandRecord) => boolean {
  const { currency, currencyType, gameType, result, roomNameContains } = query;
  // Read once, before any hand is looked at, so a bad time fails the query even when the list is
  // empty.
  const from = readTime(query.startTimeFrom);
  const to = readTime(query.startTimeTo);
  return (hand) => {
    const net = getNet(hand);
    // Looked up for each hand, as one list may mix currencies and the limits apply in the hand's
    // own.
    const money = findMoney(hand.currency);
    return (
      isInMoney(money, currency, currencyType) &&
      isBetween(hand.startedAt, from, to) &&
      (gameType == null || gameType === hand.game.toUpperCase()) &&
      (result == null || results[result] === Math.sign(net)) &&
      isAmountBetween(net, query.minNetAmount, query.maxNetAmount, money) &&
      isAmountBetween(hand.smallBlind, query.minSmallBlind, query.maxSmallBlind, money) &&
      isAmountBetween(hand.bigBlind, query.minBigBlind, query.maxBigBlind, money) &&
      isAmountBetween(hand.ante, query.minAnte, query.maxAnte, money) &&
      hasText(hand.roomName, roomNameContains)
    );
  };
}

/**
 * Shared by sorting and filtering, so both go by the same net.
 */
function getNet({ after, before }: HandRecord): number {
  return after - before;
}
