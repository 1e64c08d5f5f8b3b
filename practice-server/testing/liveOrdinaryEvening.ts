/*
 * Plays a whole evening by clocks of its own, in steps of 50 ms, with one client and an ordinary
 * server in the same process. The seed decides the way of speaking, the delays and what the player
 * does. In each step both clocks move, frames and HTTP answers arrive, and only then do the
 * helpers act on the page and compare it with the room. What they find gathers in the visit, whose
 * complaints are the result.
 */
import { FakeTimers } from '../../src/core/testing/FakeTimers';
import type { JsonRecord } from '../../src/protocol/values';
import { answerQuery } from '../gateway/graphqlEndpoint';
import { preciousCoins } from '../ground/money';
import { randomBelow, seededRandom } from '../poker/random';
import { holdemTable } from '../tables/TableSettings';
import { planLevels } from '../tournaments/structures';
import { ChipWishes } from './ChipWishes';
import { Evening } from './Evening';
import { HandPlayer } from './HandPlayer';
import { MoneyWatch } from './MoneyWatch';
import { chooseSpeech } from './ordinarySpeech';
import { OrdinaryVisit } from './OrdinaryVisit';
import { PlaceWishes } from './PlaceWishes';
import { SeatWishes } from './SeatWishes';
import { planTournament } from './tournamentTerms';
import { TurnWatch } from './TurnWatch';

const STEP_MS = 50;
const ARRIVAL_MS = 6_000;
const EVENING_MS = 240_000;
const SHORTEST_WAY_MS = 300;
const LONGEST_WAY_MS = 800;
const GIFT_CENTS = 100_000;
const HOUR_MS = 3_600_000;
const TOURNAMENT_BOTS = 5;

const bots = { least: 2, most: 4 };
const tables = [
  holdemTable({ roomId: 'oak', name: 'Oak', bots }, 50, 100),
  holdemTable({ roomId: 'elm', name: 'Elm', bots }, 50, 100),
  holdemTable({ roomId: 'fir', name: 'Fir', bots, money: preciousCoins }, 50, 100),
  holdemTable({ roomId: 'ash', name: 'Ash', bots, pool: { poolId: 'Ash', tableNumber: 1 } }, 50, 100),
];

/** Small stacks, so that he loses them and buys new ones. `chips`: of each rebuy and add-on. */
const planGame = (gameId: string, chips: number) => ({
  gameId,
  maxPlayers: TOURNAMENT_BOTS + 1,
  startingChips: 300,
  levels: planLevels(20),
  rebuy: { price: 500, chips, mostPerPlayer: 9, lastLevel: 8, offerMs: 20_000 },
  addOn: { price: 500, chips, mostPerPlayer: 4, afterLevel: 2, durationMs: 40_000 },
});

/**
 * One player lives one evening at an ordinary server: he plays two tournaments at once, cash tables and a pool, and does
 * as people do. Gives what he finds wrong with it. `setFetch`: for what his page asks over HTTP.
 */
export async function liveOrdinaryEvening(seed: string, setFetch: (answer: typeof fetch) => void): Promise<string[]> {
  // Everything here draws from this one source, so one more draw, or another order of draws, makes
  // a different evening of the same seed.
  const random = seededRandom(seed);
  const clock = new FakeTimers();
  const { room } = new Evening({ tables, seed, clock, speed: 3 });
  const { faults, tournaments } = room;
  faults.dialect = chooseSpeech(random);
  // From 300 ms to just under 800. Three evenings in ten go without delays.
  const getDelay = (): number => SHORTEST_WAY_MS + randomBelow(LONGEST_WAY_MS - SHORTEST_WAY_MS, random);
  if (random() < 0.7) faults.delay = getDelay;

  const visit = new OrdinaryVisit({ clock, room }, random);
  const [chips, money] = [new ChipWishes(visit), new MoneyWatch(visit)];
  const wishes = [chips, new PlaceWishes(visit), new SeatWishes(visit)];
  const [hands, turns] = [new HandPlayer(random), new TurnWatch()];
  // Only listens: both helpers see each frame, and nothing is decided about it.
  faults.decide = (frame) => {
    chips.note(frame);
    money.note(frame);
    return undefined;
  };

  // The same room answers the page's questions over HTTP. The user is looked up at each request,
  // since he isn't known yet when this is set.
  setFetch(async (_, request) => {
    const { query, variables } = JSON.parse(String(request?.body)) as { query: string; variables: JsonRecord };
    return Response.json(
      await answerQuery(query, variables, { room, userId: visit.userId, origin: 'http://localhost' }),
    );
  });

  // Moves the server's clock and the client's by the same step; if one were left out, the two
  // sides would drift apart.
  const pass = async (durationMs: number, act: () => void): Promise<void> => {
    for (let time = 0; time < durationMs; time += STEP_MS) {
      clock.advance(STEP_MS);
      visit.client.environment.timers.advance(STEP_MS);
      // One frame may call forth another, so this goes on until none moves. The await lets
      // promises settle in between.
      while (visit.page.exchange()) await Promise.resolve();
      // Answers over HTTP take longer than those of a link.
      await new Promise((resolve) => setImmediate(resolve));
      act();
    }
  };
  // The last missed turn, kept so that one that stays missed over many steps is complained about
  // once.
  let missedTurn = '';
  const play = (): void => {
    if (!visit.isOnline) return;
    hands.play(visit.page);
    for (const wish of wishes) wish.play();
    money.look();
    const missed = turns.findMissedTurn(room, visit.page);
    if (missed && missed !== missedTurn) visit.complain('missed a turn', missed);
    missedTurn = missed;
    // An evening has 240,000 / 50 = 4,800 steps, so he loses his link once or twice on average.
    if (random() < 0.0003) visit.loseLink();
  };

  await pass(STEP_MS, () => {});
  visit.client.handler.login('Ann', 'secret');
  await pass(ARRIVAL_MS, () => {});
  room.cash.give(visit.userId, GIFT_CENTS);
  // They start in an hour, long after these four minutes, and each costs a hundred times his gift.
  for (const gameId of ['gala', 'ball', 'feast']) {
    tournaments.announce(
      planTournament(clock.now() + HOUR_MS, { gameId, templateId: gameId, buyIn: 100 * GIFT_CENTS }),
    );
  }
  // In three evenings of ten both games share one tournament id, and only the game id tells them
  // apart.
  const series = random() < 0.3 ? { tournamentId: 'series' } : {};
  for (const game of [planGame('g1', 300), planGame('g2', 400)]) {
    const tournament = tournaments.announce(planTournament(clock.now() + 1, { ...game, ...series }));
    // He registers before the bots: with five of them the six places are taken.
    tournaments.register(visit.userId, game.gameId);
    for (let bot = 0; bot < TOURNAMENT_BOTS; bot += 1) tournaments.admitBot(tournament);
    tournaments.start(tournament);
  }
  await pass(EVENING_MS, play);
  money.endBlock();
  room.close();
  return visit.complaints;
}
