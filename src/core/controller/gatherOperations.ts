/**
 * The operations of all these concerns in one record. A class gives its bound functions: what else it keeps, and its
 * methods, are its own. A plain record was made to be handed over, and gives everything.
 */
export function gatherOperations<const Concerns extends readonly object[]>(...concerns: Concerns): Gathered<Concerns> {
  const gathered = new Map<string, unknown>();
  for (const concern of concerns) {
    const isRecord = Object.getPrototypeOf(concern) === Object.prototype;
    for (const [name, value] of Object.entries(concern)) {
      if (!isRecord && typeof value !== 'function') continue;
      if (gathered.has(name)) throw new Error(`Two concerns answer to "${name}".`);
      gathered.set(name, value);
    }
  }
  return Object.fromEntries(gathered) as Gathered<Concerns>;
}

/** By their public names. Classes with private fields have no intersection. */
type Gathered<Concerns extends readonly object[]> = Concerns extends readonly [
  infer First,
  ...infer Rest extends readonly object[],
]
  ? Pick<First, keyof First> & Gathered<Rest>
  : unknown;
