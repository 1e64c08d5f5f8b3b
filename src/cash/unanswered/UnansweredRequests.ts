import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { findRoom } from '../../core/rooms/changeRoom';
import type { CashRecoverySnapshot } from '../../protocol/cashRecovery';
import { keepNewest } from '../../store/keepNewest';
import type { CashRooms } from '../desk/CashRooms';
import type { CashStores } from '../desk/CashStores';
import { isOwned, isUncertain } from '../quickJoin/participation';
import type { ManualCashAdmission } from '../recovery/manualAdmissions';
import { MOST_DENIALS, NOT_RECEIVED, REPEAT_AFTER_MS } from './patience';

/** A request of which the server's books say nothing yet. */
interface OpenRequest {
  readonly requestId: string;
  /** Somebody says that the server has it: then it isn't lost, and only a final word settles it. */
  readonly isAcknowledged: boolean;
  giveUp(): void;
}

/** What this page knows of a request beside the journals. */
interface Trace {
  /** When it went out over this link, at first or again. */
  sentAt: number | undefined;
  repeats: number;
  /** How often the server has said on this link that it doesn't know the request, while nobody else did. */
  denials: number;
  /** That was its last word. */
  isUnknown: boolean;

  /** The hand in which the server has said yes. */
  promisedIn?: string | null;
  /** Why the server has refused it. */
  refusal?: string;
  /** The server had it when the player left the table, which then shows nothing of it any more. */
  isForgone?: boolean;
  /** The player has heard of its end. */
  isHeard?: boolean;
}

interface UnansweredRequestPorts {
  /** The journal has an end for the top-up, and the player is told. */
  giveUpTopUp(roomId: string, requestId: string, reason: string): void;
}

const TRACE_LIMIT = 128;
/** With these a quick join waits for the server without being known there. */
const unheardReasons: readonly (string | undefined)[] = ['connectionInterrupted', 'requestNotFound'];
const newOnLink = { sentAt: undefined, repeats: 0, denials: 0, isUnknown: false };

