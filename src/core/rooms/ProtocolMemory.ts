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
  gameplaySequenceAtRequest: number;
}

/** How a table stands to the present link. */
export type TablePhase =
  /** Nothing is known of it. */
  | 'new'
  /** It is joined, and the server hasn't given it back since the link was lost. */
  | 'awaited'
  /** The server has refused to give it back, and may be asked again. */
  | 'refused'
  /** It is back, but the views haven't drawn it yet. */
  | 'returned'
  | 'live'
  /** It is no longer joined. A last snapshot of it may still be on its way. */
  | 'gone';

/** What the client remembers of one table's protocol, beside the record that it shows. */
export interface TableProtocol {
  phase: TablePhase;
  /** What has been taken in of it over this link. There is none before the first snapshot. */
  cache: RoomProtocolCache | null;
  /** The accepted snapshot that the views haven't drawn yet. */
  pendingCommit: SnapshotMark | null;
  /** Events that follow that snapshot. */
  stagedGameplayEvents: GameplayEvent[];
  /** The player was asked to act in a hand that the table doesn't show yet. */
  earlyTurn: JsonRecord | null;
  /** The player was asked to act over the present link: what comes after that leaves him his turn. */
  hasFreshTurn: boolean;
  recovery: RecoveryMark | null;
  equityRevision: number;
  presentationRevision: number;
  /** When the server last seated the player here unasked, by the timers' clock. */
  lastServerJoinAt: number | null;
  /** How often it was asked for once more since it was refused. */
  retries: number;
  /** The player has asked to leave, and hasn't been in a new hand since. */
  isLeaving: boolean;
  /** The seat that he wanted last. */
  askedSeat: number;
}

/** The protocol memory of every table. */
export class ProtocolMemory {
  private tables = new Map<string, TableProtocol>();

  constructor({ lifetimes }: ControllerContext) {
    lifetimes.account.atEnd(() => this.tables.clear());
    lifetimes.table.atEnd((roomId) => {
      this.tables.set(roomId, createTableProtocol('gone'));
    });
  }

  of(roomId: string): TableProtocol {
    let table = this.tables.get(roomId);
    if (!table) {
      table = createTableProtocol('new');
      this.tables.set(roomId, table);
    }
    return table;
  }

  cacheOf(roomId: string | null): RoomProtocolCache | null {
    return (roomId && this.tables.get(roomId)?.cache) || null;
  }

  /** The counters of a lost link say nothing about the next one; only the revisions go on. */
  resetConnection(joinedRoomIds: string[]): void {
    this.tables = new Map(joinedRoomIds.map((roomId) => [roomId, this.startAnew(roomId, 'awaited')]));
  }

  /** No snapshot of the present link has been drawn yet, though the table was joined before it. */
  awaitsBaseline(roomId: string): boolean {
    const { phase } = this.of(roomId);
    return phase === 'awaited' || phase === 'refused' || phase === 'returned';
  }

  /** One that is from before the link was lost may be over. */
  trustsTurn(roomId: string): boolean {
    return !this.awaitsBaseline(roomId) || this.of(roomId).hasFreshTurn;
  }

  /** Nothing that is known of the table counts until the server gives it back. */
  noteRefusal(roomId: string): void {
    const { retries } = this.of(roomId);
    this.tables.set(roomId, { ...this.startAnew(roomId, 'refused'), retries });
  }

  noteDrawing(roomId: string): void {
    const table = this.of(roomId);
    if (table.phase === 'returned') table.phase = 'live';
  }

  private startAnew(roomId: string, phase: TablePhase): TableProtocol {
    const { equityRevision, presentationRevision, lastServerJoinAt, isLeaving } = this.of(roomId);
    return { ...createTableProtocol(phase), equityRevision, presentationRevision, lastServerJoinAt, isLeaving };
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

  /** Takes a snapshot in, and expects the views to draw it. With a whole one the table's memory starts anew. */
  accept(snapshot: RoomProtocolSnapshot, players: RoomPlayer[], viewerId: string, isWhole: boolean): RoomProtocolCache {
    const cache = this.cacheOf(snapshot.roomId);
    if (cache && !isWhole && isSameHand(cache, snapshot)) return this.update(cache, snapshot, players);
    return this.seed(snapshot, players, viewerId);
  }

  /** Only the turns that were answered in this very hand are kept. */
  private seed(snapshot: RoomProtocolSnapshot, players: RoomPlayer[], viewerId: string): RoomProtocolCache {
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
    table.phase = this.awaitsBaseline(snapshot.roomId) ? 'returned' : 'live';
    table.cache = cache;
    table.stagedGameplayEvents = [];
    table.retries = 0;
    // Who is in the next hand wasn't let go.
    table.isLeaving &&= findPlayer({ players }, viewerId) === undefined;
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
  nextShowdownEquityHydrationRevision(roomId: string, current: number | undefined): number {
    const table = this.of(roomId);
    table.equityRevision = Math.max(table.equityRevision, current ?? 0) + 1;
    return table.equityRevision;
  }

  nextShowdownPresentationHydrationRevision(roomId: string, current: number | undefined): number {
    const table = this.of(roomId);
    table.presentationRevision = Math.max(table.presentationRevision, current ?? 0) + 1;
    return table.presentationRevision;
  }
}

function toSnapshotMark(snapshot: RoomProtocolSnapshot): SnapshotMark {
  const { roomId, gameId, handId, stateVersion, seq } = snapshot;
  return { roomId, gameId, handId, stateVersion, snapshotSeq: seq };
}

export function isSameSnapshot(one: SnapshotMark, other: SnapshotMark): boolean {
  return isSameHand(one, other) && one.stateVersion === other.stateVersion && one.snapshotSeq === other.snapshotSeq;
}

function createTableProtocol(phase: TablePhase): TableProtocol {
  return {
    phase,
    cache: null,
    pendingCommit: null,
    stagedGameplayEvents: [],
    earlyTurn: null,
    hasFreshTurn: false,
    recovery: null,
    equityRevision: 0,
    presentationRevision: 0,
    lastServerJoinAt: null,
    retries: 0,
    isLeaving: false,
    askedSeat: 0,
  };
}
