import { getBuyInPrecision } from '../../src/cash/vocabulary/cashAmounts';
import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { findPlayer, includesUser, isSittingOut } from '../../src/core/rooms/presence';
import { roundAtDecimals } from '../../src/figures/decimals';
import type { TurnCommand } from '../../src/protocol/room';
import { describeViewer, findTurnCommand } from '../../src/table/picture/viewer';
import { randomBelow, type Random } from '../poker/random';
import type { ShakyPage } from './ShakyPage';

export const LONGEST_THOUGHT_MS = 1_500;
/** Then he sees that his answer has changed nothing. */
const SECOND_TRY_MS = 2_500;

/**
 * Answers what the tables of a page ask of the player, at random and after a moment's thought. Now and then buys chips,
 * and comes back to the game.
 */
export class HandPlayer {
  /** When each request for an action is answered, by the clock of the page. */
  private readonly plans = new Map<string, number>();
  private page: ShakyPage | null = null;

  constructor(private readonly random: Random) {}

  play(page: ShakyPage): void {
    const { client } = page;
    if (page !== this.page) this.plans.clear();
    this.page = page;
    for (const room of client.model.getState().joinedRooms) {
      this.answerTurn(client, room);
      this.buyChips(client, room);
      this.comeBack(client, room);
    }
  }

  private answerTurn(client: ShakyPage['client'], room: IJoinedRoomState): void {
    const { roomId } = room;
    const turn = findShownTurn(room, client.model.getState().user.id);
    if (!turn) return;
    const { actionRequestId, actions, userId } = turn;
    const now = client.environment.timers.now();
    const plan = this.plans.get(actionRequestId) ?? now + randomBelow(LONGEST_THOUGHT_MS, this.random);
    this.plans.set(actionRequestId, plan > now ? plan : now + SECOND_TRY_MS);
    if (plan > now) return;
    const { type, minAmount } = actions[randomBelow(actions.length, this.random)]!;
    client.handler.sendAction(roomId, type, minAmount, userId);
  }

  private buyChips({ handler, model }: ShakyPage['client'], room: IJoinedRoomState): void {
    const { roomId, showSitOptionsModal, sitOptions } = room;
    if (!showSitOptionsModal || !sitOptions?.gameState?.balanceWarning || this.random() > 0.1) return;
    const { min, max } = sitOptions.buyInLimits;
    const amount = roundAtDecimals(min + this.random() * (max - min), getBuyInPrecision(room));
    handler.sendBalanceUpdate(roomId, model.getState().user.id, amount);
    handler.updateRoomState({ roomId, state: { showSitOptionsModal: false } });
  }

  private comeBack({ handler, model }: ShakyPage['client'], room: IJoinedRoomState): void {
    const viewer = findPlayer(room, model.getState().user.id);
    if (!viewer || !isSittingOut(viewer) || this.random() > 0.02) return;
    handler.sendAction(room.roomId, 'rejoinNextHand', 0, viewer.userId);
  }
}

/** Whose buttons the table shows. In their place it may say that the player sits out, or waits for the big blind. */
export function findShownTurn(room: IJoinedRoomState, userId: string): TurnCommand | null {
  const { player } = describeViewer(room, userId);
  const hasButtons = player && !isSittingOut(player) && !includesUser(room.playersWaitingForBB, userId);
  return hasButtons ? findTurnCommand(room, userId) : null;
}
