/** Keeps the money of the people at the tables. Whatever it has done is safe from a crash. */
export interface Cashier {
  /** After a hand: what each stay in it is worth now, all in one step. Bets left behind have found their winners. */
  keepStacks(stacks: ReadonlyMap<string, number>): void;
  /** No hand is under way at this table: bets that were left behind there go back to their players. */
  returnOpenBets(roomId: string): void;
  /** Moves up to this many cents from the player's wallet to the stack, and answers how many. */
  topUp(stayId: string, cents: number): number;
  /**
   * A player has bought chips that come with the next hand. Pays them now, or refuses them if they are more than this or
   * than the wallet holds, and answers how many cents have come.
   */
  settleReload(stayId: string, most: number): number;
  /** The player wants to leave and has to wait for the hand. Should it come to nothing, the wish still stands. */
  noteLeaving(stayId: string): void;
  /** Ends the stay and pays it into the player's wallet, but for what the player has bet in a hand under way. */
  cashOut(stayId: string, openBet: number): void;
  /** What the wallet behind a stay holds. */
  getFunds(stayId: string): number;
}
