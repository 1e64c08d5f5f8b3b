/*
 * Passes the player's wishes about pool seats on to the stores when session, lobby and funding
 * allow it, and takes in what the server answers. The participations live in the `quickJoins`
 * store; the handlers read an entry before and after a message is applied, because `terms` and
 * `exits` need to know what has changed. They then ask the recovery or the money side to confirm
 * the news where that is called for. The only state kept here is `startedPools`, which lasts as
 * long as the account.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { isQuickJoinPoolRoom, type PoolTable } from '../../core/rooms/quickJoinPool';
import type { LobbyRoom } from '../../protocol/lobby';
import { isRecord, toRecord, toText } from '../../protocol/values';
import { keepNewest } from '../../store/keepNewest';
import { isResolved } from '../quickJoin/participation';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';
import type { QuickJoinExits } from './QuickJoinExits';
import type { QuickJoinTerms } from './QuickJoinTerms';

const POOL_TERMS_LIMIT = 16;

/** Takes the player into a pool's seat, and hands the server's word on it to those whom it concerns. */
export class QuickJoins implements Partial<CashOperations> {
  private readonly terms: QuickJoinTerms;
  private readonly exits: QuickJoinExits;
  /** By pool: the table as it was published when the player joined the pool last. */
  private readonly startedPools = new Map<string, LobbyRoom>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
    concerns: { terms: QuickJoinTerms; exits: QuickJoinExits },
  ) {
    this.terms = concerns.terms;
    this.exits = concerns.exits;
    // The next account must not be shown the terms under which this one joined.
    context.lifetimes.account.atEnd(() => this.startedPools.clear());
  }

  // What the player asks for

  readonly quickJoin = (table: PoolTable, amount: number, options: { quoteQueryId: string }): boolean => {
    // True only if the store has started the request. The checks come before `start`, so that a
    // refusal leaves no request behind.
    const { connection, model } = this.context;
    const { quickJoins, quotes, session } = this.stores;
    if (!session.isOnline() || !isQuickJoinPoolRoom(table)) return false;
    if (!model.getState().cashQuickJoinDiscoveryAvailable || !connection.isLobbySubscriptionReady('normal'))
      return false;
    if (this.rooms.isCashQuickJoinFundingBlocked()) return false;
    // The player may have looked at an older list.
    const published = this.findOpenPool(table);
    if (!published || !quickJoins.start(published, amount, options)) return false;

    // Done after the start has succeeded: a refused join leaves the shown terms as they are.
    const { selectionId } = quotes.getState();
    if (selectionId) quotes.suspendSelection(selectionId);
    this.rememberPool(published);
    return true;
  };

  readonly cancelQuickJoin = (requestId: string, quickJoinGroupId: string): void => {
    if (this.stores.session.isOnline()) this.stores.quickJoins.cancel(requestId, quickJoinGroupId);
  };

  readonly dismissQuickJoinReentry = (requestId: string, quickJoinGroupId: string): boolean => {
    const { model, operations } = this.context;
    const { quickJoins } = this.stores;
    // The order matters: without a signed-in user the store isn't asked to dismiss anything.
    if (!model.getState().user.authenticated || !quickJoins.dismissReentry(requestId, quickJoinGroupId)) return false;
    const roomId = quickJoins.getByRequestId(requestId)?.roomId;
    // The room may belong to a later request by now. Without this comparison, dismissing the old
    // one would make the player leave his new seat.
    if (roomId && quickJoins.getByRoomId(roomId)?.requestId === requestId) operations.requestLeaveRoom(roomId);
    return true;
  };

  readonly requestQuickJoinStatus = (requestId?: string, quickJoinGroupId?: string, userInitiated = true): void => {
    const { money, operations } = this.context;
    const { quickJoins, recovery, session } = this.stores;
    quickJoins.requestStatus(requestId, quickJoinGroupId, { userInitiated });
    // The store hears of the question even offline; what follows needs a link. With a request id
    // the recovery is asked for that one alone, otherwise for the account.
    if (!session.isOnline()) return;
    operations.requestCashReloadStatus();
    if (requestId) recovery.requestExact({ requestId });
    else money.requestDurableCashRecovery();
  };

  // What the server says

  readonly handleQuickJoinUpdate = (data: unknown): void => {
    const { quickJoins, recovery } = this.stores;
    const update = toRecord(data);
    const requestId = toText(update.requestId) ?? '';
    // Read before `handleUpdate`, as afterwards it could no longer be seen whether the status has
    // just become `failed` or was so already.
    const before = quickJoins.getByRequestId(requestId);
    const isApplied = quickJoins.handleUpdate(data);
    const after = quickJoins.getByRequestId(requestId);

    this.terms.refreshQuoteAfterAdmissionFailure(before, after);
    if (isApplied) this.terms.refreshQuoteAfterParticipationExit(update, after);
    const isExit = isApplied && this.exits.reconcileQuickJoinExit(update, after);
    // A server that knows nothing of a request may say so after every question about it.
    const isOldNews = before !== null && isResolved(before) && after !== null && isResolved(after);
    // Nothing is asked after an exit that `exits` has dealt with. A first denial finds `before`
    // null and leads to one question; its repetition finds both resolved and leads to none.
    if (!isExit && !isOldNews && after?.requestId) recovery.requestExact({ requestId: after.requestId });
    if (update.status === 'idle' && after) this.askForTable(before, after);
  };

  readonly handleQuickJoinSnapshot = (data: unknown): void => {
    const { quickJoins, quotes } = this.stores;
    // The pool is fixed before the snapshot is applied, so that both readings are of the same
    // pool.
    const selectedPool = quotes.getState().quickJoinGroupId ?? '';
    const before = quickJoins.getByGroupId(selectedPool);
    const isApplied = quickJoins.handleSnapshot(data);
    this.terms.refreshQuoteAfterAdmissionFailure(before, quickJoins.getByGroupId(selectedPool));

    const { participations } = toRecord(data);
    // A snapshot that the store turned down, or one without a list, gives no entries to go
    // through.
    for (const entry of isApplied && Array.isArray(participations) ? participations.filter(isRecord) : []) {
      const participation = quickJoins.getByRequestId(toText(entry.requestId) ?? '');
      this.terms.refreshQuoteAfterParticipationExit(entry, participation);
      this.exits.reconcileQuickJoinExit(entry, participation);
    }
    // Comes after the loop, when the exits that this snapshot confirms have been taken in, so that
    // they aren't said again.
    if (isApplied) this.exits.repeatLostLeaves();
    this.context.money.requestDurableCashRecovery();
  };

  handleQuickJoinSitFailure(data: unknown): boolean {
    const { requestId, roomId } = toRecord(data);
    const { quickJoins } = this.stores;
    quickJoins.handleSitFailure(data);
    // The store has handled the failure by now. It counts as a quick join's by a known request id
    // or, failing that, by its room.
    const isKnownRequest = typeof requestId === 'string' && quickJoins.getByRequestId(requestId) !== null;
    return isKnownRequest || this.rooms.isQuickJoinRoom(toText(roomId));
  }

  // What tables ask

  readonly getQuickJoinParticipation = (roomId: string): QuickJoinParticipation | undefined =>
    this.stores.quickJoins.getByRoomId(roomId) ?? undefined;

  /** After a reload of the page, what the lobby publishes of the pool now has to do. */
  readonly getQuickJoinPoolTerms = (quickJoinGroupId: string): LobbyRoom | undefined =>
    this.startedPools.get(quickJoinGroupId) ??
    this.publishedPools.find((room) => room.quickJoinGroupId === quickJoinGroupId);

  private get publishedPools(): LobbyRoom[] {
    return this.context.model.getState().cashQuickJoinPools.filter(isQuickJoinPoolRoom);
  }

  private findOpenPool({ currency, quickJoinGroupId, type }: PoolTable): LobbyRoom | undefined {
    // An id alone isn't enough: if currency or type has changed since the player looked, no pool
    // is found. A missing `quickJoinEnabled` counts as closed.
    return this.publishedPools.find(
      (room) =>
        room.quickJoinGroupId === quickJoinGroupId &&
        room.quickJoinEnabled === true &&
        room.currency === currency &&
        room.type === type,
    );
  }

  private rememberPool(room: LobbyRoom): void {
    const quickJoinGroupId = room.quickJoinGroupId!;
    // A map keeps the place of a key that is set again. Deleting it first moves the pool to the
    // end, so that one just joined isn't dropped as the oldest when there are more than 16.
    this.startedPools.delete(quickJoinGroupId);
    this.startedPools.set(quickJoinGroupId, room);
    keepNewest(this.startedPools, POOL_TERMS_LIMIT);
  }

  /** The server speaks of an idle seat that the player hasn't left here: the table's state will say more. */
  private askForTable(before: QuickJoinParticipation | null, after: QuickJoinParticipation): void {
    if (!after.requestId || !after.roomId || after.finalLeaveConfirmed) return;
    // An update that changes nothing causes no request. With `before` null the texts differ, so a
    // participation that is new here does ask.
    if (JSON.stringify(after) !== JSON.stringify(before)) this.context.operations.requestRoomState(after.roomId);
  }
}
