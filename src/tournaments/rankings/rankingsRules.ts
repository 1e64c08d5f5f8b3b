/*
 * Holds the rules behind the rankings page: which tournaments are listed and in what order,
 * whether the chips in play add up, and how players are placed. The functions work on the records
 * they are given and keep no state. Statuses are lowercased before they are compared, so the lists
 * of statuses here must be in lower case.
 */
import type { TournamentRankingsRecord, TournamentRankingsRow } from '../../protocol/tournamentRankings';

export const rankingsFilters = [
  'all',
  'scheduled',
  'registration',
  'starting',
  'running',
  'paused',
  'completed',
  'cancelled',
] as const;
export type RankingsFilter = (typeof rankingsFilters)[number];

export interface ChipAudit {
  growth: number;
  showsGrowth: boolean;
  isFinished: boolean;
  rebuys: ChipSource;
  addOns: ChipSource;
  /** Whether it is known how many chips rebuys and add-ons have brought. */
  hasExtraChips: boolean;
  expected: number;
  difference: number;
  isVerified: boolean;
}

interface ChipSource {
  count: number;
  chips: number;
  total: number;
  wasTaken: boolean;
}

/**
 * Limits the finished and the upcoming ones separately; live tournaments are not cut.
 */
const SHOWN_OF_A_KIND = 10;
/** Chips may be split into parts of one. */
const ROUNDING = 0.3;
/**
 * Stands in for a missing place, so that such rows sort behind the placed ones.
 */
const UNRANKED = 9999;

const live = ['running', 'late_registration', 'paused', 'starting'];
const finished = ['completed', 'cancelled'];
const upcoming = ['scheduled', 'registration'];

/** What goes on comes first, then the newest that are over, then the next to come. */
export function selectRankingsTournaments(
  tournaments: readonly TournamentRankingsRecord[],
  filter: RankingsFilter,
): TournamentRankingsRecord[] {
  // The filter makes a new array, so the sorting below does not disturb the caller's list.
  const listOf = (statuses: readonly string[]): TournamentRankingsRecord[] =>
    tournaments.filter(({ status }) => statuses.includes(String(status).toLowerCase()));
  if (filter !== 'all') return listOf([filter]);
  // An unreadable start counts as 0, since NaN would leave the sort without a usable order.
  const start = ({ startTime }: TournamentRankingsRecord): number => Date.parse(startTime) || 0;
  return [
    ...listOf(live),
    ...listOf(finished)
      .sort((one, other) => start(other) - start(one))
      .slice(0, SHOWN_OF_A_KIND),
    ...listOf(upcoming)
      .sort((one, other) => start(one) - start(other))
      .slice(0, SHOWN_OF_A_KIND),
  ];
}

/** Whether the chips in play are those that were handed out. */
export function computeChipAudit(tournament: TournamentRankingsRecord): ChipAudit {
  const { addonChips, addonCount, collectedFromAddons, collectedFromRebuys, rebuyChips, rebuyCount } = tournament;
  const { currentTotalChipBalance = 0, initialTotalChipBalance = 0, startingChips = 0, status } = tournament;
  // Only a missing rebuyChips falls back to the starting chips; a 0 from the server stands. Three
  // rebuys at 100 starting chips give a total of 300.
  const rebuys = countChips(rebuyCount, rebuyChips ?? startingChips, collectedFromRebuys);
  const addOns = countChips(addonCount, addonChips ?? startingChips, collectedFromAddons);
  const growth = currentTotalChipBalance - initialTotalChipBalance;
  const expected = initialTotalChipBalance + rebuys.total + addOns.total;
  const difference = Math.abs(expected - currentTotalChipBalance);
  return {
    growth,
    showsGrowth: growth > 0 && (rebuys.wasTaken || addOns.wasTaken),
    isFinished: finished.includes(status.toLowerCase()),
    rebuys,
    addOns,
    hasExtraChips: rebuys.total > 0 || addOns.total > 0,
    expected,
    difference,
    isVerified: difference <= ROUNDING,
  };
}

export function sortStandings(rankings: readonly TournamentRankingsRow[]): TournamentRankingsRow[] {
  // Uses || and not ??, because a position of 0 means no place and must fall through to the rank.
  const place = ({ position, rank }: TournamentRankingsRow): number => position || rank || UNRANKED;
  return rankings.toSorted((one, other) => place(one) - place(other));
}

function countChips(count = 0, chips: number, collected = 0): ChipSource {
  // Money collected marks a source as taken even when its count is missing, but chips are added
  // only when count and chips are both above zero.
  return { count, chips, total: count > 0 && chips > 0 ? count * chips : 0, wasTaken: collected > 0 || count > 0 };
}
