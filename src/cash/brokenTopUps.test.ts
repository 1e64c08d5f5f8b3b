/*
 * Plays long random histories of top-ups against a simulated server and checks that no money is
 * lost, made or blocked. A page wraps a real client with a fake socket, clock and storage, and
 * carries frames between client and server, losing, delaying or repeating some answers. Each round
 * has a wild stretch with cuts, new windows and full storage, then a calm one in which everything
 * must settle. The checks follow the calm stretch, since in the middle of the wild one the sides
 * may well disagree.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { SocketState } from '../core/environment';
import { createRandom } from '../core/rooms/testing/randomNumbers';
import { createTestHandler, type TestHandler } from '../core/testing/createTestHandler';
import type { FakeSocket } from '../core/testing/FakeSocket';
import { MemoryStorage, TestEnvironment } from '../core/testing/testEnvironment';
import { createCashDesk } from './createCashDesk';
import { readEnvelope, TopUpServer, type Tell } from './testing/TopUpServer';

const STEP_MS = 500;
const WILD_STEPS = 600;
/** Long enough for every open question to be asked again. */
const CALM_STEPS = 300;
/**
 * A round is 600 wild and 300 calm steps of half a second, so 450 seconds on the fake clock.
 */
const ROUNDS = 3;
const LATE_STEPS = 20;
/**
 * The entries that a new window takes over from the last. If the client's keys change, these must
 * follow, or new windows would start without memory.
 */
const KEYS = ['cashQuickJoin.reload.v2.u1', 'cashRecovery.v1.wss%3A%2F%2Fpoker.example%2Fsocket.u1'];
const ALL_MONEY_CENTS = 100_000;

type Random = () => number;

/**
 * Counted across all pages, because two windows with counters of their own would both make "id-1"
 * and their requests would look alike.
 */
let ids = 0;

/** One window of the player, which talks to the server over a link that may lose, repeat and delay its answers. */
class Page {
  readonly client: TestHandler;
  readonly storage: MemoryStorage;
  isStorageFull = false;
  isWild = true;
  private socket: FakeSocket | null = null;
  /**
   * The index of the first frame of the present socket that the server has not seen.
   */
  private passedOn = 0;
  private late: { steps: number; deliver: () => void }[] = [];

  constructor(
    private readonly server: TopUpServer,
    private readonly random: Random,
    previous?: Page,
  ) {
    this.storage = new MemoryStorage();
    // A copy, not a shared storage: what either window writes later stays unknown to the other.
    for (const key of KEYS) {
      const text = previous?.storage.getItem(key);
      if (text) this.storage.setItem(key, text);
    }
    const environment = Object.assign(new TestEnvironment(), { sessionStorage: this.createFallibleStorage() });
    // The new window's clock is set to the time of the old one, so that ages of stored entries
    // still make sense.
    if (previous) environment.timers.advance(previous.now - environment.timers.now());
    const createUuid = (): string => `id-${(ids += 1)}`;
    this.client = createTestHandler(
      { createCash: (context) => createCashDesk({ ...context, createUuid }) },
      environment,
    );
    this.client.connection.setupWebSocket();
  }

  get now(): number {
    return this.client.environment.timers.now();
  }

  step(): void {
    this.client.environment.timers.advance(STEP_MS);
    this.connect();
    if (!this.client.handler.getRoomState('t1')) this.client.handler.joinRoom('t1');
    // Late answers come in before new frames go out, and may thus arrive after answers that were
    // sent later.
    for (const answer of this.late) answer.steps -= 1;
    const due = this.late.filter((answer) => answer.steps <= 0);
    this.late = this.late.filter((answer) => answer.steps > 0);
    for (const answer of due) answer.deliver();
    this.exchange();
  }

  /** What is on its way to the server arrives, or never will. */
  cut(): void {
    // In half of the cuts the server still gets the waiting frames and may act on them, while the
    // client may never hear of it.
    if (this.random() < 0.5) this.exchange();
    this.socket?.drop();
    this.socket = null;
    this.late = [];
  }

