import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { parseSettings, setSettings } from '../settings';
import { pokerGraphqlRequest } from './pokerGraphqlRequest';
import { setPageSessionToken } from './sessionToken';
import { appendSessionToken, siteUrlWithSessionToken } from './siteLinks';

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

function answer(body: unknown, status = 200): void {
  const text = typeof body === 'string' ? body : JSON.stringify(body);
  vi.stubGlobal('fetch', vi.fn(async () => new Response(text, { status })));
}

it('asks in the name of the player', async () => {
  answer({ data: { ok: true }, errors: [] });
  await expect(pokerGraphqlRequest({ query: '{ ok }' })).resolves.toEqual({ ok: true });
  expect(fetch).toHaveBeenCalledWith('https://play.example/graphql', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: 'Bearer S1' },
    body: '{"query":"{ ok }"}',
    signal: undefined,
  });
});

it('asks in the name of this page’s player when another window has signed in as somebody else', async () => {
  setPageSessionToken('S1');
  sessionToken = 'S2';
  answer({ data: {} });
  await pokerGraphqlRequest({ query: '{ ok }' }).finally(() => setPageSessionToken(null));
  expect(vi.mocked(fetch).mock.calls[0]![1]!.headers).toMatchObject({ Authorization: 'Bearer S1' });
});

const denied = { message: 'Denied', extensions: { code: 'UNAUTHENTICATED' } };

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

it('passes on the caller\'s abort, and calls everything else a lost connection', async () => {
  const abort = new DOMException('Stopped', 'AbortError');
  vi.stubGlobal('fetch', vi.fn().mockRejectedValueOnce(abort).mockRejectedValueOnce(new TypeError('offline')));
  await expect(pokerGraphqlRequest({ query: '{ ok }' })).rejects.toBe(abort);
  await expect(pokerGraphqlRequest({ query: '{ ok }' })).rejects.toMatchObject({ kind: 'connection' });
});

it('gives the session token to the operator\'s site and to no other', () => {
  expect(siteUrlWithSessionToken('casino/')).toBe('https://site.example/casino/?pokerToken=S1');
  expect(appendSessionToken('https://site.example/x?pokerToken=old&a=1')).toBe(
    'https://site.example/x?pokerToken=S1&a=1',
  );
  expect(appendSessionToken('https://site.example.evil.test/x')).toBe('https://site.example.evil.test/x');
  expect(appendSessionToken('http://site.example/x')).toBe('http://site.example/x');
  expect(appendSessionToken('no address')).toBe('no address');
  sessionToken = null;
  expect(siteUrlWithSessionToken('/casino/')).toBe('https://site.example/casino/');
});
