import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import { toIsoTime, type Clock } from '../ground/clock';
import { createId, createStayId } from '../ground/ids';
import { dollars, findMoney, toAmount, toCents, toDollars, type Money } from '../ground/money';
import type { Cashier } from '../tables/Cashier';
import type { Account, CashStay, OpenBet } from './Account';
import type { AccountBook } from './AccountBook';
import type { Diaries } from './Diaries';
import { SettledRequests } from './SettledRequests';

export interface CashBookEvents {
  onWallet(userId: string, cents: number): void;
  onRecord(userId: string, record: CashRecoveryRecord): void;
}

/** A request for money to move. The id makes a repeat harmless. */
export interface CashRequest {
  readonly userId: string;
  readonly requestId?: string;
  /** Left out while a pool still looks for a seat. */
  readonly roomId?: string;
  /** Of a pool's seats. */
  readonly quickJoinGroupId?: string;
  /** Cents. */
  readonly amount: number;
  /** What the table plays for, if not dollars. */
  readonly money?: Money;
}

/** In the account itself, which is written with every hand. */
const SETTLED_RECORDS_KEPT = 100;
/** There may be one with every hand. */
const AUTOMATIC_RECORDS_KEPT = 20;
/** In the place of a table, for stakes at its games. */
const CASINO = 'casino';

/**
 * Moves money between wallets and seats, and keeps a record of each time that a player asked for it. Every operation
 * is one stored step: a crash finds the money either here or there.
 */
export class CashBook implements Cashier {
  private readonly settled: SettledRequests;

  constructor(
    private readonly book: AccountBook,
    diaries: Diaries,
    private readonly clock: Clock,
    private readonly events: CashBookEvents,
  ) {
    this.settled = new SettledRequests(diaries);
  }

  getWallet(userId: string): number {
    return this.book.get(userId).wallet;
  }

  /** Play money from nowhere. */
  give(userId: string, cents: number): void {
    const account = this.book.get(userId);
    this.save({ ...account, wallet: account.wallet + cents });
  }

  /** The caller has made sure that the wallet holds it. Should the game come to nothing, it comes back. */
  stakeAtCasino(userId: string, stakeId: string, cents: number): void {
    const account = this.book.get(userId);
    const openBets = [...account.openBets, { stayId: stakeId, roomId: CASINO, amount: cents }];
    this.save({ ...account, wallet: account.wallet - cents, openBets });
  }

  /** `staked`: in addition to what is open under this id. `won`: all that comes back. */
  settleAtCasino(userId: string, stakeId: string, staked: number, won: number): void {
    const account = this.book.get(userId);
    const openBets = account.openBets.filter((bet) => bet.stayId !== stakeId);
    this.save({ ...account, wallet: account.wallet - staked + won, openBets });
  }

  /** The record that an earlier request of this id has left. */
  findRequest(userId: string, requestId: string): CashRecoveryRecord | undefined {
    const isWanted = (record: CashRecoveryRecord): boolean => record.requestId === requestId;
    return this.book.get(userId).records.find(isWanted) ?? this.settled.find(userId, requestId);
  }

  /** Of every seat that the player has had or wanted, and of all chips that he asked for, the newest last. */
  listRecords(userId: string): CashRecoveryRecord[] {
    const { records } = this.book.get(userId);
    const recentIds = new Set(records.map((record) => record.recordId));
    return [...this.settled.list(userId).filter((record) => !recentIds.has(record.recordId)), ...records];
  }

  /** Opens a stay. The caller has made sure that the wallet holds the buy-in. */
  admit(request: CashRequest & { roomId: string }, seat: number): CashStay {
    const { userId, roomId, amount } = request;
    const account = this.book.get(userId);
    const stay: CashStay = { id: createStayId(), roomId, seat, stack: amount };
    const record: CashRecoveryRecord = {
      ...this.createCompletedRecord('admission', request, stay.id),
      participationState: 'seated',
      active: true,
    };
    this.save({ ...account, wallet: account.wallet - amount, stays: [...account.stays, stay] }, record);
    return stay;
  }

  refuseAdmission(request: CashRequest, reason: string): void {
    const record = this.createRecord('admission', request, createStayId());
    this.noteRefusal(request.userId, { ...record, status: 'rejected', participationState: 'closed', reason });
  }

  /** The caller has made sure that the wallet holds the amount. */
  reload(request: CashRequest, stayId: string): CashRecoveryRecord {
    const { userId, amount } = request;
    const record = { ...this.createCompletedRecord('reload', request, stayId), operationId: createId() };
    this.save(moveToStack(this.book.get(userId), stayId, amount), record);
    return record;
  }

