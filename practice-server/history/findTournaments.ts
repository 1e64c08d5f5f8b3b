/*
 * Picks one page of tournament records for a query. The query is first turned into a single
 * predicate; the records that pass it go to findPage, which gets the sort order and the table of
 * sort values as well. Currency and time limits are worked out once per query, the rest is
 * compared record by record. Nothing is kept between calls, and the given records are not changed.
 */
import { dollars } from '../ground/money';
import { hasText, isAmountBetween, isBetween, isInMoney, readTime } from './filters';
import { findPage, type Page, type PageRequest, type SortValue } from './findPage';
import type { TournamentRecord } from './TournamentRecord';

/**
 * The same words that classifyResult gives, so that the two can be compared directly.
 */
type ResultFilter = 'CASHED' | 'UNCASHED' | 'CANCELLED';

/** What is left out or null doesn't count. Money is in dollars. */
export interface TournamentQuery extends PageRequest {
  /**
   * An empty list is not the same as null: no status is in it, so nothing is found.
   */
  readonly statusIn?: readonly string[] | null;
  readonly nameContains?: string | null;
  readonly result?: ResultFilter | null;
  readonly startTimeFrom?: unknown;
  readonly startTimeTo?: unknown;
  readonly minBuyIn?: number | null;
  readonly maxBuyIn?: number | null;
  readonly minEntryFee?: number | null;
  readonly maxEntryFee?: number | null;
  readonly minGuaranteedPrizePool?: number | null;
  readonly maxGuaranteedPrizePool?: number | null;
  /**
   * In minutes, while the record holds milliseconds.
   */
  readonly minLateRegistrationMinutes?: number | null;
  readonly maxLateRegistrationMinutes?: number | null;
  readonly minRegisteredPlayers?: number | null;
  readonly maxRegisteredPlayers?: number | null;
  readonly minMaxPlayers?: number | null;
  readonly maxMaxPlayers?: number | null;
  readonly isSatellite?: boolean | null;
  /**
   * Compared with the record's game in upper case: "TEXAS" finds "texas", but "texas" finds
   * nothing.
   */
  readonly gameType?: string | null;
  readonly rebuyEnabled?: boolean | null;
  readonly addonEnabled?: boolean | null;
  readonly currency?: string | null;
  readonly currencyType?: string | null;
}

const MINUTE_MS = 60_000;

/**
 * The keys are the names that a query may sort by, which differ from the record's own: "startTime"
 * reads startedAt. Names are put in lower case so that capitals don't affect the order. Position
 * and prize are null for a record without a result.
 */
const sortValues = new Map<string, (tournament: TournamentRecord) => SortValue>([
  ['startTime', ({ startedAt }) => startedAt],
  ['name', ({ name }) => name.toLowerCase()],
  ['status', ({ status }) => status],
  ['position', ({ result }) => result?.position ?? null],
  ['buyIn', ({ buyIn }) => buyIn],
  ['prize', ({ result }) => result?.prize ?? null],
]);

/** The records come as the asker may see them: neither a filter nor a sort tells more than the list shows. */
export function findTournaments(records: readonly TournamentRecord[], query: TournamentQuery): Page<TournamentRecord> {
  // Also stands in for an explicit null, which is why sortBy is set again after the query has been
  // spread.
  const sortBy = query.sortBy ?? 'startTime';
  // Filtering comes before paging, so a page's limit counts matches and not records looked at.
  return findPage(records.filter(createFilter(query)), { ...query, sortBy }, sortValues);
}

function createFilter(query: TournamentQuery): (record: TournamentRecord) => boolean {
  const { currency, currencyType, gameType, nameContains, result, statusIn } = query;
  // The records carry no currency of their own and count as dollars, so a query for other money
  // gets an empty list. Its time limits aren't read in that case.
  if (!isInMoney(dollars, currency, currencyType)) return () => false;
  // Read here and not in the predicate, so that each limit is parsed once, even if there are no
  // records.
  const from = readTime(query.startTimeFrom);
  const to = readTime(query.startTimeTo);
  // The minutes of late registration aren't rounded: 90,000 ms are 1.5, which is more than a
  // maximum of 1 and less than a minimum of 2.
  return (record) =>
    isBetween(record.startedAt, from, to) &&
    (statusIn == null || statusIn.includes(record.status)) &&
    (gameType == null || gameType === record.game.toUpperCase()) &&
    (result == null || result === classifyResult(record)) &&
    isAmountBetween(record.buyIn, query.minBuyIn, query.maxBuyIn) &&
    isAmountBetween(record.entryFee, query.minEntryFee, query.maxEntryFee) &&
    isAmountBetween(record.guarantee, query.minGuaranteedPrizePool, query.maxGuaranteedPrizePool) &&
    isBetween(
      record.lateRegistrationMs / MINUTE_MS,
      query.minLateRegistrationMinutes,
      query.maxLateRegistrationMinutes,
    ) &&
    isBetween(record.players, query.minRegisteredPlayers, query.maxRegisteredPlayers) &&
    isBetween(record.maxPlayers, query.minMaxPlayers, query.maxMaxPlayers) &&
    isWanted(record.isSatellite, query.isSatellite) &&
    isWanted(record.hasRebuys, query.rebuyEnabled) &&
    isWanted(record.hasAddOns, query.addonEnabled) &&
    hasText(record.name, nameContains);
}

/** Null as long as nobody knows, or for who may not know. */
function classifyResult({ result, status }: TournamentRecord): ResultFilter | null {
  // Has to come first: a cancelled record may hold a result with a prize of 0, which would
  // otherwise count as UNCASHED.
  if (status === 'CANCELLED') return status;
  // A player still in a running tournament has a prize of 0 so far, which doesn't mean that he has
  // missed the money.
  if (status === 'RUNNING' || !result) return null;
  return result.prize > 0 ? 'CASHED' : 'UNCASHED';
}

/**
 * False is a wish too: it asks for records without the feature, while null and undefined let both
 * kinds through.
 */
function isWanted(value: boolean, wish: boolean | null | undefined): boolean {
  return wish == null || value === wish;
}
