const NAME_LENGTH = 128;

/** Ids of tables, requests, operations and records, as the journal keeps them. */
export function isName(value: unknown): value is string {
  return typeof value === 'string' && value !== '' && value.length <= NAME_LENGTH;
}

export function isAbsentOrName(value: unknown): value is string | undefined {
  return value === undefined || isName(value);
}