  /** The chips come with the next hand. Until then the money stays in the wallet. */
  promiseReload(request: CashRequest, stayId: string): CashRecoveryRecord & { operationId: string } {
    const record = {
      ...this.createRecord('reload', request, stayId),
      operationId: createId(),
      status: 'pending',
      active: true,
    } as const;
    this.save(this.book.get(request.userId), record);
    return record;
  }

  /** Who has just left the seat asked for it: a client drops what names another stay than it knows. */
  refuseReload(request: CashRequest, stayId: string | null | undefined, reason: string): void {
    const isExit = ({ kind, roomId }: CashRecoveryRecord): boolean => kind === 'exit' && roomId === request.roomId;
    const lastStayId = this.book.get(request.userId).records.findLast(isExit)?.cashParticipationId;
    const record = this.createRecord('reload', request, stayId ?? lastStayId ?? createStayId());
    this.noteRefusal(request.userId, { ...record, status: 'rejected', reason });
  }

  /**
   * Also a refusal leaves a record: the player's client waits for one before it buys anything else. No money has moved,
   * so the accounts needn't be written for it.
   */
  private noteRefusal(userId: string, record: CashRecoveryRecord): void {
    this.settled.add(userId, record);
    this.events.onRecord(userId, record);
  }

  // For the tables

  keepStacks(stacks: ReadonlyMap<string, number>): void {
    const isOpen = (bet: OpenBet): boolean => !stacks.has(bet.stayId);
    const keepStack = (stay: CashStay): CashStay => ({ ...stay, stack: stacks.get(stay.id) ?? stay.stack });
    const hasPlayed = ({ openBets, stays }: Account): boolean =>
      stays.some((stay) => stacks.has(stay.id)) || !openBets.every(isOpen);
    const settle = (account: Account): Account => ({
      ...account,
      stays: account.stays.map(keepStack),
      openBets: account.openBets.filter(isOpen),
    });
    this.book.save(...this.book.all.filter(hasPlayed).map(settle));
  }

  returnOpenBets(roomId: string): void {
    for (const account of this.book.all) {
      const returned = account.openBets.filter((bet) => bet.roomId === roomId);
      if (returned.length === 0) continue;
      const openBets = account.openBets.filter((bet) => bet.roomId !== roomId);
      const wallet = returned.reduce((sum, bet) => sum + bet.amount, account.wallet);
      this.save({ ...account, wallet, openBets });
    }
  }

  topUp(stayId: string, cents: number): number {
    const account = this.findOwner(stayId);
    const amount = Math.min(account.wallet, cents);
    if (amount === 0) return 0;
    const { roomId } = findStay(account, stayId);
    const money = findMoney(findAdmission(account, stayId).currency);
    const record = this.createCompletedRecord('reload', { userId: account.id, roomId, amount, money }, stayId);
    this.save(moveToStack(account, stayId, amount), { ...record, source: 'automatic', operationId: createId() });
    return amount;
  }

  settleReload(stayId: string, most: number): number {
    const account = this.findOwner(stayId);
    const promised = findPromisedReload(account, stayId);
    if (!promised) return 0;
    const amount = toCents(promised.amount, findMoney(promised.currency))!;
    const reason = amount > most ? 'amountOutOfRange' : amount > account.wallet ? 'insufficientFunds' : null;
    if (reason) {
      this.save(account, this.refuse(promised, reason));
      return 0;
    }
    const result = { walletAmountUsd: toDollars(amount), simulated: false } as const;
    this.save(moveToStack(account, stayId, amount), { ...this.settle(promised), status: 'completed', result });
    return amount;
  }

  noteLeaving(stayId: string): void {
    const account = this.findOwner(stayId);
    const note = (stay: CashStay): CashStay => (stay.id === stayId ? { ...stay, isLeaving: true } : stay);
    this.save({ ...account, stays: account.stays.map(note) });
  }

  cashOut(stayId: string, openBet: number): void {
    const account = this.findOwner(stayId);
    const { roomId, stack } = findStay(account, stayId);
    const admission = findAdmission(account, stayId);
    const stays = account.stays.filter((stay) => stay.id !== stayId);
    const openBets = openBet > 0 ? [...account.openBets, { stayId, roomId, amount: openBet }] : account.openBets;
    const amount = stack - openBet;
    const { currency, quickJoinGroupId } = admission;
    const request = { userId: account.id, roomId, quickJoinGroupId, amount, money: findMoney(currency) };
    const exit = this.createCompletedRecord('exit', request, stayId);
    const promised = findPromisedReload(account, stayId);
    this.save(
      { ...account, wallet: account.wallet + amount, stays, openBets },
      ...(promised ? [this.refuse(promised, 'notSeated')] : []),
      { ...exit, source: 'exit' },
      { ...this.settle(admission), participationState: 'closed', exitConfirmed: true },
    );
  }

