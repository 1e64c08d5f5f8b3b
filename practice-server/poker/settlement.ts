import type { Card, HoleCards } from './cards';
import { rankHand, type HandRank } from './handRank';
import { scoreCards } from './handScore';
import { stillIn } from './handSeats';
import { shareOut, splitPots, type Pot, type Stake } from './pots';

export interface ShownHand {
  readonly seat: number;
  readonly cards: HoleCards;
  /** False for a beaten hand, which may stay face down. */
  readonly mustShow: boolean;
}

export interface SeatResult {
  readonly seat: number;
  readonly won: number;
  readonly awards: readonly { readonly potId: Pot['id']; readonly amount: number }[];
  /** Null when everybody else folded. */
  readonly rank: HandRank | null;
}

export interface HandResult {
  readonly isFoldWin: boolean;
  readonly pots: readonly Pot[];
  /** Everybody who did not fold, winners and losers, beginning left of the button. */
  readonly players: readonly SeatResult[];
  /** The part of a bet that nobody matched. It goes back and counts as won by nobody. */
  readonly returned: { readonly seat: number; readonly amount: number } | null;
}

interface Claim extends Stake {
  readonly cards: HoleCards;
}

/**
 * The hands in the order in which they are shown. Each must be shown unless it is already beaten;
 * once a player is all-in, all of them must, so that nobody can lose chips to a friend on purpose.
 */
export function showHands(players: readonly Claim[], board: readonly Card[], isAllIn: boolean): ShownHand[] {
  let bestShown = 0;
  return players.map(({ seat, cards }) => {
    if (isAllIn) return { seat, cards, mustShow: true };
    const score = scoreCards([...cards, ...board]);
    const mustShow = score >= bestShown;
    bestShown = Math.max(bestShown, score);
    return { seat, cards, mustShow };
  });
}

/** Who wins what. The seats come in playing order from the button on: odd chips go to the first winners. */
export function awardPots(seats: readonly Claim[], board: readonly Card[], chip = 1): Omit<HandResult, 'returned'> {
  const pots = splitPots(seats);
  const claimants = stillIn(seats);
  const isFoldWin = claimants.length === 1;
  const ranks = new Map(
    claimants.map(({ seat, cards }) => [seat, isFoldWin ? null : rankHand([...cards, ...board])] as const),
  );
  const awards = pots.flatMap((pot) => awardPot(pot, (seat) => ranks.get(seat)?.score ?? 0, chip));

  const players = claimants.map(({ seat }) => {
    const own = awards.filter((award) => award.seat === seat);
    return {
      seat,
      won: own.reduce((sum, award) => sum + award.amount, 0),
      awards: own.map(({ potId, amount }) => ({ potId, amount })),
      rank: ranks.get(seat) ?? null,
    };
  });
  return { isFoldWin, pots, players };
}

function awardPot(pot: Pot, scoreOf: (seat: number) => number, chip: number) {
  const best = Math.max(...pot.seats.map(scoreOf));
  const winners = pot.seats.filter((seat) => scoreOf(seat) === best);
  const shares = shareOut(pot.amount, winners.length, chip);
  return winners.map((seat, place) => ({ seat, potId: pot.id, amount: shares[place]! }));
}
