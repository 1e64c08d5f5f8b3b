import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { CashStores } from '../desk/CashStores';
import type { SentRequest } from '../../core/names/SentRequests';
import type { ManualCashAdmission } from '../recovery/manualAdmissions';
import { ANSWER_AFTER_RECORD_MS } from './patience';
import type { UnansweredRequests } from './UnansweredRequests';

/**
 * What the server says of the seats that the player has asked for by hand. Sees to it that he hears of each one that he
 * didn't get, once, also when the answer got lost; and of quick joins that never reached the server.
 */
export class SeatAnswers implements Partial<CashOperations> {
  /** The books have told it first, and the server's own word may be right behind. */
  private justRefused: ManualCashAdmission | null = null;

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly unanswered: UnansweredRequests,
  ) {}

  /** He has the seat, or will have it with the next hand. */
  readonly noteSeatConfirmed = (answer: unknown): void => {
    const seat = this.findMeantSeat(toRecord(answer));
    // Who has given the seat back hears of it too late.
    if (!seat || this.unanswered.trace(seat.requestId).isForgone) return;
    this.unanswered.notePromise(seat.requestId, seat.roomId);
  };

  readonly noteSeatForgone = (roomId: string): void => {
    this.stores.quickJoins.noteStanding(roomId);
    const seat = this.listSeats(roomId).at(-1);
    // One that is still on its way may be carried out after he has left.
    if (seat && this.unanswered.isAcknowledged(seat.requestId)) this.unanswered.trace(seat.requestId).isForgone = true;
  };

  /** He is out of the seat that he had. If it wasn't paid by then, it never will be, and he needn't be told. */
  readonly noteSeatLeft = (roomId: string | undefined, since: readonly SentRequest[]): void => {
    const laterIds = since.map(({ requestId }) => requestId);
    const seat = roomId ? this.listSeats(roomId).findLast(({ requestId }) => !laterIds.includes(requestId)) : undefined;
    if (seat && this.wasHeld(seat)) {
      Object.assign(this.unanswered.trace(seat.requestId), { isForgone: true, isHeard: true });
      this.unanswered.noteRefusal(seat.requestId);
    }
    this.context.money.requestDurableCashRecovery(roomId);
  };

  /** The server has refused the seat, or has never heard of the request: no money has moved, and none will. */
  observeRefusal(admission: ManualCashAdmission): void {
    const { lifetimes, operations, texts, timers } = this.context;
    const { requestId, roomId } = admission;
    this.justRefused = admission;
    const isSamePlayer = lifetimes.account.capture();
    const earlierIds = this.listSeats(roomId).map((seat) => seat.requestId);
    timers.setTimeout(() => {
      if (this.justRefused === admission) this.justRefused = null;
      const trace = this.unanswered.trace(requestId);
      // He would take it for the answer to the next one, which may just have been paid.
      const hasAskedAgain = this.listSeats(roomId).some((seat) => !earlierIds.includes(seat.requestId));
      if (trace.isHeard || hasAskedAgain || !isSamePlayer()) return;
      trace.isHeard = true;
      const message = texts.t('Notifications:seat.notConfirmed');
      operations.tell({ message, variant: 'error', scope: 'room', roomId, urgency: 'important' });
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
    const namedId = toText(answer.requestId);
    const refusedId = namedId ?? (this.findMeantSeat(answer) ?? this.findJustRefused(answer))?.requestId;
    // He has only asked about a seat.
    if (!refusedId) return false;
    const trace = this.unanswered.trace(refusedId);
    if (namedId && trace.isHeard) return true;
    trace.isHeard = true;
    if (namedId) this.stores.recovery.giveUpAdmission(namedId);
    else this.unanswered.noteRefusal(refusedId, toText(answer.reason) ?? undefined);
    return false;
  }

  /** The seat that is being bought. Only one is, at a time. */
  private findMeantSeat({ requestId, roomId }: JsonRecord): ManualCashAdmission | undefined {
    const seats = this.stores.recovery.getManualAdmissions();
    if (requestId) return seats.find((seat) => seat.requestId === requestId);
    return seats.findLast((seat) => seat.status === 'unresolved' && (!roomId || seat.roomId === roomId));
  }

  private findJustRefused({ roomId }: JsonRecord): ManualCashAdmission | undefined {
    return this.justRefused && (!roomId || this.justRefused.roomId === roomId) ? this.justRefused : undefined;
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
