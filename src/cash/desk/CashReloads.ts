/*
 * Sends the player's top-ups and follows them until the server settles them. In quick-join pools
 * and at USD tables a top-up is first written to the reload journal and only then sent; elsewhere
 * a plain message goes out. Direct results, durable records and lost requests all change the
 * journal and then meet in `follow`, which informs the screens and the player. The model holds
 * only a copy of the journal, so syncCashReloadState has to run after a change to it.
 */
import type { ControllerContext, Texts } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import { changeRoom, findRoom } from '../../core/rooms/changeRoom';
import { describeCode } from '../../core/describeCode';
import { withCurrencyCode } from '../../figures/money';
import { formatPlainNumber } from '../../figures/numbers';
import type { IJoinedRoomState, SitOptions } from '../../core/model/IJoinedRoomState';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import type { RoomPlayer } from '../../protocol/room';
import { toRecord, toText } from '../../protocol/values';
import type { ResolvedReloadObservation } from '../quickJoin/QuickJoinPorts';
import type { ReloadChange } from '../reload/CashQuickJoinReloadGuard';
import type { CashReloadEntry } from '../reload/reloadEntries';
import { SHORTEST_PAUSE_MS } from '../unanswered/patience';
import { Repetitions } from '../unanswered/Repetitions';
import type { UnansweredRequests } from '../unanswered/UnansweredRequests';
import { getAvailableCashFunds, getRoomCurrencyPrecision, toExactAmount } from '../vocabulary/cashAmounts';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import { explainRefusedBuyIn } from '../vocabulary/quickJoinRules';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';
import type { ReloadStays } from './ReloadStays';