  tell: Tell = (type, event, data) => {
    const { socket } = this;
    if (!socket) return;
    // Bound to the socket of this moment, so a late answer can't turn up on a later connection.
    const deliver = (): void => {
      if (socket.readyState === SocketState.OPEN) socket.receive(type, event, data);
    };
    const isShaky = this.isWild && (event === 'balanceUpdateResult' || event === 'cashRecoverySnapshot');
    // One draw settles the fate: below 0.25 the answer is lost, up to 0.35 it comes late only, up
    // to 0.5 both now and late, and above that just once. Other messages get 1 and come at once.
    const chance = isShaky ? this.random() : 1;
    if (chance < 0.25) return;
    if (chance < 0.5) this.late.push({ steps: Math.ceil(this.random() * LATE_STEPS), deliver });
    if (chance >= 0.35) deliver();
  };

  /** Confirms the dialog when it is open. */
  topUp(): void {
    const { handler, model } = this.client;
    if (!handler.getRoomState('t1')?.showSitOptionsModal) return;
    // Every top-up has an amount of its own, by which its notice is known; unless nothing else would tell them apart.
    const cents = 100 + (this.server.namesRequests ? this.server.topUps.length : 0);
    // After 7 top-ups the amount is 107 cents, sent as 1.07. It is held back if the balance known
    // to the client is too small.
    if (cents / 100 <= model.getState().user.balance) handler.sendBalanceUpdate('t1', 'u1', cents / 100);
  }

  private connect(): void {
    const { socket } = this.client.environment;
    // A socket in this state was made by the client and waits for the test to open it, at the
    // start as after a cut.
    if (socket.readyState !== SocketState.CONNECTING) return;
    this.socket = socket;
    this.passedOn = 0;
    socket.open();
    socket.receive('authentication', 'loginSuccess', {
      authenticated: true,
      id: 'u1',
      username: 'north',
      balance: this.server.walletCents / 100,
    });
  }

  private exchange(): void {
    const { socket } = this;
    if (!socket) return;
    // An answer may make the client ask again at once.
    for (; this.passedOn < socket.frames.length && socket.readyState === SocketState.OPEN; this.passedOn += 1) {
      const frame = socket.frames[this.passedOn]!;
      const message = readEnvelope(frame);
      // Frames without an envelope are taken for pings and answered, as a live link would.
      if (message) this.server.receive(message.event, message.data, this.tell);
      else socket.receiveFrame('pong');
    }
  }

  /**
   * Reads and writes both go to the page's own storage, where the next window finds them. While it
   * is full only writes fail; reading goes on.
   */
  private createFallibleStorage(): MemoryStorage {
    const { storage } = this;
    const setItem = (key: string, text: string): void => {
      if (this.isStorageFull) throw new Error('full');
      storage.setItem(key, text);
    };
    return Object.assign(new MemoryStorage(), { getItem: storage.getItem.bind(storage), setItem });
  }
}

