import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import { toList, type JsonRecord } from '../../src/protocol/values';
import type { Frame } from '../links/FaultScript';

/**
 * Sees whether players could pay twice. Who waits for the outcome of a request can't send the next one; so if the older
 * of two comes to the server after the newer, its player was set free too early.
 */
export class RequestWatch {
  /** Request → what it was for. In the order in which they were sent. */
  private readonly sent = new Map<string, string>();
  /** Record → how many requests had been sent when a client first heard of it. */
  private readonly told = new Map<unknown, number>();
  /** Who asks without an id pays again if his request comes twice. */
  private nameless = '';

  note({ data, direction, event }: Frame): void {
    if (event === 'cashRecoverySnapshot') this.noteRecords(toList<JsonRecord>(data.records));
    if (direction !== 'toServer') return;
    if (event === 'sit') this.remember(data.requestId, 'a seat');
    if (event === 'balanceUpdate') this.remember(data.requestId, `chips at ${String(data.roomId)}`);
  }

  /** `records`: all that one player has, also of what he was refused. The empty text when all is well. */
  findRisk(records: readonly CashRecoveryRecord[]): string {
    if (this.nameless) return `He asks for ${this.nameless} without a request id`;
    const order = [...this.sent.keys()];
    const requests = records
      // The server had promised that such a request would come too late.
      .filter(({ reason, requestId = '' }) => this.sent.has(requestId) && reason !== 'notReceived')
      .toSorted((one, other) => one.createdAt.localeCompare(other.createdAt))
      .map(({ requestId }) => ({ place: order.indexOf(requestId!), purpose: this.sent.get(requestId!)! }));
    const late = requests.find(({ place, purpose }, index) =>
      requests.slice(0, index).some((earlier) => earlier.purpose === purpose && earlier.place > place),
    );
    if (late) return `He could ask for ${late.purpose} while a request for it was under way`;
    return this.findDoubleSeat(records);
  }

  /** Two seats at a time are all right, but he must have heard of the first before he pays for the second. */
  private findDoubleSeat(records: readonly CashRecoveryRecord[]): string {
    const order = [...this.sent.keys()];
    const seats = records
      .filter(({ kind, requestId = '' }) => kind === 'admission' && this.sent.has(requestId))
      .map((record) => ({ ...record, place: order.indexOf(record.requestId!) }));
    const isDouble = seats.some(({ active, exitConfirmed, place, recordId, updatedAt }) => {
      const isOpenAt = (time: string): boolean => active || (exitConfirmed && updatedAt > time);
      const toldAt = this.told.get(recordId) ?? Infinity;
      return seats.some((next) => next.place > place && next.place < toldAt && isOpenAt(next.createdAt));
    });
    return isDouble ? 'He could buy a seat before he knew that he had another' : '';
  }

  private noteRecords(records: readonly JsonRecord[]): void {
    for (const { recordId } of records) if (!this.told.has(recordId)) this.told.set(recordId, this.sent.size);
  }

  private remember(requestId: unknown, purpose: string): void {
    if (typeof requestId === 'string') this.sent.set(requestId, purpose);
    else this.nameless = purpose;
  }
}
