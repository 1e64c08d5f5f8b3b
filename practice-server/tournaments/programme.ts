/*
 * Describes the tournaments that come back at regular intervals, as plain data. A series joins the
 * terms that stay the same with the rhythm, the time for registration and the number of bots;
 * `planTerms` adds a start time and makes one tournament of it. Entries spread `ordinaryTerms`
 * first and then override what differs, so a change there reaches the series that don't set the
 * field themselves. Money is in cents and time in milliseconds.
 */
import { ordinaryPayouts, payAfterTickets, planLevels } from './structures';
import type { TournamentTerms } from './terms';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

/** Named in the README, for who wants to try a protected tournament. */
const PRIVATE_TABLE_PASSWORD = 'copper kettle';

/**
 * What is left out depends on the single tournament and is filled in by `planTerms`. A new field
 * with a duration that should follow the speed has to be scaled there as well.
 */
export type FixedTerms = Omit<
  TournamentTerms,
  'gameId' | 'tournamentId' | 'templateId' | 'registrationOpensAt' | 'startsAt'
>;

/** A tournament that comes again and again. */
export interface TournamentSeries {
  /**
   * Becomes the first part of the game ids, so two series can't share one. After a change, entries
   * in the book under the old ids no longer match what is announced.
   */
  readonly templateId: string;
  readonly terms: FixedTerms;
  /**
   * From one start to the next. Together with `openForMs` it decides how many are open at once:
   * every 20 minutes and open for three hours makes nine, while Quick Six, with two minutes for
   * both, has one at a time.
   */
  readonly everyMs: number;
  /** After the full hour, or whatever `everyMs` counts from. */
  readonly offsetMs: number;
  /** So long before the start it is announced, and players can register. */
  readonly openForMs: number;
  /** So long after the start it can still be looked up; longer when people have played. */
  readonly keptForMs: number;
  /** How many bots want to play. */
  readonly bots: { readonly least: number; readonly most: number };
}

/**
 * A free tournament at a single table of six, without late registration, breaks, rebuys, add-ons,
 * tickets or a password. It has to be spread before a series' own fields, or it would overwrite
 * them. The array of levels is shared by the series that don't plan their own, so it must not be
 * changed in place.
 */
export const ordinaryTerms: FixedTerms = {
  name: '',
  imageName: null,
  game: 'texas',
  lateRegistrationMs: 0,
  entryMode: 'cash_only',
  buyIn: 0,
  entryFee: 0,
  guarantee: 0,
  minPlayers: 2,
  maxPlayers: 6,
  seatsPerTable: 6,
  startingChips: 1_500,
  levels: planLevels(45),
  breaks: null,
  rebuy: null,
  addOn: null,
  payouts: ordinaryPayouts,
  ticketPrizes: null,
  isEvent: false,
  password: null,
};

/**
 * Used by the tournament itself and by the satellite that gives tickets for it, so the template
 * and the price agree in both. A ticket is worth the buy-in and the fee: 5,000 + 500 = 5,500
 * cents.
 */
const summit = { templateId: 'summit', name: 'The Summit', buyIn: 5_000, entryFee: 500 };
/**
 * Sets the guarantee, the payouts and the number of ticket places of the satellite together. With
 * 2 the guarantee is 2 × 5,500 + 2,000 = 13,000 cents; another number changes all three.
 */
const SATELLITE_TICKETS = 2;

/**
 * Except for Glass Ceiling, `bots.least` reaches `minPlayers`, so these tournaments can take place
 * without people. Glass Ceiling needs two and gets one bot at most: a single person beside that
 * bot is enough for `start`, otherwise it is cancelled. `bots.most` stays within `maxPlayers`
 * throughout. Quick Six has to remain the first entry and keep its six players, because the test
 * of the away player takes its terms by index and adds five bots.
 */
