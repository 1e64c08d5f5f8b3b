import { readAmounts } from '../../../figures/readAmounts';

/** What players type into filters, as the server wants it. What says nothing becomes undefined. */

const CENT_DECIMALS = 2;

export function toSearchText(text: string): string | undefined {
  return text.trim() || undefined;
}

export function toDecimal(text: string): number | undefined {
  const trimmed = text.trim();
  if (trimmed === '') return undefined;
  const size = trimmed.replace(/^[-−]/, '');
  const [amount] = readAmounts(size, CENT_DECIMALS);
  if (amount !== undefined) return size === trimmed ? amount : -amount;
  const number = Number(trimmed);
  return Number.isFinite(number) ? number : undefined;
}

/** Takes the number at the beginning: "12abc" is 12. */
export function toWholeNumber(text: string): number | undefined {
  const [number = Number.parseInt(text, 10)] = readAmounts(text, 0);
  return Number.isFinite(number) ? Math.trunc(number) : undefined;
}

/** Milliseconds since the epoch, of a date and time at the player's own place. */
export function toTimestamp(text: string): number | undefined {
  const trimmed = text.trim();
  if (trimmed === '') return undefined;
  const time = new Date(trimmed).getTime();
  return Number.isNaN(time) ? undefined : time;
}

/** Nothing for the choice that leaves a filter open. */
export function toChoice<Choice extends string, Open extends Choice>(
  choice: Choice,
  open: Open,
): Exclude<Choice, Open> | undefined {
  return choice === open ? undefined : (choice as Exclude<Choice, Open>);
}

/** Only the filters that filter; null when none does. */
export function compactHistoryFilters<Filters extends object>(filters: Filters | null): Filters | null {
  const kept = Object.entries(filters ?? {}).filter(([, value]) => !isEmpty(value));
  return kept.length > 0 ? (Object.fromEntries(kept) as Filters) : null;
}

function isEmpty(value: unknown): boolean {
  if (typeof value === 'string') return value.trim() === '';
  return value === null || value === undefined || (Array.isArray(value) && value.length === 0);
}
