/*
 * Invents finished tournaments by walking back in time from now. For each step a series is drawn,
 * its last scheduled start before that moment is found, and a Tournament is filled with results
 * instead of being played. It is then recorded from the view of one entrant picked at random.
 * Tournaments with too few players are turned into cancelled ones.
 */
import type { Clock } from '../ground/clock';
import { randomBelow, type Random } from '../poker/random';
import { BotPeople } from '../tables/people';
import { inventResults } from '../tournaments/pastResults';
import { planTerms } from '../tournaments/planTerms';
import type { TournamentSeries } from '../tournaments/programme';
import { Tournament } from '../tournaments/Tournament';
import { recordTournament } from './recordTournament';
import type { TournamentRecord } from './TournamentRecord';

const HOUR_MS = 3_600_000;
const MINUTE_MS = 60_000;
/** From one of them to the one before it. */
const SHORTEST_PAUSE_MS = 4 * HOUR_MS;
const LONGEST_PAUSE_MS = 14 * HOUR_MS;
/**
 * A field of 40 lasts an hour.
 */
const MINUTES_PER_PLAYER = 1.5;

/** Tournaments of the programme that nobody has seen. The player, one of the entrants, is named by whoever reads the records. */
export function inventTournaments(
  count: number,
  series: readonly TournamentSeries[],
  random: Random,
  now: number,
): TournamentRecord[] {
  const people = new BotPeople(random, 'tournament-bot');
  // Keyed by id, because two draws may hit the same start of the same series. The second then
  // replaces the first and doesn't count, so the loop goes on until there are enough different
  // ones. With a count above 0, the series must not be empty.
  const records = new Map<string, TournamentRecord>();
  let time = now;
  while (records.size < count) {
    time -= SHORTEST_PAUSE_MS + random() * (LONGEST_PAUSE_MS - SHORTEST_PAUSE_MS);
    const record = playTournament(series[randomBelow(series.length, random)]!, time, people, random);
    records.set(record.id, record);
  }
  // They were drawn going back in time, so this puts the oldest draw first.
  return [...records.values()].reverse();
}

function playTournament(series: TournamentSeries, time: number, people: BotPeople, random: Random): TournamentRecord {
  const { bots, everyMs, offsetMs } = series;
  // Rounds down to the schedule: with a start every 60, an offset of 10 and a time of 135, it
  // gives 130.
  const startsAt = Math.floor((time - offsetMs) / everyMs) * everyMs + offsetMs;
  const tournament = new Tournament(planTerms(series, startsAt), createStoppedClock(startsAt));
  const { addOn, maxPlayers, minPlayers, rebuy } = tournament.terms;
  // The 1 is the player himself. With 5 to 8 bots there are 6 to 9 entrants, cut to what the
  // tournament can hold.
  const players = Math.min(maxPlayers, 1 + bots.least + randomBelow(bots.most - bots.least + 1, random));
  inventResults(tournament, {
    lastedMs: Math.round(players * MINUTES_PER_PLAYER * MINUTE_MS),
    people,
    players,
    random,
  });
  for (const entrant of tournament.entrants) {
    // From none up to and including the most that one player may take.
    entrant.rebuys = rebuy ? randomBelow(rebuy.mostPerPlayer + 1, random) : 0;
    entrant.addOns = addOn ? randomBelow(addOn.mostPerPlayer + 1, random) : 0;
  }
  // Has to follow inventResults, since it overwrites the outcome. The entrants stay, so the record
  // can still find the player among them.
  if (players < minPlayers) Object.assign(tournament, { phase: 'cancelled', endedAt: startsAt, handsPlayed: 0 });
  // Any entrant can be the player, so his place in the results is random too.
  const player = tournament.entrants[randomBelow(players, random)]!;
  return recordTournament(tournament, player.person.userId);
}

/**
 * Time stands still at the start, and timers are never run, so the tournament can't move on by
 * itself.
 */
function createStoppedClock(now: number): Clock {
  return { now: () => now, setTimeout: () => null, clearTimeout: () => {} };
}
