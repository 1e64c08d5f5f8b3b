import type { ServerEvent, ServerMessages } from '../../src/protocol/messages';
import type { LoginSession } from '../../src/protocol/user';
import { toIsoTime } from '../ground/clock';
import type { Viewer } from '../tables/TableFeed';
import { describeDevice } from './describeDevice';
import type { Link } from './Link';

/** Who is behind a link: nobody yet, somebody whose sign-in is under way, or a player. */
export type SessionPhase = 'open' | 'signingIn' | 'signedIn' | 'closed';

export interface SessionOwner {
  readonly userId: string;
  readonly username: string;
  readonly sessionToken: string;
}

/** One link and the player behind it. */
export class Session implements Viewer {
  phase: SessionPhase = 'open';
  /** A refused client may have sent more behind its sign-in, for which it need not be refused again. */
  wasRefused = false;
  /** Frames that came behind a sign-in, and wait for it. */
  heldBack: string[] = [];
  lastActivityAt: number;
  seesAllCards = false;

  private owner: SessionOwner | null = null;
  private readonly connectedAt: number;

  constructor(
    readonly id: string,
    readonly link: Link,
    now: number,
  ) {
    this.connectedAt = now;
    this.lastActivityAt = now;
  }

  get userId(): string {
    return this.owner?.userId ?? '';
  }

  get player(): SessionOwner {
    if (!this.owner) throw new Error('Nobody is signed in here');
    return this.owner;
  }

  /** `answers`: the id of the request that it answers, where the message itself doesn't name it. */
  tell<T extends keyof ServerMessages, E extends ServerEvent<T>>(
    type: T,
    event: E,
    data: ServerMessages[T][E],
    answers?: string,
  ): void {
    if (this.phase !== 'closed') this.link.send(JSON.stringify({ type, event, data }), answers);
  }

  /** For what has no answer of its own. `messageKey`: the client's own text for it. */
  complain(message: string, messageKey?: string): void {
    this.tell('app', 'serverMessage', { message, messageKey, type: 'SYSTEM_ERROR', scope: 'app' });
  }

  signIn(owner: SessionOwner): void {
    this.owner = owner;
    this.phase = 'signedIn';
  }

  signOut(): void {
    this.owner = null;
    this.phase = 'open';
    this.seesAllCards = false;
  }

  close(): void {
    this.phase = 'closed';
    this.heldBack = [];
    this.link.close();
  }

  describe(): LoginSession {
    const { ipAddress, userAgent } = this.link;
    const deviceLabel = describeDevice(userAgent);
    return {
      clientId: this.id,
      ...(this.owner && { userId: this.owner.userId, username: this.owner.username }),
      ipAddress,
      userAgent,
      ...(deviceLabel && { deviceLabel }),
      connectedAt: toIsoTime(this.connectedAt),
      lastActivityAt: toIsoTime(this.lastActivityAt),
    };
  }
}
