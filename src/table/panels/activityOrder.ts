import type { ActivityMessage } from '../../protocol/room';
import { isRecord, toText } from '../../protocol/values';

export interface ActivityEntry {
  readonly identity: string;
  readonly message: ActivityMessage;
}

interface DatedEntry extends ActivityEntry {
  readonly inputIndex: number;
  /** Infinity without a readable time: such lines stand at the end. */
  readonly time: number;
}

// Messages are never changed in place, and most of a log is the same as before its last line.
const knownIdentities = new WeakMap<ActivityMessage, string>();

/** What makes two lines the same one: the event that they tell of, or else all that they say. */
export function activityMessageIdentity(message: ActivityMessage): string {
  const known = knownIdentities.get(message);
  if (known !== undefined) return known;
  const { data, messageKey, params, template } = message;
  const eventId = data?.eventId ?? params?.eventId;
  const isNamed = (typeof eventId === 'string' && eventId !== '') || Number.isFinite(eventId);
  const identity = isNamed
    ? `event:${JSON.stringify(eventId)}`
    : `content:${stableSerialize({ data, messageKey, params, template })}`;
  knownIdentities.set(message, identity);
  return identity;
}

/** The log in the order of its times. Of two lines with one identity the later one in the list counts. */
export function orderActivityMessages(messages: readonly ActivityMessage[]): ActivityEntry[] {
  const entries = new Map<string, DatedEntry>();
  messages.forEach((message, inputIndex) => {
    const identity = activityMessageIdentity(message);
    const time = Date.parse(toText(message.data?.timestamp) ?? '');
    entries.set(identity, { identity, message, inputIndex, time: Number.isNaN(time) ? Infinity : time });
  });
  return Array.from(entries.values()).sort((a, b) =>
    a.time === b.time ? a.inputIndex - b.inputIndex : a.time - b.time,
  );
}

/** The same text for equal values, in whatever order their fields came. */
function stableSerialize(value: unknown): string {
  return JSON.stringify(value, (_key, field: unknown) =>
    isRecord(field) ? Object.fromEntries(Object.entries(field).sort(([a], [b]) => (a < b ? -1 : 1))) : field,
  );
}
