/*
 * Checks what the list may reveal of a locked tournament and how its rows are grouped by month.
 * The items go through `readPlayedTournament` first, so the tests start from records as the list
 * itself would hold them.
 */
import { expect, it } from 'vitest';
import { readEnglishTexts } from '../../../i18n/testing/readEnglishTexts';
import type { TournamentHistoryItem } from '../data/historyRecords';
import { readPlayedTournament } from '../data/readHistory';
import { redactTournamentHistoryItem } from '../data/tournamentHistoryAccess';
import { toTournamentRows } from './tournamentRows';

const tournament = (fields: object): TournamentHistoryItem =>
  readPlayedTournament({ tournamentGameId: 'g1', ...fields });

/**
 * The fields that must be gone from a locked item. The buy-in isn't among them and is expected to
 * stay.
 */
const secrets = ['user', 'prizePool', 'totalPlayers', 'totalHandCount', 'tournamentTemplateId'] as const;
const played = { prizePool: 900, totalPlayers: 12, totalHandCount: 80, user: { position: 3, prize: 50 }, buyIn: 10 };

it('keeps the result of a locked tournament out of the page until its password is known', () => {
  const item = tournament({ ...played, isPasswordProtected: true, hasPasswordAccess: false });
  const locked = redactTournamentHistoryItem(item);
  // The field itself must be missing: one set to null would fail here.
  for (const field of secrets) expect(locked).not.toHaveProperty(field);
  expect(locked).toMatchObject({
    tournamentGameId: 'g1',
    buyIn: 10,
    isPasswordProtected: true,
    hasPasswordAccess: false,
  });
  // The input is the item already stripped, so this checks only that the flag follows the access
  // now known.
  expect(redactTournamentHistoryItem(locked, true)).toMatchObject({ hasPasswordAccess: true });
});

it('locks what is known to be denied, though the list calls it open', () => {
  const item = tournament({ ...played, isPasswordProtected: false, hasPasswordAccess: true });
  // Without a known access an open item comes back as the same object, not a copy.
  expect(redactTournamentHistoryItem(item)).toBe(item);
  const locked = redactTournamentHistoryItem(item, false);
  expect(locked).toMatchObject({ accessRequired: true, accessCode: 'ACCESS_CONFIGURATION_ERROR' });
  for (const field of secrets) expect(locked).not.toHaveProperty(field);
});

it('puts a heading over each month, as long as the list is in the order of time', () => {
  // Months count from 0, so 3 is April. Local midnight on 1 March can still be February in UTC, so
  // the headings have to go by local time.
  const starts = [new Date(2026, 3, 2), new Date(2026, 2, 30), new Date(2026, 2, 1), null];
  const list = starts.map((start) => tournament({ startTime: start?.toISOString(), status: 'COMPLETED' }));
  const describe = (byMonth: boolean) =>
    toTournamentRows(list, byMonth, readEnglishTexts('History')).map(({ month }) => month ?? 'row');
  // Each heading comes before its rows and counts them: two starts in March give one heading with
  // 2. A missing start gets a heading of its own.
  expect(describe(true)).toEqual([
    { label: 'April 2026', count: 1 },
    'row',
    { label: 'March 2026', count: 2 },
    'row',
    'row',
    { label: 'Unknown month', count: 1 },
    'row',
  ]);
  expect(describe(false)).toEqual(['row', 'row', 'row', 'row']);
});
