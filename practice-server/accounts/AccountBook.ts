import type { Account } from './Account';
import type { AccountStorage } from './AccountFile';

/** All accounts. A change counts only once it is stored: when storing fails, everything is as it was. */
export class AccountBook {
  private accounts: ReadonlyMap<string, Account>;

  constructor(private readonly storage: AccountStorage) {
    this.accounts = new Map(storage.read().map((account) => [account.id, account]));
  }

  get all(): Account[] {
    return [...this.accounts.values()];
  }

  /** False for bots. */
  has(id: string): boolean {
    return this.accounts.has(id);
  }

  get(id: string): Account {
    const account = this.accounts.get(id);
    if (!account) throw new Error(`There is no account ${id}`);
    return account;
  }

  find(isWanted: (account: Account) => boolean): Account | undefined {
    return this.all.find(isWanted);
  }

  /** Several accounts change together or not at all. */
  save(...changed: Account[]): void {
    const accounts = new Map(this.accounts);
    for (const account of changed) accounts.set(account.id, account);
    this.storage.write([...accounts.values()]);
    this.accounts = accounts;
  }
}
