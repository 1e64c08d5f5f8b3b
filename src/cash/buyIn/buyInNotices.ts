/*
 * Turns the state of the buy-in into the notices above the form. getAccessNotice covers reasons
 * that hold for any stake, getQuoteNotice why the picked stake has no terms; both return null when
 * there is nothing to say. Each chooses its severity apart from its text.
 */
import { t } from '../../i18n/textFiles';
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
  const { online, discoveryAvailable, fundingNotice } = situation.joins;
  const text = describeAccess(situation, isAvailable);
  if (text === null) return null;
  // A funding check in progress is mere information, but only while online with pools discovered;
  // otherwise it is a warning.
  const isChecking = fundingNotice === 'checking' && online && discoveryAvailable;
  return { severity: isChecking ? 'info' : 'warning', text };
}

/**
 * The first matching reason wins, so the order matters. Sign-in, connection and discovery are
 * reported even during a join, while a funding block or an unavailable stake is held back until it
 * ends.
 */
function describeAccess({ joins, isJoining, disabled }: BuyInSituation, isAvailable: boolean): string | null {
  if (!joins.authenticated) return t('Cash:access.signInToApprove');
  if (!joins.connected) return t('Cash:access.reconnect');
  if (!joins.discoveryAvailable) return t('Cash:access.waitForPools');
  if (isJoining) return null;
  if (joins.fundingBlocked) return t(CASH_FUNDING_NOTICE_MESSAGES[joins.fundingNotice ?? 'unresolved']);
  return disabled || !isAvailable ? t('Cash:stake.unavailable') : null;
}

/** Why the picked stake has no terms that could be accepted. */
export function getQuoteNotice(situation: BuyInSituation, buyIn: BuyIn): BuyInNotice | null {
  const { quote, isJoining } = situation;
  const { terms, stakes, isOwnQuote } = buyIn;
  const isPicked = stakes === null || situation.choices.stake !== null;
  if (terms || !isPicked) return null;
  // The own quote has been answered, yet no terms came of it. An "ok" status counts as well, when
  // the offer no longer fits the lobby.
  const isRefused = isOwnQuote && quote.status !== 'loading' && quote.status !== 'idle';
  const text = isJoining ? t('Cash:buyIn.joining') : describeMissingTerms(situation, buyIn, isRefused);
  return text ? { severity: isRefused ? 'warning' : 'info', text } : null;
}

function describeMissingTerms(
  { joins, quote, formId }: BuyInSituation,
  { stakeProblem, isOutdated, isAvailable }: BuyIn,
  isRefused: boolean,
): string | null {
  // Where no stake at all is left, the access notice has said so.
  if (stakeProblem) return isAvailable || isRefused ? stakeProblem : null;
  // From here on the stake itself is fine, so the cause lies with the quote: no controller,
  // outdated terms, or a selection held by another form. What remains is the quote's own status,
  // told only after an answer.
  if (!joins.quoteController) return t('Cash:buyIn.unconfirmable');
  if (isOutdated) return t('Cash:stake.changedTerms');
  if (quote.selectionId && quote.selectionId !== formId) return t('Cash:buyIn.otherSelection');
  return isRefused ? describeQuoteStatus(quote) : null;
}
