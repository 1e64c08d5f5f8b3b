import { CURRENCY } from '../tables/TableSettings';

/** What is asked about the past over GraphQL. */
export const historyResolvers = {
  userCashHandHistory: () => ({ items: [], nextCursor: null }),
  userTournamentHistory: () => ({ items: [], nextCursor: null }),
  userCashHandDetails: () => null,
  tournamentLeaderboard: () => [],
  cashCurrencyOptions: () => [{ currency: CURRENCY, currencyType: 'FIAT', baseCurrency: CURRENCY }],
};
