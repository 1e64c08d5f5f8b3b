/*
 * Gives a player's stay at a table a name, so that reloads of one seat aren't mistaken for those
 * of the next. A table state is reduced to the seat's marks; if they agree with the remembered
 * stay its name is kept, otherwise a new name is chosen and the record replaced. The observation
 * context then ties that name to the quick join which bought the seat, and needs the stay to have
 * been named first. These steps share one map in memory, while the journal of reloads supplies
 * names that outlast the page.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { CashReloadObservationContext, QuickJoinParticipation } from '../../core/model/cashState';
import { findRoom } from '../../core/rooms/changeRoom';
import { includesUser, isSeatIndex } from '../../core/rooms/presence';
import type { TableState } from '../../core/rooms/tableState';
import type { RoomPlayer } from '../../protocol/room';
import { keepNewest } from '../../store/keepNewest';
import type { CashReloadEntry } from '../reload/reloadEntries';
import { areSameOrUnknown } from '../reload/reloadObservations';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';

/** How a table shows the player's seat. */
interface SeatMarks {
  /**
   * Null while the player has no valid seat, which counts as a stay of its own: standing up from
   * seat 3 ends that stay.
   */
  seatIndex: number | null;
  /** Of the quick join that has bought it. */
  requestId?: string;
  cashParticipationId?: string;
}

/** One uninterrupted stay at a seat. Its name keeps the reloads of two stays apart, also over a reload of the page. */
export interface ReloadStay extends SeatMarks {
  id: string;
  /**
   * Carried over from stay to stay at this table. Once it is true, a new stay no longer takes its
   * name from the journal.
   */
  hadSeat: boolean;
  /** The player has wanted his stack filled up by itself. */
  isFilledUp?: boolean;
  /**
   * The last context that passed all checks. A later state that fails them leaves it in place.
   */
  observationContext?: CashReloadObservationContext;
}

const STAY_LIMIT = 128;
const gameTypes: readonly unknown[] = ['aof', 'texas'];

