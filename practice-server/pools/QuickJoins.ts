import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import type { LobbyRoom } from '../../src/protocol/lobby';
import type { AccountBook } from '../accounts/AccountBook';
import type { CashBook } from '../accounts/CashBook';
import { AnswerLog } from '../ground/AnswerLog';
import type { Clock } from '../ground/clock';
import type { Session } from '../links/Session';
import type { Random } from '../poker/random';
import type { Person } from '../tables/people';
import type { SeatedPlayer } from '../tables/SeatedPlayer';
import type { Table } from '../tables/Table';
import { createPools, describePlace, type Pool } from './Pool';
import { isPoolAdmission, type PoolAdmission } from './PoolAdmission';
import { PoolBook } from './PoolBook';
import { PoolDesk } from './PoolDesk';
import { PoolNews } from './PoolNews';
import { PoolSeating } from './PoolSeating';

export interface QuickJoinPorts {
  readonly accounts: AccountBook;
  readonly cash: CashBook;
  readonly clock: Clock;
  readonly random: Random;
  readonly serverBootId: string;
  readonly speed: number;
  /** For so long who has left with more than a pool's highest buy-in must come back with as much. */
  readonly protectionMs: number;
  findSession(userId: string): Session | undefined;
  getPerson(userId: string): Person;
  /** A pool was opened or closed. */
  onChange(): void;
}

/** The pools of the room, and who plays or waits there. */
export class QuickJoins {
  readonly desk: PoolDesk;
  readonly pools: ReadonlyMap<string, Pool>;
  private readonly book: PoolBook;
  private readonly news: PoolNews;
  private readonly seating: PoolSeating;
  private readonly onChange: () => void;
  /** The stays that the newest intents to leave were about. */
  private readonly leaveIntents = new AnswerLog<string | undefined>();
  private exits: { userId: string; admission: PoolAdmission }[] = [];

  constructor(
    private readonly tables: readonly Table[],
    ports: QuickJoinPorts,
  ) {
    const { accounts, cash, clock, findSession, serverBootId, protectionMs } = ports;
    this.pools = createPools(tables);
    const { pools } = this;
    const book = new PoolBook(cash, accounts, clock, protectionMs);
    const news = new PoolNews({ book, pools, serverBootId, findSession });
    const seating = new PoolSeating({ ...ports, pools, book, news });
    this.desk = new PoolDesk({ pools, book, news, seating, clock, serverBootId });
    this.book = book;
    this.news = news;
    this.seating = seating;
    this.onChange = ports.onChange;
  }

  describePlace(table: Table): Partial<LobbyRoom> {
    const pool = this.pools.get(table.settings.pool?.poolId ?? '');
    return pool ? describePlace(pool, table) : {};
  }

  /** Seats may have become free, or players may have come for whom one waits. */
  noteChange(): void {
    const exits = this.exits.splice(0);
    for (const { userId, admission } of exits) {
      this.tables.find((table) => table.settings.roomId === admission.roomId)?.feed.remove(userId);
      this.news.tell(userId, admission);
    }
    if (this.pools.size > 0) this.seating.lookLater();
  }

  /** Notes the seat that a request to leave is about. Should it come again, the player may have another one. */
  isAboutEarlierSeat(userId: string, leaveIntentId: string, player: SeatedPlayer | undefined): boolean {
    const stayId = player?.stayId ?? undefined;
    const meantId = this.leaveIntents.once([userId, leaveIntentId], () => stayId);
    return meantId !== undefined && meantId !== stayId;
  }

  /** An exit is told only when the table has said goodbye. */
  noteRecord(userId: string, record: CashRecoveryRecord): void {
    if (isPoolAdmission(record) && record.exitConfirmed) this.exits.push({ userId, admission: record });
  }

  /** Who waits for a seat in a pool that closes gets the buy-in back. */
  setOpen(poolId: string, isOpen: boolean): void {
    const pool = this.pools.get(poolId);
    if (!pool) throw new Error(`There is no pool ${poolId}`);
    pool.isOpen = isOpen;
    this.onChange();
    if (isOpen) return;
    for (const { userId, admission } of this.book.getQueue(poolId)) {
      this.news.tell(userId, this.book.release(userId, admission, 'rejected', 'poolDisabled'));
    }
  }

  close(): void {
    this.seating.close();
  }
}
