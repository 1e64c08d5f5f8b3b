/*
 * Checks the addresses of card pictures, the registries of decks and flop animations, and the
 * repeated loading of a failed picture. Addresses are compared as whole strings, so the order of
 * the query's parameters counts as well. The refusal tests start from sound presets and spoil them
 * in one place. The retry test replaces timers, fetch and the console, which have to be put back
 * after it.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { withAppearanceRevision } from './appearanceRevision';
import { buildImageSetDeck, cardDeckCatalog, classicDeck, type CardDeck } from './cardDecks';
import { CardDeckRegistry, defaultCardDeckRegistry } from './CardDeckRegistry';
import { listDeckImages, resolveAssetUrl, resolveCardImageSource, suitNameForCode } from './cardImages';
import {
  defaultFlopRevealAnimationRegistry,
  flopRevealAnimationCatalog,
  FlopRevealAnimationRegistry,
} from './flopRevealAnimations';
import { retryImage } from './retryImage';

/**
 * Has to change together with APPEARANCE_REVISION, or the expectations built on it fail.
 */
const REVISION = 'appearance-rev=2026-09-13-reference-presets-2';

// Setting a parameter that exists replaces it where it stands, so the revision stays between x and
// y; a new one goes to the end. Writing the query anew turns the space into a plus, while
// everything after the # is left as it was.
it.each([
  ['/back.svg', `/back.svg?${REVISION}`],
  ['/a.svg?x=1&appearance-rev=old&y=2#top', `/a.svg?x=1&${REVISION}&y=2#top`],
  ['/a.svg?x=a b#top?no', `/a.svg?x=a+b&${REVISION}#top?no`],
])('gives %s its revision', (url, expected) => expect(withAppearanceRevision(url)).toBe(expected));

it('gives a picture the version that the build has found', () => {
  const versions = new Map([['table/felt.svg', 'ab12']]);
  // The second address has a version already, which is replaced in its place before the revision.
  // The third is not in the map and gets none.
  const addresses = ['./images/table/felt.svg', './images/table/felt.svg?v=old', './images/table/other.svg'];
  expect(addresses.map((address) => withAppearanceRevision(address, versions))).toEqual([
    `./images/table/felt.svg?${REVISION}&v=ab12`,
    `./images/table/felt.svg?v=ab12&${REVISION}`,
    `./images/table/other.svg?${REVISION}`,
  ]);
});

describe('card pictures', () => {
  const neon = defaultCardDeckRegistry.resolve('neon-pulse').deck;

  // The code is normalized before the path is made, so ' td ' ends as 10D. 'XX' is no card, and
  // '1J' is a joker only for the classic deck; both of these rows lead to a back.
  it.each([
    [classicDeck, 'as', './images/deck-01/AS.svg'],
    [classicDeck, '2B', './images/deck-01/2B.svg'],
    [classicDeck, '1J', './images/deck-01/1J.svg'],
    [classicDeck, 'XX', './images/deck-01/1B.svg'],
    [neon, ' td ', `./images/card-decks/neon-pulse/faces/10D.svg?${REVISION}`],
    [neon, '1J', `./images/card-decks/neon-pulse/back.svg?${REVISION}`],
  ])('of the deck %o: %s', (deck, card, source) => expect(resolveCardImageSource(card, deck)).toBe(source));

  it('are few enough to fetch ahead', () => {
    // 13 ranks in 4 suits make 52 faces, and the two backs make 54.
    expect(listDeckImages(classicDeck)).toHaveLength(54);
    // One fewer, since both backs of a built deck share an address and the list holds it once.
    expect(listDeckImages(neon)).toHaveLength(53);
  });

  it('leave whole addresses alone', () => {
    expect(resolveAssetUrl('HTTPS://cdn.test/a.svg')).toBe('HTTPS://cdn.test/a.svg');
    // Exactly one slash joins base and path, whichever of them brought its own.
    expect(resolveAssetUrl('/images/a.svg', '/client')).toBe('/client/images/a.svg');
    // Only the last character is looked at. Clubs are not in the table of names and are reached by
    // the same fallback as 'xx'.
    expect(['AS', '10h', 'QD', 'xx'].map(suitNameForCode)).toEqual(['spade', 'heart', 'diamond', 'club']);
  });
});

