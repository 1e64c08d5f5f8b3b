/*
 * Asks the server over GraphQL how the player stands to a tournament, and whether a password opens
 * it for him. Both exported calls check their arguments first and throw plain or validation errors
 * before anything goes out. Then the request passes through `send` and the answer through
 * `orMalformed`, so failures after that point arrive as `TournamentUnlockRequestError`, save for
 * an abort, which keeps its own error. An answer has to name the tournament that was asked about,
 * and for an unlock also the request id, before its contents count.
 */
import {
  getPokerGraphqlEndpoint,
  isInsecureTournamentUnlockTransportAllowed,
  pokerGraphqlRequest,
  type PokerGraphqlRequest,
} from '../../../core/connection/pokerGraphqlRequest';
import { isRecord, toFiniteNumber, type JsonRecord } from '../../../protocol/values';
import {
  classifyTournamentAccessError,
  isAccessGrantedCode,
  isKnownTournamentAccessCode,
  TournamentUnlockRequestError,
  type TournamentAccessCode,
} from './accessOutcomes';
import { createAccessRequestId, isUuidV4 } from './accessRequestId';
import type { TournamentAccessStatusRecord } from './accessStatus';
import { TournamentPasswordValidationError, validateTournamentPasswordLength } from './tournamentPassword';

const TOURNAMENT_ACCESS_STATUS_QUERY = `
  query TournamentAccessStatus($gameId: ID!) {
    tournamentAccessStatus(gameId: $gameId) {
      gameId
      isPasswordProtected
      hasAccess
      isRegistered
    }
  }
`;

const UNLOCK_TOURNAMENT_ACCESS_MUTATION = `
  mutation UnlockTournamentAccess($input: UnlockTournamentAccessInput!) {
    unlockTournamentAccess(input: $input) {
      success
      code
      gameId
      requestId
      isPasswordProtected
      hasAccess
      isRegistered
      retryAfterMs
    }
  }
`;

/** A player's click waits for it, and a second question mends more than a long wait for the first. */
const STATUS_PATIENCE_MS = 8000;

export interface TournamentUnlockResult extends TournamentAccessStatusRecord {
  success: boolean;
  code: TournamentAccessCode;
  requestId: string;
  /**
   * Null when the server gave no usable number. With `RATE_LIMITED` it is a number of at least 0,
   * since the parser rejects that code without one.
   */
  retryAfterMs: number | null;
}

interface TournamentUnlockRequest {
  gameId: string;
  password: string;
  /**
   * Made afresh when left out. A caller who passes one must pass a version 4 UUID, and gets the
   * same id back in the result.
   */
  requestId?: string;
  signal?: AbortSignal;
}

async function requestTournamentAccessGraphql(
  request: PokerGraphqlRequest,
  requireSecureTransport = false,
): Promise<JsonRecord> {
  // Checked before the request is handed on, so a password doesn't leave over a refused
  // connection. The error is thrown inside the `try` of `send`, and so goes through
  // `classifyTournamentAccessError` like the others.
  if (requireSecureTransport && !isTransportSecure()) throw new TournamentUnlockRequestError('insecureTransport');
  return pokerGraphqlRequest(request);
}

function isTransportSecure(): boolean {
  // The endpoint has to be an absolute address, or `new URL` throws and the unlock fails before
  // anything is sent.
  const { protocol } = new URL(getPokerGraphqlEndpoint());
  return protocol === 'https:' || (protocol === 'http:' && isInsecureTournamentUnlockTransportAllowed());
}

function parseTournamentAccessStatus(answer: unknown, expectedGameId: string): TournamentAccessStatusRecord {
  if (!isRecord(answer)) throw new Error('Invalid tournament access response');
  const { gameId, hasAccess, isPasswordProtected, isRegistered } = answer;
  // Without this an answer about another tournament could open or lock this one.
  if (gameId !== expectedGameId) throw new Error('Tournament access response gameId mismatch');
  // Only real booleans pass. A missing flag, null or the text 'true' makes the whole answer
  // invalid instead of counting as false.
  const isComplete =
    typeof isPasswordProtected === 'boolean' && typeof hasAccess === 'boolean' && typeof isRegistered === 'boolean';
  if (!isComplete) throw new Error('Incomplete tournament access response');
  return { gameId, isPasswordProtected, hasAccess, isRegistered };
}

