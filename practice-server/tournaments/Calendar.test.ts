/*
 * Tries the calendar with the real programme on fake clocks, in rooms without cash tables. One
 * test looks at the schedule several times and asks whether it still has something of each kind.
 * The other opens a second room on the storage of the first, and sees what became of a player's
 * two entries.
 */
import { expect, test } from 'vitest';
import { FakeTimers } from '../../src/core/testing/FakeTimers';
import { MemoryStorage } from '../accounts/AccountFile';
import { Evening } from '../testing/Evening';
import { eveningProgramme } from './programme';
import type { Tournament } from './Tournament';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
/**
 * Date.UTC counts months from zero.
 */
const TUESDAY = Date.UTC(2026, 2, 10, 13, 1);

/** What a player finds in the schedule at any time of the day. */
const promises: Record<string, (tournament: Tournament, now: number) => boolean> = {
  'a sit-and-go that starts within two minutes': ({ isRegistrationOpen, terms }, now) =>
    terms.templateId === 'quick-six' && isRegistrationOpen && terms.startsAt <= now + 2 * MINUTE_MS,
  'a large one that takes entries': ({ isRegistrationOpen, terms }) => terms.maxPlayers >= 60 && isRegistrationOpen,
  'one that is running': ({ phase, tables }) => phase === 'running' && tables.length > 0,
  'a satellite': ({ isRegistrationOpen, terms }) => terms.ticketPrizes !== null && isRegistrationOpen,
  'a protected one': ({ isRegistrationOpen, terms }) => terms.password !== null && isRegistrationOpen,
  'one with rebuys and add-ons': ({ isRegistrationOpen, terms }) =>
    terms.rebuy !== null && terms.addOn !== null && isRegistrationOpen,
  'one that was cancelled': ({ phase }) => phase === 'cancelled',
  'results of two days ago': ({ phase, standings, terms }, now) =>
    phase === 'completed' && terms.startsAt < now - 2 * DAY_MS && standings.length > 0,
  'one in three days': ({ isRegistrationOpen, terms }, now) => terms.startsAt > now + 3 * DAY_MS && isRegistrationOpen,
};

// 7.4 is 7:24 in the morning. 23.99 is 36 seconds before midnight, so that the first step of seven
// minutes leads into the next day.
test.each([7.4, 23.99])('the schedule keeps its promises from %s o’clock on', (hour) => {
  const clock = new FakeTimers(Date.UTC(2026, 2, 10) + hour * HOUR_MS);
  const { room } = new Evening({ tables: [], tournaments: eveningProgramme, clock });
  const { tournaments } = room;
  // Gives names instead of a yes or no, so that a failure tells which promises were broken.
  const listBroken = (): string[] =>
    Object.keys(promises).filter((name) => !tournaments.all.some((one) => promises[name]!(one, clock.now())));
  const count = tournaments.all.length;
  expect(listBroken()).toEqual([]);
  for (let step = 0; step < 3; step += 1) {
    clock.advance(7 * MINUTE_MS);
    expect(listBroken()).toEqual([]);
  }
  // Old tournaments have to be forgotten about as fast as new ones are announced, or the list
  // would grow without end.
  expect(Math.abs(tournaments.all.length - count)).toBeLessThan(0.1 * count);
  room.close();
});

test('after a breakdown of the server players are still in what is to come, and have back what they paid for the rest', () => {
  // The storage is all that the two rooms share.
  const storage = new MemoryStorage();
  const before = new Evening({ tables: [], tournaments: eveningProgramme, storage, clock: new FakeTimers(TUESDAY) });
  const guest = before.connect();
  guest.say('authentication/login', { username: 'Ann', password: 'secret' });
  const { userId } = guest;
  // The first in the room's list that takes entries, which needn't be the one that starts first.
  const findNext = (templateId: string): Tournament =>
    before.room.tournaments.all.find(
      ({ isRegistrationOpen, terms }) => terms.templateId === templateId && isRegistrationOpen,
    )!;
  const [soon, later] = [findNext('quick-six'), findNext('summit')];
  // Null means that nothing stood against the entry.
  for (const { terms } of [soon, later]) expect(before.room.tournaments.register(userId, terms.gameId)).toBeNull();
  // Long enough for the sit-and-go, which starts within two minutes, and too short for the other.
  before.clock.advance(3 * MINUTE_MS);
  expect([soon.phase, later.phase]).toEqual(['running', 'announced']);

  // The first room is never closed, as in a breakdown. Its clock stands still from here on, and
  // the new one begins a minute later.
  const clock = new FakeTimers(before.clock.now() + MINUTE_MS);
  const { room } = new Evening({ tables: [], tournaments: eveningProgramme, storage, clock });
  expect(room.tournaments.find(soon.terms.gameId)?.phase).toBe('cancelled');
  expect(room.tournaments.find(later.terms.gameId)?.findEntrant(userId)).toBeDefined();
  const { buyIn, entryFee } = later.terms;
  // He began with 100,000 cents. Only the entry that still stands is missing, so the cancelled one
  // was paid back in full.
  expect(room.book.get(userId).wallet).toBe(100_000 - buyIn - entryFee);
});
