/*
 * Drives the recovery controller through a simulated browser page with its own clock, storage and
 * link. A test signs in, answers the latest query that the page has sent and lets time pass in
 * beats, then checks the state, the next query or the journal text. Reloads and second windows are
 * played by further pages that share or copy the storage of the first. The groups cover when
 * funding opens, how records may change, the life of a hand-bought seat and a journal that can't
 * be read or written.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { CashRecoveryQuery, CashRecoveryRecord, CashRecoverySnapshot } from '../../protocol/cashRecovery';
import { CashRecoveryController } from './CashRecoveryController';
import { answer, createExit, createRecord, participationOf } from '../testing/recoveryFixtures';

/**
 * The journal's name, the percent-encoded scope and the account id, joined by dots. It must fit
 * the defaults of signIn, or the tests would read and plant text in the wrong place.
 */
const KEY = 'cashRecovery.v1.ws%3A%2F%2Fserver%2Fpoker.u1';
const seat = { roomId: 't1', seatIndex: 2, buyInAmount: 50, currency: 'USD' };

/** One page of the browser: a store, the storage it shares with other pages, and what it has asked. */
class Page {
  /**
   * Milliseconds, moved by pass alone, so that timeouts and pauses don't depend on real time.
   */
  now = 1_000_000;
  sent: CashRecoveryQuery[] = [];
  knownParticipationIds: string[] = [];
  isStorageFull = false;
  /**
   * Makes send throw before the query is noted, so a failed query doesn't appear in sent.
   */
  isLinkBroken = false;
  private ids = 0;
  readonly store: CashRecoveryController;

  /**
   * Passing the map of another page shares its storage, as a reload does; passing a copy gives a
   * separate window that starts with the same text. The name keeps request ids of different pages
   * apart: 'page-request-1' and 'next-request-1'.
   */
  constructor(
    readonly stored: Map<string, string> = new Map<string, string>(),
    name = 'page',
  ) {
    this.store = new CashRecoveryController({
      storage: {
        getItem: (key) => stored.get(key) ?? null,
        setItem: (key, text) => {
          if (this.isStorageFull) throw new Error('full');
          stored.set(key, text);
        },
      },
      send: (query) => {
        if (this.isLinkBroken) throw new Error('closed');
        this.sent.push(query);
      },
      getKnownRequestIds: () => [],
      getKnownParticipationIds: () => this.knownParticipationIds,
      onRecords: () => {},
      onSnapshot: () => {},
      onSeatRefused: () => {},
      onChange: () => {},
      createRequestId: () => `${name}-request-${(this.ids += 1)}`,
      createQueryId: () => 'query',
      now: () => this.now,
      serverClock: Date,
    });
  }

  get lastQuery(): CashRecoveryQuery | undefined {
    return this.sent.at(-1);
  }

  get isBlocked(): boolean {
    return this.store.getState().fundingBlocked;
  }

  signIn(accountId = 'u1'): this {
    this.store.authenticate(accountId, 'ws://server/poker');
    return this;
  }

  /**
   * Answers the latest query and tells whether the store accepted the snapshot. With no arguments
   * it is an answer without records.
   */
  reply(records: CashRecoveryRecord[] = [], changes: Partial<CashRecoverySnapshot> = {}): boolean {
    return this.store.handleSnapshot(answer(this.lastQuery, records, changes));
  }

  /** Signs in to an account of which the server holds nothing open. */
  open(): this {
    this.signIn().reply();
    return this;
  }

  /** Lets the heart beat every second until something is asked; answers how long that took. */
  waitForQuery(limitSeconds = 120): number {
    // Counts from the queries sent before the call, so one that went out earlier is not noticed.
    // At the limit it stops and answers the limit itself: a result of 120 means that nothing was
    // asked in the first 119 seconds.
    const start = this.now;
    const before = this.sent.length;
    while (this.sent.length === before && this.now - start < limitSeconds * 1000) {
      this.pass(1);
    }
    return (this.now - start) / 1000;
  }

  /**
   * One beat however long the time: pass(60) moves the clock by a minute but ticks once. The clock
   * moves first, so both calls see the new time.
   */
  pass(seconds: number): void {
    this.now += seconds * 1000;
    this.store.resumeDiscovery();
    this.store.tick();
  }