export async function fetchTournamentAccessStatus(
  gameId: string,
  signal?: AbortSignal,
): Promise<TournamentAccessStatusRecord> {
  requireGameId(gameId);
  const request = {
    query: TOURNAMENT_ACCESS_STATUS_QUERY,
    variables: { gameId },
    signal,
    patienceMs: STATUS_PATIENCE_MS,
  };
  // This request holds no password, so it leaves out the demand for a secure connection that the
  // unlock makes.
  const data = await send(request);
  return orMalformed(() => parseTournamentAccessStatus(data.tournamentAccessStatus, gameId));
}

/** The one request that carries a password. It is kept nowhere, and goes out over a secure connection only. */
export async function submitTournamentUnlock({
  gameId,
  password,
  requestId = createAccessRequestId(),
  signal,
}: TournamentUnlockRequest): Promise<TournamentUnlockResult> {
  requireGameId(gameId);
  // Measured before sending, so a password of the wrong length costs no request, and the caller
  // learns which limit it broke.
  const length = validateTournamentPasswordLength(password);
  if (!length.valid) throw new TournamentPasswordValidationError(length.byteLength, length.reason);
  if (!isUuidV4(requestId)) throw new Error('Tournament unlock requestId must be a UUID');

  const variables = { input: { gameId, password, requestId } };
  const data = await send({ query: UNLOCK_TOURNAMENT_ACCESS_MUTATION, variables, signal }, true);
  return orMalformed(() => parseUnlockResult(data.unlockTournamentAccess, gameId, requestId));
}

function requireGameId(gameId: string): void {
  if (!gameId) throw new Error('Tournament gameId is required');
}

async function send(request: PokerGraphqlRequest, requireSecureTransport = false): Promise<JsonRecord> {
  try {
    // The `await` matters: if the promise were returned as it is, its rejection would get past
    // this `catch`.
    return await requestTournamentAccessGraphql(request, requireSecureTransport);
  } catch (error) {
    // An abort was asked for by the caller, who can tell it from a failure only if it keeps its
    // name.
    if (error instanceof Error && error.name === 'AbortError') throw error;
    throw new TournamentUnlockRequestError(classifyTournamentAccessError(error));
  }
}

/**
 * The particular message of a parse error is dropped here; callers see just `malformedResponse`.
 * The parser has to run inside the callback to be caught.
 */
function orMalformed<Answer>(parse: () => Answer): Answer {
  try {
    return parse();
  } catch {
    throw new TournamentUnlockRequestError('malformedResponse');
  }
}

function parseUnlockResult(answer: unknown, gameId: string, requestId: string): TournamentUnlockResult {
  // Goes first, since it also proves that the answer is a record, on which the cast below relies.
  const status = parseTournamentAccessStatus(answer, gameId);
  const { code, requestId: answeredId, retryAfterMs, success } = answer as JsonRecord;
  if (!isKnownTournamentAccessCode(code)) throw new Error('Unknown tournament access code');
  if (answeredId !== requestId) throw new Error('Tournament access response requestId mismatch');
  const isGranted = isAccessGrantedCode(code);
  // The code, `success` and `hasAccess` have to tell the same story. A granting code with
  // `hasAccess` false is thrown out, and so is a refusing code with `success` true.
  if (success !== isGranted || status.hasAccess !== isGranted) {
    throw new Error('Contradictory tournament access response');
  }
  const delayMs = toFiniteNumber(retryAfterMs);
  // A delay of -5 is an error with `RATE_LIMITED`, but becomes 0 with another code. A missing
  // delay stays null there.
  if (code === 'RATE_LIMITED' && (delayMs === null || delayMs < 0)) throw new Error('Missing retry delay');
  return { ...status, success, code, requestId, retryAfterMs: delayMs === null ? null : Math.max(0, delayMs) };
}
