import { useState } from 'react';

/** The list of the last drawing as long as it holds the same, so that nothing follows from a mere copy. */
export function useStableList<Item>(list: readonly Item[]): readonly Item[] {
  const [kept, setKept] = useState(list);
  if (holdTheSame(kept, list)) return kept;
  setKept(list);
  return list;
}

function holdTheSame(one: readonly unknown[], other: readonly unknown[]): boolean {
  return one.length === other.length && one.every((item, index) => item === other[index]);
}
