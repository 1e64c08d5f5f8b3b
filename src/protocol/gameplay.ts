/** What happens in a hand, as the server streams it beside the table's snapshots. */

/** How many ranks tell two hands of a category apart. The best category comes first. */
export const ranksOfCategory = {
  'straight-flush': 1,
  'four-of-a-kind': 2,
  'full-house': 2,
  flush: 5,
  straight: 1,
  'three-of-a-kind': 3,
  'two-pair': 3,
  'one-pair': 4,
  'high-card': 5,
};
/**
 * Taken from the table, so a category added there joins this union without a second list to keep
 * in step.
 */
export type HandCategory = keyof typeof ranksOfCategory;
/**
 * Object.keys keeps the order in which text keys were written, so the index is the strength:
 * straight-flush is 0, high-card is 8. Reordering the table would change any comparison by index.
 */
export const handCategories = Object.keys(ranksOfCategory) as readonly HandCategory[];

/** Ranks from 2 to 14, all different, as many as the category needs. */
export interface HandTieBreak {
  category: HandCategory;
  /**
   * The type can't hold the length: ranksOfCategory asks for 2 in a full house, such as 13 and 4
   * for kings and fours, and for 5 in a flush.
   */
  ranks: number[];
}

export interface ShowdownHandEvidence {
  bestFiveCards?: string[];
  tieBreak?: HandTieBreak;
}

export interface PotShare {
  amount: number;
  potIndex?: number;
  isExcessReturn?: boolean;
}

/** A winner, or a loser who was dealt in, as the server settles a hand. */
export interface HandResult extends ShowdownHandEvidence {
  userId: string;
  username?: string;
  cards?: string[];
  winAmount?: number;
  wonAmount?: number;
  balanceAfterSettlement?: number;
  /** Of all players together. */
  pot?: number;
  mainPotAmount?: number;
  sidePotAmounts?: PotShare[];
  handCategory?: string;
  handName?: string;
  handValue?: number;
  winningCards?: string[];
  /**
   * Some names occur both here and on the result itself, all of them optional, so neither place
   * can be relied on alone.
   */
  handRank?: { value?: number; handName?: string; handRank?: string; winningCards?: string[] };
  hasFolded?: boolean;
}

export interface ReturnedChips {
  userId: string;
  amount: number;
}

/**
 * The order is that of dealing, and the const assertion keeps the four literals for EquityStreet,
 * which would otherwise widen to string.
 */
export const equityStreets = ['preFlop', 'flop', 'turn', 'river'] as const;
export type EquityStreet = (typeof equityStreets)[number];
export type EquityMethod = 'exactEnumeration' | 'deterministicMonteCarlo';

export interface PlayerEquity {
  playerId: string;
  winPercentage: number;
  tiePercentage: number;
  equityPercentage: number;
}

export interface PotEquity {
  potId: string;
  kind: 'main' | 'side';
  amount: number;
  eligiblePlayerIds: string[];
  playerEquities: PlayerEquity[];
}

/**
 * The identity is optional here and required in AllInEquityUpdatedEvent, so an update on its own
 * has to be completed before it can stand among the events.
 */
export interface AllInEquityUpdate {
  kind?: 'allInEquityUpdated';
  eventId?: string;
  roomId?: string;
  gameId?: string;
  handId?: string;
  gameRecordId?: string;
  serverTime?: string;
  sequence?: number;
  street: EquityStreet;
  communityCardsCount: number;
  cardsToCome: number;
  method: EquityMethod;
  sampleCount: number;
  totalPossibleRunouts: number;
  isApproximate: boolean;
  pots: PotEquity[];
}

export const gameplayEventKinds = [
  'handStarted',
  'playerAction',
  'turnStarted',
  'streetDealt',
  'showdownStarted',
  'showdownCardsRevealed',
  'allInEquityUpdated',
  'winnerDeclared',
  'handEnded',
  'timerWarning',
] as const;
/**
 * A kind also needs an interface in GameplayEvent; with the name in the list alone,
 * GameplayEventOf gives never for it.
 */
export type GameplayEventKind = (typeof gameplayEventKinds)[number];

export interface GameplayEventIdentity {
  eventId: string;
  roomId: string;
  gameId: string;
  handId: string;
  /** Rises by one with every event of the table, on over its hands. */
  sequence: number;
  /** Empty only for an equity update that came without one. */
  serverTime: string;
}

export type PlayerActionType = 'fold' | 'check' | 'call' | 'bet' | 'raise' | 'all-in' | 'ante';
export type DealtStreet = 'flop' | 'turn' | 'river';

export interface HandStartedEvent extends GameplayEventIdentity {
  kind: 'handStarted';
}
export interface TurnStartedEvent extends GameplayEventIdentity {
  kind: 'turnStarted';
  actorUserId?: string;
}
export interface TimerWarningEvent extends GameplayEventIdentity {
  kind: 'timerWarning';
  actorUserId?: string;
}
export interface ShowdownStartedEvent extends GameplayEventIdentity {
  kind: 'showdownStarted';
}
export interface HandEndedEvent extends GameplayEventIdentity {
  kind: 'handEnded';
}

export interface PlayerActionEvent extends GameplayEventIdentity {
  kind: 'playerAction';
  actorUserId: string;
  /**
   * The intersection with an empty object type keeps the known actions as suggestions while any
   * text is accepted, so code that branches on it needs a case for unknown ones.
   */
  action: PlayerActionType | (string & {});
  amount?: number;
}

export interface StreetDealtEvent extends GameplayEventIdentity {
  kind: 'streetDealt';
  street: DealtStreet;
  cards: string[];
  cardsCount: number;
  communityCardsCount: number;
}

export interface ShowdownCardsRevealedEvent extends GameplayEventIdentity {
  kind: 'showdownCardsRevealed';
  players: { userId: string; cards: string[] }[];
}

export interface WinnerDeclaredEvent extends GameplayEventIdentity {
  kind: 'winnerDeclared';
  /** The last one that was dealt. */
  street?: EquityStreet;
  winnerIds?: string[];
  winners: HandResult[];
  nonWinners?: HandResult[];
  returns?: ReturnedChips[];
  foldWin?: boolean;
  byDefault?: boolean;
}

/**
 * The optional identity and kind are dropped before the required ones come in; gameRecordId is no
 * part of the identity and therefore stays optional.
 */
export interface AllInEquityUpdatedEvent
  extends GameplayEventIdentity, Omit<AllInEquityUpdate, keyof GameplayEventIdentity | 'kind'> {
  kind: 'allInEquityUpdated';
}

export type GameplayEvent =
  | HandStartedEvent
  | PlayerActionEvent
  | TurnStartedEvent
  | StreetDealtEvent
  | ShowdownStartedEvent
  | ShowdownCardsRevealedEvent
  | AllInEquityUpdatedEvent
  | WinnerDeclaredEvent
  | HandEndedEvent
  | TimerWarningEvent;

/**
 * Picks the member by its kind: with 'streetDealt' it gives StreetDealtEvent, whose street and
 * cards can then be read without narrowing.
 */
export type GameplayEventOf<K extends GameplayEventKind> = Extract<GameplayEvent, { kind: K }>;
