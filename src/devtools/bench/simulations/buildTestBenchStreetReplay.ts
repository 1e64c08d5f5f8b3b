import { serverClock } from '../../../core/ServerClock';
import type { DealtStreet, GameplayEvent, GameplayEventIdentity } from '../../../protocol/gameplay';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import { FLOP_CARD_COUNT } from '../TestBenchConfiguration';

/** Far above what a fresh table has heard; each revision has room for all of its events. */
const FIRST_SEQUENCE = 1_000_000;
const SEQUENCES_PER_REVISION = 10;

type DistributiveOmit<Type, Key extends PropertyKey> = Type extends unknown ? Omit<Type, Key> : never;
/** What an event says, apart from whose and which it is. */
type EventContent = DistributiveOmit<GameplayEvent, keyof GameplayEventIdentity>;
type NamedContent = readonly [name: string, content: EventContent];

export interface TestBenchStreetReplay {
  /** The same table before its flop. */
  readonly initialState: IJoinedRoomState;
  readonly events: readonly GameplayEvent[];
}

/** Deals the board that lies on a table once more; the events are none when there is no flop. */
export function buildTestBenchStreetReplay(room: IJoinedRoomState, revision: number): TestBenchStreetReplay {
  // The hand is on the table already: only its board comes once more.
  const events = buildTestBenchStreetEvents(room, revision).filter(({ kind }) => kind !== 'handStarted');
  const initialState = events.length > 0 ? { ...room, communityCards: [], showdownEquity: null } : room;
  return { initialState, events };
}

/** The whole hand up to its board, its shown cards and its chances, as a server would tell it. */
export function buildTestBenchStreetEvents(room: IJoinedRoomState, revision: number): GameplayEvent[] {
  const { roomId, gameId, handId, communityCards } = room;
  if (!handId || communityCards.length < FLOP_CARD_COUNT) return [];
  const serverTime = serverClock.nowAsText();
  const firstSequence = FIRST_SEQUENCE + revision * SEQUENCES_PER_REVISION;
  const contents: NamedContent[] = [
    ['hand-started', { kind: 'handStarted' }],
    ...describeStreets(communityCards),
    ...describeShownCards(room),
    ...describeEquity(room),
  ];
  return contents.map(([name, content], index) => ({
    ...content,
    eventId: `test-bench-replay-${revision}-${name}`,
    roomId,
    gameId,
    handId,
    sequence: firstSequence + index,
    serverTime,
  }));
}

function describeStreets(board: readonly string[]): NamedContent[] {
  const describe = (street: DealtStreet, from: number, to: number): NamedContent => {
    const cards = board.slice(from, to);
    return [street, { kind: 'streetDealt', street, cards, cardsCount: cards.length, communityCardsCount: to }];
  };
  const streets = [describe('flop', 0, FLOP_CARD_COUNT)];
  if (board.length >= 4) streets.push(describe('turn', 3, 4));
  if (board.length >= 5) streets.push(describe('river', 4, 5));
  return streets;
}

function describeShownCards({ showdownCards }: IJoinedRoomState): NamedContent[] {
  const players = showdownCards
    .filter(({ show, cards }) => show && cards.length > 0)
    .map(({ userId, username, cards }) => ({ userId, username, cards: [...cards] }));
  return players.length > 0 ? [['hole-cards', { kind: 'showdownCardsRevealed', players }]] : [];
}

function describeEquity({ showdownEquity, communityCards }: IJoinedRoomState): NamedContent[] {
  if (showdownEquity?.communityCardsCount !== communityCards.length) return [];
  return [['equity', { ...showdownEquity, kind: 'allInEquityUpdated' }]];
}
