import { describe, expect, it } from 'vitest';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { PoolTable } from '../../core/rooms/quickJoinPool';
import { FakeTimers } from '../../core/testing/FakeTimers';
import { CashQuickJoinQuoteController, type QuickJoinQuoteQuery } from './CashQuickJoinQuoteController';
import { parseQuickJoinQuoteResult } from './parseQuickJoinQuoteResult';

const DAY_MS = 86_400_000;

const terms = {
  normalMinBuyIn: 20,
  normalMaxBuyIn: 200,
  minBuyIn: 20,
  maxBuyIn: 200,
  currency: 'USD',
  currencyPrecision: 2,
  amountStep: 0.01,
  ratholeProtected: false,
};
const protectedTerms = {
  ...terms,
  minBuyIn: 50,
  ratholeProtected: true,
  requiredBuyIn: 50,
  normalBuyinResetAt: '2030-01-01T10:00:00.000Z',
};
const highTerms = { ...protectedTerms, minBuyIn: 250, maxBuyIn: 250, requiredBuyIn: 250 };
const table: PoolTable = {
  type: 'texas',
  seatingMode: 'pool',
  quickJoinGroupId: 'g1',
  quickJoinEnabled: true,
  currency: 'USD',
  currencyType: 'fiat',
  currencyPrecision: 2,
  minBuyIn: 20,
  maxBuyIn: 200,
};
const offer: QuickJoinParticipation = {
  requestId: 'r1',
  quickJoinGroupId: 'g1',
  status: 'failed',
  reason: 'ratholeBuyInRequired',
  requiredBuyIn: 50,
  currency: 'USD',
  normalBuyinResetAt: '2030-01-01T10:00:00Z',
};

function createAnswer(query: QuickJoinQuoteQuery, changes: Record<string, unknown> = {}): Record<string, unknown> {
  return {
    version: 1,
    serverBootId: 'b1',
    ...query,
    quotedAt: '2026-01-01T10:00:00.000Z',
    ...(changes.status ? {} : { status: 'ok', terms }),
    ...changes,
  };
}

class Page {
  readonly timers = new FakeTimers(Date.parse('2026-01-01T10:00:00Z'));
  readonly sent: (QuickJoinQuoteQuery & { at: number })[] = [];
  isLinkReady = true;
  private readonly start = this.timers.now();
  readonly quotes = new CashQuickJoinQuoteController({
    timers: this.timers,
    send: (query) => {
      if (this.isLinkReady) this.sent.push({ ...query, at: this.timers.now() - this.start });
      return this.isLinkReady;
    },
    createQueryId: () => `quote:${this.sent.length + 1}`,
  });

  signIn(): this {
    this.quotes.setSession('u1', 'socket1');
    return this;
  }

  answer(changes: Record<string, unknown> = {}): boolean {
    const { queryId, quickJoinGroupId } = this.sent.at(-1)!;
    return this.quotes.handleResult(createAnswer({ queryId, quickJoinGroupId }, changes));
  }

  get status(): string {
    const { status, reason } = this.quotes.getState();
    return reason ? `${status} ${reason}` : status;
  }

  approves(amount: number, changes: PoolTable = {}): boolean {
    const { queryId = '' } = this.quotes.getState();
    return this.quotes.getApproval({ ...table, ...changes }, queryId, amount) !== null;
  }
}

