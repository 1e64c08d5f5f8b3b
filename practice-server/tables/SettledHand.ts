import type { Action } from '../poker/bettingRound';
import type { Card } from '../poker/cards';
import type { Hand } from '../poker/hand';
import type { TableSettings } from './TableSettings';

/** A hand whose chips have found their owners, with the cards of everybody. */
export interface SettledHand {
  readonly id: string;
  readonly settings: TableSettings;
  readonly startedAt: number;
  readonly endedAt: number;
  readonly hand: Hand;
  /** By seat: everybody who was dealt in. */
  readonly players: ReadonlyMap<number, HandGuest>;
  /** What the players chose, in order. */
  readonly turns: readonly { readonly time: number; readonly action: Action }[];
  /** By seat: what everybody could see. */
  readonly shownCards: ReadonlyMap<number, readonly Card[]>;
}

export interface HandGuest {
  readonly userId: string;
  readonly username: string;
  readonly avatarUrl?: string;
  /** ISO 3166-1 alpha-2. */
  readonly countryCode?: string;
}
