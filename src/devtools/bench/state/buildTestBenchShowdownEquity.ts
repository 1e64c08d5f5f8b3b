/*
 * Turns pots into equity entries, one per pot, with a percentage for each player. The settled hand
 * has fixed chances for its first three players; in another hand a pot is shared evenly until the
 * board is full and then goes wholly to its winner. Both ways end in `describePot`, which takes
 * the first pot for the main one, so the order of the pots matters.
 */
import { roundAtDecimals } from '../../../figures/decimals';
import type { PlayerEquity, PotEquity } from '../../../protocol/gameplay';
import type { RoomPlayer } from '../../../protocol/room';
import { BOARD_CARD_COUNT } from '../TestBenchConfiguration';
import { buildTestBenchSettlementPots, type TestBenchPot } from './buildTestBenchPots';
import { findTestBenchPotWinner } from './findTestBenchPotWinner';

/** The chances in the settled hand: two tie for the main pot, one of them has the side pot for himself. */
export function buildTestBenchShowdownEquity(players: readonly RoomPlayer[]): PotEquity[] {
  const [first, second, third] = players.map(({ userId }) => userId);
  const [mainPot, sidePot] = buildTestBenchSettlementPots(players);
  // Fewer than three players or two pots cannot make up the settled hand and give an empty list.
  if (!first || !second || !third || !mainPot || !sidePot) return [];
  // A tie is not a win: 0 won, 100 tied, and half of the pot as equity.
  const tie = { winPercentage: 0, tiePercentage: 100, equityPercentage: 50 };
  return [
    describePot(mainPot, 0, [{ playerId: first, ...tie }, { playerId: second, ...tie }, toEquity(third, 0)]),
    describePot(sidePot, 1, [toEquity(second, 100), toEquity(third, 0)]),
  ];
}

/** A full board has decided; before, all have the same chance. */
export function buildTestBenchPotEquities(
  players: readonly RoomPlayer[],
  board: readonly string[],
  pots: readonly TestBenchPot[],
): PotEquity[] {
  return pots.map((pot, index) => {
    const ids = pot.eligiblePlayerIds;
    if (board.length < BOARD_CARD_COUNT) return describePot(pot, index, shareEvenly(ids));
    // If the pot has no winner, no id matches and everybody gets 0.
    const winnerId = findTestBenchPotWinner(pot, players, board)?.userId;
    return describePot(
      pot,
      index,
      ids.map((playerId) => toEquity(playerId, playerId === winnerId ? 100 : 0)),
    );
  });
}

/** The last one gets what rounding has left over. */
function shareEvenly(playerIds: readonly string[]): PlayerEquity[] {
  // Works in tenths of a percent: for six players 1000 / 6 is cut to 166, so five get 16.6 and the
  // last gets 100 - 83 = 17. Rounding the rest clears away floating-point residue.
  const share = Math.floor(1000 / playerIds.length) / 10;
  const rest = roundAtDecimals(100 - share * (playerIds.length - 1), 1);
  return playerIds.map((playerId, index) => toEquity(playerId, index < playerIds.length - 1 ? share : rest));
}

function describePot(pot: TestBenchPot, index: number, playerEquities: PlayerEquity[]): PotEquity {
  return {
    potId: index === 0 ? 'main' : `side-${index}`,
    kind: index === 0 ? 'main' : 'side',
    amount: pot.amount,
    eligiblePlayerIds: [...pot.eligiblePlayerIds],
    playerEquities,
  };
}

function toEquity(playerId: string, percentage: number): PlayerEquity {
  return { playerId, winPercentage: percentage, tiePercentage: 0, equityPercentage: percentage };
}
