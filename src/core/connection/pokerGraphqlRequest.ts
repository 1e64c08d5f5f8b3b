/*
 * Posts a query with the player's session token and turns the answer into its `data`, or into an
 * error whose kind tells the caller what went wrong. Without a token nothing is sent. Otherwise
 * the answer is judged in a fixed order: the HTTP status, then the listed errors, then whether
 * there is any data. Only an answer that passes all three reaches the caller and the shared server
 * clock.
 */
import { t } from '../../i18n/textFiles';
import { fetchWhole } from '../../loading/fetchWhole';
import { isRecord, parseJson, toList, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { serverClock } from '../ServerClock';
import { getSettings } from '../settings';
import { readSessionToken } from './sessionToken';

export type PokerGraphqlErrorKind = 'authentication' | 'connection' | 'serverResponse' | 'malformedResponse';

export class PokerGraphqlRequestError extends Error {
  override readonly name = 'PokerGraphqlRequestError';

  constructor(
    message: string,
    readonly kind: PokerGraphqlErrorKind,
    /** As the server sent them. */
    readonly errors?: unknown[],
  ) {
    super(message);
  }
}

export interface PokerGraphqlRequest {
  query: string;
  variables?: Record<string, unknown>;
  signal?: AbortSignal;
  /** For so long the server may be silent; then the connection counts as lost. */
  patienceMs?: number;
}

/**
 * Counts silence, not the whole duration: an answer whose parts come 15 seconds apart may take
 * over a minute.
 */
const PATIENCE_MS = 20_000;

const authenticationStatuses = [401, 403];
const authenticationCodes = ['UNAUTHENTICATED', 'UNAUTHORIZED', 'NOT_AUTHENTICATED', 'TOKEN_EXPIRED', 'INVALID_TOKEN'];

export function getPokerGraphqlEndpoint(): string {
  return getSettings().graphqlUrl;
}

export function isInsecureTournamentUnlockTransportAllowed(): boolean {
  return getSettings().allowInsecureTournamentUnlock;
}

/**
 * Asks the server's GraphQL endpoint in the name of the signed-in player. Every failure is a
 * `PokerGraphqlRequestError`, but for the caller's own abort.
 */
export async function pokerGraphqlRequest<Data = JsonRecord>(request: PokerGraphqlRequest): Promise<Data> {
  const token = readSessionToken();
  if (!token) throw new PokerGraphqlRequestError(t('errors.noSession'), 'authentication');

  const response = await post(request, token);
  // What is no JSON counts as empty.
  const body = toRecord(parseJson(await response.text()));
  const errors = Array.isArray(body.errors) ? body.errors : undefined;

  if (!response.ok) {
    const message = firstMessage(errors) ?? t('errors.requestFailed', { status: response.status });
    throw new PokerGraphqlRequestError(message, refusalKind(errors, response.status), errors);
  }
  // Errors beside data fail the request too, and the partial data is dropped; an empty list
  // doesn't.
  if (errors?.length) {
    throw new PokerGraphqlRequestError(firstMessage(errors) ?? t('errors.requestRefused'), refusalKind(errors), errors);
  }
  if (!isRecord(body.data)) {
    throw new PokerGraphqlRequestError(t('errors.emptyAnswer'), 'malformedResponse');
  }
  for (const answer of Object.values(body.data)) serverClock.hear(toRecord(answer).serverTime);
  // That `data` is a record has been checked; that it fits `Data` is only the caller's word.
  return body.data as Data;
}

async function post(
  { query, variables, signal, patienceMs = PATIENCE_MS }: PokerGraphqlRequest,
  token: string,
): Promise<Response> {
  try {
    const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` };
    const body = JSON.stringify({ query, variables });
    return await fetchWhole(getPokerGraphqlEndpoint(), { method: 'POST', headers, body, signal }, patienceMs);
  } catch (error) {
    // The caller's abort must stay recognisable, so it passes unchanged. Whatever else is thrown,
    // a timeout included, becomes a lost connection.
    if (error instanceof Error && error.name === 'AbortError') throw error;
    throw new PokerGraphqlRequestError(t('errors.noConnection'), 'connection');
  }
}

/**
 * Null, also for a missing or empty list, lets the caller fall back on its own text.
 */
function firstMessage(errors: unknown[] | undefined): string | null {
  return toText(toRecord(errors?.[0]).message);
}

/**
 * Either the status or the code of any one error is enough: a 200 with `token_expired` in the
 * second error is `authentication`, since codes are compared in capitals.
 */
function refusalKind(errors: unknown[] | undefined, status?: number): PokerGraphqlErrorKind {
  if (status !== undefined && authenticationStatuses.includes(status)) return 'authentication';
  const isAuthentication = toList(errors).some((error) => {
    const code = toRecord(toRecord(error).extensions).code;
    return typeof code === 'string' && authenticationCodes.includes(code.toUpperCase());
  });
  return isAuthentication ? 'authentication' : 'serverResponse';
}