  /** A server that answers every question at once, for so long. */
  serve(seconds: number, respond: (query: CashRecoveryQuery) => CashRecoveryRecord[]): void {
    for (let second = 0; second < seconds; second += 1) {
      this.pass(1);
      let answered: CashRecoveryQuery | undefined;
      // A reply may lead to another query at once, which is answered within the same second. The
      // loop ends when the latest query is the very object just answered. As answered starts empty
      // each second, the last query gets its answer again even if nothing new was asked.
      while (this.lastQuery && this.lastQuery !== answered) {
        answered = this.lastQuery;
        this.reply(respond(answered));
      }
    }
  }

  readJournal(): { manualAdmissions: { requestId: string; status: string }[] } {
    // Reads the text of account u1, whoever is signed in; with nothing stored it gives an empty
    // list of admissions.
    return JSON.parse(this.stored.get(KEY) ?? '{"manualAdmissions":[]}');
  }
}

const refusal = { status: 'busy', complete: false } as const;

describe('funding', () => {
  it('opens once the server has listed every open outcome, page by page', () => {
    const page = new Page().signIn();
    // A query with nothing but its id asks for the whole list. The store extends the 'query' that
    // createQueryId gives, which keeps ids apart although the page returns the same text each
    // time.
    expect(page.lastQuery).toEqual({ queryId: 'query.1.1' });
    expect(page.isBlocked).toBe(true);

    const cursor = participationOf('c');
    page.reply([createRecord()], { complete: false, nextCursor: cursor });
    expect(page.store.getState().discoveryComplete).toBe(false);
    page.waitForQuery();
    expect(page.lastQuery).toMatchObject({ cursor });
    // The last part is empty, yet record-1 is not held to be missing: it came with the first part,
    // and both count as one list.
    page.reply();
    expect(page.store.getState().reconciliationRecordIds).toEqual([]);
    expect(page.isBlocked).toBe(false);
  });

  it('stays closed without an account, and closes with the link', () => {
    expect(new Page().signIn('').isBlocked).toBe(true);
    const page = new Page().open();
    page.store.disconnect();
    expect(page.isBlocked).toBe(true);
  });

  it('is not opened by an answer to another account, run, query or socket', () => {
    const page = new Page().signIn();
    // Kept to be delivered twice: once after the link is gone and once after a new sign-in. Both
    // must be refused, since it answers a query of the earlier run.
    const old = answer(page.lastQuery);
    page.store.disconnect();
    expect(page.store.handleSnapshot(old)).toBe(false);
    page.signIn();
    expect(page.store.handleSnapshot(old)).toBe(false);
    // Generation 3 follows a sign-in, a disconnect and another sign-in. With u2 the answer is
    // refused; the same answer with u1 passes, so the account alone makes the difference.
    const run = { accountId: 'u2', scope: 'ws://server/poker', generation: 3 };
    expect(page.store.handleSnapshot(answer(page.lastQuery), run)).toBe(false);
    expect(page.isBlocked).toBe(true);
    expect(page.store.handleSnapshot(answer(page.lastQuery), { ...run, accountId: 'u1' })).toBe(true);
    expect(page.isBlocked).toBe(false);
  });

  it('opens by itself when an answer got lost or the server was busy, however long it took', () => {
    const page = new Page().signIn();
    // Even attempts are left without an answer and odd ones are refused as busy, so both kinds of
    // failure alternate for twelve minutes of page time.
    for (let attempt = 0; attempt < 12; attempt += 1) {
      page.pass(60);
      if (attempt % 2) page.reply([], refusal);
    }
    expect(page.store.getState().error).toMatch(/^cashRecovery(Busy|Timeout)$/);
    page.pass(60);
    page.reply();
    expect(page.isBlocked).toBe(false);
  });

  it('keeps a contradiction about money, whatever passes in front of it', () => {
    const page = new Page().signIn();
    page.reply([createRecord()]);
    page.store.requestExact({ requestId: 'request-1' });
    // The higher revision would allow a change of state, but the amount of a purchase is fixed, so
    // 49 is a contradiction and not an update.
    page.reply([createRecord({ revision: 2, amount: 49 })]);
    expect(page.store.getState().error).toBe('cashRecoveryImmutableConflict');

    page.store.requestExact({ requestId: 'request-2' });
    // Neither a busy answer nor a later ordinary one may replace or clear the conflict; otherwise
    // funding would open on disputed money.
    page.reply([], refusal);
    expect(page.store.getState().error).toBe('cashRecoveryImmutableConflict');
    page.waitForQuery();
    page.reply();
    expect(page.store.getState().error).toBe('cashRecoveryImmutableConflict');
    expect(page.isBlocked).toBe(true);
  });

  it('closes again while a record that was active is missing from a complete list', () => {
    const page = new Page().signIn();
    page.reply([createRecord()]);
    page.store.disconnect();
    // The complete list no longer names the record that was active before the break. Its outcome
    // is therefore awaited by record id, and funding stays closed until the exit arrives.
    page.signIn().reply();
    expect(page.store.getState().reconciliationRecordIds).toEqual(['record-1']);
    expect(page.isBlocked).toBe(true);

    page.waitForQuery();
    expect(page.lastQuery).toMatchObject({ requestId: 'request-1' });
    page.reply([createExit()]);
    expect(page.isBlocked).toBe(false);
  });

  it('asks for everything again when the server has restarted', () => {
    const page = new Page().open();
    page.store.requestExact({ requestId: 'request-1' });
    // The new boot id makes the list completed under the earlier run worthless, even though it
    // arrives with an answer about a single request. The following query has no request id or
    // cursor: the listing starts over. The second answer keeps 'b2', so it is no further restart.
    page.reply([createRecord()], { serverBootId: 'b2' });
    expect(page.isBlocked).toBe(true);
    page.waitForQuery();
    expect(page.lastQuery).toEqual({ queryId: expect.any(String) });
    page.reply([createRecord()], { serverBootId: 'b2' });
    expect(page.isBlocked).toBe(false);
  });
});

