import { toRecord } from '../../protocol/values';
import { isOffsetTimestamp } from '../vocabulary/cashShapes';
import { isReentryOfferActionable } from '../vocabulary/quickJoinRules';
import type { Participation } from './participation';
import type { QuickJoinAccount } from './QuickJoinAccount';

const reentryReasons: readonly unknown[] = ['ratholeBuyInRequired', 'ratholeUnavailable', 'ratholePayoutPending'];
/** With these the request has come further than the refusal. */
const overtakingStatuses: readonly string[] = ['seated', 'idle', 'cancelled'];
const CURRENCY_LENGTH = 32;

/** After a recent exit a pool may ask for a higher buy-in. The player can take that, or put it away. */
export class ReentryOffers {
  constructor(private readonly account: QuickJoinAccount) {}

  /** The player doesn't want the offer. True when that is journalled. */
  readonly dismissReentry = (requestId: string, quickJoinGroupId: string): boolean => {
    const record = this.account.ledger.findByRequest(requestId);
    return record?.quickJoinGroupId === quickJoinGroupId && this.mark(record, 'reentryOfferDismissed');
  };

  /** The player closes the table that refused his re-entry. True when that is journalled. */
  readonly markRejectedReentryRoomClosed = (requestId: string, roomId: string): boolean => {
    const record = this.account.ledger.findByRequest(requestId);
    return roomId !== '' && record?.roomId === roomId && this.mark(record, 'rejectedReentryRoomClosed');
  };

  readonly hasClosedRejectedReentryRoom = (roomId: string): boolean =>
    this.account.ledger.participations.some((record) => record.roomId === roomId && record.rejectedReentryRoomClosed);

  /** A refused seat tells what the pool asks for. The request itself ends with an update of its own. */
  readonly handleSitFailure = (data: unknown): void => {
    const { account } = this;
    const { requestId, quickJoinGroupId, roomId, reason, ...requirement } = toRecord(data);
    const record = typeof requestId === 'string' ? account.ledger.findByRequest(requestId) : undefined;
    if (!record || overtakingStatuses.includes(record.status) || !reentryReasons.includes(reason)) return;
    if (typeof quickJoinGroupId === 'string' && quickJoinGroupId !== record.quickJoinGroupId) return;
    if (typeof roomId === 'string' && roomId !== record.roomId) return;

    const { currency, normalBuyinResetAt, requiredBuyIn } = requirement;
    const hasCurrency = typeof currency === 'string' && currency !== '' && currency.length <= CURRENCY_LENGTH;
    account.ledger.put({
      ...record,
      reason: reason as string,
      ...(typeof requiredBuyIn === 'number' && requiredBuyIn > 0 && { requiredBuyIn }),
      ...(isOffsetTimestamp(normalBuyinResetAt) && { normalBuyinResetAt }),
      ...(hasCurrency && { currency }),
    });
    account.commit();
  };

  private mark(record: Participation, mark: 'reentryOfferDismissed' | 'rejectedReentryRoomClosed'): boolean {
    const { account } = this;
    if (!account.isAuthenticated || !account.isSound || !isReentryOfferActionable(record)) return false;
    if (record[mark]) return true;
    const ledger = account.ledger.copy();
    ledger.amend(record, { [mark]: true });
    const isWritten = account.adopt(ledger);
    account.publish();
    return isWritten;
  }
}
