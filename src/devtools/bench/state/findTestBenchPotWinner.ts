/*
 * Picks the one winner of a pot from its eligible players: a straight goes first, then the best
 * dealt pair, then whoever comes first.
 */
import type { RoomPlayer } from '../../../protocol/room';
import type { TestBenchPot } from './buildTestBenchPots';
import { hasStraight } from './evaluateTestBenchHand';

/** Which of the pairs that are dealt is the best, and which comes next. */
const bestPairs = [
  ['AH', 'AD'],
  ['KS', 'KC'],
];

export function findTestBenchPotWinner(
  { eligiblePlayerIds }: TestBenchPot,
  players: readonly RoomPlayer[],
  board: readonly string[],
): RoomPlayer | undefined {
  const contenders = players.filter(({ userId }) => eligiblePlayerIds.includes(userId));
  const findHolder = (pair: string[]) => contenders.find(({ cards }) => pair.every((card) => cards?.includes(card)));
  // The last resort relies on the order of the players: after the two top pairs the fixtures go
  // from strong to weak, from the nines through the sevens to the hero and the last player.
  // Without contenders the result is undefined.
  return (
    contenders.find(({ cards }) => hasStraight(cards ?? [], board)) ??
    bestPairs.map(findHolder).find((holder) => holder !== undefined) ??
    contenders[0]
  );
}
