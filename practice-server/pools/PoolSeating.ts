import type { Clock } from '../clock';
import { randomBelow, type Random } from '../poker/random';
import type { Session } from '../gateway/Session';
import type { Person } from '../tables/people';
import type { Pool } from './Pool';
import type { PoolAdmission } from './PoolAdmission';
import type { PoolBook } from './PoolBook';
import type { PoolNews } from './PoolNews';

export interface PoolSeatingPorts {
  readonly pools: ReadonlyMap<string, Pool>;
  readonly book: PoolBook;
  readonly news: PoolNews;
  readonly clock: Clock;
  readonly random: Random;
  /** How many times faster than people the bots make room. */
  readonly speed: number;
  getPerson(userId: string): Person;
  findSession(userId: string): Session | undefined;
}

/** A client shows its new table before it hears that the seat is ready. */
const SEATING_MS = 400;
const LOOK_PAUSE_MS = 1_000;
/** So long a full pool lets somebody wait before one of its bots goes home. */
const FULL_POOL_MS = 8_000;
/** Who has been away that long no longer wants the seat. */
const ABSENCE_LIMIT_MS = 600_000;

/** Gives seats to the players who wait for one, the first one first. */
export class PoolSeating {
  private readonly ports: PoolSeatingPorts;
  private timer: unknown = null;

  constructor(ports: PoolSeatingPorts) {
    this.ports = ports;
  }

  look(): void {
    const hasQueue = [...this.ports.pools.values()].map((pool) => this.serve(pool)).includes(true);
    if (hasQueue) this.lookLater();
  }

  /** Somebody has come, gone or signed in. */
  lookLater(): void {
    this.timer ??= this.ports.clock.setTimeout(() => {
      this.timer = null;
      this.tryLook();
    }, LOOK_PAUSE_MS / this.ports.speed);
  }

  /** Who waits goes on waiting, whatever went wrong. */
  private tryLook(): void {
    try {
      this.look();
    } catch (error) {
      console.error('No seat could be given in the pools:', error);
      this.lookLater();
    }
  }

  close(): void {
    this.ports.clock.clearTimeout(this.timer);
  }

  /** True when somebody is left waiting. */
  private serve(pool: Pool): boolean {
    const { book, findSession } = this.ports;
    const queue = book.getQueue(pool.id);
    const isPresent = ({ userId }: { userId: string }): boolean => findSession(userId) !== undefined;
    for (const { userId, admission } of queue) {
      if (isPresent({ userId })) this.findSeat(pool, userId, admission);
      else if (this.getAge(admission) > ABSENCE_LIMIT_MS) book.release(userId, admission, 'cancelled', 'playerAbsent');
    }
    const waiting = book.getQueue(pool.id);
    const isLong = ({ admission }: { admission: PoolAdmission }): boolean =>
      this.getAge(admission) >= FULL_POOL_MS / this.ports.speed;
    if (waiting.filter(isPresent).some(isLong)) this.makeRoom(pool);
    return waiting.length > 0;
  }

  private findSeat(pool: Pool, userId: string, waiting: PoolAdmission): void {
    const { book, clock, getPerson, news } = this.ports;
    const place = pool.findSeat(userId);
    if (!place) return;
    const { table, seat } = place;
    const [admission, stay] = book.takeSeat(userId, waiting, table.settings.roomId, seat);
    const { stack, id: stayId } = stay;
    table.takeSeat(getPerson(userId), { seat, stack, stayId, postsToEnter: table.hasRunningBlinds });
    news.tell(userId, admission, { status: 'seating' });
    clock.setTimeout(() => {
      if (table.findPlayer(userId)?.stayId === stayId) news.tell(userId, admission);
    }, SEATING_MS);
  }

  /** One bot at a time, and none while a chair is about to get free. */
  private makeRoom({ tables }: Pool): void {
    const isFull = tables.every(
      ({ players, settings }) => players.length >= settings.seats && !players.some((player) => player.leaving),
    );
    const bots = tables.flatMap((table) => table.players.filter((player) => player.bot).map((bot) => ({ table, bot })));
    if (!isFull || bots.length === 0) return;
    const { table, bot } = bots[randomBelow(bots.length, this.ports.random)]!;
    table.leave(bot.userId, 'leaveRoom');
  }

  private getAge({ updatedAt }: PoolAdmission): number {
    return this.ports.clock.now() - Date.parse(updatedAt);
  }
}
