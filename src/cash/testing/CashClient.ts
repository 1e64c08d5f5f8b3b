import { createTableFrame, createTestHandler, type TestHandler } from '../../core/testing/createTestHandler';
import { t } from '../../i18n/textFiles';
import type { CashRecoveryQuery, CashRecoveryRecord, CashRecoveryStatus } from '../../protocol/cashRecovery';
import type { LobbyRoom } from '../../protocol/lobby';
import { createCashDesk } from '../createCashDesk';
import { CASH_FUNDING_NOTICE_MESSAGES, getCashFundingNotice } from '../vocabulary/fundingNotice';
import { answer } from './recoveryFixtures';

export const RECOVERY_KEY = 'cashRecovery.v1.wss%3A%2F%2Fpoker.example%2Fsocket.u1';
export const RELOAD_KEY = 'cashQuickJoin.reload.v2.u1';
export const QUICK_JOIN_KEY = 'cashQuickJoin.v1.u1';
export const HEARTBEAT_MS = 10_000;

export const table: LobbyRoom = {
  roomId: 't1',
  name: 'Table 1',
  type: 'texas',
  currency: 'USD',
  currencyType: 'fiat',
  currencyPrecision: 2,
  smallBlind: 1,
  bigBlind: 2,
  minBuyIn: 20,
  maxBuyIn: 200,
  playerSatCount: 2,
  minPlayers: 2,
  maxPlayers: 6,
  players: [],
  isActive: true,
};

/** A table of a quick-join pool. */
export const poolTable: LobbyRoom = {
  ...table,
  roomId: 'p1',
  name: 'Pool 1',
  seatingMode: 'pool',
  quickJoinGroupId: 'g1',
  quickJoinEnabled: true,
};

const terms = {
  normalMinBuyIn: 20,
  normalMaxBuyIn: 200,
  minBuyIn: 20,
  maxBuyIn: 200,
  currency: 'USD',
  currencyPrecision: 2,
  amountStep: 0.01,
  ratholeProtected: false,
};

let forms = 0;

/** A client with a cash desk, and the server in the test's hands. */
export class CashClient {
  readonly page: TestHandler;

  /** `previous`: the page that this one replaces in the same tab. */
  constructor(previous?: CashClient) {
    this.page = createTestHandler({ createCash: (context) => createCashDesk(context) });
    for (const key of previous ? [RECOVERY_KEY, RELOAD_KEY, QUICK_JOIN_KEY] : []) {
      const text = previous!.read(key);
      if (text !== null) this.page.environment.sessionStorage.setItem(key, text);
    }
    this.page.signIn();
  }

  get handler(): TestHandler['handler'] {
    return this.page.handler;
  }

  get notice(): string | null {
    const notice = getCashFundingNotice(this.page.model.getState(), this.handler.isCashQuickJoinFundingBlocked());
    return notice && t(CASH_FUNDING_NOTICE_MESSAGES[notice]);
  }

  read(key: string): string | null {
    return this.page.environment.sessionStorage.getItem(key);
  }

  receive(event: string, data: unknown): void {
    this.page.environment.socket.receive('room', event, data);
  }

  sent(event: string): unknown[] {
    const { messages } = this.page.environment.socket;
    return messages.filter((message) => message.event === event).map((message) => message.data);
  }

  /** The lobby and the three answers that open funding, with what the server still holds open. */
  open(outstanding: CashRecoveryRecord[] = []): this {
    const { socket } = this.page.environment;
    socket.receive('lobby', 'joinSuccessful', {
      type: 'normal',
      lobbyData: { rooms: [table, poolTable], chatMessages: [] },
    });
    this.reply(outstanding);
    this.receive('quickJoinSnapshot', { participations: [], complete: true });
    return this;
  }

  reply(records: CashRecoveryRecord[] = []): void {
    const query = this.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
    this.receive('cashRecoverySnapshot', answer(query, records));
  }

  /** For so long the server, which holds this one record, answers a question with each heartbeat. */
  serve(seconds: number, record: CashRecoveryRecord): void {
    const answered = new Set<string>();
    for (let beat = 0; beat < seconds * 1000; beat += HEARTBEAT_MS) {
      this.page.environment.timers.advance(HEARTBEAT_MS);
      this.page.environment.socket.receiveFrame('pong');
      const query = this.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
      if (answered.has(query.queryId)) continue;
      answered.add(query.queryId);
      this.reply(query.requestId && query.requestId !== record.requestId ? [] : [record]);
    }
  }

  /**
   * For so long, or until its link ends, the server answers every question about a request with this status.
   * `beat`: what else it says with each heartbeat.
   */
  deny(seconds = 120, status: CashRecoveryStatus = 'unknown', beat = (): void => {}): void {
    const { environment } = this.page;
    const { socket } = environment;
    let answered: unknown;
    for (let second = 0; second < seconds && environment.socket === socket; second += 1) {
      environment.timers.advance(1_000);
      socket.receiveFrame('pong');
      if ((second * 1_000) % HEARTBEAT_MS === 0) beat();
      const query = this.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery | undefined;
      if (!query || query.queryId === answered) continue;
      answered = query.queryId;
      this.receive('cashRecoverySnapshot', answer(query, [], query.requestId ? { status } : {}));
    }
  }

  /** Picks the stake of the pool, gets its terms and approves them, as the form does. Null when he may not join. */
  quickJoin(): string | null {
    const quotes = this.handler.cashQuickJoinQuoteController!;
    quotes.select('g1', 'texas', `form-${(forms += 1)}`);
    this.page.environment.timers.advance(1000);
    const query = this.sent('quickJoinQuote').at(-1) as { queryId: string };
    this.receive('quickJoinQuoteResult', {
      version: 1,
      serverBootId: 'b1',
      quotedAt: '2026-01-01T10:00:00.000Z',
      status: 'ok',
      terms,
      ...query,
    });
    if (!this.handler.quickJoin(poolTable, 50, { quoteQueryId: query.queryId })) return null;
    return (this.sent('quickJoin').at(-1) as { requestId: string }).requestId;
  }

  joinTable(player: Record<string, unknown> = {}): void {
    const state = {
      ...table,
      players: [{ userId: 'u1', username: 'north', seatIndex: 2, balance: 5, isSitOut: true, ...player }],
    };
    this.receive('joinSuccessful', createTableFrame('t1', { type: 'texas', state }));
  }
}
