/*
 * Turns the series of a programme into tournaments, and takes each from its announcement to the
 * day it is forgotten. On opening it first fills in the past: recent starts are replayed by a
 * clock that catches up, older ones get invented results. After that a tick announces what comes
 * into view, and looks after each fixture: bots register, the tournament starts, and its results
 * go when their time is over. Times of the programme are divided by `speed` throughout.
 */
import type { Clock } from '../ground/clock';
import { randomBelow, seededRandom } from '../poker/random';
import { CatchUpClock } from './CatchUpClock';
import { inventResults } from './pastResults';
import { planTerms } from './planTerms';
import type { TournamentSeries } from './programme';
import type { Tournament } from './Tournament';
import type { Tournaments } from './Tournaments';

interface CalendarOptions {
  readonly clock: Clock;
  /** A day of the programme passes so many times faster. */
  readonly speed: number;
}

interface Fixture {
  readonly series: TournamentSeries;
  readonly tournament: Tournament;
  /** How many bots want to play. */
  readonly bots: number;
}

const TICK_MS = 1_000;
const MINUTE_MS = 60_000;
/** What began that recently is really played again from its first hand, so that some of it still goes on. */
const REPLAYED_MS = 25 * MINUTE_MS;
/** People want to see how they did. */
const OWN_RESULTS_KEPT_MS = 24 * 60 * MINUTE_MS;
const INVENTED_LENGTH_MS = 12 * MINUTE_MS;
/** Of the bots, where there is late registration. */
const PUNCTUAL_SHARE = 0.85;

/** Sees to it that there is always a tournament to play: announces them, lets bots register, and starts them. */
export class Calendar {
  private readonly clock: Clock;
  private readonly speed: number;
  /**
   * By game id. Whatever is in here is looked after at each tick until it is forgotten.
   */
  private readonly fixtures = new Map<string, Fixture>();
  /** By series: up to which start time everything is announced. */
  private readonly announcedUntil = new Map<TournamentSeries, number>();
  private timer: unknown = null;

  constructor(
    private readonly tournaments: Tournaments,
    private readonly series: readonly TournamentSeries[],
    { clock, speed }: CalendarOptions,
  ) {
    this.clock = clock;
    this.speed = speed;
  }

  /**
   * The look back has to come first: it sets for each series the time from which the tick goes on
   * announcing.
   */
  open(): void {
    for (const series of this.series) this.lookBack(series);
    this.tick();
  }

  /**
   * Ends only the ticking. Tournaments that are running are not stopped here.
   */
  close(): void {
    this.clock.clearTimeout(this.timer);
  }

  private tick(): void {
    // Announcing comes first, so that a new tournament gets its first bots in the same tick.
    for (const series of this.series) this.announceNext(series);
    for (const fixture of this.fixtures.values()) this.lookAfter(fixture);
    // Set anew after the work is done, so ticks never overlap. At speed 4 they come every 250 ms.
    this.timer = this.clock.setTimeout(() => this.tick(), TICK_MS / this.speed);
  }

  private announceNext(series: TournamentSeries): void {
    const now = this.clock.now();
    const last = this.announcedUntil.get(series)!;
    for (const startsAt of this.listStarts(series, last, now + series.openForMs / this.speed)) {
      this.announce(series, startsAt, this.clock);
    }
  }

  private lookAfter({ bots, series, tournament }: Fixture): void {
    const { phase, terms } = tournament;
    const now = this.clock.now();
    if (phase === 'completed' || phase === 'cancelled') {
      const hasPeople = tournament.entrants.some((entrant) => !entrant.bot);
      // Where people played, results stay for at least a real day, which `speed` doesn't shorten.
      const keptForMs = Math.max(series.keptForMs / this.speed, hasPeople ? OWN_RESULTS_KEPT_MS : 0);
      if (now > terms.startsAt + keptForMs) this.forget(tournament);
      return;
    }
    if (tournament.isRegistrationOpen || phase === 'announced') this.admitBots(tournament, bots);
    // After the bots were admitted: at the start time all punctual ones are wanted, and they
    // should be in before the first hand.
    if (phase === 'announced' && now >= terms.startsAt) this.tournaments.start(tournament);
  }

