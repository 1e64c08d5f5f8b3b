/*
 * Checks how the quick-join journal is read, refused, converted and rewritten, by way of a whole
 * page with its own tab storage. Most cases start from one valid journal and change a single
 * thing, so that a refusal can be put down to that change. The stored text is placed first, the
 * login as u1 follows, and the tests then look at the account state, the stored text and the count
 * of writes.
 */
import { expect, it } from 'vitest';
import { QuickJoinPage, TabStorage } from '../testing/QuickJoinPage';

/**
 * 2,048 words of eight hex digits each, the layout that wordAt reads further down.
 */
const EMPTY_FILTER = '0'.repeat(16_384);
const ids = (count: number): string[] => Array.from({ length: count }, (_, index) => `r${index}`);
const record = (requestId: string, changes: object = {}): object => ({
  requestId,
  quickJoinGroupId: 'g1',
  status: 'failed',
  ...changes,
});
/**
 * Valid as it stands. Its latest request, finished request and pool entry refer to r1, so a case
 * that replaces the records must keep these references in step.
 */
const journal = (changes: object = {}): object => ({
  version: 3,
  participations: [record('r1')],
  latestRequestId: 'r1',
  retiredRequestIds: ['r1'],
  exitingParticipations: [],
  latestRequestIdsByGroup: { g1: 'r1' },
  capacityExceeded: false,
  submittedIdFilter: EMPTY_FILTER,
  ...changes,
});
/**
 * A pair of request id and exit, as in the entries of a map.
 */
const exit = ['r1', { roomId: 'p1', finalLeaveConfirmed: true }];
const approval = {
  version: 1,
  scope: 'scope',
  payload: {
    requestId: 'r1',
    quickJoinGroupId: 'g1',
    buyInAmount: 50,
    multiPool: true,
    protocolVersion: 2,
    clientType: 'human',
    stateProfile: 'human-ui',
    gameplayEvents: true,
  },
};
/**
 * The account id is a parameter because an approval is accepted only for the account that logs in,
 * here u1.
 */
const approved = (accountId: string): object =>
  record('r1', { approvedBuyInAmount: 50, durableApproval: { ...approval, accountId } });
/**
 * Room and intended room agree on p1; a case that overrides roomId with p2 breaks just that.
 */
const leave = { roomId: 'p1', leaveIntentId: 'l1', leaveIntentRequestId: 'r1', leaveIntentRoomId: 'p1' };

function openPage(stored: unknown): QuickJoinPage {
  // Strings are stored untouched, so that broken JSON and the bare text null can be tried.
  const text = typeof stored === 'string' ? stored : JSON.stringify(stored);
  return new QuickJoinPage(new TabStorage([[QuickJoinPage.JOURNAL_KEY, text]]));
}

function getError(page: QuickJoinPage): string | undefined {
  // The tests rely on this login for their later steps, too.
  page.store.authenticate('u1');
  return page.store.getAccountState().recoveryError;
}

// Sizes lie one past the limit: 113 records against 112, 65 finished requests against 64, 262,145
// characters against 262,144. The padding is blanks, which JSON allows, so the length alone is at
// fault.
it.each([
  ['rubbish', '{'],
  ['an empty text', ''],
  ['a text that is too long', JSON.stringify(journal()).padEnd(262_145)],
  ['a list', [journal()]],
  ['another version', journal({ version: 4 })],
  ['113 records', journal({ participations: ids(113).map((id) => record(id)) })],
  ['one record twice', journal({ participations: [record('r1'), record('r1')] })],
  ['a record of no known status', journal({ participations: [record('r1', { status: 'lost' })] })],
  ['a leave of another table', journal({ participations: [record('r1', { ...leave, roomId: 'p2' })] })],
  ['an exit before the leave', journal({ participations: [record('r1', { participationExitConfirmed: true })] })],
  ['an approval of another account', journal({ participations: [approved('u2')] })],
  ['65 finished requests', journal({ retiredRequestIds: ids(65) })],
  ['one finished request twice', journal({ retiredRequestIds: ['r1', 'r1'] })],
  ['one exit twice', journal({ exitingParticipations: [exit, exit] })],
  ['a pool’s request in another pool', journal({ latestRequestIdsByGroup: { g2: 'r1' } })],
  ['a filter that lacks a digit', journal({ submittedIdFilter: EMPTY_FILTER.slice(1) })],
  ['an earlier form without its request', { ...journal({ version: 2 }), unknownOwners: [] }],
])('%s blocks funding and stays as it is', (_, stored) => {
  const page = openPage(stored);
  // Taken before the login, so a rewrite during the login would show up as well.
  const text = page.storage.getItem(QuickJoinPage.JOURNAL_KEY);
  expect(getError(page)).toBe('recoveryStorageCorrupt');
  // Neither a complete list nor a new seat may lift the block or overwrite the text that couldn't
  // be read.
  page.store.handleSnapshot({ participations: [], complete: true });
  page.update({ requestId: 'r9', status: 'seated', roomId: 'p9' });
  expect(page.store.hasAccountUncertainty()).toBe(true);
  expect(page.store.beginRoomLeave('p9')).toBeNull();
  expect(page.storage.getItem(QuickJoinPage.JOURNAL_KEY)).toBe(text);
});

