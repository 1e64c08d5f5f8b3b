/*
 * Checks that a lookup takes the first entry with an id, and indexes each list once.
 */
import { expect, it, vi } from 'vitest';
import { ListIndex } from './ListIndex';

it('finds the first of an id, and goes through each list only once', () => {
  const listIds = vi.fn(({ ids }: { ids: string[] }) => ids);
  const index = new ListIndex(listIds);
  const [oak, elm, owl, fox] = [['a', 'b'], ['b', 'c'], ['c'], ['d']].map((ids) => ({ ids }));
  const lists = [
    [oak!, elm!],
    [owl!, fox!],
  ];
  const find = (id: string | null) => index.find(id, ...lists);
  expect(['a', 'b', 'c', 'd', 'e', null].map(find)).toEqual([oak, oak, elm, fox, undefined, undefined]);
  // Two calls when 'a' is looked up, two more when 'd' needs the second list.
  expect(listIds).toHaveBeenCalledTimes(4);
});
