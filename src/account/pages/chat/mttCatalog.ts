/*
 * Fills one page of the chat's tournament list from a schedule that is read in windows of time. A
 * request becomes a position, read back from its cursor or started afresh around today; the
 * position becomes query variables, and the answers become link items until the page is full or
 * the range ends. A position isn't changed in place: each step makes a new one, and the last is
 * encoded as the next cursor. Time and the fetching function are passed in, so the paging loop
 * needs neither a clock nor a connection.
 */
import { pokerGraphqlRequest } from '../../../core/connection/pokerGraphqlRequest';
import { serverClock } from '../../../core/ServerClock';
import { toFiniteNumber, toList, toRecord, toText, trimmedOrUndefined } from '../../../protocol/values';
import { DAY_MS, encodeMttCatalogCursor, parseMttCatalogCursor, type MttCatalogPosition } from './mttCatalogCursor';
import {
  formatBuyIn,
  formatStart,
  formatStatus,
  joinDetails,
  readPasswordFlags,
  type PokerLinkItem,
} from './pokerLinks';

/** Tournaments that players can show to each other, page by page. */
export interface MttCatalogPage {
  items: PokerLinkItem[];
  nextCursor: string | null;
  hasNextPage: boolean;
}

/** As the chat's page asks for it. */
export interface MttCatalogRequest {
  query?: unknown;
  cursor?: unknown;
  limit?: unknown;
  signal: AbortSignal;
}

interface ScheduleVariables {
  startTimeFrom: string;
  startTimeTo: string;
  statusIn: readonly string[];
  gameType: string;
  nameContains?: string;
  first: number;
  after?: string;
}

interface ScheduleAnswer {
  items?: unknown;
  nextCursor?: string | null;
  hasNextPage?: boolean;
}

type FetchPage = (variables: ScheduleVariables, signal: AbortSignal) => Promise<ScheduleAnswer>;

const DAYS_BEFORE_TODAY = 7;
/**
 * With today and the days before it, the range spans 378 days less a millisecond. That has to stay
 * within the 379 days that parseMttCatalogCursor accepts, or cursors made here would be refused
 * and the list would begin again.
 */
const DAYS_AFTER_TODAY = 370;
/**
 * At this length the full range takes seven windows: six reach a little past day 372, and the last
 * is cut short at the range's end.
 */
const WINDOW_MS = 62 * DAY_MS;
const USUAL_PAGE_SIZE = 20;
const LARGEST_PAGE_SIZE = 40;
/**
 * Counts the requests that fill one page, not those that look for a later window. It stops a
 * server that keeps naming a next page without giving enough usable items.
 */
const MOST_REQUESTS = 100;
const LONGEST_QUERY = 80;
const openStatuses = ['SCHEDULED', 'REGISTRATION', 'STARTING', 'RUNNING', 'PAUSED'];

const catalogQuery = `
  query ChatPokerLinkTournamentCatalog(
    $startTimeFrom: Timestamp!, $startTimeTo: Timestamp!, $statusIn: [TournamentStatus!], $gameType: GameType,
    $nameContains: String, $first: Int, $after: String
  ) {
    tournamentSchedule(
      startTimeFrom: $startTimeFrom, startTimeTo: $startTimeTo, statusIn: $statusIn, gameType: $gameType,
      nameContains: $nameContains, first: $first, after: $after, sortBy: START_TIME, sortDirection: ASC
    ) {
      items { gameId name imageName status buyIn startTime isPasswordProtected hasPasswordAccess }
      nextCursor
      hasNextPage
    }
  }`;

export function fetchMttCatalog(request: MttCatalogRequest): Promise<MttCatalogPage> {
  return fetchMttCatalogPage({ ...request, fetchPage: fetchSchedule });
}

async function fetchSchedule(variables: ScheduleVariables, signal: AbortSignal): Promise<ScheduleAnswer> {
  const data = await pokerGraphqlRequest({ query: catalogQuery, variables: { ...variables }, signal });
  return toRecord(data.tournamentSchedule);
}

