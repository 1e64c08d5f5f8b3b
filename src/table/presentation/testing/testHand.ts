/*
 * Builds gameplay events for tests. createHandEvents returns a function that adds identity and
 * numbering to the details it is given, and the other helpers make such details for equity updates
 * and dealt streets. The card counts of both come from one table, so they agree about a street.
 */
import type { GameplayEvent, GameplayEventIdentity, GameplayEventOf, PotEquity } from '../../../protocol/gameplay';
import type { HandIdentity } from '../handIdentity';

/** Everything of an event but what numbers it. */
type EventDetails = GameplayEvent extends infer Event
  ? Event extends GameplayEvent
    ? Omit<Event, keyof GameplayEventIdentity>
    : never
  : never;

export const testHand: HandIdentity = { roomId: 'r1', gameId: 'g1', handId: 'h1' };

/** Numbers the events of a hand as a server does. */
export function createHandEvents(hand: HandIdentity = testHand): (event: EventDetails) => GameplayEvent {
  // Each call of createHandEvents has its own counter: the first event is h1-1 again, so events
  // that belong to one sequence must come from the same function.
  let sequence = 0;
  return (event) => {
    sequence += 1;
    const eventId = `${hand.handId}-${sequence}`;
    return { ...event, ...hand, eventId, sequence, serverTime: '2026-01-01T00:00:00.000Z' } as GameplayEvent;
  };
}

/**
 * The two counts of a street add up to the five cards of a full board.
 */
const boards = {
  preFlop: { communityCardsCount: 0, cardsToCome: 5 },
  flop: { communityCardsCount: 3, cardsToCome: 2 },
  turn: { communityCardsCount: 4, cardsToCome: 1 },
  river: { communityCardsCount: 5, cardsToCome: 0 },
} as const;

export function equityOn(
  street: keyof typeof boards,
  pots: PotEquity[] = [potBetween('main', ['u1', 'u2'])],
): Omit<GameplayEventOf<'allInEquityUpdated'>, keyof GameplayEventIdentity> {
  return {
    kind: 'allInEquityUpdated',
    street,
    ...boards[street],
    method: 'exactEnumeration',
    sampleCount: 990,
    totalPossibleRunouts: 990,
    isApproximate: false,
    pots,
  };
}

export function potBetween(potId: string, playerIds: string[]): PotEquity {
  // Everybody gets an equal share: 50 each for two players, 25 each for four.
  const equityPercentage = 100 / playerIds.length;
  return {
    potId,
    kind: potId === 'main' ? 'main' : 'side',
    amount: 100,
    eligiblePlayerIds: playerIds,
    playerEquities: playerIds.map((playerId) => ({
      playerId,
      winPercentage: equityPercentage,
      tiePercentage: 0,
      equityPercentage,
    })),
  };
}

export function streetDealt(
  street: 'flop' | 'turn' | 'river',
  ...cards: string[]
): Omit<GameplayEventOf<'streetDealt'>, keyof GameplayEventIdentity> {
  // The board count follows from the street and not from the cards passed: a turn with one card
  // has cardsCount 1 and communityCardsCount 4.
  const { communityCardsCount } = boards[street];
  return { kind: 'streetDealt', street, cards, cardsCount: cards.length, communityCardsCount };
}