/** Asks about requests for money, sends them again and gives them up, as `patience.ts` tells it. */
export class UnansweredRequests implements Partial<CashOperations> {
  private readonly traces = new Map<string, Trace>();
  private timer: unknown = null;

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
    private readonly ports: UnansweredRequestPorts,
  ) {
    context.lifetimes.link.atEnd(() => {
      for (const trace of this.traces.values()) Object.assign(trace, newOnLink);
    });
  }

  // What the player and the server say

  /** A request that moves money goes out now. */
  noteSending(requestId: string): void {
    this.trace(requestId).sentAt = this.context.timers.now();
  }

  /** The server has said that it carries the request out. */
  notePromise(requestId: string, roomId: string): void {
    Object.assign(this.trace(requestId), { promisedIn: this.rooms.nameHand(roomId), refusal: undefined });
  }

  /** The server has refused it, and hasn't named it. The books have the last word, and are asked at once. */
  noteRefusal(requestId: string, refusal = NOT_RECEIVED): void {
    Object.assign(this.trace(requestId), { promisedIn: undefined, refusal });
    this.stores.recovery.requestAnew({ requestId });
  }

  /** The server's books on a request: asked about it, or by themselves. */
  observeCashRecoveryReplayResult({ lookup, queryId, records, status }: CashRecoverySnapshot): void {
    if (!lookup || !('requestId' in lookup)) return;
    const known = this.traces.get(lookup.requestId);
    if (known) known.isUnknown = status === 'unknown';
    // A record that doesn't say whose it is may be of this request.
    const isRecorded = records.some(({ requestId = lookup.requestId }) => requestId === lookup.requestId);
    if (!queryId || isRecorded || (status !== 'unknown' && status !== 'ok')) return;
    const request = this.findOpen(lookup.requestId);
    if (!request || request.isAcknowledged) return;
    const trace = this.trace(request.requestId);
    trace.denials += 1;
    if (trace.denials < getMostDenials(trace)) this.stores.recovery.requestExact(lookup);
    else request.giveUp();
  }

  // What is known of a request

  /** To be read and changed. It outlives the link. */
  trace(requestId: string): Trace {
    const trace = this.traces.get(requestId) ?? { ...newOnLink };
    this.traces.delete(requestId);
    this.traces.set(requestId, trace);
    keepNewest(this.traces, TRACE_LIMIT);
    return trace;
  }

  /** Whether the server has it, though its books don't say so yet. */
  isAcknowledged(requestId: string): boolean {
    return this.findOpen(requestId)?.isAcknowledged === true;
  }

  /** Names the server, its run and the account. Null while one of them is unknown: then nothing is sent again. */
  readonly getDurableCashApprovalScope = (): string | null => {
    const { recovery, session } = this.stores;
    const { contractEstablished, serverBootId } = recovery.getState();
    const scope = this.context.connection.getCashRecoveryScope();
    if (!contractEstablished || !serverBootId || !scope || !session.accountId) return null;
    return JSON.stringify([scope, serverBootId, session.accountId]);
  };

  // What the client does about them

  /** On each heartbeat: also a question that was given up for want of an answer is asked again. */
  readonly maintainCashRecovery = (): void => {
    const { quickJoins, recovery, reloads, session } = this.stores;
    if (!session.isCurrent()) return;
    recovery.resumeDiscovery();
    this.sendNextAgain();
    for (const { isAcknowledged, requestId } of this.listOpen()) {
      if (isAcknowledged) this.trace(requestId).denials = 0;
      recovery.requestExact({ requestId });
    }
    recovery.tick();
    quickJoins.requestOpenStatus();
    if (reloads.hasAnyPending(session.playerId)) this.context.operations.requestCashReloadStatus();
  };

  /** While questions keep the player from a seat, they are asked as soon as they are due. */
  hurry(): void {
    const { recovery, session } = this.stores;
    const { timers } = this.context;
    timers.clearTimeout(this.timer);
    const { pauseMs } = recovery;
    if (pauseMs === null || !session.isCurrent() || !this.rooms.isCashQuickJoinFundingBlocked()) return;
    this.timer = timers.setTimeout(() => {
      recovery.tick();
      // Timers may be a little early.
      this.hurry();
    }, pauseMs);
  }

  /**
   * Only a quick join, and only to the run of the server for which it was approved. One at a time, and never while an
   * answer about money is on its way.
   */
  private sendNextAgain(): void {
    const { quickJoins, recovery } = this.stores;
    if (recovery.getState().queryInFlight) return;
    const now = this.context.timers.now();
    for (const [requestId, trace] of this.traces) {
      const { isUnknown, repeats, sentAt = Infinity } = trace;
      const isDue = isUnknown && now - sentAt >= (REPEAT_AFTER_MS[repeats] ?? Infinity);
      const approval = isDue ? quickJoins.getDurableApproval(requestId) : null;
      if (!approval) continue;
      Object.assign(trace, { sentAt: now, repeats: repeats + 1, isUnknown: false });
      quickJoins.retryDurableApproval(requestId, approval.scope);
      recovery.requestExact({ requestId });
      return;
    }
  }

  private findOpen(requestId: string): OpenRequest | undefined {
    return this.listOpen().find((request) => request.requestId === requestId);
  }

  private listOpen(): OpenRequest[] {
    return [...this.listSeats(), ...this.listQuickJoins(), ...this.listTopUps()];
  }

  // Who has acknowledged them

  private listSeats(): OpenRequest[] {
    const { recovery } = this.stores;
    return recovery
      .getManualAdmissions()
      .filter(({ recordId, status }) => status === 'unresolved' && recordId === undefined)
      .map((seat) => ({
        requestId: seat.requestId,
        isAcknowledged: (this.isPromised(seat) && this.isPlayedAt(seat.roomId)) || this.isShownInSeat(seat),
        giveUp: () => recovery.giveUpAdmission(seat.requestId),
      }));
  }

  private listQuickJoins(): OpenRequest[] {
    const { quickJoins } = this.stores;
    const { participations } = quickJoins.getAccountState();
    return participations.filter(isUnrecorded).map((quickJoin) => ({
      requestId: quickJoin.requestId,
      isAcknowledged: isHeldByServer(quickJoin) || this.isShownInSeat(quickJoin),
      giveUp: () => quickJoins.giveUp(quickJoin.requestId),
    }));
  }

  private listTopUps(): OpenRequest[] {
    const { reloads, session } = this.stores;
    const topUps = reloads.getOwners(session.playerId);
    // The seat has shown that chips are on their way, and nothing else is known of them.
    const marked = new Set(topUps.filter(({ requestId }) => !requestId).map(({ roomId }) => roomId));
    return topUps.flatMap(({ durableRecordId, operationId, requestId, roomId }) => {
      const refusal = this.traces.get(requestId ?? '')?.refusal;
      if (!requestId || durableRecordId || (operationId && !refusal)) return [];
      const isAcknowledged = this.isPromised({ requestId, roomId }) || marked.has(roomId);
      const giveUp = (): void => this.ports.giveUpTopUp(roomId, requestId, refusal ?? NOT_RECEIVED);
      return [{ requestId, isAcknowledged, giveUp }];
    });
  }

  /**
   * A seat or chips come with the next hand at the latest: by then there is more to go by than the promise. A table that
   * he has left can't show that hand, so nobody would ever release him from it.
   */
  private isPromised({ requestId, roomId }: Pick<ManualCashAdmission, 'requestId' | 'roomId'>): boolean {
    const hand = this.rooms.nameHand(roomId);
    return hand !== null && this.traces.get(requestId)?.promisedIn === hand;
  }

  /** Else no next hand may ever come: perhaps the others wait for him. */
  private isPlayedAt(roomId: string): boolean {
    return findRoom(this.context.model, roomId)?.stateName?.startsWith('waitingFor') !== true;
  }

  /** Also a seat that is only kept for him, until the hand is over. */
  private isShownInSeat({ requestId, roomId }: { requestId: string; roomId?: string }): boolean {
    const room = roomId ? findRoom(this.context.model, roomId) : undefined;
    const viewer = this.rooms.findViewer(room);
    const isSeated = viewer?.seatPending === true || this.rooms.hasSnapshotViewerSeat({ state: room });
    // He may have bought it on another device.
    const records = this.stores.recovery.getByParticipationId(viewer?.cashParticipationId ?? '');
    return isSeated && !records.some((record) => record.requestId && record.requestId !== requestId);
  }
}

function getMostDenials({ refusal, sentAt }: Trace): number {
  if (refusal !== undefined) return MOST_DENIALS.afterRefusal;
  return sentAt === undefined ? MOST_DENIALS.onLaterLink : MOST_DENIALS.onSameLink;
}

/** Nobody here knows how it stands, and the server's books have never said anything of it. */
function isUnrecorded(quickJoin: QuickJoinParticipation): boolean {
  const { cashRecoveryRevision, requestId, status } = quickJoin;
  const isDoubtful = status === 'submitting' || isUncertain(quickJoin);
  return isOwned(quickJoin) && isDoubtful && requestId !== '' && cashRecoveryRevision === undefined;
}

/** The server's last word was that the player waits for a seat or has one. "idle" says that it knows of none. */
function isHeldByServer(quickJoin: QuickJoinParticipation): boolean {
  const { missingFromInventory, reason, status } = quickJoin;
  const isHeard = status !== 'submitting' && status !== 'idle';
  return isHeard && !missingFromInventory && !unheardReasons.includes(reason);
}
