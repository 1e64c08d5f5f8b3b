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
    private readonly requests: UnansweredRequests,
  ) {}

  /** He has the seat, or will have it with the next hand: the first that he has asked for without an answer. */
  readonly noteSeatConfirmed = (roomId: string): void => {
    const seat = this.listSeats(roomId).find(({ requestId }) => this.requests.awaitsAnswer(requestId));
    if (seat) this.requests.notePromise(seat.requestId, seat.roomId);
  };

  readonly noteSeatForgone = (roomId: string): void => {
    const seat = this.findLastSeat(roomId);
    // One that is still on its way may be carried out after he has left.
    if (seat && this.requests.isAcknowledged(seat.requestId)) this.requests.trace(seat.requestId).isForgone = true;
  };

  /** He is out of the seat that he had. If it wasn't paid by then, it never will be, and he needn't be told. */
  readonly noteSeatLeft = (roomId: string | undefined): void => {
    const seat = roomId ? this.findLastSeat(roomId) : undefined;
    if (seat && (this.requests.trace(seat.requestId).isForgone || this.requests.isAcknowledged(seat.requestId))) {
      this.requests.trace(seat.requestId).isHeard = true;
      this.requests.noteRefusal(seat.requestId);
    }
    this.context.money.requestDurableCashRecovery(roomId);
  };

  /** The server has refused the seat, or has never heard of the request: no money has moved, and none will. */
  observeRefusal({ requestId, roomId }: ManualCashAdmission): void {
    const { lifetimes, operations, texts, timers } = this.context;
    const isSamePlayer = lifetimes.account.capture();
    const earlierIds = this.listSeats(roomId).map((seat) => seat.requestId);
    timers.setTimeout(() => {
      const trace = this.requests.trace(requestId);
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
    if (requestId && this.requests.trace(requestId).isHeard) return true;
    const roomId = toText(answer.roomId);
    if (!requestId && this.context.operations.refuseSeatQuestion(roomId)) return false;
    const refusedId = requestId ?? this.findLastSeat(roomId)?.requestId;
    if (refusedId) this.requests.trace(refusedId).isHeard = true;
    if (requestId) this.stores.recovery.giveUpAdmission(requestId);
    else if (refusedId) this.requests.noteRefusal(refusedId, toText(answer.reason) ?? undefined);
    return false;
  }

  private findLastSeat(roomId: string | null): ManualCashAdmission | undefined {
    return this.listSeats(roomId).at(-1);
  }

  /** In the order in which he has asked for them. */
  private listSeats(roomId: string | null): ManualCashAdmission[] {
    return this.stores.recovery.getManualAdmissions().filter((entry) => !roomId || entry.roomId === roomId);
  }
}
