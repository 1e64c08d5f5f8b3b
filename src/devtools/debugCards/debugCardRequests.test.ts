/*
 * Checks which error each kind of server answer, cancellation or timeout becomes, and what the
 * request sent on exit looks like. Settings and a stored session are laid down before each test;
 * the request functions then meet a stubbed fetch, while the exit function is handed its sender as
 * an argument.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { parseSettings, setSettings } from '../../core/settings';
import {
  fetchDebugCardAccessStatus,
  requestDebugCardAccessDisable,
  requestDebugCardAccessEnable,
} from './debugCardRequests';
import { disableDebugCardAccessOnExit } from './disableDebugCardAccessOnExit';

beforeEach(() => {
  vi.stubGlobal('localStorage', { getItem: () => 'S1' });
  const settings = {
    serverSocketUrl: '/socket',
    graphqlUrl: '/graphql',
    siteBaseUrl: '/site/',
    makerSiteDomain: 'example',
  };
  setSettings(parseSettings(settings, 'https://play.example/'));
});
afterEach(() => vi.unstubAllGlobals());

/**
 * The code stands only in the second error, so the search must go past an entry that has no
 * extensions.
 */
const refusal = (code: unknown): object => ({ errors: [{ message: 'No' }, { message: 'No', extensions: { code } }] });

// The lower-case code shows that letter case does not matter, and 5 that a code which is no text
// is no denial. The last body lacks enabled, so parsing fails; its row names no message, which
// leaves the message unchecked.
it.each([
  { body: refusal('debug_card_access_denied'), kind: 'denied', message: 'Debug card access was denied.' },
  { body: refusal('UNAUTHENTICATED'), kind: 'authentication', message: 'Debug card access could not be updated.' },
  { body: refusal(5), kind: 'serverResponse', message: 'Debug card access could not be updated.' },
  { body: { data: { enableDebugCardAccess: { eligible: true } } }, kind: 'malformedResponse' },
])('fails with $kind', async ({ body, ...failure }) => {
  vi.stubGlobal('fetch', async () => Response.json(body));
  await expect(requestDebugCardAccessEnable({ password: 'x' })).rejects.toMatchObject(failure);
});

it('passes on that it was cancelled', async () => {
  const abort = new DOMException('Stopped', 'AbortError');
  vi.stubGlobal('fetch', () => Promise.reject(abort));
  // The very same object must come back, not a wrapped one, so that a caller can tell a
  // cancellation from a failure.
  await expect(fetchDebugCardAccessStatus({})).rejects.toBe(abort);
});

it('gives up a change that the server never answers', async () => {
  // Stands in for the time limit, so that the test decides when it runs out instead of waiting 15
  // seconds.
  const limit = new AbortController();
  vi.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(limit.signal);
  vi.stubGlobal(
    'fetch',
    (_address: string, { signal }: RequestInit) =>
      new Promise((_, reject) => signal!.addEventListener('abort', () => reject(signal!.reason))),
  );
  const change = requestDebugCardAccessDisable();
  limit.abort(new DOMException('Too late', 'TimeoutError'));
  await expect(change).rejects.toMatchObject({ kind: 'connection' });
});

it('switches off with a request that outlives the page, when there is a session', () => {
  // Rejects, yet the second call below still returns true: the answer is not waited for.
  const send = vi.fn(() => Promise.reject(new Error('gone')));
  expect(
    disableDebugCardAccessOnExit(
      () => '/graphql',
      () => null,
      send,
    ),
  ).toBe(false);
  expect(send).not.toHaveBeenCalled();
  expect(
    disableDebugCardAccessOnExit(
      () => '/graphql',
      () => 'S1',
      send,
    ),
  ).toBe(true);
  expect(send).toHaveBeenCalledWith('/graphql', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: 'Bearer S1' },
    body: expect.stringContaining('mutation DisableDebugCardAccess'),
    keepalive: true,
  });
});
