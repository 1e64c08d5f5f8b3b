/*
 * Turns a settled hand into the record that one player keeps. The top level holds what lists need
 * for filtering and sorting, with that player's cards and stacks; the story, packed as JSON, holds
 * the other players and the turns. The hand must have its result, because pots, winners and final
 * stacks are read from it.
 */
import { dollars } from '../ground/money';
import type { Hand } from '../poker/hand';
import { portraits } from '../tables/portraits';
import type { SettledHand } from '../tables/SettledHand';
import type { HandRecord, HandStory, RecordedPlayer, RecordedWinner } from './HandRecord';

type Seat = Hand['seats'][number];

/** As the player at this seat may remember it. */
export function recordHand(settled: SettledHand, seat: number): HandRecord {
  const { endedAt, hand, id, settings, startedAt } = settled;
  const { ante, bigBlind, game, money, name, roomId, smallBlind } = settings;
  // The seat must have taken part in the hand; otherwise reading its cards fails.
  const own = hand.seats.find((candidate) => candidate.seat === seat)!;
  // The currency is left out when the table plays for dollars, so a record without one means
  // dollars. The pot is the sum of main and side pots.
  return {
    id,
    startedAt,
    endedAt,
    roomId,
    roomName: name,
    game,
    ...(money !== dollars && { currency: money.currency }),
    smallBlind,
    bigBlind,
    ante,
    board: hand.board.join(' '),
    pot: hand.result!.pots.reduce((sum, pot) => sum + pot.amount, 0),
    seat,
    cards: own.cards.join(' '),
    before: getStackBefore(hand, own),
    after: own.stack,
    winners: listWinners(settled),
    story: JSON.stringify(tellStory(settled)),
  };
}

function listWinners({ hand, players }: SettledHand): RecordedWinner[] {
  // Zero wins are dropped after a showdown, where the results also list players who got nothing.
  const { isFoldWin, players: results } = hand.result!;
  // Who is left alone has won, even when there was nothing in the pot but the own bet.
  return results
    .filter(({ won }) => isFoldWin || won > 0)
    .map(({ seat, won }) => [seat, players.get(seat)!.userId, players.get(seat)!.username, won]);
}

function tellStory({ hand, players, shownCards, startedAt, turns }: SettledHand): HandStory {
  const { blindSeats, button, players: setup } = hand.setup;
  // The result is a plain list, and retellHand reads it by position: seat first, stack before at
  // index 3, shown cards at 5, the posting flag at 6. A new value in the middle would shift these.
  const recordPlayer = (player: Seat): RecordedPlayer => {
    const { seat, stack } = player;
    const { avatarUrl, countryCode = '', userId, username } = players.get(seat)!;
    // Stores the portrait's short id instead of its address, or an empty text if the address is
    // none of the known ones.
    const portrait = portraits.find(({ address }) => address === avatarUrl);
    // Comes from the shown cards and not from the hand, so hidden cards don't get into the story.
    const cards = shownCards.get(seat) ?? [];
    const hasPosted = setup.find((candidate) => candidate.seat === seat)!.postsToEnter ? 1 : 0;
    const before = getStackBefore(hand, player);
    return [seat, userId, username, before, stack, cards.join(' '), hasPosted, portrait?.id ?? '', countryCode];
  };
  // An action without an amount, such as a fold, is written with 0. Times are counted from the
  // start of the hand.
  return {
    button,
    blindSeats,
    players: hand.seats.map(recordPlayer),
    turns: turns.map(({ action, time }) => [action.type, 'amount' in action ? action.amount : 0, time - startedAt]),
  };
}

/**
 * Read from the setup, because a seat's own stack has changed by the end of the hand.
 */
function getStackBefore({ setup }: Hand, { seat }: Seat): number {
  return setup.players.find((player) => player.seat === seat)!.stack;
}
