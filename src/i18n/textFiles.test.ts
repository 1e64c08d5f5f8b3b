/*
 * Loads namespaces as in a build that has put the signed-in texts into one file, and checks both
 * the texts and the addresses asked for. `Cash` and `Casino` share an address, so a single request
 * serves both.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

const texts: Record<string, unknown> = {
  common: { close: 'Close' },
  SignedIn: { Cash: { deposit: 'Deposit' }, Casino: { play: 'Play' } },
};
const requests: string[] = [];

beforeEach(() => {
  // The module keeps its library and its requests, so it's imported anew after the mocks are set.
  vi.resetModules();
  const versions = new Map(Object.keys(texts).map((file) => [file, '1']));
  vi.doMock('./textVersions', () => ({ textVersions: versions }));
  vi.stubGlobal('fetch', async (address: string) => {
    requests.push(address);
    return Response.json(texts[/(\w+)\.json/.exec(address)![1]!]);
  });
});
afterEach(() => {
  vi.doUnmock('./textVersions');
  vi.unstubAllGlobals();
});

it('a build’s texts for who signs in come all at once', async () => {
  const { loadNamespaces, t } = await import('./textFiles');
  await loadNamespaces(['common', 'Cash', 'Casino']);
  expect(['close', 'Cash:deposit', 'Casino:play'].map((key) => t(key))).toEqual(['Close', 'Deposit', 'Play']);
  expect(requests).toEqual(['./locales/en/common.json?v=1', './locales/en/SignedIn.json?v=1']);
});
