import type { BotPerson, Person } from './people';

/** Somebody at a seat. During a hand `stack` stays what it was before: the chips in play belong to the hand. */
export interface SeatedPlayer extends Person {
  avatarUrl: string;
  readonly seat: number;
  /** Null for people. */
  readonly bot: BotPerson | null;
  /** The funded stay behind the seat; null for bots, who bring their own chips. */
  readonly stayId: string | null;
  /** Cents. */
  stack: number;
  isDisconnected: boolean;
  isSitOut: boolean;
  /** Has lost everything and been asked for new chips. */
  isAskedForChips: boolean;
  /** Bought while others play a hand: the chips come with the next one. */
  chipsToCome: ChipsToCome | null;
  /** When the seat is given up if the player goes on sitting out; milliseconds since the epoch. */
  seatExpiresAt: number | null;
  /** Comes in with the next big blind only. */
  waitsForBigBlind: boolean;
  /** Pays a big blind to come in at once. */
  postsToEnter: boolean;
  /** Turns in a row that ran out. */
  missedTurns: number;
  /** Leaves as soon as the hand allows it: only the seat, or the whole table. */
  leaving: SeatExit | null;
  /** By which the client knows its request to leave again. */
  leaveIntentId?: string;
  topUp: 'nextHand' | 'always' | null;
  sitsOutNextHand: boolean;
  sitsOutNextBigBlind: boolean;
}

export type SeatExit = 'stand' | 'leaveRoom';

interface ChipsToCome {
  readonly operationId: string;
  /** Cents. */
  readonly amount: number;
}

export interface SeatEntry {
  seat: number;
  stack: number;
  bot?: BotPerson;
  stayId?: string;
  waitsForBigBlind?: boolean;
  postsToEnter?: boolean;
  isDisconnected?: boolean;
}

export function createSeatedPlayer(person: Person, entry: SeatEntry): SeatedPlayer {
  const { userId, username, avatarUrl, countryCode } = person;
  return {
    userId,
    username,
    avatarUrl,
    ...(countryCode && { countryCode }),
    seat: entry.seat,
    bot: entry.bot ?? null,
    stayId: entry.stayId ?? null,
    stack: entry.stack,
    isDisconnected: entry.isDisconnected ?? false,
    isSitOut: false,
    isAskedForChips: false,
    chipsToCome: null,
    seatExpiresAt: null,
    waitsForBigBlind: entry.waitsForBigBlind ?? false,
    postsToEnter: entry.postsToEnter ?? false,
    missedTurns: 0,
    leaving: null,
    topUp: null,
    sitsOutNextHand: false,
    sitsOutNextBigBlind: false,
  };
}
