import type { CashRecoveryQuery, CashRecoveryRecord } from '../../protocol/cashRecovery';
import { toRecord, type JsonRecord } from '../../protocol/values';
import { answer, createRecord, participationOf } from './recoveryFixtures';

/** One top-up as the server has it. */
export interface TopUp {
  /** Empty where nobody has asked for it. */
  requestId: string;
  operationId: string;
  amountCents: number;
  /** "received": nothing but the request's id is known yet, and nothing shows at the table. */
  status: 'received' | 'pending' | 'completed' | 'rejected';
  revision: number;
}

export type Tell = (type: string, event: string, data: unknown) => void;

export interface TopUpServerOptions {
  /** Whether the table's seat names the stay that was paid for. */
  namesStay(): boolean;
  /** Whether outcomes name the request, and not only the server's own operation. */
  readonly namesRequests: boolean;
  /** Whether the server says that a request was lost, and not only that it doesn't know it. */
  readonly admitsLosses: boolean;
  /** Whether the player wants his stack filled up with every hand. */
  readonly fillsUp: boolean;
}

const ACCOUNT = 'u1';
const ROOM = 't1';
const STAY = participationOf('a');
const LIMITS = { minBuyIn: 1, maxBuyIn: 200 };

const table = {
  roomId: ROOM,
  name: 'Oak',
  type: 'texas',
  currency: 'USD',
  currencyType: 'fiat',
  currencyPrecision: 2,
  smallBlind: 1,
  bigBlind: 2,
  ...LIMITS,
  playerSatCount: 1,
  minPlayers: 2,
  maxPlayers: 6,
  players: [],
  isActive: true,
};

/** A server with one table, at which one player sits out and buys chips. Each top-up takes its time. */
export class TopUpServer {
  walletCents = 100_000;
  stackCents = 0;
  readonly topUps: TopUp[] = [];
  /** Top-ups that came while another was under way: the player has paid without knowing. */
  overlaps = 0;
  private version = 0;

  constructor(private readonly options: TopUpServerOptions) {}

  get namesRequests(): boolean {
    return this.options.namesRequests;
  }

  private get open(): TopUp | undefined {
    return this.topUps.find((topUp) => topUp.status === 'received' || topUp.status === 'pending');
  }

