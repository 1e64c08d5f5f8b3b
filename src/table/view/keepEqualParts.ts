type Parts = Readonly<Record<string, unknown>>;

/**
 * The next value, in which every part that equals its counterpart in the previous one is that very counterpart: so
 * whoever compares by identity finds only real changes. For lists and plain records.
 */
export function keepEqualParts<T>(previous: T, next: T): T {
  if (isEqual(previous, next)) return previous;
  if (!hasParts(previous) || !hasParts(next)) return next;
  const keep = (name: string): unknown => keepEqualParts(previous[name], next[name]);
  if (Array.isArray(next)) return next.map((_, index) => keep(String(index))) as T;
  return Object.fromEntries(Object.keys(next).map((name) => [name, keep(name)])) as T;
}

function isEqual(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (!hasParts(a) || !hasParts(b) || Array.isArray(a) !== Array.isArray(b)) return false;
  const names = Object.keys(a);
  return names.length === Object.keys(b).length && names.every((name) => name in b && isEqual(a[name], b[name]));
}

function hasParts(value: unknown): value is Parts {
  return typeof value === 'object' && value !== null;
}
