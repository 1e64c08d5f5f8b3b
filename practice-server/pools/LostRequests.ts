import { GivenUpRequests } from '../accounts/GivenUpRequests';
import type { Clock } from '../ground/clock';
import type { Session } from '../links/Session';

/** A client sends a quick join that got lost again within this time, if it can. */
const REPEAT_MS = 60_000;

/**
 * Quick joins that clients ask about but that never arrived. A client buys no other seat before it is told that
 * nothing will come of such a request, so that is a promise: should it still arrive, it is too late.
 */
export class LostRequests {
  private readonly givenUp = new GivenUpRequests();
  /** Only who was told the terms of a pool on this very link can have sent the request here, and may repeat it. */
  private readonly repeaters = new WeakSet<Session>();
  /** Questions that wait for their answer. */
  private readonly asked = new WeakMap<Session, Set<string>>();

  constructor(
    private readonly clock: Clock,
    private readonly isKnown: (userId: string, requestId: string) => boolean,
  ) {}

  isGivenUp(userId: string, requestId: string): boolean {
    return this.givenUp.has(userId, requestId);
  }

  noteTerms(session: Session): void {
    this.repeaters.add(session);
  }

  /** The client looks for a record, and there is none. Of what else it may have been, the word below says nothing. */
  noteQuestion(session: Session, requestId: string): void {
    const { userId } = session;
    const asked = this.asked.get(session) ?? new Set();
    if (asked.has(requestId)) return;
    this.asked.set(session, asked.add(requestId));
    const answer = (): void => {
      asked.delete(requestId);
      if (session.userId === userId && !this.isKnown(userId, requestId)) this.giveUp(session, requestId);
    };
    this.clock.setTimeout(answer, this.repeaters.has(session) ? REPEAT_MS : 0);
  }

  /** Also a request that its client no longer wants can be told no other word than this one. */
  giveUp(session: Session, requestId: string, quickJoinGroupId?: string): void {
    this.givenUp.add(session.userId, requestId);
    const pool = quickJoinGroupId ? { quickJoinGroupId } : {};
    session.tell('room', 'quickJoinUpdate', { status: 'cancelled', requestId, ...pool, reason: 'notReceived' });
  }
}
