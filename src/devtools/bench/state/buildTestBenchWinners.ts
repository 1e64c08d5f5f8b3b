/*
 * Gives each pot to one winner, gathers the pots by player and turns winners and losers alike into
 * hand results. A pot without a winner is skipped, and whoever won nothing is listed as a loser
 * with an amount of 0. The main pot must come first in the list.
 */
import type { HandResult } from '../../../protocol/gameplay';
import type { RoomPlayer } from '../../../protocol/room';
import type { TestBenchPot } from './buildTestBenchPots';
import { evaluateTestBenchHand } from './evaluateTestBenchHand';
import { findTestBenchPotWinner } from './findTestBenchPotWinner';

export interface TestBenchResults {
  readonly winners: HandResult[];
  readonly nonWinners: HandResult[];
}

/** Who gets the pots, in the order in which they won one, and with what hands the others lost. */
export function buildTestBenchWinners(
  players: readonly RoomPlayer[],
  board: readonly string[],
  pots: readonly TestBenchPot[],
): TestBenchResults {
  // Keyed by the player object itself, which works because the winner is taken from this same
  // `players` array. A map keeps the order of first insertion, so a second win does not move
  // anybody.
  const shares = new Map<RoomPlayer, { amount: number; potIndex: number }[]>();
  for (const [index, pot] of pots.entries()) {
    const winner = findTestBenchPotWinner(pot, players, board);
    if (!winner) continue;
    // The main pot gets index -1 and the side pots count from 0; the sign tells them apart below.
    // Whoever wins all five pots of a full table holds the indexes -1 to 3.
    shares.set(winner, [...(shares.get(winner) ?? []), { amount: pot.amount, potIndex: index - 1 }]);
  }
  const winners = Array.from(shares, ([player, won]) => {
    const sidePotAmounts = won.filter(({ potIndex }) => potIndex >= 0);
    const mainPotAmount = won.find(({ potIndex }) => potIndex < 0)?.amount ?? 0;
    const winAmount = won.reduce((sum, { amount }) => sum + amount, 0);
    return { ...describeHand(player, board), winAmount, mainPotAmount, sidePotAmounts };
  });
  const losers = players.filter((player) => !shares.has(player));
  return { winners, nonWinners: losers.map((player) => ({ ...describeHand(player, board), winAmount: 0 })) };
}

function describeHand(player: RoomPlayer, board: readonly string[]): HandResult {
  // `winningCards` moves into `handRank`, while the rest of the hand stays at the top level, with
  // its name in both places.
  const { winningCards, ...hand } = evaluateTestBenchHand(player, board);
  return {
    userId: player.userId,
    username: player.username,
    cards: [...(player.cards ?? [])],
    ...hand,
    handRank: { handName: hand.handName, winningCards },
  };
}