export async function fetchMttCatalogPage(
  request: MttCatalogRequest & { now?: number; fetchPage: FetchPage },
): Promise<MttCatalogPage> {
  const { signal, now = serverClock.now(), fetchPage } = request;
  const query = normalizeQuery(request.query);
  const pageSize = normalizePageSize(request.limit);
  const items: PokerLinkItem[] = [];
  // A continued search keeps the range of its cursor, even if the day has changed since. A cursor
  // that can't be read, or was made for another query, starts the list from its beginning.
  let position: MttCatalogPosition | null = parseMttCatalogCursor(request.cursor, query) ?? startAround(now, query);
  for (let count = 1; position && items.length < pageSize; count += 1) {
    if (count > MOST_REQUESTS) throw new Error('MTT catalog pagination exceeded its request limit');
    // Only the missing number is asked for, so that the server's cursor stands right behind the
    // last item taken. With 15 of 20 found, the next request asks for 5; a larger answer would
    // overfill the page.
    const answer = await fetchPage(toVariables(position, pageSize - items.length), signal);
    items.push(...normalizeMttCatalogItems(answer.items));
    // Both are needed to go on within the window. A next page without a cursor counts as the
    // window's end, since asking again would give the same answer.
    if (answer.hasNextPage && answer.nextCursor) {
      position = { ...position, after: answer.nextCursor };
      continue;
    }
    const nextWindow = moveToNextWindow(position);
    // A page that is still short goes on into the next window by itself. A full one looks ahead
    // first, so that it doesn't promise more when the later windows are empty.
    position = items.length < pageSize ? nextWindow : await findNextMttCatalogWindow(nextWindow, fetchPage, signal);
  }
  return { items, nextCursor: position && encodeMttCatalogCursor(position), hasNextPage: position !== null };
}

/** So that the page offers no more when there is nothing left. */
async function findNextMttCatalogWindow(
  start: MttCatalogPosition | null,
  fetchPage: FetchPage,
  signal: AbortSignal,
): Promise<MttCatalogPosition | null> {
  for (let position = start; position; position = moveToNextWindow(position)) {
    const { items } = await fetchPage(toVariables(position, 1), signal);
    // The position is returned as it was asked for, without the answer's cursor, so the item found
    // here is read again as the first of the next page.
    if (normalizeMttCatalogItems(items).length > 0) return position;
  }
  return null;
}

function startAround(now: number, query: string): MttCatalogPosition {
  // Midnight in UTC, whatever the player's time zone. For 1 May 2026 at 12:00 the range runs from
  // 24 April 2026, 00:00, to the last millisecond of 6 May 2027.
  const today = now - (now % DAY_MS);
  const rangeStartMs = today - DAYS_BEFORE_TODAY * DAY_MS;
  return { query, rangeStartMs, rangeEndMs: today + (DAYS_AFTER_TODAY + 1) * DAY_MS - 1, windowStartMs: rangeStartMs };
}

function getWindowEnd({ rangeEndMs, windowStartMs }: MttCatalogPosition): number {
  return Math.min(rangeEndMs, windowStartMs + WINDOW_MS);
}

/** Null past the end. */
function moveToNextWindow(position: MttCatalogPosition): MttCatalogPosition | null {
  // The end is counted as part of its window, so the next one begins a millisecond later and the
  // two don't overlap.
  const windowStartMs = getWindowEnd(position) + 1;
  // The server's cursor belongs to the window it came from and has to be dropped with it.
  return windowStartMs <= position.rangeEndMs ? { ...position, windowStartMs, after: undefined } : null;
}

function toVariables(position: MttCatalogPosition, first: number): ScheduleVariables {
  const { query, windowStartMs, after } = position;
  return {
    startTimeFrom: new Date(windowStartMs).toISOString(),
    startTimeTo: new Date(getWindowEnd(position)).toISOString(),
    statusIn: openStatuses,
    gameType: 'TEXAS',
    ...(query && { nameContains: query }),
    first,
    ...(after && { after }),
  };
}

function normalizeQuery(query: unknown): string {
  const words = String(query ?? '')
    .replace(/\s+/g, ' ')
    .trim();
  // Cut by code points, so that an emoji isn't split in half, and trimmed again because the cut
  // may leave a space at the end. The cursor is compared with this normalized text, not with what
  // the player typed.
  return [...words].slice(0, LONGEST_QUERY).join('').trim();
}

function normalizePageSize(limit: unknown): number {
  const size = toFiniteNumber(limit);
  // Thus 0 becomes 1, 2.7 becomes 2 and 500 becomes 40, while a limit that can't be read gives 20.
  return size === null ? USUAL_PAGE_SIZE : Math.min(Math.max(Math.floor(size), 1), LARGEST_PAGE_SIZE);
}

export function normalizeMttCatalogItems(list: unknown): PokerLinkItem[] {
  const items = new Map<string, PokerLinkItem>();
  for (const entry of toList(list)) {
    const { gameId, name, imageName, status, startTime, buyIn, ...flags } = toRecord(entry);
    const id = trimmedOrUndefined(gameId);
    const itemName = toText(name)?.replace(/\s+/g, ' ').trim();
    // Entries without an id or a name are dropped, and of two with the same id in one answer the
    // first stays. The result can therefore be shorter than the list, which is why the page loop
    // counts items and not entries.
    if (!id || !itemName || items.has(id)) continue;
    const meta = joinDetails([formatStatus(status), formatStart(startTime), formatBuyIn(buyIn)]);
    const image = trimmedOrUndefined(imageName);
    items.set(id, {
      id,
      name: itemName,
      ...(meta && { meta }),
      ...(image && { imageName: image }),
      ...readPasswordFlags(flags),
    });
  }
  return [...items.values()];
}
