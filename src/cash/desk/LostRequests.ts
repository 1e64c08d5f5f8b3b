import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { findRoom } from '../../core/rooms/changeRoom';
import type { CashRecoverySnapshot } from '../../protocol/cashRecovery';
import { keepNewest } from '../../store/keepNewest';
import { isOwned, isUncertain } from '../quickJoin/participation';
import type { ManualCashAdmission } from '../recovery/manualAdmissions';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';

/** A request of which the server's books say nothing yet. */
interface OpenRequest {
  readonly requestId: string;
  /** Somebody says that the server has it: then it isn't lost, and only a final word settles it. */
  readonly isAcknowledged: boolean;
  giveUp(): void;
}

/** What this page knows of a request beside the journals. */
interface Trace {
  /** The hand in which the server has said yes. */
  readonly promisedIn?: string;
  /** Why the server has refused it, or something that it didn't name. */
  readonly refusal?: string;
}

interface LostRequestPorts {
  /** The journal has an end for the top-up, and the player is told. */
  giveUpTopUp(roomId: string, requestId: string, reason: string): void;
}

/** With growing pauses between them, they take a minute. */
const QUESTIONS = 6;
/** Five minutes, in which a slow server has done whatever it still had to do. */
const QUESTIONS_ON_SAME_LINK = 14;
/** The refusal may have been meant for something earlier, and the request be about to come to the server's books. */
const QUESTIONS_AFTER_REFUSAL = 2;
const REQUEST_LIMIT = 128;
const NOT_RECEIVED = 'notReceived';
/** With these a quick join waits for the server without being known there. */
const unheardReasons: readonly (string | undefined)[] = ['connectionInterrupted', 'requestNotFound'];

/**
 * What becomes of a request for money of which the server's books say nothing. It may be lost; or the server writes only
 * when it takes the money, after a long hand or a long queue. So whoever has acknowledged the request keeps it alive.
 *
 * While all are silent, the books are asked again and again. An account plays over one link at a time, so what the
 * server doesn't know on a later link can't arrive any more, and the request is given up. On its own link it may still
 * be worked off, unless the server has refused it without naming it, so there it is asked about for longer. To open
 * another link for it would interrupt him at all his tables.
 */
export class LostRequests {
  /** How often the server has said on this link that it doesn't know a request, while nobody else did. */
  private readonly denials = new Map<string, number>();
  /** Requests that went over this link. */
  private readonly carried = new Set<string>();
  private readonly traces = new Map<string, Trace>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
    private readonly ports: LostRequestPorts,
  ) {
    context.lifetimes.link.atEnd(() => {
      this.denials.clear();
      this.carried.clear();
    });
  }

  /** A request that moves money goes out now. */
  noteSending(requestId: string): void {
    this.carried.add(requestId);
    keepNewest(this.carried, REQUEST_LIMIT);
  }

  /** The server has said that it carries the request out. */
  notePromise(requestId: string, roomId: string): void {
    this.trace(requestId, { promisedIn: this.rooms.nameHand(roomId), refusal: undefined });
  }

  /** The server has refused something without a name, and this request is the only one that it can have meant. */
  noteRefusal(requestId: string, refusal = NOT_RECEIVED): void {
    this.trace(requestId, { promisedIn: undefined, refusal });
  }

  /** It went out on this link, and the server has said neither yes nor no. */
  awaitsAnswer(requestId: string): boolean {
    const { promisedIn, refusal } = this.traces.get(requestId) ?? {};
    return this.carried.has(requestId) && promisedIn === undefined && refusal === undefined;
  }

  /** Whether the server has it, though its books don't say so yet. */
  isAcknowledged(requestId: string): boolean {
    return this.findOpen(requestId)?.isAcknowledged === true;
  }

  /** The server's answer to a question about money. */
  observe({ lookup, queryId, records, status }: CashRecoverySnapshot): void {
    if (!queryId || !lookup || !('requestId' in lookup)) return;
    // A record that doesn't say whose it is may be of this request.
    const isRecorded = records.some(({ requestId = lookup.requestId }) => requestId === lookup.requestId);
    if (isRecorded || (status !== 'unknown' && status !== 'ok')) return;
    const request = this.findOpen(lookup.requestId);
    if (!request || request.isAcknowledged) return;
    const denials = (this.denials.get(request.requestId) ?? 0) + 1;
    this.denials.set(request.requestId, denials);
    if (denials < this.countQuestions(request)) this.stores.recovery.requestExact(lookup);
    else request.giveUp();
  }

  /** On each heartbeat: also a question that was given up for want of an answer is asked again. */
  askAgain(): void {
    for (const { isAcknowledged, requestId } of this.listOpen()) {
      if (isAcknowledged) this.denials.delete(requestId);
      this.stores.recovery.requestExact({ requestId });
    }
  }

  private countQuestions({ requestId }: OpenRequest): number {
    if (this.traces.get(requestId)?.refusal !== undefined) return QUESTIONS_AFTER_REFUSAL;
    return this.carried.has(requestId) ? QUESTIONS_ON_SAME_LINK : QUESTIONS;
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
        isAcknowledged: this.isPromised(seat) || this.isShownInSeat(seat),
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
    const topUps = reloads.getOwners(session.ownerId);
    // The seat has shown that chips are on their way, and nothing else is known of them.
    const marked = new Set(topUps.filter(({ requestId }) => !requestId).map(({ roomId }) => roomId));
    return topUps.flatMap(({ durableRecordId, operationId, requestId, roomId }) => {
      if (!requestId || operationId || durableRecordId) return [];
      const isAcknowledged = this.isPromised({ requestId, roomId }) || marked.has(roomId);
      const reason = this.traces.get(requestId)?.refusal ?? NOT_RECEIVED;
      return [{ requestId, isAcknowledged, giveUp: () => this.ports.giveUpTopUp(roomId, requestId, reason) }];
    });
  }

  /** A seat or chips come with the next hand at the latest: by then there is more to go by than the promise. */
  private isPromised({ requestId, roomId }: Pick<ManualCashAdmission, 'requestId' | 'roomId'>): boolean {
    return this.traces.get(requestId)?.promisedIn === this.rooms.nameHand(roomId);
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

  private trace(requestId: string, changes: Trace): void {
    this.traces.set(requestId, { ...this.traces.get(requestId), ...changes });
    keepNewest(this.traces, REQUEST_LIMIT);
  }
}

/** Nobody here knows how it stands, and the server's books have never said anything of it. */
function isUnrecorded(quickJoin: QuickJoinParticipation): boolean {
  const { cashRecoveryRevision, requestId, status } = quickJoin;
  const isDoubtful = status === 'submitting' || isUncertain(quickJoin);
  return isOwned(quickJoin) && isDoubtful && requestId !== '' && cashRecoveryRevision === undefined;
}

/** The server's last word was that the player waits for a seat or has one. "idle" says that it knows of none. */
function isHeldByServer(quickJoin: QuickJoinParticipation): boolean {
  const { cashParticipationId, missingFromInventory, reason, roomId, status } = quickJoin;
  if (status === 'idle') return false;
  if (roomId || cashParticipationId) return true;
  return status !== 'submitting' && !missingFromInventory && !unheardReasons.includes(reason);
}
