/*
 * Asks the server for a race and turns its untyped answer into records that the panel can draw.
 * fetchCasinoRace sends the request, readCasinoRace picks the fields out of the answer, and
 * readEntry does the same for the player's own standing and for each row of the leaderboard. A
 * failed request is not caught here but left to the caller.
 */
import { pokerGraphqlRequest } from '../../../core/connection/pokerGraphqlRequest';
import {
  isRecord,
  toAmount,
  toFiniteNumber,
  toIdentifier,
  toList,
  toNonNegativeNumber,
  toRecord,
  toText,
  type JsonRecord,
} from '../../../protocol/values';

/** The daily contest of the casino, in which wagers earn points. */
export interface CasinoRaceRecord {
  status: string | null;
  totalEntries: number;
  /** None without a standing. */
  currentUser: CasinoRaceEntry | null;
  leaderboard: CasinoRaceEntry[];
}

export interface CasinoRaceEntry {
  rank: number;
  userId: string | null;
  username: string | null;
  avatarUrl: string | null;
  /** Points. */
  amount: number | null;
  isCurrentUser: boolean;
  prize: CasinoRacePrize | null;
}

export interface CasinoRacePrize {
  total: string | null;
  totalNumber: number | null;
}

interface RaceRequest {
  slug?: string;
  limit?: number;
  signal: AbortSignal;
}

/**
 * Shared by the selections below, so that currentUser and the leaderboard arrive in one shape and
 * readEntry can read both.
 */
const standing = `
  rank previousRank userId username country countryName avatarUrl amount previousAmount isCurrentUser
  prize { rank text total totalNumber }`;

const raceQuery = `
  query CasinoRace($slug: String, $limit: Int) {
    casinoRace(slug: $slug, limit: $limit) {
      id slug title description type status dateFrom dateTo totalEntries
      currentUser { ${standing} }
      top { ${standing} }
      leaderboard { ${standing} }
      prizes { rank text total totalNumber }
    }
  }`;

/** Null when there is no race. */
export async function fetchCasinoRace({
  slug = 'all-race',
  limit,
  signal,
}: RaceRequest): Promise<CasinoRaceRecord | null> {
  // Spreading false adds nothing, so a limit that is undefined or NaN is left out of the variables
  // altogether.
  const variables = { slug, ...(Number.isFinite(limit) && { limit }) };
  const data = await pokerGraphqlRequest<{ casinoRace: unknown }>({ query: raceQuery, variables, signal });
  return isRecord(data.casinoRace) ? readCasinoRace(data.casinoRace) : null;
}

function readCasinoRace({ status, totalEntries, currentUser, leaderboard }: JsonRecord): CasinoRaceRecord {
  return {
    status: toText(status),
    totalEntries: toNonNegativeNumber(totalEntries),
    currentUser: readEntry(currentUser),
    leaderboard: toList(leaderboard).flatMap((entry) => readEntry(entry) ?? []),
  };
}

/** Null without a rank, since that is what the list is about. */
function readEntry(entry: unknown): CasinoRaceEntry | null {
  const { rank, userId, username, avatarUrl, amount, isCurrentUser, prize } = toRecord(entry);
  const place = toAmount(rank);
  // For the leaderboard this null turns into an empty array, which flatMap drops; for currentUser
  // it means that the player has no standing.
  if (place === null) return null;
  return {
    rank: place,
    userId: toIdentifier(userId),
    username: toText(username),
    avatarUrl: toText(avatarUrl),
    amount: toFiniteNumber(amount),
    isCurrentUser: isCurrentUser === true,
    prize: isRecord(prize) ? { total: toText(prize.total), totalNumber: toFiniteNumber(prize.totalNumber) } : null,
  };
}