describe('records', () => {
  // Each row changes the second answer to a record that is already held and names the expected
  // error; undefined means that the answer is accepted.
  it.each<[string, Partial<CashRecoveryRecord>, string | undefined]>([
    ['may leave fields out when they are repeated', {}, undefined],
    ['may not add a field to the same revision', { operationId: 'new' }, 'cashRecoveryRevisionConflict'],
    ['may not move to another table', { revision: 2, roomId: 't2' }, 'cashRecoveryImmutableConflict'],
    ['may not share a request', { recordId: 'record-2' }, 'cashRecoveryIdentityConflict'],
    ['may be older than the held one', { revision: 0, status: 'pending' }, undefined],
  ])('%s', (_, changes, error) => {
    const page = new Page().signIn();
    page.reply([createRecord({ reason: 'seated' })]);
    page.store.requestExact({ cashParticipationId: participationOf('a') });
    // The reason is left out in every row, so each also repeats the record with a field fewer.
    const { reason: __, ...record } = createRecord(changes);
    page.reply([record]);
    expect(page.store.getState().error).toBe(error);
    // Holds for all rows: neither a conflict nor the older 'pending' revision may displace the
    // completed record.
    expect(page.store.getByRequestId('request-1')?.status).toBe('completed');
  });
});

describe('a seat bought by hand', () => {
  let page: Page;
  let requestId: string;
  beforeEach(() => {
    page = new Page().open();
    // Null would mean that the seat was refused; here the page has just been opened, so an id is
    // expected.
    requestId = page.store.beginManualAdmission(seat)!;
  });
  const seated = (changes: Partial<CashRecoveryRecord> = {}): CashRecoveryRecord =>
    createRecord({ requestId, ...changes });

  it('is in the journal before its request id is given away, and blocks every other buy-in', () => {
    expect(page.readJournal().manualAdmissions).toMatchObject([{ requestId, status: 'unresolved' }]);
    expect(page.isBlocked).toBe(true);
    // The other table is refused as well, because one unresolved purchase closes funding for the
    // whole account.
    expect(page.store.beginManualAdmission({ ...seat, roomId: 't2' })).toBeNull();
  });

  it('is settled by its record, once, however often that comes', () => {
    page.store.requestExact({ requestId });
    const record = answer(page.lastQuery, [seated()]);
    expect(page.store.handleSnapshot(record)).toBe(true);
    // The query has been answered by then, so the same snapshot is turned away and can't settle
    // the seat twice.
    expect(page.store.handleSnapshot(record)).toBe(false);
    expect(page.readJournal().manualAdmissions).toMatchObject([{ requestId, status: 'completed' }]);
    expect(page.isBlocked).toBe(false);
    // Funding is open again, but the player still sits at t1. Just that table stays closed to a
    // second purchase, while t2 may be bought.
    expect(page.store.beginManualAdmission(seat)).toBeNull();
    expect(page.store.beginManualAdmission({ ...seat, roomId: 't2' })).not.toBeNull();
  });

  it.each<[string, Partial<CashRecoveryRecord>]>([
    ['the server refuses it', { status: 'rejected', active: false, participationState: undefined }],
    ['the player has left again', createExit()],
  ])('frees its table when %s', (_, changes) => {
    page.store.requestExact({ requestId });
    // The request id is repeated because seated spreads the changes last, and an id brought by the
    // fixture would otherwise win.
    page.reply([seated({ ...changes, requestId })]);
    expect(page.store.beginManualAdmission(seat)).not.toBeNull();
  });

  it('is asked for and not sent again after the page was reloaded before the server answered', () => {
    const next = new Page(page.stored, 'next').signIn();
    // An empty complete list doesn't settle a journaled seat: its request may still be on the way,
    // so the page has to ask for it by id.
    next.reply();
    expect(next.isBlocked).toBe(true);
    next.waitForQuery(25);
    expect(next.lastQuery).toMatchObject({ requestId });
    next.reply([seated()]);
    expect(next.readJournal().manualAdmissions).toMatchObject([{ status: 'completed' }]);
    expect(next.isBlocked).toBe(false);
  });

  it('is settled with the next page when an older one couldn’t take its record, which names no table', () => {
    // Stored together are the record and an admission still marked unresolved. Serializing drops
    // the undefined roomId, so the table can be learned from the admission alone.
    const cache = { ...page.readJournal(), records: [seated({ roomId: undefined })] };
    const next = new Page(new Map([[KEY, JSON.stringify(cache)]])).signIn();
    next.reply([seated({ roomId: undefined })]);
    expect(next.isBlocked).toBe(false);
    expect(next.store.beginManualAdmission(seat)).toBeNull();
  });

  it('blocks a second window that was opened from this one until the server has answered there too', () => {
    // The copied map separates the windows from here on. An answer to one doesn't reach the
    // journal of the other, which is why both must ask.
    const second = new Page(new Map(page.stored), 'second').open();
    expect(second.store.beginManualAdmission(seat)).toBeNull();
    second.waitForQuery();
    second.reply([seated()]);
    expect(second.isBlocked).toBe(false);
    expect(second.store.beginManualAdmission(seat)).toBeNull();
    page.store.requestExact({ requestId });
    page.reply([seated()]);
    expect(page.isBlocked).toBe(false);
  });

  it('belongs to its account: another one neither sees nor settles it', () => {
    // The change of account empties the memory, so the seat found after the return to u1 comes
    // from the stored text.
    page.signIn('u2').reply();
    expect(page.isBlocked).toBe(false);
    page.signIn('u1').reply();
    expect(page.store.getState().manualAdmissionRequestIds).toEqual([requestId]);
  });

  it('stays open and unpaid when the record names another price', () => {
    page.store.requestExact({ requestId });
    page.reply([seated({ amount: 49 })]);
    expect(page.store.getState().error).toBe('cashRecoveryManualAdmissionConflict');
    // The seat was journaled at 50, not 49. The conflict is found before anything is written, so
    // the journal still shows it as unresolved.
    expect(page.readJournal().manualAdmissions).toMatchObject([{ status: 'unresolved' }]);
  });

  it('compares prices in cents', () => {
    page.store.requestExact({ requestId });
    // Rounded to cents this is 5000, the same as the approved 50; a direct comparison of the
    // numbers would report a conflict.
    page.reply([seated({ amount: 49.99999999999999 })]);
    expect(page.isBlocked).toBe(false);
  });

  it('is asked for ever more slowly while the server knows nothing of it, and stays open', () => {
    page.store.requestExact({ requestId });
    const pauses: number[] = [];
    for (let attempt = 0; attempt < 7; attempt += 1) {
      page.reply([], { status: 'unknown' });
      pauses.push(page.waitForQuery());
    }
    // The pause doubles from 2 to 16 seconds and is then held at 30. The final 120 equals the
    // limit of waitForQuery.
    expect(pauses).toEqual([2, 4, 8, 16, 30, 30, 120]);
    expect(page.isBlocked).toBe(true);
  });

  it('is asked for again when the server comes back after a long outage', () => {
    page.store.requestExact({ requestId });
    // Twenty busy answers, a minute apart, must not use up the attempts: once the server answers
    // again, the seat still has to be asked for by its id.
    for (let attempt = 0; attempt < 20; attempt += 1) {
      page.reply([], refusal);
      page.pass(60);
    }
    page.serve(60, (query) => (query.requestId === requestId ? [seated()] : []));
    expect(page.isBlocked).toBe(false);
  });
});

