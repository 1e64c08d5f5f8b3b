import { findByName } from '../../protocol/values';

/** What the server may answer to a question for a pool's entry terms, and what the player reads then. */

export const QUOTE_REASONS_BY_STATUS = {
  ok: [],
  blocked: [
    'poolNotFound',
    'poolDisabled',
    'accessDenied',
    'alreadyOwned',
    'cashRecoveryRequired',
    'ratholePayoutPending',
    'poolRecoveryRequired',
  ],
  unavailable: [
    'serverStopping',
    'poolUnavailable',
    'configurationChanged',
    'cashRecoveryUnavailable',
    'ratholeUnavailable',
    'quoteUnavailable',
  ],
  invalidRequest: ['invalidRequest'],
  busy: ['quoteBusy', 'rateLimited'],
} as const;

export const QUOTE_REASON_MESSAGES = {
  poolNotFound: 'This pool is no longer available.',
  poolDisabled: 'This pool is currently disabled.',
  accessDenied: 'Your account cannot enter this pool.',
  alreadyOwned: 'You’re already in this pool.',
  cashRecoveryRequired: 'Cash funding needs confirmation before another buy-in.',
  ratholePayoutPending:
    'A previous cash-out is still unresolved. Entry remains blocked until the server confirms it.',
  poolRecoveryRequired: 'This pool participation needs server recovery before another buy-in.',
  serverStopping: 'The server is stopping. Current entry terms are unavailable.',
  poolUnavailable: 'This pool is temporarily unavailable.',
  configurationChanged:
    'This pool changed while its entry terms were checked. Please select the stake again.',
  cashRecoveryUnavailable: 'The server could not verify cash recovery. No buy-in can be approved yet.',
  ratholeUnavailable: 'The server could not verify the current re-entry requirement.',
  quoteUnavailable: 'Current entry terms are unavailable. No buy-in has been submitted.',
  invalidRequest: 'The server could not accept this entry-terms request.',
  quoteBusy: 'Please wait a moment, then select your buy-in again.',
  rateLimited: 'Please wait a moment, then select your buy-in again.',
  invalidResponse:
    'The server returned entry terms that could not be verified. No buy-in has been submitted.',
  disconnected: 'Connect and sign in to check current entry terms.',
  timeout: 'The server did not return current entry terms. No buy-in has been submitted.',
  sendFailed: 'Current entry terms could not be requested. No buy-in has been submitted.',
};

export function describeQuoteStatus(quote: { status: string; reason?: string | null }): string {
  if (quote.status === 'loading') return 'Checking current entry terms…';
  if (quote.status === 'ok' || quote.status === 'idle') return '';
  return findByName(QUOTE_REASON_MESSAGES, quote.reason) ?? QUOTE_REASON_MESSAGES.quoteUnavailable;
}