  receive(event: string, data: JsonRecord, tell: Tell): void {
    const handlers: Record<string, () => void> = {
      'lobby/join': () =>
        tell('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [table], chatMessages: [] } }),
      'room/join': () => tell('room', 'joinSuccessful', this.describeTable()),
      'room/requestState': () => tell('room', 'stateUpdate', this.describeTable()),
      'room/quickJoinStatus': () => tell('room', 'quickJoinSnapshot', { participations: [], complete: true }),
      'room/cashRecoveryStatus': () => tell('room', 'cashRecoverySnapshot', this.recall(data as never)),
      'room/balanceUpdate': () => this.topUp(data),
      'room/balanceUpdateStatus': () => tell('room', 'balanceUpdateResult', this.report(data)),
    };
    handlers[event]?.();
  }

  offerChips(tell: Tell): void {
    tell('room', 'balanceWarning', { roomId: ROOM, type: 'shouldReload', limits: LIMITS });
  }

  /** As much as the player may have asked for himself just now. */
  fillUp(tell: Tell): void {
    const last = this.topUps.findLast(({ requestId }) => requestId);
    const amountCents = last?.amountCents ?? 100;
    const operationId = `operation-${this.topUps.length + 1}`;
    const topUp: TopUp = { requestId: '', operationId, amountCents, status: 'completed', revision: 0 };
    this.topUps.push(topUp);
    this.walletCents -= amountCents;
    this.stackCents += amountCents;
    tell('room', 'stateUpdate', this.describeTable());
    tell('room', 'balanceUpdateResult', this.describe(topUp));
    tell('player', 'walletBalanceUpdate', { amount: this.walletCents / 100 });
  }

  /** Takes the open top-up one step further. */
  work(isAccepted: boolean, tell: Tell): void {
    const { open } = this;
    if (!open) return;
    const isDone = open.status === 'pending';
    open.status = isDone ? (isAccepted ? 'completed' : 'rejected') : 'pending';
    open.revision += 1;
    if (!isDone) this.walletCents -= open.amountCents;
    else if (isAccepted) this.stackCents += open.amountCents;
    else this.walletCents += open.amountCents;
    tell('room', 'stateUpdate', this.describeTable());
    tell('room', 'balanceUpdateResult', this.describe(open));
    tell('player', 'walletBalanceUpdate', { amount: this.walletCents / 100 });
  }

  private topUp(data: JsonRecord): void {
    const requestId = String(data.requestId);
    if (this.topUps.some((topUp) => topUp.requestId === requestId)) return;
    if (this.open) this.overlaps += 1;
    const amountCents = Math.round(Number(data.amount) * 100);
    const operationId = `operation-${this.topUps.length + 1}`;
    this.topUps.push({ requestId, operationId, amountCents, status: 'received', revision: 0 });
  }

  /** By request, or else the table's last. What never arrived will never move money. */
  private report({ requestId }: JsonRecord): JsonRecord {
    const topUp = requestId ? this.topUps.find((other) => other.requestId === requestId) : this.topUps.at(-1);
    if (topUp) return this.describe(topUp);
    const refusal = this.options.admitsLosses ? { status: 'rejected', reason: 'notReceived' } : { status: 'unknown' };
    return { roomId: ROOM, ...(requestId ? { requestId } : {}), ...refusal };
  }

  private describe({ amountCents, operationId, requestId, status }: TopUp): JsonRecord {
    if (status === 'received') return { roomId: ROOM, status: 'unknown', requestId };
    const name = this.namesRequests && requestId ? { requestId } : {};
    return { roomId: ROOM, status, ...name, operationId, amount: amountCents / 100, currency: 'USD' };
  }

  private describeTable(): JsonRecord {
    this.version += 1;
    const { open } = this;
    const player = {
      userId: ACCOUNT,
      username: 'north',
      seatIndex: 2,
      balance: this.stackCents / 100,
      isSitOut: true,
      ...(this.options.namesStay() && { cashParticipationId: STAY }),
      ...(open?.status === 'pending' && { reloadPending: true, reloadOperationId: open.operationId }),
    };
    return {
      roomId: ROOM,
      gameId: 'g1',
      handId: 'h1',
      type: 'texas',
      stateVersion: this.version,
      seq: this.version,
      lastAppliedGameplaySequence: 0,
      state: { ...table, players: [player], topUpAllHandsPlayers: this.options.fillsUp ? [ACCOUNT] : [] },
    };
  }

  private recall(query: CashRecoveryQuery): unknown {
    const { cashParticipationId, requestId } = query;
    if (requestId) {
      const found = this.topUps.filter((topUp) => topUp.requestId === requestId);
      const records = found.map((topUp) => this.record(topUp));
      return answer(query, records, found.length > 0 ? {} : { status: 'unknown' });
    }
    const records = this.topUps.map((topUp) => this.record(topUp));
    const admission = createRecord({ requestId: 'sit-1', source: 'manual', cashParticipationId: STAY });
    const all = [admission, ...records];
    return answer(query, cashParticipationId ? all.slice(-50) : all.filter((record) => record.active));
  }

  private record({ amountCents, operationId, requestId, revision, status }: TopUp): CashRecoveryRecord {
    return createRecord({
      recordId: `record-${operationId}`,
      revision,
      kind: 'reload',
      participationState: undefined,
      cashParticipationId: STAY,
      requestId: this.namesRequests && requestId ? requestId : undefined,
      source: requestId ? 'manual' : 'automatic',
      ...(status !== 'received' && { operationId }),
      amount: amountCents / 100,
      status: status === 'received' ? 'reserved' : status,
      active: status === 'received' || status === 'pending',
    });
  }
}

export function readEnvelope(frame: string): { event: string; data: JsonRecord } | null {
  if (!frame.startsWith('{')) return null;
  const { type, event, data } = toRecord(JSON.parse(frame));
  return { event: `${String(type)}/${String(event)}`, data: toRecord(data) };
}
