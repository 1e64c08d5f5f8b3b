/**
 * Finds the entries of long lists by their ids. The state's lists are replaced, never changed in place: so each is gone
 * through only once, and with it goes what was found there.
 */
export class ListIndex<Entry extends object> {
  private readonly entriesById = new WeakMap<readonly Entry[], ReadonlyMap<string, Entry>>();

  constructor(private readonly listIds: (entry: Entry) => readonly string[]) {}

  /** The first entry of that id, in the first list that has one. */
  find<Lists extends readonly (readonly Entry[])[]>(
    id: string | null,
    ...lists: Lists
  ): Lists[number][number] | undefined {
    if (id === null) return undefined;
    for (const list of lists) {
      const entry = this.getEntries(list).get(id);
      if (entry) return entry;
    }
    return undefined;
  }

  private getEntries(list: readonly Entry[]): ReadonlyMap<string, Entry> {
    const known = this.entriesById.get(list);
    if (known) return known;
    const entries = new Map<string, Entry>();
    for (const entry of list) {
      for (const id of this.listIds(entry)) if (!entries.has(id)) entries.set(id, entry);
    }
    this.entriesById.set(list, entries);
    return entries;
  }
}
