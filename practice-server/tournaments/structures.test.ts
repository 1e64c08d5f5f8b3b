/*
 * Checks the arithmetic behind prizes and stages with fixed numbers, and then the places after a
 * double knockout in one played hand. The terms of the first tournament in the programme serve as
 * a base, and each test overrides only what it is about.
 */
import { expect, test } from 'vitest';
import { CHIP } from '../tables/TableSettings';
import { Evening } from '../testing/Evening';
import { planPrizes } from './prizes';
import { eveningProgramme } from './programme';
import { planStages } from './stages';
import { ordinaryPayouts, payAfterTickets } from './structures';
import type { TournamentTerms } from './terms';

const terms: TournamentTerms = {
  ...eveningProgramme[0]!.terms,
  gameId: 'g1',
  tournamentId: 't1',
  templateId: 'quick-six',
  registrationOpensAt: 0,
  startsAt: 0,
};

test.each([
  { name: 'cents that don’t divide go to the winner', players: 6, pool: 1_001, amounts: [651, 350] },
  { name: 'a heads-up has one prize', players: 2, pool: 999, amounts: [999] },
  { name: 'nothing was paid', players: 6, pool: 0, amounts: [0, 0] },
])('prizes: $name', ({ amounts, players, pool }) => {
  // For 6 players the shares are 65 and 35: of 1,001 cents that is 650.65 and 350.35. Rounded down
  // they leave one cent over, which makes the first prize 651.
  expect(planPrizes(terms, players, pool).map((prize) => prize.amount)).toEqual(amounts);
});

test('a satellite pays what its tickets leave to the first place without one', () => {
  const ticket = { name: 'Ticket', templateId: 'final', tournamentName: 'Final', value: 5_500, validMs: 1 };
  // The shares become 0, 0 and 100. The pool of 1,000 goes to the third place whole, so the value
  // of the tickets isn't taken from it here.
  const satellite = { ...terms, payouts: payAfterTickets(2), ticketPrizes: { places: 2, ticket } };
  expect(planPrizes(satellite, 12, 1_000)).toEqual([
    { amount: 0, ticket },
    { amount: 0, ticket },
    { amount: 1_000, ticket: null },
  ]);
});

test.each(ordinaryPayouts)('for $minPlayers to $maxPlayers players the shares add up', ({ percentages }) => {
  // An exact comparison works although some shares have halves, because 19.5 or 10.5 are exact in
  // binary. Shares such as 0.1 could miss 100 by a rounding error.
  expect(percentages.reduce((sum, percentage) => sum + percentage, 0)).toBe(100);
});

test('the add-on break takes the place of an ordinary one, and the last level never ends', () => {
  const levels = Array.from({ length: 5 }, () => ({ ...terms.levels[0]!, durationMs: 100 }));
  const addOn = { price: 1, chips: 1, mostPerPlayer: 1, afterLevel: 2, durationMs: 30 };
  // An ordinary break is due after levels 2 and 4. After level 2 only the add-on break of 30
  // comes, so level 3 starts at 1,230 and not at 1,210 or 1,240.
  const stages = planStages({ ...terms, levels, addOn, breaks: { everyLevels: 2, durationMs: 10 } }, 1_000);
  expect(stages.map(({ kind, level, endsAt }) => [kind, level, endsAt])).toEqual([
    ['level', 1, 1_100],
    ['level', 2, 1_200],
    ['addOnBreak', 2, 1_230],
    ['level', 3, 1_330],
    ['level', 4, 1_430],
    ['scheduledBreak', 4, 1_440],
    ['level', 5, Infinity],
  ]);
});

test('of two who lose everything in one hand, the one with more chips comes out higher', () => {
  const evening = new Evening({ tables: [] });
  const { tournaments } = evening.room;
  const tournament = tournaments.announce({ ...terms, minPlayers: 3, startsAt: evening.clock.now() });
  for (let bots = 0; bots < 3; bots += 1) tournaments.admitBot(tournament);
  tournaments.start(tournament);
  const { table } = tournament.tables[0]!;
  const [first, second, third] = table.players;
  for (const [player, chips] of [
    [first, 1_000],
    [second, 3_000],
    [third, 500],
  ] as const) {
    // The table counts a stack in units of CHIP and the entrant in whole chips, so both must be
    // set alike.
    player!.stack = chips * CHIP;
    tournament.findEntrant(player!.userId)!.chips = chips;
  }
  table.script.decide = ({ actions }) => ({ type: actions.some(({ type }) => type === 'all-in') ? 'all-in' : 'check' });
  // The second player wins with three aces. The third has the better losing hand, A K Q 9 8
  // against A K Q 9 7, so only the chips before the hand can put the first above the third.
  table.script.cards.push({
    holeCards: { [first!.seat]: ['7D', '2C'], [second!.seat]: ['AS', 'AH'], [third!.seat]: ['8D', '3C'] },
    board: ['AC', 'KD', 'QH', '9S', '4S'],
  });
  evening.clock.advance(60_000);
  expect(tournament.phase).toBe('completed');
  expect(tournament.standings.map(({ entrant }) => entrant.person.userId)).toEqual(
    [second, first, third].map((player) => player!.userId),
  );
});
