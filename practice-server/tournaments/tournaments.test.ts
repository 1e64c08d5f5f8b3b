/*
 * Plays whole tournaments at random on a fake clock and checks that chips, seats, places and money
 * add up. A seed, which stands in the test's name, decides the terms, the number of bots and what
 * the players do, so a failing evening can be played again. One test looks for faults after each
 * step and settles the accounts at the end. The other breaks off on the way and checks what a new
 * server makes of the stored accounts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FakeTimers } from '../../src/core/testing/FakeTimers';
import type { TableAction } from '../../src/protocol/room';
import { randomBelow, seededRandom, type Random } from '../poker/random';
import { countMoney, Evening, type Guest } from '../testing/Evening';
import { RUN_LENGTH } from '../testing/longRuns';
import { MortalStorage } from '../testing/MortalStorage';
import { getPrize } from './prizes';
import { ordinaryPayouts, payAfterTickets, planLevels } from './structures';
import type { TournamentTerms } from './terms';
import type { Tournament } from './Tournament';

const names = ['Ann', 'Bob', 'Cem', 'Dee'];
const WALLET_CENTS = 100_000;
const ALL_MONEY_CENTS = names.length * WALLET_CENTS;
const LONGEST_STEP_MS = 4_000;
const LONGEST_TOURNAMENT_MS = 3 * 3_600_000;
/** A hand at another table may take so long before that table can send somebody over. */
const LONGEST_IMBALANCE_MS = 120_000;

const sum = (amounts: readonly number[]): number => amounts.reduce((total, amount) => total + amount, 0);

/** Anything that a tournament may consist of, some of it at a time. */
function planTerms(random: Random, startsAt: number): TournamentTerms {
  // Each call draws from the seeded source, so adding, dropping or moving one gives the same seed
  // another evening from there on.
  const chance = (share: number): boolean => random() < share;
  // 0 means no satellite. Both payouts and ticketPrizes hang on this number, so there are as many
  // shares of zero as places that win a ticket.
  const tickets = chance(0.25) ? 1 + randomBelow(3, random) : 0;
  const ticket = {
    name: 'Final ticket',
    templateId: 'final',
    tournamentName: 'Final',
    value: 3_300,
    validMs: 86_400_000,
  };
  // These amounts seldom divide evenly, so a lost cent shows: seven buy-ins make 7,007, of which
  // 65% is 4,554.55.
  return {
    gameId: 'g1',
    tournamentId: 't1',
    templateId: 'template',
    name: 'Night Vault',
    imageName: null,
    game: 'texas',
    registrationOpensAt: startsAt - 60_000,
    startsAt,
    lateRegistrationMs: chance(0.5) ? 240_000 : 0,
    entryMode: 'cash_only',
    buyIn: 1_001,
    entryFee: 99,
    guarantee: chance(0.4) ? 20_007 : 0,
    minPlayers: 2,
    maxPlayers: 100,
    seatsPerTable: chance(0.3) ? 4 : 6,
    startingChips: 1_500,
    levels: planLevels(45),
    breaks: chance(0.5) ? { everyLevels: 3, durationMs: 60_000 } : null,
    rebuy: chance(0.5) ? { price: 500, chips: 1_500, mostPerPlayer: 2, lastLevel: 4, offerMs: 20_000 } : null,
    addOn: chance(0.5) ? { price: 700, chips: 2_000, mostPerPlayer: 1, afterLevel: 4, durationMs: 60_000 } : null,
    payouts: tickets ? payAfterTickets(tickets) : ordinaryPayouts,
    ticketPrizes: tickets ? { places: tickets, ticket } : null,
    isEvent: false,
    password: null,
  };
}

/** Plays without much thought, takes offers or not, and is sometimes away. */
class Player {
  private readonly guest: Guest;
  readonly userId: string;

  constructor(
    private readonly evening: Evening,
    name: string,
    private readonly random: Random,
  ) {
    this.guest = evening.connect();
    this.guest.say('authentication/login', { username: name, password: 'secret' });
    this.userId = this.guest.userId;
  }

