import type { Severity } from '../../ui/StatusBox';
import { CASH_FUNDING_NOTICE_MESSAGES } from '../vocabulary/fundingNotice';
import { describeQuoteStatus } from '../vocabulary/quoteTexts';
import type { BuyIn, BuyInSituation } from './describeBuyIn';

export interface BuyInNotice {
  severity: Severity;
  text: string;
}

/** Why nobody can buy in now, whatever the stake. */
export function getAccessNotice(situation: BuyInSituation, { isAvailable }: BuyIn): BuyInNotice | null {
  const { authenticated, connected, discoveryAvailable, fundingNotice } = situation.joins;
  const text = describeAccess(situation, isAvailable);
  if (text === null) return null;
  const isChecking = fundingNotice === 'checking' && authenticated && connected && discoveryAvailable;
  return { severity: isChecking ? 'info' : 'warning', text };
}

function describeAccess({ joins, isJoining, disabled }: BuyInSituation, isAvailable: boolean): string | null {
  if (!joins.authenticated) return 'Sign in before approving a buy-in.';
  if (!joins.connected) return 'Reconnect before joining a pool.';
  if (!joins.discoveryAvailable) return 'Return to the cash lobby and wait for live pool discovery.';
  if (isJoining) return null;
  if (joins.fundingBlocked) return CASH_FUNDING_NOTICE_MESSAGES[joins.fundingNotice ?? 'unresolved'];
  return disabled || !isAvailable ? 'This stake is currently unavailable.' : null;
}

/** Why the picked stake has no terms that could be accepted. */
export function getQuoteNotice(situation: BuyInSituation, buyIn: BuyIn): BuyInNotice | null {
  const { quote, isJoining } = situation;
  const { terms, stakes, isOwnQuote } = buyIn;
  const isPicked = stakes === null || situation.choices.stake !== null;
  if (terms || !isPicked) return null;
  const isRefused = isOwnQuote && quote.status !== 'loading' && quote.status !== 'idle';
  const text = isJoining ? 'Joining your pool…' : describeMissingTerms(situation, buyIn, isRefused);
  return text ? { severity: isRefused ? 'warning' : 'info', text } : null;
}

function describeMissingTerms(
  { joins, quote, formId }: BuyInSituation,
  { stakeProblem, isOutdated, isAvailable }: BuyIn,
  isRefused: boolean,
): string | null {
  // Where no stake at all is left, the access notice has said so.
  if (stakeProblem) return isAvailable || isRefused ? stakeProblem : null;
  if (!joins.quoteController) return 'Current buy-in confirmation is unavailable. No buy-in will be submitted.';
  if (isOutdated) return 'This stake changed. Select it again to check current terms.';
  if (quote.selectionId && quote.selectionId !== formId) {
    return 'Another Quick Join selection is open. Return to this stake when you’re ready.';
  }
  return isRefused ? describeQuoteStatus(quote) : null;
}
