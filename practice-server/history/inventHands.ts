import { createId } from '../ground/ids';
import type { Action } from '../poker/bettingRound';
import { decide, TEMPERAMENTS } from '../poker/botMind';
import type { Card } from '../poker/cards';
import { dealCards } from '../poker/deal';
import { Hand, type HandEvent } from '../poker/hand';
import { viewFrom } from '../poker/playerView';
import { nextButton, nextPositions, type Positions } from '../poker/positions';
import { randomBelow, type Random } from '../poker/random';
import { timeToThink } from '../tables/botTurns';
import { planTables } from '../tables/defaultTables';
import { BotPeople, type BotPerson } from '../tables/people';
import type { HandGuest } from '../tables/SettledHand';
import type { TableSettings } from '../tables/TableSettings';
import type { HandRecord } from './HandRecord';
import { recordHand } from './recordHand';

interface Guest extends HandGuest {
  /** Null for the player whose past it is. */
  readonly bot: BotPerson | null;
  /**
   * Changes from hand to hand: playHand writes the outcome back, and playEvening refills it.
   */
  stack: number;
}

const DAY_MS = 24 * 3_600_000;
const HOUR_MS = 3_600_000;
const OPENING_HOUR = 18;
const LATEST_HOUR = 21;
/**
 * A visit is counted in hands, not in minutes.
 */
const SHORTEST_VISIT = 30;
const LONGEST_VISIT = 180;
/** From one hand to the next, and between two streets. */
const PAUSE_MS = 6_000;
const STREET_MS = 1_500;
/** After a hand a bot's seat may be somebody else's. */
const FAREWELL_CHANCE = 0.02;
/**
 * The bots take the seats from 1 up.
 */
const OWN_SEAT = 0;

/**
 * Evenings at the tables that nobody has seen, dealt by the same rules as any other. The player, who is named by
 * whoever reads the records, plays solidly. The last evening was yesterday's.
 */
export function inventHands(count: number, random: Random, now: number): HandRecord[] {
  const people = new BotPeople(random);
  const tables = planTables(10);
  const evenings: HandRecord[][] = [];
  // An evening has 30 to 179 hands, except that the last one takes what is left: with 20 to go it
  // has 20. A count of 0 gives no evening at all.
  for (let left = count; left > 0; left -= evenings.at(-1)!.length) {
    const hands = Math.min(left, SHORTEST_VISIT + randomBelow(LONGEST_VISIT - SHORTEST_VISIT, random));
    const hour = OPENING_HOUR + random() * (LATEST_HOUR - OPENING_HOUR);
    evenings.push(playEvening(tables[randomBelow(tables.length, random)]!, hands, hour * HOUR_MS, people, random));
  }
  // The call to setHours returns the timestamp of local midnight.
  const today = new Date(now).setHours(0, 0, 0, 0);
  return evenings.flatMap((hands, index) => {
    // With three evenings, the first lies three days before today and the last, at index 2, one
    // day before.
    const midnight = today - (evenings.length - index) * DAY_MS;
    return hands.map((hand) => ({ ...hand, startedAt: midnight + hand.startedAt, endedAt: midnight + hand.endedAt }));
  });
}

function playEvening(
  table: TableSettings,
  hands: number,
  from: number,
  people: BotPeople,
  random: Random,
): HandRecord[] {
  // Whoever sits down starts with the table's largest buy-in.
  const invite = (): Guest => {
    const bot = people.invite();
    const { avatarUrl, countryCode, userId, username } = bot;
    return { userId, username, avatarUrl, countryCode, bot, stack: table.maxBuyIn };
  };
  const guests = new Map<number, Guest>();
  for (let seat = 1; seat < table.seats; seat += 1) guests.set(seat, invite());
  guests.set(OWN_SEAT, { userId: '', username: '', bot: null, stack: table.maxBuyIn });

  const records: HandRecord[] = [];
  // Null before the first hand; after that, each hand's positions follow from those of the hand
  // before.
  let positions: Positions | null = null;
  let startedAt = Math.round(from);
  while (records.length < hands) {
    const seats = [...guests.keys()];
    positions = table.game === 'aof' ? nextButton(positions, seats) : nextPositions(positions, seats);
    const record = playHand(table, guests, positions, startedAt, random);
    records.push(record);
    startedAt = record.endedAt + PAUSE_MS;
    for (const [seat, guest] of guests) {
      // Comes after the hand is recorded, so the refill belongs to no hand. With a smallest buy-in
      // of 40, a stack of 19 is filled up and one of 20 is kept. It applies to the player as well
      // as to the bots.
      if (guest.stack < table.minBuyIn / 2) guest.stack = table.maxBuyIn;
      // The player never leaves, and no random number is drawn for him.
      if (!guest.bot || random() > FAREWELL_CHANCE) continue;
      people.sendHome(guest.bot);
      // Setting a key that the map already has keeps its place, so the loop doesn't visit the
      // newcomer again.
      guests.set(seat, invite());
    }
  }
  // The pool of people is shared by the evenings, so those still seated have to be sent home at
  // the end of each.
  for (const { bot } of guests.values()) if (bot) people.sendHome(bot);
  return records;
}

function playHand(
  table: TableSettings,
  guests: ReadonlyMap<number, Guest>,
  positions: Positions,
  startedAt: number,
  random: Random,
): HandRecord {
  const { ante, bigBlind, game, smallBlind } = table;
  const seats = [...guests.keys()];
  // Fresh objects, so the stacks from before the hand stay apart from the guests' own, which are
  // overwritten below.
  const players = seats.map((seat) => ({ seat, stack: guests.get(seat)!.stack }));
  const hand = new Hand({ game, ...positions, smallBlind, bigBlind, ante, players, deal: dealCards(seats, random) });
  const turns: { time: number; action: Action }[] = [];
  let time = startedAt;
  hand.start();
  while (hand.turn !== null) {
    const view = viewFrom(hand, hand.turn);
    // The player has no bot and so no temperament of his own; he gets the solid one.
    const action = decide(view, guests.get(hand.turn)!.bot?.temperament ?? TEMPERAMENTS.solid, random);
    // The thinking time is added before the turn is noted, so a turn carries the moment of the
    // action.
    time += Math.round(timeToThink(view, action, random));
    turns.push({ time, action });
    // The pause counts from after this action, so it delays the next turn and not this one.
    if (hand.act(action).length > 1) time += STREET_MS;
  }
  // Settling pays out the pot, so it has to come before the stacks are read.
  const shownCards = listShownCards(hand.settle());
  for (const { seat, stack } of hand.seats) guests.get(seat)!.stack = stack;
  // The map of guests is passed as it is, and recordHand must read it before playEvening puts
  // somebody else in a seat.
  const settled = {
    id: createId(),
    settings: table,
    startedAt,
    endedAt: time + STREET_MS,
    hand,
    players: guests,
    turns,
    shownCards,
  };
  return recordHand(settled, OWN_SEAT);
}

/**
 * Takes just the first event of the settlement. If that is no showdown, as when all but one have
 * folded, the map is empty. Hands that may stay hidden are left out.
 */
function listShownCards([showdown]: readonly HandEvent[]): ReadonlyMap<number, readonly Card[]> {
  const hands = showdown?.type === 'showdown' ? showdown.hands : [];
  return new Map(hands.filter(({ mustShow }) => mustShow).map(({ cards, seat }) => [seat, cards]));
}
