/*
 * Checks how the settings file is fetched, parsed and refused. Some tests call the parser directly
 * with one field of a valid file replaced; the others stub the global `fetch` and go through
 * `loadSettings`, so that addresses, defaults and error texts are seen as the page would get them.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { getSettings, loadSettings, parseSettings, ServerAwayError } from './settings';

/**
 * The file name and the query drop out when addresses are resolved: "./socket" lands in
 * "/client/", "/graphql" at the root. Being https, the page also turns on the check for encrypted
 * addresses.
 */
const PAGE = 'https://play.example/client/index.html?x=1';
const file = {
  serverSocketUrl: './socket',
  graphqlUrl: '/graphql',
  siteBaseUrl: 'http://0.0.0.0:8080/site/',
  makerSiteDomain: 'play.example',
  developerUserNames: ['dev'],
  priceFeedUrl: './websocket/',
};

// The stubbed `fetch` is global and would otherwise reach into the next test.
afterEach(() => vi.unstubAllGlobals());

function serve(body: string, status = 200): void {
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => new Response(body, { status })),
  );
}

// Both forms come to the same list: spaces around a name go, and so does the empty piece after the
// last comma.
it.each([[[' Ann', 'Bob']], ['Ann , Bob,']])('reads the names of %j', (tournamentDebugAccounts) => {
  const settings = parseSettings({ ...file, tournamentDebugAccounts }, PAGE);
  expect(settings.tournamentDebugAccounts).toEqual(['Ann', 'Bob']);
});

it.each(['graphql', 'graphql.php', 'api/graphql.php', 'v1.2/graphql', '../graphql'])(
  'finds %s beside the page',
  (graphqlUrl) => {
    expect(parseSettings({ ...file, graphqlUrl }, PAGE).graphqlUrl).toBe(new URL(graphqlUrl, PAGE).href);
  },
);

// An https page may use unencrypted addresses on its own computer only; a page served by http may
// use them for other hosts too.
it.each([
  { page: PAGE, setting: { serverSocketUrl: 'ws://localhost:5000/socket' } },
  { page: PAGE, setting: { serverSocketUrl: 'ws://127.0.0.1/socket' } },
  { page: PAGE, setting: { siteBaseUrl: 'http://localhost' } },
  { page: 'http://play.example/', setting: { serverSocketUrl: 'ws://play.example/socket' } },
  { page: 'http://play.example/', setting: { siteBaseUrl: 'http://play.example/site' } },
])('lets $page speak to $setting', ({ page, setting }) => {
  expect(parseSettings({ ...file, ...setting }, page)).toMatchObject(setting);
});

describe('loadSettings', () => {
  it('resolves relative addresses against the page', async () => {
    serve(JSON.stringify(file));
    await loadSettings(PAGE);
    // The settings are looked for beside the page, without its query, and "reload" makes the
    // browser pass over its cached copy.
    expect(fetch).toHaveBeenCalledWith(
      'https://play.example/client/settings.json',
      expect.objectContaining({ cache: 'reload' }),
    );
    expect(getSettings()).toEqual({
      serverSocketUrl: 'wss://play.example/client/socket',
      graphqlUrl: 'https://play.example/graphql',
      siteBaseUrl: 'http://localhost:8080/site',
      makerSiteDomain: 'play.example',
      developerUserNames: ['dev'],
      siteOnlyUserNames: [],
      communityChat: true,
      priceFeedUrl: 'wss://play.example/client/websocket/',
      telegramBotUrl: null,
      telegramChannelUrl: null,
      telegramStickersUrl: null,
      tournamentDebugAccounts: [],
      allowInsecureTournamentUnlock: false,
      allowInsecureAvatars: false,
    });
  });

  it.each([
    { name: 'a missing file', body: '', status: 404, text: 'could not be loaded from https://play.example' },
    { name: 'a file that is no JSON', body: '<html>', status: 200, text: 'not valid JSON' },
    { name: 'a list', body: '[]', status: 200, text: 'must be a JSON object' },
    {
      name: 'a missing address',
      body: JSON.stringify({ ...file, graphqlUrl: '' }),
      status: 200,
      text: '"graphqlUrl" is missing',
    },
    {
      name: 'a broken address',
      body: JSON.stringify({ ...file, serverSocketUrl: 'wss://:0:0' }),
      status: 200,
      text: '"serverSocketUrl" is not an address',
    },
    ...['play.example/socket', '10.0.0.5:8080/socket', 'localhost:8080/socket'].map((address) => ({
      name: `the address ${address}, which has no scheme`,
      body: JSON.stringify({ ...file, serverSocketUrl: address }),
      status: 200,
      text: `"serverSocketUrl" is not an address: ${address}`,
    })),
    ...[
      { setting: { serverSocketUrl: 'ws://play.example/socket' }, text: '"serverSocketUrl" must begin with "wss://"' },
      { setting: { serverSocketUrl: './socket#a' }, text: '"serverSocketUrl" must not have a "#"' },
      { setting: { graphqlUrl: 'http://play.example/graphql' }, text: '"graphqlUrl" must begin with "https://"' },
      { setting: { graphqlUrl: 'wss://play.example/graphql' }, text: '"graphqlUrl" must begin with "https://"' },
      { setting: { siteBaseUrl: 'http://localhost.example' }, text: '"siteBaseUrl" must begin with "https://"' },
    ].map(({ setting, text }) => ({
      name: `an address that browsers refuse: ${Object.values(setting)}`,
      body: JSON.stringify({ ...file, ...setting }),
      status: 200,
      text,
    })),
    {
      name: 'a wrong scheme',
      body: JSON.stringify({ ...file, serverSocketUrl: 'wws://play.example/socket' }),
      status: 200,
      text: '"serverSocketUrl" is not the address of a WebSocket',
    },
  ])('says what is wrong with $name', async ({ body, status, text }) => {
    serve(body, status);
    await expect(loadSettings(PAGE)).rejects.toThrow(text);
  });

  // Only a missing file is blamed on the settings; a failed request or a 502 counts as a server
  // that is away.
  it.each([
    { name: 'no network', answer: () => Promise.reject(new TypeError('Failed to fetch')), isAway: true },
    { name: 'a proxy without its server', answer: async () => new Response('', { status: 502 }), isAway: true },
    { name: 'a missing file', answer: async () => new Response('', { status: 404 }), isAway: false },
  ])('tells a server that is away from one without settings: $name', async ({ answer, isAway }) => {
    // Stubbed directly, because `serve` always answers and cannot reject as a lost network does.
    vi.stubGlobal('fetch', vi.fn(answer));
    const failure = await loadSettings(PAGE).catch((error: unknown) => error);
    // `ServerAwayError` is an `Error` as well, and both carry the same text here, so only the
    // class tells them apart.
    expect(failure instanceof ServerAwayError).toBe(isAway);
  });
});
