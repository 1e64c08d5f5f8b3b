import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import { isRecord, toAmount, toNonNegativeNumber, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { describeCode } from '../describeCode';
import { readTickets } from '../model/readTickets';
import { readActivityMessage } from '../rooms/activityMessage';
import type { ControllerContext } from './ControllerContext';
import { findNoticeText } from './findNoticeText';
import { getSnackbarOptions } from './notificationKinds';
import type { NotificationThrottle } from './NotificationThrottle';
import type { CloseSnackbar, EnqueueSnackbar, NoticeOperations, NotificationOptions } from './operations';

const NOTICE_DURATION_MS = 5000;
const MAX_ACTIVITY_MESSAGES = 200;

/** Notices to the player, and the small facts that the server pushes beside the play. */
export class Notices implements NoticeOperations {
  private readonly snackbars: { enqueue: EnqueueSnackbar; close: CloseSnackbar } = {
    enqueue: () => undefined,
    close: () => {},
  };

  constructor(
    private readonly context: ControllerContext,
    private readonly throttle: NotificationThrottle,
  ) {}

  readonly setEnqueueSnackbar = (enqueue: EnqueueSnackbar): void => {
    this.snackbars.enqueue = enqueue;
  };

  readonly setCloseSnackbar = (close: CloseSnackbar): void => {
    this.snackbars.close = close;
  };

  readonly closeSnackbar: CloseSnackbar = (key) => this.snackbars.close(key);

  readonly showNotification = (message: string, options: NotificationOptions = {}, force = false): void => {
    if (!force) {
      if (!this.throttle.shouldAllowNotification()) return;
      this.throttle.recordNotification();
    }
    this.snackbars.enqueue(message, options);
  };

  readonly updateWalletBalance = (data: unknown): void => {
    const balance = toAmount(toRecord(data).amount);
    if (balance !== null) this.context.model.setState(({ user }) => ({ user: { ...user, balance } }));
  };

  readonly updateUserTickets = (tickets: unknown): void => {
    this.context.model.setState(({ user }) => ({ user: { ...user, tickets: readTickets(tickets) } }));
  };

  readonly updatePlayerConnectionStatus = (data: unknown): void => {
    const { roomId, userId, isDisconnected } = toRecord(data);
    this.changeRoom(roomId, ({ players }) => {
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
    const line = readActivityMessage({ ...message, data: { timestamp, ...toRecord(message.data) } });
    this.changeRoom(roomId, ({ activityMessages }) => ({
      activityMessages: [...activityMessages, line].slice(-MAX_ACTIVITY_MESSAGES),
    }));
  };

  readonly handleBalanceUpdateFailed = (data: unknown): void => {
    const { operations } = this.context;
    const failure = toRecord(data);
    if (failure.status === 'rejected' && failure.requestId) {
      operations.handleCashReloadResult(data);
      return;
    }
    const roomId = toText(failure.roomId);
    if (!roomId) return;
    if (operations.isQuickJoinRoom(roomId) || operations.hasUnresolvedCashReload(roomId)) {
      this.reportRejectedPoolReload(roomId, failure.reason);
      return;
    }
    console.error('Balance update failed in room:', roomId);
    this.reopenTopUpDialog(roomId, failure);
  };

  readonly handleServerMessage = (data: unknown): void => {
    if (typeof data === 'string') {
      this.showNotification(data, { variant: 'info', autoHideDuration: NOTICE_DURATION_MS, persist: false });
      return;
    }
    const notice = toRecord(data);
    const message = this.resolveText(notice);
    if (notice.scope === 'room' && this.findRoom(notice.roomId)) {
      const type = toText(notice.type) ?? 'SYSTEM_INFO';
      const timestamp = this.context.serverClock.now();
      this.changeRoom(notice.roomId, () => ({ pendingNotification: { message, type, timestamp } }));
      return;
    }
    const isElimination = isTournamentEliminationMessage(notice);
    const options = getSnackbarOptions(notice);
    // It may be the only word on the player's place, and come while he is elsewhere.
    const emphasis = { persist: isElimination, preventDuplicate: !isElimination };
    this.showNotification(message, { ...options, ...emphasis }, isElimination);
  };

  readonly warnAboutTable = (roomId: string, message: string): void => {
    this.showNotification(message, { variant: 'warning' }, true);
    // A telephone shows both in one place.
    if (this.context.isMobileLayout || !this.findRoom(roomId)) return;
    this.handleServerMessage({ message, type: 'SYSTEM_ERROR', scope: 'room', roomId });
  };

  private findRoom(roomId: unknown): IJoinedRoomState | undefined {
    return typeof roomId === 'string' ? this.context.operations.getRoomState(roomId) : undefined;
  }

  private changeRoom(roomId: unknown, change: (room: IJoinedRoomState) => RoomPatch | null): void {
    const room = this.findRoom(roomId);
    const state = room && change(room);
    if (state) this.context.operations.updateRoomState({ roomId: room.roomId, state });
  }

  private reportRejectedPoolReload(roomId: string, code: unknown): void {
    const { operations, texts } = this.context;
    const reason = typeof code === 'string' ? describeCode(code) : texts.t('Cash:reload.unconfirmed');
    this.changeRoom(roomId, () => ({
      cashQuickJoinReloadPending: operations.hasUnresolvedCashReload(roomId),
      cashQuickJoinReloadError: texts.t('Cash:reload.rejectedAdvice', { reason }),
      showSitOptionsModal: false,
    }));
    this.showNotification(texts.t('Cash:reload.poolRejected', { reason }), { variant: 'warning' }, true);
    operations.noteCashReloadRefusal(roomId, toText(code) ?? undefined);
  }

  private reopenTopUpDialog(roomId: string, failure: JsonRecord): void {
    this.changeRoom(roomId, (room) => {
      const limits = toRecord(failure.limits);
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

  private resolveText(notice: JsonRecord): string {
    const { texts } = this.context;
    const message = toText(notice.message) ?? toText(toRecord(notice.data).message);
    const key = toText(notice.messageKey);
    if (key) return findNoticeText(notice, texts) ?? message ?? key;
    return message === null ? texts.t('GameRoom:notifications.serverMessage') : decodeNotice(message);
  }
}

function isTournamentEliminationMessage({ isEliminationMessage, type, messageKey }: JsonRecord): boolean {
  return (
    isEliminationMessage === true ||
    toText(type)?.toUpperCase() === 'TOURNAMENT_ELIMINATED' ||
    messageKey === 'tournament.eliminated'
  );
}

/** Such texts were escaped for a web page. Ampersands come last, so that nothing is decoded twice. */
function decodeNotice(text: string): string {
  return text
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&quot;', '"')
    .replaceAll('&amp;', '&')
    .replaceAll('\\n', '');
}
