import type { TournamentRankingRow } from '../../protocol/tournament';
import { isRecord, toAmount, toList, toText, type JsonRecord } from '../../protocol/values';

/** The standings with the countries that only the lists of players and results may know. */
export function enrichRankingCountries(
  rankings: unknown,
  playerList: unknown,
  results: unknown,
): TournamentRankingRow[] {
  const people = [...toList(playerList), ...toList(results)].filter(isRecord);
  const byId = new Map<unknown, string>();
  const byName = new Map<unknown, string | null>();
  for (const person of people) {
    const country = readCountry(person);
    if (!country) continue;
    for (const id of [person.userId, person.playerId]) if (typeof id === 'string') byId.set(id, country);
    const { username } = person;
    if (typeof username !== 'string') continue;
    // Two players of one name and different countries: the name says nothing.
    const isNew = !byName.has(username) || byName.get(username) === country;
    byName.set(username, isNew ? country : null);
  }

  return toList(rankings)
    .filter(isRecord)
    .map((row) => ({
      ...row,
      username: toText(row.username) ?? undefined,
      balance: toAmount(row.balance) ?? 0,
      position: toAmount(row.position) ?? undefined,
      prize: toAmount(row.prize) ?? undefined,
      countryCode:
        readCountry(row) ?? byId.get(row.userId) ?? byId.get(row.playerId) ?? byName.get(row.username) ?? undefined,
      eliminationTime: row.eliminationTime || null,
      registrationTime: row.registrationTime || null,
      chipsBeforeElimination: typeof row.chipsBeforeElimination === 'number' ? row.chipsBeforeElimination : null,
    })) as unknown as TournamentRankingRow[];
}

function readCountry({ country, countryCode }: JsonRecord): string | null {
  return toText(countryCode) ?? toText(country);
}