describe('CardDeckRegistry', () => {
  it('leads every unknown name to the classic deck', () => {
    expect(defaultCardDeckRegistry.list()).toEqual(cardDeckCatalog);
    expect(defaultCardDeckRegistry.resolve('').deck).toBe(classicDeck);
    // Names are compared with their case. The deck found is the classic one either way, so only
    // the flag tells the two apart.
    expect(defaultCardDeckRegistry.resolve('Classic').didFallback).toBe(true);
    expect(defaultCardDeckRegistry.resolve('classic').didFallback).toBe(false);
  });

  // Sound in itself, so that each row below fails for the one thing it changes.
  const deck = buildImageSetDeck('ruby', 'Ruby', ['#f00'], ['#000', '#f00', '#f00', '#000'], 'serif');
  it.each<[string, CardDeck[]]>([
    ['At least one poker card deck is required', []],
    ['Invalid poker card deck name: Ruby Red', [{ ...deck, name: 'Ruby Red' }]],
    ["Poker card deck 'ruby' needs a display name", [{ ...deck, displayName: ' ' }]],
    ["Poker card deck 'ruby' needs a swatch", [{ ...deck, swatch: ['#f00', ''] }]],
    ["Poker card deck 'ruby' needs both back variants", [{ ...deck, backs: { primary: 'a', secondary: '' } }]],
    [
      "Poker card deck 'ruby' has an invalid asset root",
      [{ ...deck, face: { kind: 'legacy-images', assetRoot: '/images/../secret' } }],
    ],
    [
      "Poker card deck 'ruby' has an incomplete micro style",
      [buildImageSetDeck('ruby', 'Ruby', ['#f00'], ['#000', '', '#f00', '#000'], 'serif')],
    ],
    ['Duplicate poker card deck: ruby', [classicDeck, deck, deck]],
    ["Missing default poker card deck 'classic'", [deck]],
  ])('refuses decks: %s', (message, decks) => expect(() => new CardDeckRegistry(decks)).toThrow(message));
});

it('knows the ways in which a flop is dealt', () => {
  expect(defaultFlopRevealAnimationRegistry.resolve('fan').animation.className).toBe('vlm-flop-reveal-fan');
  expect(defaultFlopRevealAnimationRegistry.resolve('Fan')).toMatchObject({
    animation: { name: 'classic' },
    didFallback: true,
  });
  const [classic, fan] = flopRevealAnimationCatalog;
  // The fan animation is valid; what is refused is a list without the default.
  expect(() => new FlopRevealAnimationRegistry([fan!])).toThrow("Missing default flop reveal animation 'classic'");
  expect(() => new FlopRevealAnimationRegistry([{ ...classic!, className: 'fan' }])).toThrow('has an invalid class');
});

describe('retryImage', () => {
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  it('tries a failed picture three times more, once for all cards that wait for it', async () => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // A failed refetch is swallowed by the retry, so the loader still gets its turn.
    const fetch = vi.fn(() => Promise.reject(new TypeError('Failed to fetch')));
    vi.stubGlobal('fetch', fetch);
    const startedAt = Date.now();
    const attempts: number[] = [];
    const load = (): Promise<void> => {
      attempts.push(Date.now() - startedAt);
      return Promise.reject(new Error('404'));
    };
    // The second call comes while the first is still waiting, and so finds its promise in the map.
    const cards = Promise.all([retryImage('AS.svg', load), retryImage('AS.svg', load)]);
    // Each wait starts only once the promises of the last attempt have settled, so the timers must
    // be run asynchronously.
    await vi.runAllTimersAsync();
    expect(await cards).toEqual([false, false]);
    // The waits of 300, 600 and 900 ms add up to these times. Two separate runs would have left
    // six entries.
    expect(attempts).toEqual([300, 900, 1800]);
    expect(fetch).toHaveBeenCalledWith('AS.svg', expect.objectContaining({ cache: 'reload' }));
  });
});
