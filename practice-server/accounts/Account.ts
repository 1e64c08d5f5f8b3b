import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import type { PokerUserSettings } from '../../src/protocol/user';
import type { StoredSecret } from './secrets';

/** Everything about one player that outlives a restart. Accounts are replaced, never changed in place. */
export interface Account {
  readonly id: string;
  readonly username: string;
  readonly password: StoredSecret;
  readonly avatarUrl: string;
  readonly profile?: Profile;
  readonly settings: PokerUserSettings;
  /** Cents. */
  readonly wallet: number;
  /** The open seats. */
  readonly stays: readonly CashStay[];
  readonly openBets: readonly OpenBet[];
  /** In tournaments that aren't decided yet. */
  readonly entries: readonly TournamentEntry[];
  readonly tickets: readonly Ticket[];
  /** Of every buy-in and top-up that was asked for, the newest last. */
  readonly records: readonly CashRecoveryRecord[];
  readonly sessions: readonly StoredSession[];
  /** The last one. */
  readonly wheelSpin?: WheelSpin;
}

/** What players like to say of themselves. */
export interface Profile {
  readonly firstName: string;
  readonly lastName: string;
  /** ISO 3166-1 alpha-2, or empty. */
  readonly countryCode: string;
}

export interface WheelSpin {
  /** Milliseconds since the epoch. */
  readonly at: number;
  /** Cents, until they are paid. */
  readonly owed: number;
}

/** One funded stay at one table, from the buy-in until the chips are back in the wallet. */
export interface CashStay {
  readonly id: string;
  readonly roomId: string;
  readonly seat: number;
  /** Cents: as it was after the last hand that came to its end. */
  readonly stack: number;
  /** The player goes as soon as the hand allows it. */
  readonly isLeaving?: true;
}

/**
 * Chips in the pot of a hand that their player has left before it was decided. They belong to its winners then, and
 * to the player again should the hand come to nothing.
 */
export interface OpenBet {
  readonly stayId: string;
  readonly roomId: string;
  /** Cents. */
  readonly amount: number;
}

/** What a player has put into one tournament. It is theirs again should the tournament come to nothing. */
export interface TournamentEntry {
  readonly gameId: string;
  /** Cents: buy-in, fee, rebuys and add-ons. */
  readonly paid: number;
  /** With which the player got in. */
  readonly ticket: Ticket | null;
  /** Milliseconds since the epoch. */
  readonly registeredAt: number;
}

/** For a tournament. One that is used up is gone. */
export interface Ticket {
  readonly id: string;
  readonly name: string;
  /** Lets in to every tournament of this template. */
  readonly templateId: string;
  readonly tournamentName: string;
  readonly createdAt: number;
  readonly expiresAt: number;
}

/** The token itself is known to its owner only. */
export interface StoredSession {
  readonly tokenHash: string;
  /** Milliseconds since the epoch. */
  readonly createdAt: number;
}
