import { isRecord, type JsonRecord } from '../../../src/protocol/values';
import type { Dialect, Message } from './Dialect';

const BASE = 36;
/** So that no two of them are the same number. */
const SHORT_NAME = /^[a-z][a-z\d]{0,9}$/;

/** The account's money is settled by messages whose ids are texts everywhere. */
const inTexts = /^(cashRecovery|quickJoin|balanceUpdate)/;

/** Tables and tournaments have numbers, half of which are written as texts. Nobody is known by the other spelling. */
export const numberedIds: Dialect = {
  say: (messages) => messages.map((message) => ({ ...message, data: countIn(message.data, message) as JsonRecord })),
  hear: (message) => {
    const names = Object.entries(message.data).map(([name, value]) => {
      const isNumber = (name === 'roomId' || name === 'gameId') && value === spell(Number(value));
      return [name, isNumber ? Number(value).toString(BASE) : value];
    });
    return { ...message, data: Object.fromEntries(names) };
  },
};

function countIn(value: unknown, message: Message): unknown {
  if (Array.isArray(value)) return value.map((entry) => countIn(entry, message));
  if (!isRecord(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, entry]) => [
      name,
      isName(name, message) && typeof entry === 'string' ? toNumber(entry, message) : countIn(entry, message),
    ]),
  );
}

/** At a table `gameId` is the hand's. */
function isName(name: string, { type }: Message): boolean {
  return (
    ['roomId', 'tournamentGameId', 'tournamentId', 'tournamentTemplateId'].includes(name) ||
    (name === 'gameId' && type !== 'room')
  );
}

function toNumber(id: string, { event }: Message): number | string {
  if (!SHORT_NAME.test(id)) return id;
  const number = Number.parseInt(id, BASE);
  return inTexts.test(event) ? String(number) : spell(number);
}

function spell(number: number): number | string {
  return number % 2 === 0 ? number : String(number);
}
