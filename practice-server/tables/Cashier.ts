/** Keeps the money of the people at the tables. Whatever it has done is safe from a crash. */
export interface Cashier {
  /** After a hand: what each stay is worth now, all in one step. */
  keepStacks(stacks: ReadonlyMap<string, number>): void;
  /** Moves up to this many cents from the player's wallet to the stack, and answers how many. */
  topUp(stayId: string, cents: number): number;
  /** Ends the stay and pays what is left into the player's wallet. */
  cashOut(stayId: string, cents: number): void;
  /** What the wallet behind a stay holds. */
  getFunds(stayId: string): number;
}
