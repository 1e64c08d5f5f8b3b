/*
 * Builds the winner event of one fixed hand. Nothing is evaluated here: hands, ranks and amounts
 * are constants, so the room is first compared with the fixtures, and a room that differs in
 * cards, board or side pot gives null. Roles go by position in the player list, which therefore
 * has to be in the order of the fixtures.
 */
import type { HandResult, WinnerDeclaredEvent } from '../../../protocol/gameplay';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../../protocol/room';
import { testBenchBoard, testBenchSettlement, testBenchTime } from '../state/testBenchFixtures';

const SEQUENCE = 1_500_000;
/**
 * They pay out 150 to the first player, 150 + 200 = 350 to the second and 100 back to the third.
 * The winners were all in, so what they win is also their whole balance afterwards.
 */
const { halfMainPot, sidePot, unmatchedReturn, holeCards } = testBenchSettlement;

/**
 * Two players tie for the main pot, one of them takes the side pot, and the third gets back what nobody matched. Null
 * for a table that doesn't show this very hand.
 */
export function buildTestBenchSettlementEvent(room: IJoinedRoomState): WinnerDeclaredEvent | null {
  const { roomId, gameId, handId, players } = room;
  const [short, middle, deep] = players;
  if (!handId || !short || !middle || !deep || !isSettledHand(room)) return null;
  return {
    kind: 'winnerDeclared',
    eventId: `${handId}-test-bench-settlement`,
    roomId,
    gameId,
    handId,
    sequence: SEQUENCE,
    serverTime: testBenchTime,
    street: 'river',
    winnerIds: [short.userId, middle.userId],
    byDefault: false,
    foldWin: false,
    winners: [
      {
        ...describeHand(short, ['AS', 'AH', 'KH', 'QD', 'JC'], [14, 13, 12, 11]),
        winAmount: halfMainPot,
        balanceAfterSettlement: halfMainPot,
        mainPotAmount: halfMainPot,
        sidePotAmounts: [],
      },
      {
        ...describeHand(middle, ['AS', 'AD', 'KH', 'QD', 'JC'], [14, 13, 12, 11]),
        winAmount: halfMainPot + sidePot,
        balanceAfterSettlement: halfMainPot + sidePot,
        mainPotAmount: halfMainPot,
        sidePotAmounts: [{ potIndex: 0, amount: sidePot }],
      },
    ],
    nonWinners: [{ ...describeHand(deep, ['8C', '8D', 'AS', 'KH', 'QD'], [8, 14, 13, 12]), winAmount: 0 }],
    returns: [{ userId: deep.userId, amount: unmatchedReturn }],
  };
}

/**
 * Every seat has to fit, also those beyond the fixture hands: they must have folded and hold no
 * cards. One more player still in the hand would make the fixed shares wrong.
 */
function isSettledHand({ players, communityCards, sidePots }: IJoinedRoomState): boolean {
  const hasItsCards = ({ cards, isFolded }: RoomPlayer, seat: number): boolean => {
    const expected = holeCards[seat];
    return expected ? isSameCards(cards, expected) : Boolean(isFolded) && !cards?.length;
  };
  return (
    players.every(hasItsCards) &&
    isSameCards(communityCards, testBenchBoard) &&
    sidePots.length === 1 &&
    sidePots[0]?.amount === sidePot
  );
}

/**
 * Order counts, so the same board reversed doesn't match. Missing cards have no length and fail
 * the first comparison, before any card is read.
 */
function isSameCards(cards: readonly string[] | null | undefined, expected: readonly string[]): boolean {
  return cards?.length === expected.length && expected.every((card, index) => card === cards[index]);
}

/**
 * All three hands are one pair, so just the five cards and the ranks differ. The pair's rank leads
 * and the side cards follow: 8, 14, 13, 12 for eights with ace, king and queen. The cards are
 * copied, so the event doesn't share its array with the room.
 */
function describeHand({ userId, username, cards }: RoomPlayer, bestFiveCards: string[], ranks: number[]): HandResult {
  return {
    userId,
    username,
    cards: [...(cards ?? [])],
    handCategory: 'one pair',
    handName: 'One Pair',
    winningCards: [],
    bestFiveCards,
    tieBreak: { category: 'one-pair', ranks },
  };
}
