/*
 * Defines what can be linked in the chat and turns untrusted or raw values into it. One half
 * cleans finished link items before they are posted to the page; the other formats status, start
 * and buy-in, each giving undefined when there is nothing to show, so that joinDetails can leave
 * it out.
 */
import { formatDate } from '../../../figures/dates';
import { formatShortDollars } from '../../../figures/money';
import { t } from '../../../i18n/textFiles';
import { findByName, isRecord, toFiniteNumber, toList, toRecord, trimmedOrUndefined } from '../../../protocol/values';
import { rankingsStatusKeys } from '../../../tournaments/rankings/rankingTexts';

/** A table or a tournament that players can show to each other in the chat. */
export interface PokerLinkItem {
  id: string;
  name: string;
  /** One line of detail. */
  meta?: string;
  imageName?: string;
  isPasswordProtected?: boolean;
  hasPasswordAccess?: boolean;
}

export interface PokerLinkCatalog {
  cashTables: PokerLinkItem[];
  tournaments: PokerLinkItem[];
}

const MOST_ITEMS = 250;

const startFormat: Intl.DateTimeFormatOptions = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' };

/**
 * Anything but a list gives an empty one. Entries that can't be used are skipped without counting
 * towards the limit, and reading stops as soon as it is reached.
 */
export function normalizePokerLinkItems(list: unknown): PokerLinkItem[] {
  const items: PokerLinkItem[] = [];
  for (const entry of toList(list)) {
    const item = isRecord(entry) && readItem(entry);
    if (item) items.push(item);
    if (items.length === MOST_ITEMS) break;
  }
  return items;
}

/**
 * An item needs both an id and a name after trimming; the other fields may be missing without
 * costing the item its place.
 */
function readItem(entry: object): PokerLinkItem | null {
  const { id, name, meta, imageName, isPasswordProtected, hasPasswordAccess } = toRecord(entry);
  const [itemId, itemName] = [trimmedOrUndefined(id), trimmedOrUndefined(name)];
  if (!itemId || !itemName) return null;
  return {
    id: itemId,
    name: itemName,
    meta: trimmedOrUndefined(meta),
    imageName: trimmedOrUndefined(imageName),
    ...readPasswordFlags({ isPasswordProtected, hasPasswordAccess }),
  };
}

export function readPasswordFlags(flags: {
  isPasswordProtected?: unknown;
  hasPasswordAccess?: unknown;
}): Pick<PokerLinkItem, 'isPasswordProtected' | 'hasPasswordAccess'> {
  const { isPasswordProtected, hasPasswordAccess } = flags;
  // Only real booleans are passed on. A text such as "no" would count as true in a condition, and
  // a missing flag stays missing instead of becoming false.
  return {
    ...(typeof isPasswordProtected === 'boolean' && { isPasswordProtected }),
    ...(typeof hasPasswordAccess === 'boolean' && { hasPasswordAccess }),
  };
}

/** The details that there are, in one line. */
export function joinDetails(details: readonly (string | undefined)[]): string | undefined {
  // With a start that is missing, "Registration" and "$0" become "Registration · $0". No details
  // at all give undefined, not an empty line.
  return details.filter(Boolean).join(' · ') || undefined;
}

/** "LATE_REGISTRATION" as "Late registration", also where the client has no text for it. */
export function formatStatus(status: unknown): string | undefined {
  const name = trimmedOrUndefined(status)?.toLowerCase();
  const textKey = findByName(rankingsStatusKeys, name);
  if (textKey) return t(textKey);
  const words = name?.replaceAll('_', ' ');
  return words && words.charAt(0).toUpperCase() + words.slice(1);
}

/** As "May 1, 08:30 PM". */
export function formatStart(startTime: unknown): string | undefined {
  // The type is checked first because new Date(null) is a valid date in 1970.
  const time = typeof startTime === 'string' || typeof startTime === 'number' ? new Date(startTime) : null;
  return time && !Number.isNaN(time.getTime()) ? formatDate(time, startFormat) : undefined;
}

export function formatBuyIn(value: unknown): string | undefined {
  const buyIn = toFiniteNumber(value);
  // Compared with null, since a buy-in of 0 is a value to show, as "$0".
  return buyIn === null ? undefined : formatShortDollars(buyIn);
}
