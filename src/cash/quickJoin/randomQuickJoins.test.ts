import { expect, it } from 'vitest';
import { createRandom } from '../../core/rooms/testing/randomNumbers';
import { isOwned } from './participation';
import { createPoolTable, QuickJoinPage, TabStorage } from '../testing/QuickJoinPage';
import { QuickJoinServer, type ClientFrame, type ServerFrame } from '../testing/QuickJoinServer';

const STEPS = 1_500;
const HEARTBEAT_MS = 10_000;
const HEARTBEATS_TO_SETTLE = 15;
const pools = ['g1', 'g2', 'g3'];

/** A player, his tab or two, a bad link, and a server that only ever says the truth. */
class Evening {
  readonly random: () => number;
  readonly server: QuickJoinServer;
  page: QuickJoinPage;
  readonly unjournalled: unknown[] = [];
  private toServer: ClientFrame[] = [];
  private toClient: ServerFrame[] = [];
  private otherTab: TabStorage | null = null;
  private isOnline = false;
  private now = 0;
  private checkedText: string | null = null;

  constructor(seed: number, waiting: 'queued' | 'pending') {
    this.random = createRandom(seed);
    this.server = new QuickJoinServer(this.random, waiting);
    this.page = this.openPage(new TabStorage());
  }

  step(): void {
    const actions: [share: number, action: () => void][] = [
      [30, () => this.deliver()],
      [20, () => this.carry()],
      [8, () => this.server.play()],
      [12, () => this.join()],
      [2, () => void this.page.store.cancel(this.pickRecord())],
      [4, () => this.leave()],
      [10, () => this.beat()],
      [2, () => this.replay()],
      [0.5, () => this.dropLink()],
      [5, () => this.signIn()],
      [0.5, () => (this.page = this.openPage(this.page.storage))],
      [0.3, () => this.changeTab()],
      [0.5, () => (this.page.storage.isFull = true)],
      [2, () => (this.page.storage.isFull = false)],
    ];
    let chance = this.random() * actions.reduce((sum, [share]) => sum + share, 0);
    actions.find(([share]) => (chance -= share) < 0)![1]();
  }

  /** Whenever the page ends, the next one can go on. */
  checkJournal(): void {
    const text = this.page.storage.getItem(QuickJoinPage.JOURNAL_KEY);
    if (text === this.checkedText) return;
    this.checkedText = text;
    const next = new QuickJoinPage(new TabStorage(this.page.storage.texts)).open();
    expect(next.store.getAccountState().recoveryError).toBeUndefined();
  }

  /** The link holds, the storage works, and the server answers whatever it is asked. */
  settle(): void {
    this.page.storage.isFull = false;
    this.signIn();
    for (let beat = 0; beat < HEARTBEATS_TO_SETTLE; beat += 1) {
      for (const { leaveIntentId, roomId } of this.page.store.getAccountState().participations) {
        if (leaveIntentId) this.leave(roomId);
      }
      while (this.toServer.length + this.toClient.length > 0) {
        while (this.toServer.length > 0) this.carry();
        while (this.toClient.length > 0) this.receive(this.toClient.shift()!);
      }
      this.server.open.filter(({ status }) => status === 'leaving').forEach(() => this.server.play());
      this.toClient.push(...this.server.answers.splice(0));
      this.beat();
    }
  }

  private openPage(storage: TabStorage): QuickJoinPage {
    this.cutLink();
    const page = new QuickJoinPage(storage);
    page.now = this.now;
    page.onSend = (message) => {
      const journal = storage.getItem(QuickJoinPage.JOURNAL_KEY) ?? '';
      if (message.event === 'quickJoin' && !journal.includes(message.data.requestId)) {
        this.unjournalled.push(message.data);
      }
      this.toServer.push(message);
    };
    return page;
  }

  /** Copies what the tab has stored; the copy and its page then go their own ways. */
  private changeTab(): void {
    const copy = new TabStorage(this.page.storage.texts);
    const next = this.otherTab && this.random() < 0.5 ? this.otherTab : copy;
    this.otherTab = this.page.storage;
    this.page = this.openPage(next);
  }

  private signIn(): void {
    if (this.isOnline) return;
    this.isOnline = true;
    this.page.store.authenticate('u1');
  }

  private dropLink(): void {
    this.cutLink();
    this.page.store.disconnect();
  }

  private cutLink(): void {
    this.isOnline = false;
    this.toServer = [];
    this.toClient = [];
  }

  /** The next message reaches the server, or is lost. */
  private carry(): void {
    const frame = this.toServer.shift();
    if (frame && this.random() > 0.03) this.server.receive(frame);
    this.toClient.push(...this.server.answers.splice(0));
  }

  /** Mostly the next answer; now and then a later one, one twice, or none at all. */
  private deliver(): void {
    const index = this.random() < 0.15 ? Math.floor(this.random() * this.toClient.length) : 0;
    const frame = this.toClient[index];
    if (!frame || !this.isOnline) return;
    if (this.random() > 0.1) this.toClient.splice(index, 1);
    if (this.random() > 0.05) this.receive(frame);
  }

  private receive({ data, event }: ServerFrame): void {
    const { store } = this.page;
    if (event === 'update') store.handleUpdate(data);
    else if (event === 'snapshot') store.handleSnapshot(data);
    else if (event === 'record') store.applyDurableAdmission(data);
    else if (event === 'seat') store.observeRecoveryAssignment(data);
    else store.observeFinalRoomLeave(data);
  }

  private join(): void {
    const pool = pools[Math.floor(this.random() * pools.length)];
    this.page.store.start(createPoolTable(pool), 20 + Math.floor(this.random() * 100), { quoteQueryId: 'quote:1' });
  }

  private leave(roomId = this.page.store.getByRequestId(this.pickRecord() ?? '')?.roomId): void {
    const leaveIntentId = roomId ? this.page.store.beginRoomLeave(roomId) : null;
    if (leaveIntentId) this.toServer.push({ event: 'leave', data: { roomId: roomId!, leaveIntentId } });
  }

  private replay(): void {
    const requestId = this.pickRecord();
    if (requestId) this.page.store.retryDurableApproval(requestId, 'scope');
  }

  private beat(): void {
    this.now += HEARTBEAT_MS;
    this.page.now = this.now;
    if (this.isOnline) this.page.store.requestOpenStatus();
  }

  private pickRecord(): string | undefined {
    const { participations } = this.page.store.getAccountState();
    return participations[Math.floor(this.random() * participations.length)]?.requestId;
  }
}

it.each([
  [1, 'queued'],
  [2, 'queued'],
  [3, 'queued'],
  [4, 'pending'],
] as const)('no order of events loses a buy-in, pays one twice or locks the player out (%i, %s)', (seed, waiting) => {
  const evening = new Evening(seed, waiting);
  for (let step = 0; step < STEPS; step += 1) {
    evening.step();
    evening.checkJournal();
  }
  evening.settle();
  expect(evening.server.doubleBuyIns).toEqual([]);
  expect(evening.unjournalled).toEqual([]);

  const { fundingBlocked, participations } = evening.page.store.getAccountState();
  const held = participations.filter(isOwned).map(({ requestId, roomId, status }) => ({ requestId, roomId, status }));
  const places = evening.server.open.map(({ requestId, roomId, status }) => ({
    requestId,
    roomId,
    status: status === 'queued' ? waiting : status,
  }));
  expect(new Set(held)).toEqual(new Set(places));
  expect(fundingBlocked).toBe(places.some(({ status }) => status === 'pending'));
});