/** Tops up the player's stack, and follows what the server says of it. */
export class CashReloads implements Partial<CashOperations> {
  private readonly stays: ReloadStays;
  private readonly unanswered: UnansweredRequests;
  /** For tables whose seat shows that chips are on their way. */
  private readonly stateQuestions: Repetitions;

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
    concerns: { stays: ReloadStays; unanswered: UnansweredRequests },
  ) {
    this.stays = concerns.stays;
    this.unanswered = concerns.unanswered;
    // Limits how often the same table's state is asked for; the claims are made in
    // requestCashReloadStatus.
    this.stateQuestions = new Repetitions(() => context.timers.now(), SHORTEST_PAUSE_MS);
  }

  readonly sendBalanceUpdate = (roomId: string, userId: string, amount: number): void => {
    const { connection, model } = this.context;
    const room = findRoom(model, roomId);
    // A table that isn't joined, or another user's id, ends here without a message. Being offline
    // is told to the player instead.
    if (!room || userId !== model.getState().user.id) return;
    if (!this.stores.session.isOnline() || !connection.canSendPoolFunding()) {
      this.warn(roomId, 'Cash:reload.notOnline');
      return;
    }
    // Nothing is said here either: a seat still pending, an open reload or a running recovery must
    // end first, or a second payment could overlap the first.
    if (this.rooms.hasPendingCashSeat(roomId) || this.rooms.isCashFundingBlocked(roomId)) return;
    // A pool or a USD table needs the journalled path, which asks the player to sit out. At a EUR
    // table outside the pools, or at a tournament table, the plain message goes out with no
    // request id and no journal entry.
    const isGuarded = this.rooms.isQuickJoinRoom(roomId) || room.currency === 'USD';
    if (room.isTournamentTable || !isGuarded) {
      connection.send('room', 'balanceUpdate', { roomId, userId, amount }, roomId);
    } else if (!this.isSittingOut(room)) {
      this.warn(roomId, 'Cash:reload.sitOutFirst');
    } else {
      this.sendApproved(room, amount);
    }
  };

  readonly handleCashReloadResult = (data: unknown): void => {
    const { recovery, reloads, session } = this.stores;
    const { roomId, requestId, cashParticipationId, reason, status } = toRecord(data);
    if (typeof roomId !== 'string' || !roomId || this.rooms.isKnownTournamentTable(roomId)) return;
    // The recovery is asked by participation id where there is a valid one, else by request id.
    // This comes before the table is looked up, so a result for a table that is no longer joined
    // still starts it.
    if (isCashParticipationId(cashParticipationId)) recovery.requestAnew({ cashParticipationId });
    else if (typeof requestId === 'string') recovery.requestAnew({ requestId });
    if (status === 'pending' && typeof requestId === 'string') this.unanswered.notePromise(requestId, roomId);

    const room = findRoom(this.context.model, roomId);
    // The journal can know a top-up for a table that is no longer joined. With neither table nor
    // entry there is nothing to match the result to, so the general recovery takes over.
    const topUp = reloads.getOwners(session.playerId).find((entry) => entry.roomId === roomId);
    if (!room && !topUp) {
      this.context.money.requestDurableCashRecovery();
      return;
    }
    // A joined table names its current stay; otherwise the entry's own participation is used. The
    // guard above makes sure that `topUp` exists whenever `room` doesn't.
    const participationId = room ? this.stays.getCashReloadParticipation(roomId) : topUp!.participationId;
    const mayBeAutomatic = this.stays.find(roomId)?.isFilledUp;
    const change = reloads.handleResult(session.playerId, data, participationId, { mayBeAutomatic });
    this.follow(roomId, change, toText(reason));
  };

  /** The books may tell the player's own top-up before the server answers him: then he hears of it now. */
  applyRecord(record: CashRecoveryRecord): void {
    const { reloads, session } = this.stores;
    // Has to be read before the record is applied, since applying it may close the very entry
    // looked for here. An entry without a request id doesn't count, so a record can't match it
    // merely because both lack one.
    const isOpen = reloads
      .getOwners(session.playerId)
      .some((topUp) => topUp.requestId && topUp.requestId === record.requestId);
    const change = reloads.applyDurableRecord(session.playerId, record);
    // A record that changes the journal without closing the player's open request brings no
    // message from here.
    if (isOpen && change.resolved) this.follow(change.resolved.roomId, change, change.resolved.reason ?? null);
  }

  /** The request was lost: no chips will come of it. */
  giveUp(roomId: string, requestId: string, reason: string): void {
    const { reloads, session } = this.stores;
    this.follow(roomId, reloads.giveUp(session.playerId, requestId, reason), reason);
  }

  /** A refusal that names no request. The journal waits for the server to say that it holds nothing of the kind. */
  readonly noteCashReloadRefusal = (roomId: string, reason?: string): void => {
    const { reloads, session } = this.stores;
    // The refusal carries only a table, so it is matched to the first entry there that has a
    // request id. Entries known only from a mark on the seat are passed over.
    const open = reloads.getOwners(session.playerId).find((topUp) => topUp.roomId === roomId && topUp.requestId);
    if (!open?.requestId) return;
    this.unanswered.noteRefusal(open.requestId, reason);
    // The player has heard of this refusal already. reportOutcome reads the flag and leaves out
    // its own warning when the same request is later settled as not completed.
    this.unanswered.trace(open.requestId).isHeard = true;
  };

  /** Asks the server about every open reload, and for the tables whose seat shows one. */
  readonly requestCashReloadStatus = (roomId?: string, accountId = this.stores.session.playerId): void => {
    const { connection, model } = this.context;
    if (!this.stores.session.isOnline()) return;
    // Three kinds of question go out: to the quick joins behind marked seats, to the server about
    // journalled requests, and for the state of tables that show a mark. The journal is copied to
    // the model before the last, because the marks are read from the refreshed rooms.
    this.requestCashReloadObservationStatus(roomId, accountId);
    for (const request of this.stores.reloads.statusRequests(accountId, roomId)) {
      connection.send('room', 'balanceUpdateStatus', request);
    }
    this.syncCashReloadState(accountId);

    const tables = model.getState().joinedRooms.filter((room) => !roomId || room.roomId === roomId);
    for (const room of tables) {
      if (room.isTournamentTable || !this.rooms.findViewer(room)?.reloadPending) continue;
      // The key joins account and table, so one table's pause doesn't hold back another's
      // question, nor one account's that of the next.
      const isDue = this.stateQuestions.claim(JSON.stringify([accountId, room.roomId]));
      if (isDue) connection.requestRoomState(room.roomId);
    }
  };

  /** Asks about the quick joins whose seats show a reload: the exit from such a seat settles it, too. */
  readonly requestCashReloadObservationStatus = (roomId?: string, accountId = this.stores.session.playerId): void => {
    const { quickJoins, reloads, session } = this.stores;
    if (!session.isOnline()) return;
    for (const { requestId, quickJoinGroupId } of reloads.observationStatusRequests(accountId, roomId)) {
      quickJoins.requestStatus(requestId, quickJoinGroupId);
    }
    // These entries have no context, request id or operation id. Their participation id is the
    // only lead, and it may be the request id of a quick join.
    const nameless = reloads
      .getOwners(accountId)
      .filter((topUp) => roomId === undefined || topUp.roomId === roomId)
      .filter((topUp) => !topUp.observationContext && !topUp.requestId && !topUp.operationId);
    for (const topUp of nameless) {
      const bound = quickJoins.getByRequestId(topUp.participationId);
      // The quick join must belong to the same table and have a group. An answer about another
      // table would say nothing of this entry.
      if (bound?.roomId !== topUp.roomId || !bound.quickJoinGroupId) continue;
      quickJoins.requestStatus(bound.requestId, bound.quickJoinGroupId);
    }
  };

  /** The player has left an all-in-or-fold pool, and the server says that nothing is on its way there any more. */
  readonly handleReloadObservationResolved = (observation: ResolvedReloadObservation): void => {
    const { reloads } = this.stores;
    const { accountId, quickJoinGroupId, requestId, roomId } = observation;
    const { user } = this.context.model.getState();
    // The observation may arrive after a change of account; it must not settle anything in the
    // journal of someone else.
    if (!user.authenticated || user.id !== accountId) return;

    const contexts = this.stays
      .listContexts(roomId, requestId, quickJoinGroupId)
      .filter((context) => context.gameType === 'aof');
    // Several contexts may stand for one stay. Two that both name q1 give a set of one and are
    // settled; q1 beside q2 gives two, and none at all gives zero, and in both cases nothing is
    // settled, as the stay would be a guess.
    const names = new Set(contexts.map((context) => context.participationId));
    if (names.size !== 1) return;
    reloads.resolveSnapshotObservations(accountId, observation, contexts[0]!);
    this.syncCashReloadState(accountId);
  };

  /** Shows the journal to the screens. `skippedRoomId`: a table whose new record is being built just now. */
  readonly syncCashReloadState = (accountId = this.stores.session.playerId, skippedRoomId?: string): void => {
    const { money } = this.context;
    const { reloads } = this.stores;
    const refresh = (room: IJoinedRoomState): IJoinedRoomState => {
      if (room.isTournamentTable || room.roomId === skippedRoomId) return room;
      // The marks are put in order first, because the pending flag is then read from the corrected
      // players and not from the old ones.
      const players = money.normalizeCashReloadMarker(room.roomId, room, room, false);
      const isPending =
        reloads.hasPending(accountId, room.roomId) || Boolean(this.rooms.findViewer({ players })?.reloadPending);
      // A room that already shows the right values is returned as the same object, which is how
      // the caller below sees that nothing changed. A flag still undefined differs from false, so
      // such a room is rewritten once and then left alone.
      const isShown = room.cashQuickJoinReloadPending === isPending && isSameMarker(room.players, players);
      return isShown ? room : { ...room, players, cashQuickJoinReloadPending: isPending };
    };
    this.context.model.setState(({ joinedRooms }) => {
      const refreshed = joinedRooms.map(refresh);
      // `joinedRooms` is left out of the update when every room kept its identity, so the list
      // isn't replaced for nothing.
      const isChanged = refreshed.some((room, index) => room !== joinedRooms[index]);
      return {
        cashQuickJoinReloadRooms: reloads.listPending(accountId),
        cashQuickJoinReloadError: reloads.getError(accountId),
        ...(isChanged && { joinedRooms: refreshed }),
      };
    });
  };

  private isSittingOut(room: IJoinedRoomState): boolean {
    const viewer = this.rooms.findViewer(room);
    // At a 'texas' table a player may be marked as sitting out and still be in the running hand;
    // his stack must not change until that hand is over. An unknown viewer counts as not sitting
    // out.
    return viewer?.isSitOut === true && !(room.type === 'texas' && viewer.isActiveInCurrentGame);
  }

  private sendApproved(room: IJoinedRoomState, amount: number): void {
    const { roomId } = room;
    const limits = room.sitOptions?.buyInLimits;
    if (!limits) return;
    // The amount that goes on from here is the exact one, so the check against the funds, the
    // journal and the message to the server all use the same figure.
    const exactAmount = readApprovedAmount(amount, limits, getRoomCurrencyPrecision(room));
    if (exactAmount === null) {
      const message = explainRefusedBuyIn(limits, room.currency);
      this.context.operations.tell({ message, roomId, variant: 'warning', urgency: 'important' });
      return;
    }
    // Null means that the funds can't be told, and is refused like too little. Funds equal to the
    // amount are enough: 50 covers a top-up of 50.
    const funds = getAvailableCashFunds(room, this.context.model.getState().user.balance);
    if (funds === null || funds < exactAmount) {
      this.warn(roomId, 'Cash:reload.unverifiedFunds');
      return;
    }
    const requestId = this.createRequestId();
    if (!requestId) this.warn(roomId, 'Cash:reload.noIdentity');
    else if (this.journal(room, exactAmount, requestId)) this.sendJournalled(roomId, exactAmount, requestId);
  }

  private journal(room: IJoinedRoomState, amount: number, requestId: string): boolean {
    const { reloads, session } = this.stores;
    const { currency, roomId } = room;
    const participationId = this.stays.getCashReloadParticipation(roomId);
    const context = this.stays.getCashReloadObservationContext(roomId, room, participationId);
    const details = { requestId, amount, currency, participationId };
    // False means that the entry was not accepted. The sync follows in either case, since the
    // journal's error has to reach the screens as well as a new entry.
    const isJournalled = reloads.begin(session.playerId, roomId, details, context);
    this.syncCashReloadState();
    if (!isJournalled) this.warn(roomId, reloads.getError(session.playerId) ?? 'Cash:reload.alreadyOpen');
    return isJournalled;
  }

  /** Sent once, and never again: from now on only the server's word counts. */
  private sendJournalled(roomId: string, amount: number, requestId: string): void {
    const { model, texts } = this.context;
    // Noted before the message leaves, so that the request is already known when an answer
    // arrives.
    this.unanswered.noteSending(requestId);
    changeRoom(model, roomId, (record) => ({
      ...record,
      cashQuickJoinReloadPending: true,
      cashQuickJoinReloadError: null,
      showSitOptionsModal: false,
    }));
    // A failed sending only adds an error text. The journal entry and the pending flag stay,
    // because a failure here doesn't prove that the server got nothing; the recovery asked for
    // below finds out.
    if (!this.trySending(roomId, amount, requestId)) {
      const cashQuickJoinReloadError = texts.t('Cash:reload.interrupted');
      changeRoom(model, roomId, (record) => ({ ...record, cashQuickJoinReloadError }));
    }
    this.stores.recovery.requestExact({ requestId });
  }

  private trySending(roomId: string, amount: number, requestId: string): boolean {
    try {
      // An exception counts the same as a plain false, so sendJournalled always reaches its
      // question to the recovery.
      return this.context.connection.sendPoolBalanceUpdate(roomId, amount, requestId);
    } catch {
      return false;
    }
  }

  private follow(roomId: string, { changed, resolved }: ReloadChange, reason: string | null): void {
    // An answer that changes nothing in the journal, such as a repeated one, ends here and brings
    // no second message.
    if (!changed) return;
    this.context.money.requestDurableCashRecovery(roomId);
    this.syncCashReloadState();
    this.reportOutcome(roomId, resolved, reason);
  }

  private reportOutcome(roomId: string, resolved: CashReloadEntry | undefined, reason: string | null): void {
    const { connection, model, operations, texts } = this.context;
    const isCompleted = resolved?.status === 'completed';
    const text = describeOutcome(resolved, reason, texts);
    // While the top-up is still open, `resolved` is missing and the pending text is put in the
    // error field; there is no message then. A completed one clears the field, and a rejected one
    // leaves its reason there.
    changeRoom(model, roomId, (room) => ({
      ...room,
      cashQuickJoinReloadError: isCompleted ? null : text,
      showSitOptionsModal: false,
    }));
    if (!resolved) return;
    // Completed chips may still show as a mark on the seat, so the quick joins behind such marks
    // are asked once more.
    if (isCompleted) this.requestCashReloadObservationStatus(roomId);
    // Only a rejection can have been heard before. A success is always told.
    const isHeard = !isCompleted && this.unanswered.trace(resolved.requestId ?? '').isHeard;
    if (!isHeard) {
      operations.tell({ message: text, roomId, variant: isCompleted ? 'success' : 'warning', urgency: 'important' });
    }
    // The stack at the table may have changed, so a joined table is asked for its state afresh,
    // whatever the outcome was.
    if (findRoom(model, roomId)) connection.requestRoomState(roomId);
  }

  private createRequestId(): string | null {
    // Without an id the top-up could be neither journalled nor asked about later, so a failure
    // here stops it before anything is sent.
    try {
      return this.context.createUuid();
    } catch {
      return null;
    }
  }

  private warn(roomId: string, textKey: string): void {
    const { operations, texts } = this.context;
    operations.tell({ message: texts.t(textKey), roomId, variant: 'warning', urgency: 'important' });
  }
}

