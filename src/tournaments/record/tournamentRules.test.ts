/*
 * Checks the registration rules, start texts, state texts and tickets against a clock frozen at
 * noon. Records come from create, which normalizes a small schedule item and lays the changes of a
 * test over it. The translator is a stub, so expected texts are mostly the last part of a
 * translation key. Many cases are tables whose rows put two facts in conflict to pin down which
 * one wins.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { TournamentRecord, TournamentTicket } from '../../protocol/tournament';
import { normalizeScheduleItem } from './normalizeTournaments';
import {
  canRegisterForTournament,
  getLateRegistrationRemainingMs,
  getRegistrationEntryMode,
  isLateRegistrationOpen,
} from './registration';
import {
  formatStartCountdown,
  formatStartDistance,
  formatTimeLeft,
  getStartCountdownProgress,
  getStartPhaseLabel,
  tournamentStartText,
} from './startTexts';
import { describeBriefTournamentState, describeTournamentState } from './stateTexts';
import { eligibleTicketsForTournament, groupTicketsForDisplay } from './tickets';

const NOW = Date.parse('2026-01-01T12:00:00Z');
const MINUTE_MS = 60_000;
/**
 * Minutes from the frozen noon; a negative number lies in the past.
 */
const at = (minutes: number): string => new Date(NOW + minutes * MINUTE_MS).toISOString();
/**
 * 'Tournament:startText.lateReg' becomes 'lateReg', which keeps the tests free of real wording.
 */
const t = (key: string): string => key.split('.').at(-1)!;

// The rules fall back on the server clock when no time is passed, so the frozen time makes the
// differences exact.
beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => void vi.useRealTimers());

/**
 * Changes go on after normalizing and so must already have the record's form, such as a status in
 * small letters. Without changes the tournament starts in 30 minutes and has 9 seats.
 */
function create(changes: Partial<TournamentRecord> = {}): TournamentRecord {
  const item = {
    gameId: 'g',
    tournamentId: 't',
    name: 'Noon',
    gameType: 'TEXAS',
    status: 'REGISTRATION',
    startTime: at(30),
  };
  return { ...normalizeScheduleItem(item)!, maxPlayers: 9, ...changes };
}

describe('registration', () => {
  // Ten minutes after the start, so a late registration of 30 minutes has 20 left.
  const started = { status: 'running', startTime: at(-10) } as const;
  // The ordinary flag is off, so a yes can come only from the late check.
  const lateOnly = { isRegistrationOpen: false, isLateRegistrationActive: true };

  it.each<[string, Partial<TournamentRecord>, boolean]>([
    ['before the start', {}, true],
    ['when the server closes it', { isRegistrationOpen: false }, false],
    ['while it starts', { status: 'starting' }, false],
    ['while it starts, if the server says so', { status: 'starting', isRegistrationOpen: true }, true],
    ['in a break', { status: 'paused', isRegistrationOpen: true }, false],
    ['late', { ...started, lateRegistrationMinutes: 30 }, true],
    ['late, when all seats are taken', { ...started, lateRegistrationMinutes: 30, registeredPlayerCount: 9 }, false],
    ['late, without a limit', { ...started, lateRegistrationMinutes: 30, maxPlayers: 0 }, true],
    ['late, when only that is open', { status: 'late_registration', ...lateOnly }, true],
    ['late, when the status does not say so', { status: 'registration', ...lateOnly }, true],
    ['while it is played, if the server says so', { ...started, isRegistrationOpen: true }, true],
    [
      'late, against the server’s word',
      { ...started, lateRegistrationMinutes: 30, isLateRegistrationActive: false },
      false,
    ],
    [
      'at the final table',
      { ...started, isLateRegistrationActive: true, tournamentExtraInformation: { isFinalTable: true } },
      false,
    ],
    ['once it was closed', { isRegistrationOpen: true, lateRegistrationClosedAt: at(-1) }, false],
  ])('%s', (_when, changes, isOpen) => {
    // No time is passed, which also covers the default clock.
    expect(canRegisterForTournament(create(changes))).toBe(isOpen);
  });

  it('counts late registration down by its length or by its end', () => {
    expect(getLateRegistrationRemainingMs(create({ ...started, lateRegistrationMinutes: 30 }))).toBe(20 * MINUTE_MS);
    // The record has no length in minutes here, so the end date is what counts.
    expect(getLateRegistrationRemainingMs(create({ ...started, registrationEndsAt: at(5) }))).toBe(5 * MINUTE_MS);
    // With neither length nor end the answer is 0, not NaN.
    expect(getLateRegistrationRemainingMs(create(started))).toBe(0);
    expect(isLateRegistrationOpen(null)).toBe(false);
  });

  it.each([
    ['CASH_OR_TICKET', 'cash_or_ticket'],
    [undefined, 'cash_only'],
    ['BARTER', null],
  ])('reads the way in "%s" as %s', (registrationEntryMode, mode) => {
    expect(getRegistrationEntryMode(create({ registrationEntryMode }))).toBe(mode);
  });
});