// The version 2 rows still carry a participations field with r1, yet the second expects only r2:
// that form is read from state and unknownOwners. In the first form the empty id is dropped, and
// a, though named twice, gives one record.
it.each([
  ['no journal', 'null', []],
  ['a text of just the allowed length', JSON.stringify(journal()).padEnd(262_144), ['r1']],
  ['an open leave', journal({ participations: [record('r1', { ...leave, status: 'seated' })] }), ['r1']],
  ['an approval', journal({ participations: [approved('u1')] }), ['r1']],
  ['version 2', { ...journal({ version: 2 }), state: record('r1'), unknownOwners: [record('r2')] }, ['r2', 'r1']],
  [
    'version 2 without a latest request',
    { ...journal({ version: 2, latestRequestIdsByGroup: {} }), state: null, unknownOwners: [record('r2')] },
    ['r2'],
  ],
  [
    'the first form',
    record('r1', { unresolvedRequestIds: ['a', 'b', ''], unresolvedPreviousRequestId: 'a' }),
    ['r1', 'a', 'b'],
  ],
])('%s is read', (_, stored, requestIds) => {
  const page = openPage(stored);
  expect(getError(page)).toBeUndefined();
  const { participations } = page.store.getAccountState();
  // Order isn't tested. The expected ids are copied first, since sort would change the table's own
  // array.
  expect(participations.map(({ requestId }) => requestId).sort()).toEqual([...requestIds].sort());
  // An account without a journal must not gain one by logging in.
  if (requestIds.length === 0) expect(page.storage.writes).toBe(0);
  else expect(page.readJournal()).toMatchObject({ version: 3 });
});

it('keeps the ids that an earlier, shorter filter has seen', () => {
  // Word i holds the value i, so the place each word came from can be told from its low byte.
  const words = Array.from({ length: 256 }, (_, index) => index);
  const page = openPage(journal({ submittedIdFilter: words }));
  page.open([{ requestId: 'r1', quickJoinGroupId: 'g1', status: 'failed' }]);
  // Brings about a change, so that the journal is written in the present form.
  page.join();
  const filter = page.readJournal().submittedIdFilter as string;
  const wordAt = (index: number): number => Number.parseInt(filter.slice(index * 8, index * 8 + 8), 16);
  // The 256 old words must recur throughout the 2,048 new ones: 511 and 2,047 both leave 255 when
  // divided by 256. Bits set by the new request can't disturb the check, as the low byte is
  // already full.
  expect([255, 511, 2047].map((index) => wordAt(index) & 255)).toEqual([255, 255, 255]);
});

it('is written when something has changed, and only then', () => {
  const page = new QuickJoinPage().open();
  expect(page.storage.writes).toBe(0);
  const requestId = page.sit();
  // Counted after sitting down, so the repeated seat at p1, the reload and the same seat in the
  // list must all add no write.
  const { writes } = page.storage;
  page.update({ requestId, status: 'seated', roomId: 'p1' });
  page.reload().open([{ requestId, quickJoinGroupId: 'g1', status: 'seated', roomId: 'p1' }]);
  expect(page.storage.writes).toBe(writes);
});