/** Within the dialog's limits, to the table's smallest unit; null when it isn't. */
function readApprovedAmount(amount: number, limits: SitOptions['buyInLimits'], precision: number): number | null {
  const exact = toExactAmount(amount, precision);
  const min = toExactAmount(limits.min, precision);
  const max = toExactAmount(limits.max, precision);
  // Both limits are included: with 20 to 200, 20 and 200 pass while 19 and 201 give null. So does
  // any value that can't be written exactly, and an amount of zero even if the minimum is zero.
  if (exact === null || min === null || max === null || exact <= 0 || exact < min || exact > max) return null;
  return exact;
}

function describeOutcome(resolved: CashReloadEntry | undefined, code: string | null, { t }: Texts): string {
  // No closed entry means that the server is still working on it. Otherwise anything but
  // 'completed' reads as a rejection, with a general text when no code was given.
  if (!resolved) return t('Cash:reload.pending');
  if (resolved.status === 'completed') {
    const amount = withCurrencyCode(formatPlainNumber(resolved.amount ?? 0), resolved.currency);
    return t('Cash:reload.completed', { amount });
  }
  const reason = code === null ? t('Cash:reload.requestRejected') : describeCode(code);
  return t('Cash:reload.rejected', { reason });
}

function isSameMarker(before: RoomPlayer[], now: RoomPlayer[]): boolean {
  // Players are compared by their place in the list, so `now` must keep the order of `before`.
  return before.every((player, index) => player.reloadPending === now[index]?.reloadPending);
}