describe('the time to the start', () => {
  // Each row gives the minutes ahead, the distance and the countdown. The values sit around the
  // limits: at 1 minute the two differ, "60s" against "00:01", and only beyond 60 does the
  // distance switch from minutes to hours.
  it.each([
    [1, '60s', '00:01'],
    [1.1, '1min', '00:01'],
    [60, '60min', '01:00'],
    [60.5, '1h 0m', '01:00'],
    [0.5, '30s', '30s'],
  ])('%d minutes ahead', (minutes, distance, countdown) => {
    const tournament = create({ startTime: at(minutes) });
    expect([formatStartDistance(tournament), formatStartCountdown(tournament)]).toEqual([distance, countdown]);
  });

  it('is told in words and shares', () => {
    expect(tournamentStartText(create(), t)).toEqual({ label: 'startsIn', text: '30:00', color: '#FFC100' });
    // The start is still 30 minutes ahead, yet the break is what gets told.
    expect(tournamentStartText(create({ status: 'paused' }), t)).toMatchObject({ label: null, text: 'onBreak' });
    // 30 of the last 60 minutes are left.
    expect(getStartCountdownProgress(create())).toBe(50);
    expect([26 * 60, 59.98, -1].map((minutes) => formatTimeLeft(at(minutes), t))).toEqual([
      '1d 2h',
      '59m 58s',
      'ended',
    ]);
  });
});

it('late registration without a known end is told without a time', () => {
  // The server's flag opens late registration, but no length or end is given, so the remaining
  // time is 0.
  const late = create({ status: 'running', startTime: at(-10), isLateRegistrationActive: true });
  expect(tournamentStartText(late, t)).toEqual({ label: null, text: 'lateRegistration', color: '#EF1552' });
  expect([getStartPhaseLabel(late, t), formatStartDistance(late)]).toEqual(['lateRegistration', '']);
  // An end five minutes ahead is all it takes to bring the countdown back.
  const ending = { ...late, registrationEndsAt: at(5) };
  expect(tournamentStartText(ending, t)).toMatchObject({ label: 'lateReg', text: '05:00' });
  expect([getStartPhaseLabel(ending, t), formatStartDistance(ending)]).toEqual(['lateReg', '5min']);
});

describe('tickets', () => {
  // The second entry matches the game id that create sets; the first supplies the name for the
  // group label.
  const admitting = { allowedTournaments: [{ templateId: 'x', name: 'Gold' }, { gameId: 'g' }] };
  // "soon" lists the same tournaments in reverse, to show that their order doesn't split a group.
  // "other" has the right gameId but a different tournamentId.
  const tickets: TournamentTicket[] = [
    { _id: 'undated', ...admitting },
    { _id: 'used', used: true, ...admitting },
    { _id: 'soon', expiryDate: at(10), allowedTournaments: admitting.allowedTournaments.toReversed() },
    { _id: 'expired', expired: true, ...admitting },
    { _id: 'own', tournamentId: 't', expiryDate: at(5) },
    { _id: 'other', gameId: 'g', tournamentId: 'z' },
  ];

  it('that admit come in the order in which they run out', () => {
    // "own" gets in by its tournamentId and runs out first; "undated" never runs out and comes
    // last. "other" stays out because its gameId isn't looked at.
    expect(eligibleTicketsForTournament(tickets, create()).map(({ _id }) => _id)).toEqual(['own', 'soon', 'undated']);
    expect(eligibleTicketsForTournament(null, create())).toEqual([]);
  });

  it('for the same tournaments stand together, and expired ones last', () => {
    const entries = groupTicketsForDisplay(tickets).map(({ groupIndex, groupLabel, groupSize, ticket }) => [
      ticket._id,
      groupLabel,
      `${groupIndex + 1}/${groupSize}`,
    ]);
    // By date and id "other" sorts before "undated", but the Gold group already took its place
    // with "soon", so all three Gold tickets precede it. "used" is still shown, while "expired"
    // goes to the end without a label.
    expect(entries).toEqual([
      ['own', 'Tournament tickets', '1/1'],
      ['soon', 'Gold', '1/3'],
      ['undated', 'Gold', '2/3'],
      ['used', 'Gold', '3/3'],
      ['other', 'Tournament tickets', '1/1'],
      ['expired', '', '1/1'],
    ]);
  });
});

// The rows with two facts fix the order: registered beats late registration by status, late entry
// beats running, and a break or cancellation beats both flags.
it.each<[Partial<TournamentRecord>, string]>([
  [{ isUserRegistered: true }, 'registered'],
  [{ status: 'late_registration', isUserRegistered: true }, 'registered'],
  [{ status: 'running', isUserRegistered: true, isLateRegistrationActive: true }, 'lateRegistration'],
  [{ status: 'running', isLateRegistrationActive: true }, 'lateRegistration'],
  [{ status: 'running', isUserRegistered: true }, 'running'],
  [{ status: 'paused', isLateRegistrationActive: true }, 'onBreak'],
  [{ status: 'cancelled', isUserRegistered: true }, 'cancelled'],
  [{ status: 'starting' }, 'registering'],
  [{ status: 'registering' }, 'registering'],
])('the state of a tournament with %o reads "%s"', (changes, text) => {
  // For "registering" the expected text is the raw status, as the table of the full version has no
  // such entry.
  expect(describeTournamentState(create(changes), 'me', t).text).toBe(text);
});

// No colour for registered players is passed, so the first row expects the colour of the
// registration status.
it.each<[Partial<TournamentRecord>, string, string]>([
  [{ isUserRegistered: true }, 'registered', '#77a4ff'],
  [{ isUserRegistered: true, status: 'running', isLateRegistrationActive: true }, 'lateRegistration', '#EF1552'],
  [{ status: 'running' }, 'inPlay', '#6BD2FF'],
  [{ status: 'paused' }, 'onBreak', '#FF9800'],
])('the brief state of a tournament with %o reads "%s"', (changes, text, color) => {
  expect(describeBriefTournamentState(create(changes), 'me', t)).toEqual({ text, color });
});
