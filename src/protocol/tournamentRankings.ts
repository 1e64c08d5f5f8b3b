import type { TournamentAccessFlags } from './tournament';

/** One tournament of the rankings lobby. Money is in dollars; whoever lacks the password gets the first half only. */
export interface TournamentRankingsRecord extends TournamentAccessFlags {
  gameId: string;
  /** Other names that a server may give the tournament. */
  tournamentGameId?: string;
  tournamentId?: string;
  templateId?: string;
  type?: string;
  tournamentName: string;
  /** In either case. */
  status: string;
  isFinal: boolean;
  startTime: string;
  lateRegistrationStartDate?: string | null;
  lateRegistrationEndDate?: string | null;
  playersRegistered: number;
  maxPlayers: number;
  buyIn: number;
  prizePool: number;
  guaranteedPrizePool?: number;
  updatedAt?: string;
  rankings: TournamentRankingsRow[];
  tableStructureHistory: StructureHistory | null;

  handCount?: number;
  collectedFromRegistrations?: number;
  collectedFromRebuys?: number;
  collectedFromAddons?: number;
  rebuyCount?: number;
  addonCount?: number;
  startingChips?: number;
  rebuyChips?: number;
  addonChips?: number;
  initialTotalChipBalance?: number;
  currentTotalChipBalance?: number;
}

export interface TournamentRankingsRow {
  userId: string;
  username: string;
  balance: number;
  /** Where the player finished. */
  position?: number;
  /** Where the player stands now. */
  rank?: number;
  registrationTime: string | null;
  /** Null while the player is in. */
  eliminationTime: string | null;
  chipsBeforeElimination: number | null;
}

/** How the tables of a tournament came and went. */
export interface StructureHistory {
  readonly version: number;
  readonly totalPlayers: number;
  readonly totalTables: number;
  readonly events: readonly StructureEvent[];
}

interface EventHead {
  /** From 1, without a gap. */
  readonly seq: number;
  readonly timestamp: string;
  readonly playersRemaining: number;
  readonly tablesActive: number;
}

export type StructureEvent = EventHead & StructureNews;

export interface NamedPlayer {
  readonly playerId: string;
  readonly username: string;
}

export type StructureNews =
  | { readonly type: 'tournament_start'; readonly tables: readonly StartingTable[] }
  | ({
      readonly type: 'player_move';
      readonly fromTableNumber: number;
      readonly toTableNumber: number;
      readonly toSeatNumber: number;
      readonly chips: number;
      readonly reason: string;
      /** Moves that were made together. */
      readonly batchId?: string;
    } & NamedPlayer)
  | ({
      readonly type: 'player_elimination';
      readonly position: number;
      readonly tableNumber: number;
      readonly chipsLost: number;
      readonly eliminatedBy: readonly NamedPlayer[];
    } & NamedPlayer)
  | { readonly type: 'table_break'; readonly tableNumber: number; readonly playersMoved: number }
  | { readonly type: 'table_created'; readonly tableNumber: number; readonly reason: string }
  | { readonly type: 'table_merge'; readonly sourceTableNumber: number; readonly destinationTableNumber: number }
  | {
      readonly type: 'final_table_formed';
      readonly tableNumber: number;
      readonly players: readonly (NamedPlayer & { readonly chips: number })[];
    }
  | {
      readonly type: 'tournament_end';
      readonly winnerId: string;
      readonly winnerUsername: string;
      readonly winnerPrize: number;
      readonly totalHands: number;
      readonly durationMinutes: number;
    };

export interface StartingTable {
  readonly tableId: string;
  readonly tableNumber: number;
  readonly players: readonly (NamedPlayer & { readonly seatNumber: number; readonly chips: number })[];
}
