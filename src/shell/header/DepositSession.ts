import { pokerGraphqlRequest } from '../../core/connection/pokerGraphqlRequest';

/** One visit to the operator's cashier page. */
export interface DepositSession {
  cashierSessionId: string;
  cashierUrl: string;
}

export interface DepositSessionInput {
  language: string;
  /** Where the cashier sends the player when it is done. */
  returnUrl?: string;
}

const CREATE_DEPOSIT_SESSION = `
  mutation CreateDepositSession($input: CreateDepositSessionInput) {
    createDepositSession(input: $input) {
      cashierSessionId
      cashierUrl
      html
      expiresAt
      ttlSeconds
    }
  }`;

export async function createDepositSession(input: DepositSessionInput, signal: AbortSignal): Promise<DepositSession> {
  const data = await pokerGraphqlRequest<{ createDepositSession: DepositSession }>({
    query: CREATE_DEPOSIT_SESSION,
    variables: { input },
    signal,
  });
  return data.createDepositSession;
}
