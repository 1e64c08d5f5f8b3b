import type { Account } from '../accounts/Account';
import { MemoryStorage } from '../accounts/AccountFile';

/** Lets a server die while it stores something: before the change is safe, or right after. */
export class MortalStorage extends MemoryStorage {
  isDead = false;
  private death: { writesLeft: number; isStored: boolean } | null = null;

  /** What the next server finds. */
  static after(previous: MortalStorage): MortalStorage {
    const storage = Object.assign(new MortalStorage(), { diaries: previous.diaries });
    storage.write(previous.read());
    return storage;
  }

  dieAtWrite(writesLeft: number, isStored: boolean): void {
    this.death = { writesLeft, isStored };
  }

  liveOn(): void {
    this.death = null;
  }

  override write(accounts: readonly Account[]): void {
    if (this.isDead) throw new Error('This server is dead');
    if (!this.death || this.death.writesLeft > 0) {
      if (this.death) this.death.writesLeft -= 1;
      super.write(accounts);
      return;
    }
    this.isDead = true;
    if (this.death.isStored) super.write(accounts);
    throw new Error('This server died');
  }
}
