/*
 * Copies the winner and return indicators of the view state and adds a pulse key to each entry
 * and, where one is known, the stack to show. For each player it gathers the balance kept in the
 * presentation roster of the room, the balance in the joined room and the amounts of the event,
 * and leaves the choice between them to resolveSettlementDisplayBalance. The state that is passed
 * in keeps its own maps.
 */
import type { WinnerDeclaredEvent } from '../../protocol/gameplay';
import { findPlayer } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { toNonNegativeNumber } from '../../protocol/values';
import { selectPresentationRoster } from './presentationRosterStore';
import { resolveSettlementDisplayBalance } from './settlementBalance';
import type { GameRoomViewState } from './GameRoomViewState';

type Indicators = Pick<GameRoomViewState, 'winnerIndicators' | 'returnIndicators'>;

/** Gives everybody who gets chips the stack to show from now on, and a pulse that points to it. */
export function settleBalances(
  state: GameRoomViewState,
  event: WinnerDeclaredEvent,
  room: IJoinedRoomState,
  totalPot: number,
): Indicators {
  const { winners, returns = [] } = event;
  const frozenPlayers = selectPresentationRoster(state.presentationRosterStore, event.roomId)?.players ?? [];

  // Wins and returned chips are added up, so a player in both lists, with 130 won and 12 returned,
  // settles with 142 and shows one stack in both maps.
  const settle = (userId: string) => {
    const winner = winners.find((entry) => entry.userId === userId);
    const returned = returns.find((entry) => entry.userId === userId);
    const displayBalance = resolveSettlementDisplayBalance({
      frozenBalance: frozenPlayers.find((player) => player.userId === userId)?.balance,
      authoritativeBalance: findPlayer(room, userId)?.balance,
      winAmount: toNonNegativeNumber(winner?.winAmount) + toNonNegativeNumber(returned?.amount),
      balanceAfterSettlement: winner?.balanceAfterSettlement,
      isCanonicalHand: true,
      canonicalWinnerPublished: room.winners.some((entry) => entry.userId === userId),
      canonicalPotTotal: totalPot,
    });
    const balancePulseKey = `${event.eventId}:${userId}`;
    // An unknown stack is left out and not set to null, so the spread in settleAll adds no such
    // key.
    return displayBalance === null ? { balancePulseKey } : { balancePulseKey, displayBalance };
  };

  const settleAll = <Indicator>(indicators: ReadonlyMap<string, Indicator>): Map<string, Indicator> =>
    new Map([...indicators].map(([userId, indicator]) => [userId, { ...indicator, ...settle(userId) }]));
  return {
    winnerIndicators: settleAll(state.winnerIndicators),
    returnIndicators: settleAll(state.returnIndicators),
  };
}
