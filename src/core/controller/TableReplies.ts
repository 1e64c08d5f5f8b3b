/*
 * Takes the server's answers about joining, leaving and sitting, reads the fields it needs and
 * hands the work to the shared operations. Quick join is asked first in several places, because it
 * may claim an answer or hold back the usual treatment. The only state kept here is one pending
 * timer per room, which ends the countdown to a game.
 */
import { toFiniteNumber, toRecord, toText } from '../../protocol/values';
import { classifyRoomLeave } from '../rooms/leaveRules';
import type { ControllerContext } from './ControllerContext';

const SECOND_MS = 1000;

const seatFailureTexts = new Map<unknown, string>([
  ['alreadySeated', 'Notifications:seat.alreadySeated'],
  ['invalidSit', 'Notifications:seat.invalidSit'],
  ['noSeatsAvailable', 'Notifications:seat.noSeatsAvailable'],
]);

/** The server's answers about joining, leaving and sitting that concern more than the table itself. */
export class TableReplies {
  /**
   * Holds the timer that will clear each room's countdown, so that a newer message can cancel the
   * older timer.
   */
  private readonly gameStartingClearTimers = new Map<string, unknown>();

  constructor(private readonly context: ControllerContext) {}

  handleJoinInClient(data: unknown): void {
    const { operations, texts } = this.context;
    try {
      // The tournament access result is handled before the join, and an error in either step ends
      // in the same notice to the player.
      operations.handleTournamentAccessProtocolResult('joinInClient', data);
      operations.joinRoomFromServerRequest(data);
    } catch (error) {
      console.error('[ServerHandler] Error processing joinInClient event:', error, data);
      operations.tell({ message: texts.t('GameRoom:notifications.joinFailed'), variant: 'error' });
    }
  }

  handleRoomJoinFailed(data: unknown): void {
    const { operations, windows } = this.context;
    const result = operations.handleTournamentAccessProtocolResult('joinFailed', data);
    // Either flag stops everything below, including the log entry and the release of the window.
    if (result.suppressCleanup || result.suppressUserFeedback) return;
    console.error('Failed to join room:', data);
    const roomId = toText(toRecord(data).roomId);
    if (!roomId) return;
    windows.reportJoinFailure(roomId, data);
    // A joined table keeps its window for as long as it stays.
    if (!operations.handleRejoinRefusal(data)) windows.releaseReservedWindow(roomId);
  }

  handleRoomLeaveSuccessful(data: unknown): void {
    const { money, names, operations } = this.context;
    const roomId = toText(toRecord(data).roomId) ?? undefined;
    const leave = classifyRoomLeave(data);
    // A deferred leave is not over yet, so its requests stay open. In the other cases the list
    // returned here decides at the end between rejoining and removing.
    const since = leave === 'deferred' || !roomId ? [] : names.requests.endLeaves(roomId, leave);
    if (leave !== 'deferred') operations.noteSeatLeft(roomId, since);
    // Standing up frees the seat but keeps the player at the table, so the room must not be
    // removed.
    if (leave === 'stand') return;

    if (leave === 'final' && money.isQuickJoinRoom(roomId)) {
      operations.reconcileQuickJoinRoomLeave(data);
      return;
    }
    // An answer that does not belong to the current leave must not close the table. The quick join
    // status is asked for instead.
    if (!operations.isCurrentQuickJoinLeaveAcknowledgement(data)) {
      money.requestQuickJoinStatus();
      return;
    }
    if (leave === 'deferred') {
      operations.noteDeferredRoomLeave(data);
      this.noticeAtTable('GameRoom:notifications.leavingAfterHand', roomId);
      return;
    }
    if (!roomId || !operations.reconcileQuickJoinRoomLeave(data)) return;
    // A list with entries leads back to the table, an empty one removes the room. For example, a
    // leave that nothing followed ends in removeLeftRoom.
    if (since.length > 0) operations.rejoinTable(roomId);
    else operations.removeLeftRoom(roomId);
  }

  handleRoomLeaveFailed(data: unknown): void {
    console.error('Failed to leave room:', data);
    const roomId = toText(toRecord(data).roomId) ?? undefined;
    // For other rooms a failed leave is only logged, and the player gets no notice.
    if (!this.context.money.isQuickJoinRoom(roomId)) return;
    this.noticeAtTable('GameRoom:notifications.exitNotConfirmed', roomId);
  }

  handleSitOptionsResponse(data: unknown): void {
    const response = toRecord(data);
    // Null and undefined both fall back to an idle game, so the receiver can rely on gameState
    // being there.
    const gameState = response.gameState ?? {
      isGameActive: false,
      requiresChoice: false,
      postOrWaitOptions: null,
    };
    this.context.operations.handleSitOptionsResponse({ ...response, gameState });
  }

  handleSitFailed(data: unknown): void {
    const { operations, texts } = this.context;
    if (operations.handleQuickJoinSitFailure(data)) return;
    const { reason, roomId } = toRecord(data);
    // The reason is looked up as it came, whatever its type, and an unknown one gets the general
    // text.
    const message = texts.t(seatFailureTexts.get(reason) ?? 'Notifications:seat.failed');
    operations.tell({ message, roomId: toText(roomId), urgency: 'blocking' });
  }

  handleSitFailedNoMoney(data: unknown): void {
    const { operations } = this.context;
    if (!operations.handleQuickJoinSitFailure(data)) operations.handleSitOnRoomFailedNoMoney(data);
  }

  handleBalanceOptionsResponse(data: unknown): void {
    const { roomId, currentBalance, requiredTopUp, fixedBuyIn, limits } = toRecord(data);
    if (typeof roomId !== 'string') return;
    this.context.operations.handleBalanceOptionsResponse(roomId, {
      currentBalance,
      requiredTopUp,
      fixedBuyIn,
      buyInLimits: limits,
      limits,
    });
  }

  /** Shows a countdown at the table, and takes it away when it has run out. */
  handleGameStarting(data: unknown): void {
    const { timers } = this.context;
    const message = toRecord(data);
    const roomId = toText(message.roomId);
    const exactSeconds = toFiniteNumber(message.seconds);
    // Compared with null because 0 seconds is a valid value that takes the countdown away.
    if (!roomId || exactSeconds === null) return;

    // Without this, the timer of an earlier countdown would remove the new one too soon. If 10
    // seconds are announced and 20 seconds follow, the first timer would clear the display
    // halfway.
    timers.clearTimeout(this.gameStartingClearTimers.get(roomId));
    this.gameStartingClearTimers.delete(roomId);
    // Rounded up so that a started second still counts: 2.3 shows 3 and is cleared after 3000 ms,
    // while 0 or -1 clears the display at once.
    const seconds = Math.ceil(exactSeconds);
    if (seconds <= 0) {
      this.showGameStartingIn(roomId, null);
      return;
    }
    this.showGameStartingIn(roomId, seconds);
    const timer = timers.setTimeout(() => {
      this.gameStartingClearTimers.delete(roomId);
      this.showGameStartingIn(roomId, null);
    }, seconds * SECOND_MS);
    this.gameStartingClearTimers.set(roomId, timer);
  }

  private showGameStartingIn(roomId: string, gameStartingIn: number | null): void {
    this.context.operations.updateRoomState({ roomId, state: { gameStartingIn } });
  }

  private noticeAtTable(textKey: string, roomId: string | undefined): void {
    const { operations, texts } = this.context;
    operations.tell({ message: texts.t(textKey), type: 'SYSTEM_MESSAGE', scope: 'room', roomId });
  }
}
