import { createToken } from '../accounts/secrets';
import type { CashBook } from '../accounts/CashBook';
import type { Clock } from '../ground/clock';
import { createId } from '../ground/ids';
import type { Random } from '../poker/random';
import type { CasinoGame } from './games';
import { GameVisit } from './GameVisit';
import { FunPurse, WalletPurse, type Purse } from './Purse';
import { UnseenWins } from './UnseenWins';

export interface CasinoPorts {
  readonly cash: CashBook;
  readonly clock: Clock;
  readonly random: Random;
  /** A player has staked play money. */
  onStake(userId: string, cents: number): void;
  /** What the player has won stands before his eyes. */
  onWinSeen(userId: string): void;
}

interface OpenVisit {
  readonly id: string;
  readonly visit: GameVisit;
  lastUsedAt: number;
}

/** A page that nobody has touched for so long has been closed. */
const IDLE_MS = 6 * 3_600_000;

/** Opens games for players. Whoever knows the id of a visit plays it. */
export class CasinoDesk {
  readonly unseenWins: UnseenWins;
  private readonly visits = new Map<string, OpenVisit>();

  constructor(private readonly ports: CasinoPorts) {
    this.unseenWins = new UnseenWins(ports.clock, ports.onWinSeen);
  }

  /** Gives the visit's id. A player who comes back to a game finds it as he left it. */
  open(game: CasinoGame, userId: string, isForFun: boolean): string {
    this.closeIdle();
    const { clock, random } = this.ports;
    const known = [...this.visits.values()].find(
      ({ visit }) => visit.userId === userId && visit.game === game && visit.isForFun === isForFun,
    );
    if (known) return known.id;
    const id = createToken();
    const purse = isForFun ? new FunPurse() : this.openWallet(userId, id);
    const visit = new GameVisit(userId, game, purse, isForFun, random);
    this.visits.set(id, { id, visit, lastUsedAt: clock.now() });
    return id;
  }

  find(id: string): GameVisit | undefined {
    const entry = this.visits.get(id);
    if (entry) entry.lastUsedAt = this.ports.clock.now();
    return entry?.visit;
  }

  /** The player has signed out. His games may still stand open on the screen, for whoever comes next. */
  closeAll(userId: string): void {
    this.close(({ visit }) => visit.userId === userId);
  }

  private closeIdle(): void {
    const now = this.ports.clock.now();
    this.close(({ lastUsedAt }) => now - lastUsedAt >= IDLE_MS);
  }

  private close(isOver: (entry: OpenVisit) => boolean): void {
    for (const entry of this.visits.values()) {
      if (!isOver(entry)) continue;
      entry.visit.end();
      this.visits.delete(entry.id);
    }
  }

  private openWallet(userId: string, visitId: string): Purse {
    const { cash, onStake } = this.ports;
    return new WalletPurse(cash, userId, createId(), {
      onStake: (cents) => onStake(userId, cents),
      onWin: (cents) => this.unseenWins.hold(visitId, userId, cents),
    });
  }
}
