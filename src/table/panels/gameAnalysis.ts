import type { HandResult } from '../../protocol/gameplay';
import type { PlayerTurnRecord } from '../../protocol/room';
import { isRecord } from '../../protocol/values';

export interface HandRecord {
  readonly playerTurnHistory: readonly PlayerTurnRecord[];
  readonly winners: readonly HandResult[];
  readonly nonWinners: readonly HandResult[];
}

/** Stands above the record of a hand that is pasted somewhere else to be checked. */
export const ANALYSIS_PROMPT = [
  "This is the complete record of one finished game of no-limit Texas Hold'em. playerTurnHistory describes every",
  'turn in sequence, including the actions offered, the action selected, the pot, the community cards and each',
  "player's balance, bet and cards; winners contains the players who won, with their hands and amounts; nonWinners",
  'contains everybody else. Please check concisely, in five numbered points, whether the following respected the',
  'rules: 1. the game as a whole; 2. the actions of the players; 3. the actions offered at each turn; 4. the',
  'balances following every action; 5. the distribution of the winnings. Mention every turn that contradicts the',
  'rules, if there is any, and explain the contradiction. Do not judge how skilfully anybody played: this is only',
  'about what is correct.',
].join(' ');

const accountFields = new Set(['userId', 'dealerId', 'smallBlindId', 'bigBlindId']);

/** Without the ids of accounts, which are nobody else's business. */
export function omitAccountIds(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(omitAccountIds);
  if (!isRecord(value)) return value;
  const fields = Object.entries(value).filter(([name]) => !accountFields.has(name));
  return Object.fromEntries(fields.map(([name, field]) => [name, omitAccountIds(field)]));
}

export function describeHandForReading(hand: HandRecord): string {
  return JSON.stringify({ prompt: ANALYSIS_PROMPT, ...(omitAccountIds(listParts(hand)) as object) }, null, 2);
}

/** The parts travel as texts within the text: so the prompt stays the only thing in the record's own words. */
export function describeHandForCopying(hand: HandRecord): string {
  const toText = ([name, part]: [string, unknown]) => [name, JSON.stringify(omitAccountIds(part))] as const;
  const parts = Object.fromEntries(Object.entries(listParts(hand)).map(toText));
  return JSON.stringify({ prompt: ANALYSIS_PROMPT, ...parts });
}

function listParts({ playerTurnHistory, winners, nonWinners }: HandRecord): HandRecord {
  return { playerTurnHistory, winners, nonWinners };
}
