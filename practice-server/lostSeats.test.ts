/*
 * Plays one player against a server whose link loses, delays or doubles messages, and checks his
 * seat, his money and what he is told. A Newcomer ties a page with a client to a room. The tests
 * lead him through arrive, chooseChair and pressPlay in this order, plan faults in between, and
 * let time go on with pass. What counts as his seat is read from the server's table, what he has
 * heard from the client.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { MemoryStorage } from './accounts/AccountFile';
import type { PlannedFault } from './links/FaultScript';
import { requestIds } from './links/dialects/requestIds';
import { emptyTable, Evening } from './testing/Evening';
import { ShakyPage } from './testing/ShakyPage';

const STEP_MS = 50;
/**
 * Longer than the five seconds of a late message, so that it has come before anything is checked.
 */
const SETTLED_MS = 15_000;
const NOT_CONFIRMED = 'Notifications:seat.notConfirmed';

/** A player at a table who chooses a chair, and presses "Play". */
class Newcomer {
  /**
   * Each room that openRoom makes gets this same storage, so the account outlives a restart. It
   * must stand before venue, whose initialiser already uses it.
   */
  private readonly storage = new MemoryStorage();
  private readonly venue = this.openRoom();
  /**
   * The page is given the venue and not its room, because restartServer exchanges the room inside
   * that object.
   */
  readonly page = new ShakyPage(this.venue);

  get room(): Evening['room'] {
    return this.venue.room;
  }

  get userId(): string {
    return this.page.client.model.getState().user.id;
  }

  get seat(): number | undefined {
    return this.room.findTable('t1')!.table.findPlayer(this.userId)?.seat;
  }

  /** All that has been said to him. */
  get heard(): string[] {
    // Gathers three places where the client may speak into one list, so that comparing it whole
    // also catches a word said twice.
    const { alerts, handler, notices } = this.page.client;
    const notice = handler.getRoomState('t1')?.pendingNotification?.message;
    return [...alerts, ...notices.map(({ message }) => message), ...(notice ? [notice] : [])];
  }

  /**
   * Logs in, then joins the table, with time before, between and after, so that each step can be
   * answered before the next builds on it.
   */
  async arrive(): Promise<this> {
    await this.pass(STEP_MS);
    this.page.client.handler.login('Ann', 'secret');
    await this.pass(1_000);
    this.page.client.handler.joinRoom('t1');
    await this.pass(SETTLED_MS);
    return this;
  }

  async chooseChair(seat: number): Promise<void> {
    this.page.client.handler.requestSitOptions('t1', seat);
    await this.pass(500);
    expect(this.page.client.handler.getRoomState('t1')).toMatchObject({ showSitOptionsModal: true });
  }

  async pressPlay(seat: number): Promise<void> {
    this.page.client.handler.requestSit('t1', seat, 100, 'post');
    await this.pass(500);
  }

  pass(durationMs: number): Promise<void> {
    return this.page.pass(durationMs);
  }

  /**
   * The new room takes over the clock and the storage of the old one. The link is cut last, so
   * that the new room is already there when the client comes back.
   */
  restartServer(): void {
    this.room.close();
    this.venue.room = this.openRoom(this.venue.clock).room;
    this.page.cutLink();
  }

  private openRoom(clock?: Evening['clock']) {
    const evening = new Evening({ tables: [emptyTable], storage: this.storage, clock });
    // A bot could otherwise take the chair that a test counts on.
    evening.keepBotsAway();
    return { clock: evening.clock, room: evening.room };
  }
}

