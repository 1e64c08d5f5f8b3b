/*
 * Turns a recorded hand into plain objects with ISO times, card lists and amounts in the money of
 * the table. The short form needs only the summary; the detailed one builds on it, parses the
 * stored story and adds players, shown cards and every turn. Seats tie the parts together:
 * winners, ranks and turns are matched to players by seat, and the owner's seat decides whose own
 * cards appear even when nobody else saw them.
 */
import { toIsoTime } from '../ground/clock';
import { findMoney, toAmount, type Money } from '../ground/money';
import type { LegalAction } from '../poker/bettingRound';
import type { Card } from '../poker/cards';
import { rankHand, type HandRank } from '../poker/handRank';
import type { HandGuest } from '../tables/SettledHand';
import { MISSED_TURNS_LIMIT, TURN_MS } from '../tables/TurnKeeper';
import { splitCards, type HandRecord, type HandStory, type HandSummary } from './HandRecord';
import { retellHand, type HandStep } from './retellHand';

const CARDS_OF_A_RANKED_HAND = 7;

/** A hand as lists show it. `owner`: whose history it is in. */
export function describeHand(summary: HandSummary, owner: HandGuest) {
  // Winners are compared with the owner by seat. The owner appears as passed in, other winners
  // under the id and name recorded with the hand. A stack that went from 5000 to 4200 cents gives
  // a net of -800, converted like the other amounts.
  const { after, before, cards, game, id, roomId, roomName, seat, winners } = summary;
  const money = findMoney(summary.currency);
  return {
    gameId: id,
    roomId,
    roomName,
    gameType: game.toUpperCase(),
    tableType: 'cash',
    startedAt: toIsoTime(summary.startedAt),
    finishedAt: toIsoTime(summary.endedAt),
    blinds: {
      small: toAmount(summary.smallBlind, money),
      big: toAmount(summary.bigBlind, money),
      ante: toAmount(summary.ante, money),
    },
    communityCards: splitCards(summary.board),
    pot: toAmount(summary.pot, money),
    currency: money.currency,
    user: {
      ...owner,
      seatIndex: seat,
      holeCards: splitCards(cards),
      balanceBefore: toAmount(before, money),
      balanceAfter: toAmount(after, money),
      netAmount: toAmount(after - before, money),
    },
    winners: winners.map(([winningSeat, userId, username, won]) => ({
      ...(winningSeat === seat ? owner : { userId, username }),
      amount: toAmount(won, money),
    })),
  };
}

/** Everything about one hand that its player may know. */
export function describeHandDetails(record: HandRecord, owner: HandGuest) {
  // The story stays text until one hand is opened, so lists don't pay for parsing it.
  const story = JSON.parse(record.story) as HandStory;
  const money = findMoney(record.currency);
  // The fields are taken by position, so their order has to stay that of `RecordedPlayer`; what
  // follows the shown cards is not needed here.
  const players = story.players.map(([seat, userId, username, before, after, shownCards]) => {
    const isOwner = seat === record.seat;
    const shown = splitCards(shownCards);
    return { seat, guest: isOwner ? owner : { userId, username }, before, after, shown, isOwner };
  });
  // The seat must belong to one of the story's players, else this throws. Only shown cards count,
  // so an owner who won without showing gets no rank either, though their own cards are in the
  // answer.
  const describeRank = (seat: number) =>
    rankShownHand(players.find((player) => player.seat === seat)!.shown, record.board);
  // Its winners have lost their seats but kept the order of `record.winners`, so the index leads
  // back to the seat when ranks are added below.
  const summary = describeHand(record, owner);
  return {
    ...summary,
    players: players.map(({ after, before, guest, isOwner, shown }) => ({
      ...guest,
      initialBalance: toAmount(before, money),
      finalBalance: toAmount(after, money),
      holeCards: isOwner ? summary.user.holeCards : shown.length > 0 ? shown : null,
    })),
    winners: summary.winners.map((winner, index) => ({ ...winner, ...describeRank(record.winners[index]![0]) })),
    showdownCards: players
      .filter(({ shown }) => shown.length > 0)
      .map(({ guest, seat, shown }) => ({ ...guest, cards: shown, ...describeRank(seat) })),
    turnHistory: retellHand(record, story).map((step) =>
      describeStep(step, players.find(({ seat }) => seat === step.seat)!.guest, money),
    ),
  };
}

/** Nothing when there is no complete hand to rank. */
function rankShownHand(shown: readonly string[], board: string): { handRankName?: string; handRankValue?: number } {
  const cards = [...shown, ...splitCards(board)] as Card[];
  // A player who showed nothing brings 0 cards to a board of 5, which is below 7, so both rank
  // fields are left out rather than set to null.
  if (cards.length < CARDS_OF_A_RANKED_HAND) return {};
  const { name, score }: HandRank = rankHand(cards);
  return { handRankName: name, handRankValue: score };
}

function describeStep(
  { action, amount, choices, roundName, time }: HandStep,
  { userId, username }: HandGuest,
  money: Money,
) {
  // A null amount stays null and is thus told apart from an amount of 0; a step without choices
  // gets null in place of a list.
  return {
    time: toIsoTime(time),
    roundName,
    playerId: userId,
    username,
    action,
    amount: amount === null ? null : toAmount(amount, money),
    availableActions: choices?.map((choice) => describeChoice(choice, money)) ?? null,
  };
}

function describeChoice({ maxAmount, minAmount, type }: LegalAction, money: Money) {
  // The timer and the limit of missed turns are the server's present settings, not something
  // recorded with the hand.
  return {
    type,
    minAmount: toAmount(minAmount, money),
    maxAmount: toAmount(maxAmount, money),
    timer: TURN_MS,
    maxIgnoredTurnsBeforeSitOut: MISSED_TURNS_LIMIT,
  };
}
