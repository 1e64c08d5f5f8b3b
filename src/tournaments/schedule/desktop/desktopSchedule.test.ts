/*
 * Checks the texts, the order and the ways of entry that the schedule derives from a tournament
 * record at a fixed moment. Records come from `createTournament`, which runs a raw item through
 * the real normalizer and then lays the changes of the case over it. The functions under test are
 * handed `NOW` instead of reading the clock, so countdowns come out the same on each run. Texts
 * are compared by their keys, because `t` gives back the last part of a key instead of a
 * translation.
 */
import { describe, expect, it } from 'vitest';
import type { TournamentRecord } from '../../../protocol/tournament';
import { normalizeScheduleItem } from '../../record/normalizeTournaments';
import { getRegistrationOffer } from '../../registration/registrationOffer';
import { sortScheduleTournaments } from './scheduleSort';
import { describeStart, scheduleRegistrationText, scheduleStartTimeText } from './scheduleTexts';

/**
 * Noon on 10 March, since months count from 0. It is built from local parts, as "today 12:30" and
 * "11 Mar, 00:00" below are local times as well.
 */
const NOW = new Date(2026, 2, 10, 12).getTime();
const MINUTE = 60_000;
/**
 * 'Tournament:startText.startsIn' becomes 'startsIn'. Two keys with the same last part can't be
 * told apart in these tests.
 */
const t = (key: string): string => key.split('.').at(-1)!;

/**
 * `changes` are applied after normalizing, so they must use the names and values of a finished
 * record, such as 'running', and may hold what the normalizer never sees, such as a start of
 * 'soon'. `startsInMs` goes in before it, and a negative one puts the start in the past.
 */
function createTournament(changes: Record<string, unknown> = {}, startsInMs = 120 * MINUTE): TournamentRecord {
  const item = {
    gameId: 'g1',
    tournamentId: 't1',
    name: 'Night Vault',
    gameType: 'TEXAS',
    status: 'REGISTRATION',
    startTime: new Date(NOW + startsInMs).toISOString(),
    maxPlayers: 100,
    buyIn: 10,
  };
  return { ...normalizeScheduleItem(item)!, ...changes };
}

describe('the start of a tournament', () => {
  // Under way but still open to newcomers. By itself it says nothing of when that ends, so the
  // bare case expects the text without a duration.
  const late = { status: 'running', isLateRegistrationActive: true } as const;
  // The cases sit on the edges of the thresholds. Exactly 5 minutes still counts in seconds
  // (300s), while 999 ms more is rounded down to whole minutes (5min). Exactly 30 minutes is still
  // a countdown, and 1 ms more gives the clock time. Twelve hours after noon is midnight, which is
  // already the next day.
  it.each([
    [{}, 5 * MINUTE + 999, 'startsIn 5min'],
    [{}, 5 * MINUTE, 'startsIn 300s'],
    [{}, 30 * MINUTE, 'startsIn 30min'],
    [{}, 30 * MINUTE + 1, 'today 12:30'],
    [{}, 12 * 60 * MINUTE, '11 Mar, 00:00'],
    [{ ...late, registrationEndsAt: new Date(NOW + 10 * MINUTE + 1).toISOString() }, -MINUTE, 'lateReg 10min'],
    [late, -MINUTE, 'lateRegistration'],
    [{ ...late, lateRegistrationClosedAt: 'before' }, -MINUTE, 'running'],
    [{ startTime: 'soon' }, 0, ''],
    [{ status: 'cancelled' }, MINUTE, 'cancelled'],
  ])('with %o and %i ms to go reads "%s"', (changes, startsInMs, expected) => {
    expect(describeStart(createTournament(changes, startsInMs), NOW, t).text).toBe(expected);
  });
});

it('the panel counts down to the start, and tells of late registration only where its length is known', () => {
  const running = { status: 'running', isLateRegistrationActive: true } as const;
  // Pairs the registration text with only the note of the start time, since the start's own text
  // is a formatted date.
  const describePanel = (tournament: TournamentRecord): unknown[] => [
    scheduleRegistrationText(tournament, NOW, t),
    scheduleStartTimeText(tournament, NOW, t).note,
  ];
  expect(describePanel(createTournament())).toEqual([{ text: '2h 0m', note: null }, '2h 0m']);
  // Registration that lasts 180 minutes for a start 120 minutes ahead has been open for an hour,
  // so the note counts the 2 hours that are left of it.
  expect(describePanel(createTournament({ registrationDurationMinutes: 180 }))[0]).toEqual({
    text: 'opens',
    note: '2h 0m',
  });
  expect(describePanel(createTournament(running, -MINUTE))).toEqual([{ text: 'closes', note: null }, 'started']);
  // Started 1 minute ago with 30 minutes of late registration, which leaves 29.
  expect(describePanel(createTournament({ ...running, lateRegistrationMinutes: 30 }, -MINUTE))[0]).toEqual({
    text: 'lateRegistration',
    note: '29m 0s',
  });
});

