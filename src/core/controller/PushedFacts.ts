/*
 * Writes facts pushed by the server into the model: balance and tickets into the user, connection
 * marks and activity lines into the joined room. Payloads arrive as unknown and are read with
 * tolerant converters, so unusable data mostly ends in no change. Room changes run through one
 * helper that looks the room up and applies a patch if there is one. A failed balance update is
 * sorted further: to the cash reload handling, to a notice about a pool reload, or to a reopened
 * top-up dialog.
 */
import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import { isRecord, toAmount, toNonNegativeNumber, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { describeCode } from '../describeCode';
import { readTickets } from '../model/readTickets';
import { readActivityMessage } from '../rooms/activityMessage';
import type { ControllerContext } from './ControllerContext';
import type { PushedFactOperations } from './operations';

const MAX_ACTIVITY_MESSAGES = 200;

/** What the server says beside the play: of the player's money and tickets, and of who is at his tables. */
export class PushedFacts implements PushedFactOperations {
  constructor(private readonly context: ControllerContext) {}

  readonly updateWalletBalance = (data: unknown): void => {
    const balance = toAmount(toRecord(data).amount);
    // Compared with null and not tested for truth, since a balance of 0 is a valid amount that
    // must be shown.
    if (balance !== null) this.context.model.setState(({ user }) => ({ user: { ...user, balance } }));
  };

  readonly updateUserTickets = (tickets: unknown): void => {
    this.context.model.setState(({ user }) => ({ user: { ...user, tickets: readTickets(tickets) } }));
  };

  readonly updatePlayerConnectionStatus = (data: unknown): void => {
    const { roomId, userId, isDisconnected } = toRecord(data);
    this.changeRoom(roomId, ({ players }) => {
      // Returning null skips the update, so a message about someone who is not at the table leaves
      // the state untouched and causes no needless notification.
      if (!players.some((player) => player.userId === userId)) return null;
      return {
        players: players.map((player) =>
          player.userId === userId ? { ...player, isDisconnected: Boolean(isDisconnected) } : player,
        ),
      };
    });
  };

  readonly addRoomActivityMessage = (data: unknown): void => {
    const { roomId, message } = toRecord(data);
    if (!isRecord(message)) return;
    const timestamp = this.context.serverClock.nowAsText();
    // The server clock supplies the timestamp only as a default: it is spread first, so a
    // timestamp inside the message's own data replaces it.
    const line = readActivityMessage({ ...message, data: { timestamp, ...toRecord(message.data) } });
    // The cut comes after the append, so the oldest line gives way: with 200 lines kept, the 201st
    // pushes out the first.
    this.changeRoom(roomId, ({ activityMessages }) => ({
      activityMessages: [...activityMessages, line].slice(-MAX_ACTIVITY_MESSAGES),
    }));
  };

  readonly handleBalanceUpdateFailed = (data: unknown): void => {
    const { money, operations } = this.context;
    const failure = toRecord(data);
    // Must come first. A rejection with a request id belongs to a reload that is being tracked,
    // and it is settled even if it names no room.
    if (failure.status === 'rejected' && failure.requestId) {
      operations.handleCashReloadResult(data);
      return;
    }
    const roomId = toText(failure.roomId);
    if (!roomId) return;
    // At a pool's table, or while an earlier reload is still unresolved, the top-up dialog must
    // not open, since it would invite a second reload.
    if (money.isQuickJoinRoom(roomId) || money.hasUnresolvedCashReload(roomId)) {
      this.reportRejectedPoolReload(roomId, failure);
      return;
    }
    console.error('Balance update failed in room:', roomId);
    this.reopenTopUpDialog(roomId, failure);
  };

  private findRoom(roomId: unknown): IJoinedRoomState | undefined {
    return typeof roomId === 'string' ? this.context.operations.getRoomState(roomId) : undefined;
  }

  /**
   * Does nothing if the id is not text, the room is not joined or the change returns null. The
   * callback gets the current room, so patches can build on its lists.
   */
  private changeRoom(roomId: unknown, change: (room: IJoinedRoomState) => RoomPatch | null): void {
    const room = this.findRoom(roomId);
    const state = room && change(room);
    if (state) this.context.operations.updateRoomState({ roomId: room.roomId, state });
  }

  private reportRejectedPoolReload(roomId: string, failure: JsonRecord): void {
    const { money, operations, texts } = this.context;
    const { reason: code } = failure;
    const reason = typeof code === 'string' ? describeCode(code) : texts.t('Cash:reload.unconfirmed');
    // Pending is asked anew and not simply cleared, because another reload of this room may still
    // be unresolved. The dialog is closed in the same patch.
    this.changeRoom(roomId, () => ({
      cashQuickJoinReloadPending: money.hasUnresolvedCashReload(roomId),
      cashQuickJoinReloadError: texts.t('Cash:reload.rejectedAdvice', { reason }),
      showSitOptionsModal: false,
    }));
    const message = texts.t('Cash:reload.poolRejected', { reason });
    // Told even if the room is no longer in the model, in which case the patch above had no
    // effect.
    operations.tell({ message, variant: 'warning', urgency: 'important' });
    operations.noteCashReloadRefusal(roomId, toText(code) ?? undefined);
  }

  private reopenTopUpDialog(roomId: string, failure: JsonRecord): void {
    this.changeRoom(roomId, (room) => {
      const limits = toRecord(failure.limits);
      // With || a limit of 0 falls back to the table's own, as a missing one does: 0 and 1500 at a
      // table with a minimum of 400 give 400 to 1500.
      const min = toNonNegativeNumber(limits.minBuyIn) || room.minBuyIn;
      const max = toNonNegativeNumber(limits.maxBuyIn) || room.maxBuyIn;
      return {
        showSitOptionsModal: true,
        sitOptions: {
          seatIndex: -1,
          buyInLimits: { min, max },
          gameState: {
            isGameActive: true,
            requiresChoice: false,
            balanceWarning: {
              type: 'notEnoughBalance',
              currentBalance: toNonNegativeNumber(failure.currentBalance),
              requiredAmount: toNonNegativeNumber(failure.requiredAmount),
              recommendedAmount: toNonNegativeNumber(failure.recommendedAmount),
              willSitOut: false,
              limits: { minBuyIn: min, maxBuyIn: max },
            },
          },
        },
      };
    });
  }
}
