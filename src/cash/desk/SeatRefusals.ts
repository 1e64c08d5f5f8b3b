import type { ControllerContext } from '../../core/controller/ControllerContext';
import { toRecord, toText } from '../../protocol/values';
import type { ManualCashAdmission } from '../recovery/manualAdmissions';
import type { CashStores } from './CashStores';

/** The server's own answer comes about as soon as its record, and says more. */
const ANSWER_MS = 1_000;

/** Sees to it that the player hears of each seat that he didn't get, once, also when the answer got lost. */
export class SeatRefusals {
  /** Requests of whose refusal the player has heard. */
  private readonly heard = new Set<string>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
  ) {}

  /** The server has refused the seat, or has never heard of the request: no money has moved, and none will. */
  observe({ requestId, roomId }: ManualCashAdmission): void {
    const { operations, texts, timers } = this.context;
    timers.setTimeout(() => {
      if (this.heard.has(requestId)) return;
      this.heard.add(requestId);
      const message = texts.t('Notifications:seat.notConfirmed');
      operations.handleServerMessage({ message, type: 'SYSTEM_ERROR', scope: 'room', roomId });
    }, ANSWER_MS);
  }

  /** The server's own answer. True when the player has heard of it already. */
  handleAnswer(data: unknown): boolean {
    const answer = toRecord(data);
    const requestId = toText(answer.requestId);
    if (requestId && this.heard.has(requestId)) return true;
    const roomId = toText(answer.roomId);
    if (!requestId && this.context.operations.refuseSeatQuestion(roomId)) return false;
    const refusedId = requestId ?? this.findLastRequest(roomId);
    if (refusedId) this.heard.add(refusedId);
    if (requestId) this.stores.recovery.giveUpAdmission(requestId);
    else if (refusedId) this.stores.session.noteRefusal(refusedId, toText(answer.reason) ?? undefined);
    return false;
  }

  private findLastRequest(roomId: string | null): string | undefined {
    const admissions = this.stores.recovery.getManualAdmissions();
    return admissions.findLast((entry) => !roomId || entry.roomId === roomId)?.requestId;
  }
}
