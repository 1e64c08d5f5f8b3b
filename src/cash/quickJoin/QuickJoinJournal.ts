import { readJournal, writeJournal } from './journalText';
import { QuickJoinLedger } from './QuickJoinLedger';
import type { QuickJoinPorts } from './QuickJoinPorts';

const EMPTY = 'null';

/**
 * The ledger's copy in session storage: a reload of the page must neither lose a request that may have moved money
 * nor send it twice. A journal that can't be read is left as it is, and nothing is written any more.
 */
export class QuickJoinJournal {
  isReadable = true;
  private accountId = '';
  /** As the storage holds it. */
  private text: string | null = null;

  constructor(private readonly storage: QuickJoinPorts['storage']) {}

  open(accountId: string): QuickJoinLedger {
    this.accountId = accountId;
    this.text = null;
    const ledger = new QuickJoinLedger(accountId);
    try {
      const text = this.storage.getItem(this.key);
      if (text !== null && text !== EMPTY) this.text = text;
      this.isReadable = this.text === null || readJournal(this.text, ledger);
    } catch {
      this.isReadable = false;
    }
    // Where there is no journal, none is written before the first change.
    this.text ??= writeJournal(ledger);
    return ledger;
  }

  /** False when the storage doesn't hold the ledger now. */
  write(ledger: QuickJoinLedger): boolean {
    if (!this.accountId || !this.isReadable) return false;
    const text = writeJournal(ledger);
    if (text === this.text) return true;
    // What could not be read after a reload of the page would lock the player out.
    if (!readJournal(text, new QuickJoinLedger(this.accountId))) return false;
    try {
      this.storage.setItem(this.key, text);
    } catch {
      return false;
    }
    this.text = text;
    return true;
  }

  private get key(): string {
    return `cashQuickJoin.v1.${encodeURIComponent(this.accountId)}`;
  }
}