beforeEach(() => {
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

/** Whether the table's snapshots name the stay that was paid for. */
const seats: Record<string, (random: Random) => boolean> = {
  named: () => true,
  nameless: () => false,
  'sometimes named': (random) => random() < 0.5,
};
const plainly = { namesRequests: true, admitsLosses: true, fillsUp: false };
const speeches = [
  ...[1, 2, 3, 4].map((seed) => ({ speech: 'spoken of plainly', seed, ...plainly })),
  ...[5, 6].map((seed) => ({ speech: 'by the server’s own names', seed, ...plainly, namesRequests: false })),
  ...[7, 8].map((seed) => ({ speech: 'with no word of what was lost', seed, ...plainly, admitsLosses: false })),
  ...[9, 10].map((seed) => ({ speech: 'beside chips that come by themselves', seed, ...plainly, fillsUp: true })),
];
/**
 * Ten speeches for each of three kinds of seat make 30 runs.
 */
const runs = Object.keys(seats).flatMap((kind) => speeches.map((speech) => ({ kind, ...speech })));

it.each(runs)(
  'no order of events costs a top-up, pays it twice or locks the player out ($kind seat, $speech, $seed)',
  async ({ admitsLosses, fillsUp, kind, namesRequests, seed }) => {
    // Losses, cuts, offers and the server's pace all draw on this one sequence, so the order of
    // the draws is part of a run.
    const random = createRandom(seed * 977);
    const server = new TopUpServer({ namesStay: () => seats[kind]!(random), namesRequests, admitsLosses, fillsUp });
    let page = new Page(server, random);
    // Until a second window exists, going back to the other one is merely a cut.
    let other = page;

    const switchTo = (next: Page): void => {
      page.cut();
      other = page;
      // Only the window in use is stepped, so the other's clock has stood still and is brought
      // forward in one go.
      next.client.environment.timers.advance(Math.max(0, page.now - next.now));
      page = next;
    };
    const beWild = (): void => {
      if (random() < 0.01) page.cut();
      // The new page is built before the old one is cut, so it copies the storage as it was before
      // any last exchange.
      if (random() < 0.01) switchTo(new Page(server, random, page));
      // Back to the other window. Without a name for the stay it can't learn what was bought meanwhile.
      if (kind === 'named' && random() < 0.005) switchTo(other);
      if (!fillsUp && random() < 0.02) page.isStorageFull = !page.isStorageFull;
    };

    for (let round = 0; round < ROUNDS; round += 1) {
      for (let step = 0; step < WILD_STEPS; step += 1) {
        page.step();
        // Lets promise callbacks run, which the fake clock doesn't do.
        await Promise.resolve();
        if (random() < 0.2) server.offerChips(page.tell);
        if (random() < 0.3) page.topUp();
        if (random() < 0.1) server.work(random() < 0.7, page.tell);
        if (fillsUp && random() < 0.02) server.fillUp(page.tell);
        beWild();
      }
      page.isStorageFull = false;
      // From now on answers are neither lost nor delayed.
      page.isWild = false;
      // What the notice asks for once the storage has refused something.
      page.cut();
      for (let step = 0; step < CALM_STEPS; step += 1) {
        page.step();
        await Promise.resolve();
        server.work(true, page.tell);
      }

      expect(server.overlaps).toBe(0);
      // Each cent is either in the wallet or on the table; a top-up paid twice or dropped halfway
      // would break the sum.
      expect(server.walletCents + server.stackCents).toBe(ALL_MONEY_CENTS);
      const { cashQuickJoinReloadError, cashQuickJoinReloadRooms, user } = page.client.model.getState();
      expect({ cashQuickJoinReloadError, cashQuickJoinReloadRooms }).toEqual({
        cashQuickJoinReloadError: null,
        cashQuickJoinReloadRooms: [],
      });
      expect(page.client.handler.isCashFundingBlocked('t1')).toBe(false);
      expect(user.balance).toBe(server.walletCents / 100);

      // An unblocked state is not proof enough, so one more top-up must get through. The step is
      // needed because confirming only writes a frame, which the exchange then carries to the
      // server.
      const before = server.topUps.length;
      server.offerChips(page.tell);
      page.topUp();
      page.step();
      expect(server.topUps.length).toBe(before + 1);
      page.isWild = true;
    }
    const notices = page.client.notices.map(({ message }) => message).filter((text) => /completed/.test(text));
    // With an amount of its own for each top-up, a text that appears twice means that one was
    // announced twice.
    if (namesRequests && !fillsUp) expect(new Set(notices).size).toBe(notices.length);
    // Keeps a run from passing because hardly anything was bought.
    expect(server.topUps.length).toBeGreaterThan(5);
  },
);