  getFunds(stayId: string): number {
    return this.findOwner(stayId).wallet;
  }

  private findOwner(stayId: string): Account {
    const owner = this.book.find((account) => account.stays.some((stay) => stay.id === stayId));
    if (!owner) throw new Error(`Nobody has paid for the stay ${stayId}`);
    return owner;
  }

  /** A later word on what was open. */
  private settle(record: CashRecoveryRecord): CashRecoveryRecord {
    return { ...record, revision: record.revision + 1, active: false, updatedAt: toIsoTime(this.clock.now()) };
  }

  private refuse(record: CashRecoveryRecord, reason: string): CashRecoveryRecord {
    return { ...this.settle(record), status: 'rejected', reason };
  }

  /** Of money that has moved. */
  private createCompletedRecord(
    kind: CashRecoveryRecord['kind'],
    request: CashRequest,
    stayId: string,
  ): CashRecoveryRecord {
    const result = { walletAmountUsd: toDollars(request.amount), simulated: false } as const;
    return { ...this.createRecord(kind, request, stayId), status: 'completed', result };
  }

  createRecord(
    kind: CashRecoveryRecord['kind'],
    { requestId, roomId, quickJoinGroupId, amount, money = dollars }: CashRequest,
    cashParticipationId: string,
  ): Omit<CashRecoveryRecord, 'status'> {
    const now = toIsoTime(this.clock.now());
    return {
      recordId: createStayId(),
      revision: 1,
      kind,
      ...(requestId && { requestId }),
      cashParticipationId,
      ...(quickJoinGroupId && { quickJoinGroupId }),
      ...(roomId && { roomId }),
      amount: toAmount(amount, money),
      currency: money.currency,
      source: quickJoinGroupId ? 'quickJoin' : 'manual',
      active: false,
      exitConfirmed: false,
      legacy: false,
      createdAt: now,
      updatedAt: now,
    };
  }

  /** One step to the storage, and only then a word to the player. */
  save(account: Account, ...records: readonly CashRecoveryRecord[]): void {
    const before = this.book.get(account.id);
    const all = records.reduce(addRecord, account.records);
    const outdated = findOutdated(all);
    // They are put away first: whatever breaks down in between, no stay is forgotten.
    for (const record of outdated) if (isAskedFor(record)) this.settled.add(account.id, record);
    this.book.save({ ...account, records: all.filter((record) => !outdated.has(record)) });
    for (const record of records) this.events.onRecord(account.id, record);
    if (account.wallet !== before.wallet) this.events.onWallet(account.id, account.wallet);
  }
}

function findStay({ stays }: Account, stayId: string): CashStay {
  return stays.find((stay) => stay.id === stayId)!;
}

/** With which the player got the seat. */
function findAdmission({ records }: Account, stayId: string): CashRecoveryRecord {
  return records.find((record) => isOpen(record, 'admission', stayId))!;
}

function findPromisedReload({ records }: Account, stayId: string): CashRecoveryRecord | undefined {
  return records.find((record) => isOpen(record, 'reload', stayId));
}

function isOpen(record: CashRecoveryRecord, kind: CashRecoveryRecord['kind'], stayId: string): boolean {
  return record.active && record.kind === kind && record.cashParticipationId === stayId;
}

function moveToStack(account: Account, stayId: string, cents: number): Account {
  const fill = (stay: CashStay): CashStay => (stay.id === stayId ? { ...stay, stack: stay.stack + cents } : stay);
  return { ...account, wallet: account.wallet - cents, stays: account.stays.map(fill) };
}

/** In place of its earlier revision. */
function addRecord(records: Account['records'], record: CashRecoveryRecord): Account['records'] {
  return [...records.filter((other) => other.recordId !== record.recordId), record];
}

/** Of what is settled the account keeps only the newest. */
function findOutdated(records: Account['records']): ReadonlySet<CashRecoveryRecord> {
  const settled = records.filter((record) => !record.active);
  const automatic = settled.filter((record) => record.source === 'automatic');
  const others = settled.filter((record) => record.source !== 'automatic');
  return new Set([...automatic.slice(0, -AUTOMATIC_RECORDS_KEPT), ...others.slice(0, -SETTLED_RECORDS_KEPT)]);
}

/** Exits and automatic top-ups have no id by which a page would ask for them. */
function isAskedFor({ kind, source }: CashRecoveryRecord): boolean {
  return kind !== 'exit' && source !== 'automatic';
}
