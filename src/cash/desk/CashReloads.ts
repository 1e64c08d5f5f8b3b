import type { ControllerContext } from '../../core/controller/ControllerContext';
import { changeRoom, findRoom } from '../../core/rooms/changeRoom';
import type { TableState } from '../../core/rooms/tableState';
import { splitCamelCase } from '../../core/splitCamelCase';
import type { IJoinedRoomState, RoomPlayer, RoomServerState } from '../../protocol/room';
import { toRecord, toText } from '../../protocol/values';
import type { CashReloadEntry } from '../reload/reloadEntries';
import { isName } from '../reload/reloadNames';
import {
  formatPlainNumber,
  getAvailableCashFunds,
  getRoomCurrencyPrecision,
  toExactAmount,
  toMinorUnits,
} from '../vocabulary/cashAmounts';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';

const STATE_PROBE_INTERVAL_MS = 2_000;
const OBSERVED_STAY_LIMIT = 128;

/** Tops up the player's stack, and follows what the server says of it. */
export class CashReloads {
  private readonly context: ControllerContext;
  private readonly stores: CashStores;
  private readonly rooms: CashRooms;
  /** Stays that table snapshots have named, each looked up once. */
  private readonly observedStays = new Set<string>();
  /** By table: the reload that the seat last showed as pending, and when the table's state was last asked for. */
  private readonly markers = new Map<string, string>();
  private readonly stateProbes = new Map<string, number>();

  constructor(context: ControllerContext, stores: CashStores, rooms: CashRooms) {
    this.context = context;
    this.stores = stores;
    this.rooms = rooms;
  }

  start(): void {
    this.observedStays.clear();
    this.markers.clear();
    this.stateProbes.clear();
  }

  forgetRoom(roomId: string): void {
    this.markers.delete(roomId);
    this.stateProbes.delete(roomId);
  }

  readonly sendBalanceUpdate = (roomId: string, userId: string, amount: number): void => {
    const { connection, model } = this.context;
    const room = findRoom(model, roomId);
    if (!room || userId !== model.getState().user.id) return;
    if (this.rooms.hasPendingCashSeat(roomId) || this.rooms.isCashFundingBlocked(roomId)) return;

    const isGuarded = this.rooms.isQuickJoinRoom(roomId) || room.currency === 'USD';
    if (room.isTournamentTable || !isGuarded) {
      connection.send('room', 'balanceUpdate', { roomId, userId, amount }, roomId);
      return;
    }
    const exactAmount = this.readApprovedAmount(room, amount);
    if (exactAmount === null) return;
    const funds = getAvailableCashFunds(room, model.getState().user.balance);
    if (funds === null || funds < exactAmount) {
      this.warn('A verified, sufficient table-currency balance is required for a cash reload.');
    } else if (!this.stores.session.isOnline() || !connection.canSendPoolFunding()) {
      this.warn('Reconnect before approving a cash reload. Nothing was queued.');
    } else {
      this.sendJournalled(room, exactAmount);
    }
  };

  readonly handleCashReloadResult = (data: unknown): void => {
    const { recovery, reloads, session } = this.stores;
    const { roomId, requestId, cashParticipationId, reason } = toRecord(data);
    if (typeof roomId !== 'string' || !roomId || this.rooms.isTournamentRoom(roomId)) return;
    if (isCashParticipationId(cashParticipationId)) recovery.requestExact({ cashParticipationId });
    else if (typeof requestId === 'string') recovery.requestExact({ requestId });

    const room = findRoom(this.context.model, roomId);
    const owner = reloads.getOwners(session.ownerId).find((entry) => entry.roomId === roomId);
    if (!room && !owner) {
      this.context.operations.requestDurableCashRecovery();
      return;
    }
    const stay = room ? this.nameStay(room) : (owner?.participationId ?? '');
    const { changed, resolved } = reloads.handleResult(session.ownerId, data, stay);
    if (!changed) return;
    this.context.operations.requestDurableCashRecovery(roomId);
    this.syncCashReloadState();
    this.reportOutcome(roomId, resolved, toText(reason));
  };

  /** Asks the server about every open reload, and for the tables whose seat shows one. */
  readonly requestCashReloadStatus = (roomId?: string, accountId = this.stores.session.ownerId): void => {
    const { connection, model } = this.context;
    if (!this.stores.session.isOnline()) return;
    this.askForStatus(accountId, roomId);
    this.syncCashReloadState(accountId);

    const tables = model.getState().joinedRooms.filter((room) => !roomId || room.roomId === roomId);
    for (const room of tables) {
      if (room.isTournamentTable || !this.rooms.findViewer(room)?.reloadPending) continue;
      if (this.isStateDue(room.roomId)) connection.requestRoomState(room.roomId);
    }
  };

