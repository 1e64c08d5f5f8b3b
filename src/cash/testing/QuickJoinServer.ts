/*
 * Plays the server's side of one account's quick joins in memory. Client frames enter through
 * `receive`, while `play` moves one open entry a step on; both append their replies to `answers`,
 * which the caller has to deliver and empty. Entries are never removed, so a request id keeps its
 * outcome for good. Chance comes from the `random` function passed in: the same numbers and the
 * same frames give the same run.
 */
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import type { QuickJoinRequest, QuickJoinUpdate } from '../../protocol/quickJoin';
import type { QuickJoinMessage } from './QuickJoinPage';
import { createRecord } from './recoveryFixtures';

type LeaveRequest = { event: 'leave'; data: { roomId: string; leaveIntentId: string } };
export type ClientFrame = QuickJoinMessage | LeaveRequest;

export type ServerFrame =
  | { event: 'update'; data: QuickJoinUpdate }
  | { event: 'snapshot'; data: { participations: QuickJoinUpdate[]; complete: true } }
  | { event: 'leaveSuccessful'; data: object }
  | { event: 'record'; data: CashRecoveryRecord }
  /** A table's snapshot shows the player in a seat. */
  | { event: 'seat'; data: { roomId: string; quickJoinGroupId: string } };

/**
 * `leaving` and `left` are known only in here: `describe` reports them as `seated` and `idle`.
 */
type Status = 'queued' | 'seating' | 'seated' | 'leaving' | 'left' | 'cancelled' | 'failed';

interface Entry {
  requestId: string;
  quickJoinGroupId: string;
  /**
   * Stays 0 for a request that was asked about before it arrived; no recovery record is made for
   * such an entry.
   */
  amount: number;
  status: Status;
  revision: number;
  participationId: string;
  roomId?: string;
  reason?: string;
}

/**
 * A pool has at most one entry in these statuses, because `join` cancels a newcomer while another
 * is open.
 */
const openStatuses: readonly Status[] = ['queued', 'seating', 'seated', 'leaving'];

/** One account's quick joins, as a server holds them: small enough to be seen to be right. */
export class QuickJoinServer {
  /** Buy-ins taken for a pool in which the player already held a place. */
  readonly doubleBuyIns: string[] = [];
  readonly answers: ServerFrame[] = [];
  private readonly entries = new Map<string, Entry>();
  private rooms = 0;

  /** `waiting`: what it calls a request that waits for a seat. */
  constructor(
    private readonly random: () => number,
    private readonly waiting: 'queued' | 'pending' = 'queued',
  ) {}

  get open(): Entry[] {
    return [...this.entries.values()].filter(({ status }) => openStatuses.includes(status));
  }

  receive(frame: ClientFrame): void {
    if (frame.event === 'quickJoin') this.join(frame.data);
    else if (frame.event === 'leave') this.leave(frame.data);
    else if (frame.event === 'quickJoinCancel') this.cancel(frame.data.requestId);
    else if ('allPools' in frame.data) this.list();
    else this.report(frame.data.requestId, frame.data.quickJoinGroupId);
  }

  /** Something happens at the tables. */
  play(): void {
    // Expects numbers from 0 up to but not including 1. With three open entries, 0.5 gives index
    // 1, the second. With none the index finds nothing, yet one number has been drawn.
    const entry = this.open[Math.floor(this.random() * this.open.length)];
    if (!entry) return;
    const { quickJoinGroupId, roomId } = entry;
    // Drawn before the status is looked at, so a step uses up the same count of numbers here
    // whichever branch follows.
    const chance = this.random();
    // Room numbers only go up, so a request sent back to the queue gets a new room the next time.
    if (entry.status === 'queued') this.change(entry, { status: 'seating', roomId: `p${(this.rooms += 1)}` });
    else if (entry.status === 'leaving') this.change(entry, { status: 'left' });
    else if (entry.status === 'seating' && chance < 0.3) this.change(entry, { status: 'queued', roomId: undefined });
    else if (entry.status === 'seating') this.change(entry, { status: 'seated' });
    else if (chance < 0.2) this.change(entry, { status: 'left' });
    else this.answers.push({ event: 'seat', data: { roomId: roomId!, quickJoinGroupId } });
  }

  private join({ buyInAmount: amount, quickJoinGroupId, requestId }: QuickJoinRequest): void {
    // A repeated request id gets the present state of its entry and takes no second buy-in.
    const known = this.entries.get(requestId);
    if (known) {
      this.tell(known);
      return;
    }
    const entry = this.add(requestId, quickJoinGroupId, amount);
    const holder = this.open.find((other) => other !== entry && other.quickJoinGroupId === quickJoinGroupId);
    if (holder) {
      // A request that meets a holder who is leaving is cancelled too, but is not counted as a
      // double buy-in.
      if (holder.status !== 'leaving') this.doubleBuyIns.push(requestId);
      // Set without `change`, so no update or record about the cancelled request goes out. The
      // client hears of the holder instead, with its own request id in `submittedRequestId`.
      Object.assign(entry, { status: 'cancelled' });
      this.tell(holder, { submittedRequestId: requestId, requestDisposition: 'existingParticipation' });
    } else if (this.random() < 0.2) {
      const reasons = ['insufficientFunds', 'ratholeBuyInRequired', 'ratholePayoutPending'];
      this.change(entry, { status: 'failed', reason: reasons[Math.floor(this.random() * reasons.length)] });
    } else this.tell(entry);
  }