describe('what the server may answer', () => {
  const read = (changes: Record<string, unknown>): unknown =>
    parseQuickJoinQuoteResult(createAnswer({ queryId: 'q', quickJoinGroupId: 'g1' }, changes));

  it.each([
    ['normal terms', {}],
    ['a raised buy-in', { terms: protectedTerms }],
    ['a raised buy-in above the maximum', { terms: highTerms }],
    ['a refusal', { status: 'blocked', reason: 'alreadyOwned' }],
    ['busy', { status: 'busy', reason: 'rateLimited', retryAfterMs: 1000 }],
    ['a request that it could not read', { status: 'invalidRequest', reason: 'invalidRequest', queryId: null }],
  ])('%s', (_name, changes) => expect(read(changes)).not.toBeNull());

  it.each([
    ['a reason beside terms, even null', { reason: null }],
    ['terms beside a refusal', { status: 'blocked', reason: 'alreadyOwned', terms }],
    ['a retry that is no second', { status: 'busy', reason: 'rateLimited', retryAfterMs: 2000 }],
    ['a retry of a refusal', { status: 'blocked', reason: 'alreadyOwned', retryAfterMs: 1000 }],
    ['a reason of another status', { status: 'unavailable', reason: 'alreadyOwned' }],
    ['no query id', { queryId: null }],
    ['a time without milliseconds', { quotedAt: '2026-01-01T10:00:00Z' }],
    ['parts of a cent', { terms: { ...terms, normalMinBuyIn: 20.005, minBuyIn: 20.005 } }],
    ['a protection that raises nothing', { terms: { ...protectedTerms, minBuyIn: 20, requiredBuyIn: 20 } }],
    ['a required amount without protection', { terms: { ...terms, requiredBuyIn: 20 } }],
    ['a maximum below the minimum', { terms: { ...protectedTerms, minBuyIn: 250, requiredBuyIn: 250 } }],
  ])('not %s', (_name, changes) => expect(read(changes)).toBeNull());

  it('is kept without unknown fields, and can’t be changed', () => {
    const result = parseQuickJoinQuoteResult(createAnswer({ queryId: 'q', quickJoinGroupId: 'g1' }, { balance: 5 }))!;
    expect(result).not.toHaveProperty('balance');
    expect(Object.isFrozen(result) && Object.isFrozen(result.terms)).toBe(true);
  });
});

describe('asking', () => {
  it('keeps a second between two questions and takes no answer to an earlier one', () => {
    const page = new Page().signIn();
    page.quotes.select('g1', 'texas', 'form');
    page.quotes.select('g1', 'texas', 'form');
    page.timers.advance(300);
    page.quotes.select('g2', 'texas', 'form');
    expect(page.answer()).toBe(false);
    page.timers.advance(5_000);
    expect(page.sent.map(({ quickJoinGroupId, at }) => [quickJoinGroupId, at])).toEqual([
      ['g1', 0],
      ['g2', 1_000],
    ]);
    expect(page.answer({ quickJoinGroupId: 'g1' })).toBe(false);
    expect(page.answer()).toBe(true);
    expect(page.answer()).toBe(false);
  });

  it('asks a busy server twice more', () => {
    const page = new Page().signIn();
    page.quotes.select('g1', 'texas', 'form');
    for (let round = 0; round < 3; round += 1) {
      page.answer({ status: 'busy', reason: 'quoteBusy', retryAfterMs: 1000 });
      page.timers.advance(1_000);
    }
    expect(page.sent).toHaveLength(3);
    expect(page.status).toBe('busy quoteBusy');
  });

  it('says why there are no terms', () => {
    const page = new Page();
    page.quotes.select('g1', 'texas', 'form');
    expect(page.status).toBe('unavailable disconnected');

    page.isLinkReady = false;
    page.signIn();
    expect(page.status).toBe('unavailable sendFailed');

    page.isLinkReady = true;
    page.quotes.refresh();
    page.timers.advance(1_000);
    expect(page.status).toBe('loading');
    page.timers.advance(8_000);
    expect(page.status).toBe('unavailable timeout');
    expect(page.answer()).toBe(false);

    page.quotes.refresh('form');
    expect(page.answer({ reason: null })).toBe(false);
    expect(page.status).toBe('unavailable invalidResponse');

    page.quotes.select('g1', 'omaha', 'form');
    expect(page.status).toBe('invalidRequest invalidRequest');
  });

  it('refuses a range of amounts for all-in-or-fold, but not a raised amount', () => {
    const page = new Page().signIn();
    const raised = { minBuyIn: 12, maxBuyIn: 12, requiredBuyIn: 12 };
    const fixed = { ...protectedTerms, normalMinBuyIn: 5, normalMaxBuyIn: 5, ...raised };
    page.quotes.select('g1', 'aof', 'form');
    page.answer({ terms: fixed });
    expect(page.status).toBe('ok');
    page.quotes.refresh();
    page.timers.advance(1_000);
    page.answer({ terms: { ...fixed, normalMaxBuyIn: 10 } });
    expect(page.status).toBe('unavailable invalidResponse');
  });

  it('asks again when a raised buy-in runs out, also in forty days', () => {
    const page = new Page().signIn();
    const resetAt = new Date(page.timers.now() + 40 * DAY_MS).toISOString();
    page.quotes.select('g1', 'texas', 'form');
    page.answer({ terms: { ...protectedTerms, normalBuyinResetAt: resetAt } });
    page.timers.advance(24 * DAY_MS);
    expect(page.sent).toHaveLength(1);
    page.timers.advance(DAY_MS);
    expect(page.sent).toHaveLength(2);
  });

  it('asks again once for a stay that has ended, and not while a quick join is under way', () => {
    const page = new Page().signIn();
    page.quotes.select('g1', 'texas', 'form');
    page.answer();
    expect(page.quotes.observeParticipationEnded('r1', 'g2')).toBe(false);
    expect(page.quotes.observeParticipationEnded('r1', 'g1')).toBe(true);
    expect(page.quotes.observeParticipationEnded('r1', 'g1')).toBe(false);
    page.quotes.suspendSelection('form');
    page.timers.advance(5_000);
    expect(page.status).toBe('idle admissionPending');
    expect(page.sent).toHaveLength(1);
  });

  it('stops where a listener has chosen another stake', () => {
    const page = new Page().signIn();
    page.quotes.subscribe(() => {
      if (page.quotes.getState().quickJoinGroupId === 'g1') page.quotes.select('g2', 'texas', 'form');
    });
    page.quotes.select('g1', 'texas', 'form');
    expect(page.sent.map(({ quickJoinGroupId }) => quickJoinGroupId)).toEqual(['g2']);
  });
});

