import type { ServerEnvelope } from '../../protocol/envelope';
import { isRecord, toRecord, type JsonRecord } from '../../protocol/values';
import { keepNewest } from '../../store/keepNewest';

const ID = /^_?id$|I[dD]$/;
/** Lists of ids, such as those of the players who sit out next. */
const ID_LIST = /I[dD]s$|[pP]layers/;
/** Some servers begin these events with a capital. */
const eventNames = new Map<unknown, string>([
  ['JoinFailed', 'joinFailed'],
  ['AddPlayerResult', 'addPlayerResult'],
  ['RegisterWithTicketResult', 'registerWithTicketResult'],
  ['OpenTableResult', 'openTableResult'],
  ['RebuyResult', 'rebuyResult'],
]);
/** Of one kind. Lobbies have thousands of tables, and tables thousands of hands. */
const MOST_IDS = 10_000;
/** Old ones go together: one by one would take long in a crowded lobby. */
const MOST_IDS_BEFORE_CUT = 2 * MOST_IDS;

/**
 * Servers spell one thing in several ways: an id is a number or its text, a currency "usd" here and "USD" there. In the
 * client an id is always a text and a currency in capitals, so that those of all messages can be compared. The server gets
 * an id back as it has written that very one; of currencies it hears nothing. An event has one name, and a message about a
 * table says at its head which one that is.
 */
export class ServerSpelling {
  /** The ids of each kind that could be numbers, and whether the server has ever written them so. */
  private readonly heard = new Map<string, Map<number, boolean>>();

  /** In place: nobody else holds a message that has just been parsed, and the server speaks many times a second. */
  unify(message: JsonRecord): void {
    message.event = spellEvent(message.event);
    this.visit(message.data, '', message.type);
    if (message.type === 'room') nameTable(message.data);
  }

  restore(message: ServerEnvelope): ServerEnvelope {
    const { data, type } = message;
    const writeField = ([name, value]: [string, unknown]): [string, unknown] =>
      ID.test(name) && isNumeral(value) && this.isNumber(Number(value), findKind(name, type))
        ? [name, Number(value)]
        : [name, value];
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
      else if (isNumeral(entry) && ID.test(name)) this.remember(Number(entry), findKind(name, type), false);
    }
  }

  private toText(id: number, kind: string): string | null {
    // So a server says that a table belongs to no tournament.
    if (id === 0 && kind.startsWith('tournament')) return null;
    this.remember(id, kind, true);
    return String(id);
  }

  /** Some messages write every id as a text. So who has been a number once is one. */
  private remember(id: number, kind: string, isNumber: boolean): void {
    const ids = this.heard.get(kind) ?? new Map<number, boolean>();
    const wasNumber = ids.get(id);
    if (wasNumber === isNumber || wasNumber) return;
    this.heard.set(kind, ids.set(id, isNumber));
    if (ids.size > MOST_IDS_BEFORE_CUT) keepNewest(ids, MOST_IDS);
  }

  /** One of which the server hasn't spoken, as that of an address, is written as others of its kind. */
  private isNumber(id: number, kind: string): boolean {
    const ids = this.heard.get(kind);
    if (ids) return ids.get(id) ?? [...ids.values()].includes(true);
    return [...this.heard.values()].some((others) => others.get(id));
  }
}

export function spellEvent(event: unknown): unknown {
  return eventNames.get(event) ?? event;
}

/** Some servers write its id only into the state of the table. */
function nameTable(data: unknown): void {
  if (!isRecord(data) || data.roomId) return;
  const { roomId } = toRecord(data.state ?? data.roomState);
  if (roomId) data.roomId = roomId;
}

/** Messages have several names for one thing. At a table, `gameId` is the hand's; who signs in is only an `id`. */
function findKind(name: string, type: unknown): string {
  if (name === '_id') return 'ticket';
  if (name === 'id' && type === 'authentication') return 'user';
  if (name === 'gameId' && type !== 'room') return 'tournamentGameId';
  return ['room', 'user', 'ticket'].find((kind) => name.toLowerCase().includes(kind)) ?? name;
}

function isNumeral(value: unknown): value is string {
  return typeof value === 'string' && /^-?\d/.test(value) && String(Number(value)) === value;
}
