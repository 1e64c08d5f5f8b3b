import type { Game } from '../poker/bettingRound';

/** One tournament as one of its players remembers it. Money is in cents, times are milliseconds since the epoch. */
export interface TournamentRecord {
  /** The tournament's `gameId`. */
  readonly id: string;
  readonly templateId: string;
  readonly name: string;
  readonly game: Game;
  readonly status: 'RUNNING' | 'COMPLETED' | 'CANCELLED';
  readonly startedAt: number;
  readonly endedAt: number | null;
  readonly buyIn: number;
  readonly entryFee: number;
  readonly guarantee: number;
  readonly prizePool: number;
  readonly players: number;
  readonly maxPlayers: number;
  readonly hands: number;
  readonly lateRegistrationMs: number;
  readonly isSatellite: boolean;
  readonly hasRebuys: boolean;
  readonly hasAddOns: boolean;
  readonly isProtected: boolean;
  /** Null for who may not see it. */
  readonly result: OwnResult | null;
  /** The first place first; empty until all is decided. */
  readonly places: readonly RecordedPlace[];
}

export interface OwnResult {
  /** Null as long as the player is in, and when the tournament was cancelled. */
  readonly position: number | null;
  readonly prize: number;
  readonly eliminatedAt: number | null;
  readonly rebuys: number;
  readonly addOns: number;
}

export type RecordedPlace = readonly [userId: string, username: string, prize: number];
