/*
 * Fills in the countries of ranked players. The lists of players and results are first indexed by
 * id and by name; each row then takes its own country, or else one found by userId, by playerId
 * and last by name.
 */
import { readRankingRow } from '../../core/model/readTournament';
import type { TournamentRankingRow } from '../../protocol/tournament';
import { isRecord, toIdentifier, toList, toText, withFields, type JsonRecord } from '../../protocol/values';

/** The standings with the countries that only the lists of players and results may know. */
export function enrichRankingCountries(
  rankings: unknown,
  playerList: unknown,
  results: unknown,
): TournamentRankingRow[] {
  // Results come second so that their country overwrites the one from the player list under the
  // same id.
  const people = [...toList(playerList), ...toList(results)].filter(isRecord);
  const byId = new Map<string | null, string>();
  // Null marks a name with conflicting countries.
  const byName = new Map<unknown, string | null>();
  for (const person of people) {
    const country = readCountry(person);
    if (!country) continue;
    for (const id of listIds(person)) if (id) byId.set(id, country);
    const { username } = person;
    if (typeof username !== 'string') continue;
    // Two players of one name and different countries: the name says nothing.
    const isNew = !byName.has(username) || byName.get(username) === country;
    // Once null, a name stays null: after FR and IT, another FR does not match null and cannot
    // bring it back.
    byName.set(username, isNew ? country : null);
  }

  return toList(rankings)
    .filter(isRecord)
    .map((row) => {
      const [userId = null, playerId = null] = listIds(row);
      const countryCode =
        readCountry(row) ?? byId.get(userId) ?? byId.get(playerId) ?? byName.get(row.username) ?? undefined;
      return withFields(readRankingRow(row), { countryCode });
    });
}

function listIds({ playerId, userId }: JsonRecord): (string | null)[] {
  return [userId, playerId].map(toIdentifier);
}

function readCountry({ country, countryCode }: JsonRecord): string | null {
  return toText(countryCode) ?? toText(country);
}
