import type { Game } from '../poker/bettingRound';

/** What is announced about a tournament, and never changes. Money is in cents, chips are whole, times in milliseconds. */
export interface TournamentTerms {
  /** Names this one evening; registrations survive a restart of the server by it. */
  readonly gameId: string;
  readonly tournamentId: string;
  /** What all tournaments of this kind have in common; tickets name it. */
  readonly templateId: string;
  readonly name: string;
  readonly imageName: string | null;
  readonly game: Game;
  readonly registrationOpensAt: number;
  readonly startsAt: number;
  /** For how long after the start players still get in. */
  readonly lateRegistrationMs: number;
  readonly entryMode: EntryMode;
  readonly buyIn: number;
  readonly entryFee: number;
  /** The least that the prizes add up to; 0 without a guarantee. */
  readonly guarantee: number;
  readonly minPlayers: number;
  readonly maxPlayers: number;
  readonly seatsPerTable: number;
  readonly startingChips: number;
  readonly levels: readonly BlindLevel[];
  readonly breaks: BreakTerms | null;
  readonly rebuy: RebuyTerms | null;
  readonly addOn: AddOnTerms | null;
  readonly payouts: readonly PayoutBand[];
  /** The first places of a satellite win tickets, and money only for what is left of the pool. */
  readonly ticketPrizes: TicketPrizes | null;
  readonly isEvent: boolean;
  readonly password: string | null;
}

export type EntryMode = 'cash_only' | 'ticket_only' | 'cash_or_ticket';

export interface BlindLevel {
  readonly smallBlind: number;
  readonly bigBlind: number;
  readonly ante: number;
  readonly durationMs: number;
}

export interface BreakTerms {
  /** A break comes whenever so many levels are over. */
  readonly everyLevels: number;
  readonly durationMs: number;
}

/** Who has lost everything may buy new chips, up to the end of this level. */
export interface RebuyTerms {
  readonly price: number;
  readonly chips: number;
  readonly mostPerPlayer: number;
  readonly lastLevel: number;
  readonly offerMs: number;
}

/** Everybody may buy more chips in a break of its own, after this level. */
export interface AddOnTerms {
  readonly price: number;
  readonly chips: number;
  readonly mostPerPlayer: number;
  readonly afterLevel: number;
  readonly durationMs: number;
}

/** For so many entrants: the share of each paid place, the first one first. Adds up to 100. */
export interface PayoutBand {
  readonly minPlayers: number;
  readonly maxPlayers: number;
  readonly percentages: readonly number[];
}

export interface TicketPrizes {
  readonly places: number;
  readonly ticket: TicketTerms;
}

/** A ticket lets its owner into any tournament of one template. */
export interface TicketTerms {
  readonly name: string;
  readonly templateId: string;
  readonly tournamentName: string;
  /** Cents: what it would cost to get in with money. */
  readonly value: number;
  readonly validMs: number;
}
