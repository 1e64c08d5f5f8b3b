/*
 * Fills in a tournament as if it had been played: invents bots, shuffles them into a finishing
 * order, spreads their eliminations over the given time and marks the tournament completed.
 */
import type { Random } from '../poker/random';
import type { BotPeople } from '../tables/people';
import { createEntrant } from './Entrant';
import { countTables, shuffle } from './seating';
import { planStages } from './stages';
import type { Tournament } from './Tournament';

const HANDS_PER_PLAYER = 5;
const LAST_PLACE_AFTER = 0.15;

/** How a tournament ended that nobody of today has seen. `lastedMs`: from the first hand to the last. */
export function inventResults(
  tournament: Tournament,
  { lastedMs, people, players, random }: { lastedMs: number; people: BotPeople; players: number; random: Random },
): void {
  const { seatsPerTable, startingChips, startsAt } = tournament.terms;
  const bots = Array.from({ length: players }, () => people.invite());
  const entrants = bots.map((bot) => createEntrant(bot, { bot, registeredAt: startsAt }));
  // Sent home at once, since the results need just their persons, not seated bots.
  for (const bot of bots) people.sendHome(bot);
  const tables = countTables(players, seatsPerTable);
  const [winner, ...losers] = shuffle(entrants, random);
  // Reversed, so the first to go out has order 1. With six players the five losers leave after
  // 0.32, 0.49, 0.66, 0.83 and 1.0 of the time, so the last elimination falls on the end.
  for (const [index, loser] of losers.reverse().entries()) {
    const share = LAST_PLACE_AFTER + ((1 - LAST_PLACE_AFTER) * (index + 1)) / losers.length;
    loser.elimination = {
      order: index + 1,
      at: Math.round(startsAt + share * lastedMs),
      chipsBefore: 10 * Math.round((startingChips * (0.2 + random())) / 10),
      tableNumber: 1 + (index % tables),
    };
  }
  // The winner holds all the chips that came into play. At least one player is needed.
  winner!.chips = players * startingChips;
  Object.assign(tournament, {
    phase: 'completed',
    entrants,
    stages: planStages(tournament.terms, startsAt),
    startedAt: startsAt,
    endedAt: startsAt + lastedMs,
    updatedAt: startsAt + lastedMs,
    startingPlayers: players,
    startingTables: tables,
    tablesOpened: tables,
    handsPlayed: players * HANDS_PER_PLAYER,
  } satisfies Partial<Tournament>);
}
