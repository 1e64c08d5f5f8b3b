import { roundAtDecimals } from '../../../figures/decimals';
import type { RoomPlayer } from '../../../protocol/room';
import { TEST_BENCH_MAIN_POT, testBenchSettlement, testBenchSidePotAmounts } from './testBenchFixtures';

const SHARE_DECIMALS = 4;

/** The main pot comes first, then the side pots in order. */
export interface TestBenchPot {
  readonly amount: number;
  readonly eligiblePlayerIds: readonly string[];
}

/** Each further pot is played for by one player fewer. The last two share the last one. */
export function buildTestBenchPots(players: readonly RoomPlayer[]): TestBenchPot[] {
  if (players.length === 0) return [];
  const sidePots = testBenchSidePotAmounts.slice(0, Math.max(0, players.length - 2));
  return [TEST_BENCH_MAIN_POT, ...sidePots].map((amount, seat) => ({
    amount,
    eligiblePlayerIds: listIds(players.slice(seat)),
  }));
}

/** Those of the players who are all in with different stacks. */
export function buildTestBenchSettlementPots(players: readonly RoomPlayer[]): TestBenchPot[] {
  if (players.length === 0) return [];
  const { mainPot, sidePot, holeCards } = testBenchSettlement;
  const contenders = players.slice(0, holeCards.length);
  const pots: TestBenchPot[] = [{ amount: mainPot, eligiblePlayerIds: listIds(contenders) }];
  if (contenders.length === holeCards.length) {
    pots.push({ amount: sidePot, eligiblePlayerIds: listIds(contenders.slice(1)) });
  }
  return pots;
}

/** What each player of a pot has put in. */
export function listContributors({ amount, eligiblePlayerIds }: TestBenchPot): { playerId: string; amount: number }[] {
  const share = roundAtDecimals(amount / eligiblePlayerIds.length, SHARE_DECIMALS);
  return eligiblePlayerIds.map((playerId) => ({ playerId, amount: share }));
}

function listIds(players: readonly RoomPlayer[]): string[] {
  return players.map(({ userId }) => userId);
}
