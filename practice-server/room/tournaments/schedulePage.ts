/*
 * Answers one schedule query without keeping anything between calls: it filters the tournaments,
 * skips those up to the cursor and cuts a page. The list has to come in the order of
 * comparePlaces, since it isn't sorted here. Bad sizes, times, ranges and cursors throw a
 * GraphQLError.
 */
import { GraphQLError } from 'graphql';
import { LARGEST_SCHEDULE_PAGE, LONGEST_SCHEDULE_MS } from '../../ground/limits';
import { comparePlaces, getPlace, type Place } from '../../tournaments/place';
import type { Tournament } from '../../tournaments/Tournament';
import { getWireStatus } from './scheduleItem';

/** What is left out or null doesn't count. */
export interface ScheduleQuery {
  /**
   * Both ends of the range count as inside it.
   */
  readonly startTimeFrom: string;
  readonly startTimeTo: string;
  readonly statusIn?: readonly string[] | null;
  readonly gameType?: string | null;
  readonly nameContains?: string | null;
  readonly isSatellite?: boolean | null;
  readonly isEvent?: boolean | null;
  readonly registrationEntryModeIn?: readonly string[] | null;
  readonly first?: number | null;
  readonly after?: string | null;
}

export interface SchedulePage {
  readonly tournaments: readonly Tournament[];
  readonly nextCursor: string | null;
}

const ORDINARY_PAGE = 50;
const ISO_TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(?:\.\d+)?Z$/;

/**
 * One page of the tournaments, which come in the order of the programme. The cursor is a place in that order: tournaments
 * may come and go between two pages.
 */
export function findSchedulePage(all: readonly Tournament[], query: ScheduleQuery): SchedulePage {
  // Only null or undefined gets the ordinary size; a 0 stays and is refused below.
  const size = query.first ?? ORDINARY_PAGE;
  if (size < 1 || size > LARGEST_SCHEDULE_PAGE) {
    throw new GraphQLError(`A page holds 1 to ${LARGEST_SCHEDULE_PAGE} tournaments.`);
  }
  const after = query.after == null ? null : readCursor(query.after);
  // The cursor's place is compared, not looked up, so paging goes on even if that tournament is
  // gone. The strict comparison keeps it from coming twice.
  const found = all
    .filter(createFilter(query))
    .filter((tournament) => !after || comparePlaces(getPlace(tournament), after) > 0);
  const tournaments = found.slice(0, size);
  // With a size of 50, 50 matches give no cursor, while 51 give the place of the 50th.
  const last = found.length > size ? tournaments.at(-1) : undefined;
  return { tournaments, nextCursor: last ? writeCursor(getPlace(last)) : null };
}

/**
 * The times are read before any tournament is looked at, so a bad range throws even if the list is
 * empty.
 */
function createFilter(query: ScheduleQuery): (tournament: Tournament) => boolean {
  const { gameType, isEvent, isSatellite, registrationEntryModeIn, statusIn } = query;
  const from = readTime(query.startTimeFrom);
  const to = readTime(query.startTimeTo);
  if (to - from > LONGEST_SCHEDULE_MS) throw new GraphQLError('The range of start times is too long.');
  const name = query.nameContains?.trim().toLowerCase() ?? '';
  return (tournament) => {
    const { terms } = tournament;
    return (
      terms.startsAt >= from &&
      terms.startsAt <= to &&
      (statusIn == null || statusIn.includes(getWireStatus(tournament))) &&
      (gameType == null || gameType === terms.game.toUpperCase()) &&
      terms.name.toLowerCase().includes(name) &&
      (isSatellite == null || isSatellite === (terms.ticketPrizes !== null)) &&
      (isEvent == null || isEvent === terms.isEvent) &&
      (registrationEntryModeIn == null || registrationEntryModeIn.includes(terms.entryMode.toUpperCase()))
    );
  };
}

function readTime(text: string): number {
  // The pattern settles the shape and insists on UTC; Date.parse then refuses what has the shape
  // but is no time, such as month 13.
  const time = ISO_TIME.test(text) ? Date.parse(text) : NaN;
  if (Number.isNaN(time)) throw new GraphQLError(`Not a time in ISO 8601 and UTC: ${text}`);
  return time;
}

function writeCursor(place: Place): string {
  return Buffer.from(JSON.stringify(place)).toString('base64url');
}

function readCursor(cursor: string): Place {
  try {
    // Text that can't be parsed throws and a wrong shape falls through; both end at the same
    // error.
    const [startsAt, gameId] = JSON.parse(Buffer.from(cursor, 'base64url').toString()) as unknown[];
    if (typeof startsAt === 'number' && typeof gameId === 'string') return [startsAt, gameId];
  } catch {
    // Said below.
  }
  throw new GraphQLError('This cursor is not from this schedule.');
}
