import type { ActionType, Game } from '../poker/bettingRound';
import type { BlindSeats } from '../poker/positions';

/**
 * One hand as one of its players may remember it: cards that this player never saw are not in it. Twenty thousand of
 * them have to fit into memory, so what only the hand's own page tells stays apart, as text.
 */
export interface HandRecord extends HandSummary {
  /** A `HandStory` in JSON. */
  readonly story: string;
}

/** What lists show and sort by. Amounts are in cents, times are milliseconds since the epoch, cards stand as "AS 10H". */
export interface HandSummary {
  readonly id: string;
  readonly startedAt: number;
  readonly endedAt: number;
  readonly roomId: string;
  readonly roomName: string;
  readonly game: Game;
  /** What the table played for, if not dollars. */
  readonly currency?: string;
  readonly smallBlind: number;
  readonly bigBlind: number;
  readonly ante: number;
  readonly board: string;
  readonly pot: number;
  /** The player's own. */
  readonly seat: number;
  readonly cards: string;
  readonly before: number;
  readonly after: number;
  readonly winners: readonly RecordedWinner[];
}

export type RecordedWinner = readonly [seat: number, userId: string, username: string, won: number];

/** Enough to play the bets again. */
export interface HandStory {
  readonly button: number;
  readonly blindSeats: BlindSeats | null;
  /** In playing order. */
  readonly players: readonly RecordedPlayer[];
  readonly turns: readonly RecordedTurn[];
}

export type RecordedPlayer = readonly [
  seat: number,
  userId: string,
  username: string,
  before: number,
  after: number,
  /** What everybody saw of them. */
  shownCards: string,
  postsToEnter: 0 | 1,
  /** Of the house's pictures; empty for one of the player's own. */
  portraitId?: string,
  countryCode?: string,
];

/** `total`: of a bet or a raise, as in `Action`; else 0. `afterMs`: since the hand began. */
export type RecordedTurn = readonly [action: ActionType, total: number, afterMs: number];

export function splitCards(cards: string): string[] {
  return cards === '' ? [] : cards.split(' ');
}

const SEPARATOR = '\t';

/** The summary and the story stand side by side: a long list is read without looking at its stories. */
export function writeHand({ story, ...summary }: HandRecord): string {
  return `${JSON.stringify(summary)}${SEPARATOR}${story}`;
}

export function readHand(line: string): HandRecord {
  const end = line.indexOf(SEPARATOR);
  return Object.assign(JSON.parse(line.slice(0, end)) as HandSummary, { story: line.slice(end + 1) });
}
