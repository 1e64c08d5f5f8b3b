import type { Clock } from '../ground/clock';
import type { Session } from '../links/Session';
import { randomBelow, type Random } from '../poker/random';
import type { Person } from '../tables/people';
import type { Pool } from './Pool';
import type { PoolBook, WaitingPlayer } from './PoolBook';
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
  private timer: unknown = null;

  constructor(private readonly ports: PoolSeatingPorts) {}

  /** Who waits goes on waiting, whatever went wrong. */
  look(): void {
    try {
      const hasQueue = [...this.ports.pools.values()].map((pool) => this.serve(pool)).includes(true);
      if (hasQueue) this.lookLater();
    } catch (error) {
      console.error('No seat could be given in the pools:', error);
      this.lookLater();
    }
  }

  /** Somebody has come, gone or signed in. */
  lookLater(): void {
    this.timer ??= this.ports.clock.setTimeout(() => {
      this.timer = null;
      this.look();
    }, LOOK_PAUSE_MS / this.ports.speed);
  }

  close(): void {
    this.ports.clock.clearTimeout(this.timer);
  }

  /** True when somebody is left waiting. */
  private serve(pool: Pool): boolean {
    const { book, findSession, speed } = this.ports;
    const isPresent = ({ userId }: WaitingPlayer): boolean => findSession(userId) !== undefined;
    for (const player of book.getQueue(pool.id)) {
      if (isPresent(player)) this.findSeat(pool, player);
      else if (this.getWaitMs(player) > ABSENCE_LIMIT_MS) {
        book.release(player.userId, player.admission, 'cancelled', 'playerAbsent');
      }
    }
    const queue = book.getQueue(pool.id);
    const present = queue.filter(isPresent);
    if (present.some((player) => this.getWaitMs(player) >= FULL_POOL_MS / speed)) this.makeRoom(pool);
    return queue.length > 0;
  }

  private findSeat(pool: Pool, { userId, admission: waiting }: WaitingPlayer): void {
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

  private getWaitMs({ admission }: WaitingPlayer): number {
    return this.ports.clock.now() - Date.parse(admission.updatedAt);
  }
}
