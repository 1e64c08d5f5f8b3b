/*
 * Sends the player's wishes to top up or sit out, and works the answers into the table's record.
 * Each request waits in `pending` under its own id; a result is found by that id, closed, checked
 * against the room and command that were asked for, and then weighed by hand and version before
 * anything is merged. `authorities` keeps the version last applied to each table, so that an older
 * result can't undo a newer one. Where a result can't be used in full, a fresh snapshot is
 * requested.
 */
import { keepNewest } from '../../store/keepNewest';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { TablePreferenceCommand } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import { findByName, isRecord, toFiniteNumber, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { TablePreferenceOperations } from '../controller/operations';
import { changeRoom, findRoom } from './changeRoom';
import { getEmbeddedDebugVisibilityProjection, isEmbeddedDebugVisibilityCorrelated } from './embeddedDebugCards';
import {
  isTablePreferencePlayerLists,
  isTopUpPreferenceState,
  mergeTablePreferenceCollections,
} from './preferenceLists';
import { isOnline } from '../model/AppState';

const ANSWER_TIME_MS = 15_000;
/**
 * At the limit the oldest request is closed to make room: 500 become 499, and the new one makes
 * 500 again.
 */
const MAX_PENDING_REQUESTS = 500;
/**
 * A repeated answer is passed over quietly while its id is among these. Once the id has been
 * dropped, the answer is logged as one to an unknown request.
 */
const MAX_HANDLED_REQUESTS = 1000;
/**
 * Holds both ways: our own ids are cut to this length, and a result with a longer one is turned
 * away before it is looked up.
 */
const MAX_REQUEST_ID_LENGTH = 128;

/**
 * Said when a top-up wasn't taken for sending; `UNCONFIRMED` is for one whose fate isn't known.
 */
const NOT_QUEUED = 'Cash:tableOptions.notQueued';
const MONEY_OPEN = 'Cash:tableOptions.moneyOpen';
const UNCONFIRMED = 'Cash:tableOptions.unconfirmed';

/**
 * From the reason in a refusal to the key of its text. A reason that isn't here gets
 * `OTHER_REFUSAL`.
 */
const refusals = {
  invalidRequest: 'Cash:tableOptions.invalidRequest',
  notSeated: 'Cash:tableOptions.notSeated',
  tournamentUnsupported: 'Cash:tableOptions.tournamentUnsupported',
  variantUnsupported: 'Cash:tableOptions.variantUnsupported',
  seatExitPending: 'Cash:tableOptions.seatExitPending',
  roomClosing: 'Cash:tableOptions.roomClosing',
  internalError: 'Cash:tableOptions.internalError',
};
const OTHER_REFUSAL = 'Cash:tableOptions.otherRefusal';

interface PendingRequest {
  roomId: string;
  command: TablePreferenceCommand;
  timer: unknown;
}

/** The hand and version to which a result belongs. */
interface Authority {
  gameId: string;
  handId: string;
  stateVersion: number;
}

/**
 * What can be used of one result. A newer one is also current. A result for another hand, or
 * without a version, is neither current, newer nor stale.
 */
interface ResultReading {
  hasPreferences: boolean;
  hasLists: boolean;
  /** Of the hand that the table shows, and no older than what it knows. */
  isCurrent: boolean;
  isNewer: boolean;
  isStale: boolean;
}

/**
 * A seated player's standing wishes: top up, sit out. The server answers each request with the table's lists; an
 * answer that comes late never takes back what the table has learned since.
 */
export class TablePreferenceRequests implements TablePreferenceOperations {
  /**
   * By request id. A Map keeps the order of insertion, so the first entry is the oldest, which
   * `dropOldest` relies on.
   */
  private readonly pending = new Map<string, PendingRequest>();
  /**
   * The ids of requests that are closed, whether answered, cleared or dropped for room.
   */
  private readonly handled = new Set<string>();
  /**
   * By room, the hand and version of the last result that changed its record.
   */
  private readonly authorities = new Map<string, Authority>();
  private sequence = 0;

  constructor(private readonly context: ControllerContext) {
    const { account, table } = context.lifetimes;
    // The method is a field holding an arrow function, set before this body runs, so it can be
    // handed over without losing `this`.
    account.atEnd(this.clearPendingTablePreferenceRequests);
    table.atEnd(this.clearPendingTablePreferenceRequests);
  }

  /**
   * Only the two commands that start a top-up pass the check on funding. Cancelling and sitting
   * out are sent even while it is blocked.
   */
  readonly requestTopUpNextHand = (roomId: string): void => this.requestTopUp(roomId, 'topUpNextHand');
  readonly requestTopUpAlways = (roomId: string): void => this.requestTopUp(roomId, 'topUpAlways');
  readonly requestCancelTopUp = (roomId: string): void => this.sendTablePreferenceRequest(roomId, 'cancelTopUp');
  readonly requestSitOutNextHand = (roomId: string): void => this.sendTablePreferenceRequest(roomId, 'sitOutNextHand');
  readonly requestCancelSitOutNextHand = (roomId: string): void =>
    this.sendTablePreferenceRequest(roomId, 'cancelSitOutNextHand');
  readonly requestSitOutNextBb = (roomId: string): void => this.sendTablePreferenceRequest(roomId, 'sitOutNextBb');
  readonly requestCancelSitOutNextBb = (roomId: string): void =>
    this.sendTablePreferenceRequest(roomId, 'cancelSitOutNextBb');

  private requestTopUp(roomId: string, command: 'topUpNextHand' | 'topUpAlways'): void {
    if (this.context.money.isCashFundingBlocked(roomId)) this.warn(roomId, MONEY_OPEN);
    else this.sendTablePreferenceRequest(roomId, command);
  }

  /**
   * Registers the request with its timer first and sends it afterwards, so that even an immediate
   * answer finds its entry. A top-up at a quick join table takes the funding path, which can
   * decline; everything else goes out as a plain room message.
   */
  readonly sendTablePreferenceRequest = (roomId: string, command: TablePreferenceCommand): void => {
    const { connection, money, timers } = this.context;
    if (!roomId) {
      this.warn(roomId, 'Cash:tableOptions.notConnected');
      return;
    }
    // `cancelTopUp` is not among these, so it takes the plain path at a quick join table too.
    const isTopUp = command === 'topUpNextHand' || command === 'topUpAlways';
    const isPoolTopUp = isTopUp && money.isQuickJoinRoom(roomId);
    // Checked before an id or timer exists, so there is nothing to undo.
    if (isPoolTopUp && !this.canFund()) {
      this.warn(roomId, NOT_QUEUED);
      return;
    }
    if (this.pending.size >= MAX_PENDING_REQUESTS) this.dropOldest();
    const requestId = this.createTablePreferenceRequestId();
    const timer = timers.setTimeout(() => this.reportSilence(requestId, isPoolTopUp), ANSWER_TIME_MS);
    this.pending.set(requestId, { roomId, command, timer });

    if (!isPoolTopUp) {
      connection.send('room', command, { roomId, requestId }, roomId);
      return;
    }
    try {
      // True leaves the request waiting for its answer. False takes the entry and timer back,
      // without adding the id to `handled` as `settle` would.
      if (connection.sendPoolFundingPreference(roomId, command, requestId)) return;
      timers.clearTimeout(timer);
      this.pending.delete(requestId);
      this.warn(roomId, NOT_QUEUED);
    } catch {
      // After an error the request may or may not have gone out. The entry and its timer stay, so
      // an answer still counts, and silence leads to a fresh snapshot.
      this.warn(roomId, UNCONFIRMED);
    }
  };

  /**
   * Without a room it clears all tables. Closed ids go to `handled`, so an answer that arrives
   * afterwards is ignored. Removing entries while looping over a Map is allowed and skips none.
   */
  readonly clearPendingTablePreferenceRequests = (roomId?: string): void => {
    for (const [requestId, request] of this.pending) {
      if (roomId === undefined || request.roomId === roomId) this.settle(requestId, request);
    }
    if (roomId === undefined) this.authorities.clear();
    else this.authorities.delete(roomId);
  };

  /**
   * Leads a result through its checks, from the id to the matching request to the accepted flag,
   * before any of it reaches the table.
   */
  readonly handleTablePreferenceResult = (data: unknown): void => {
    const { operations } = this.context;
    const result = toRecord(data);
    const requestId = toText(result.requestId);
    if (!requestId || requestId.length > MAX_REQUEST_ID_LENGTH) {
      log('Invalid result requestId', data);
      return;
    }
    if (this.handled.has(requestId)) return;
    const request = this.pending.get(requestId);
    if (!request) {
      log('Ignoring result for an unknown request', data);
      return;
    }
    // Closed before its content is looked at: even a result that proves unusable uses up its
    // request, and a second one with that id is ignored.
    this.settle(requestId, request);

    const { roomId, command } = request;
    // With the wrong room or command nothing in the result is applied, and a snapshot of the room
    // that was asked about settles how things stand.
    if (result.roomId !== roomId || result.command !== command) {
      log('Result did not match its request', { request, result });
      this.warn(roomId, 'Cash:tableOptions.invalidResponse');
      operations.requestRoomState(roomId);
      return;
    }
    if (typeof result.accepted !== 'boolean') {
      log('Result is missing its accepted status', data);
      operations.requestRoomState(roomId);
      return;
    }
    this.applyResult(roomId, result);
    if (result.accepted) return;
    log('Request rejected', { requestId, roomId, command, reason: result.reason });
    this.warn(roomId, getTablePreferenceRejectionMessage(result.reason));
  };

  /** A refusal, too, says how the table stands. */
  private applyResult(roomId: string, result: JsonRecord): void {
    const { model, operations } = this.context;
    const room = findRoom(model, roomId);
    if (!room) {
      log('Result received after the room was removed', result);
      return;
    }
    // The merge needs to know which player is the viewer.
    if (!model.getState().user.id) {
      log('Cannot project preferences without the current user id', result);
      operations.requestRoomState(roomId);
      return;
    }
    const reading = this.readResult(room, result);
    const isApplied = this.showResult(room, result, reading);
    const complaints = findComplaints(result, reading, isApplied);
    if (reading.isStale) log('Consumed stale result without regressing table preferences', result);
    for (const complaint of complaints) log(complaint, result);
    // However many complaints there are, they lead to one request. A stale result causes one as
    // well if its lists are missing or incomplete.
    if (complaints.length > 0) operations.requestRoomState(roomId);
  }

  /**
   * Weighs the result against the newest version known. If that is 12, then 13 is newer and
   * current, 12 is current only, and 11 is stale. Without a usable hand or version all three are
   * false.
   */
  private readResult(room: IJoinedRoomState, result: JsonRecord): ResultReading {
    const isAllInOrFold = room.type === 'aof' || room.gameType === 'aof';
    const version = toFiniteNumber(result.stateVersion);
    const known = this.getKnownVersion(room, result);
    const isUsable = this.isOfShownHand(room, result) && version !== null;
    return {
      hasPreferences: isTopUpPreferenceState(result.preferences, isAllInOrFold),
      hasLists: isTablePreferencePlayerLists(result.state, isAllInOrFold),
      isCurrent: isUsable && version >= known,
      isNewer: isUsable && version > known,
      isStale: isUsable && version < known,
    };
  }

  /**
   * The result must name both its game and its hand. The protocol cache is asked before the
   * record, and an id that the table itself doesn't know yet matches any.
   */
  private isOfShownHand(room: IJoinedRoomState, { gameId, handId }: JsonRecord): boolean {
    const shown = this.context.operations.getProtocolCache(room.roomId) ?? room;
    if (!toText(gameId) || !toText(handId)) return false;
    return (!shown.gameId || shown.gameId === gameId) && (!shown.handId || shown.handId === handId);
  }

  /** The newest version of the hand that the table has learned from anywhere. */
  private getKnownVersion(room: IJoinedRoomState, result: JsonRecord): number {
    // The last applied version counts only if it belongs to the hand of this result, since a
    // former hand's number says nothing about this one.
    const last = this.authorities.get(room.roomId);
    const cache = this.context.operations.getProtocolCache(room.roomId);
    const sources = [cache, room, isSameHand(last, result) ? last : null];
    // With the cache at 20, the record at 18 and the last result at 21, this gives 21. A missing
    // version counts as -Infinity, so when none is known any finite version is newer.
    return Math.max(...sources.map((source) => toFiniteNumber(source?.stateVersion) ?? -Infinity));
  }

  /** Returns whether the result said anything usable about the preferences. */
  private showResult(room: IJoinedRoomState, result: JsonRecord, reading: ResultReading): boolean {
    const { model, operations } = this.context;
    const { roomId } = room;
    // The player's own preferences may come with a version already known, but the table's lists
    // need a newer one: at a known 12, a result of 12 changes the preferences and leaves the
    // lists.
    const { lists, isApplied } = mergeTablePreferenceCollections(
      room,
      model.getState().user.id,
      reading.isCurrent && reading.hasPreferences ? result.preferences : null,
      reading.isNewer && reading.hasLists ? result.state : null,
    );
    const authority = readAuthority(result);
    // Debug cards need more than a newer version: the client must accept them, and the embedded
    // state must fit the room, hand and version of the result around it.
    const showsDebugCards =
      operations.acceptsDebugCards() &&
      reading.isNewer &&
      authority !== null &&
      isEmbeddedDebugVisibilityCorrelated(result.state, {
        ...authority,
        roomId,
        responseStateVersion: authority.stateVersion,
      });
    const debugCards = showsDebugCards ? getEmbeddedDebugVisibilityProjection(room, result.state) : null;
    // When nothing is taken over, the version isn't recorded either.
    if (!isApplied && !debugCards) return false;
    changeRoom(model, roomId, (record) => ({ ...record, ...lists, ...debugCards }));
    if (authority) this.authorities.set(roomId, authority);
    // Debug cards alone change the record and yet return false, so the lack of usable preferences
    // is still complained of.
    return isApplied;
  }

  private canFund(): boolean {
    const { connection, model } = this.context;
    return isOnline(model.getState()) && connection.canSendPoolFunding();
  }

  /**
   * Joins the time and a running number, both in base 36, with a uuid: the 37th request has "11"
   * in the middle. The number grows with each try, and an id still pending or remembered as
   * handled is passed over.
   */
  private createTablePreferenceRequestId(): string {
    const { createUuid, serverClock } = this.context;
    let requestId: string;
    do {
      this.sequence += 1;
      const time = serverClock.now().toString(36);
      requestId = `tp-${time}-${this.sequence.toString(36)}-${createUuid()}`.slice(0, MAX_REQUEST_ID_LENGTH);
    } while (this.pending.has(requestId) || this.handled.has(requestId));
    return requestId;
  }

  /** The request stays open: an answer that comes later still counts. */
  private reportSilence(requestId: string, isPoolTopUp: boolean): void {
    // No entry means that the request was closed in the meantime, and there is nothing to report.
    const request = this.pending.get(requestId);
    if (!request) return;
    const { roomId, command } = request;
    log('Request timed out', { requestId, roomId, command });
    this.warn(roomId, isPoolTopUp ? UNCONFIRMED : 'Cash:tableOptions.silence');
    this.context.operations.requestRoomState(roomId);
  }

  private dropOldest(): void {
    const [oldest] = this.pending;
    if (oldest) this.settle(...oldest);
  }

  /**
   * The one way in which answered, cleared and displaced requests end: the timer stops, and the id
   * moves from `pending` to `handled`, where only the newest are kept.
   */
  private settle(requestId: string, { timer }: PendingRequest): void {
    this.context.timers.clearTimeout(timer);
    this.pending.delete(requestId);
    this.handled.add(requestId);
    keepNewest(this.handled, MAX_HANDLED_REQUESTS);
  }

  private warn(roomId: string, textKey: string): void {
    const { operations, texts } = this.context;
    operations.tell({ message: texts.t(textKey), roomId, variant: 'warning', urgency: 'important' });
  }
}

/** The key of its text. */
export function getTablePreferenceRejectionMessage(reason: unknown): string {
  return findByName(refusals, reason) ?? OTHER_REFUSAL;
}

/** What a result should have said and didn't; a fresh snapshot says it instead. */
function findComplaints(result: JsonRecord, reading: ResultReading, isApplied: boolean): string[] {
  // Being stale excuses a result only from the first complaint, as it was right to apply nothing.
  // Missing or incomplete lists are reported whatever the version.
  const complaints: string[] = [];
  if (!isApplied && !reading.isStale) complaints.push('Result had no usable preference projection');
  if (reading.isCurrent && !reading.hasPreferences) {
    complaints.push('Result contained an incomplete preference projection');
  }
  if (!isRecord(result.state)) complaints.push('Result omitted its state projection; requesting a snapshot');
  else if (!reading.hasLists) complaints.push('Result contained an incomplete state projection');
  return complaints;
}

/**
 * All three or nothing, since a version means little without its hand. The comparison with null
 * lets version 0 count as present.
 */
function readAuthority({ gameId, handId, stateVersion }: JsonRecord): Authority | null {
  const authority = { gameId: toText(gameId), handId: toText(handId), stateVersion: toFiniteNumber(stateVersion) };
  const isComplete = authority.gameId !== null && authority.handId !== null && authority.stateVersion !== null;
  return isComplete ? (authority as Authority) : null;
}

function log(message: string, details: unknown): void {
  console.warn(`[table-preference] ${message}`, details);
}