beforeEach(() => {
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

describe('who doesn’t get a seat', () => {
  const takenChair = 'Notifications:seat.invalidSit';

  // A row holds the name of the case, the faults to plan, the exact words the player should hear,
  // and whether somebody else takes his chair first.
  test.each<[string, PlannedFault[], string[], { isTaken?: boolean }?]>([
    ['the request is lost', [{ event: 'sit', fault: 'lose' }], [NOT_CONFIRMED]],
    ['the request comes when it has been given up', [{ event: 'sit', fault: 'late' }], [NOT_CONFIRMED]],
    ['the link breaks under the request', [{ event: 'sit', fault: 'cutBefore' }], [NOT_CONFIRMED]],
    ['the refusal is lost', [{ event: 'sitFailed', fault: 'lose' }], [NOT_CONFIRMED], { isTaken: true }],
    ['the refusal comes late', [{ event: 'sitFailed', fault: 'late' }], [NOT_CONFIRMED], { isTaken: true }],
    ['the refusal comes twice', [{ event: 'sitFailed', fault: 'twice' }], [takenChair], { isTaken: true }],
    ['the seat is somebody else’s by now', [], [takenChair], { isTaken: true }],
  ])('hears of it once when %s, has paid nothing, and gets the next one', async (_, faults, words, chair) => {
    const ann = await new Newcomer().arrive();
    await ann.chooseChair(0);
    if (chair?.isTaken) {
      const bob = { userId: 'bob', username: 'Bob', avatarUrl: '' };
      // Bob sits down after Ann's dialog has opened for the same chair, so her request comes too
      // late.
      ann.room.findTable('t1')!.table.takeSeat(bob, { seat: 0, stack: 10_000 });
    }
    // Where answers come late or twice, only their names tell them apart.
    if (faults.length > 0) ann.room.faults.dialect = requestIds;
    ann.room.faults.planned.push(...faults);
    await ann.pressPlay(0);
    await ann.pass(SETTLED_MS);
    expect(ann.heard).toEqual(words);
    // No seat and the full 100,000 in the wallet: the failed attempt has cost nothing.
    expect([ann.seat, ann.room.cash.getWallet(ann.userId)]).toEqual([undefined, 100_000]);

    // A second try at another chair shows that the first one has left nothing behind that blocks
    // the client.
    await ann.chooseChair(1);
    await ann.pressPlay(1);
    expect(ann.seat).toBe(1);
  });

  test('hears nothing of the kind when he has got it, and only the answer is lost', async () => {
    const ann = await new Newcomer().arrive();
    await ann.chooseChair(0);
    // The answer and the snapshot are both lost, so neither can tell the client that it has the
    // seat.
    const lost = ['sitSuccessful', 'cashRecoverySnapshot'].map((event) => ({ event, fault: 'lose' }) as const);
    ann.room.faults.planned.push(...lost);
    await ann.pressPlay(0);
    await ann.pass(SETTLED_MS);
    expect([ann.seat, ann.heard]).toEqual([0, []]);
  });
});

describe('whose seat the server has taken away', () => {
  const standUp = (ann: Newcomer): void => ann.room.findTable('t1')!.table.leave(ann.userId, 'stand');

  test.each<[string, (ann: Newcomer) => void]>([
    ['with a word', standUp],
    [
      'without a word',
      (ann) => {
        // Both messages that could tell of the lost seat are dropped before he is made to stand
        // up.
        const silence = ['cashRecoverySnapshot', 'leaveSuccessful'].map((event) => ({ event, fault: 'lose' }) as const);
        ann.room.faults.planned.push(...silence);
        standUp(ann);
      },
    ],
    [
      'while the link was down',
      (ann) => {
        ann.page.cutLink();
        standUp(ann);
      },
    ],
    [
      'before it broke down',
      (ann) => {
        standUp(ann);
        ann.restartServer();
      },
    ],
  ])('gets another with the first "Play" (%s)', async (_, takeAway) => {
    const ann = await new Newcomer().arrive();
    await ann.chooseChair(0);
    await ann.pressPlay(0);
    await ann.pass(SETTLED_MS);
    expect(ann.seat).toBe(0);

    takeAway(ann);
    // The client comes back, and the table with it.
    await ann.pass(3_000);
    await ann.chooseChair(1);
    await ann.pressPlay(1);
    // Checked right after the press, without the long wait: the first "Play" has to be enough, and
    // without any complaint.
    expect([ann.seat, ann.heard]).toEqual([1, []]);
  });
});
