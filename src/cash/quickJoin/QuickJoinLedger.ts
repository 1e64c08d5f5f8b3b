import { keepNewest } from '../../store/keepNewest';
import { getRecordKey, getPlaceholderKey, isOwned, isResolved, isUncertain, type Participation } from './participation';
import { isRoomId, toStoredParticipation } from './participationFields';
import { carryReentryMarks } from './reentryMarks';
import { SubmittedIds } from './SubmittedIds';

/** How the player left a table for good. */
export interface CompletedExit {
  roomId: string;
  leaveIntentId?: string;
  finalLeaveConfirmed: true;
}

export const HISTORY_LIMIT = 64;
export const ACTIVE_LIMIT = 16;
export const UNCERTAIN_LIMIT = 32;
export const RECORD_LIMIT = 112;

/**
 * The account's quick joins, and what is remembered of finished ones: all that the journal holds. A record that may
 * stand for money is never dropped to make room.
 */
export class QuickJoinLedger {
  /** Pool → the request that holds it. */
  readonly activeByGroup = new Map<string, string>();
  /** Pool → its latest request. */
  readonly preferredByGroup: Map<string, string>;
  /** Finished requests, oldest first. What still comes in about them is ignored. */
  readonly retiredRequestIds: Set<string>;
  /** Of those who have left for good: request → exit, oldest first. */
  readonly exitingParticipations: Map<string, CompletedExit>;
  /** Shared by the copies: an id that was nearly sent counts as used, too. */
  readonly submittedIds: SubmittedIds;
  latestKey: string | null;
  capacityExceeded: boolean;
  private readonly records: Map<string, Participation>;

  constructor(
    readonly accountId: string,
    source?: QuickJoinLedger,
  ) {
    this.records = new Map(source?.records);
    this.preferredByGroup = new Map(source?.preferredByGroup);
    this.retiredRequestIds = new Set(source?.retiredRequestIds);
    this.exitingParticipations = new Map(source?.exitingParticipations);
    this.submittedIds = source?.submittedIds ?? new SubmittedIds();
    this.latestKey = source?.latestKey ?? null;
    this.capacityExceeded = source?.capacityExceeded ?? false;
  }

  /** For a change that counts only once it is journalled. */
  copy(): QuickJoinLedger {
    return new QuickJoinLedger(this.accountId, this);
  }

  /** In the order in which the requests came. */
  get participations(): Participation[] {
    return [...this.records.values()];
  }

  get uncertainParticipations(): Participation[] {
    return this.participations.filter(isUncertain);
  }

  get latest(): Participation | undefined {
    return this.latestKey === null ? undefined : this.records.get(this.latestKey);
  }

  has(record: Participation): boolean {
    return this.records.has(getRecordKey(record));
  }

  findByRequest(requestId: string | undefined): Participation | undefined {
    return requestId ? this.records.get(requestId) : undefined;
  }

  /** The seat of a request that nobody knows. */
  findPlaceholder(roomId: string | undefined): Participation | undefined {
    return this.records.get(getPlaceholderKey(roomId));
  }

  /** The pool's active request, else its preferred one, else the latest. */
  findByGroup(quickJoinGroupId: string): Participation | undefined {
    const requestId = this.activeByGroup.get(quickJoinGroupId) ?? this.preferredByGroup.get(quickJoinGroupId);
    if (requestId !== undefined) return this.records.get(requestId);
    return this.participations.findLast((record) => record.quickJoinGroupId === quickJoinGroupId);
  }

  /** The latest request that holds a seat at the table, else one that is uncertain, else the latest. */
  findByRoom(roomId: string): Participation | undefined {
    const records = this.participations.filter((record) => record.roomId === roomId).reverse();
    const holder = records.find((record) => isOwned(record) && !record.finalLeaveConfirmed);
    return holder ?? records.find(isUncertain) ?? records[0];
  }

