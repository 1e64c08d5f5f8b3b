/*
 * Runs a daily ranking in which the wagers of players compete with sixty invented runners. Players
 * collect points through addWager, while a runner's points follow from the time of day alone. Both
 * public methods call beginDay first, which clears the points and invites new runners when the day
 * has changed. describe then ranks everybody for now and for an hour ago, and builds its answer
 * from both lists.
 */
import type { AccountBook } from '../accounts/AccountBook';
import { toIsoTime, type Clock } from '../ground/clock';
import { seededRandom } from '../poker/random';
import { BotPeople, type Person } from '../tables/people';

interface Runner {
  readonly person: Person;
  /** At the end of the day. */
  readonly finalPoints: number;
  /** At which part of the day the player earns them; both from 0 to 1. */
  readonly start: number;
  readonly end: number;
}

interface Standing {
  readonly person: Person;
  readonly points: number;
}

const DAY_MS = 24 * 3_600_000;
const RUNNERS = 60;
const MOST_POINTS = 42_000;
const PRIZES_DOLLARS = [2_500, 1_500, 1_000, 750, 600, 500, 400, 350, 300, 250];
const SMALL_PRIZE_DOLLARS = 75;
const PAID_PLACES = 35;

/** The daily contest of the casino. One point for each dollar that is wagered there. */
export class CasinoRace {
  /**
   * No real day has this number, so the first call of beginDay sets one up.
   */
  private day = -1;
  private runners: readonly Runner[] = [];
  private readonly points = new Map<string, number>();

  constructor(
    private readonly book: AccountBook,
    private readonly clock: Clock,
  ) {}

  addWager(userId: string, cents: number): void {
    this.beginDay();
    // Wagers come in cents and points count dollars: 250 cents add 2.5 points.
    this.points.set(userId, (this.points.get(userId) ?? 0) + cents / 100);
  }

  describe(userId: string, limit: number) {
    this.beginDay();
    const now = this.clock.now();
    const ranking = this.rank(now);
    // Only the runners differ between the two rankings, since a player's total carries no times.
    const earlier = new Map(
      this.rank(now - 3_600_000).map((entry, index) => [entry.person.userId, { ...entry, rank: index + 1 }]),
    );
    const entries = ranking.map(({ person, points }, index) => {
      // Whoever isn't in the earlier ranking gets his present rank as the previous one, and 0 as
      // the previous amount.
      const previous = earlier.get(person.userId);
      return {
        rank: index + 1,
        previousRank: previous?.rank ?? index + 1,
        userId: person.userId,
        username: person.username,
        country: person.countryCode ?? null,
        countryName: null,
        avatarUrl: person.avatarUrl,
        amount: points,
        previousAmount: previous?.points ?? 0,
        isCurrentUser: person.userId === userId,
        prize: describePrize(index + 1),
      };
    });
    // The current user is looked up in the whole list, so he finds his place even beyond the
    // limit; without points he is null. The day ends a millisecond before the next one begins.
    return {
      id: `race-${this.day}`,
      slug: 'all-race',
      title: 'Daily Race',
      description: 'One point for each dollar that is wagered in the casino.',
      type: 'DAILY',
      status: 'active',
      dateFrom: toIsoTime(this.day * DAY_MS),
      dateTo: toIsoTime((this.day + 1) * DAY_MS - 1),
      totalEntries: entries.length,
      currentUser: entries.find(({ isCurrentUser }) => isCurrentUser) ?? null,
      top: entries.slice(0, 3),
      leaderboard: entries.slice(0, limit),
      prizes: Array.from({ length: PAID_PLACES }, (_, index) => describePrize(index + 1)),
    };
  }

  /** Yesterday's points are gone. */
  private beginDay(): void {
    // Whole days since the epoch, so the race changes at midnight UTC.
    const day = Math.floor(this.clock.now() / DAY_MS);
    if (day === this.day) return;
    this.day = day;
    this.points.clear();
    this.runners = inviteRunners(day);
  }

  private rank(time: number): Standing[] {
    // An hour ago may lie in yesterday: at 00:30 this would be about -0.02, and is held at 0.
    const partOfDay = Math.max(0, time / DAY_MS - this.day);
    const bots = this.runners.map(({ person, finalPoints, start, end }) => {
      // A runner with start 0.2 and end 0.6 has (0.5 - 0.2) / 0.4 = 75 % of his points at noon.
      // The limits keep him at 0 before his start and at his final points after his end.
      const progress = Math.min(1, Math.max(0, (partOfDay - start) / (end - start)));
      return { person, points: Math.round(finalPoints * progress) };
    });
    const players = [...this.points].map(([userId, points]) => {
      const { username, avatarUrl, profile } = this.book.get(userId);
      const person = { userId, username, avatarUrl, countryCode: profile?.countryCode };
      return { person, points: Math.round(points * 100) / 100 };
    });
    // Whoever has no points isn't listed. The sort is stable, so a player stands before a bot with
    // equal points.
    return [...players, ...bots].filter(({ points }) => points > 0).sort((one, other) => other.points - one.points);
  }
}

/** The same on each day, so that a restart changes nothing. */
function inviteRunners(day: number): Runner[] {
  const random = seededRandom(`race ${day}`);
  const people = new BotPeople(random, 'racer');
  // The cube makes high totals rare: a draw of 0.5 gives 42,000 × 0.125 = 5,250 points. The end
  // lies at least 0.2 after the start, so rank never divides by zero.
  return Array.from({ length: RUNNERS }, () => {
    // From -0.2 to 0.4, so about a third of the runners already have points at midnight. All draws
    // share one sequence; changing their order changes the whole field.
    const start = random() * 0.6 - 0.2;
    return {
      person: people.invite(),
      finalPoints: MOST_POINTS * random() ** 3,
      start,
      end: start + 0.2 + random() * 0.5,
    };
  });
}

function describePrize(rank: number) {
  if (rank > PAID_PLACES) return null;
  // Place 1 finds 2,500 and place 10 finds 250; places 11 to 35 lie beyond the list and get 75.
  const dollars = PRIZES_DOLLARS[rank - 1] ?? SMALL_PRIZE_DOLLARS;
  return { rank, text: `Place ${rank}`, total: String(dollars), totalNumber: dollars };
}