describe('a journal that fails', () => {
  it('lets no seat be bought when it can’t be written', () => {
    const page = new Page().open();
    page.isStorageFull = true;
    expect(page.store.beginManualAdmission(seat)).toBeNull();
    expect(page.store.getState()).toMatchObject({ error: 'cashRecoveryCacheWriteFailed', fundingBlocked: true });
    // The failed write leaves the seat out of memory too, so there is no admission whose request
    // could be sent.
    expect(page.store.getManualAdmissions()).toEqual([]);

    page.isStorageFull = false;
    // Free storage alone is not enough. The ledger keeps its storage error until the account signs
    // in again, which open does here.
    page.open();
    expect(page.store.beginManualAdmission(seat)).not.toBeNull();
  });

  it.each([
    ['is no JSON', '{"version":1,'],
    ['belongs to another account', JSON.stringify({ version: 1, accountId: 'u2', scope: 's', records: [] })],
    [
      'claims an outcome without a record',
      JSON.stringify({
        version: 1,
        accountId: 'u1',
        scope: 'ws://server/poker',
        records: [],
        manualAdmissions: [
          {
            ...seat,
            requestId: 'r',
            accountId: 'u1',
            scope: 'ws://server/poker',
            generation: 1,
            approvedAt: 1,
            status: 'completed',
          },
        ],
      }),
    ],
  ])('blocks funding and is left as it is when it %s', (_, text) => {
    const page = new Page(new Map([[KEY, text]])).signIn();
    // The answer offers something to write, which makes the last check meaningful: the unreadable
    // text must still be there unchanged.
    page.reply([createRecord()]);
    expect(page.store.getState()).toMatchObject({ error: 'cashRecoveryCacheUnreadable', fundingBlocked: true });
    expect(page.stored.get(KEY)).toBe(text);
  });
});

it('confirms an exit before everything else, once', () => {
  const page = new Page().open();
  const stay = { cashParticipationId: participationOf('a') };
  // The first request goes out at once and occupies the link; the second has to wait. The exit is
  // asked for later but must overtake the second.
  page.store.requestExact({ requestId: 'request-1' });
  page.store.requestExact({ requestId: 'request-2' });
  expect(page.store.requestExitConfirmation(stay)).toBe(true);
  // The same confirmation is already waiting, so a repeat adds nothing and answers false.
  expect(page.store.requestExitConfirmation(stay)).toBe(false);
  page.reply();
  expect(page.lastQuery).toMatchObject(stay);
  page.reply([createExit()]);
  page.waitForQuery();
  expect(page.lastQuery).toMatchObject({ requestId: 'request-2' });
});

it('gives up a query whose link broke and asks again', () => {
  const page = new Page();
  page.isLinkBroken = true;
  page.signIn();
  expect(page.store.getState().error).toBe('cashRecoveryTransportUnavailable');
  page.isLinkBroken = false;
  // The lost query is retried after 2 seconds, without a new sign-in.
  expect(page.waitForQuery()).toBe(2);
  page.reply();
  expect(page.isBlocked).toBe(false);
});
