import { pokerGraphqlRequest } from '../../../core/connection/pokerGraphqlRequest';

/** The daily contest of the casino, in which wagers earn points. */
export interface CasinoRaceRecord {
  status?: string | null;
  totalEntries?: number | null;
  /** None without a standing. */
  currentUser?: CasinoRaceEntry | null;
  leaderboard?: CasinoRaceEntry[] | null;
}

export interface CasinoRaceEntry {
  rank: number;
  userId?: string | null;
  username?: string | null;
  avatarUrl?: string | null;
  /** Points. */
  amount?: number | null;
  isCurrentUser?: boolean | null;
  prize?: CasinoRacePrize | null;
}

export interface CasinoRacePrize {
  rank?: number | null;
  text?: string | null;
  total?: string | null;
  totalNumber?: number | null;
}

interface RaceRequest {
  slug?: string;
  limit?: number;
  signal: AbortSignal;
}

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

export async function fetchCasinoRace({ slug = 'all-race', limit, signal }: RaceRequest): Promise<CasinoRaceRecord> {
  const variables = { slug, ...(Number.isFinite(limit) && { limit }) };
  const data = await pokerGraphqlRequest<{ casinoRace: CasinoRaceRecord }>({ query: raceQuery, variables, signal });
  return data.casinoRace;
}
