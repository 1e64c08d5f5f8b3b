import type { AccountBook } from '../accounts/AccountBook';
import { isSameText } from '../accounts/secrets';
import type { Clock } from '../ground/clock';
import { GuessBrake } from '../ground/GuessBrake';
import type { Session } from '../links/Session';
import type { Table } from '../tables/Table';

/** Whoever signs in under this name gets the developer tools. */
export const DEVELOPER_NAME = 'engineer';
/** Named in the README. It serves only where nobody but the machine's owner can play. */
export const HOME_DEBUG_PASSWORD = 'glass table';

export interface DebugCardPorts {
  readonly book: AccountBook;
  readonly clock: Clock;
  /** Without one nobody gets to see other players' cards. */
  readonly password: string | undefined;
  findSession(userId: string): Session | undefined;
  listTables(): readonly Table[];
}

export type DebugCardRefusal = 'denied' | 'tooManyAttempts' | 'notConnected';

/** Shows the developer everybody's cards, for the password. The right belongs to one session and ends with it. */
export class DebugCardDesk {
  private readonly guesses: GuessBrake;

  constructor(private readonly ports: DebugCardPorts) {
    this.guesses = new GuessBrake(ports.clock);
  }

  describe(userId: string): { eligible: boolean; enabled: boolean } {
    return {
      eligible: this.isEligible(userId),
      enabled: this.ports.findSession(userId)?.seesAllCards ?? false,
    };
  }

  /** Null when the cards lie open. */
  enable(userId: string, typedPassword: string): DebugCardRefusal | null {
    const { findSession, password } = this.ports;
    if (!password || !this.isEligible(userId)) return 'denied';
    if (!this.guesses.allows(userId)) return 'tooManyAttempts';
    if (!isSameText(typedPassword, password)) return 'denied';
    this.guesses.forgive(userId);
    const session = findSession(userId);
    if (!session) return 'notConnected';
    this.change(session, true);
    return null;
  }

  disable(userId: string): void {
    const session = this.ports.findSession(userId);
    if (session) this.change(session, false);
  }

  private isEligible(userId: string): boolean {
    const { book, password } = this.ports;
    return Boolean(password) && book.get(userId).username.toLowerCase() === DEVELOPER_NAME;
  }

  /** The tables that the player has open show it at once. */
  private change(session: Session, seesAllCards: boolean): void {
    if (session.seesAllCards === seesAllCards) return;
    session.seesAllCards = seesAllCards;
    for (const { feed } of this.ports.listTables()) {
      if (feed.getViewer(session.userId) === session) feed.sendState(session, 'change');
    }
  }
}
