/*
 * Drives the quick join store through a test page and checks what it sends, what it writes to its
 * journal and what it tells the rest of the app. page.update brings a message of the server,
 * page.join starts a buy-in, and reload gives a new page that reads the same journal. Trouble is
 * set up through fields of the page, such as now, funds, storage or onSend. Many tests end with
 * hasAccountUncertainty, which tells whether an outcome is still open that must hold back further
 * buy-ins.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { createRecord, participationOf } from '../testing/recoveryFixtures';
import { createPoolTable, QuickJoinPage, TabStorage } from '../testing/QuickJoinPage';
import type { QuickJoinUpdate } from '../../protocol/quickJoin';

let page: QuickJoinPage;
// A fresh page for each test. A test that goes on after a reload has to assign the result, or its
// later calls would reach the old store.
beforeEach(() => {
  page = new QuickJoinPage().open();
});

describe('a quick join', () => {
  it('is journalled before it is sent, then queued, seated, played and left', () => {
    const written: unknown[] = [];
    // Reads the journal at the moment of sending. If the store wrote after it had sent, the
    // request would not be in the captured entry.
    page.onSend = ({ event }) => {
      if (event === 'quickJoin') written.push(page.readJournal().participations);
    };
    // In floating point this sum is 20.299999999999997. The exact 20.3 expected below shows that
    // the amount is brought to whole cents, in the message and in the journal alike.
    const requestId = page.join('g1', 10.1 + 10.2);
    expect(page.listSent('quickJoin')).toEqual([
      {
        requestId,
        quickJoinGroupId: 'g1',
        buyInAmount: 20.3,
        multiPool: true,
        protocolVersion: 2,
        clientType: 'human',
        stateProfile: 'human-ui',
        gameplayEvents: true,
      },
    ]);
    expect(written).toMatchObject([[{ requestId, status: 'submitting', approvedBuyInAmount: 20.3 }]]);
    // The first request has no answer yet, so a second start is refused.
    expect(page.store.start(createPoolTable(), 50, { quoteQueryId: 'quote:2' })).toBe(false);

    page.update({ requestId, status: 'queued' });
    page.update({ requestId, status: 'seating', roomId: 'p1', seatIndex: 3 });
    page.update({ requestId, status: 'seated', roomId: 'p1', seatIndex: 3 });
    // The same report twice: the list of what was told has one seated entry, since a pair of
    // status and room that was delivered is skipped.
    page.update({ requestId, status: 'seated', roomId: 'p1', seatIndex: 3 });
    expect(page.store.hasAccountUncertainty()).toBe(false);

    // Asking again while the leave is open gives the same intent id, so a second press doesn't
    // start a second leave.
    const leaveIntentId = page.store.beginRoomLeave('p1')!;
    expect(page.store.beginRoomLeave('p1')).toBe(leaveIntentId);
    expect(page.store.hasAccountUncertainty()).toBe(true);
    const leave = { action: 'leaveRoom', deferred: false, roomId: 'p1', leaveIntentId };
    // A leave counts as final only when it is not deferred and names this very intent. The first
    // match settles it, and its repetition gives false.
    expect(page.store.observeFinalRoomLeave({ ...leave, deferred: true })).toBe(false);
    expect(page.store.observeFinalRoomLeave({ ...leave, leaveIntentId: 'other' })).toBe(false);
    expect(page.store.observeFinalRoomLeave(leave)).toBe(true);
    expect(page.store.observeFinalRoomLeave(leave)).toBe(false);
    expect(page.store.hasAccountUncertainty()).toBe(false);
    // Late messages after the confirmed leave: the answer that the request is unknown must not
    // open it again, and the exit then confirms that the participation is over.
    page.update({ requestId, status: 'failed', reason: 'requestNotFound' });
    page.update({ requestId, status: 'idle', reason: 'leftTable', roomId: 'p1' });
    // Only the first table takes the focus. The right to it is deleted from live.focusActions when
    // it is used, so the seated report of the same request finds none.
    expect(page.told).toEqual([
      ['approved', requestId],
      ['assignment', 'p1', 'seating', requestId, { focus: true }],
      ['assignment', 'p1', 'seated', requestId, { focus: false }],
      ['exit', 'p1', requestId],
    ]);
    expect(page.store.hasCompletedRoomExit('p1')).toBe(true);
    expect(page.record(requestId)).toMatchObject({ status: 'idle', participationExitConfirmed: true });
    // The confirmed exit has freed the pool, so the player can sit down there again under a new
    // request id.
    expect(page.sit()).not.toBe(requestId);
  });

  // Each row spoils one condition of a start with 50. Terms from 60 to 200 exclude that amount,
  // and funds of 49.99 are one cent short of it. The row on the used id hands out the id of an
  // earlier seat in another pool.
  it.each<[string, (page: QuickJoinPage) => void]>([
    ['the amount has too many decimals', () => {}],
    ['no list has come yet', (page) => (page.store.disconnect(), page.store.authenticate('u1'))],
    ['the player is signed out', (page) => page.store.disconnect()],
    ['the quote allows another amount', (page) => (page.terms = { minBuyIn: 60, maxBuyIn: 200 })],
    ['the quote is not the current one', (page) => (page.terms = null)],
    ['the money is short by a cent', (page) => (page.funds = 49.99)],
    ['nobody knows the balance', (page) => (page.funds = null)],
    ['there is no secure random source', (page) => (page.createId = () => JSON.parse('{') as string)],
    ['the request id was used before', (page) => page.reuseId(page.sit('p7', 'g7'))],
    ['another buy-in is open', (page) => page.update({ requestId: 'r', status: 'pending' })],
    ['the player owns a seat that nobody can name', (page) => page.update({ status: 'seated', roomId: 'p9' })],
    ['16 pools hold requests', (page) => Array.from({ length: 16 }, (_, index) => page.join(`pool-${index}`))],
  ])('is not sent when %s', (reason, prepare) => {
    prepare(page);
    // Some rows send requests while they prepare, such as the 16 joins, so the count is taken
    // afterwards and must not grow.
    const { length } = page.listSent('quickJoin');
    // The first row prepares nothing: the word in its name picks 50.005, which is no whole number
    // of cents. Changing that name would make the row test a valid amount.
    const amount = reason.includes('decimals') ? 50.005 : 50;
    expect(page.store.start(createPoolTable(), amount, { quoteQueryId: 'quote:1' })).toBe(false);
    expect(page.listSent('quickJoin')).toHaveLength(length);
  });

  it('is not sent when it can’t be written down, and the player is told', () => {
    // Without a journal entry a reload could not find the request again, so a failed write must
    // stop the sending. The trouble is shown as a pending state with an empty request id, as no
    // request exists.
    page.storage.isFull = true;
    expect(page.store.start(createPoolTable(), 50, { quoteQueryId: 'quote:1' })).toBe(false);
    expect(page.listSent('quickJoin')).toEqual([]);
    const trouble = { status: 'pending', reason: 'recoveryStorageUnavailable', persistenceError: true };
    expect(page.store.getState()).toMatchObject({ requestId: '', ...trouble });

    // Room in the storage alone doesn't clear the trouble here; the state is checked after a
    // complete list has arrived as well.
    page.storage.isFull = false;
    page.store.handleSnapshot({ participations: [], complete: true });
    expect(page.store.getState()).toBeNull();
    page.join();
  });

  it('is found again, and not paid again, after the page was reloaded before the answer', () => {
    const requestId = page.join();
    page = page.reload().open();
    // The new page keeps its own list of sent messages, so an empty one means that the buy-in was
    // not repeated.
    expect(page.listSent('quickJoin')).toEqual([]);
    // The journal knows the request and the server's list doesn't. That is no proof of failure, so
    // the outcome stays open, and it blocks a start in another pool too.
    expect(page.record(requestId)).toMatchObject({ missingFromInventory: true, reason: 'requestOutcomeUnknown' });
    expect(page.store.start(createPoolTable('g2'), 50, { quoteQueryId: 'quote:1' })).toBe(false);
    // The general question comes first, and then one for the single request that the list did not
    // name.
    expect(page.listSent('quickJoinStatus')).toEqual([{ allPools: true }, { requestId, quickJoinGroupId: 'g1' }]);

    // A refusal with a definite reason settles the request. The next join must then get an id of
    // its own.
    page.update({ requestId, status: 'failed', reason: 'poolDisabled' });
    expect(page.store.hasAccountUncertainty()).toBe(false);
    expect(page.join()).not.toBe(requestId);
  });

  it('stays open when the connection breaks while it is sent', () => {
    // Throwing here imitates a link that breaks during the sending. The message may or may not
    // have arrived, so the request must neither be dropped nor sent anew, but wait for a report.
    page.onSend = ({ event }) => {
      if (event === 'quickJoin') throw new Error('broken');
    };
    const requestId = page.join();
    expect(page.record(requestId)).toMatchObject({ status: 'pending', reason: 'connectionInterrupted' });
    expect(page.store.hasAccountUncertainty()).toBe(true);
    page.update({ requestId, status: 'queued' });
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  it('gives way to the place that the account already holds in the pool', () => {
    const submittedRequestId = page.join();
    // The answer names both ids: the request just submitted and the older one that already has the
    // place.
    const existing = { requestId: 'older', submittedRequestId, requestDisposition: 'existingParticipation' } as const;
    page.update({ ...existing, status: 'seated', roomId: 'p1' });
    expect(page.store.getByRequestId(submittedRequestId)).toBeNull();
    expect(page.store.getByGroupId('g1')).toMatchObject({ requestId: 'older', status: 'seated' });
    expect(page.store.hasAccountUncertainty()).toBe(false);
    // A late word on the replaced request must not bring it back beside the older one, or two
    // requests would hold the same pool.
    page.update({ requestId: submittedRequestId, status: 'queued' });
    expect(page.store.getByRequestId(submittedRequestId)).toBeNull();
  });
});

/** What a request becomes by one more message. */
describe('a report of the server', () => {
  // The messages that come first, the report under test, and the part of the record expected after
  // it. The test adds the request id to each message.
  type Case = [before: QuickJoinUpdate[], report: QuickJoinUpdate, after: object];
  const exit = { status: 'idle', reason: 'leftTable', roomId: 'p1' } as const;
  const seated = { status: 'seated', roomId: 'p1' } as const;

  // These reports leave nothing open. A confirmed exit, a cancellation and a refusal are final, so
  // older messages don't undo them. A seated player doesn't fall back to queued, whereas one whose
  // seat was still being prepared can.
  it.each<Case>([
    [[seated], { status: 'queued' }, { status: 'seated', roomId: 'p1' }],
    [[seated], { status: 'failed', reason: 'poolDisabled' }, { status: 'seated' }],
    [[seated], exit, { status: 'idle', finalLeaveConfirmed: true, participationExitConfirmed: true }],
    [[seated, exit], seated, { status: 'idle', participationExitConfirmed: true }],
    [[seated, exit], { status: 'failed', reason: 'requestNotFound' }, { status: 'idle' }],
    [[{ status: 'cancelled' }], { status: 'queued' }, { status: 'cancelled' }],
    [[{ status: 'cancelled' }], { status: 'failed', reason: 'requestNotFound' }, { status: 'cancelled' }],
    [[{ status: 'failed', reason: 'invalidBuyIn' }], seated, { status: 'failed', reason: 'invalidBuyIn' }],
    [[{ status: 'seating', roomId: 'p1' }], { status: 'queued' }, { status: 'queued' }],
  ])('after %j, %j is taken as %j', (before, report, after) => {
    const requestId = page.join();
    for (const update of before) page.update({ requestId, ...update });
    page.update({ requestId, ...report });
    expect(page.record(requestId)).toMatchObject(after);
    expect(page.store.hasAccountUncertainty()).toBe(false);
    // The same report has to give the same result when it arrives in the server's list after a
    // reload and is merged with the journal.
    const next = page.reload().open([{ requestId, quickJoinGroupId: 'g1', ...report }]);
    expect(next.record(requestId)).toMatchObject(after);
  });

  // The counterpart of the table above: these reports prove too little or contradict what is
  // known. Idle without a reason is no confirmed exit, and an exit from p2 doesn't settle a seat
  // at p1. A report for another pool leaves the request in g1, and two different participation ids
  // for one request are a conflict.
  it.each<Case>([
    [[], { status: 'failed', reason: 'requestNotFound' }, { status: 'pending', reason: 'requestNotFound' }],
    [
      [{ ...seated, status: 'seating' }],
      { status: 'failed', reason: 'admissionAlreadyStarted' },
      { status: 'seating' },
    ],
    [[], { status: 'failed', reason: 'ratholePayoutPending' }, { status: 'failed' }],
    [[seated], { status: 'idle' }, { status: 'idle', roomId: 'p1' }],
    [[seated], { ...exit, roomId: 'p2' }, { status: 'idle', roomId: 'p2' }],
    [[], { status: 'queued', quickJoinGroupId: 'g2' }, { quickJoinGroupId: 'g1', reason: 'requestGroupMismatch' }],
    [
      [{ ...seated, cashParticipationId: participationOf('a') }],
      { ...seated, cashParticipationId: participationOf('b') },
      { reason: 'cashRequestConflict' },
    ],
  ])('after %j, %j leaves the outcome open: %j', (before, report, after) => {
    const requestId = page.join();
    for (const update of before) page.update({ requestId, ...update });
    page.update({ requestId, ...report });
    expect(page.record(requestId)).toMatchObject(after);
    // The status may look settled, as in the failed row, and the account must still count as
    // uncertain.
    expect(page.store.hasAccountUncertainty()).toBe(true);
  });

  // One bad field is enough to drop the whole report. The row with seat -1 has a valid status and
  // request id and still leaves no trace. The status submitting is one that the store gives a
  // request itself before any answer.
  it.each([
    { status: 'submitting' },
    { status: 'queued', requestId: 'no id' },
    { status: 'queued', requestId: 'r', roomId: 5 },
    { status: 'queued', requestId: 'r', seatIndex: -1 },
    { status: 'queued', requestId: 'r', cashParticipationId: 'a' },
    { status: 'queued', requestId: 'r', normalBuyinResetAt: '2026-01-01' },
    null,
  ])('of the form %j is ignored', (report) => {
    expect(page.store.handleUpdate(report)).toBe(false);
    expect(page.store.getAccountState().participations).toEqual([]);
  });
});

