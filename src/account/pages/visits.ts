/*
 * Opens visits to the operator's pages, with one function for each kind of page. Each hands its
 * type name, its own fields and the caller's input to createSession, which builds the mutation,
 * sends it and picks the visit out of the answer. The signal goes along with the request, so that
 * the caller can give it up.
 */
import { pokerGraphqlRequest } from '../../core/connection/pokerGraphqlRequest';
import { toRecord } from '../../protocol/values';
import type { VisitEnd } from './operatorPage';

/** One visit to one of the operator's pages, for which the server gives an address. */

export interface DepositSession extends VisitEnd {
  cashierSessionId: string;
  cashierUrl: string;
  html?: string | null;
}

export interface WheelSession extends VisitEnd {
  wheelSessionId: string;
  wheelUrl: string;
}

export interface ChatSession extends VisitEnd {
  chatSessionId: string;
  chatUrl: string;
}

export interface AccountSession extends VisitEnd {
  accountSessionId: string;
  accountUrl: string;
}

export interface DepositSessionInput {
  language: string;
  /** Where the cashier sends the player when it is done. */
  returnUrl?: string;
}

export interface PageSessionInput {
  lang?: string;
}

export interface ChatSessionInput extends PageSessionInput {
  displayMode?: 'embedded' | 'detached';
}

type CreateSession<Session, Input> = (input: Input, signal: AbortSignal) => Promise<Session>;

export const createDepositSession: CreateSession<DepositSession, DepositSessionInput> = (input, signal) =>
  createSession('DepositSession', 'cashierSessionId cashierUrl html', input, signal);

export const createWheelSession: CreateSession<WheelSession, PageSessionInput> = (input, signal) =>
  createSession('WheelSession', 'wheelSessionId wheelUrl', input, signal);

export const createChatSession: CreateSession<ChatSession, ChatSessionInput> = (input, signal) =>
  createSession('ChatSession', 'chatSessionId chatUrl', input, signal);

export const createAccountSession: CreateSession<AccountSession, PageSessionInput> = (input, signal) =>
  createSession('AccountSession', 'accountSessionId accountUrl', input, signal);

/**
 * From 'WheelSession' come the mutation CreateWheelSession, the field createWheelSession and the
 * input type CreateWheelSessionInput, so the name has to fit the server's schema in all three. The
 * list of fields has to agree with the interface that the caller promises, since the cast at the
 * end checks nothing at runtime.
 */
async function createSession<Session>(
  name: string,
  fields: string,
  input: object,
  signal: AbortSignal,
): Promise<Session> {
  const query = `
    mutation Create${name}($input: Create${name}Input) {
      create${name}(input: $input) { ${fields} expiresAt ttlSeconds }
    }`;
  const data = await pokerGraphqlRequest({ query, variables: { input }, signal });
  // Without an address each page says so itself.
  return toRecord(data[`create${name}`]) as Session;
}
