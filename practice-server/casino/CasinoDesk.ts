import { createToken } from '../accounts/secrets';
import type { CashBook } from '../accounts/CashBook';
import type { Clock } from '../clock';
import { createId } from '../ids';
import type { Random } from '../poker/random';
import type { CasinoGame } from './games';
import { GameVisit } from './GameVisit';
import { FunPurse, WalletPurse } from './Purse';

export interface CasinoPorts {
  readonly cash: CashBook;
  readonly clock: Clock;
  readonly random: Random;
  /** A player has staked play money. */
  onStake(userId: string, cents: number): void;
}

interface OpenVisit {
  readonly id: string;
  readonly userId: string;
  readonly visit: GameVisit;
  lastUsedAt: number;
}

/** A page that nobody has touched for so long has been closed. */
const IDLE_MS = 6 * 3_600_000;

/** Opens games for players. Whoever knows the id of a visit plays it. */
export class CasinoDesk {
  private readonly ports: CasinoPorts;
  private readonly visits = new Map<string, OpenVisit>();

  constructor(ports: CasinoPorts) {
    this.ports = ports;
  }

  /** Gives the visit's id. A player who comes back to a game finds it as he left it. */
  open(game: CasinoGame, userId: string, isForFun: boolean): string {
    this.closeIdle();
    const { cash, clock, onStake, random } = this.ports;
    const known = [...this.visits.values()].find(
      ({ userId: owner, visit }) => owner === userId && visit.game === game && visit.isForFun === isForFun,
    );
    if (known) return known.id;
    const purse = isForFun
      ? new FunPurse()
      : new WalletPurse(cash, userId, createId(), (cents) => onStake(userId, cents));
    const id = createToken();
    const visit = new GameVisit(game, purse, isForFun, random);
    this.visits.set(id, { id, userId, visit, lastUsedAt: clock.now() });
    return id;
  }

  find(id: string): GameVisit | undefined {
    const entry = this.visits.get(id);
    if (entry) entry.lastUsedAt = this.ports.clock.now();
    return entry?.visit;
  }

  private closeIdle(): void {
    for (const [id, { lastUsedAt, visit }] of this.visits) {
      if (this.ports.clock.now() - lastUsedAt < IDLE_MS) continue;
      visit.end();
      this.visits.delete(id);
    }
  }
}
