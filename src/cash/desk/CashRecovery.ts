import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashRecoveryState } from '../../core/model/cashState';
import { findRoom } from '../../core/rooms/changeRoom';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { describeCashRecovery } from '../recovery/describeRecovery';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';

const KNOWN_ID_LIMIT = 192;

/** Keeps the recovery store in step with the link, the tables and the other cash stores. */
export class CashRecovery {
  private readonly context: ControllerContext;
  private readonly stores: CashStores;
  private readonly rooms: CashRooms;

  constructor(context: ControllerContext, stores: CashStores, rooms: CashRooms) {
    this.context = context;
    this.stores = stores;
    this.rooms = rooms;
  }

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

  /** On each heartbeat: questions that are due, and those whose answer got lost. */
  readonly maintainCashRecovery = (): void => {
    const { quickJoins, recovery, reloads, session } = this.stores;
    if (!session.isCurrent()) return;
    recovery.resumeDiscovery();
    recovery.tick();
    if (quickJoins.hasAccountUncertainty()) quickJoins.requestStatus();
    if (reloads.hasAnyPending(session.ownerId)) this.context.operations.requestCashReloadStatus();
  };

  readonly getCashRecoveryMessage = (): string | null => {
    const { recovery, session } = this.stores;
    const state = recovery.getState();
    if (session.accountId === null || !state.fundingBlocked) return null;
    return describeCashRecovery(state, recovery.getRecords());
  };

  /** Asks for everything that may be open: of one table, or of the account. */
  readonly requestDurableCashRecovery = (roomId?: string): void => {
    const { recovery, reloads, session } = this.stores;
    if (!session.isCurrent() || (roomId && this.rooms.isTournamentRoom(roomId))) return;
    const isConcerned = (entry: { roomId?: string }): boolean => !roomId || entry.roomId === roomId;

    const { manualAdmissionRequestIds } = recovery.getState();
    const admissions = recovery.getManualAdmissions().filter(isConcerned);
    for (const { requestId } of admissions) {
      if (manualAdmissionRequestIds.includes(requestId)) recovery.requestExact({ requestId });
    }
    for (const { requestId, cashParticipationId } of reloads.getOwners(session.ownerId).filter(isConcerned)) {
      if (requestId) recovery.requestExact({ requestId });
      if (cashParticipationId) recovery.requestExact({ cashParticipationId });
    }
    for (const cashParticipationId of roomId ? this.listStaysAt(roomId) : []) {
      recovery.requestExact({ cashParticipationId });
    }
    recovery.requestOutstanding();
  };

  /** What the tables and the other stores hold open, and the recovery store therefore must not forget. */
  getKnownRequestIds(): string[] {
    const owners = this.stores.reloads.getOwners(this.stores.session.ownerId);
    return distinct(owners.map((owner) => owner.requestId));
  }

  getKnownParticipationIds(): string[] {
    const owners = this.stores.reloads.getOwners(this.stores.session.ownerId);
    const cashTables = this.context.model.getState().joinedRooms.filter((room) => !room.isTournamentTable);
    return distinct([
      ...owners.map((owner) => owner.cashParticipationId),
      ...cashTables.map((room) => this.rooms.findViewer(room)?.cashParticipationId),
    ]).filter(isCashParticipationId);
  }

  /** New facts about money: the reload journal settles by them, too. */
  applyRecords(records: readonly CashRecoveryRecord[]): void {
    const { quickJoins, reloads, session } = this.stores;
    if (session.accountId === null) return;
    for (const record of records) {
      reloads.applyDurableRecord(session.accountId, record);
      if (record.kind === 'admission' && record.source === 'manual' && this.isSeatOf(record)) {
        quickJoins.resolveUnclassifiedCashRecovery(record.roomId!);
      }
    }
    this.context.operations.syncCashReloadState(session.accountId);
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

  /** Also a stay that the table no longer shows: the player has just stood up, and the record must follow. */
  private listStaysAt(roomId: string): string[] {
    const room = findRoom(this.context.model, roomId);
    const recorded = this.stores.recovery
      .getRecords()
      .filter((record) => record.kind === 'admission' && record.active && record.roomId === roomId);
    return distinct([
      this.rooms.findViewer(room)?.cashParticipationId,
      ...recorded.map((record) => record.cashParticipationId),
    ]);
  }

  private isSeatOf({ legacy, roomId, cashParticipationId }: CashRecoveryRecord): boolean {
    if (legacy || !roomId) return false;
    const viewer = this.rooms.findViewer(findRoom(this.context.model, roomId));
    return viewer?.cashParticipationId === cashParticipationId;
  }
}

function distinct(ids: (string | undefined)[]): string[] {
  return [...new Set(ids.filter((id) => id !== undefined && id !== ''))].slice(0, KNOWN_ID_LIMIT) as string[];
}
