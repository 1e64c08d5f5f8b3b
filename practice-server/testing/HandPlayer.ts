import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { randomBelow, type Random } from '../poker/random';
import type { ShakyPage } from './ShakyPage';

/** Answers what the tables of a page ask of the player, each turn once and at random, and now and then buys chips. */
export class HandPlayer {
  private readonly answered = new Set<string>();

  constructor(private readonly random: Random) {}

  play({ client }: ShakyPage): void {
    for (const room of client.model.getState().joinedRooms) {
      this.answerTurn(client, room);
      this.buyChips(client, room);
    }
  }

  private answerTurn({ handler }: ShakyPage['client'], { availableActions: turn, roomId }: IJoinedRoomState): void {
    if (!turn || this.answered.has(turn.actionRequestId)) return;
    this.answered.add(turn.actionRequestId);
    const { type, minAmount } = turn.actions[randomBelow(turn.actions.length, this.random)]!;
    handler.sendAction(roomId, type, minAmount, turn.userId);
  }

  private buyChips({ handler, model }: ShakyPage['client'], room: IJoinedRoomState): void {
    const { roomId, showSitOptionsModal, sitOptions } = room;
    if (!showSitOptionsModal || !sitOptions?.gameState.balanceWarning || this.random() > 0.1) return;
    handler.sendBalanceUpdate(roomId, model.getState().user.id, sitOptions.buyInLimits.min);
  }
}
