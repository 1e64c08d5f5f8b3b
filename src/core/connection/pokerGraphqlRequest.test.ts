/*
 * Checks what a GraphQL request sends, how each way of failing is sorted into a kind, and which
 * addresses are given the session token. `fetch`, `localStorage` and `location` are stubbed, so a
 * request runs through the real settings, token and waiting code without a network. Tests steer it
 * through `sessionToken`, which the storage stub reads, and through `answer`, which sets the
 * response. The page's own token is module state and outlives a test, so whoever sets it must
 * clear it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { parseSettings, setSettings } from '../settings';
import { pokerGraphqlRequest } from './pokerGraphqlRequest';
import { setPageSessionToken } from './sessionToken';
import { appendSessionToken, siteUrlWithSessionToken } from './siteLinks';

/**
 * The storage stub reads this at each call, so a test can still change it after `beforeEach` has
 * run.
 */
let sessionToken: string | null;

beforeEach(() => {
  sessionToken = 'S1';
  vi.stubGlobal('localStorage', { getItem: () => sessionToken });
  vi.stubGlobal('location', { href: 'https://play.example/' });
  const settings = {
    serverSocketUrl: '/socket',
    graphqlUrl: '/graphql',
    siteBaseUrl: 'https://site.example/',
    makerSiteDomain: 'example',
  };
  setSettings(parseSettings(settings, 'https://play.example/'));
});
afterEach(() => vi.unstubAllGlobals());

/**
 * A string goes out as it stands, so `oops` arrives as something that is no JSON; anything else is
 * serialised first.
 */
function answer(body: unknown, status = 200): void {
  const text = typeof body === 'string' ? body : JSON.stringify(body);
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => new Response(text, { status })),
  );
}

it('asks in the name of the player', async () => {
  answer({ data: { ok: true }, errors: [] });
  await expect(pokerGraphqlRequest({ query: '{ ok }' })).resolves.toEqual({ ok: true });
  expect(fetch).toHaveBeenCalledWith('https://play.example/graphql', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: 'Bearer S1' },
    body: '{"query":"{ ok }"}',
    signal: expect.any(AbortSignal),
  });
});

it.each([
  ['another window has signed in as somebody else', 'S2'],
  ['the browser keeps nothing', null],
])('asks in the name of this page’s player when %s', async (_, storedToken) => {
  setPageSessionToken('S1');
  sessionToken = storedToken;
  answer({ data: {} });
  // Unstubbing the globals doesn't reach the module's own token; left at S1, it would outrank the
  // null that later tests put into storage.
  await pokerGraphqlRequest({ query: '{ ok }' }).finally(() => setPageSessionToken(null));
  expect(vi.mocked(fetch).mock.calls[0]![1]!.headers).toMatchObject({ Authorization: 'Bearer S1' });
});

const denied = { message: 'Denied', extensions: { code: 'UNAUTHENTICATED' } };

// A message from the server outranks the text made from the status. The `Half` and `Denied` rows
// come with status 200 and data, yet fail, because one listed error is enough.
it.each([
  { body: 'oops', status: 500, kind: 'serverResponse', message: 'GraphQL request failed (500)' },
  { body: { errors: [{ message: 'No' }] }, status: 400, kind: 'serverResponse', message: 'No' },
  { body: {}, status: 401, kind: 'authentication', message: 'GraphQL request failed (401)' },
  { body: { data: {}, errors: [{ message: 'Half' }] }, status: 200, kind: 'serverResponse', message: 'Half' },
  { body: { data: {}, errors: [denied] }, status: 200, kind: 'authentication', message: 'Denied' },
  { body: {}, status: 200, kind: 'malformedResponse', message: 'No data returned from GraphQL' },
])('fails with $kind: $message', async ({ body, status, kind, message }) => {
  answer(body, status);
  await expect(pokerGraphqlRequest({ query: '{ ok }' })).rejects.toMatchObject({ kind, message });
});

