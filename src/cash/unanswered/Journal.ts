/** Session storage, which a reload of the page leaves as it is. Either call may throw. */
export interface JournalStorage {
  getItem(key: string): string | null;
  setItem(key: string, text: string): void;
}

/**
 * A text by which the next page in this tab knows what money is on its way. Whatever moves money is written here before
 * it is sent.
 *
 * - When the storage is full, what can't be written isn't sent. Nor does other money move until what the server has said
 *   can be written.
 * - When the text can't be read or trusted, it may speak of money that nobody here knows of. It stays as it is, for
 *   support to find, and no money moves in this tab.
 */
export class Journal {
  /** Why nothing is written here: the storage doesn't answer, or its text can't be trusted. */
  fault: 'silent' | 'corrupt' | null = null;
  private readonly key: string;

  /** `account`: whose money it is about, and at which server if that matters. */
  constructor(
    private readonly storage: JournalStorage,
    name: string,
    ...account: string[]
  ) {
    this.key = [name, ...account.map(encodeURIComponent)].join('.');
  }

  /** Null where there is nothing to read. `parse`: what could be read is shown to the player, trusted or not. */
  read<Content>(parse: (text: string) => { content: Content; isIntact: boolean }): Content | null {
    try {
      const text = this.storage.getItem(this.key);
      const { content, isIntact } = text === null ? { content: null, isIntact: true } : parse(text);
      if (!isIntact) this.fault = 'corrupt';
      return content;
    } catch {
      this.fault = 'silent';
      return null;
    }
  }

  /** False when the storage doesn't hold the text now. */
  write(text: string): boolean {
    if (this.fault) return false;
    try {
      this.storage.setItem(this.key, text);
      return true;
    } catch {
      return false;
    }
  }
}