export const eveningProgramme: readonly TournamentSeries[] = [
  {
    templateId: 'quick-six',
    terms: {
      ...ordinaryTerms,
      name: 'Quick Six',
      imageName: 'quick-six.svg',
      buyIn: 500,
      entryFee: 50,
      guarantee: 3_000,
      minPlayers: 6,
    },
    // One after the other, so that a short list of what comes next isn't full of them.
    everyMs: 2 * MINUTE_MS,
    offsetMs: 0,
    openForMs: 2 * MINUTE_MS,
    keptForMs: 12 * MINUTE_MS,
    bots: { least: 6, most: 6 },
  },
  {
    templateId: 'harbour-lights',
    terms: {
      ...ordinaryTerms,
      name: 'Harbour Lights',
      imageName: 'harbour-lights.svg',
      buyIn: 1_000,
      entryFee: 100,
      guarantee: 30_000,
      maxPlayers: 60,
      minPlayers: 12,
      startingChips: 3_000,
      levels: planLevels(90),
      lateRegistrationMs: 4 * MINUTE_MS,
      breaks: { everyLevels: 5, durationMs: MINUTE_MS },
    },
    // About as long as one lasts: there is always one that is running.
    everyMs: 20 * MINUTE_MS,
    offsetMs: 0,
    openForMs: 3 * HOUR_MS,
    keptForMs: 3 * HOUR_MS,
    bots: { least: 36, most: 46 },
  },
  {
    templateId: 'ember-rebuy',
    terms: {
      ...ordinaryTerms,
      name: 'Ember Rebuy',
      imageName: 'ember-rebuy.svg',
      buyIn: 300,
      entryFee: 30,
      guarantee: 7_500,
      maxPlayers: 36,
      minPlayers: 6,
      startingChips: 1_000,
      levels: planLevels(60),
      lateRegistrationMs: 3 * MINUTE_MS,
      rebuy: { price: 300, chips: 1_000, mostPerPlayer: 3, lastLevel: 4, offerMs: 20_000 },
      addOn: { price: 300, chips: 1_500, mostPerPlayer: 1, afterLevel: 4, durationMs: MINUTE_MS },
    },
    everyMs: 30 * MINUTE_MS,
    offsetMs: 15 * MINUTE_MS,
    openForMs: 4 * HOUR_MS,
    keptForMs: 4 * HOUR_MS,
    bots: { least: 12, most: 20 },
  },
  {
    templateId: 'summit-satellite',
    terms: {
      ...ordinaryTerms,
      name: 'Path to the Summit',
      imageName: 'summit-satellite.svg',
      buyIn: 1_000,
      entryFee: 100,
      // Beside the tickets there is something for the next one.
      guarantee: SATELLITE_TICKETS * (summit.buyIn + summit.entryFee) + 2_000,
      maxPlayers: 18,
      minPlayers: 6,
      levels: planLevels(50),
      payouts: payAfterTickets(SATELLITE_TICKETS),
      ticketPrizes: {
        places: SATELLITE_TICKETS,
        ticket: {
          name: `${summit.name} ticket`,
          templateId: summit.templateId,
          tournamentName: summit.name,
          value: summit.buyIn + summit.entryFee,
          validMs: 30 * DAY_MS,
        },
      },
    },
    everyMs: 20 * MINUTE_MS,
    offsetMs: 10 * MINUTE_MS,
    openForMs: 3 * HOUR_MS,
    keptForMs: 3 * HOUR_MS,
    bots: { least: 10, most: 13 },
  },
  {
    templateId: 'cellar-club',
    terms: {
      ...ordinaryTerms,
      name: 'Cellar Club',
      imageName: 'cellar-club.svg',
      buyIn: 1_000,
      entryFee: 100,
      guarantee: 5_000,
      maxPlayers: 12,
      minPlayers: 4,
      lateRegistrationMs: 3 * MINUTE_MS,
      password: PRIVATE_TABLE_PASSWORD,
    },
    everyMs: 30 * MINUTE_MS,
    offsetMs: 5 * MINUTE_MS,
    openForMs: 2 * HOUR_MS,
    keptForMs: 2 * HOUR_MS,
    bots: { least: 5, most: 8 },
  },
  {
    // By its name the home screen knows it, and announces it before all others.
    templateId: 'ultimate',
    terms: {
      ...ordinaryTerms,
      name: 'Ultimate $25 (Deepstack)',
      imageName: 'ultimate.svg',
      buyIn: 2_500,
      entryFee: 250,
      guarantee: 100_000,
      maxPlayers: 72,
      minPlayers: 12,
      startingChips: 5_000,
      levels: planLevels(90),
      lateRegistrationMs: 5 * MINUTE_MS,
    },
    everyMs: HOUR_MS,
    offsetMs: 45 * MINUTE_MS,
    openForMs: 5 * HOUR_MS,
    keptForMs: 3 * HOUR_MS,
    bots: { least: 34, most: 48 },
  },
  {
    templateId: summit.templateId,
    terms: {
      ...ordinaryTerms,
      ...summit,
      imageName: 'summit.svg',
      isEvent: true,
      entryMode: 'cash_or_ticket',
      guarantee: 250_000,
      maxPlayers: 90,
      minPlayers: 12,
      startingChips: 5_000,
      levels: planLevels(120),
      lateRegistrationMs: 6 * MINUTE_MS,
      breaks: { everyLevels: 5, durationMs: 2 * MINUTE_MS },
    },
    everyMs: 4 * HOUR_MS,
    offsetMs: 0,
    openForMs: 5 * DAY_MS,
    keptForMs: 3 * DAY_MS,
    bots: { least: 48, most: 66 },
  },
  {
    templateId: 'morning-freeroll',
    terms: {
      ...ordinaryTerms,
      name: 'Open House',
      imageName: 'morning-freeroll.svg',
      guarantee: 2_500,
      maxPlayers: 48,
      minPlayers: 6,
      levels: planLevels(60),
    },
    everyMs: 6 * HOUR_MS,
    offsetMs: 40 * MINUTE_MS,
    openForMs: 5 * DAY_MS,
    keptForMs: 3 * DAY_MS,
    bots: { least: 24, most: 40 },
  },
  {
    templateId: 'champions-table',
    terms: {
      ...ordinaryTerms,
      name: 'Champions’ Table',
      imageName: 'champions-table.svg',
      isEvent: true,
      entryMode: 'ticket_only',
      buyIn: 20_000,
      guarantee: 500_000,
      maxPlayers: 30,
      minPlayers: 6,
      startingChips: 5_000,
      levels: planLevels(120),
    },
    everyMs: DAY_MS,
    offsetMs: 20 * HOUR_MS,
    openForMs: 5 * DAY_MS,
    keptForMs: 3 * DAY_MS,
    bots: { least: 18, most: 27 },
  },
  {
    // Hardly anybody dares it, so it is mostly cancelled.
    templateId: 'glass-ceiling',
    terms: {
      ...ordinaryTerms,
      name: 'Glass Ceiling',
      imageName: 'glass-ceiling.svg',
      buyIn: 50_000,
      entryFee: 2_500,
      guarantee: 100_000,
      minPlayers: 2,
      maxPlayers: 6,
    },
    everyMs: 2 * HOUR_MS,
    offsetMs: 50 * MINUTE_MS,
    openForMs: 8 * HOUR_MS,
    keptForMs: DAY_MS,
    bots: { least: 0, most: 1 },
  },
];
