/*
 * Plays one visitor at the room's tables as a chain of steps, one at a time, and complains to the
 * visit when the page and the tables disagree. play() runs the current step once its wait is over.
 * A step either stays and is called again, or hands on through go(), which restarts the clock
 * `since` that most limits are measured from. The usual round is to choose a table, get a seat
 * there or through a pool, leave, see the table close, and begin anew.
 */
import { toAmount } from '../ground/money';
import { randomBelow } from '../poker/random';
import type { SeatedPlayer } from '../tables/SeatedPlayer';
import type { Table } from '../tables/Table';
import type { OrdinaryVisit } from './OrdinaryVisit';

/** What he does next at a table. */
type Step = (table: Table) => void;

const BUY_IN_CENTS = 6_000;
const PATIENCE_MS = 4_000;
/** When the server has let him go, the word of it is under way. */
const CLOSING_MS = 3_000;
/**
 * Bounds three waits, each counted from `since`: for a pool's seat, for a good moment to leave,
 * and for the table to let him go.
 */
const LONGEST_STAY_MS = 60_000;
const LONGEST_BREAK_MS = 15_000;

/**
 * Takes one seat after the other: by quick join, or at a table where he presses a free seat twice, wants one that was just
 * taken, or can't pay. He tops up, leaves in the middle of a hand with up to three presses, and often comes back.
 */
export class SeatWishes {
  /**
   * Null means that he chooses a table next. So does a table that the room no longer holds,
   * whatever the step.
   */
  private step: Step | null = null;
  /** When this step began, and when he looks again. */
  private since = 0;
  private nextAt = 0;
  private roomId = '';
  private seat = 0;
  private noticesBefore = 0;
  /**
   * When he began to leave. `since` can't serve for that, as go() sets it anew for each step.
   */
  private leaveAt = 0;
  private pressesLeft = 0;
  /** Tables that he has left, and that have closed. */
  private readonly left = new Set<string>();

  constructor(private readonly visit: OrdinaryVisit) {}

  play(): void {
    if (this.visit.now < this.nextAt) return;
    const table = this.visit.room.tables.get(this.roomId)?.table;
    if (this.step && table) this.step(table);
    else this.chooseTable();
  }

  /**
   * Limits in the next step count from now, and play() does nothing before the wait ends: 500 to
   * 1,500 ms unless the caller says otherwise.
   */
  private go(step: Step | null, waitMs = 500 + this.visit.random() * 1_000): void {
    this.step = step;
    this.since = this.visit.now;
    this.nextAt = this.visit.now + waitMs;
  }

  private chooseTable(): void {
    const { client, random, room } = this.visit;
    // A table he saw close must stay closed until he opens it himself. One that is open again is
    // reported once, forgotten, and left anew.
    for (const roomId of this.left) {
      if (!client.handler.getRoomState(roomId)) continue;
      this.visit.complain('table came back', roomId);
      this.left.delete(roomId);
      client.handler.requestLeaveRoom(roomId);
    }
    const tables = [...room.tables.values()].map(({ table }) => table.settings);
    // Half the time a random table, otherwise the last one again. If the room doesn't hold that
    // one, nothing is chosen and the next play() draws again.
    const next =
      random() < 0.5 ? tables[randomBelow(tables.length, random)]! : room.tables.get(this.roomId)?.table.settings;
    if (!next) return;
    this.roomId = next.roomId;
    this.left.delete(next.roomId);
    if (next.pool) {
      this.go(this.joinPool);
      return;
    }
    client.handler.joinRoom(next.roomId);
    this.go(this.chooseSeat);
  }

  /**
   * Takes several looks: without a quote that is 'ok' he asks for one, and a later look joins with
   * its terms and `queryId`.
   */
  private readonly joinPool: Step = (table) => {
    const { handler, model } = this.visit.client;
    const pool = model.getState().cashQuickJoinPools.find(({ roomId }) => roomId === this.roomId);
    const quotes = handler.cashQuickJoinQuoteController!;
    const { queryId, result, status } = quotes.getState();
    if (table.findPlayer(this.visit.userId)) this.go(this.leave);
    else if (this.visit.now - this.since > LONGEST_STAY_MS) this.go(null);
    else if (pool && status === 'ok') handler.quickJoin(pool, result!.terms!.minBuyIn, { quoteQueryId: queryId! });
    else if (pool) quotes.select(pool.quickJoinGroupId!, pool.type, 'form');
    // Replaces the wait that go() may just have set, so the next look comes after 4 seconds in
    // every case.
    this.nextAt = this.visit.now + PATIENCE_MS;
  };

  private readonly chooseSeat: Step = (table) => {
    const { client, random, userId } = this.visit;
    const isOpen = client.handler.getRoomState(this.roomId) !== undefined;
    if (!isOpen && this.visit.now - this.since < PATIENCE_MS) return;
    if (!isOpen) {
      if (this.visit.hasHeardAllSince(this.since)) this.visit.complain('pressed again', `open ${this.roomId}`);
      this.go(null);
      return;
    }
    const seats = Array.from({ length: table.settings.seats }, (_, seat) => seat);
    const free = seats.filter((seat) => table.isSeatFree(seat));
    // go() only notes the next step, so the line below has to end this one. With no free seat the
    // step stays, and he looks again at the next play().
    if (table.findPlayer(userId)) this.go(this.leave);
    if (table.findPlayer(userId) || free.length === 0) return;
    this.seat = free[randomBelow(free.length, random)]!;
    const presses = random() < 0.4 ? 2 : 1;
    for (let press = 0; press < presses; press += 1) client.handler.requestSitOptions(this.roomId, this.seat);
    this.go(this.pressPlay);
  };

