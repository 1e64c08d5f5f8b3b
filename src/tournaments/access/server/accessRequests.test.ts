/*
 * Runs the access requests against a stubbed `fetch` and checks what is accepted as an answer,
 * what is rejected as malformed, and which passwords are stopped before anything is sent. The rows
 * vary one granted and one refused answer.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AccessClient } from '../../testing/AccessClient';
import { fetchTournamentAccessStatus, submitTournamentUnlock } from './accessRequests';

const requestId = '9f0c7f9e-2f4e-4c9e-8d5b-0d2f3a1b4c5d';
const granted = {
  success: true,
  code: 'ACCESS_GRANTED',
  gameId: 'g1',
  requestId,
  isPasswordProtected: true,
  hasAccess: true,
  isRegistered: false,
};
/**
 * Still carries the code 'ACCESS_GRANTED', so each row that spreads it sets its own.
 */
const refused = { ...granted, success: false, hasAccess: false };

beforeEach(() => void new AccessClient());
afterEach(() => vi.unstubAllGlobals());

/**
 * Builds a new `Response` for each call, because a body can be read only once.
 */
function answer(data: unknown): void {
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => Response.json({ data })),
  );
}
const unlock = (password = 'owls') => submitTournamentUnlock({ gameId: 'g1', password, requestId });

// A negative wait on a granted answer is raised to 0, and a missing one is read as null.
it.each([
  [
    { ...granted, retryAfterMs: -5 },
    { code: 'ACCESS_GRANTED', retryAfterMs: 0 },
  ],
  [
    { ...refused, code: 'RATE_LIMITED', retryAfterMs: 0 },
    { code: 'RATE_LIMITED', retryAfterMs: 0 },
  ],
  [
    { ...refused, code: 'INVALID_PASSWORD', more: 1 },
    { code: 'INVALID_PASSWORD', retryAfterMs: null },
  ],
])('reads %o', async (unlockTournamentAccess, expected) => {
  answer({ unlockTournamentAccess });
  await expect(unlock()).resolves.toMatchObject(expected);
});

// Each row spoils an otherwise consistent answer, by a foreign id, say, or a `success` that
// contradicts the code. A rate limit needs a wait that isn't negative, so -1 fails here although
// -5 passes on a granted answer.
it.each([
  null,
  { ...granted, gameId: 'g2' },
  { ...granted, requestId: 'another' },
  { ...granted, code: 'toString' },
  { ...granted, success: false },
  { ...refused, code: 'INVALID_PASSWORD', hasAccess: true },
  { ...refused, code: 'RATE_LIMITED' },
  { ...refused, code: 'RATE_LIMITED', retryAfterMs: -1 },
  { ...granted, isRegistered: undefined },
])('takes nothing for granted from %o', async (unlockTournamentAccess) => {
  answer({ unlockTournamentAccess });
  await expect(unlock()).rejects.toMatchObject({ kind: 'malformedResponse' });
});

// Length counts in UTF-8 bytes: 71 letters and an 'é' are 72 characters but 73 bytes, which is too
// long. '猫犬' is only two characters but six bytes, and is sent.
it.each([
  ['owl', 'TOO_SHORT'],
  ['x'.repeat(73), 'TOO_LONG'],
  [`${'x'.repeat(71)}é`, 'TOO_LONG'],
])('sends no password like %s', async (password, reason) => {
  answer({ unlockTournamentAccess: granted });
  await expect(unlock(password)).rejects.toMatchObject({ reason });
  expect(fetch).not.toHaveBeenCalled();
  await expect(unlock('猫犬')).resolves.toMatchObject({ success: true });
});

it('passes on an abort as it is', async () => {
  const abort = new DOMException('Stopped', 'AbortError');
  vi.stubGlobal('fetch', vi.fn().mockRejectedValue(abort));
  // `toBe` asks for the same object, so an abort must not be wrapped in an error of another kind.
  await expect(fetchTournamentAccessStatus('g1')).rejects.toBe(abort);
});
