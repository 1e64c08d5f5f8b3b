import type { Account } from '../accounts/Account';
import { MemoryStorage } from '../accounts/AccountFile';
import { toCents } from '../ground/money';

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

  /** As after a server that says yes before it writes that down. Seats that have seen a hand are kept. */
  forgetSeats(since: number): void {
    this.write(this.read().map((account) => forgetSeats(account, since)));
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

function forgetSeats(account: Account, since: number): Account {
  const forgotten = account.records.filter(({ active, amount, cashParticipationId, createdAt }) => {
    const stay = account.stays.find(({ id }) => id === cashParticipationId);
    const isUntouched = !stay || stay.stack === toCents(amount);
    return active && isUntouched && Date.parse(createdAt) >= since;
  });
  const isForgotten = (stayId: string): boolean =>
    forgotten.some(({ cashParticipationId }) => cashParticipationId === stayId);
  return {
    ...account,
    wallet: forgotten.reduce((sum, { amount }) => sum + toCents(amount)!, account.wallet),
    stays: account.stays.filter(({ id }) => !isForgotten(id)),
    records: account.records.filter((record) => !forgotten.includes(record)),
  };
}