  /** Stores a new version of a record, or a new one. False when there is no room for it. */
  put(record: Participation): boolean {
    const key = getRecordKey(record);
    const known = this.records.get(key);
    if (!known && this.records.size >= RECORD_LIMIT) {
      this.capacityExceeded = true;
      return false;
    }
    this.records.set(key, toStoredParticipation(carryReentryMarks(known, record), this.accountId));
    this.latestKey = key;
    const { requestId, quickJoinGroupId } = record;
    const isFirst = !this.preferredByGroup.has(quickJoinGroupId) || (!known && isOwned(record));
    if (requestId && quickJoinGroupId && isFirst) this.preferredByGroup.set(quickJoinGroupId, requestId);
    return true;
  }

  /** Changes a record that stays where it is: it doesn't become the latest. */
  amend(record: Participation, changes: Partial<Participation>): void {
    this.records.set(getRecordKey(record), toStoredParticipation({ ...record, ...changes }, this.accountId));
  }

  remove(record: Participation): void {
    const key = getRecordKey(record);
    this.records.delete(key);
    if (this.latestKey === key) this.latestKey = [...this.records.keys()].at(-1) ?? null;
  }

  /** Remembers a finished request, so that late messages can't bring it back. */
  retire({ requestId, roomId, leaveIntentId, finalLeaveConfirmed }: Participation): void {
    if (!requestId) return;
    this.retiredRequestIds.delete(requestId);
    this.retiredRequestIds.add(requestId);
    keepNewest(this.retiredRequestIds, HISTORY_LIMIT);
    if (!finalLeaveConfirmed || !isRoomId(roomId)) return;
    this.exitingParticipations.delete(requestId);
    this.exitingParticipations.set(requestId, {
      roomId,
      ...(leaveIntentId && { leaveIntentId }),
      finalLeaveConfirmed,
    });
    keepNewest(this.exitingParticipations, HISTORY_LIMIT);
  }

  /** Drops the oldest of too many finished requests, and brings the indexes up to date. Returns what it dropped. */
  tidy(): Participation[] {
    const dropped = this.prune();
    for (const [groupId, requestId] of this.preferredByGroup) {
      if (this.records.get(requestId)?.quickJoinGroupId !== groupId) this.preferredByGroup.delete(groupId);
    }
    this.indexHolders();
    if (this.activeByGroup.size > ACTIVE_LIMIT || this.uncertainParticipations.length > UNCERTAIN_LIMIT) {
      this.capacityExceeded = true;
    }
    return dropped;
  }

  private prune(): Participation[] {
    const resolved = this.participations.filter(isResolved);
    const isPreferred = ({ requestId, quickJoinGroupId }: Participation): boolean =>
      this.preferredByGroup.get(quickJoinGroupId) === requestId;
    const byWorth = [...resolved.filter((record) => !isPreferred(record)), ...resolved.filter(isPreferred)];
    const dropped = byWorth.slice(0, Math.max(0, resolved.length - HISTORY_LIMIT));
    for (const record of dropped) this.remove(record);
    return dropped;
  }

  /** Two requests that hold one pool are both in doubt. */
  private indexHolders(): void {
    const holders = new Map<string, Participation[]>();
    for (const [key, { ownershipConflict, ...record }] of this.records) {
      if (ownershipConflict) this.records.set(key, record);
      if (record.quickJoinGroupId && isOwned(record)) {
        holders.set(record.quickJoinGroupId, [...(holders.get(record.quickJoinGroupId) ?? []), record]);
      }
    }
    this.activeByGroup.clear();
    for (const [groupId, records] of holders) {
      const { requestId } = chooseActive(records);
      if (requestId) this.activeByGroup.set(groupId, requestId);
      if (records.length === 1) continue;
      for (const record of records) this.records.set(getRecordKey(record), { ...record, ownershipConflict: true });
    }
  }
}

function chooseActive(holders: Participation[]): Participation {
  return (
    holders.find((record) => !isUncertain(record) && record.status !== 'submitting') ??
    holders.find(({ status }) => status !== 'submitting' && status !== 'idle') ??
    holders[0]!
  );
}