  act(): void {
    const { tournaments } = this.evening.room;
    const turns = this.guest.told.filter((frame) => frame.name === 'room/playerTurn');
    // Emptied before the answers go out, so that frames which arrive meanwhile are kept for the
    // next call.
    this.guest.told = [];
    for (const { data: turn } of turns) {
      const actions = turn.availableActions as TableAction[];
      const { type, minAmount: amount } = actions[randomBelow(actions.length, this.random)]!;
      // About one turn in ten gets no answer, and as its frame is already dropped, it never will.
      // The table has to go on by the clock.
      if (this.random() < 0.9)
        this.guest.say('room/playerTurnResponse', { ...turn, action: type, amount, userId: turn.playerId });
    }
    // Tried without looking whether an offer stands, so calls at the wrong time are part of the
    // test.
    if (this.random() < 0.2) tournaments.acceptRebuy(this.userId, 'g1');
    if (this.random() < 0.2) tournaments.acceptAddOn(this.userId, 'g1');
  }
}

/** Empty when all is well at this moment. */
function findFault(tournament: Tournament): string {
  const { chipsInPlay, entrants, playersLeft, standings, tables } = tournament;
  const chips = sum(entrants.map((entrant) => entrant.chips));
  if (chips !== chipsInPlay) return `${chips} chips in place of ${chipsInPlay}`;
  if (standings.length !== entrants.length) return 'Somebody has no place';
  const seated = tables.flatMap(({ table }) => table.players.map((player) => player.userId));
  if (new Set(seated).size !== seated.length) return 'Somebody sits twice';
  const isSeatedRightly = playersLeft.every(({ person }) => seated.includes(person.userId));
  const isOver = tournament.phase === 'completed';
  // As nobody sits twice, equal counts mean that exactly the players left are seated; one who is
  // out but still sits would make them differ. Once the tournament is completed, seats no longer
  // matter.
  return isOver || (isSeatedRightly && seated.length === playersLeft.length)
    ? ''
    : 'Somebody without a seat is still in';
}

/**
 * Keeps the moment since when the table sizes have differed by more than one. It has to be asked
 * after each step, as it notices a balance in between only when called.
 */
class BalanceWatch {
  private since: number | null = null;

  isTooLong({ currentBreak, tables }: Tournament, now: number): boolean {
    const sizes = tables.map(({ table }) => table.players.length);
    // Sizes of 6, 6 and 4 are out of balance, 6 and 5 are not. Without tables this gives
    // -Infinity, which counts as balanced.
    const isBalanced = Math.max(...sizes) - Math.min(...sizes) <= 1;
    if (isBalanced || currentBreak) this.since = null;
    else this.since ??= now;
    return this.since !== null && now - this.since > LONGEST_IMBALANCE_MS;
  }
}

function prepare(seed: string, storage: MortalStorage) {
  const random = seededRandom(seed);
  const evening = new Evening({ seed, storage, tables: [] });
  const players = names.map((name) => new Player(evening, name, random));
  const { tournaments } = evening.room;
  const tournament = tournaments.announce(planTerms(random, evening.clock.now() + 1_000));
  // The first player stays out here, and may come in late in the test of a whole tournament.
  for (const { userId } of players.slice(1)) expect(tournaments.register(userId, 'g1')).toBeNull();
  for (let bots = randomBelow(40, random); bots > 0; bots -= 1) tournaments.admitBot(tournament);
  evening.clock.advance(1_000);
  return { evening, players, random, tournament, tournaments };
}

// The void matters: Vitest takes a function returned from beforeEach for a clean-up and would call
// the spy.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => vi.restoreAllMocks());

