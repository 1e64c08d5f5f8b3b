import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { CashReloadObservationContext } from '../../core/model/cashState';
import { changeRoom, findRoom } from '../../core/rooms/changeRoom';
import { isSeatIndex } from '../../core/rooms/presence';
import type { TableState } from '../../core/rooms/tableState';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { keepNewest } from '../../store/keepNewest';
import type { CashReloadEntry } from '../reload/reloadEntries';
import { isName } from '../reload/reloadNames';
import { areSameOrUnknown } from '../reload/reloadObservations';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import type { CashRecovery } from './CashRecovery';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';
import type { ReloadStays } from './ReloadStays';

/** What a seat shows of a reload on its way. */
interface ReloadMark {
  participationId: string;
  context: CashReloadObservationContext | undefined;
  /** As the server has written it, valid or not. */
  operationId: string | undefined;
  stayId: string | undefined;
}

const OBSERVED_STAY_LIMIT = 128;

/** Reads from the tables' snapshots how the player's money stands, and shows no reload as open that is settled. */
export class ReloadSnapshots implements Partial<CashOperations> {
  /** Stays that snapshots have named, each looked up once. */
  private readonly observedStays = new Set<string>();
  /** By table: the mark of a pending reload that its last snapshot bore. */
  private readonly markers = new Map<string, string>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
    private readonly stays: ReloadStays,
    private readonly recovery: Pick<CashRecovery, 'confirmExitFrom'>,
  ) {
    const { link, table } = context.lifetimes;
    link.atEnd(() => this.observedStays.clear());
    table.atEnd((roomId) => this.markers.delete(roomId));
  }

  /** Passes a snapshot's state on with its cash fields checked, and looks after what they reveal. */
  readonly observeCashReloadSnapshot = (roomId: string, state: TableState): TableState => {
    const isTournament = this.rooms.isTournamentState(roomId, state);
    const observed: TableState = {
      ...state,
      players: this.getCashReloadPlayers(roomId, state),
      cashRecoveryFundingBlocked: !isTournament && this.stores.recovery.isFundingBlocked(),
    };
    if (isTournament) return observed;

    const viewer = this.rooms.findViewer(observed);
    if (viewer?.cashParticipationId) this.observeStay(viewer.cashParticipationId);
    if (!viewer && this.rooms.findViewer(findRoom(this.context.model, roomId))) this.recovery.confirmExitFrom(roomId);
    // Every snapshot counts: a stay ends with the first that shows the player elsewhere.
    const participationId = this.stays.getCashReloadParticipation(roomId, observed);
    const context = this.stays.getCashReloadObservationContext(roomId, observed, participationId);
    if (viewer?.reloadPending) {
      const operationId = this.rooms.findViewer(state)?.reloadOperationId ?? undefined;
      this.observeMarker(roomId, { participationId, context, operationId, stayId: viewer.cashParticipationId });
    } else this.forgetMarker(roomId, viewer ? [participationId, viewer.cashParticipationId] : []);
    return { ...observed, players: this.normalizeCashReloadMarker(roomId, observed) };
  };

  /** The table's players, without the mark of a reload that is known to be settled. */
  readonly normalizeCashReloadMarker = (
    roomId: string,
    state: TableState,
    record?: IJoinedRoomState,
    isTrusted = true,
  ): RoomPlayer[] => {
    const players = this.getCashReloadPlayers(roomId, state, record, isTrusted);
    const viewer = this.rooms.findViewer({ players });
    if (!viewer?.reloadPending || !this.isSettled(roomId, { ...state, players }, viewer)) return players;
    return players.map((player) => (player === viewer ? { ...player, reloadPending: false } : player));
  };

  /**
   * The table's players with the server's cash fields on the viewer's own seat only. A snapshot may leave out what an
   * earlier one has said of the same stay. `isTrusted`: the state comes from the server just now.
   */
  readonly getCashReloadPlayers = (
    roomId: string,
    state: TableState,
    record = findRoom(this.context.model, roomId),
    isTrusted = true,
  ): RoomPlayer[] => {
    const viewer = this.rooms.findViewer(state);
    const isSeated = isSeatIndex(viewer?.seatIndex) && !this.rooms.isTournamentState(roomId, state);
    return (state.players ?? []).map((player) => {
      const publicPlayer = withoutCashFields(player);
      if (player !== viewer || !isSeated) return publicPlayer;
      return { ...publicPlayer, ...this.readCashFields(roomId, state, record, isTrusted) };
    });
  };

  private readCashFields(
    roomId: string,
    state: TableState,
    record: IJoinedRoomState | undefined,
    isTrusted: boolean,
  ): Pick<RoomPlayer, 'cashParticipationId' | 'reloadOperationId'> {
    const now = this.rooms.findViewer(state);
    const before = this.isSameStay(roomId, state, record) ? this.rooms.findViewer(record) : undefined;
    const namedStay = isCashParticipationId(now?.cashParticipationId) ? now!.cashParticipationId : undefined;
    const cashParticipationId = isTrusted || before ? (namedStay ?? before?.cashParticipationId) : undefined;

    const named = isName(now?.reloadOperationId) ? now!.reloadOperationId : undefined;
    const kept = named ?? before?.reloadOperationId;
    const isKept = (isTrusted && named) || (before && kept && this.isJournalled(roomId, kept, named !== undefined));
    return {
      ...(cashParticipationId && { cashParticipationId }),
      ...(isKept && { reloadOperationId: kept }),
    };
  }

  /** `includesSettled`: whether a reload that is over counts, too. */
  private isJournalled(roomId: string, operationId: string, includesSettled: boolean): boolean {
    const { reloads, session } = this.stores;
    const participationId = this.stays.find(roomId)?.id;
    const isNamed = (entry: CashReloadEntry): boolean =>
      entry.roomId === roomId && entry.participationId === participationId && entry.operationId === operationId;
    return (
      reloads.getOwners(session.playerId).some(isNamed) ||
      (includesSettled && reloads.getCompleted(session.playerId).some(isNamed))
    );
  }

  /** Whether the player still has the seat, and the buy-in, that the record shows. */
  private isSameStay(roomId: string, state: TableState, record: IJoinedRoomState | undefined): boolean {
    const now = this.rooms.findViewer(state);
    const before = this.rooms.findViewer(record);
    if (!now || now.seatIndex !== before?.seatIndex) return false;
    const bound = this.stores.quickJoins.getByRoomId(roomId);
    const requestId = bound?.requestId || state.cashQuickJoinRequestId;
    const shownRequestIds = [record?.cashQuickJoinRequestId, this.stays.find(roomId)?.requestId];
    const stayIds = [now.cashParticipationId, bound?.cashParticipationId];
    return (
      shownRequestIds.every((shown) => !shown || shown === requestId) &&
      stayIds.every((stayId) => !isCashParticipationId(stayId) || areSameOrUnknown(stayId, before.cashParticipationId))
    );
  }

  private isSettled(roomId: string, state: TableState, viewer: RoomPlayer): boolean {
    const { reloads, session } = this.stores;
    const { cashParticipationId, reloadOperationId } = viewer;
    const participationId = this.stays.getCashReloadParticipation(roomId, state);
    if (reloadOperationId) {
      const marker = [roomId, participationId, reloadOperationId, cashParticipationId] as const;
      return !reloads.isMarkerPending(session.playerId, ...marker);
    }
    const context = this.stays.getCashReloadObservationContext(roomId, state, participationId);
    return (
      reloads.isSnapshotObservationResolved(session.playerId, context) ||
      reloads.isDurableObservationResolved(session.playerId, roomId, participationId, cashParticipationId)
    );
  }

  private observeStay(cashParticipationId: string): void {
    if (this.observedStays.has(cashParticipationId)) return;
    this.observedStays.add(cashParticipationId);
    keepNewest(this.observedStays, OBSERVED_STAY_LIMIT);
    this.stores.recovery.requestExact({ cashParticipationId });
  }

  private forgetMarker(roomId: string, stays: readonly (string | undefined)[]): void {
    const { reloads, session } = this.stores;
    this.markers.delete(roomId);
    if (!reloads.observeUnmarked(session.playerId, roomId, stays)) return;
    this.context.operations.syncCashReloadState(session.playerId, roomId);
  }

  /** The server has a reload of this seat under way. However many snapshots repeat it, it is looked up once. */
  private observeMarker(roomId: string, { participationId, context, operationId, stayId }: ReloadMark): void {
    const { reloads, session } = this.stores;
    const { connection, model, money, operations } = this.context;
    const accountId = session.playerId;
    const signature = JSON.stringify([accountId, roomId, participationId, stayId ?? '', operationId ?? '']);
    if (this.markers.get(roomId) === signature) return;
    this.markers.set(roomId, signature);
    // How the last one ended says nothing of this one.
    changeRoom(model, roomId, (room) => ({ ...room, cashQuickJoinReloadError: null }));

    reloads.observePending(accountId, roomId, participationId, operationId, context, stayId);
    operations.syncCashReloadState(accountId, roomId);
    if (!session.isOnline()) return;
    money.requestDurableCashRecovery(roomId);
    operations.requestCashReloadObservationStatus(roomId);
    for (const request of reloads.statusRequests(accountId, roomId)) {
      connection.send('room', 'balanceUpdateStatus', request);
    }
  }
}

function withoutCashFields(player: RoomPlayer): RoomPlayer {
  const { reloadOperationId: _, cashParticipationId: __, ...others } = player;
  delete (others as { cashSessionId?: unknown }).cashSessionId;
  return others;
}
