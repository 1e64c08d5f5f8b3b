import { isCardList } from './cards';
import { isRecord, toAmount, toFlag, toText, type JsonRecord } from './values';

/** What a field holds, as its type promises it. Undefined: it wasn't sent, or is of another kind, which is the same. */
export type FieldReader<T> = (value: unknown) => T;

/** One for every field of a record: the compiler says which one is missing, or promises too much. */
export type FieldReaders<T> = { readonly [Name in keyof T]-?: FieldReader<T[Name]> };

// Single values

/** Nothing is promised of these. */
export const anything: FieldReader<unknown> = (value) => value;

export const flag: FieldReader<boolean | undefined> = toFlag;

export const text: FieldReader<string | undefined> = (value) => (typeof value === 'string' ? value : undefined);

/** In milliseconds, or as a text that says when. */
export const time: FieldReader<string | number | undefined> = (value) =>
  typeof value === 'number' ? value : text(value);

/** A number that came as a text is one, too. */
export const amount: FieldReader<number | undefined> = (value) => toAmount(value) ?? undefined;

/** For fields in which null says that there is none. */
export function orNull<T>(read: FieldReader<T>): FieldReader<T | null> {
  return (value) => (value === null ? null : read(value));
}

/** For fields on which everybody relies. */
export function or<T>(read: FieldReader<T | undefined>, otherwise: T): FieldReader<T> {
  return (value) => read(value) ?? otherwise;
}

// Lists and records

/** What doesn't fit is left out. */
export function listOf<Entry>(read: FieldReader<Entry | undefined>): FieldReader<Entry[] | undefined> {
  return (value) => {
    if (!Array.isArray(value)) return undefined;
    const entries = value.map((entry) => read(entry));
    const areSame = entries.every((entry, index) => entry !== undefined && entry === value[index]);
    return areSame ? (value as Entry[]) : entries.filter((entry) => entry !== undefined);
  };
}

/** A hidden card may stand there as null. An empty text is drawn as its back. */
const readCards = listOf((card) => toText(card) ?? '');
export const cards: FieldReader<string[] | undefined> = (value) => (isCardList(value) ? readCards(value) : undefined);

/** With all further fields as they came. `key`: without it nobody knows whom or what the record is about. */
export function recordOf<T extends object>(
  readers: FieldReaders<T>,
  key?: keyof T & string,
): FieldReader<T | undefined> {
  const readerOf = new Map(Object.entries<FieldReader<unknown>>(readers));
  const defaults = [...readerOf]
    .map(([name, read]) => [name, read(undefined)] as const)
    .filter(([, otherwise]) => otherwise !== undefined);
  return (value) => {
    if (!isRecord(value) || (key && !toText(value[key]))) return undefined;
    return readFields(value, readerOf, defaults) as T;
  };
}

/** The record itself, when all of it fits. Only what was sent is looked at: the server speaks many times a second. */
function readFields(
  source: JsonRecord,
  readerOf: ReadonlyMap<string, FieldReader<unknown>>,
  defaults: readonly (readonly [string, unknown])[],
): JsonRecord {
  let record = source;
  const change = (name: string, value: unknown): void => {
    if (record === source) record = { ...source };
    if (value === undefined) delete record[name];
    else record[name] = value;
  };
  for (const name of Object.keys(source)) {
    const read = readerOf.get(name);
    if (!read) continue;
    const value = read(source[name]);
    if (value === undefined || value !== source[name]) change(name, value);
  }
  for (const [name, otherwise] of defaults) if (record[name] === undefined) change(name, otherwise);
  return record;
}
