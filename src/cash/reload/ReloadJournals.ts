import { Journal, type JournalStorage } from '../unanswered/Journal';
import {
  emptyJournal,
  readFirstJournal,
  readReloadJournal,
  writeReloadJournal,
  type CashReloadJournal,
} from './reloadJournal';

const UNREADABLE = 'Cash:reload.unreadable';

/** Keeps each account's reload journal in the page and in its storage. A change counts once it is stored. */
export class ReloadJournals {
  private readonly journals = new Map<string, CashReloadJournal>();
  private readonly texts = new Map<string, Journal>();

  constructor(private readonly storage: JournalStorage) {}

  /** Read from the storage once, then kept for the life of the page. */
  journal(accountId: string): CashReloadJournal {
    const journal = this.journals.get(accountId) ?? this.load(accountId);
    this.journals.set(accountId, journal);
    return journal;
  }

  /** False when it can't be stored; then the journal is as before. */
  replace(accountId: string, journal: CashReloadJournal): boolean {
    const text = this.texts.get(accountId);
    // Where the storage holds something that can't be read, the page goes on by itself.
    if (!text?.fault && !text?.write(writeReloadJournal(journal))) return false;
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

  private load(accountId: string): CashReloadJournal {
    const text = new Journal(this.storage, 'cashQuickJoin.reload.v2', accountId);
    this.texts.set(accountId, text);
    const journal = text.read((stored) => readReloadJournal(stored, accountId)) ?? this.loadFirst(text, accountId);
    return text.fault ? { ...journal, error: UNREADABLE, errorKind: 'corrupt' } : journal;
  }

  /** The journal's first form lies elsewhere. It is read once and never written. */
  private loadFirst(text: Journal, accountId: string): CashReloadJournal {
    const first = new Journal(this.storage, 'cashQuickJoin.reload.v1', accountId);
    const journal = first.read(readFirstJournal);
    text.fault ??= first.fault;
    return journal ?? emptyJournal;
  }
}

export function withoutStorageError(journal: CashReloadJournal): CashReloadJournal {
  if (journal.errorKind !== 'storage') return journal;
  const { error: _, errorKind: __, ...others } = journal;
  return others;
}
