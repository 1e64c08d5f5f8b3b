import { handCategories, type HandResult, type PotShare, type ReturnedChips } from '../../src/protocol/gameplay';
import { toAmount, type Money } from '../ground/money';
import type { Card } from '../poker/cards';
import type { Hand } from '../poker/hand';
import type { SeatResult } from '../poker/settlement';
import type { SeatedPlayer } from './SeatedPlayer';

/** How a hand ended, in the words of the protocol. */
export interface HandOutcome {
  readonly isFoldWin: boolean;
  readonly winners: readonly HandResult[];
  readonly nonWinners: readonly HandResult[];
  readonly returns: readonly ReturnedChips[];
}

/** `shownSeats`: whose cards are on the table. Of the others nothing is said that would give their hand away. */
export function describeOutcome(
  hand: Hand,
  players: ReadonlyMap<number, SeatedPlayer>,
  shownSeats: ReadonlySet<number>,
  money: Money,
): HandOutcome {
  const { isFoldWin, players: results, pots, returned } = hand.result!;
  const potTotal = pots.reduce((sum, pot) => sum + pot.amount, 0);
  const describe = (seat: number): HandResult => {
    const { stack, cards, hasFolded } = hand.seats.find((candidate) => candidate.seat === seat)!;
    const result = results.find((candidate) => candidate.seat === seat);
    const { userId, username } = players.get(seat)!;
    const won = toAmount(result?.won ?? 0, money);
    return {
      userId,
      username,
      hasFolded,
      winAmount: won,
      wonAmount: won,
      balanceAfterSettlement: toAmount(stack, money),
      ...(won > 0 && describeAwards(result!, potTotal, money)),
      ...(shownSeats.has(seat) && { cards: [...cards], ...(result && describeRank(result)) }),
    };
  };
  // Who is left alone has won, even when there was nothing in the pot but the own bet.
  const winningSeats = results.filter((result) => isFoldWin || result.won > 0).map((result) => result.seat);
  const otherSeats = hand.seats.map(({ seat }) => seat).filter((seat) => !winningSeats.includes(seat));
  return {
    isFoldWin,
    winners: winningSeats.map(describe),
    nonWinners: otherSeats.map(describe),
    returns: returned ? [{ userId: players.get(returned.seat)!.userId, amount: toAmount(returned.amount, money) }] : [],
  };
}

/** The number of a side pot, from 1; 0 for the main pot. */
export function getPotIndex(potId: string): number {
  return potId === 'main' ? 0 : Number(potId.slice('side-'.length));
}

function describeAwards({ awards }: SeatResult, potTotal: number, money: Money): Partial<HandResult> {
  const main = awards.find((award) => award.potId === 'main');
  const sidePotAmounts: PotShare[] = awards
    .filter((award) => award !== main)
    .map((award) => ({ amount: toAmount(award.amount, money), potIndex: getPotIndex(award.potId) }));
  return {
    pot: toAmount(potTotal, money),
    mainPotAmount: toAmount(main?.amount ?? 0, money),
    sidePotAmounts,
  };
}

function describeRank({ rank }: SeatResult): Partial<HandResult> {
  if (!rank) return {};
  const bestFive: Card[] = [...rank.bestFive];
  return {
    handCategory: rank.name,
    handValue: rank.score,
    winningCards: bestFive,
    bestFiveCards: bestFive,
    tieBreak: { category: rank.category, ranks: [...rank.ranks] },
    handRank: {
      // Players read it: 1 is a high card, 9 a straight flush.
      value: handCategories.length - handCategories.indexOf(rank.category),
      handName: rank.name,
      handRank: rank.ranks.map(formatRank).join(' '),
      winningCards: bestFive,
    },
  };
}

function formatRank(rank: number): string {
  return { 14: 'A', 13: 'K', 12: 'Q', 11: 'J' }[rank] ?? String(rank);
}