  /** Shows the journal to the screens. `skippedRoomId`: a table whose new record is being built just now. */
  readonly syncCashReloadState = (accountId = this.stores.session.ownerId, skippedRoomId?: string): void => {
    const { reloads } = this.stores;
    const refresh = (room: IJoinedRoomState): IJoinedRoomState => {
      if (room.isTournamentTable || room.roomId === skippedRoomId) return room;
      const players = this.normalizeCashReloadMarker(room.roomId, room, room);
      const isPending =
        reloads.hasPending(accountId, room.roomId) || Boolean(this.rooms.findViewer({ players })?.reloadPending);
      const isShown = room.cashQuickJoinReloadPending === isPending && isSameMarker(room.players, players);
      return isShown ? room : { ...room, players, cashQuickJoinReloadPending: isPending };
    };
    this.context.model.setState(({ joinedRooms }) => {
      const refreshed = joinedRooms.map(refresh);
      const isChanged = refreshed.some((room, index) => room !== joinedRooms[index]);
      return {
        cashQuickJoinReloadRooms: reloads.listPending(accountId),
        cashQuickJoinReloadError: reloads.getError(accountId),
        ...(isChanged && { joinedRooms: refreshed }),
      };
    });
  };

  /** Passes a snapshot's state on with its cash fields checked, and looks after what they reveal. */
  readonly observeCashReloadSnapshot = (roomId: string, state: RoomServerState): RoomServerState => {
    const isTournament = this.isTournamentState(roomId, state);
    const players = this.normalizeCashReloadMarker(roomId, state);
    const observed: TableState = {
      ...state,
      players,
      cashRecoveryFundingBlocked: !isTournament && this.stores.recovery.isFundingBlocked(),
    };
    if (isTournament) return observed;

    const viewer = this.rooms.findViewer({ players });
    if (viewer?.cashParticipationId) this.observeStay(viewer.cashParticipationId);
    if (viewer?.reloadPending) this.observeMarker(roomId, viewer);
    else this.markers.delete(roomId);
    return observed;
  };

  /**
   * The players of a table with the server's cash fields on the viewer's own seat only, and without the mark of a
   * reload that is known to be settled.
   */
  readonly normalizeCashReloadMarker = (
    roomId: string,
    state: RoomServerState | IJoinedRoomState,
    record = findRoom(this.context.model, roomId),
  ): RoomPlayer[] => {
    const isTournament = this.isTournamentState(roomId, state);
    const viewer = this.rooms.findViewer(state);
    const before = this.rooms.findViewer(record);
    return (state.players ?? []).map((player) => {
      const publicPlayer = withoutCashFields(player);
      if (isTournament || player !== viewer || !Number.isInteger(player.seatIndex)) return publicPlayer;
      return this.markOwnSeat(roomId, publicPlayer, player, before);
    });
  };

  private markOwnSeat(
    roomId: string,
    publicPlayer: RoomPlayer,
    player: RoomPlayer,
    before: RoomPlayer | undefined,
  ): RoomPlayer {
    const { reloads, session } = this.stores;
    const named = isCashParticipationId(player.cashParticipationId) ? player.cashParticipationId : undefined;
    const isSameStay =
      before?.seatIndex === player.seatIndex &&
      (!named || !before.cashParticipationId || named === before.cashParticipationId);
    // A snapshot may leave out what it has said before.
    const cashParticipationId = named ?? (isSameStay ? before?.cashParticipationId : undefined);
    const reloadOperationId = isName(player.reloadOperationId) ? player.reloadOperationId : undefined;
    const stay = cashParticipationId ? `cash:${cashParticipationId}` : `seat:${player.seatIndex}`;
    const isPending = player.reloadPending && reloads.isMarkerPending(session.ownerId, roomId, stay, reloadOperationId);
    return {
      ...publicPlayer,
      ...(cashParticipationId && { cashParticipationId }),
      ...(reloadOperationId && { reloadOperationId }),
      ...(player.reloadPending !== undefined && { reloadPending: Boolean(isPending) }),
    };
  }

  /** Only a player who sits out may reload, and only within the dialog's limits. Null: refused. */
  private readApprovedAmount(room: IJoinedRoomState, amount: number): number | null {
    const viewer = this.rooms.findViewer(room);
    if (!viewer?.isSitOut || (room.type === 'texas' && viewer.isActiveInCurrentGame)) return null;
    const precision = getRoomCurrencyPrecision(room);
    const units = toMinorUnits(amount, precision);
    const min = toMinorUnits(room.sitOptions?.buyInLimits.min, precision);
    const max = toMinorUnits(room.sitOptions?.buyInLimits.max, precision);
    if (units === null || min === null || max === null || units <= 0 || units < min || units > max) return null;
    return toExactAmount(amount, precision);
  }

