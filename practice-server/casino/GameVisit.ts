import { toList, toRecord, toText, type JsonRecord } from '../../src/protocol/values';
import { AnswerLog } from '../ground/AnswerLog';
import type { Random } from '../poker/random';
import type { CasinoGame } from './games';
import type { Purse } from './Purse';
import { dealBaccarat, isBaccaratChoice } from './rules/baccarat';
import {
  canDouble,
  countHand,
  dealBlackjack,
  getWinnings,
  playBlackjack,
  type BlackjackHand,
  type BlackjackMove,
} from './rules/blackjack';
import { isDiceChoice, rollDice } from './rules/dice';
import { isSpot, spinWheel, type RouletteBet } from './rules/roulette';
import { getPayTable, spin } from './rules/slots';
import { LEAST_STAKE, MOST_STAKED, STAKE_STEP } from './stakes';

/** The last answers are kept for a page that has lost one on the way. */
const KEPT_ANSWERS = 10;
const LONGEST_ROUND_ID = 64;

/** A request that the game's own page never sends, or one for which the money is missing. */
export class RefusedRound extends Error {}

/** What a page shows of a hand: the dealer's cards count only once they all lie open. */
export interface BlackjackView extends BlackjackHand {
  playerPoints: number;
  dealerPoints: number;
  canDouble: boolean;
  won: number;
}

/** One player at one game. The server decides everything, also where nothing is at stake. */
export class GameVisit {
  private hand: BlackjackHand | null = null;
  private readonly answers = new AnswerLog<unknown>(KEPT_ANSWERS);

  constructor(
    readonly userId: string,
    readonly game: CasinoGame,
    readonly purse: Purse,
    /** Nothing is at stake. */
    readonly isForFun: boolean,
    private readonly random: Random,
  ) {}

  /** The hand that the player has left in the middle. */
  get openHand(): BlackjackView | null {
    return this.hand && describeHand(this.hand);
  }

  /** A round that is asked for once more isn't played again: its first answer stands. */
  playRound(request: unknown): unknown {
    const round = toRecord(request);
    const id = toText(round.id);
    if (!id || id.length > LONGEST_ROUND_ID) return this.play(round);
    return this.answers.once([id], () => this.play(round));
  }

  /** Who leaves a hand in the middle stands on what he has. */
  end(): void {
    if (this.hand) this.move('stand');
  }

  private play(round: JsonRecord): unknown {
    switch (this.game.kind) {
      case 'slots':
        return this.settle(readStake(round), (stake) => spin(stake, getPayTable(this.game.volatility), this.random));
      case 'roulette':
        return this.playRoulette(round);
      case 'dice': {
        const { choice } = round;
        if (!isDiceChoice(choice)) throw new RefusedRound('Choose what the dice will show.');
        return this.settle(readStake(round), (stake) => rollDice(choice, stake, this.random));
      }
      case 'baccarat': {
        const { choice } = round;
        if (!isBaccaratChoice(choice)) throw new RefusedRound('Choose a side.');
        return this.settle(readStake(round), (stake) => dealBaccarat(choice, stake, this.random));
      }
      case 'blackjack':
        return this.playBlackjack(round);
    }
  }

  private playRoulette(round: JsonRecord): unknown {
    const bets = toList(round.bets).map((entry): RouletteBet => {
      const { spot } = toRecord(entry);
      if (typeof spot !== 'string' || !isSpot(spot)) throw new RefusedRound('There is no such spot.');
      return { spot, stake: readStake(toRecord(entry)) };
    });
    if (bets.length === 0) throw new RefusedRound('Put a chip on the table first.');
    const total = bets.reduce((sum, { stake }) => sum + stake, 0);
    return this.settle(total, () => spinWheel(bets, this.random));
  }

  private playBlackjack({ move, ...round }: JsonRecord): BlackjackView {
    if (this.hand) return this.move(move);
    if (move !== 'deal') throw new RefusedRound('This hand is over.');
    const stake = readStake(round);
    this.checkStake(stake);
    return this.keepHand(dealBlackjack(stake, this.random), stake);
  }

  private move(move: unknown): BlackjackView {
    const hand = this.hand!;
    if (!isMove(move) || (move === 'double' && !canDouble(hand))) throw new RefusedRound('That isn’t possible now.');
    const staked = move === 'double' ? hand.stake : 0;
    this.checkStake(staked);
    return this.keepHand(playBlackjack(hand, move, this.random), staked);
  }

  /** `staked`: with this step. The hand goes on only when the money has moved. */
  private keepHand(hand: BlackjackHand, staked: number): BlackjackView {
    if (hand.outcome) this.purse.settle(staked, getWinnings(hand));
    else if (staked > 0) this.purse.stake(staked);
    this.hand = hand.outcome ? null : hand;
    return describeHand(hand);
  }

  private settle<Result extends { won: number }>(stake: number, play: (stake: number) => Result): Result {
    this.checkStake(stake);
    const result = play(stake);
    this.purse.settle(stake, result.won);
    return result;
  }

  private checkStake(stake: number): void {
    if (stake > MOST_STAKED) throw new RefusedRound('That is more than this table takes.');
    if (stake > this.purse.balance) throw new RefusedRound('Your balance doesn’t hold that stake.');
  }
}

function isMove(move: unknown): move is BlackjackMove {
  return move === 'hit' || move === 'stand' || move === 'double';
}

function readStake({ stake }: JsonRecord): number {
  const isStake = typeof stake === 'number' && stake >= LEAST_STAKE && Number.isInteger(stake / STAKE_STEP);
  if (!isStake) throw new RefusedRound('There is no such stake.');
  return stake;
}

function describeHand(hand: BlackjackHand): BlackjackView {
  return {
    ...hand,
    playerPoints: countHand(hand.player),
    dealerPoints: countHand(hand.dealer),
    canDouble: canDouble(hand),
    won: hand.outcome ? getWinnings(hand) : 0,
  };
}