it('sends nothing without a session', async () => {
  sessionToken = null;
  answer({ data: {} });
  await expect(pokerGraphqlRequest({ query: '{ ok }' })).rejects.toMatchObject({ kind: 'authentication' });
  expect(fetch).not.toHaveBeenCalled();
});

describe("a request whose answer doesn't come, or only its beginning,", () => {
  // Never resolves: it only rejects, with the signal's reason, once the signal is aborted.
  const untilAborted = (signal: AbortSignal) =>
    new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason as Error)));
  const stuckBody = (signal: AbortSignal): ReadableStream =>
    new ReadableStream({ start: (body) => void untilAborted(signal).catch((error) => body.error(error)) });
  const silences: [string, (signal: AbortSignal) => Promise<Response>][] = [
    ['no answer', untilAborted],
    ['a head without a body', async (signal) => new Response(stuckBody(signal))],
  ];

  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each(silences)('ends as a lost connection: %s', async (_, respond) => {
    vi.stubGlobal('fetch', (_address: string, { signal }: { signal: AbortSignal }) => respond(signal));
    // The expectation is attached before the clock runs, so the rejection finds a handler when it
    // comes.
    const request = expect(pokerGraphqlRequest({ query: '{ ok }' })).rejects.toMatchObject({ kind: 'connection' });
    await vi.runAllTimersAsync();
    await request;
  });

  it.each(silences)("ends with the caller's abort: %s", async (_, respond) => {
    vi.stubGlobal('fetch', (_address: string, { signal }: { signal: AbortSignal }) => respond(signal));
    const caller = new AbortController();
    const request = expect(pokerGraphqlRequest({ query: '{ ok }', signal: caller.signal })).rejects.toMatchObject({
      name: 'AbortError',
    });
    // One second is well inside the default patience of 20, so it is the caller's abort that ends
    // the request, not the timeout.
    await vi.advanceTimersByTimeAsync(1000);
    caller.abort();
    await request;
  });
});

it('waits for a slow answer as long as more of it comes', async () => {
  vi.useFakeTimers();
  const parts = ['{"data":', '{"ok":', 'true', '}}'];
  // Five pulls of 15 seconds each, four parts and the closing, take 75 seconds in all. That is far
  // beyond the 20 seconds of patience, but no single gap reaches them.
  const slow = new ReadableStream({
    async pull(body) {
      await new Promise((resolve) => setTimeout(resolve, 15_000));
      const part = parts.shift();
      if (part) body.enqueue(new TextEncoder().encode(part));
      else body.close();
    },
  });
  vi.stubGlobal('fetch', async () => new Response(slow));
  const request = pokerGraphqlRequest({ query: '{ ok }' });
  await vi.runAllTimersAsync();
  // Done here because this test stands outside the group whose `afterEach` restores the clock.
  vi.useRealTimers();
  expect(await request).toEqual({ ok: true });
});

it('calls a broken link a lost connection', async () => {
  vi.stubGlobal('fetch', vi.fn().mockRejectedValueOnce(new TypeError('offline')));
  await expect(pokerGraphqlRequest({ query: '{ ok }' })).rejects.toMatchObject({ kind: 'connection' });
});

it("gives the session token to the operator's site and to no other", () => {
  expect(siteUrlWithSessionToken('casino/')).toBe('https://site.example/casino/?pokerToken=S1');
  expect(appendSessionToken('https://site.example/x?pokerToken=old&a=1')).toBe(
    'https://site.example/x?pokerToken=S1&a=1',
  );
  // The whole origin is compared, not the beginning of the address: here the host differs, in the
  // next line the scheme.
  expect(appendSessionToken('https://site.example.evil.test/x')).toBe('https://site.example.evil.test/x');
  expect(appendSessionToken('http://site.example/x')).toBe('http://site.example/x');
  expect(appendSessionToken('no address')).toBe('no address');
  sessionToken = null;
  expect(siteUrlWithSessionToken('/casino/')).toBe('https://site.example/casino/');
});