  /** Written down first, sent once, and never sent again: from then on only the server's word counts. */
  private sendJournalled(room: IJoinedRoomState, amount: number): void {
    const { connection, model } = this.context;
    const { recovery, reloads, session } = this.stores;
    const { roomId, currency } = room;
    const requestId = this.createRequestId();
    if (!requestId) {
      this.warn('Secure request identity is unavailable in this browser. No reload was sent.');
      return;
    }
    const details = { requestId, amount, currency, participationId: this.nameStay(room) };
    const isJournalled = reloads.begin(session.ownerId, roomId, details);
    this.syncCashReloadState();
    if (!isJournalled) {
      this.warn(reloads.getError(session.ownerId) ?? 'A reload is already unresolved.');
      return;
    }
    changeRoom(model, roomId, (record) => ({
      ...record,
      cashQuickJoinReloadPending: true,
      showSitOptionsModal: false,
    }));
    try {
      connection.sendPoolBalanceUpdate(roomId, amount, requestId);
    } catch {
      const cashQuickJoinReloadError =
        'Connection interrupted during reload. Check the original request status; do not replace funding.';
      changeRoom(model, roomId, (record) => ({ ...record, cashQuickJoinReloadError }));
    }
    recovery.requestExact({ requestId });
  }

  private reportOutcome(roomId: string, resolved: CashReloadEntry | undefined, reason: string | null): void {
    const { connection, model, operations } = this.context;
    const isCompleted = resolved?.status === 'completed';
    const text = describeOutcome(resolved, reason);
    changeRoom(model, roomId, (room) => ({
      ...room,
      cashQuickJoinReloadError: isCompleted ? null : text,
      showSitOptionsModal: false,
    }));
    if (!resolved) return;
    operations.showNotification(text, { variant: isCompleted ? 'success' : 'warning' }, true);
    if (findRoom(model, roomId)) connection.requestRoomState(roomId);
  }

  private observeStay(cashParticipationId: string): void {
    if (this.observedStays.has(cashParticipationId)) return;
    this.observedStays.add(cashParticipationId);
    if (this.observedStays.size > OBSERVED_STAY_LIMIT) {
      const [oldest] = this.observedStays;
      this.observedStays.delete(oldest!);
    }
    this.stores.recovery.requestExact({ cashParticipationId });
  }

  /** The server has a reload of this seat under way. However many snapshots repeat it, it is looked up once. */
  private observeMarker(roomId: string, { cashParticipationId, reloadOperationId }: RoomPlayer): void {
    const marker = JSON.stringify([cashParticipationId ?? '', reloadOperationId ?? '']);
    if (this.markers.get(roomId) === marker) return;
    this.markers.set(roomId, marker);
    if (!this.stores.session.isOnline()) return;
    this.context.operations.requestDurableCashRecovery(roomId);
    this.askForStatus(this.stores.session.ownerId, roomId);
  }

  private askForStatus(accountId: string, roomId: string | undefined): void {
    for (const request of this.stores.reloads.statusRequests(accountId, roomId)) {
      this.context.connection.send('room', 'balanceUpdateStatus', request);
    }
  }

  private isStateDue(roomId: string): boolean {
    const now = this.context.timers.now();
    if (now - (this.stateProbes.get(roomId) ?? -Infinity) < STATE_PROBE_INTERVAL_MS) return false;
    this.stateProbes.set(roomId, now);
    return true;
  }

  /** One stay at one seat, so that the journal doesn't mix two of them. */
  private nameStay(room: IJoinedRoomState): string {
    const viewer = this.rooms.findViewer(room);
    if (viewer?.cashParticipationId) return `cash:${viewer.cashParticipationId}`;
    return `seat:${viewer?.seatIndex ?? ''}`;
  }

  private isTournamentState(roomId: string, state: RoomServerState | IJoinedRoomState): boolean {
    return (
      Boolean(state.isTournamentTable || state.tournamentId || state.tournamentGameId) ||
      state.currencyType === 'tournament_chips' ||
      findRoom(this.context.model, roomId)?.isTournamentTable === true
    );
  }

  private createRequestId(): string | null {
    try {
      return this.context.createUuid();
    } catch {
      return null;
    }
  }

  private warn(message: string): void {
    this.context.operations.showNotification(message, { variant: 'warning' }, true);
  }
}

function describeOutcome(resolved: CashReloadEntry | undefined, reason: string | null): string {
  if (!resolved) return 'Reload outcome is pending or unknown. Check status before funding again.';
  if (resolved.status === 'completed') {
    return `Reload completed: ${formatPlainNumber(resolved.amount ?? 0)} ${resolved.currency ?? ''}.`;
  }
  return `Reload rejected: ${splitCamelCase(reason ?? 'request rejected')}. No replacement was sent.`;
}

function withoutCashFields(player: RoomPlayer): RoomPlayer {
  const { reloadOperationId: _, cashParticipationId: __, ...others } = player;
  delete (others as { cashSessionId?: unknown }).cashSessionId;
  return others;
}

function isSameMarker(before: RoomPlayer[], now: RoomPlayer[]): boolean {
  return before.every((player, index) => player.reloadPending === now[index]?.reloadPending);
}
