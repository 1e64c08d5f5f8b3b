import { isRecord } from '../../src/protocol/values';

/** Reads a value from outside; undefined when it is of the wrong kind. */
export type Reader<T> = (value: unknown) => T | undefined;

/** What may be missing has a key that says so. */
type Shape<T> = {
  [Field in keyof T]-?: undefined extends T[Field] ? Optional<Exclude<T[Field], undefined>> : Reader<T[Field]>;
};

interface Optional<T> {
  (value: unknown): T | undefined;
  readonly isOptional: true;
}

const LONGEST_TEXT = 2_000;
const ID = /^[A-Za-z0-9._:-]{1,128}$/;

export const text: Reader<string> = (value) =>
  typeof value === 'string' && value.length <= LONGEST_TEXT ? value : undefined;

/** Names, ids and tokens. */
export const name: Reader<string> = (value) => text(value) || undefined;

/** Names what the server keeps, so it is short. */
export const id: Reader<string> = (value) => (isId(value) ? value : undefined);

export function isId(value: unknown): value is string {
  return typeof value === 'string' && ID.test(value);
}

export const number: Reader<number> = (value) =>
  typeof value === 'number' && Number.isFinite(value) ? value : undefined;

export function oneOf<const T>(choices: readonly T[]): Reader<T> {
  return (value) => choices.find((choice) => choice === value);
}

export function listOf<T>(read: Reader<T>): Reader<T[]> {
  return (value) => {
    if (!Array.isArray(value)) return undefined;
    const entries = value.map(read);
    return entries.every((entry) => entry !== undefined) ? (entries as T[]) : undefined;
  };
}

export function optional<T>(read: Reader<T>): Optional<T> {
  return Object.assign((value: unknown) => read(value), { isOptional: true as const });
}

/** Fields that the shape doesn't name are dropped. */
export function record<T extends object>(shape: Shape<T>): Reader<T> {
  return (value) => {
    if (!isRecord(value)) return undefined;
    const result: Record<string, unknown> = {};
    for (const [field, read] of Object.entries(shape) as [string, Reader<unknown> | Optional<unknown>][]) {
      const isMissing = value[field] === undefined;
      if (isMissing && 'isOptional' in read) continue;
      const content = read(value[field]);
      if (content === undefined) return undefined;
      result[field] = content;
    }
    return result as T;
  };
}
