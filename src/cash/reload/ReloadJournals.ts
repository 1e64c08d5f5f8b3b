import {
  emptyJournal,
  readFirstJournal,
  readReloadJournal,
  writeReloadJournal,
  type CashReloadJournal,
} from './reloadJournal';

export interface ReloadStorage {
  getItem(key: string): string | null;
  setItem(key: string, text: string): void;
}

const UNREADABLE = 'Cash:reload.unreadable';

/** Keeps each account's reload journal in the page and in its storage. A change counts once it is stored. */
export class ReloadJournals {
  private readonly journals = new Map<string, CashReloadJournal>();
  /** Accounts whose stored text may name money that this page doesn't know of: it stays as it is. */
  private readonly unreadable = new Set<string>();

  constructor(private readonly storage: ReloadStorage) {}

  /** Read from the storage once, then kept for the life of the page. */
  journal(accountId: string): CashReloadJournal {
    const known = this.journals.get(accountId);
    if (known) return known;
    const journal = this.load(accountId);
    this.journals.set(accountId, journal);
    return journal;
  }

  /** False when it can't be stored; then the journal is as before. */
  replace(accountId: string, journal: CashReloadJournal): boolean {
    if (!this.unreadable.has(accountId) && !this.persist(accountId, journal)) return false;
    this.journals.set(accountId, journal);
    return true;
  }

  /** For what must count although it could not be stored. */
  keep(accountId: string, changes: Partial<CashReloadJournal>): void {
    this.journals.set(accountId, { ...this.journal(accountId), ...changes });
  }

  reportStorageError(accountId: string, error: string): void {
    const { errorKind } = this.journal(accountId);
    if (errorKind !== 'corrupt' && errorKind !== 'overflow') this.keep(accountId, { error, errorKind: 'storage' });
  }

  reportOverflow(accountId: string, error: string): void {
    this.keep(accountId, { error, errorKind: 'overflow' });
    this.replace(accountId, this.journal(accountId));
  }

  private persist(accountId: string, journal: CashReloadJournal): boolean {
    try {
      this.storage.setItem(getKey(accountId), writeReloadJournal(journal));
      return true;
    } catch {
      return false;
    }
  }

  private load(accountId: string): CashReloadJournal {
    const { journal, isIntact } = this.read(accountId);
    if (isIntact) return journal;
    this.unreadable.add(accountId);
    return { ...journal, error: UNREADABLE, errorKind: 'corrupt' };
  }

  private read(accountId: string): { journal: CashReloadJournal; isIntact: boolean } {
    try {
      const text = this.storage.getItem(getKey(accountId));
      if (text !== null) return readReloadJournal(text, accountId);
      const firstText = this.storage.getItem(getFirstKey(accountId));
      const journal = firstText === null ? emptyJournal : readFirstJournal(firstText);
      return { journal: journal ?? emptyJournal, isIntact: journal !== null };
    } catch {
      return { journal: emptyJournal, isIntact: false };
    }
  }
}

export function withoutStorageError(journal: CashReloadJournal): CashReloadJournal {
  if (journal.errorKind !== 'storage') return journal;
  const { error: _, errorKind: __, ...others } = journal;
  return others;
}

function getKey(accountId: string): string {
  return `cashQuickJoin.reload.v2.${encodeURIComponent(accountId)}`;
}

/** Of the journal's first form, which is read once and never written. */
function getFirstKey(accountId: string): string {
  return `cashQuickJoin.reload.v1.${encodeURIComponent(accountId)}`;
}