  private readonly pressPlay: Step = (table) => {
    const { client, random } = this.visit;
    const { roomId } = this;
    if (!client.handler.getRoomState(roomId)?.showSitOptionsModal) {
      if (this.visit.now - this.since > PATIENCE_MS) this.go(this.chooseSeat);
      return;
    }
    // One draw decides: 0.1 asks for the first player's seat, 0.3 empties his pockets first, 0.7
    // is an ordinary request. At a table without players the chosen seat stands.
    const trouble = random();
    if (trouble < 0.25) this.seat = table.players[0]?.seat ?? this.seat;
    else if (trouble < 0.45) this.visit.emptyPockets();
    // Counted and cleared before requestSit(), or an old notice would pass in lookForSeat() for
    // the answer to this request.
    this.noticesBefore = this.countNotices();
    client.handler.updateRoomState({ roomId, state: { pendingNotification: null } });
    const buyIn = toAmount(BUY_IN_CENTS, table.settings.money);
    client.handler.requestSit(roomId, this.seat, buyIn, random() < 0.5 ? 'wait' : 'post');
    if (random() < 0.25) this.visit.loseLinkSoon();
    this.go(this.lookForSeat, PATIENCE_MS);
  };

  private readonly lookForSeat: Step = (table) => {
    const { handler } = this.visit.client;
    const { roomId } = this;
    if (table.findPlayer(this.visit.userId)) {
      this.go(this.leave, this.visit.random() * LONGEST_BREAK_MS);
      return;
    }
    const { pendingNotification, showSitFailedNoMoneyAlert } = handler.getRoomState(roomId) ?? {};
    const isTold = pendingNotification || showSitFailedNoMoneyAlert || this.countNotices() > this.noticesBefore;
    if (!isTold && this.visit.hasHeardAllSince(this.since)) {
      this.visit.complain('read nothing', `a seat at ${roomId}, refused`);
    }
    // Both go back to false, so the next try waits for a fresh form in pressPlay(), and an old
    // alert can't count as its answer.
    handler.updateRoomState({ roomId, state: { showSitFailedNoMoneyAlert: false, showSitOptionsModal: false } });
    this.go(this.chooseSeat, this.visit.random() * LONGEST_BREAK_MS);
  };

  /** As soon as a hand can't do without him. */
  private readonly leave: Step = (table) => {
    const player = table.findPlayer(this.visit.userId);
    // He goes when the hand needs him and the turn is another's. Until then he stays for up to 60
    // seconds and may top up; without a seat he moves on at once.
    const isNeeded = player && table.hand?.needs(player) && table.hand.turns.turn?.player !== player;
    if (player && !isNeeded && this.visit.now - this.since < LONGEST_STAY_MS) {
      this.topUp(table, player);
      return;
    }
    this.leaveAt = this.visit.now;
    this.pressesLeft = 1 + randomBelow(3, this.visit.random);
    this.go(this.pressLeave, 0);
  };

  private readonly pressLeave: Step = (table) => {
    const { client, now, userId } = this.visit;
    if (this.pressesLeft > 0) {
      this.pressesLeft -= 1;
      if (client.handler.getRoomState(this.roomId)) client.handler.requestLeaveRoom(this.roomId);
      // Presses are 300 ms apart. Each uses up one of `pressesLeft`, even when the page has
      // already closed the table.
      this.nextAt = now + 300;
    } else if (!table.findPlayer(userId)) this.go(this.lookForTable, 0);
    else if (now - this.since > LONGEST_STAY_MS) this.go(this.leave);
  };

  private readonly lookForTable: Step = () => {
    const { client, random } = this.visit;
    const { roomId } = this;
    const isOpen = client.handler.getRoomState(roomId) !== undefined;
    // Noted at each look, so a table that closes and then opens again is left to chooseTable() to
    // report.
    if (!isOpen) this.left.add(roomId);
    if (this.visit.now - this.since < CLOSING_MS) return;
    if (isOpen && !this.left.has(roomId)) {
      if (this.visit.hasHeardAllSince(this.leaveAt)) this.visit.complain('table stayed', roomId);
      client.handler.requestLeaveRoom(roomId);
    }
    this.go(null, random() * LONGEST_BREAK_MS);
  };

  /** While he sits out, and sometimes with empty pockets. `HandPlayer` answers what the table offers. */
  private topUp(table: Table, player: SeatedPlayer): void {
    const { client, random, userId } = this.visit;
    if (table.hand?.holdsChipsOf(player) || random() > 0.01) return;
    if (!player.isSitOut) table.sitOut(player);
    if (random() < 0.5) this.visit.emptyPockets();
    client.handler.requestBalanceOptions(this.roomId, userId);
  }

  private countNotices(): number {
    const { alerts, notices } = this.visit.client;
    return alerts.length + notices.length;
  }
}
