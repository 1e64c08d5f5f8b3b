/*
 * Answers GraphQL requests about past hands and tournaments. Each answer about a player's past
 * starts from the asker's own history, then finds one record or a page of them, and has it
 * described for its owner. The owner's name is looked up at the time of asking, since the records
 * needn't hold it: invented hands leave it empty.
 */
import type { AccountBook } from '../accounts/AccountBook';
import type { AskerIn } from '../ground/AskerIn';
import { currencies } from '../ground/money';
import type { HandGuest } from '../tables/SettledHand';
import { describeHand, describeHandDetails } from './describeHand';
import { describeLeaderboard, describeTournament } from './describeTournament';
import { findHands, type HandQuery } from './findHands';
import { findTournaments, type TournamentQuery } from './findTournaments';
import type { HandHistory } from './HandHistory';
import type { TournamentHistory } from './TournamentHistory';

/**
 * Names just the parts of the room that the resolvers use.
 */
type Asker = AskerIn<{
  readonly book: AccountBook;
  readonly handHistory: HandHistory;
  readonly tournamentHistory: TournamentHistory;
}>;

/** What is asked about the past over GraphQL. The requests name a user, too, but only the session counts. */
export const historyResolvers = {
  // A userId in the request is not looked at; the history is chosen by the session's user. The
  // cursor is passed on as findHands gives it.
  userCashHandHistory: (query: HandQuery, asker: Asker) => {
    const { items, nextCursor } = findHands(asker.room.handHistory.list(asker.userId), query);
    const owner = getOwner(asker);
    return { items: items.map((hand) => describeHand(hand, owner)), nextCursor };
  },
  // Somebody else's hand is looked for in the asker's history as well, so it gives null just like
  // an id that doesn't exist.
  userCashHandDetails: ({ gameId }: { gameId: string }, asker: Asker) => {
    const hand = asker.room.handHistory.find(asker.userId, gameId);
    return hand ? describeHandDetails(hand, getOwner(asker)) : null;
  },
  userTournamentHistory: (query: TournamentQuery, asker: Asker) => {
    const { items, nextCursor } = findTournaments(asker.room.tournamentHistory.list(asker.userId), query);
    const owner = getOwner(asker);
    return { items: items.map((tournament) => describeTournament(tournament, owner)), nextCursor };
  },
  // Gives an empty list, not null, when the asker has no such tournament.
  tournamentLeaderboard: ({ tournamentGameId }: { tournamentGameId: string }, asker: Asker) => {
    const tournament = asker.room.tournamentHistory.find(asker.userId, tournamentGameId);
    return tournament ? describeLeaderboard(tournament, getOwner(asker)) : [];
  },
  // Doesn't depend on who asks. The type is given in upper case, and each currency is its own
  // base.
  cashCurrencyOptions: () =>
    currencies.map(({ currency, currencyType }) => ({
      currency,
      currencyType: currencyType.toUpperCase(),
      baseCurrency: currency,
    })),
};

/**
 * The asker must have an account in the book, as the name is read without a check.
 */
function getOwner({ room, userId }: Asker): HandGuest {
  return { userId, username: room.book.get(userId).username };
}