describe('a cancellation', () => {
  // Only the word cancelled ends the request. A refused cancellation leaves open whether it is
  // still alive, so it goes to pending with reconciliation required.
  it('is over when the server says so, and proves nothing when it is refused', () => {
    const requestId = page.join();
    page.update({ requestId, status: 'queued' });
    expect(page.store.cancel()).toBe(true);
    // The first cancellation still waits for its answer, so the second is refused and just one
    // message goes out.
    expect(page.store.cancel()).toBe(false);
    expect(page.listSent('quickJoinCancel')).toEqual([{ requestId, quickJoinGroupId: 'g1' }]);

    page.update({ requestId, status: 'failed', reason: 'tooLate' });
    expect(page.record(requestId)).toMatchObject({ status: 'pending', reconciliationRequired: true });
    page.update({ requestId, status: 'cancelled' });
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  it('that was lost with the link is sent once more', () => {
    const requestId = page.join();
    const queued = { requestId, quickJoinGroupId: 'g1', status: 'queued' } as const;
    page.update(queued);
    page.store.cancel(requestId);
    // The wish to cancel was journalled. The new page finds the request still queued in the
    // server's list and sends the cancellation again from there.
    page = page.reload().open([queued]);
    // The same list once more must not send it a second time: the new page has sent exactly one.
    page.store.handleSnapshot({ participations: [queued], complete: true });
    expect(page.listSent('quickJoinCancel')).toEqual([{ requestId, quickJoinGroupId: 'g1' }]);
  });

  it('that the server has not heard is sent once more, when no answer can be on its way', () => {
    const requestId = page.join();
    const queued = { requestId, quickJoinGroupId: 'g1', status: 'queued' } as const;
    page.update(queued);
    page.store.cancel(requestId);
    // After 10 seconds an answer could still be on its way, so the count stays at 1. After 20
    // seconds the cancellation goes out again and makes 2. Another list at the same instant adds
    // nothing.
    const counts = [10_000, 10_000, 0].map((durationMs) => {
      page.now += durationMs;
      page.store.handleSnapshot({ participations: [queued], complete: true });
      return page.listSent('quickJoinCancel').length;
    });
    expect(counts).toEqual([1, 2, 2]);
  });
});

describe('the server’s list', () => {
  // Every id gets a pool of its own. The changes are spread last, so a row can override any field,
  // for instance to put two requests into one pool.
  const entry = (id: number, changes: object = {}): object => ({
    requestId: `r${id}`,
    quickJoinGroupId: `g${id}`,
    status: 'queued',
    ...changes,
  });
  const list = (length: number, changes: object = {}): object[] =>
    Array.from({ length }, (_, id) => entry(id, changes));

  // Each list breaks one rule. The 17 queued entries, r0 to r16, go one over the 16 pools, and a
  // pool name of a single blank counts as none. A list that doesn't say whether it is complete is
  // refused rather than taken as incomplete.
  it.each([
    ['too long', { complete: true, participations: list(33, { status: 'failed' }) }],
    ['more than 16 pools', { complete: true, participations: list(17) }],
    ['two places in one pool', { complete: true, participations: [entry(1), entry(2, { quickJoinGroupId: 'g1' })] }],
    ['one request twice', { complete: true, participations: [entry(1), entry(1, { quickJoinGroupId: 'g2' })] }],
    ['a request without a pool', { complete: true, participations: [entry(1, { quickJoinGroupId: ' ' })] }],
    ['no word on whether it is complete', { participations: [] }],
  ])('is not believed with %s', (_, snapshot) => {
    // A bad list is refused as a whole: its valid entries don't get in either, and the account
    // stays marked as incomplete with an error.
    expect(page.store.handleSnapshot(snapshot)).toBe(false);
    expect(page.store.getAccountState()).toMatchObject({
      participations: [],
      inventoryComplete: false,
      recoveryError: 'invalidOwnershipSnapshot',
    });
    // The next valid list is enough to clear the error.
    page.store.handleSnapshot({ participations: [], complete: true });
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  it('puts two requests that hold one pool in doubt until one is over', () => {
    const requestId = page.join();
    // The server names r1 for g1 while the player's own request for g1 is still unanswered. The
    // list is incomplete, so the absence of the own request proves nothing.
    page.store.handleSnapshot({ participations: [entry(1)], complete: false });
    const { participations } = page.store.getAccountState();
    expect(participations).toMatchObject([
      { requestId, reconciliationRequired: true, reason: 'groupOwnershipConflict' },
      { requestId: 'r1', reconciliationRequired: true },
    ]);
    // The end of one request also frees the other from doubt: r1 loses its flag without a report
    // of its own.
    page.update({ requestId, status: 'failed', reason: 'alreadyOwned' });
    expect(page.store.hasAccountUncertainty()).toBe(false);
    expect(page.record('r1').reconciliationRequired).toBeUndefined();
  });
});

describe('a status check', () => {
  it('is sent at most once a second, or every five while it is unanswered, and reported to who asked', () => {
    const requestId = page.join();
    // Tries a check and returns whether it was sent, together with what the player is shown about
    // it, since a refused check must leave the shown state as it was.
    const check = (): unknown => {
      const isSent = page.store.requestStatus(requestId, undefined, { userInitiated: true });
      return [isSent, page.store.getAccountState().statusCheck];
    };
    const ids = { requestId, quickJoinGroupId: 'g1' };
    expect(check()).toEqual([true, { state: 'checking', ...ids }]);
    // Unanswered, the first check blocks another at 4,999 ms; one more millisecond makes 5,000 and
    // lets it through.
    page.now += 4_999;
    expect(check()).toEqual([false, { state: 'checking', ...ids }]);
    page.now += 1;
    expect(check()).toEqual([true, { state: 'checking', ...ids }]);
    page.update({ requestId, status: 'queued' });
    // The answer has come, so the five seconds no longer apply, but the last check was sent at
    // this same instant and the limit of one second still holds.
    expect(check()).toEqual([false, { state: 'updated', ...ids }]);
    page.now += 1_000;
    // A failed sending is shown as an error at once, instead of a check that would seem to run on.
    page.isLinkBroken = true;
    expect(check()).toEqual([false, { state: 'error', reason: 'sendFailed', ...ids }]);
    page.isLinkBroken = false;
    page.now += 1_000;
    check();
    // The link works again and a check is running. Disconnecting must end it with an error, as its
    // answer can no longer come.
    page.store.disconnect();
    expect(page.store.getAccountState().statusCheck).toEqual({ state: 'error', reason: 'disconnected', ...ids });
  });
});

describe('a seat that no known request explains', () => {
  it('blocks funding until the table turns out to belong to no pool', () => {
    // Only the table is known here, not whether it belongs to a pool, so the seat has to count as
    // a possible quick join.
    expect(page.store.observeRecoveryAssignment({ roomId: 't1' })).toBe(true);
    expect(page.store.hasAccountUncertainty()).toBe(true);
    // Just the table that was observed can resolve it; word on another one changes nothing.
    expect(page.store.resolveUnclassifiedCashRecovery('t2')).toBe(false);
    expect(page.store.resolveUnclassifiedCashRecovery('t1')).toBe(true);
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  it('is replaced by its request as soon as the server names it', () => {
    page.store.observeRecoveryAssignment({ roomId: 'p1', quickJoinGroupId: 'g1' });
    // The pool is known but not the request, so the store asks by pool alone. The last message is
    // taken because opening the page has already sent a general question.
    expect(page.listSent('quickJoinStatus').at(-1)).toEqual({ quickJoinGroupId: 'g1' });
    page.update({ requestId: 'r1', status: 'seated', roomId: 'p1' });
    // One entry in the list: the named request takes the place of the nameless seat instead of
    // standing beside it.
    expect(page.store.getAccountState().participations).toMatchObject([{ requestId: 'r1' }]);
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  it('is bound to the stay that a durable record names', () => {
    const cashParticipationId = participationOf('a');
    const requestId = page.sit();
    page.update({ requestId, status: 'seated', roomId: 'p1', cashParticipationId });
    // Without a request id this report isn't matched to the known seat, although the table is the
    // same, and it leaves the account uncertain.
    page.update({ status: 'seated', roomId: 'p1' });
    expect(page.store.hasAccountUncertainty()).toBe(true);
    // The table alone is not enough to bind the nameless seat: the record must also name the stay
    // that the known request carries.
    expect(page.store.bindDurableRecoveryRoom('p1', participationOf('b'))).toBe(false);
    expect(page.store.bindDurableRecoveryRoom('p1', cashParticipationId)).toBe(true);
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  it('is given up when two lists of the server in a row don’t know it', () => {
    page.store.observeRecoveryAssignment({ roomId: 'p1', quickJoinGroupId: 'g1' });
    // The first list could have been drawn up before the seat was seen, so one absence settles
    // nothing; the second one does.
    page.store.handleSnapshot({ participations: [], complete: true });
    expect(page.store.hasAccountUncertainty()).toBe(true);
    page.store.handleSnapshot({ participations: [], complete: true });
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });
});

describe('a leave', () => {
  it('is not sent when it can’t be written down', () => {
    page.sit();
    // Null tells the caller that no leave has begun. An intent that isn't written down would be
    // lost on a reload.
    page.storage.isFull = true;
    expect(page.store.beginRoomLeave('p1')).toBeNull();
  });

  it('of a table that the player doesn’t get after all is forgotten, and the journal stays readable', () => {
    const requestId = page.join();
    const report = { requestId, quickJoinGroupId: 'g1' };
    page.update({ ...report, status: 'seating', roomId: 'p1' });
    expect(page.store.beginRoomLeave('p1')).not.toBeNull();
    // Back in the queue, the request has lost table p1, and with it the leave that was meant for
    // that table.
    page.update({ ...report, status: 'queued' });
    // Reading the journal back is the point of this step: a leave kept without its table could
    // make the stored entry unreadable, which would show as a recoveryError.
    page = page.reload().open([{ ...report, status: 'queued' }]);
    expect(page.store.getAccountState().recoveryError).toBeUndefined();
    expect(page.record(requestId)).toMatchObject({ status: 'queued' });
    // The new seat is at p2. Nothing of the leave from p1 may cling to it, so the account is
    // certain at once.
    page.update({ ...report, status: 'seated', roomId: 'p2' });
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });
});

describe('an offer of a higher buy-in', () => {
  // A refusal that carries terms for coming back: an amount, its currency and the time at which
  // the normal buy-in applies again. The tests below change one field of it at a time.
  const offer = {
    status: 'failed',
    reason: 'ratholeBuyInRequired',
    requiredBuyIn: 80,
    currency: 'USD',
    normalBuyinResetAt: '2026-01-01T12:00:00Z',
  } as const;

  it('that was dismissed comes back only when the pool asks for something else', () => {
    const requestId = page.join();
    page.update({ requestId, status: 'seating', roomId: 'p1' });
    page.update({ requestId, ...offer });
    // Request and pool must belong together; the right request with a foreign pool dismisses
    // nothing.
    expect(page.store.dismissReentry(requestId, 'g2')).toBe(false);
    expect(page.store.dismissReentry(requestId, 'g1')).toBe(true);
    expect(page.store.markRejectedReentryRoomClosed(requestId, 'p1')).toBe(true);
    // 13:00 at +01:00 is the same instant as 12:00Z. The offer is therefore unchanged and stays
    // dismissed, which a comparison of the two strings would get wrong.
    page.update({ requestId, ...offer, normalBuyinResetAt: '2026-01-01T13:00:00+01:00' });
    page = page.reload().open();
    expect(page.record(requestId)).toMatchObject({ reentryOfferDismissed: true, requiredBuyIn: 80 });
    // An amount of 90 instead of 80 makes it another offer, so the dismissal falls away.
    page.update({ requestId, ...offer, requiredBuyIn: 90 });
    expect(page.record(requestId).reentryOfferDismissed).toBeUndefined();
    // The mark on the closed table is separate from the dismissal: it has outlived the reload and
    // the changed offer.
    expect(page.store.hasClosedRejectedReentryRoom('p1')).toBe(true);
  });

  it('may come with the refusal of the seat, unless that is of another seat', () => {
    const requestId = page.join();
    page.update({ requestId, status: 'seating', roomId: 'p1' });
    const refusal = { requestId, ...offer, quickJoinGroupId: 'g1', roomId: 'p1' };
    // Two refusals that must not touch the record: one is of another table, the other has the
    // right table but a reason that makes no offer.
    page.store.handleSitFailure({ ...refusal, roomId: 'p2' });
    page.store.handleSitFailure({ ...refusal, reason: 'insufficientFunds' });
    expect(page.record(requestId).reason).toBeUndefined();
    page.store.handleSitFailure(refusal);
    // The matching refusal adds reason and amount, but the status stays at seating.
    expect(page.record(requestId)).toMatchObject({ status: 'seating', reason: offer.reason, requiredBuyIn: 80 });
  });
});

describe('an approved request', () => {
  it('may be sent again, unchanged, until the server has spoken of it or started anew', () => {
    const requestId = page.join();
    const approval = page.store.getDurableApproval(requestId)!;
    // The caller has to name the scope under which the request was approved; with any other
    // nothing is retried.
    expect(page.store.retryDurableApproval(requestId, 'other')).toBe(false);
    expect(page.store.retryDurableApproval(requestId, approval.scope)).toBe(true);
    const [first, second] = page.listSent('quickJoin');
    // Comparing the texts covers each value and even the order of the keys. The repetition has to
    // be the same request with the same id, so that it can't pass for a second buy-in.
    expect(JSON.stringify(second)).toBe(JSON.stringify(first));

    // Under another scope the approval is no longer offered, although the request itself is
    // unchanged.
    page.scope = 'after a restart';
    expect(page.store.getDurableApproval(requestId)).toBeNull();
    // The scope is put back first, so that the null after the update is owed to the server's
    // report and not to the changed scope.
    page.scope = 'scope';
    page.update({ requestId, status: 'queued' });
    expect(page.store.getDurableApproval(requestId)).toBeNull();
  });
});

describe('a durable record of a buy-in', () => {
  // Builds the record that fits the seat taken by page.sit(): pool g1 and table p1. The changes
  // come last and can override any field.
  const admission = (requestId: string, changes: object = {}): ReturnType<typeof createRecord> =>
    createRecord({ requestId, quickJoinGroupId: 'g1', roomId: 'p1', source: 'quickJoin', ...changes });
  const closed = { active: false, participationState: 'closed', exitConfirmed: true } as const;

  it('closes a seat whose exit no message has told, once that is written down', () => {
    const requestId = page.sit();
    // With the storage full the seat is closed in memory, but the exit is not yet told. Otherwise
    // others would act on an exit that a reload would not know about.
    page.storage.isFull = true;
    expect(page.store.applyDurableAdmission(admission(requestId, { ...closed, revision: 2 }))).toBe(true);
    expect(page.record(requestId)).toMatchObject({ status: 'idle', participationExitConfirmed: true });
    expect(page.told).not.toContainEqual(['exit', 'p1', requestId]);
    page.storage.isFull = false;
    // The same revision again is not passed over as old news: this time the write succeeds, and
    // the exit is told.
    page.store.applyDurableAdmission(admission(requestId, { ...closed, revision: 2 }));
    expect(page.told).toContainEqual(['exit', 'p1', requestId]);
    // A record that speaks of the seat as still held comes too late and must not open the closed
    // one again.
    expect(page.store.applyDurableAdmission(admission(requestId))).toBe(false);
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  it('settles a request that the server has refused', () => {
    const requestId = page.join();
    // The reload leaves the request with an unknown outcome. The rejected record then does what a
    // refusal by message would have done, reason included.
    page = page.reload().open();
    const record = admission(requestId, { active: false, status: 'rejected', reason: 'poolDisabled' });
    page.store.applyDurableAdmission(record);
    expect(page.record(requestId)).toMatchObject({ status: 'failed', reason: 'poolDisabled' });
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });

  // Each row differs from the player's own seat in one field. The store doesn't pick a side: it
  // refuses the record and marks the request for reconciliation.
  it.each([
    ['another amount', { amount: 49.99 }],
    ['another currency', { currency: 'EUR' }],
    ['another pool', { quickJoinGroupId: 'g2' }],
    ['another table', { roomId: 'p2' }],
  ])('of %s is a conflict', (_, changes) => {
    const requestId = page.sit();
    expect(page.store.applyDurableAdmission(admission(requestId, changes))).toBe(false);
    expect(page.record(requestId)).toMatchObject({ reason: 'cashRequestConflict', reconciliationRequired: true });
  });

  it('makes a seat that only the journal knows wait for the server’s word', () => {
    const requestId = page.sit();
    // On the page that has heard of the seat from the server itself, the record leaves the status
    // alone.
    page.store.applyDurableAdmission(admission(requestId));
    expect(page.record(requestId).status).toBe('seated');
    page = page.reload();
    // Signing in without opening the page means that no list has come. The seat is known from the
    // journal alone, so the record is accepted but turns the status to pending.
    page.store.authenticate('u1');
    expect(page.store.applyDurableAdmission(admission(requestId))).toBe(true);
    expect(page.record(requestId)).toMatchObject({ status: 'pending', reason: 'cashRecoveryRequired' });
    // The list is the server's own word: once it names the same request as seated, nothing is left
    // open.
    page.store.handleSnapshot({
      participations: [{ requestId, quickJoinGroupId: 'g1', status: 'seated', roomId: 'p1' }],
      complete: true,
    });
    expect(page.store.hasAccountUncertainty()).toBe(false);
  });
});

it('forgets one account for another, and finds it again', () => {
  const requestId = page.sit();
  page.store.authenticate('u2');
  // Participations belong to an account, so none of the first player's may be shown to the second.
  expect(page.store.getAccountState().participations).toEqual([]);
  page.store.authenticate('u1');
  expect(page.record(requestId)).toMatchObject({ status: 'seated' });
  // The seat comes back from the journal, which may be out of date, so the account stays uncertain
  // until the server has spoken.
  expect(page.store.hasAccountUncertainty()).toBe(true);
  // A page with a new storage finds nothing, which shows that the records live in the storage and
  // not in memory shared between pages.
  expect(new QuickJoinPage(new TabStorage()).open().store.getState()).toBeNull();
});
