import type { GameplayEvent } from '../../protocol/gameplay';
import type { RoomPlayer } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import type { JsonRecord } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolCache, RoomProtocolSnapshot, SnapshotMark } from '../controller/operations';
import { findPlayer } from './presence';

/** Where a table stood when a fresh snapshot was asked for. */
export interface RecoveryMark {
  gameId: string | null;
  handId: string | null;
  gameplaySequence: number;
}

/** What the client remembers of one table's protocol, beside the record that it shows. */
export interface TableProtocol {
  cache: RoomProtocolCache | null;
  /** The accepted snapshot that the views haven't drawn yet. */
  pendingCommit: SnapshotMark | null;
  /** Events that follow that snapshot. */
  stagedEvents: GameplayEvent[];
  /** The player was asked to act in a hand that the table doesn't show yet. */
  earlyTurn: JsonRecord | null;
  /** No snapshot of the present connection has been drawn yet. */
  awaitsBaseline: boolean;
  /** The player was asked to act over the present connection: what comes after that leaves him his turn. */
  hasFreshTurn: boolean;
  recovery: RecoveryMark | null;
  equityRevision: number;
  presentationRevision: number;
  /** When the server last seated the player here unasked, in milliseconds since the epoch. */
  lastServerJoinAt: number | null;
  /** The server hasn't given the joined table back on this connection. */
  isRefused: boolean;
  /** How often it was asked for once more since. */
  retries: number;
  /** The player has asked to leave, and is still there. No new hand has begun since. */
  isLeaving: boolean;
}

/** The protocol memory of every table. */
export class ProtocolMemory {
  private readonly tables = new Map<string, TableProtocol>();
  /** Joined tables that were asked for once more on this connection. They may be gone before the answer comes. */
  private readonly openRejoins = new Set<string>();
  /** Tables that have gone on this connection. A last snapshot of them may still be on its way. */
  private readonly gone = new Set<string>();

  constructor({ lifetimes }: ControllerContext) {
    lifetimes.account.atEnd(() => {
      this.tables.clear();
      this.openRejoins.clear();
      this.gone.clear();
    });
    lifetimes.table.atEnd((roomId) => {
      this.tables.delete(roomId);
      this.gone.add(roomId);
    });
  }

  of(roomId: string): TableProtocol {
    let table = this.tables.get(roomId);
    if (!table) {
      table = createTableProtocol();
      this.tables.set(roomId, table);
    }
    return table;
  }

  cacheOf(roomId: string | null): RoomProtocolCache | null {
    return (roomId && this.tables.get(roomId)?.cache) || null;
  }

  isGone(roomId: string): boolean {
    return this.gone.has(roomId);
  }

  /** The counters of a lost connection say nothing about the next one; only the revisions go on. */
  resetConnection(joinedRoomIds: string[]): void {
    this.openRejoins.clear();
    this.gone.clear();
    for (const roomId of this.tables.keys()) this.startAnew(roomId);
    for (const roomId of joinedRoomIds) this.of(roomId).awaitsBaseline = true;
  }

  /** One that is from before the connection was lost may be over. */
  trustsTurn(roomId: string): boolean {
    const { awaitsBaseline, hasFreshTurn } = this.of(roomId);
    return !awaitsBaseline || hasFreshTurn;
  }

  noteRejoin(roomId: string): void {
    this.openRejoins.add(roomId);
  }

  isRejoining(roomId: string): boolean {
    return this.openRejoins.has(roomId);
  }

  settleRejoin(roomId: string): void {
    this.openRejoins.delete(roomId);
  }

  /** Nothing that is known of the table counts until the server gives it back. */
  noteRefusal(roomId: string): void {
    const { retries } = this.of(roomId);
    this.startAnew(roomId);
    Object.assign(this.of(roomId), { awaitsBaseline: true, isRefused: true, retries });
  }

  private startAnew(roomId: string): void {
    const { equityRevision, presentationRevision, lastServerJoinAt, isLeaving } = this.of(roomId);
    const kept = { equityRevision, presentationRevision, lastServerJoinAt, isLeaving };
    this.tables.set(roomId, { ...createTableProtocol(), ...kept });
  }

