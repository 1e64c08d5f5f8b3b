/*
 * Reads and changes an account's debug card access over GraphQL. Requests go through one function
 * that lets cancellations pass and turns other failures into a single error type with a kind;
 * changes take a step before it that adds the time limit. The field picked from the answer is then
 * checked and frozen before a caller gets it.
 */
import {
  pokerGraphqlRequest,
  PokerGraphqlRequestError,
  type PokerGraphqlErrorKind,
  type PokerGraphqlRequest,
} from '../../core/connection/pokerGraphqlRequest';
import { isRecord, toList, toRecord } from '../../protocol/values';

const STATUS_QUERY = `
  query DebugCardAccessStatus {
    debugCardAccessStatus { eligible enabled }
  }
`;

const ENABLE_MUTATION = `
  mutation EnableDebugCardAccess($password: String!) {
    enableDebugCardAccess(password: $password) { eligible enabled }
  }
`;

/**
 * Exported because the request sent on exit posts this mutation itself, without the time limit and
 * error handling here.
 */
export const DISABLE_MUTATION = `
  mutation DisableDebugCardAccess {
    disableDebugCardAccess { eligible enabled }
  }
`;

/**
 * Must stay in upper case: isDenial raises the received code to upper case before comparing.
 */
const DENIED_CODE = 'DEBUG_CARD_ACCESS_DENIED';
/** Changes wait for each other: one that a hanging server never answers must not hold up the next player's. */
const CHANGE_TIME_LIMIT_MS = 15_000;

/** What the server says of an account. */
export interface DebugCardAccessStatus {
  /** It may ask for the debug cards. */
  readonly eligible: boolean;
  /** It gets them now. */
  readonly enabled: boolean;
}

export type DebugCardAccessErrorKind = 'denied' | PokerGraphqlErrorKind;

export class DebugCardAccessRequestError extends Error {
  override readonly name = 'DebugCardAccessRequestError';
  readonly kind: DebugCardAccessErrorKind;

  constructor(kind: DebugCardAccessErrorKind) {
    // Kinds other than denied share one message, so callers that need to tell them apart must look
    // at kind.
    super(kind === 'denied' ? 'Debug card access was denied.' : 'Debug card access could not be updated.');
    this.kind = kind;
  }
}

export async function fetchDebugCardAccessStatus({ signal }: { signal?: AbortSignal }): Promise<DebugCardAccessStatus> {
  const { debugCardAccessStatus } = await ask({ query: STATUS_QUERY, signal });
  return parseDebugCardAccessStatus(debugCardAccessStatus);
}

/** The password goes out as it was typed. */
export async function requestDebugCardAccessEnable({ password }: { password: string }): Promise<DebugCardAccessStatus> {
  const { enableDebugCardAccess } = await change({ query: ENABLE_MUTATION, variables: { password } });
  return parseDebugCardAccessStatus(enableDebugCardAccess);
}

export async function requestDebugCardAccessDisable(): Promise<DebugCardAccessStatus> {
  const { disableDebugCardAccess } = await change({ query: DISABLE_MUTATION });
  return parseDebugCardAccessStatus(disableDebugCardAccess);
}

/**
 * Both flags must be real booleans: { eligible: true } alone throws malformedResponse instead of
 * passing for switched off.
 */
export function parseDebugCardAccessStatus(value: unknown): DebugCardAccessStatus {
  const { eligible, enabled } = toRecord(value);
  if (typeof eligible !== 'boolean' || typeof enabled !== 'boolean') {
    throw new DebugCardAccessRequestError('malformedResponse');
  }
  return Object.freeze({ eligible, enabled });
}

function change(request: PokerGraphqlRequest) {
  // The signal comes after the spread and so replaces one in the request. The time starts to run
  // with this call.
  return ask({ ...request, signal: AbortSignal.timeout(CHANGE_TIME_LIMIT_MS) });
}

async function ask(request: PokerGraphqlRequest) {
  try {
    // Without await a rejection would leave the function past the catch, unconverted.
    return await pokerGraphqlRequest(request);
  } catch (error) {
    // Running out of time raises a TimeoutError, not an AbortError, so an expired change is
    // converted below like other failures.
    if (error instanceof Error && error.name === 'AbortError') throw error;
    throw new DebugCardAccessRequestError(getErrorKind(error));
  }
}

function getErrorKind(error: unknown): DebugCardAccessErrorKind {
  if (!(error instanceof PokerGraphqlRequestError)) return 'serverResponse';
  // One denial anywhere in the list outranks the kind the error came with.
  return toList(error.errors).some(isDenial) ? 'denied' : error.kind;
}

function isDenial(error: unknown): boolean {
  const { extensions } = toRecord(error);
  // The type is checked first because a code such as 5 has no toUpperCase.
  return isRecord(extensions) && typeof extensions.code === 'string' && extensions.code.toUpperCase() === DENIED_CODE;
}
