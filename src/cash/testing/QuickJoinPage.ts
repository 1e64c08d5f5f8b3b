/*
 * Runs the quick join controller against ports held in memory, so that a test decides about
 * storage, clock, link, funds and terms. The ports read the page's public fields at each call, so
 * a change to a field takes effect without building the controller again. Messages that went out
 * gather in `sent`, and callbacks in `told`. A test signs in with `open`, then joins and feeds
 * updates; `reload` continues on the same storage with a new controller.
 */
import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { PoolTable } from '../../core/rooms/quickJoinPool';
import type { QuickJoinMessages, QuickJoinUpdate } from '../../protocol/quickJoin';
import { createCashQuickJoinController, type CashQuickJoinController } from '../quickJoin/CashQuickJoinController';
import type { ApprovedTerms, QuickJoinPorts } from '../quickJoin/QuickJoinPorts';

/**
 * A union with one member for each event, so that a check of `event` also narrows `data`.
 */
export type QuickJoinMessage = {
  [Event in keyof QuickJoinMessages]: { event: Event; data: QuickJoinMessages[Event] };
}[keyof QuickJoinMessages];

/**
 * `changes` is spread last and wins over every default, the group id included.
 */
export function createPoolTable(quickJoinGroupId = 'g1', changes: PoolTable = {}): PoolTable {
  return {
    type: 'texas',
    seatingMode: 'pool',
    quickJoinGroupId,
    quickJoinEnabled: true,
    currency: 'USD',
    currencyType: 'fiat',
    currencyPrecision: 2,
    minBuyIn: 20,
    maxBuyIn: 200,
    ...changes,
  };
}

/** The session storage of one tab. */
export class TabStorage {
  isFull = false;
  writes = 0;
  readonly texts: Map<string, string>;

  constructor(texts?: Iterable<readonly [string, string]>) {
    // The map copies the entries, so later writes do not reach the source they came from.
    this.texts = new Map(texts);
  }

  getItem(key: string): string | null {
    return this.texts.get(key) ?? null;
  }

  setItem(key: string, text: string): void {
    // Throws before anything is counted or stored: a full storage keeps its old text, and reading
    // still works.
    if (this.isFull) throw new Error('full');
    this.writes += 1;
    this.texts.set(key, text);
  }
}

/**
 * Shared by all pages of the module, so a page after a reload does not hand out an id that its
 * predecessor's journal may still hold.
 */
let lastId = 0;

/** One page with its store of quick joins; everything around it is in the test's hands. */
export class QuickJoinPage {
  static readonly JOURNAL_KEY = 'cashQuickJoin.v1.u1';

  readonly store: CashQuickJoinController;
  readonly sent: QuickJoinMessage[] = [];
  /** Calls of `onApproved`, `onAssignment`, `onExit` and `onReloadObservationResolved`. */
  readonly told: unknown[][] = [];
  now = 1_000_000;
  isLinkBroken = false;
  scope: string | null = 'scope';
  funds: number | null = 1_000;
  terms: ApprovedTerms | null = { minBuyIn: 20, maxBuyIn: 200 };
  /**
   * Request ids and leave intent ids draw from this one sequence.
   */
  createId = (): string => `id-${(lastId += 1)}`;
  onSend = (_message: QuickJoinMessage): void => {};

  constructor(readonly storage: TabStorage = new TabStorage()) {
    const tell =
      (name: string) =>
      (...details: unknown[]): void =>
        void this.told.push([name, ...details]);
    const ports: QuickJoinPorts = {
      storage,
      now: () => this.now,
      send: (event, data) => {
        // Fails before the message is noted, so `sent` holds only what left the page.
        if (this.isLinkBroken) throw new Error('closed');
        const message = { event, data } as QuickJoinMessage;
        this.sent.push(message);
        // Runs inside the controller's own call to `send`. A test that answers from here reaches
        // the store before that call has returned.
        this.onSend(message);
      },
      createRequestId: () => this.createId(),
      createLeaveIntentId: () => this.createId(),
      getDurableApprovalScope: () => this.scope,
      getAvailableFunds: () => this.funds,
      resolveQuote: () => this.terms,
      onApproved: tell('approved'),
      onAssignment: tell('assignment'),
      onLost: () => {},
      onExit: tell('exit'),
      onReloadObservationResolved: tell('reload'),
      onChange: () => {},
      onAccountChange: () => {},
    };
    this.store = createCashQuickJoinController(ports);
  }

  /** Signs in, and the server lists what it holds for the account. */
  open(participations: QuickJoinUpdate[] = []): this {
    this.store.authenticate('u1');
    this.store.handleSnapshot({ participations, complete: true });
    return this;
  }

  /** The page that takes this one's place in the same tab. */
  reload(): QuickJoinPage {
    // The storage object is shared, not copied, while `sent`, `told`, clock and funds start
    // afresh. The old page is not shut down and can still write to the storage.
    return new QuickJoinPage(this.storage);
  }

  join(quickJoinGroupId = 'g1', amount = 50): string {
    if (!this.store.start(createPoolTable(quickJoinGroupId), amount, { quoteQueryId: 'quote:1' })) {
      throw new Error('The quick join was refused.');
    }
    // Takes the id from the newest quick join message, so `start` must have sent it before it
    // returns.
    return (this.listSent('quickJoin').at(-1) as { requestId: string }).requestId;
  }

  /** Joins a pool and gets a seat at its table. */
  sit(roomId = 'p1', quickJoinGroupId = 'g1'): string {
    const requestId = this.join(quickJoinGroupId);
    this.update({ requestId, quickJoinGroupId, roomId, status: 'seated' });
    return requestId;
  }

  /**
   * Replaces the source of both request and leave ids for this page only, which lets a test
   * provoke duplicates.
   */
  reuseId(id: string): void {
    this.createId = () => id;
  }

  update(update: QuickJoinUpdate): boolean {
    return this.store.handleUpdate({ quickJoinGroupId: 'g1', ...update });
  }

  record(requestId: string): QuickJoinParticipation {
    const record = this.store.getByRequestId(requestId);
    if (!record) throw new Error(`No record of ${requestId}.`);
    return record;
  }

  listSent(event: keyof QuickJoinMessages): unknown[] {
    return this.sent.filter((message) => message.event === event).map((message) => message.data);
  }

  /**
   * Gives null when no journal has been written.
   */
  readJournal(): Record<string, unknown> {
    return JSON.parse(this.storage.getItem(QuickJoinPage.JOURNAL_KEY) ?? 'null') as Record<string, unknown>;
  }
}
