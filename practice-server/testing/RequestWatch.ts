import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import type { Frame } from '../links/FaultScript';

/**
 * Sees whether players could pay twice. Who waits for the outcome of a request can't send the next one; so if the older
 * of two comes to the server after the newer, its player was set free too early.
 */
export class RequestWatch {
  /** Request → what it was for. In the order in which they were sent. */
  private readonly sent = new Map<string, string>();
  /** Who asks without an id pays again if his request comes twice. */
  private nameless = '';

  note({ data, direction, event }: Frame): void {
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
    return late ? `He could ask for ${late.purpose} while a request for it was under way` : '';
  }

  private remember(requestId: unknown, purpose: string): void {
    if (typeof requestId === 'string') this.sent.set(requestId, purpose);
    else this.nameless = purpose;
  }
}
