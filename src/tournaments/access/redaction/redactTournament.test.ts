/*
 * Checks redaction on two paths: a search through nested data for one tournament's records, and a
 * single rankings entry judged by its flags and the known access. Besides the resulting values,
 * the tests hold on to object identity: data that needs no change must come back as the same
 * reference, also when it is redacted a second time.
 */
import { expect, it } from 'vitest';
import type { TournamentAccessFlags } from '../../../protocol/tournament';
import type { JsonRecord } from '../../../protocol/values';
import { redactProtectedTournamentData, redactProtectedTournamentListing } from './redactTournament';

const locked = { isPasswordProtected: true, hasPasswordAccess: false };
/**
 * `isPasswordProtected` is left out because it is undefined in the real flags, and `toEqual`
 * treats an undefined property as absent.
 */
const unchecked = { hasPasswordAccess: false, accessRequired: true, accessCode: 'ACCESS_CONFIGURATION_ERROR' };

// List fields such as `players` are emptied while detail fields such as `handCount` vanish. In the
// third row the outer record has no id of its own and takes 'g1' from `live`, so both levels are
// locked. In the fourth the outer id 'g2' wins, so only the inner part is.
it.each([
  [
    'a record',
    { gameId: 'g1', name: 'Owl', players: ['p'], handCount: 4, viewerRoomId: 'r' },
    { gameId: 'g1', name: 'Owl', players: [], viewerRoomId: null, ...locked },
  ],
  [
    'pages of records',
    { pages: [{ items: [{ gameId: 'g1', tables: [1] }] }] },
    { pages: [{ items: [{ gameId: 'g1', tables: [], ...locked }] }] },
  ],
  [
    'an answer whose part names it',
    { live: { gameId: 'g1' }, rankings: [1] },
    { live: { gameId: 'g1', viewerRoomId: null, ...locked }, rankings: [], ...locked },
  ],
  [
    'a part of another tournament’s record',
    { gameId: 'g2', players: [1], tournament: { gameId: 'g1', players: [1] } },
    { gameId: 'g2', players: [1], tournament: { gameId: 'g1', players: [], ...locked } },
  ],
])('takes what is private out of %s', (_, data, expected) => {
  const redacted = redactProtectedTournamentData<unknown>(data, 'g1');
  expect(redacted).toEqual(expected);
  // Redacting twice must give the same reference, or each further pass would copy records that are
  // already locked.
  expect(redactProtectedTournamentData(redacted, 'g1')).toBe(redacted);
});

it('says of a tournament that is only being checked no more than is known', () => {
  // The third argument says that no one has confirmed a password, so even the record's own
  // `isPasswordProtected: true` is overwritten with undefined.
  const redacted = redactProtectedTournamentData(
    { gameId: 'g1', isPasswordProtected: true, results: [1] },
    'g1',
    false,
  );
  expect(redacted).toEqual({ gameId: 'g1', results: [], ...unchecked });
});

it('copies nothing that stays as it is, and enters nothing that isn’t plain data', () => {
  // An instance of a class that points to itself: its id matches, but its prototype isn't that of
  // a plain object. A search that went into it would never end.
  const endless = new (class {
    readonly gameId = 'g1';
    readonly self = this;
  })();
  const other = { gameId: 'g2', players: [1] };
  const data = [other, { windowInstance: endless }, { gameId: 'g1', players: [1] }];
  const redacted = redactProtectedTournamentData(data, 'g1');
  expect(redacted[0]).toBe(other);
  expect(redacted[1]).toBe(data[1]);
  // With no record of 'g7' in the data, even the outermost list must be the same one.
  expect(redactProtectedTournamentData(data, 'g7')).toBe(data);
});

/**
 * Fields that are not private, which every row must still show afterwards.
 */
const kept = { gameId: 'g1', tournamentName: 'Owl' };
const emptied = { rankings: [], standings: [], tableStructureHistory: null };
// Undefined access leaves the decision to the entry's own flags, while false overrides an entry
// that claims `hasPasswordAccess: true`. The last row never says that there is a password, so it
// gets the unchecked flags instead of the locked ones.
it.each<[TournamentAccessFlags & JsonRecord, boolean | undefined, JsonRecord]>([
  [{}, undefined, {}],
  [{ hasPasswordAccess: true }, true, { hasPasswordAccess: true }],
  [{ accessRequired: true, accessCode: 'X' }, true, { hasPasswordAccess: true, accessRequired: false }],
  [
    { isPasswordProtected: true, rankings: ['p'], handCount: 9, blindStructureSnapshot: [1] },
    undefined,
    { ...locked, ...emptied },
  ],
  [{ isPasswordProtected: true, hasPasswordAccess: true, winner: 'p' }, false, { ...locked, ...emptied }],
  [{ accessRequired: true, rankings: ['p'] }, undefined, { ...unchecked, ...emptied }],
])('shows of the ranked tournament %o with access %s only %o', (flags, access, expected) => {
  expect(redactProtectedTournamentListing({ ...kept, ...flags }, access)).toEqual({ ...kept, ...expected });
});