  private leave({ leaveIntentId, roomId }: { roomId: string; leaveIntentId: string }): void {
    // Only open entries are searched: once the player has left, a repeated leave gets no answer,
    // but while `leaving` it is answered again.
    const entry = this.open.find((other) => other.roomId === roomId);
    if (!entry) return;
    this.change(entry, { status: this.random() < 0.5 ? 'leaving' : 'left' });
    // Follows the update from `change` and is sent even if the entry is still `leaving`.
    this.answers.push({
      event: 'leaveSuccessful',
      data: { action: 'leaveRoom', deferred: false, roomId, leaveIntentId },
    });
  }

  private cancel(requestId: string): void {
    const entry = this.entries.get(requestId);
    if (entry?.status === 'queued') this.change(entry, { status: 'cancelled' });
    else if (entry?.status === 'seating') this.tell(entry, { status: 'failed', reason: 'admissionAlreadyStarted' });
    else this.report(requestId, entry?.quickJoinGroupId ?? '');
  }

  private list(): void {
    const participations = this.open.map((entry) => this.describe(entry));
    this.answers.push({ event: 'snapshot', data: { participations, complete: true } });
  }

  /**
   * A request id is looked up by itself, closed entries included; without one, the open entry of
   * the pool is meant. An unknown id is entered as cancelled, so a quick join that arrives later
   * under that id finds this entry and takes no buy-in.
   */
  private report(requestId: string | undefined, quickJoinGroupId: string): void {
    const open = this.open.find((other) => other.quickJoinGroupId === quickJoinGroupId);
    const known = requestId ? this.entries.get(requestId) : open;
    if (known) {
      this.tell(known);
      // The payout that stood in the way is settled by the next question.
      if (known.reason === 'ratholePayoutPending') known.reason = undefined;
    } else if (requestId) {
      // It was lost, and should it still come, it is too late.
      this.change(this.add(requestId, quickJoinGroupId, 0), { status: 'cancelled', reason: 'notReceived' });
    } else this.answers.push({ event: 'update', data: { status: 'idle', quickJoinGroupId } });
  }

  private add(requestId: string, quickJoinGroupId: string, amount: number): Entry {
    // Taken from the size before the entry is stored, which is unique because nothing is deleted.
    // The 17th entry gets "10" in hexadecimal, padded to 64 digits.
    const participationId = this.entries.size.toString(16).padStart(64, '0');
    const entry: Entry = { requestId, quickJoinGroupId, amount, status: 'queued', revision: 1, participationId };
    this.entries.set(requestId, entry);
    return entry;
  }

  private change(entry: Entry, changes: Partial<Entry>): void {
    // The revision rises by one with each change. An explicit `roomId: undefined` among the
    // changes clears the room.
    Object.assign(entry, changes, { revision: entry.revision + 1 });
    this.tell(entry);
    // An amount of 0 ends the test early and draws no random number. Otherwise a number below 0.3
    // adds a record after the update.
    const isRecorded = entry.amount > 0 && this.random() < 0.3;
    if (isRecorded) this.answers.push({ event: 'record', data: this.createRecord(entry) });
  }

  private tell(entry: Entry, details: Partial<QuickJoinUpdate> = {}): void {
    // `details` come last, so they can override the described status for one answer and leave the
    // entry as it is.
    this.answers.push({ event: 'update', data: { ...this.describe(entry), ...details } });
  }

  private describe({ quickJoinGroupId, reason, requestId, roomId, status }: Entry): QuickJoinUpdate {
    const place = { requestId, quickJoinGroupId, ...(roomId && { roomId }) };
    if (status === 'left') return { ...place, status: 'idle', reason: 'leftTable' };
    const word = status === 'queued' ? this.waiting : status;
    return { ...place, status: word === 'leaving' ? 'seated' : word, ...(reason && { reason }) };
  }

  /**
   * All records of one join share a record id, and the revision tells them apart. A seat counts as
   * a completed buy-in even after the player left: `left` gives `completed`, inactive, closed and
   * a confirmed exit, while `cancelled` gives an inactive, closed record without one.
   */
  private createRecord(entry: Entry): CashRecoveryRecord {
    const { participationId, quickJoinGroupId, requestId, revision, roomId, status } = entry;
    const isOpen = openStatuses.includes(status);
    const hasLeft = status === 'left';
    const isSeated = status === 'seated' || status === 'leaving' || hasLeft;
    return createRecord({
      recordId: requestId,
      requestId,
      revision,
      quickJoinGroupId,
      cashParticipationId: participationId,
      source: 'quickJoin',
      amount: entry.amount,
      roomId: isSeated ? roomId : undefined,
      status: isSeated ? 'completed' : isOpen ? 'pending' : status === 'failed' ? 'rejected' : 'cancelled',
      participationState: hasLeft || !isOpen ? 'closed' : 'queued',
      active: isOpen,
      exitConfirmed: hasLeft,
    });
  }
}