  /** Most of them register shortly before the start, some after it. */
  private admitBots(tournament: Tournament, bots: number): void {
    const { lateRegistrationMs, registrationOpensAt, startsAt } = tournament.terms;
    // The tournament's own clock, since a replayed one still lives in the past.
    const now = tournament.clock.now();
    const punctual = lateRegistrationMs > 0 ? PUNCTUAL_SHARE : 1;
    // The fourth power keeps them waiting: of 20 bots without late registration, 1 is in at half
    // the time, 13 at nine tenths, and 20 at the start.
    const early = Math.min(1, (now - registrationOpensAt) / (startsAt - registrationOpensAt)) ** 4;
    const late = lateRegistrationMs > 0 ? Math.max(0, (now - startsAt) / lateRegistrationMs) : 0;
    // With late registration, 17 of 20 are wanted at the start, and 18 when half of the late time
    // is over.
    const wanted = Math.floor(bots * Math.min(1, punctual * early + (1 - punctual) * late));
    for (let count = countBots(tournament); count < wanted && !tournament.isFull; count += 1) {
      this.tournaments.admitBot(tournament);
    }
  }

  // The time before the server was started

  private lookBack(series: TournamentSeries): void {
    const now = this.clock.now();
    const first = now - series.keptForMs / this.speed;
    // Needed even if no start falls into this stretch, because the tick counts on finding a time
    // here.
    this.announcedUntil.set(series, first);
    for (const startsAt of this.listStarts(series, first, now)) {
      if (startsAt > now - REPLAYED_MS / this.speed) this.replay(series, startsAt);
      else this.invent(series, startsAt);
    }
  }

  private replay(series: TournamentSeries, startsAt: number): void {
    // The clock begins at the start time, so the punctual bots register at once. Late ones may
    // follow with the ticks, if registration is still open by then.
    const clock = new CatchUpClock(this.clock, startsAt);
    const { bots, tournament } = this.announce(series, startsAt, clock);
    // People were in it when the server broke down: they have their money back.
    if (tournament.entrants.length > 0) this.tournaments.cancel(tournament);
    else {
      this.admitBots(tournament, bots);
      this.tournaments.start(tournament);
    }
    // Also needed after a cancellation, for until then this clock stays in the past.
    clock.catchUp();
  }

  private invent(series: TournamentSeries, startsAt: number): void {
    const { bots, tournament } = this.announce(series, startsAt, this.clock);
    // Entrants at this point were restored with the announcement, and no results may be invented
    // over their heads. Too few bots wouldn't have made a tournament either.
    if (tournament.entrants.length > 0 || bots < tournament.terms.minPlayers) {
      this.tournaments.cancel(tournament);
      // The cancelling is done now, but belongs to the time of the start.
      tournament.endedAt = startsAt;
      return;
    }
    // Seeded with the game id, so the same id gets the same length again.
    const random = seededRandom(tournament.terms.gameId);
    // Between 9.6 and 14.4 minutes at speed 1.
    const lastedMs = ((0.8 + 0.4 * random()) * INVENTED_LENGTH_MS) / this.speed;
    inventResults(tournament, { lastedMs, people: this.tournaments.people, players: bots, random });
  }

  // Series

  /** After `from`, up to `to`. */
  private listStarts({ everyMs, offsetMs }: TournamentSeries, from: number, to: number): number[] {
    const every = everyMs / this.speed;
    const offset = offsetMs / this.speed;
    const starts: number[] = [];
    // With a start every 10, an offset of 3, and a stretch from 13 to 33, the index begins at 2
    // and gives 23 and 33.
    for (let index = Math.floor((from - offset) / every) + 1; index * every + offset <= to; index += 1) {
      starts.push(Math.round(index * every + offset));
    }
    return starts;
  }

  private announce(series: TournamentSeries, startsAt: number, clock: Clock): Fixture {
    const terms = planTerms(series, startsAt, this.speed);
    const { least, most } = series.bots;
    // Both ends count: from 4 to 6 means 4 plus 0, 1 or 2.
    const bots = least + randomBelow(most - least + 1, seededRandom(terms.gameId));
    const fixture = { series, bots, tournament: this.tournaments.announce(terms, clock) };
    this.fixtures.set(terms.gameId, fixture);
    // Starts come in rising order, so the last one announced is also the latest.
    this.announcedUntil.set(series, startsAt);
    return fixture;
  }

  /**
   * Called while the tick goes through the fixtures, which a Map allows.
   */
  private forget(tournament: Tournament): void {
    this.fixtures.delete(tournament.terms.gameId);
    this.tournaments.forget(tournament);
  }
}

function countBots({ entrants }: Tournament): number {
  return entrants.filter((entrant) => entrant.bot).length;
}
