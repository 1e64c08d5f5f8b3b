import { expect, test } from 'vitest';
import { getOfferSeconds } from './useTournamentOffer';

const now = Date.parse('2030-01-01T10:00:00Z');
const rebuy = { tournamentId: 't', chips: 1000, price: 5, secondsToExpire: 30 };
const addon = { tournamentId: 't', chips: 1000, price: 5, maxPerPlayer: 1 };

test.each([
  [30, rebuy],
  [12, { ...rebuy, expiresAt: '2030-01-01T10:00:12.900Z' }],
  [0, { ...rebuy, expiresAt: '2030-01-01T09:59:00Z' }],
  [90, { ...addon, endsAt: '2030-01-01T10:01:30Z' }],
  [90, { ...addon, endsAt: now + 90_000 }],
  [0, { ...addon, endsAt: 'soon' }],
])('leaves %d seconds to answer %j', (seconds, offer) => {
  expect(getOfferSeconds(offer, now)).toBe(seconds);
});