  /**
   * The table shows something newer. `isNumberedAnew`: the server may have begun to number its snapshots once more, so
   * only their versions tell.
   */
  isOutdated({ roomId, seq, stateVersion }: RoomProtocolSnapshot, isNumberedAnew: boolean): boolean {
    const cache = this.cacheOf(roomId);
    if (!cache || stateVersion < cache.stateVersion) return cache !== null;
    return !isNumberedAnew && seq <= cache.lastSnapshotSeq;
  }

  /** Takes a snapshot in, and expects the views to draw it. */
  accept(snapshot: RoomProtocolSnapshot, players: RoomPlayer[], viewerId: string): RoomProtocolCache {
    const cache = this.cacheOf(snapshot.roomId);
    if (cache && isSameHand(cache, snapshot)) return this.update(cache, snapshot, players);
    return this.seed(snapshot, players, viewerId);
  }

  /** Starts the memory of a table anew. Only the turns that were answered in this very hand are kept. */
  seed(snapshot: RoomProtocolSnapshot, players: RoomPlayer[], viewerId: string): RoomProtocolCache {
    const table = this.of(snapshot.roomId);
    const { gameId, handId } = snapshot;
    const old = table.cache;
    const answered = old?.viewerId === viewerId && isSameHand(old, snapshot) ? old : null;
    const cache: RoomProtocolCache = {
      roomId: snapshot.roomId,
      gameId,
      handId,
      viewerId,
      stateVersion: 0,
      lastSnapshotSeq: 0,
      lastGameplayEventSequence: snapshot.lastAppliedGameplaySequence ?? 0,
      lastAppliedGameplaySequence: snapshot.lastAppliedGameplaySequence ?? 0,
      seenGameplayEventIds: [],
      playerIds: new Set(),
      latestPlayerTurnVersion: answered?.latestPlayerTurnVersion,
      retiredTurnCommands: answered?.retiredTurnCommands,
    };
    table.cache = cache;
    table.stagedEvents = [];
    table.isRefused = false;
    table.retries = 0;
    table.isLeaving = false;
    this.gone.delete(snapshot.roomId);
    return this.update(cache, snapshot, players);
  }

  private update(cache: RoomProtocolCache, snapshot: RoomProtocolSnapshot, players: RoomPlayer[]): RoomProtocolCache {
    const viewer = findPlayer({ players }, cache.viewerId);
    cache.stateVersion = snapshot.stateVersion;
    cache.lastSnapshotSeq = snapshot.seq;
    cache.lastAppliedGameplaySequence = snapshot.lastAppliedGameplaySequence ?? cache.lastAppliedGameplaySequence;
    cache.viewerSeatIndex = viewer?.seatIndex;
    cache.viewerCashParticipationId = viewer?.cashParticipationId;
    cache.playerIds = new Set(players.map((player) => player.userId));
    this.of(snapshot.roomId).pendingCommit = toSnapshotMark(snapshot);
    return cache;
  }

  /** Revisions only grow while a table stays joined, also when its record is built anew. */
  nextEquityRevision(roomId: string, current: number | undefined): number {
    const table = this.of(roomId);
    table.equityRevision = Math.max(table.equityRevision, current ?? 0) + 1;
    return table.equityRevision;
  }

  nextPresentationRevision(roomId: string, current: number | undefined): number {
    const table = this.of(roomId);
    table.presentationRevision = Math.max(table.presentationRevision, current ?? 0) + 1;
    return table.presentationRevision;
  }
}

export function toSnapshotMark(snapshot: RoomProtocolSnapshot): SnapshotMark {
  const { roomId, gameId, handId, stateVersion, seq } = snapshot;
  return { roomId, gameId, handId, stateVersion, snapshotSeq: seq };
}

export function isSameSnapshot(one: SnapshotMark, other: SnapshotMark): boolean {
  return isSameHand(one, other) && one.stateVersion === other.stateVersion && one.snapshotSeq === other.snapshotSeq;
}

function createTableProtocol(): TableProtocol {
  return {
    cache: null,
    pendingCommit: null,
    stagedEvents: [],
    earlyTurn: null,
    awaitsBaseline: false,
    hasFreshTurn: false,
    recovery: null,
    equityRevision: 0,
    presentationRevision: 0,
    lastServerJoinAt: null,
    isRefused: false,
    retries: 0,
    isLeaving: false,
  };
}
