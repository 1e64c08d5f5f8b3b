import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { CashRecoveryState, QuickJoinParticipation } from '../../core/model/cashState';
import { findRoom } from '../../core/rooms/changeRoom';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isResolved } from '../quickJoin/participation';
import { describeCashRecovery } from '../recovery/describeRecovery';
import { isSettledCashExit } from '../recovery/recoveryRecords';
import type { CashReloadEntry } from '../reload/reloadEntries';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';
import type { QuickJoinExits } from './QuickJoinExits';
import type { QuickJoinTerms } from './QuickJoinTerms';

interface RecoveryConcerns {
  /** Takes in what the server's books say of top-ups, and of the seats to which they belong. */
  applyTopUp(record: CashRecoveryRecord): void;
  terms: QuickJoinTerms;
  exits: QuickJoinExits;
}

const KNOWN_ID_LIMIT = 192;

/** Keeps the recovery store in step with the link, the tables and the other cash stores. */
export class CashRecovery implements Partial<CashOperations> {
  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
    private readonly concerns: RecoveryConcerns,
  ) {}

  start(accountId: string): void {
    this.stores.recovery.authenticate(accountId, this.context.connection.getCashRecoveryScope());
  }

  readonly handleCashRecoverySnapshot = (data: unknown): void => {
    const { recovery, session } = this.stores;
    if (!session.isCurrent()) return;
    recovery.handleSnapshot(data, {
      accountId: session.accountId ?? '',
      scope: this.context.connection.getCashRecoveryScope(),
      generation: recovery.getState().generation,
    });
  };

  /** For checks from outside, in the words of support. Players read the funding notice. */
  readonly getCashRecoveryMessage = (): string | null => {
    const { recovery, session } = this.stores;
    const state = recovery.getState();
    if (session.accountId === null || !state.fundingBlocked) return null;
    return describeCashRecovery(state, recovery.getRecords());
  };

  /** Asks for everything that may be open: of one table, or of the account. */
  readonly requestDurableCashRecovery = (roomId?: string): void => {
    const { recovery, reloads, session } = this.stores;
    if (!session.isCurrent() || (roomId && this.rooms.isKnownTournamentTable(roomId))) return;
    const isConcerned = (entry: { roomId?: string }): boolean => !roomId || entry.roomId === roomId;

    for (const { requestId, status } of recovery.getManualAdmissions().filter(isConcerned)) {
      if (status === 'unresolved') recovery.requestExact({ requestId });
    }
    for (const topUp of reloads.getOwners(session.playerId).filter(isConcerned)) {
      const quickJoinRequestId = this.findQuickJoinOf(topUp);
      if (topUp.requestId) recovery.requestExact({ requestId: topUp.requestId });
      if (topUp.cashParticipationId) recovery.requestExact({ cashParticipationId: topUp.cashParticipationId });
      if (quickJoinRequestId) recovery.requestExact({ requestId: quickJoinRequestId });
    }
    if (roomId) this.requestStaysAt(roomId);
    recovery.requestOutstanding();
  };

  /** The table no longer shows the player in a seat for which he has paid: before he wants another, ask for proof. */
  confirmExitFrom(roomId: string): void {
    const { recovery } = this.stores;
    for (const { active, cashParticipationId, kind, roomId: paidRoomId, source } of recovery.getRecords()) {
      const isPaidSeat = kind === 'admission' && source === 'manual' && active && paidRoomId === roomId;
      if (isPaidSeat) recovery.requestExitConfirmation({ cashParticipationId });
    }
  }

  /** What the tables and the other stores hold open, and the recovery store therefore must not forget. */
  getKnownRequestIds(): string[] {
    const topUps = this.stores.reloads.getOwners(this.stores.session.playerId);
    return distinct([
      ...this.listOpenQuickJoins().map((participation) => participation.requestId),
      ...topUps.flatMap((topUp) => [topUp.requestId, this.findQuickJoinOf(topUp)]),
    ]);
  }

  getKnownParticipationIds(): string[] {
    const topUps = this.stores.reloads.getOwners(this.stores.session.playerId);
    const cashTables = this.context.model.getState().joinedRooms.filter((room) => !room.isTournamentTable);
    return distinct([
      ...this.listOpenQuickJoins().map((participation) => participation.cashParticipationId),
      ...topUps.map((topUp) => topUp.cashParticipationId),
      ...cashTables.map((room) => this.rooms.findViewer(room)?.cashParticipationId),
    ]).filter(isCashParticipationId);
  }

  /** New facts about money: the other stores settle by them, too. */
  applyRecords(records: readonly CashRecoveryRecord[]): void {
    const { reloads, session } = this.stores;
    const { accountId } = session;
    if (accountId === null) return;
    const admissions = records.filter((record) => record.kind === 'admission');
    for (const record of admissions) reloads.bindDurableParticipation(accountId, record);
    for (const record of records) this.concerns.applyTopUp(record);
    for (const record of admissions) this.applyAdmission(record);
    this.context.operations.syncCashReloadState(accountId);
  }

  publish(cashRecovery: CashRecoveryState): void {
    const { fundingBlocked } = cashRecovery;
    this.context.model.setState(({ joinedRooms }) => {
      const isStale = (room: (typeof joinedRooms)[number]): boolean =>
        !room.isTournamentTable && room.cashRecoveryFundingBlocked !== fundingBlocked;
      if (!joinedRooms.some(isStale)) return { cashRecovery };
      return {
        cashRecovery,
        joinedRooms: joinedRooms.map((room) =>
          isStale(room) ? { ...room, cashRecoveryFundingBlocked: fundingBlocked } : room,
        ),
      };
    });
  }

  private applyAdmission(record: CashRecoveryRecord): void {
    const { quickJoins } = this.stores;
    const { quickJoinGroupId, requestId, roomId } = record;
    const findParticipation = (): QuickJoinParticipation | null =>
      requestId ? quickJoins.getByRequestId(requestId) : null;
    const before = findParticipation();
    const isChanged = quickJoins.applyDurableAdmission(record);
    if (this.isSeatOf(record)) this.settleSeat(record);

    const after = findParticipation();
    this.concerns.terms.refreshQuoteAfterAdmissionFailure(before, isChanged ? after : null);
    // Terms that were asked for since know of this exit: to ask again would take back what the player has picked.
    if (isChanged && isClosedQuickJoin(record) && isUpToDate(after, record)) {
      const exit = { requestId, quickJoinGroupId, roomId, status: 'idle', reason: 'leftTable' };
      this.concerns.terms.refreshQuoteAfterParticipationExit(exit, after);
    }
    const isQuestionOpen = record.active || lacksReentryTerms(after);
    if (isChanged && requestId && quickJoinGroupId && isQuestionOpen) {
      quickJoins.requestStatus(requestId, quickJoinGroupId);
    }
  }

  /** The table shows the player in the seat that this record has paid for. */
  private settleSeat(record: CashRecoveryRecord): void {
    const { quickJoins } = this.stores;
    const { cashParticipationId, requestId, source } = record;
    const roomId = record.roomId!;
    quickJoins.bindDurableRecoveryRoom(roomId, cashParticipationId);
    if (source === 'manual') quickJoins.resolveUnclassifiedCashRecovery(roomId);
    if (requestId && isClosedQuickJoin(record)) {
      this.concerns.exits.handleQuickJoinParticipationEnded(roomId, requestId);
    }
  }

  /** Also a stay that the table no longer shows: the player has just stood up, and the record must follow. */
  private requestStaysAt(roomId: string): void {
    const { quickJoins, recovery } = this.stores;
    const quickJoinRequestId = quickJoins.getByRoomId(roomId)?.requestId;
    if (quickJoinRequestId) recovery.requestExact({ requestId: quickJoinRequestId });

    const room = findRoom(this.context.model, roomId);
    const recorded = recovery
      .getRecords()
      .filter((record) => record.kind === 'admission' && record.active && record.roomId === roomId);
    const stays = distinct([
      this.rooms.findViewer(room)?.cashParticipationId,
      ...recorded.map((record) => record.cashParticipationId),
    ]);
    for (const cashParticipationId of stays) recovery.requestExact({ cashParticipationId });
  }

  /** The quick join that bought the stack which this reload tops up. */
  private findQuickJoinOf({ observationContext, participationId }: CashReloadEntry): string | undefined {
    return observationContext?.quickJoinRequestId ?? this.stores.quickJoins.getByRequestId(participationId)?.requestId;
  }

  private listOpenQuickJoins(): QuickJoinParticipation[] {
    const { participations } = this.stores.quickJoins.getAccountState();
    return participations.filter((other) => !isResolved(other) || other.reconciliationRequired);
  }

  private isSeatOf({ legacy, roomId, cashParticipationId }: CashRecoveryRecord): boolean {
    if (legacy || !roomId) return false;
    const viewer = this.rooms.findViewer(findRoom(this.context.model, roomId));
    return viewer?.cashParticipationId === cashParticipationId;
  }
}

function isClosedQuickJoin(record: CashRecoveryRecord): boolean {
  return record.source === 'quickJoin' && isSettledCashExit(record);
}

function isUpToDate(participation: QuickJoinParticipation | null, record: CashRecoveryRecord): boolean {
  return (
    participation?.cashParticipationId === record.cashParticipationId &&
    participation.cashRecoveryRevision === record.revision
  );
}

/** The pool has asked for a higher buy-in, but the record doesn't say which. */
function lacksReentryTerms(participation: QuickJoinParticipation | null): boolean {
  if (participation?.status !== 'failed' || participation.reason !== 'ratholeBuyInRequired') return false;
  const { currency, normalBuyinResetAt, requiredBuyIn } = participation;
  return !requiredBuyIn || !currency || !normalBuyinResetAt;
}

function distinct(ids: (string | undefined)[]): string[] {
  return [...new Set(ids.filter((id) => id !== undefined && id !== ''))].slice(0, KNOWN_ID_LIMIT) as string[];
}
