/*
 * Runs link actions from end to end, with only the GraphQL request, the session storage and the
 * callbacks replaced. Every request gets the same answers object, from which each reader takes its
 * own root field, so a test changes one field to change one answer. Launched sessions collect in
 * opened, and the variables of the mocked calls show what was asked and in which order. Both are
 * reset before each test.
 */
import { QueryClient } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { pokerGraphqlRequest } from '../../../core/connection/pokerGraphqlRequest';
import { MemoryStorage } from '../../../core/testing/testEnvironment';
import type { CasinoGameSession } from '../../../core/model/AppState';
import { runCasinoLinkAction, type CasinoLinkAction, type CasinoLinkRequest } from './casinoLink';
import { subscribeCasinoLobbyPreset, takeCasinoLobbyPreset } from './casinoLobbyPreset';

vi.mock('../../../core/connection/pokerGraphqlRequest');

/**
 * Listed below beside a copy with the slug 'star'. Both match the title search, so the look-up
 * must compare slugs exactly to find this one.
 */
const star = { id: 'g1', slug: 'star-mobile', title: 'Star', image: '/star.svg', providerId: 'p1', mobileClient: true };
let opened: CasinoGameSession[];
let answers: Record<string, unknown>;

beforeEach(() => {
  opened = [];
  answers = {
    launchCasinoGame: { url: 'https://games.example/star', sessionToken: 's1' },
    casinoGames: { total: 1, page: 1, pageSize: 80, items: [{ ...star, slug: 'star' }, star] },
    casinoProviders: [{ id: 'p1', slug: 'oak' }],
    casinoCategories: [{ id: 'c1', slug: 'dice' }],
  };
  vi.stubGlobal('sessionStorage', new MemoryStorage());
  vi.mocked(pokerGraphqlRequest)
    .mockReset()
    .mockImplementation(async () => {
      if (answers.failure) throw answers.failure;
      return answers as never;
    });
});
afterEach(() => vi.unstubAllGlobals());

function follow(action: CasinoLinkAction, request: Partial<CasinoLinkRequest> = {}): Promise<void> {
  const openCasinoGameSession = (session: CasinoGameSession): void => void opened.push(session);
  // A new cache for each call, so no game or list found by an earlier test can save a request.
  const cache = new QueryClient();
  return runCasinoLinkAction(cache, { action, openCasinoGameSession, isMobile: true, language: 'en', ...request });
}

const sentVariables = (): unknown[] => vi.mocked(pokerGraphqlRequest).mock.calls.map(([{ variables }]) => variables);

it('launches a game and names it by what the lists say of it', async () => {
  await follow({ type: 'game', slug: 'star-mobile', demo: true });
  expect(opened).toMatchObject([
    { sessionId: 's1', gameId: 'g1', title: 'Star', image: '/star.svg', providerId: 'p1', demo: true, isMobile: true },
  ]);
  // The launch is sent first. The look-up then searches by title, with 'star' made from
  // 'star-mobile' by cutting the ending, and asks for the first 80 games.
  expect(sentVariables()).toEqual([
    { input: { slug: 'star-mobile', demo: true, language: 'en', isMobile: true } },
    {
      page: 1,
      pageSize: 80,
      filter: { status: 'Active', mainProvider: 'slotegrator', isMobile: true, searchTitle: 'star' },
    },
  ]);
});

// Without a record the slug serves as the game's id and the link supplies the title. The blank
// image is trimmed away and no game offers another, hence null.
it('launches a game that no list knows', async () => {
  answers.casinoGames = null;
  await follow({ type: 'game', slug: 'moon', title: 'The Moon', image: ' ' });
  expect(opened).toMatchObject([{ gameId: 'moon', title: 'The Moon', image: null, demo: false }]);
});

it('opens a launched game although no list is answered', async () => {
  vi.useFakeTimers();
  const { launchCasinoGame } = answers;
  // Only the launch is answered; every other request stays pending forever, so the session can
  // open only if the wait for the look-up has an end.
  vi.mocked(pokerGraphqlRequest).mockImplementation(({ query }) =>
    query.includes('mutation Launch') ? Promise.resolve({ launchCasinoGame } as never) : new Promise(() => {}),
  );
  const launch = follow({ type: 'game', slug: 'star' });
  // Moves the fake clock on by five seconds, which must be enough for that wait to end. The async
  // form also lets pending promises run between timers.
  await vi.advanceTimersByTimeAsync(5000);
  vi.useRealTimers();
  await launch;
  expect(opened).toMatchObject([{ sessionId: 's1', gameId: 'star' }]);
});

// Only a full web address may open. A script, a data address, a path or nothing at all rejects the
// action, and opened stays empty.
it.each(['javascript:alert(1)', 'data:text/html,x', '/games/star', '', null])(
  'opens nothing when the server gives %o as the address',
  async (url) => {
    answers.launchCasinoGame = { url };
    await expect(follow({ type: 'game', slug: 'star' })).rejects.toThrow('Missing launch url');
    expect(opened).toEqual([]);
  },
);

// Each missing part rejects with its own message, and the last check proves that no launch was
// sent before the request was complete.
it('says what is missing before it asks the server', async () => {
  const game: CasinoLinkAction = { type: 'game', slug: 'star' };
  await expect(follow(game, { openCasinoGameSession: undefined })).rejects.toThrow('openCasinoGameSession is required');
  await expect(follow(game, { isMobile: undefined })).rejects.toThrow('isMobile is required');
  await expect(follow(game, { language: '' })).rejects.toThrow('language is required');
  expect(pokerGraphqlRequest).not.toHaveBeenCalled();
});

// The slug 'dice' is looked up among the categories and reaches the lobby as the id 'c1'. The
// preset goes to a subscriber and can also be taken, but taking it empties the store: the second
// call gives null.
it('hands the lobby its filters, once', async () => {
  const heard = vi.fn();
  const stop = subscribeCasinoLobbyPreset(heard);
  const navigateToCasinoLobby = vi.fn();
  await follow({ type: 'category', slug: 'dice' }, { navigateToCasinoLobby });
  stop();
  const preset = { searchInput: '', providerIds: [], categoryIds: ['c1'] };
  expect(navigateToCasinoLobby).toHaveBeenCalledOnce();
  expect(heard).toHaveBeenCalledWith(preset);
  expect([takeCasinoLobbyPreset(), takeCasinoLobbyPreset()]).toEqual([preset, null]);
});

// The only provider answered is 'oak', so 'elm' rejects, and no preset is left behind for the next
// visit to the lobby.
it('leaves the lobby alone when nobody has that name', async () => {
  await expect(follow({ type: 'provider', slug: 'elm' })).rejects.toThrow('Provider not found');
  expect(takeCasinoLobbyPreset()).toBeNull();
});
