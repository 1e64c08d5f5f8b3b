/*
 * Sends the history queries and turns their raw answers into typed records. Each method passes its
 * variables through ask, checks the root field of the answer, and hands the content to a reader
 * from readHistory. The two paged lists share toPageVariables and requireRecord, while the plain
 * lists go through requireList. The abort signal travels beside the variables and is not among
 * them.
 */
import { pokerGraphqlRequest, PokerGraphqlRequestError } from '../../../core/connection/pokerGraphqlRequest';
import { isRecord, type JsonRecord } from '../../../protocol/values';
import type { CashHistoryFilters } from './cashHistoryFilters';
import {
  cashCurrenciesDocument,
  cashHandDetailsDocument,
  cashHistoryDocument,
  tournamentHistoryDocument,
  tournamentLeaderboardDocument,
} from './historyDocuments';
import type {
  CashCurrencyOption,
  CashHandDetailsRecord,
  CashHandHistoryPage,
  HistoryCursor,
  TournamentHistoryPage,
  TournamentLeaderboardEntry,
} from './historyRecords';
import type { HistorySortVariables } from './historySort';
import {
  readCashHand,
  readCashHandDetails,
  readCurrencyOptions,
  readHistoryPage,
  readLeaderboardEntry,
  readPlayedTournament,
} from './readHistory';
import type { TournamentHistoryFilters } from './tournamentHistoryFilters';
import { redactTournamentHistoryPage } from './tournamentHistoryAccess';

interface Cancellable {
  signal?: AbortSignal;
}

interface HistoryPageRequest<Filters> extends HistorySortVariables, Cancellable {
  userId: string;
  limit: number;
  /**
   * Null asks for the first page; later pages pass on the cursor that came with the page before.
   */
  cursor: HistoryCursor;
  filters: Filters | null;
}

/** Asks the server what was played. Every failure comes through as it is. */
export const historyApi = {
  async getCashHandHistory(request: HistoryPageRequest<CashHistoryFilters>): Promise<CashHandHistoryPage> {
    const answer = await ask(cashHistoryDocument, toPageVariables(request), request.signal);
    return readHistoryPage(requireRecord(answer, 'userCashHandHistory'), readCashHand);
  },

  /** Without the results of tournaments that the player may not see. */
  async getTournamentHistory(request: HistoryPageRequest<TournamentHistoryFilters>): Promise<TournamentHistoryPage> {
    const answer = await ask(tournamentHistoryDocument, toPageVariables(request), request.signal);
    // Redaction works on pages that have been read already, and callers get the redacted page, so
    // nothing behind this method handles the full one.
    return redactTournamentHistoryPage(
      readHistoryPage(requireRecord(answer, 'userTournamentHistory'), readPlayedTournament),
    );
  },

  /** Null when the server doesn't remember the hand. */
  async getCashHandDetails(
    request: { userId: string; gameId: string } & Cancellable,
  ): Promise<CashHandDetailsRecord | null> {
    const { signal, ...variables } = request;
    const { userCashHandDetails: details } = await ask(cashHandDetailsDocument, variables, signal);
    // Unlike the lists, a missing root is an ordinary answer here and gives null instead of an
    // error.
    return isRecord(details) ? readCashHandDetails(details) : null;
  },

  async getCashCurrencyOptions(request: { gameType?: 'TEXAS' } & Cancellable): Promise<CashCurrencyOption[]> {
    const { signal, ...variables } = request;
    return readCurrencyOptions(
      requireList(await ask(cashCurrenciesDocument, variables, signal), 'cashCurrencyOptions'),
    );
  },

  async getTournamentLeaderboard(
    request: { tournamentGameId: string } & Cancellable,
  ): Promise<TournamentLeaderboardEntry[]> {
    const { signal, ...variables } = request;
    const answer = await ask(tournamentLeaderboardDocument, variables, signal);
    return requireList(answer, 'tournamentLeaderboard').map(readLeaderboardEntry);
  },
};

function ask(query: string, variables: JsonRecord, signal?: AbortSignal): Promise<JsonRecord> {
  return pokerGraphqlRequest({ query, variables, signal });
}

function toPageVariables(request: HistoryPageRequest<object>): JsonRecord {
  const { cursor, filters, limit, sortBy, sortDirection, userId } = request;
  // Spreading false or null adds nothing, so a null cursor and null filters leave no variable
  // behind, while a cursor of 0 would still be sent. The sorting comes last and therefore wins
  // over a filter of the same name.
  return { userId, limit, ...(cursor !== null && { cursor }), ...filters, sortBy, sortDirection };
}

function requireRecord(answer: JsonRecord, name: string): JsonRecord {
  const root = answer[name];
  // The kind matters to the retry rule in historyQueries: a malformed answer is not a connection
  // failure and isn't asked for again.
  if (!isRecord(root)) throw new PokerGraphqlRequestError(`No ${name} in the answer`, 'malformedResponse');
  return root;
}

function requireList(answer: JsonRecord, name: string): unknown[] {
  const root = answer[name];
  // An empty array passes, since having no entries is a valid answer; a missing or null root does
  // not.
  if (!Array.isArray(root)) throw new PokerGraphqlRequestError(`No ${name} in the answer`, 'malformedResponse');
  return root;
}
