import type { JoinableLobbyKind, LobbyKind } from '../../protocol/lobby';

const lobbyKinds: readonly unknown[] = [
  'normal',
  'tournament',
  'tournament_rooms',
  'tournament_rankings',
] satisfies LobbyKind[];

export function isLobbyKind(value: unknown): value is LobbyKind {
  return lobbyKinds.includes(value);
}

export const JOIN_REJECTED = 'join_rejected';

/**
 * Which lobby the client wants, which join it has sent, and which lobby it is in. The server keeps it in one at
 * a time. The answers say what is to be sent next.
 */
export class LobbySubscription {
  active: JoinableLobbyKind | null = null;
  pending: JoinableLobbyKind | null = null;
  desired: JoinableLobbyKind | null = null;

  /** The active lobby's list of rooms has arrived. */
  private snapshotComplete = false;
  /** The server has accepted the pending join; its rooms are still to come. */
  private pendingAcknowledged = false;
  /** The pending lobby's rooms have come before the answer to its join. */
  private hasEarlyRooms = false;
  /** Not asked for again until somebody requests it anew. */
  private rejectedDesired: JoinableLobbyKind | null = null;
  private membershipBeforeSwitch: { type: JoinableLobbyKind; snapshotComplete: boolean } | null = null;

  reset(): void {
    this.active = null;
    this.pending = null;
    this.desired = null;
    this.snapshotComplete = false;
    this.pendingAcknowledged = false;
    this.hasEarlyRooms = false;
    this.rejectedDesired = null;
    this.membershipBeforeSwitch = null;
  }

  /** True when a join must be sent. */
  request(kind: JoinableLobbyKind): boolean {
    this.desired = kind;
    this.rejectedDesired = null;
    return this.beginDesired();
  }

  /** The kind to join now, if any. */
  next(): JoinableLobbyKind | null {
    return this.beginDesired() ? this.desired : null;
  }

  ready(kind: LobbyKind): boolean {
    return this.active === kind && this.desired === kind && this.pending === null && this.snapshotComplete;
  }

  /** The server has taken the client into a lobby. False when nobody asked for it. */
  joined(kind: LobbyKind, hasRooms = true): boolean {
    if (kind !== this.pending) return false;
    this.membershipBeforeSwitch = null;
    this.active = this.pending;
    this.pendingAcknowledged = true;
    this.snapshotComplete = kind !== 'normal' || hasRooms || this.hasEarlyRooms;
    if (this.snapshotComplete) this.pending = null;
    return true;
  }

  /** A list of rooms has arrived. */
  snapshot(kind: LobbyKind): boolean {
    const isUnanswered = this.pending !== null && !this.pendingAcknowledged;
    if (isUnanswered && kind === this.pending) this.hasEarlyRooms = true;
    if (isUnanswered || kind !== this.active) return false;
    this.snapshotComplete = true;
    if (kind === this.pending) this.pending = null;
    return true;
  }

  rejected(kind: LobbyKind, reason: unknown): boolean {
    const staysMember = kind === this.active && reason === JOIN_REJECTED;
    if (kind !== this.pending) return this.pending === null && staysMember;

    this.rejectedDesired = this.pending;
    this.pending = null;
    this.pendingAcknowledged = false;
    this.membershipBeforeSwitch = null;
    if (!staysMember) this.forgetActive();
    return true;
  }

  /** The server does not offer this lobby, and has left the client where it was. */
  unavailable(kind: LobbyKind): boolean {
    if (kind !== this.pending || this.pendingAcknowledged) return false;
    this.rejectedDesired = this.pending;
    this.pending = null;
    if (this.membershipBeforeSwitch) {
      this.active = this.membershipBeforeSwitch.type;
      this.snapshotComplete = this.membershipBeforeSwitch.snapshotComplete;
    }
    this.membershipBeforeSwitch = null;
    return true;
  }

  /** The pending join has had its time. The server may have taken the client in all the same. */
  giveUp(): boolean {
    if (this.pending === null) return false;
    this.active = this.pending;
    this.pending = null;
    return true;
  }

  /** True when a leave must be sent. */
  leave(kind: LobbyKind): boolean {
    if (kind === this.desired) this.desired = null;
    if (this.pending !== null || kind !== this.active) return false;
    this.forgetActive();
    return true;
  }

  private beginDesired(): boolean {
    const kind = this.desired;
    if (kind === null || this.pending !== null || kind === this.rejectedDesired) return false;
    if (kind === this.active && this.snapshotComplete) return false;

    this.pending = kind;
    this.pendingAcknowledged = false;
    this.hasEarlyRooms = false;
    this.membershipBeforeSwitch =
      this.active !== null && this.active !== kind
        ? { type: this.active, snapshotComplete: this.snapshotComplete }
        : null;
    if (this.active !== kind) this.forgetActive();
    return true;
  }

  private forgetActive(): void {
    this.active = null;
    this.snapshotComplete = false;
  }
}
