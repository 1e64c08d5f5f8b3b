/*
 * Checks the pure helpers of the casino data: filters, paging, picture addresses, labels, slugs
 * and the readers of server records. Nothing is requested; each case feeds a value in and compares
 * the result. The only shared state is the stubbed location, set before each test and removed
 * after it, which the picture helpers read to choose a protocol.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { readEnglishTexts } from '../../../i18n/testing/readEnglishTexts';
import { normalizeCasinoGamesFilter } from './casinoGamesFilter';
import { casinoProviderDisplayName, casinoVolatilityLabel, formatCasinoRtp } from './casinoLabels';
import { resolveCasinoFileUrl } from './casinoPictures';
import { getNextCasinoGamesPage, slugToSearchTitle } from './casinoQueries';
import { readCasinoGamesPage, readCasinoGroups } from './casinoRecords';

// A secure page is the default here, which is why most http addresses below come out as https.
beforeEach(() => vi.stubGlobal('location', { protocol: 'https:' }));
afterEach(() => vi.unstubAllGlobals());

it('gives equal filters one form that holds only what narrows the list', () => {
  const filter = {
    status: ' ',
    tagSlugs: [' b', 'a', 'b', ''],
    providerIds: [],
    searchTitle: ' ',
    isMobile: undefined,
  };
  expect(normalizeCasinoGamesFilter(filter)).toEqual({ status: 'Active', tagSlugs: ['a', 'b'] });
});

// 100 games at 36 a page fill ceil(2.78) = 3 pages, so page 3 has no successor. An answered
// pageSize of 0 can't divide, so the requested 36 takes its place. A total of 0 gives a last page
// of 0.
it.each([
  { page: 3, pageSize: 36, total: 100, next: undefined },
  { page: 2, pageSize: 36, total: 100, next: 3 },
  { page: 2, pageSize: 0, total: 100, next: 3 },
  { page: 1, pageSize: 36, total: 0, next: undefined },
])('goes on from page $page of $total games to $next', ({ next, page, ...answer }) => {
  expect(getNextCasinoGamesPage(page, answer, 36)).toBe(next);
});

// The url field wins and is returned trimmed but otherwise as it is, even with http. A filename
// needs to be absolute or rooted, or to have a website that makes it so: 'pics/a.png' would depend
// on the current page, hence null.
it.each([
  [{ url: ' http://pics.example/a.png ' }, 'http://pics.example/a.png'],
  [{ filename: 'HTTP://pics.example/a.png' }, 'https://pics.example/a.png'],
  [{ website: 'http://pics.example/', filename: '/a.png' }, 'https://pics.example/a.png'],
  [{ website: '//pics.example', filename: 'a.png' }, 'https://pics.example/a.png'],
  [{ website: '/pics', filename: 'a.png' }, '/pics/a.png'],
  [{ website: 'pics', filename: 'a.png' }, null],
  [{ filename: '/a.png' }, '/a.png'],
  [{ filename: 'a.png' }, null],
])('finds the picture of %o', (file, address) => {
  const nothing = { id: null, url: null, filename: null, website: null, type: null };
  expect(resolveCasinoFileUrl({ ...nothing, ...file })).toBe(address);
});

// An address that starts with // takes http only from an http page; under app: it gets https.
it('finds the pictures of other hosts from the desktop program', () => {
  vi.stubGlobal('location', { protocol: 'app:' });
  const file = { id: null, url: null, filename: 'a.png', website: '//pics.example', type: null };
  expect(resolveCasinoFileUrl(file)).toBe('https://pics.example/a.png');
});

// 4.7 is floored to level 4. '7' lies behind the last name, and 'wild' becomes NaN, so neither
// finds a name in the table.
it.each([
  [4.7, 'MEDIUM HIGH'],
  [' medium low ', 'MEDIUM LOW'],
  ['3', 'MEDIUM'],
  ['7', 'UNKNOWN'],
  ['wild', 'UNKNOWN'],
  [0, 'UNKNOWN'],
  [-1, 'UNKNOWN'],
  [null, 'UNKNOWN'],
])('calls a volatility of %o %s', (volatility, label) => {
  expect(casinoVolatilityLabel(volatility, readEnglishTexts('Casino'))).toBe(label);
});

// Exactly 1 still counts as a share and gives 100%; only values above it are taken as percentages.
it('writes shares and percentages alike', () => {
  expect([0.965, 96.5, 1, null, Number.NaN].map(formatCasinoRtp)).toEqual(['96.5%', '96.5%', '100%', null, null]);
});

it('reads the words of a title out of a slug', () => {
  expect(slugToSearchTitle(' star_of--the-north-Mobile ')).toBe('star of the north');
});

it('leaves out what is no game, and what does not fit of one', () => {
  const items = [null, { title: 'No id' }, { id: 'g1', title: 7, demoWorking: 'yes' }];
  const page = readCasinoGamesPage({ total: '9', items });
  expect(page).toMatchObject({ total: 0, items: [{ id: 'g1', title: null, demoWorking: false }] });
  expect(page.items).toHaveLength(1);
});

// Ids become text on both sides, so a game's providerId 3 still finds the group with id 3 in a map
// keyed by text.
it('finds the games of a server that numbers them', () => {
  const items = [{ id: 7, providerId: 3, categoryIds: [1, '2'] }];
  expect(readCasinoGamesPage({ items }).items).toMatchObject([{ id: '7', providerId: '3', categoryIds: ['1', '2'] }]);
  expect(readCasinoGroups([{ id: 3 }])).toMatchObject([{ id: '3' }]);
});

it('names a maker without the one who gathers the games', () => {
  const pictures = { imageUrl: null, iconUrl: null, iconFile: null, imageFile: null };
  const maker = { id: 'p', title: 'Slotegrator  Oak', slug: null, position: null, ...pictures };
  expect(casinoProviderDisplayName(maker)).toBe('Oak');
});
