/*
 * Seats the players of a bench table. The fixtures supply the others, the viewer takes over the
 * hero's fixture with his own id and name, and a last pass numbers the seats once everybody has
 * his place. Mode, head count and turn decide whether the hero has a choice to make. A finished
 * hand is made from seated players by a separate function, which overwrites their money, cards and
 * fold flags by position.
 */
import type { RoomPlayer, TableAction } from '../../../protocol/room';
import type { TestBenchConfiguration } from '../TestBenchConfiguration';
import { createTestBenchFixturePlayers } from './createTestBenchFixturePlayers';
import {
  HERO_CALL_AMOUNT,
  HERO_MINIMUM_RAISE,
  heroHoleCards,
  testBenchHeroId,
  testBenchSettlement,
} from './testBenchFixtures';

/** Of a player who has nothing to decide. */
const hasDecided: Partial<RoomPlayer> = {
  subStatus: 'wasInGame',
  potentialActions: null,
  availableActions: null,
  hasActed: true,
  hasActedThisRound: true,
  hasActedThisTurn: true,
};

/** Where the hero sits at a full table. */
const heroSeats = { texas: 4, aof: 2 } as const;

export interface TestBenchViewer {
  readonly viewerUserId: string;
  readonly viewerUsername: string;
  readonly viewerAvatarUrl?: string;
  readonly baseUrl: string;
}

export interface TestBenchSeating
  extends
    TestBenchViewer,
    Pick<
      TestBenchConfiguration,
      'variant' | 'mode' | 'playerStatusIndicatorsVisible' | 'heroTurnActive' | 'occupiedSeatCount'
    > {}

/**
 * The hero's index points into the players; it is null just for an empty table.
 */
export interface SeatedTestBenchPlayers {
  readonly players: RoomPlayer[];
  readonly heroSeatIndex: number | null;
}

export function buildTestBenchPlayers(seating: TestBenchSeating): SeatedTestBenchPlayers {
  const { variant, occupiedSeatCount } = seating;
  if (occupiedSeatCount < 1) return { players: [], heroSeatIndex: null };

  const fixtures = createTestBenchFixturePlayers(seating.viewerUsername, seating.baseUrl);
  // The hero is taken out first and added later, hence one fewer. Asking for more players than
  // there are fixtures simply gives a smaller table.
  const others = fixtures
    .filter(({ userId }) => userId !== testBenchHeroId)
    .slice(0, occupiedSeatCount - 1)
    .map((player, index) => seatOther(player, index, seating));
  // The fixtures must contain the hero; there is no fallback if they don't.
  const hero = seatHero(
    fixtures.find(({ userId }) => userId === testBenchHeroId)!,
    seating,
  );
  // With five others at a texas table he gets seat 4 and one player sits behind him; with two
  // others it is min(4, 2) = 2, the last seat.
  const heroSeatIndex = Math.min(heroSeats[variant], others.length);
  const players = [...others.slice(0, heroSeatIndex), hero, ...others.slice(heroSeatIndex)];
  // Seat numbers are given after the hero is put in, so those of the fixtures don't count. The
  // first seat has the dealer button.
  return {
    players: players.map((player, seatIndex) => ({ ...player, seatIndex, isDealer: seatIndex === 0 })),
    heroSeatIndex,
  };
}

/** The hand is decided: the first three players are all in, the others have folded. */
export function settleTestBenchPlayers(players: readonly RoomPlayer[]): RoomPlayer[] {
  // Goes by position in the list, not by the seat number, so the players have to come in seat
  // order. With fewer than three, all of them are all in.
  return players.map((player, index) => {
    const holeCards = testBenchSettlement.holeCards[index];
    const isFolded = !holeCards;
    // Order matters: the decided flags come last and replace a sub-status such as 'disconnected'
    // as well. Folded players keep their balance and total bet.
    return {
      ...player,
      ...(holeCards && { balance: 0, totalBet: testBenchSettlement.totalBets[index] }),
      currentBet: 0,
      betAmount: 0,
      cards: holeCards ? [...holeCards] : null,
      isActiveInCurrentGame: !isFolded,
      hasFolded: isFolded,
      isFolded,
      hasFoldedInCurrentGame: isFolded,
      ...hasDecided,
    };
  });
}

/** With indicators, the first of them has lost his link and the second sits out. */
function seatOther(player: RoomPlayer, index: number, { playerStatusIndicatorsVisible }: TestBenchSeating): RoomPlayer {
  // The index counts the others before the hero is seated, so he is not the one meant. The
  // sub-status has to be spread after the decided flags, which would otherwise overwrite it.
  const isDisconnected = playerStatusIndicatorsVisible && index === 0;
  const isSitOut = playerStatusIndicatorsVisible && index === 1;
  return {
    ...player,
    ...hasDecided,
    isDisconnected,
    isSitOut,
    isIdle: isSitOut,
    ...(isDisconnected && { subStatus: 'disconnected' }),
  };
}

function seatHero(hero: RoomPlayer, seating: TestBenchSeating): RoomPlayer {
  // There is a choice just while a river is being bet on and somebody else is there. It is spread
  // after the decided flags to override them; otherwise these stand.
  const isBetting = seating.mode === 'river' && seating.occupiedSeatCount > 1;
  return {
    ...hero,
    userId: seating.viewerUserId,
    username: seating.viewerUsername.trim() || hero.username,
    avatarUrl: seating.viewerAvatarUrl?.trim() || hero.avatarUrl,
    cards: [...heroHoleCards],
    ...hasDecided,
    ...(isBetting && describeDecision(listHeroActions(hero, seating.variant), seating.heroTurnActive)),
  };
}

/** Also who isn't on turn yet may choose ahead. */
function describeDecision(actions: TableAction[], isOnTurn: boolean): Partial<RoomPlayer> {
  // On turn, the same actions are in both lists, as separate objects. Before his turn the
  // available ones are null, and he counts as having acted this turn.
  return {
    subStatus: isOnTurn ? 'issuingTurn' : 'wasInGame',
    potentialActions: actions.map((action) => ({ ...action })),
    availableActions: isOnTurn ? actions : null,
    hasActed: false,
    hasActedThisRound: false,
    hasActedThisTurn: !isOnTurn,
  };
}

/**
 * The top of a raise includes what already lies on the table, while all-in is the stack alone:
 * with 90 left and 10 bet, a raise goes up to 100 and all-in is 90.
 */
function listHeroActions(
  { balance = 0, currentBet = 0 }: RoomPlayer,
  variant: TestBenchConfiguration['variant'],
): TableAction[] {
  const fold = { type: 'fold', minAmount: 0, maxAmount: 0 };
  const allIn = { type: 'all-in', minAmount: balance, maxAmount: balance };
  if (variant === 'aof') return [fold, allIn];
  return [
    fold,
    { type: 'call', minAmount: HERO_CALL_AMOUNT, maxAmount: HERO_CALL_AMOUNT },
    { type: 'raise', minAmount: HERO_MINIMUM_RAISE, maxAmount: balance + currentBet },
    allIn,
  ];
}
