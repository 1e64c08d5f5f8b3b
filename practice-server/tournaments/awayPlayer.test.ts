/*
 * Plays a whole tournament on a clock moved by hand, to check what happens to a player who is
 * connected but doesn't act. The guest and five bots fill a six-player tournament; the guest is
 * marked as away, comes back, is marked again, and is finally eliminated.
 */
import { expect, test } from 'vitest';
import { Evening } from '../testing/Evening';
import { eveningProgramme } from './programme';

test('who is away keeps the seat and pays for it, can’t take it home, and plays on when back', () => {
  const evening = new Evening({ tables: [] });
  const { clock, room } = evening;
  const { tournaments } = room;
  const startsAt = clock.now() + 1_000;
  const terms = { ...eveningProgramme[0]!.terms, gameId: 'g1', tournamentId: 't1', templateId: 'quick-six' };
  const tournament = tournaments.announce({ ...terms, registrationOpensAt: 0, startsAt });
  const guest = evening.connect();
  guest.say('authentication/login', { username: 'Ann', password: 'secret' });
  expect(tournaments.register(guest.userId, 'g1')).toBeNull();
  // With the guest these make six, the `minPlayers` of the series; with fewer, `start` would
  // cancel.
  for (let bots = 0; bots < 5; bots += 1) tournaments.admitBot(tournament);
  clock.advance(1_000);
  tournaments.start(tournament);
  clock.advance(5_000);

  const { roomId } = guest.last('room/joinInClient');
  const me = () => guest.last('room/stateUpdate').state.players!.find((player) => player.userId === guest.userId);
  const waitUntilAway = (): void => {
    // Moves on second by second and stops as soon as the guest is marked, for at most 240 seconds.
    for (let seconds = 0; seconds < 240 && !me()?.isTournamentSitOut; seconds += 1) clock.advance(1_000);
    expect(me()?.isTournamentSitOut).toBe(true);
  };
  waitUntilAway();
  for (const event of ['stand', 'topUpAlways', 'sitOutNextHand'])
    guest.say(`room/${event}`, { roomId, requestId: event });
  expect(me()).toMatchObject({ isSitOut: false, isTournamentSitOut: true });
  expect(guest.last('room/leaveFailed')).toMatchObject({ roomId, reason: 'tournamentSeat' });

  guest.say('room/sitBackIn', { roomId });
  expect(me()?.isTournamentSitOut).toBe(false);
  waitUntilAway();
  guest.say('room/leave', { roomId });
  clock.advance(15 * 60_000);
  const { elimination } = tournament.findEntrant(guest.userId)!;
  expect(elimination).not.toBeNull();
  // The seat was held for more than two minutes of play, not given up on leaving.
  expect(elimination!.at).toBeGreaterThan(startsAt + 120_000);
});