/** Knows to which stay of the player a reload belongs. */
export class ReloadStays implements Partial<CashOperations> {
  private readonly stays = new Map<string, ReloadStay>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
  ) {
    context.lifetimes.table.atEnd((roomId) => this.stays.delete(this.getKey(roomId)));
  }

  /** What is known of the player's last stay at this table. */
  find(roomId: string): ReloadStay | undefined {
    return this.stays.get(this.getKey(roomId));
  }

  /** Names the player's stay at the table. Empty where there is no secure random source. */
  readonly getCashReloadParticipation = (
    roomId: string,
    state: TableState | undefined = findRoom(this.context.model, roomId),
  ): string => {
    // Has to come first: it leaves a stay in the map, on which the non-null find below relies.
    const id = this.identify(roomId, state);
    const { topUpAllHandsPlayers, topUpNextHandPlayers } = state ?? {};
    const { user } = this.context.model.getState();
    const isFilledUp = [topUpAllHandsPlayers, topUpNextHandPlayers].some((players) => includesUser(players, user.id));
    // Set but not cleared here. A new stay starts without it, because its record is built afresh.
    if (isFilledUp) this.find(roomId)!.isFilledUp = true;
    return id;
  };

  /**
   * Returns the remembered name or starts a new stay. Watching without a seat is remembered, too.
   */
  private identify(roomId: string, state: TableState | undefined): string {
    const viewer = this.rooms.findViewer(state);
    const seat = this.describeSeat(roomId, state, viewer);
    const known = this.find(roomId);
    if (known && isSameStay(known, seat)) {
      // Fills in marks that were unknown at first and leaves known ones alone. A stay first seen
      // at seat 3 without a request takes on "r1" when it appears; from then on "r2" at seat 3 is
      // another stay.
      known.requestId ??= seat.requestId;
      known.cashParticipationId ??= seat.cashParticipationId;
      return known.id;
    }
    // The name must be chosen before the new record is stored, since the choice depends on the
    // previous stay.
    const id = this.nameStay(roomId, seat, viewer?.reloadOperationId);
    this.remember(roomId, { ...seat, id, hadSeat: known?.hadSeat || seat.seatIndex !== null });
    return id;
  }

  /** Binds a reload to the quick join's seat at which the player sits; undefined at every other seat. */
  readonly getCashReloadObservationContext = (
    roomId: string,
    state: TableState | undefined,
    participationId: string,
  ): CashReloadObservationContext | undefined => {
    const { session } = this.stores;
    const viewer = this.rooms.findViewer(state);
    const cashParticipationId = readStayId(viewer);
    // A seat that names its stay is matched by that name alone. The table's latest quick join
    // serves just for a seat without one.
    const bound = cashParticipationId
      ? this.findByStay(cashParticipationId)
      : this.stores.quickJoins.getByRoomId(roomId);
    const stay = this.find(roomId);
    if (!participationId || !session.playerId || !this.context.model.getState().user.authenticated) return undefined;
    if (!bound?.requestId || !bound.quickJoinGroupId || bound.roomId !== roomId) return undefined;
    // Refuses a name left over from an earlier stay, and a stay whose known request isn't that of
    // the quick join found.
    if (stay?.id !== participationId || stay.requestId !== bound.requestId) return undefined;
    if (!viewer || !isSeatIndex(viewer.seatIndex) || !this.isSeatOf(bound, state, viewer)) return undefined;

    const gameType = this.findGameType(roomId, state, bound.quickJoinGroupId);
    if (!gameType) return undefined;
    stay.observationContext = {
      accountId: session.playerId,
      quickJoinRequestId: bound.requestId,
      quickJoinGroupId: bound.quickJoinGroupId,
      participationId,
      roomId,
      gameType,
      ...(cashParticipationId && { cashParticipationId }),
    };
    return stay.observationContext;
  };

  /** Every seat of this quick join that a reload was or may be for, as the journal and the table know it. */
  listContexts(roomId: string, requestId: string, quickJoinGroupId: string): CashReloadObservationContext[] {
    // The same seat may turn up in several of these sources. Duplicates are kept, so callers must
    // not take the length for a number of seats.
    const { reloads, session } = this.stores;
    const contexts = [
      ...reloads.getOwners(session.playerId).map((topUp) => topUp.observationContext),
      ...reloads.getResolvedObservations(session.playerId),
      this.find(roomId)?.observationContext,
    ].filter((context) => context !== undefined);
    return contexts.filter(
      (context) =>
        context.accountId === session.playerId &&
        context.roomId === roomId &&
        context.quickJoinRequestId === requestId &&
        context.quickJoinGroupId === quickJoinGroupId,
    );
  }

  /**
   * The account is part of the key, so two players using the same page in turn don't inherit each
   * other's stays.
   */
  private getKey(roomId: string): string {
    return JSON.stringify([this.stores.session.playerId, roomId]);
  }

  private remember(roomId: string, stay: ReloadStay): void {
    this.stays.set(this.getKey(roomId), stay);
    keepNewest(this.stays, STAY_LIMIT);
  }

  private describeSeat(roomId: string, state: TableState | undefined, viewer: RoomPlayer | undefined): SeatMarks {
    const cashParticipationId = readStayId(viewer);
    const bound = cashParticipationId
      ? (this.findByStay(cashParticipationId) ?? this.findByAdmission(roomId, cashParticipationId))
      : this.stores.quickJoins.getByRoomId(roomId);
    // A quick join recorded for another table says nothing of this seat, so its request is
    // dropped.
    const requestId = bound?.roomId === roomId ? bound.requestId : undefined;
    // The table's own request id stands in only where the seat names no stay. Otherwise the
    // request has to come from that stay's quick join or admission.
    const shownRequestId = cashParticipationId
      ? undefined
      : (state?.cashQuickJoinRequestId ?? findRoom(this.context.model, roomId)?.cashQuickJoinRequestId);
    return {
      seatIndex: isSeatIndex(viewer?.seatIndex) ? viewer!.seatIndex : null,
      requestId: requestId || shownRequestId || undefined,
      cashParticipationId,
    };
  }

  private findByStay(cashParticipationId: string): QuickJoinParticipation | undefined {
    const { participations } = this.stores.quickJoins.getAccountState();
    return participations.find((participation) => participation.cashParticipationId === cashParticipationId);
  }

  private findByAdmission(roomId: string, cashParticipationId: string): QuickJoinParticipation | null {
    const { quickJoins, recovery } = this.stores;
    // The way round when no quick join carries the stay's id yet: the recovery record of the
    // admission names the request, and the request leads to the quick join.
    const admission = recovery
      .getByParticipationId(cashParticipationId)
      .find((record) => record.kind === 'admission' && record.roomId === roomId && !record.legacy);
    return admission?.requestId ? quickJoins.getByRequestId(admission.requestId) : null;
  }

  /**
   * Tries the most reliable source first: the journal, the server's stay id, then names inferred
   * from the quick join, and a random one last.
   */
  private nameStay(roomId: string, seat: SeatMarks, operationId: string | undefined): string {
    const known = this.find(roomId);
    // True until a seat has been seen here, as just after a page load. Later stays skip the
    // journal, or a new seat could inherit the name of the one before.
    const isFresh = !known?.hadSeat;
    const journalledId = isFresh ? this.findJournalledId(roomId, seat, operationId) : undefined;
    if (journalledId) return journalledId;
    if (seat.cashParticipationId) return `cash:${seat.cashParticipationId}`;
    // A player who watched under the name "a" and now sits down keeps "a", unless the journal or a
    // stay id gave a name. The || also passes over an empty name.
    if (isFresh) return this.findObservedId(roomId, seat) || known?.id || seat.requestId || this.createId();
    // Sitting down again under the same request "r1" must not reuse "r1" as a name, so a random
    // one is made. A new request "r2" can serve as the name itself.
    return seat.requestId && seat.requestId !== known.requestId ? seat.requestId : this.createId();
  }

  /** The page was reloaded in mid-reload: the journal knows under which name the seat's reload was begun. */
  private findJournalledId(roomId: string, seat: SeatMarks, operationId: string | undefined): string | undefined {
    const { reloads, session } = this.stores;
    const isHere = (entry: CashReloadEntry): boolean => entry.roomId === roomId;
    const topUps = reloads.getOwners(session.playerId).filter(isHere);
    const isOfOperation = (entry: CashReloadEntry): boolean =>
      entry.operationId === operationId &&
      areSameOrUnknown(entry.cashParticipationId, seat.cashParticipationId) &&
      areSameOrUnknown(entry.observationContext?.quickJoinRequestId, seat.requestId);
    // With an operation id, finished reloads count as well, since a snapshot may still show the
    // mark of one that is over.
    const marked = operationId
      ? [...topUps, ...reloads.getCompleted(session.playerId).filter(isHere)].find(isOfOperation)
      : undefined;
    if (marked) return marked.participationId;

    // Without a match, a reload that was sent but has no operation id yet is taken, provided it is
    // the only one. With two, neither can be told to be this seat's, and the result is undefined.
    const [sent, ...others] = topUps.filter((topUp) => topUp.requestId && !topUp.operationId);
    // Stricter than the check above: if the seat names its stay, the entry must name the same one,
    // and a missing id won't do.
    const isSeat = !seat.cashParticipationId || sent?.cashParticipationId === seat.cashParticipationId;
    return others.length === 0 && isSeat ? sent?.participationId : undefined;
  }

  /** The name that all the journal's reloads of this quick join's seat share. */
  private findObservedId(roomId: string, { requestId }: SeatMarks): string | undefined {
    const bound = requestId ? this.stores.quickJoins.getByRequestId(requestId) : null;
    if (!bound) return undefined;
    const names = this.listContexts(roomId, bound.requestId, bound.quickJoinGroupId).map(
      (context) => context.participationId,
    );
    const distinctNames = new Set(names);
    // Names "a", "a" give "a"; "a", "b" give undefined, as does an empty list.
    return distinctNames.size === 1 ? names[0] : undefined;
  }

  private isSeatOf(bound: QuickJoinParticipation, state: TableState | undefined, viewer: RoomPlayer): boolean {
    const { cashParticipationId, finalLeaveConfirmed, quickJoinGroupId, requestId, roomId = '' } = bound;
    const { reloadOperationId, reloadPending } = viewer;
    const stayId = readStayId(viewer);
    // Only a pending mark that names neither operation nor stay is in doubt, as nothing in it
    // tells which seat it belongs to.
    const isNameless = reloadPending && !reloadOperationId && !stayId;
    // The mark may still be that of the seat which the player has left.
    const isPastSeat = isNameless && !finalLeaveConfirmed && this.stores.quickJoins.hasCompletedRoomExit(roomId);
    return (
      !this.rooms.isTournamentState(roomId, state) &&
      areSameOrUnknown(state?.cashQuickJoinRequestId, requestId) &&
      areSameOrUnknown(state?.quickJoinGroupId, quickJoinGroupId) &&
      areSameOrUnknown(stayId, cashParticipationId) &&
      !isPastSeat
    );
  }

  /** Undefined when the table's descriptions disagree. */
  private findGameType(roomId: string, state: TableState | undefined, groupId: string): 'aof' | 'texas' | undefined {
    const sources = [state, findRoom(this.context.model, roomId), this.rooms.getPublishedCashRoom(roomId)];
    if (sources.some((source) => !areSameOrUnknown(source?.quickJoinGroupId, groupId))) return undefined;
    // Other types are dropped and silent sources don't count: "texas", nothing, "texas" gives
    // "texas". Both types together, or none, give undefined.
    const types = sources.map((source) => source?.type || source?.gameType).filter((type) => gameTypes.includes(type));
    return new Set(types).size === 1 ? (types[0] as 'aof' | 'texas') : undefined;
  }

  private createId(): string {
    // A failing source must not stop the handling of a snapshot. The empty name that results gets
    // no observation context.
    try {
      return this.context.createUuid();
    } catch {
      return '';
    }
  }
}

function readStayId(viewer: RoomPlayer | undefined): string | undefined {
  // A malformed id is treated as if the seat had named none.
  return isCashParticipationId(viewer?.cashParticipationId) ? viewer!.cashParticipationId : undefined;
}

/**
 * Seats must be equal, null matching null, whereas an id missing on either side doesn't separate
 * two stays.
 */
function isSameStay(stay: SeatMarks, seat: SeatMarks): boolean {
  return (
    stay.seatIndex === seat.seatIndex &&
    areSameOrUnknown(stay.cashParticipationId, seat.cashParticipationId) &&
    areSameOrUnknown(stay.requestId, seat.requestId)
  );
}
