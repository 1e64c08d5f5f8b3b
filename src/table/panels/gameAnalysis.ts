import { t } from '../../i18n/textFiles';
import type { HandResult } from '../../protocol/gameplay';
import type { PlayerTurnRecord } from '../../protocol/room';
import { isRecord } from '../../protocol/values';

export interface HandRecord {
  readonly playerTurnHistory: readonly PlayerTurnRecord[];
  readonly winners: readonly HandResult[];
  readonly nonWinners: readonly HandResult[];
}

/** Stands above the record of a hand that is pasted somewhere else to be checked. */
const REQUEST = 'GameRoom:analysis.request';

const accountFields = new Set(['userId', 'dealerId', 'smallBlindId', 'bigBlindId']);

/** Without the ids of accounts, which are nobody else's business. */
function omitAccountIds(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(omitAccountIds);
  if (!isRecord(value)) return value;
  const fields = Object.entries(value).filter(([name]) => !accountFields.has(name));
  return Object.fromEntries(fields.map(([name, field]) => [name, omitAccountIds(field)]));
}

export function describeHandForReading(hand: HandRecord): string {
  return JSON.stringify({ prompt: t(REQUEST), ...(omitAccountIds(listParts(hand)) as object) }, null, 2);
}

/** The parts travel as texts within the text: so the prompt stays the only thing in the record's own words. */
export function describeHandForCopying(hand: HandRecord): string {
  const toText = ([name, part]: [string, unknown]) => [name, JSON.stringify(omitAccountIds(part))] as const;
  const parts = Object.fromEntries(Object.entries(listParts(hand)).map(toText));
  return JSON.stringify({ prompt: t(REQUEST), ...parts });
}

function listParts({ playerTurnHistory, winners, nonWinners }: HandRecord): HandRecord {
  return { playerTurnHistory, winners, nonWinners };
}
