/*
 * Sends a player's table options to the server and works the answers into the room record. Each
 * request gets an id, a timer and an entry in the pending map; the answer is matched by that id,
 * settled once, and then checked against its request. What it says is applied only if it concerns
 * the hand shown and is not older than what the table knows, and a fresh snapshot is requested
 * when the answer is unusable or incomplete. Pool top-ups take a stricter way out, since the
 * player must learn whether they were sent.
 */
import type { IJoinedRoomState, TablePreferenceCommand } from '../../protocol/room';
import { isRecord, toFiniteNumber, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import { changeRoom, findRoom } from './changeRoom';
import {
  getEmbeddedDebugVisibilityProjection,
  isEmbeddedDebugVisibilityCorrelated,
} from './embeddedDebugCards';
import {
  isTablePreferencePlayerLists,
  isTopUpPreferenceState,
  mergeTablePreferenceCollections,
} from './preferenceLists';

const ANSWER_TIME_MS = 15_000;
const NOTICE_DURATION_MS = 5000;
const MAX_PENDING_REQUESTS = 500;
/**
 * Larger than the pending limit, so ids of settled requests are remembered for a while and their
 * late or repeated answers can be dropped quietly.
 */
const MAX_HANDLED_REQUESTS = 1000;
/**
 * Applies both ways: own ids are cut to this length, and results with a longer id are refused.
 */
const MAX_REQUEST_ID_LENGTH = 128;

const NOT_QUEUED = 'Reconnect before enabling a pool top-up. Nothing was queued.';
/**
 * For cases in which the request may have reached the server, unlike NOT_QUEUED, which promises
 * that nothing went out.
 */
const UNCONFIRMED =
  'The pool top-up option is unconfirmed. Check status or contact support before replacing it.';

const refusals: Readonly<Record<string, string>> = {
  invalidRequest: 'The poker server could not understand this table option request.',
  notSeated: 'You must be seated to change this table option.',
  tournamentUnsupported: 'These table options are only available at cash tables.',
  variantUnsupported: 'This table option is not available for this poker variant.',
  seatExitPending: 'This table option cannot be changed while you are leaving the seat.',
  roomClosing: 'This table is closing, so the option could not be changed.',
  internalError: 'The poker server could not update this table option. Please try again.',
};
const OTHER_REFUSAL = 'This table option could not be updated. Please try again.';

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
 * A seated player's standing wishes: top up, sit out. The server answers each request with the table's lists; an
 * answer that comes late never takes back what the table has learned since.
 */
export class TablePreferences {
  private readonly context: ControllerContext;
  /**
   * Keyed by request id. A Map keeps insertion order, so its first entry is the oldest request.
   */
  private readonly pending = new Map<string, PendingRequest>();
  private readonly handled = new Set<string>();
  /**
   * The last applied result by room id. It keeps later answers from being measured only against an
   * older snapshot.
   */
  private readonly authorities = new Map<string, Authority>();
  private sequence = 0;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  readonly requestTopUpNextHand = (roomId: string): void => this.requestTopUp(roomId, 'topUpNextHand');
  readonly requestTopUpAlways = (roomId: string): void => this.requestTopUp(roomId, 'topUpAlways');
  readonly requestCancelTopUp = (roomId: string): void => this.sendTablePreferenceRequest(roomId, 'cancelTopUp');
  readonly requestSitOutNextHand = (roomId: string): void =>
    this.sendTablePreferenceRequest(roomId, 'sitOutNextHand');
  readonly requestCancelSitOutNextHand = (roomId: string): void =>
    this.sendTablePreferenceRequest(roomId, 'cancelSitOutNextHand');
  readonly requestSitOutNextBb = (roomId: string): void => this.sendTablePreferenceRequest(roomId, 'sitOutNextBb');
  readonly requestCancelSitOutNextBb = (roomId: string): void =>
    this.sendTablePreferenceRequest(roomId, 'cancelSitOutNextBb');

  private requestTopUp(roomId: string, command: 'topUpNextHand' | 'topUpAlways'): void {
    // Blocked funding ends the request silently here. Cancelling a top-up doesn't pass this check.
    if (!this.context.operations.isCashFundingBlocked(roomId)) this.sendTablePreferenceRequest(roomId, command);
  }

  readonly sendTablePreferenceRequest = (roomId: string, command: TablePreferenceCommand): void => {
    const { connection, operations, timers } = this.context;
    const isTopUp = command === 'topUpNextHand' || command === 'topUpAlways';
    const isPoolTopUp = isTopUp && operations.isQuickJoinRoom(roomId);
    // Checked before an id or timer exists, so a refused pool top-up leaves nothing to clean up.
    if (isPoolTopUp && !this.canFund()) {
      this.warn(NOT_QUEUED);
      return;
    }
    if (this.pending.size >= MAX_PENDING_REQUESTS) this.dropOldest();
    const requestId = this.createTablePreferenceRequestId();
    const timer = timers.setTimeout(() => this.reportSilence(requestId, isPoolTopUp), ANSWER_TIME_MS);
    // Registered before sending, so that an answer finds its request however soon it comes.
    this.pending.set(requestId, { roomId, command, timer });

    if (!isPoolTopUp) {
      connection.send('room', command, { roomId, requestId }, roomId);
      return;
    }
    try {
      if (connection.sendPoolFundingPreference(roomId, command, requestId)) return;
      // A false return means that nothing was sent and no answer will come. The entry is removed
      // directly, since its id needs no place among the handled ones.
      timers.clearTimeout(timer);
      this.pending.delete(requestId);
      this.warn(NOT_QUEUED);
    } catch {
      // An exception leaves open whether the request went out. Entry and timer stay, so an answer
      // still counts, and silence brings this warning again together with a state request.
      this.warn(UNCONFIRMED);
    }
  };

  /**
   * Without a room id everything is forgotten. Settling also marks the ids as handled, so answers
   * that arrive afterwards are ignored and no time-out notice appears for a table that is gone.
   */
  readonly clearPendingTablePreferenceRequests = (roomId?: string): void => {
    for (const [requestId, request] of this.pending) {
      if (roomId === undefined || request.roomId === roomId) this.settle(requestId, request);
    }
    if (roomId === undefined) this.authorities.clear();
    else this.authorities.delete(roomId);
  };

  readonly handleTablePreferenceResult = (data: unknown): void => {
    const { operations } = this.context;
    const result = toRecord(data);
    const requestId = toText(result.requestId);
    if (!requestId || requestId.length > MAX_REQUEST_ID_LENGTH) {
      log('Invalid result requestId', data);
      return;
    }
    // Must come before the pending lookup: a repeated answer ends here without a log entry, while
    // an id that was not seen before is logged as unknown.
    if (this.handled.has(requestId)) return;
    const request = this.pending.get(requestId);
    if (!request) {
      log('Ignoring result for an unknown request', data);
      return;
    }
    // Settled before the content is checked, so even a malformed answer uses up its request. A
    // second answer with the same id is then ignored, and the snapshot requested below has to put
    // things right.
    this.settle(requestId, request);

    const { roomId, command } = request;
    if (result.roomId !== roomId || result.command !== command) {
      log('Result did not match its request', { request, result });
      this.warn('The poker server returned an invalid table option response. Refreshing the table state.', true);
      operations.requestRoomState(roomId);
      return;
    }
    if (typeof result.accepted !== 'boolean') {
      log('Result is missing its accepted status', data);
      operations.requestRoomState(roomId);
      return;
    }
    // Comes before the verdict is looked at, because a refusal can carry lists and preferences as
    // well.
    this.applyResult(roomId, result);
    if (result.accepted) return;
    log('Request rejected', { requestId, roomId, command, reason: result.reason });
    this.warn(getTablePreferenceRejectionMessage(result.reason), true);
  };

  /** A refusal, too, says how the table stands. */
  private applyResult(roomId: string, result: JsonRecord): void {
    const { model, operations } = this.context;
    const userId = model.getState().user.id;
    const room = findRoom(model, roomId);
    if (!room) {
      log('Result received after the room was removed', result);
      return;
    }
    if (!userId) {
      log('Cannot project preferences without the current user id', result);
      operations.requestRoomState(roomId);
      return;
    }
    // Such tables have no big blind option, so the two checks below are told to accept data
    // without it.
    const isAllInOrFold = room.type === 'aof' || room.gameType === 'aof';
    const hasPreferences = isTopUpPreferenceState(result.preferences, isAllInOrFold);
    const hasLists = isTablePreferencePlayerLists(result.state, isAllInOrFold);
    const authority = readAuthority(result);
    const { isCurrentHand, currentVersion } = this.compare(room, result);
    // A result for another hand gets no version, and then neither its preferences nor its lists
    // are applied, however high its number is.
    const version = isCurrentHand ? toFiniteNumber(result.stateVersion) : null;
    const isStale = version !== null && currentVersion !== null && version < currentVersion;
    const isNewer = version !== null && (currentVersion === null || version > currentVersion);
    // With the table at 20, a result of 30 is newer and may bring everything, 20 may bring only
    // the preferences, and 19 is stale. If the table knows no version, the result counts as newer.
    const mayApply = version !== null && !isStale;

    const merge = (record: IJoinedRoomState): ReturnType<typeof mergeTablePreferenceCollections> =>
      mergeTablePreferenceCollections(
        record,
        userId,
        mayApply && hasPreferences ? result.preferences : null,
        isNewer && hasLists ? result.state : null,
      );
    // Debug cards need more than the lists do: a newer result with complete ids whose state also
    // correlates with this very room, hand and version.
    const showsDebugCards =
      isNewer &&
      authority !== null &&
      isEmbeddedDebugVisibilityCorrelated(result.state, {
        ...authority,
        roomId,
        responseStateVersion: version,
      });
    const debugCards = showsDebugCards ? getEmbeddedDebugVisibilityProjection(room, result.state) : null;
    const { lists, appliedPreferences, appliedState } = merge(room);
    const isApplied = appliedPreferences || appliedState;
    if (isApplied || debugCards) {
      // Spread over the record as it is at the time of the change, so its other fields stay as
      // they are.
      changeRoom(model, roomId, (record) => ({ ...record, ...lists, ...debugCards }));
      if (authority) this.authorities.set(roomId, authority);
    }

    // A stale result with complete lists yields no complaint and so no snapshot request. One for
    // another hand yields the first complaint, even if its data is complete.
    const complaints = [
      !isApplied && !isStale && 'Result had no usable preference projection',
      mayApply && !hasPreferences && 'Result contained an incomplete preference projection',
      isRecord(result.state) && !hasLists && 'Result contained an incomplete state projection',
      !isRecord(result.state) && 'Result omitted its state projection; requesting a snapshot',
    ].filter((complaint) => complaint !== false);
    if (isStale) log('Consumed stale result without regressing table preferences', result);
    for (const complaint of complaints) log(complaint, { result, currentVersion });
    // One request is enough, however many complaints were logged.
    if (complaints.length > 0) operations.requestRoomState(roomId);
  }

  /** Whether a result speaks of the hand that the table shows, and how much the table knows already. */
  private compare(
    room: IJoinedRoomState,
    result: JsonRecord,
  ): { isCurrentHand: boolean; currentVersion: number | null } {
    const { gameId, handId } = result;
    const cache = this.context.operations.getProtocolCache(room.roomId);
    // The protocol cache, where there is one, decides which hand is current; the room record
    // stands in for it.
    const current = cache ?? room;
    // The result must name both game and hand. An id that the table itself doesn't know yet
    // matches any value.
    const isCurrentHand =
      toText(gameId) !== null &&
      toText(handId) !== null &&
      (!current.gameId || current.gameId === gameId) &&
      (!current.handId || current.handId === handId);
    const last = this.authorities.get(room.roomId);
    // A remembered version counts only within its own hand and is left out of the comparison for
    // another.
    const lastOfThisHand = last?.gameId === gameId && last?.handId === handId ? last : undefined;
    const versions = [cache, room, lastOfThisHand]
      .map((source) => toFiniteNumber(source?.stateVersion))
      .filter((version) => version !== null);
    // The highest known version wins: with 20 in the cache, 20 in the room and 30 from the last
    // answer, the result is 30, and an answer of 29 is stale. Null means that no source has a
    // version.
    return { isCurrentHand, currentVersion: versions.length > 0 ? Math.max(...versions) : null };
  }

  private canFund(): boolean {
    const { connection, model } = this.context;
    const { connected, user } = model.getState();
    return connected && user.authenticated && connection.canSendPoolFunding();
  }

  private createTablePreferenceRequestId(): string {
    let requestId: string;
    // The sequence number already sets ids apart. The loop covers what is left, such as ids that
    // become equal when they are cut to the maximum length.
    do {
      this.sequence += 1;
      const parts = ['tp', this.context.timers.now().toString(36), this.sequence.toString(36), this.context.createUuid()];
      requestId = parts.join('-').slice(0, MAX_REQUEST_ID_LENGTH);
    } while (this.pending.has(requestId) || this.handled.has(requestId));
    return requestId;
  }

  /** The request stays open: an answer that comes later still counts. */
  private reportSilence(requestId: string, isPoolTopUp: boolean): void {
    const request = this.pending.get(requestId);
    if (!request) return;
    const { roomId, command } = request;
    log('Request timed out', { requestId, roomId, command });
    // A silent pool top-up may have taken effect, so the player is not told to try again.
    this.warn(isPoolTopUp ? UNCONFIRMED : 'The table option did not receive a response. Please try again.', true);
    this.context.operations.requestRoomState(roomId);
  }

  private dropOldest(): void {
    const [oldest] = this.pending;
    // The player gets no notice of this. The dropped id counts as handled, so its answer will be
    // ignored too.
    if (oldest) this.settle(...oldest);
  }

  private settle(requestId: string, { timer }: PendingRequest): void {
    this.context.timers.clearTimeout(timer);
    this.pending.delete(requestId);
    this.handled.add(requestId);
    // Read after the new id was added. At 1001 entries the first one goes, which brings the set
    // back to 1000.
    const [oldest] = this.handled;
    if (this.handled.size > MAX_HANDLED_REQUESTS && oldest !== undefined) this.handled.delete(oldest);
  }

  private warn(message: string, isTimed = false): void {
    // Without isTimed no duration is passed on at all, rather than an undefined one.
    const duration = isTimed ? { autoHideDuration: NOTICE_DURATION_MS } : {};
    this.context.operations.showNotification(message, { variant: 'warning', ...duration }, true);
  }
}

export function getTablePreferenceRejectionMessage(reason: unknown): string {
  // Looks at own keys only, so a reason such as "toString" gets the general text instead of an
  // inherited function.
  const isKnown = typeof reason === 'string' && Object.hasOwn(refusals, reason);
  return isKnown ? refusals[reason]! : OTHER_REFUSAL;
}

function readAuthority({ gameId, handId, stateVersion }: JsonRecord): Authority | null {
  const authority = { gameId: toText(gameId), handId: toText(handId), stateVersion: toFiniteNumber(stateVersion) };
  // All or nothing: a result that lacks one of the three can't serve as a point of comparison.
  const isComplete = authority.gameId !== null && authority.handId !== null && authority.stateVersion !== null;
  return isComplete ? (authority as Authority) : null;
}

function log(message: string, details: unknown): void {
  console.warn(`[table-preference] ${message}`, details);
}