describe('the order', () => {
  // Reduces the sorted rows to their ids, so that a failure shows the order and not whole records.
  const sort = (rows: TournamentRecord[], column: string, descending: boolean): string[] =>
    sortScheduleTournaments(rows, { column, descending }, NOW, 'u1').map(({ gameId }) => gameId);

  it('reads digits as numbers, and keeps equal tournaments by start and name in either direction', () => {
    // 'cup 9' and 'Cup 9' must count as equal despite the capital, which leaves the start to
    // decide: 'early' is 1 minute away, 'nine' 2 hours.
    const rows = [
      createTournament({ gameId: 'ten', name: 'Cup 10' }),
      createTournament({ gameId: 'nine', name: 'cup 9' }),
      createTournament({ gameId: 'early', name: 'Cup 9' }, MINUTE),
    ];
    expect(sort(rows, 'name', false)).toEqual(['early', 'nine', 'ten']);
    // Only the names turn round. 'early' still stands before 'nine', as the start isn't reversed.
    expect(sort(rows, 'name', true)).toEqual(['ten', 'early', 'nine']);
    expect(sort(rows, 'prizePool', true)).toEqual(['early', 'nine', 'ten']);
    // 'constructor' is no column, yet each plain object inherits a property of that name. The
    // look-up must not find it, and the order falls back to the start.
    expect(sort(rows, 'constructor', false)).toEqual(['early', 'nine', 'ten']);
  });

  it('puts the player’s own first, then what he can still enter', () => {
    // Being registered helps only before the start: 'playing' and 'done' are the player's own too,
    // but rank behind those that can still be entered.
    const states = {
      done: { status: 'completed', isUserRegistered: true },
      playing: { status: 'running', isUserRegistered: true },
      open: { status: 'registration' },
      late: { status: 'running', isLateRegistrationActive: true },
      own: { status: 'late_registration', isUserRegistered: true },
    };
    const rows = Object.entries(states).map(([gameId, state]) => createTournament({ gameId, ...state }));
    expect(sort(rows, 'status', false)).toEqual(['own', 'late', 'open', 'playing', 'done']);
  });
});

describe('the ways into a tournament', () => {
  const ticket = (_id: string, expiryDate: string) => ({ _id, expiryDate, allowedTournaments: [{ gameId: 'g1' }] });
  // The one that expires later stands first, so that the first case below shows the choice goes by
  // expiry and not by position.
  const tickets = [ticket('late', '2026-06-01'), ticket('soon', '2026-04-01')];
  const open = { state: 'open', takesMoney: false, ticket: null, needsTicket: false };

  // The entry mode is read without regard to capitals. Without a mode only money is taken, even
  // from a player who holds tickets, and an unknown mode takes neither. A `maxPlayers` of 0 means
  // no limit, so 100 players don't fill it. From the very moment of the start a player can no
  // longer unregister.
  it.each([
    [{ registrationEntryMode: 'CASH_OR_TICKET' }, tickets, { ...open, takesMoney: true, ticket: tickets[1] }],
    [{ registrationEntryMode: 'cash_or_ticket' }, [], { ...open, takesMoney: true }],
    [{ registrationEntryMode: 'TICKET_ONLY' }, [], { ...open, needsTicket: true }],
    [{ registrationEntryMode: undefined }, tickets, { ...open, takesMoney: true }],
    [{ registrationEntryMode: 'BY_POST' }, tickets, open],
    [{ registeredPlayerCount: 100 }, tickets, { state: 'full', takesMoney: false }],
    [{ registeredPlayerCount: 100, maxPlayers: 0 }, tickets, { state: 'open' }],
    [{ isRegistrationOpen: false }, tickets, { state: 'closed' }],
    [{ isUserRegistered: true }, tickets, { state: 'registered', canUnregister: true }],
    [{ isUserRegistered: true, startTime: new Date(NOW).toISOString() }, [], { canUnregister: false }],
  ])('with %o', (changes, held, expected) => {
    // `toMatchObject` compares only the properties that are named, so the shorter expectations
    // leave the rest of the offer open.
    expect(getRegistrationOffer(createTournament(changes), { id: 'u1', tickets: held }, NOW)).toMatchObject(expected);
  });
});
