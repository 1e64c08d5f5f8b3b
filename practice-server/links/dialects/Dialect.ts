import { isRecord, toList, type JsonRecord } from '../../../src/protocol/values';
import type { Clock } from '../../ground/clock';

/** One message, of the server or of a client. */
export interface Message {
  readonly type: string;
  readonly event: string;
  readonly data: JsonRecord;
  /** The id of the request that it answers, where it doesn't name it. */
  readonly answers?: string;
}

export interface Moment {
  /** Over which it is said: the same object for as long as it holds. */
  readonly link: object;
  /** The server's. */
  readonly clock: Clock;
  /** For what comes later, by itself. */
  say(message: Message): void;
}

/** Another way in which a server may say the same. */
export interface Dialect {
  /** What clients hear of all that is said to one of them at one moment. */
  say(messages: readonly Message[], moment: Moment): Message[];
  /** What the server understands. Left out, clients need not learn anything. */
  hear?(message: Message): Message;
}

/** A dialect that says each message for itself. `tell`: its data. */
export function sayEach(tell: (message: Message) => JsonRecord): Dialect {
  return { say: (messages) => messages.map((message) => ({ ...message, data: tell(message) })) };
}

export function leaveOut(record: JsonRecord, fields: readonly string[]): JsonRecord {
  return Object.fromEntries(Object.entries(record).filter(([name]) => !fields.includes(name)));
}

/** An answer about money from a server that hasn't written down some of it. */
export function hideRecords(data: JsonRecord, isHidden: (record: JsonRecord) => boolean): JsonRecord {
  const records = toList<JsonRecord>(data.records).filter((record) => !isHidden(record));
  const isUnknown = records.length === 0 && isRecord(data.lookup) && !data.lookup.outstanding;
  return { ...data, records, ...(isUnknown && { status: 'unknown' }) };
}

/** Changes what a snapshot says of its table; other messages stay as they are. */
export function changeState(data: JsonRecord, change: (state: JsonRecord) => JsonRecord): JsonRecord {
  const name = ['state', 'roomState'].find((field) => isRecord(data[field]));
  return name ? { ...data, [name]: change(data[name] as JsonRecord) } : data;
}
