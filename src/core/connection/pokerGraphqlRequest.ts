import { isRecord, parseJson, toList, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { getSettings } from '../settings';
import { readSessionToken } from './sessionToken';

export type PokerGraphqlErrorKind = 'authentication' | 'connection' | 'serverResponse' | 'malformedResponse';

export class PokerGraphqlRequestError extends Error {
  override readonly name = 'PokerGraphqlRequestError';
  readonly kind: PokerGraphqlErrorKind;
  /** As the server sent them. */
  readonly errors?: unknown[];

  constructor(message: string, kind: PokerGraphqlErrorKind, errors?: unknown[]) {
    super(message);
    this.kind = kind;
    this.errors = errors;
  }
}

export interface PokerGraphqlRequest {
  query: string;
  variables?: Record<string, unknown>;
  signal?: AbortSignal;
}

const authenticationStatuses = [401, 403];
const authenticationCodes = [
  'UNAUTHENTICATED',
  'UNAUTHORIZED',
  'NOT_AUTHENTICATED',
  'TOKEN_EXPIRED',
  'INVALID_TOKEN',
];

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
  if (!token) throw new PokerGraphqlRequestError('Missing session token', 'authentication');

  const response = await post(request, token);
  const body = toRecord(await readBody(response));
  const errors = Array.isArray(body.errors) ? body.errors : undefined;

  if (!response.ok) {
    const message = firstMessage(errors) ?? `GraphQL request failed (${response.status})`;
    throw new PokerGraphqlRequestError(message, refusalKind(errors, response.status), errors);
  }
  if (errors?.length) {
    throw new PokerGraphqlRequestError(firstMessage(errors) ?? 'GraphQL error', refusalKind(errors), errors);
  }
  if (!isRecord(body.data)) {
    throw new PokerGraphqlRequestError('No data returned from GraphQL', 'malformedResponse');
  }
  return body.data as Data;
}

async function post({ query, variables, signal }: PokerGraphqlRequest, token: string): Promise<Response> {
  try {
    return await fetch(getPokerGraphqlEndpoint(), {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      body: JSON.stringify({ query, variables }),
      signal,
    });
  } catch (error) {
    throw toConnectionError(error);
  }
}

/** A body that is no JSON counts as empty; one that breaks off is a failure of the connection. */
async function readBody(response: Response): Promise<unknown> {
  const text = await response.text().catch((error: unknown) => {
    throw toConnectionError(error);
  });
  return parseJson(text);
}

function toConnectionError(error: unknown): unknown {
  if (error instanceof Error && error.name === 'AbortError') return error;
  return new PokerGraphqlRequestError('GraphQL connection failed', 'connection');
}

function firstMessage(errors: unknown[] | undefined): string | null {
  return toText(toRecord(errors?.[0]).message);
}

function refusalKind(errors: unknown[] | undefined, status?: number): PokerGraphqlErrorKind {
  if (status !== undefined && authenticationStatuses.includes(status)) return 'authentication';
  const isAuthentication = toList(errors).some((error) => {
    const code = toRecord(toRecord(error).extensions).code;
    return typeof code === 'string' && authenticationCodes.includes(code.toUpperCase());
  });
  return isAuthentication ? 'authentication' : 'serverResponse';
}