test.each(Array.from({ length: 6 * RUN_LENGTH }, (_, index) => `evening ${index}`))(
  'a whole tournament adds up (%s)',
  (seed) => {
    const storage = new MortalStorage();
    const { evening, players, random, tournament, tournaments } = prepare(seed, storage);
    const { clock, room } = evening;
    const balance = new BalanceWatch();
    tournaments.start(tournament);
    const start = clock.now();
    let paid = 0;
    while (tournament.phase === 'running' && clock.now() < start + LONGEST_TOURNAMENT_MS) {
      if (random() < 0.02) tournaments.register(players[0]!.userId, 'g1');
      if (random() < 0.02 && tournament.isLateRegistrationActive) tournaments.admitBot(tournament);
      for (const player of players) player.act();
      // Read after the players have acted and before the clock moves on, because the entries are
      // gone from the accounts once the prizes are paid. The last value is what the final sum
      // needs.
      paid = sum(room.book.all.flatMap((account) => account.entries.map((entry) => entry.paid)));
      clock.advance(randomBelow(LONGEST_STEP_MS, random));
      expect(findFault(tournament)).toBe('');
      expect(balance.isTooLong(tournament, clock.now())).toBe(false);
    }

    const { entrants, prizePool, prizes, standings } = tournament;
    expect(tournament.phase).toBe('completed');
    expect(entrants.filter((entrant) => !entrant.elimination)).toHaveLength(1);
    // The winner has no elimination and adds nothing, so n entrants must give n - 1 different
    // orders.
    expect(new Set(entrants.flatMap((entrant) => entrant.elimination?.order ?? []))).toHaveLength(entrants.length - 1);
    expect(sum(prizes.map((prize) => prize.amount))).toBe(prizePool);
    const people = standings.filter(({ entrant }) => !entrant.bot);
    const won = people.map(({ position }) => getPrize(prizes, position));
    // Bots have no wallet here, so only what people paid and won counts. If three paid 1,100 each
    // and won 5,000 together, the wallets must hold 400,000 - 3,300 + 5,000 = 401,700.
    expect(sum(room.book.all.map((account) => account.wallet))).toBe(
      ALL_MONEY_CENTS - paid + sum(won.map(({ amount }) => amount)),
    );
    expect(room.book.all.flatMap((account) => account.tickets)).toHaveLength(won.filter(({ ticket }) => ticket).length);
    expect(tournament.history!.events.map((event) => event.seq)).toEqual(
      tournament.history!.events.map((_, index) => index + 1),
    );
    const places = tournament.history!.events.flatMap((event) =>
      event.type === 'player_elimination' ? [event.position] : [],
    );
    // Places count down without gaps or ties: five eliminations give 6, 5, 4, 3, 2, and the winner
    // has no such event.
    expect(places).toEqual(places.map((_, index) => places.length + 1 - index));
    const hadFinalTable = tournament.history!.events.some(({ type }) => type === 'final_table_formed');
    // It stays one while the winner is celebrated there.
    expect(tournament.isFinalTable || !hadFinalTable).toBe(true);
    clock.advance(60_000);
    expect(tournaments.rooms.size).toBe(0);
  },
);

test.each(Array.from({ length: 4 * RUN_LENGTH }, (_, index) => `night ${index}`))(
  'a server that dies owes nobody anything (%s)',
  (seed) => {
    const storage = new MortalStorage();
    const { evening, players, random, tournament, tournaments } = prepare(seed, storage);
    tournaments.start(tournament);
    storage.dieAtWrite(randomBelow(3, random), random() < 0.5);
    // The storage may outlive this time. Then the evening is dropped in the middle of play, and
    // the next server has to settle that as well.
    const end = evening.clock.now() + randomBelow(600_000, random);
    while (!storage.isDead && evening.clock.now() < end && tournament.phase === 'running') {
      try {
        for (const player of players) player.act();
      } catch {
        // This request found the server dead.
      }
      evening.clock.advance(randomBelow(LONGEST_STEP_MS, random));
    }

    // It may have paid the prizes with its last breath.
    const isDecided = storage.read().every((account) => account.entries.length === 0);
    // Whether prizes were paid has to be known before this: afterwards no account may have an
    // entry left in either case. The new clock goes on from the time of the old one.
    const next = new Evening({
      storage: MortalStorage.after(storage),
      tables: [],
      clock: new FakeTimers(evening.clock.now()),
    });
    const accounts = next.room.book.all;
    expect(accounts.flatMap((account) => account.entries)).toEqual([]);
    // Without prizes each player must have the full 100,000 back, fees and rebuys included. With
    // prizes the amounts differ by result, so only the empty entries are checked.
    if (!isDecided) expect(accounts.map(countMoney)).toEqual(names.map(() => WALLET_CENTS));
  },
);
