import type { TournamentAccessFlags } from '../../../protocol/tournament';

/** What the server remembers of a player's hands and tournaments. Whatever it doesn't say is null. */

/** ISO 8601, or milliseconds since the epoch. */
export type HistoryTime = string | number | null;

/** Where the next page begins. Only the server knows how to read it. */
export type HistoryCursor = string | number | null;

export interface HandBlinds {
  small: number | null;
  big: number | null;
  ante: number | null;
}

/** The viewer's own seat in a hand. */
export interface OwnHand {
  userId: string | null;
  username: string | null;
  seatIndex: number | null;
  holeCards: string[];
  balanceBefore: number | null;
  balanceAfter: number | null;
  netAmount: number | null;
}

export interface HandWinner {
  userId: string | null;
  username: string | null;
  amount: number | null;
  handRankName: string | null;
}

interface CashHand {
  gameId: string | null;
  roomName: string | null;
  gameType: string | null;
  tableType: string | null;
  startedAt: HistoryTime;
  finishedAt: HistoryTime;
  blinds: HandBlinds;
  communityCards: string[];
  pot: number | null;
  currency: string | null;
  user: OwnHand;
  winners: HandWinner[];
}

export interface CashHandHistoryItem extends CashHand {
  roomId: string | null;
}

export interface CashHandPlayer {
  userId: string | null;
  username: string | null;
  initialBalance: number | null;
  finalBalance: number | null;
  holeCards: string[];
}

export interface ShownHand {
  userId: string | null;
  username: string | null;
  cards: string[];
  handRankName: string | null;
}

/** One action of a player, or one step of the settlement. */
export interface HandAction {
  time: HistoryTime;
  roundName: string | null;
  playerId: string | null;
  username: string | null;
  action: string | null;
  amount: number | null;
}

export interface CashHandDetailsRecord extends CashHand {
  players: CashHandPlayer[];
  showdownCards: ShownHand[];
  turnHistory: HandAction[];
}

export interface TournamentResult {
  userId: string | null;
  username: string | null;
  position: number | null;
  prize: number | null;
  eliminatedAt: HistoryTime;
  rebuyCount: number | null;
  addonCount: number | null;
}

export interface TournamentHistoryItem extends TournamentAccessFlags {
  tournamentGameId: string | null;
  name: string | null;
  gameType: string | null;
  status: string | null;
  startTime: HistoryTime;
  endTime: HistoryTime;
  buyIn: number | null;
  entryFee: number | null;
  // Taken out while the tournament is locked to the player:
  tournamentTemplateId?: string | null;
  prizePool?: number | null;
  totalPlayers?: number | null;
  totalHandCount?: number | null;
  user?: TournamentResult;
}

export interface HistoryPage<Item> {
  items: Item[];
  nextCursor: HistoryCursor;
}

export type CashHandHistoryPage = HistoryPage<CashHandHistoryItem>;
export type TournamentHistoryPage = HistoryPage<TournamentHistoryItem>;

export interface TournamentLeaderboardEntry {
  position: number | null;
  userId: string | null;
  username: string | null;
  prize: number | null;
}

export interface CashCurrencyOption {
  currency: string;
  currencyType: string;
  baseCurrency: string | null;
}