describe('an approval', () => {
  function open(changes = {}): Page {
    const page = new Page().signIn();
    page.quotes.select('g1', 'texas', 'form');
    page.answer(changes);
    return page;
  }

  it('holds for whole cents within the terms', () => {
    const page = open({ terms: protectedTerms });
    const amounts = [50, 200, 123.45, 49.99, 200.01, 60.005, Number.NaN];
    expect(amounts.filter((amount) => page.approves(amount))).toEqual([50, 200, 123.45]);
  });

  it.each<[string, PoolTable]>([
    ['other limits', { maxBuyIn: 250 }],
    ['another pool', { quickJoinGroupId: 'g2' }],
    ['another game', { type: 'aof' }],
    ['a closed pool', { quickJoinEnabled: false }],
    ['another currency', { currency: 'usd' }],
    ['a tournament', { tournamentId: 't' }],
  ])('ends with %s in the lobby', (_name, changes) => {
    expect(open().approves(50, changes)).toBe(false);
  });

  it.each<[string, (page: Page) => void]>([
    ['another link', (page) => page.quotes.setSession('u1', 'socket2')],
    ['a quick join', (page) => page.quotes.suspendSelection('form')],
    ['the end of the page', (page) => page.quotes.dispose()],
  ])('ends with %s', (_name, change) => {
    const page = open();
    const { queryId } = page.quotes.getState();
    change(page);
    expect(page.quotes.getApproval(table, queryId!, 50)).toBeNull();
  });
});

describe('an offer to come back', () => {
  it('is retired by normal terms, once for each quote, until the next session', () => {
    const page = new Page().signIn();
    const isSuperseded = (): boolean => page.quotes.isReentryOfferSuperseded(offer);
    const supersede = (): boolean => page.quotes.supersedeReentryOffer(table, page.quotes.getState().queryId!, offer);
    page.quotes.select('g1', 'texas', 'form');
    page.answer({ terms: protectedTerms });
    expect([supersede(), isSuperseded()]).toEqual([false, false]);

    page.quotes.refresh();
    page.timers.advance(1_000);
    page.answer();
    const version = page.quotes.getReentryPresentationVersion();
    expect([supersede(), supersede(), isSuperseded()]).toEqual([true, false, true]);
    expect(page.quotes.getReentryPresentationVersion()).toBeGreaterThan(version);
    expect(page.quotes.isReentryOfferSuperseded({ ...offer, requiredBuyIn: 80 })).toBe(false);

    page.quotes.setSession('u1', 'socket2');
    expect(isSuperseded()).toBe(false);
  });
});
