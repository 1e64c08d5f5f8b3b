/** Small readers for values that come from outside. */

export type JsonRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Null for a text that is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

export function toRecord(value: unknown): JsonRecord {
  return isRecord(value) ? value : {};
}

/** What a server has nothing to say about it leaves out, or calls null. */
export function withoutNulls(record: JsonRecord): JsonRecord {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== null));
}

/** For lists of thousands: there `{ ...record, field }` takes ten times as long, when the record has the field already. */
export function withFields<Whole extends object, Fields extends object>(record: Whole, fields: Fields): Whole & Fields {
  return Object.assign({}, record, fields);
}

export function toText(value: unknown): string | null {
  return typeof value === 'string' && value !== '' ? value : null;
}

/** Some servers number their tables. Here an id is always text, so that those of all messages can be compared. */
export function toIdentifier(value: unknown): string | null {
  const number = toFiniteNumber(value);
  return number === null ? toText(value) : String(number);
}

/** Undefined also for one of spaces. */
export function trimmedOrUndefined(value: unknown): string | undefined {
  return toText(value)?.trim() || undefined;
}

export function toFlag(value: unknown): boolean | undefined {
  return typeof value === 'boolean' ? value : undefined;
}

export function toFiniteNumber(value: unknown): number | null {
  return typeof value === 'number' && Number.isFinite(value) ? value : null;
}

export function toNonNegativeNumber(value: unknown): number {
  const number = toFiniteNumber(value);
  return number !== null && number >= 0 ? number : 0;
}

/**
 * What one of our own tables says of a name that somebody else chose. Only the table's own names count: every record
 * also inherits some, such as "constructor".
 */
export function findByName<Table extends object>(table: Table, name: unknown): Table[keyof Table] | undefined {
  return typeof name === 'string' && Object.hasOwn(table, name) ? table[name as keyof Table] : undefined;
}

/** Amounts come as numbers or as their text. Null for anything else. */
export function toAmount(value: unknown): number | null {
  const isNumeric = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  return isNumeric ? toFiniteNumber(Number(value)) : null;
}

export function toList<T = unknown>(value: unknown): T[] {
  return Array.isArray(value) ? (value as T[]) : [];
}
