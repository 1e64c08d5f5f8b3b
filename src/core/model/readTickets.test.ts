/*
 * Feeds one mixed list to the ticket reader and checks which entries survive and which of their
 * fields are blanked.
 */
import { expect, it } from 'vitest';
import { readTickets } from './readTickets';

it('keeps the tickets that can be used, and of each what can be read', () => {
  const broken = { _id: 'a', ticketName: 5, expiryDate: 17, tournamentData: 'x', allowedTournaments: null };
  const good = { _id: 'b', ticketName: 'Gold', used: true, allowedTournaments: [null, { gameId: 'g', name: 3 }] };
  // The expected list has two entries, so null, 5 and {} must all be dropped.
  expect(readTickets([null, 5, {}, broken, good])).toMatchObject([
    { _id: 'a', ticketName: undefined, expiryDate: undefined, allowedTournaments: [] },
    { _id: 'b', ticketName: 'Gold', used: true, allowedTournaments: [{ gameId: 'g', name: undefined }] },
  ]);
});
