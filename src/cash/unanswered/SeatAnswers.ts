import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { toRecord, toText } from '../../protocol/values';
import type { CashStores } from '../desk/CashStores';
import type { ManualCashAdmission } from '../recovery/manualAdmissions';
import { ANSWER_AFTER_RECORD_MS } from './patience';
import type { UnansweredRequests } from './UnansweredRequests';

/**
 * What the server says of the seats that the player has asked for by hand. Sees to it that he hears of each one that he
 * didn't get, once, also when the answer got lost; and of quick joins that never reached the server.
 */
export class SeatAnswers implements Partial<CashOperations> {
  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly unanswered: UnansweredRequests,
  ) {}

  /** He has the seat, or will have it with the next hand. */
  readonly noteSeatConfirmed = (answer: unknown): void => {
    const { requestId, roomId } = this.context.names.requests.findRequest(answer) ?? {};
    // Who has given the seat back hears of it too late.
    if (!requestId || !roomId || this.unanswered.trace(requestId).isForgone) return;
    this.unanswered.notePromise(requestId, roomId);
  };

  readonly noteSeatForgone = (roomId: string): void => {
    const seat = this.listSeats(roomId).at(-1);
    // One that is still on its way may be carried out after he has left.
    if (seat && this.unanswered.isAcknowledged(seat.requestId)) this.unanswered.trace(seat.requestId).isForgone = true;
  };

  /** He is out of the seat that he had. If it wasn't paid by then, it never will be, and he needn't be told. */
  readonly noteSeatLeft = (answer: unknown): void => {
    const roomId = toText(toRecord(answer).roomId) ?? undefined;
    const laterIds = this.context.names.requests.listSinceLeave(answer).map(({ requestId }) => requestId);
    const seat = roomId ? this.listSeats(roomId).findLast(({ requestId }) => !laterIds.includes(requestId)) : undefined;
    if (seat && this.wasHeld(seat)) {
      Object.assign(this.unanswered.trace(seat.requestId), { isForgone: true, isHeard: true });
      this.unanswered.noteRefusal(seat.requestId);
    }
    this.context.money.requestDurableCashRecovery(roomId);
  };

  /** The server has refused the seat, or has never heard of the request: no money has moved, and none will. */
  observeRefusal({ requestId, roomId }: ManualCashAdmission): void {
    const { lifetimes, names, operations, texts, timers } = this.context;
    names.requests.noteOutcome(requestId, false);
    const isSamePlayer = lifetimes.account.capture();
    const earlierIds = this.listSeats(roomId).map((seat) => seat.requestId);
    timers.setTimeout(() => {
      const trace = this.unanswered.trace(requestId);
      // He would take it for the answer to the next one, which may just have been paid.
      const hasAskedAgain = this.listSeats(roomId).some((seat) => !earlierIds.includes(seat.requestId));
      if (trace.isHeard || hasAskedAgain || !isSamePlayer()) return;
      trace.isHeard = true;
      const message = texts.t('Notifications:seat.notConfirmed');
      operations.tell({ message, variant: 'error', scope: 'room', roomId });
    }, ANSWER_AFTER_RECORD_MS);
  }

  /** Its form may be closed by now: a lost link or a new page takes it away. */
  observeLostQuickJoin({ quickJoinGroupId }: QuickJoinParticipation): void {
    const { model, operations, texts } = this.context;
    const table = model.getState().joinedRooms.find((room) => room.quickJoinGroupId === quickJoinGroupId);
    const message = texts.t('Notifications:seat.notConfirmed');
    operations.tell({ message, roomId: table?.roomId, variant: 'error', urgency: 'important' });
  }

  /** The server's own refusal. True when the player has heard of it already. */
  handleRefusal(data: unknown): boolean {
    const answer = toRecord(data);
    const requestId = toText(answer.requestId);
    if (requestId && this.unanswered.trace(requestId).isHeard) return true;
    const refusedId = requestId ?? this.context.names.requests.findRequest(answer)?.requestId;
    if (refusedId) this.unanswered.trace(refusedId).isHeard = true;
    if (requestId) this.stores.recovery.giveUpAdmission(requestId);
    else if (refusedId) this.unanswered.noteRefusal(refusedId, toText(answer.reason) ?? undefined);
    return false;
  }

  /** Also by a table that has gone from his screen before the server said yes. */
  private wasHeld({ requestId }: ManualCashAdmission): boolean {
    const { isForgone, promisedIn } = this.unanswered.trace(requestId);
    return isForgone === true || promisedIn !== undefined || this.unanswered.isAcknowledged(requestId);
  }

  /** In the order in which he has asked for them. */
  private listSeats(roomId: string): ManualCashAdmission[] {
    return this.stores.recovery.getManualAdmissions().filter((entry) => entry.roomId === roomId);
  }
}
