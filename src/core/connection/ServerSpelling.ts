import type { ServerEnvelope } from '../../protocol/envelope';
import { isRecord, type JsonRecord } from '../../protocol/values';

const ID = /^_?id$|I[dD]$/;
/** Lists of ids, such as those of the players who sit out next. */
const ID_LIST = /I[dD]s$|[pP]layers/;

/**
 * Servers spell one thing in several ways: an id is a number or its text, a currency "usd" here and "USD" there. In the
 * client an id is always a text and a currency in capitals, so that those of all messages can be compared. A server that
 * numbers its tables, players or tournaments gets their ids back as numbers; of currencies it hears nothing.
 */
export class ServerSpelling {
  /** What the server numbers. */
  private readonly numbered = new Set<string>();

  /** In place: nobody else holds a message that has just been parsed, and the server speaks many times a second. */
  unify(message: JsonRecord): void {
    this.visit(message.data, '', message.type);
  }

  restore(message: ServerEnvelope): ServerEnvelope {
    if (this.numbered.size === 0) return message;
    const { data, type } = message;
    const writeField = ([name, value]: [string, unknown]): [string, unknown] =>
      isNumeral(value) && this.numbered.has(findKind(name, type)) ? [name, Number(value)] : [name, value];
    const write = (record: object): object => Object.fromEntries(Object.entries(record).map(writeField));
    return { ...write(message), data: isRecord(data) ? write(data) : data } as ServerEnvelope;
  }

  private visit(value: unknown, listName: string, type: unknown): void {
    if (Array.isArray(value)) {
      value.forEach((entry, index) => {
        if (typeof entry === 'object') this.visit(entry, '', type);
        else if (typeof entry === 'number' && ID_LIST.test(listName)) value[index] = String(entry);
      });
      return;
    }
    if (!isRecord(value)) return;
    for (const name of Object.keys(value)) {
      const entry = value[name];
      if (typeof entry === 'object') this.visit(entry, name, type);
      else if (typeof entry === 'number' && ID.test(name)) value[name] = this.toText(entry, findKind(name, type));
      else if (name === 'currency' && typeof entry === 'string') value[name] = entry.trim().toUpperCase();
    }
  }

  private toText(id: number, kind: string): string | null {
    // So a server says that a table belongs to no tournament.
    if (id === 0 && kind === 'tournament') return null;
    this.numbered.add(kind);
    return String(id);
  }
}

/** Messages have several names for one thing. At a table, `gameId` is the hand's. */
function findKind(name: string, type: unknown): string {
  if (name === '_id') return 'ticket';
  if (name.startsWith('tournament') || (name === 'gameId' && type !== 'room')) return 'tournament';
  return ['room', 'user', 'ticket'].find((kind) => name.toLowerCase().includes(kind)) ?? name;
}

function isNumeral(value: unknown): boolean {
  return typeof value === 'string' && String(Number(value)) === value;
}
