import { dollars, type Money } from '../ground/money';
import type { Game } from '../poker/bettingRound';

export type { Game };

/** What stays the same at a table. All amounts are cents. */
export interface TableSettings {
  readonly roomId: string;
  readonly name: string;
  readonly game: Game;
  readonly seats: number;
  readonly smallBlind: number;
  readonly bigBlind: number;
  readonly ante: number;
  readonly minBuyIn: number;
  readonly maxBuyIn: number;
  /** What its players see for the cents. */
  readonly money: Money;
  /** How many bots play here: they come and go between these numbers. */
  readonly bots: { readonly least: number; readonly most: number };
  /** Only the tables of a pool have one. There the server seats the players. */
  readonly pool?: PoolPlace;
  /** Only the tables of a tournament have one. There a chip stands in for a dollar, and no money is on the table. */
  readonly tournament?: TournamentPlace;
}

/** Which table of which tournament. */
export interface TournamentPlace {
  readonly gameId: string;
  readonly tournamentId: string;
  readonly name: string;
  readonly tableNumber: number;
}

/** Which table of which pool. All tables of a pool are alike. */
export interface PoolPlace {
  readonly poolId: string;
  readonly tableNumber: number;
}

type TableName = Pick<TableSettings, 'roomId' | 'name' | 'bots' | 'pool'> & Partial<Pick<TableSettings, 'money'>>;

/** Tables count in cents, and so in hundredths of a chip; chips themselves are never split. */
export const CHIP = 100;
export const MIN_PLAYERS = 2;

const HOLDEM_SEATS = 6;
const ALL_IN_OR_FOLD_SEATS = 3;
const ALL_IN_OR_FOLD_STACK_ANTES = 20;

/** No-limit hold'em, with stacks of 40 to 100 big blinds. */
export function holdemTable(table: TableName, smallBlind: number, bigBlind: number): TableSettings {
  return {
    ...table,
    money: table.money ?? dollars,
    game: 'texas',
    seats: HOLDEM_SEATS,
    smallBlind,
    bigBlind,
    ante: 0,
    minBuyIn: 40 * bigBlind,
    maxBuyIn: 100 * bigBlind,
  };
}

/** All-in-or-fold: everybody buys in for the same twenty antes. */
export function allInOrFoldTable(table: TableName, ante: number): TableSettings {
  const stack = ALL_IN_OR_FOLD_STACK_ANTES * ante;
  return {
    ...table,
    money: table.money ?? dollars,
    game: 'aof',
    seats: ALL_IN_OR_FOLD_SEATS,
    smallBlind: 0,
    bigBlind: 0,
    ante,
    minBuyIn: stack,
    maxBuyIn: stack,
  };
}
