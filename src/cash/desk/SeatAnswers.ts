import type { ControllerContext } from '../../core/controller/ControllerContext';
import { toRecord, toText } from '../../protocol/values';
import type { ManualCashAdmission } from '../recovery/manualAdmissions';
import type { CashStores } from './CashStores';
import type { LostRequests } from './LostRequests';

/** The server's own answer comes about as soon as its record, and says more. */
const ANSWER_MS = 1_000;

/**
 * What the server says of the seats that the player has asked for by hand. Sees to it that he hears of each one that he
 * didn't get, once, also when the answer got lost.
 */
export class SeatAnswers {
  /** Requests of whose end the player has heard. */
  private readonly heard = new Set<string>();
  /** Requests that the server had when he left the table, which then shows nothing of them any more. */
  private readonly forgone = new Set<string>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly lost: LostRequests,
  ) {}

  /** He has the seat, or will have it with the next hand: the first that he has asked for without an answer. */
  readonly noteSeatConfirmed = (roomId: string): void => {
    const seat = this.listSeats(roomId).find(({ requestId }) => this.lost.awaitsAnswer(requestId));
    if (seat) this.lost.notePromise(seat.requestId, seat.roomId);
  };

  readonly noteSeatForgone = (roomId: string): void => {
    const seat = this.findLastSeat(roomId);
    // One that is still on its way may be carried out after he has left.
    if (seat && this.lost.isAcknowledged(seat.requestId)) this.forgone.add(seat.requestId);
  };

  /** He is out of the seat that he had. If it wasn't paid by then, it never will be, and he needn't be told. */
  readonly noteSeatLeft = (roomId: string | undefined): void => {
    const seat = roomId ? this.findLastSeat(roomId) : undefined;
    if (seat && (this.forgone.has(seat.requestId) || this.lost.isAcknowledged(seat.requestId))) {
      this.heard.add(seat.requestId);
      this.lost.noteRefusal(seat.requestId);
    }
    this.context.operations.requestDurableCashRecovery(roomId);
  };

  /** The server has refused the seat, or has never heard of the request: no money has moved, and none will. */
  observeRefusal({ requestId, roomId }: ManualCashAdmission): void {
    const { operations, texts, timers } = this.context;
    timers.setTimeout(() => {
      if (this.heard.has(requestId)) return;
      this.heard.add(requestId);
      const message = texts.t('Notifications:seat.notConfirmed');
      operations.tell({ message, variant: 'error', scope: 'room', roomId });
    }, ANSWER_MS);
  }

  /** The server's own refusal. True when the player has heard of it already. */
  handleRefusal(data: unknown): boolean {
    const answer = toRecord(data);
    const requestId = toText(answer.requestId);
    if (requestId && this.heard.has(requestId)) return true;
    const roomId = toText(answer.roomId);
    if (!requestId && this.context.operations.refuseSeatQuestion(roomId)) return false;
    const refusedId = requestId ?? this.findLastSeat(roomId)?.requestId;
    if (refusedId) this.heard.add(refusedId);
    if (requestId) this.stores.recovery.giveUpAdmission(requestId);
    else if (refusedId) this.lost.noteRefusal(refusedId, toText(answer.reason) ?? undefined);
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
