import { t } from '../../i18n/textFiles';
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

/** The keys of the texts. */
export const QUOTE_REASON_MESSAGES = {
  poolNotFound: 'Cash:quote.poolNotFound',
  poolDisabled: 'Cash:quote.poolDisabled',
  accessDenied: 'Cash:quote.accessDenied',
  alreadyOwned: 'Cash:quote.alreadyOwned',
  cashRecoveryRequired: 'Cash:quote.cashRecoveryRequired',
  ratholePayoutPending: 'Cash:quote.ratholePayoutPending',
  poolRecoveryRequired: 'Cash:quote.poolRecoveryRequired',
  serverStopping: 'Cash:quote.serverStopping',
  poolUnavailable: 'Cash:quote.poolUnavailable',
  configurationChanged: 'Cash:quote.configurationChanged',
  cashRecoveryUnavailable: 'Cash:quote.cashRecoveryUnavailable',
  ratholeUnavailable: 'Cash:quote.ratholeUnavailable',
  quoteUnavailable: 'Cash:quote.quoteUnavailable',
  invalidRequest: 'Cash:quote.invalidRequest',
  quoteBusy: 'Cash:quote.waitAMoment',
  rateLimited: 'Cash:quote.waitAMoment',
  invalidResponse: 'Cash:quote.invalidResponse',
  disconnected: 'Cash:quote.disconnected',
  timeout: 'Cash:quote.timeout',
  sendFailed: 'Cash:quote.sendFailed',
};

export function describeQuoteStatus(quote: { status: string; reason?: string | null }): string {
  if (quote.status === 'loading') return t('Cash:quote.loading');
  if (quote.status === 'ok' || quote.status === 'idle') return '';
  return t(findByName(QUOTE_REASON_MESSAGES, quote.reason) ?? QUOTE_REASON_MESSAGES.quoteUnavailable);
}
