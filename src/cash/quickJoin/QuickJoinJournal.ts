import { Journal, type JournalStorage } from '../unanswered/Journal';
import { readJournal, writeJournal } from './journalText';
import { QuickJoinLedger } from './QuickJoinLedger';

const EMPTY = 'null';

/** The ledger's copy in session storage. It is written when something has changed, and only then. */
export class QuickJoinJournal {
  private journal: Journal | null = null;
  /** As the storage holds it. */
  private text = '';

  constructor(private readonly storage: JournalStorage) {}

  get isReadable(): boolean {
    return !this.journal?.fault;
  }

  open(accountId: string): QuickJoinLedger {
    const ledger = new QuickJoinLedger(accountId);
    this.journal = new Journal(this.storage, 'cashQuickJoin.v1', accountId);
    const text = this.journal.read((stored) => ({
      content: stored,
      isIntact: stored === EMPTY || readJournal(stored, ledger),
    }));
    this.text = text === null || text === EMPTY ? writeJournal(ledger) : text;
    return ledger;
  }

  /** False when the storage doesn't hold the ledger now. */
  write(ledger: QuickJoinLedger): boolean {
    if (!this.journal || !this.isReadable) return false;
    const text = writeJournal(ledger);
    if (text === this.text) return true;
    // What could not be read after a reload of the page would lock the player out.
    const isWritten = readJournal(text, new QuickJoinLedger(ledger.accountId)) && this.journal.write(text);
    if (isWritten) this.text = text;
    return isWritten;
  }
}
