import { GraphQLError } from 'graphql';
import { LARGEST_HISTORY_PAGE } from '../ground/limits';

export interface HistoryEntry {
  readonly id: string;
  readonly startedAt: number;
}

/** By what a list is sorted. Entries without a value come last, whatever the direction. */
export type SortValue = number | string | null;

export interface PageRequest {
  readonly limit?: number | null;
  /** The last page's `nextCursor`. */
  readonly cursor?: unknown;
  readonly sortBy?: string | null;
  readonly sortDirection?: string | null;
}

export interface Page<Entry> {
  readonly items: readonly Entry[];
  readonly nextCursor: string | null;
}

type Place = readonly [value: SortValue, startedAt: number, id: string];

const ORDINARY_PAGE = 30;

/**
 * One page of the entries that are wanted. The cursor is a place in their order, so what is played between two pages
 * neither repeats an entry nor hides one.
 */
export function findPage<Entry extends HistoryEntry>(
  entries: readonly Entry[],
  request: PageRequest,
  sortValues: ReadonlyMap<string, (entry: Entry) => SortValue>,
): Page<Entry> {
  const limit = request.limit ?? ORDINARY_PAGE;
  if (limit < 1 || limit > LARGEST_HISTORY_PAGE) {
    throw new GraphQLError(`A page holds 1 to ${LARGEST_HISTORY_PAGE} entries.`);
  }
  const getValue = sortValues.get(request.sortBy ?? 'startedAt');
  if (!getValue) throw new GraphQLError(`Nothing is sorted by "${request.sortBy}".`);
  const compare = createOrder(request.sortDirection?.toUpperCase() === 'ASC' ? 1 : -1);

  const after = request.cursor == null ? null : readCursor(request.cursor);
  // One more than the page holds says whether there is another page.
  const found = new FirstOnes<Entry>(limit + 1, compare);
  for (const entry of entries) {
    const place: Place = [getValue(entry), entry.startedAt, entry.id];
    if (!after || compare(place, after) > 0) found.consider(entry, place);
  }
  const page = found.ranked.slice(0, limit);
  const nextCursor = found.ranked.length > limit ? writeCursor(page.at(-1)!.place) : null;
  return { items: page.map(({ entry }) => entry), nextCursor };
}

/** Keeps the first entries of an order, and so sorts a handful where the list has thousands. */
class FirstOnes<Entry> {
  readonly ranked: { entry: Entry; place: Place }[] = [];

  constructor(
    private readonly most: number,
    private readonly compare: (one: Place, other: Place) => number,
  ) {}

  consider(entry: Entry, place: Place): void {
    const { compare, most, ranked } = this;
    if (ranked.length === most && compare(place, ranked.at(-1)!.place) > 0) return;
    const isLater = (other: { place: Place }): boolean => compare(other.place, place) > 0;
    const index = ranked.findIndex(isLater);
    ranked.splice(index === -1 ? ranked.length : index, 0, { entry, place });
    if (ranked.length > most) ranked.pop();
  }
}

/** `direction`: 1 for the smallest first, -1 for the largest. */
function createOrder(direction: 1 | -1): (one: Place, other: Place) => number {
  return ([oneValue, oneStart, oneId], [otherValue, otherStart, otherId]) => {
    if (oneValue !== otherValue) {
      if (oneValue === null) return 1;
      if (otherValue === null) return -1;
      return oneValue < otherValue ? -direction : direction;
    }
    if (oneStart !== otherStart) return direction * (oneStart - otherStart);
    if (oneId === otherId) return 0;
    return oneId < otherId ? -direction : direction;
  };
}

function writeCursor(place: Place): string {
  return Buffer.from(JSON.stringify(place)).toString('base64url');
}

function readCursor(cursor: unknown): Place {
  try {
    const [value, startedAt, id] = JSON.parse(Buffer.from(String(cursor), 'base64url').toString()) as unknown[];
    const isValue = value === null || typeof value === 'number' || typeof value === 'string';
    if (isValue && typeof startedAt === 'number' && typeof id === 'string') return [value, startedAt, id];
  } catch {
    // Said below.
  }
  throw new GraphQLError('This cursor is not from this list.');
}
