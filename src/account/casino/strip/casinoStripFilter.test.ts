/*
 * Checks how loosely written strip requests become usable page numbers, filters and makers' names.
 */
import { expect, it } from 'vitest';
import { mergeCasinoStripFilter, readProviderSlugs, readStripPage } from './casinoStripFilter';

// A limit can raise the page size but not lower it: 7 leaves it at 20, 30 lifts it to 30. A
// negative limit becomes 20, while 0 and NaN are falsy and mean no limit.
it.each([
  [{ limit: 7 }, { page: 1, pageSize: 20, limit: 7 }],
  [
    { limit: 30, page: 2.5 },
    { page: 2, pageSize: 30, limit: 30 },
  ],
  [
    { limit: -1, page: -2, pageSize: 3.9 },
    { page: 1, pageSize: 20, limit: 20 },
  ],
  [
    { limit: 0, pageSize: 3.9 },
    { page: 1, pageSize: 3, limit: Infinity },
  ],
  [
    { limit: Number.NaN, pageSize: 0 },
    { page: 1, pageSize: 20, limit: Infinity },
  ],
])('asks for %o as %o', (wanted, page) => {
  expect(readStripPage(wanted)).toEqual(page);
});

// Blank texts give way to the filter's, but a false isMobile is a real value and has to win over
// true.
it('lets a usable value take the place of the filter’s own', () => {
  const filter = { status: 'Active', searchTitle: ' star ', providerIds: ['p1'], isMobile: true };
  const merged = mergeCasinoStripFilter({
    filter,
    status: ' ',
    searchTitle: '',
    providerIds: ['', ' p2 '],
    isMobile: false,
  });
  expect(merged).toMatchObject({ status: 'Active', searchTitle: 'star', providerIds: ['p2'], isMobile: false });
  expect(mergeCasinoStripFilter({ status: undefined })).toBeUndefined();
});

it('finds makers however their names are written', () => {
  expect(readProviderSlugs([' Oak ', ''], 'elm')).toEqual(['oak']);
  expect(readProviderSlugs([' '], ' ELM')).toEqual(['elm']);
  expect(readProviderSlugs(undefined, ' ')).toEqual([]);
});
