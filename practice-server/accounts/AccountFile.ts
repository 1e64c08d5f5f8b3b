import { closeSync, fsyncSync, mkdirSync, openSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { isRecord, toList } from '../../src/protocol/values';
import type { Account } from './Account';
import { DiaryFolder, MemoryDiaries, type Diaries } from './Diaries';
import { MemoryPictures, PictureFolder, type PictureStore } from './PictureStore';
import { ProcessLock } from './ProcessLock';

const VERSION = 1;
const OWNER_ONLY = 0o600;

/** Where accounts are kept between two runs. */
export interface AccountStorage {
  readonly diaries: Diaries;
  readonly pictures: PictureStore;
  read(): Account[];
  /** Returns only when everything is safe. */
  write(accounts: readonly Account[]): void;
  close(): void;
}

/** For tests, and for evenings that leave no trace. */
export class MemoryStorage implements AccountStorage {
  readonly diaries: Diaries = new MemoryDiaries();
  readonly pictures: PictureStore = new MemoryPictures();
  private text = '[]';

  read(): Account[] {
    return JSON.parse(this.text) as Account[];
  }

  write(accounts: readonly Account[]): void {
    this.text = JSON.stringify(accounts);
  }

  close(): void {}
}

export class AccountsInUseError extends Error {}

/**
 * One file. It is written whole beside the old one and takes its place in one step, so a crash leaves either the
 * old or the new accounts. A lock beside it keeps a second server from writing it, too.
 */
export class AccountFile implements AccountStorage {
  readonly diaries: Diaries;
  readonly pictures: PictureStore;
  private readonly lock: ProcessLock;

  constructor(private readonly path: string) {
    this.diaries = new DiaryFolder(`${path}.history`);
    this.pictures = new PictureFolder(`${path}.pictures`);
    mkdirSync(dirname(path), { recursive: true });
    const lockPath = `${path}.lock`;
    this.lock = new ProcessLock(lockPath);
    const owner = this.lock.take();
    if (owner !== null) {
      throw new AccountsInUseError(
        `Another practice server (process ${owner}) keeps the accounts. If there is none, delete ${lockPath}.`,
      );
    }
  }

  read(): Account[] {
    let text: string;
    try {
      text = readFileSync(this.path, 'utf8');
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') return [];
      throw error;
    }
    const accounts = parseAccounts(text);
    if (!accounts) throw new Error(`The accounts in ${this.path} can't be read. Move the file away to start afresh.`);
    return accounts;
  }

  write(accounts: readonly Account[]): void {
    const draftPath = `${this.path}.new`;
    const file = openSync(draftPath, 'w', OWNER_ONLY);
    try {
      writeFileSync(file, JSON.stringify({ version: VERSION, accounts }));
      fsyncSync(file);
    } finally {
      closeSync(file);
    }
    renameSync(draftPath, this.path);
  }

  close(): void {
    this.lock.release();
  }
}

function parseAccounts(text: string): Account[] | null {
  try {
    const document: unknown = JSON.parse(text);
    if (!isRecord(document) || document.version !== VERSION || !Array.isArray(document.accounts)) return null;
    const accounts = toList<Account>(document.accounts);
    const areSound = accounts.every((account) => isRecord(account) && Number.isSafeInteger(account.wallet));
    return areSound ? accounts.map(completeAccount) : null;
  } catch {
    return null;
  }
}

/** Older files know no open bets and no tournaments. */
function completeAccount(account: Account): Account {
  const { entries = [], openBets = [], tickets = [] } = account as Partial<Account>;
  return { ...account, entries, openBets, tickets };
}
