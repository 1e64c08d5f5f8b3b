/*
 * Checks the two choices the desktop home page makes: which all-in or fold tables are featured and
 * where they stand, and which tournament is highlighted. The reading of series names and the
 * countdown's text are checked along with them.
 */
import { describe, expect, it } from 'vitest';
import type { LobbyRoom } from '../../../protocol/lobby';
import type { TournamentRecord } from '../../../protocol/tournament';
import { normalizeScheduleItem } from '../../../tournaments/record/normalizeTournaments';
import { createFeaturedTablesSelector } from './featuredTablesSelector';
import { findHighlightedTournament, formatCountdownHms, parseUltimateSeriesBuyIn } from './highlightedTournament';

/**
 * The usual start of a test tournament, and also the present moment in the countdown cases.
 */
const START = '2036-01-01T12:00:00Z';

/**
 * The changes are laid over the finished record, after normalizing, so a start such as "soon"
 * reaches the tested code as it was written.
 */
function createTournament(changes: Partial<TournamentRecord>): TournamentRecord {
  const item = {
    gameId: 'g',
    tournamentId: 't',
    name: 'Noon',
    gameType: 'TEXAS',
    status: 'REGISTRATION',
    startTime: START,
  };
  return { ...normalizeScheduleItem(item)!, ...changes };
}

it('leaves each featured table in its place while players come and go', () => {
  const select = createFeaturedTablesSelector();
  // All calls share one selector, so each expectation builds on the one before it. Every call
  // makes a new rooms array, without which the selector would return its last answer.
  const showAfter = (counts: Record<string, number>): string => {
    const rooms = Object.entries(counts).map(([roomId, count]) => {
      const players = Array.from({ length: count }, () => ({}));
      return { roomId, type: 'aof', maxPlayers: 3, players } as unknown as LobbyRoom;
    });
    return select({ lobby: { rooms, chatMessages: [] } })
      .map((room) => room.roomId)
      .join(' ');
  };
  // Nothing is shown yet, so the order is that of the player counts, and d, with nobody, is left
  // out of the three.
  expect(showAfter({ a: 1, b: 2, c: 1, d: 0 })).toBe('b a c');
  // Now c and d are the busiest, but a and b are still among the candidates and keep their places.
  expect(showAfter({ a: 1, b: 1, c: 2, d: 2 })).toBe('b a c');
  // It is full: the next best takes its place, and no other moves.
  expect(showAfter({ a: 3, b: 1, c: 2, d: 0 })).toBe('b d c');
  // With a and b both full, nobody is left for the first place, and the gap closes.
  expect(showAfter({ a: 3, b: 3, c: 2, d: 0 })).toBe('d c');
});

describe('the tournament of the hour', () => {
  // What stands before the first bracket has to be the whole series name, in any case and with or
  // without spaces or a dollar sign. A word before "Ultimate" or after the number rules a name
  // out.
  it.each([
    ['Ultimate $100 (Deepstack)', 100],
    ['ULTIMATE50', 50],
    ['Ultimate Bounty', null],
    ['The Ultimate 50', null],
    ['Ultimate 50 Turbo', null],
    ['(Ultimate 50)', null],
  ])('reads the series of "%s" as %s', (name, buyIn) => {
    expect(parseUltimateSeriesBuyIn(name)).toBe(buyIn);
  });

  // It starts an hour before the usual start, so a win over it shows that the series comes before
  // the time.
  const special = createTournament({ name: 'Sunday Special', startTime: '2036-01-01T11:00:00Z' });
  const unreadable = createTournament({ name: 'Someday', startTime: 'soon' });

  it('is the next of the series, else the next of all', () => {
    const ultimate = createTournament({ name: 'Ultimate 50 (Turbo)' });
    const later = createTournament({ name: 'Ultimate 10', startTime: '2036-01-02T12:00:00Z' });
    expect(findHighlightedTournament([unreadable, later, special, ultimate])).toBe(ultimate);
    expect(findHighlightedTournament([unreadable, createTournament({}), special])).toBe(special);
    expect(findHighlightedTournament([])).toBeUndefined();
  });

  // Hours are not turned into days: four days and a little over four hours read as 100. A start in
  // the past stays at zero.
  it.each([
    ['2036-01-01T12:00:01.900Z', '00:00:01'],
    ['2036-01-05T16:05:09Z', '100:05:09'],
    ['2036-01-01T11:59:00Z', '00:00:00'],
    ['soon', '00:00:00'],
  ])('starts at %s: %s', (start, text) => {
    expect(formatCountdownHms(Date.parse(start), Date.parse(START))).toBe(text);
  });
});
