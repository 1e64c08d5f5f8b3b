import { isRecord, type JsonRecord } from '../../../src/protocol/values';

/** One message, of the server or of a client. */
export interface Message {
  readonly type: string;
  readonly event: string;
  readonly data: JsonRecord;
}

/** Another way in which a server may say the same. */
export interface Dialect {
  /** What clients hear of all that is said to one of them at one moment. `link`: the same object for as long as it holds. */
  say(messages: readonly Message[], link: object): Message[];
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

/** Changes what a snapshot says of its table; other messages stay as they are. */
export function changeState(data: JsonRecord, change: (state: JsonRecord) => JsonRecord): JsonRecord {
  const name = ['state', 'roomState'].find((field) => isRecord(data[field]));
  return name ? { ...data, [name]: change(data[name] as JsonRecord) } : data;
}
