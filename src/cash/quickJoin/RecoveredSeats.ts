import { isCashParticipationId, isCashRequestId } from '../vocabulary/cashShapes';
import { isResolved, isUncertain, type Participation } from './participation';
import { GROUP_ID_LENGTH, isRoomId } from './participationFields';
import type { QuickJoinAccount } from './QuickJoinAccount';

interface SeatAssignment {
  roomId: string;
  quickJoinGroupId?: string;
  requestId?: string;
}

/**
 * Seats that the server holds for the player without a request that the ledger knows. Each gets a placeholder, which
 * blocks funding until it turns out whose seat it is.
 */
export class RecoveredSeats {
  constructor(private readonly account: QuickJoinAccount) {}

  /** The server holds a seat for the player that the ledger may not know. True when it was taken down. */
  readonly observeRecoveryAssignment = ({ quickJoinGroupId = '', requestId = '', roomId }: SeatAssignment): boolean => {
    const { ledger } = this.account;
    const isValid = isRoomId(roomId) && quickJoinGroupId.length <= GROUP_ID_LENGTH;
    if (!ledger.accountId || !isValid || (requestId && !isCashRequestId(requestId))) return false;

    const known = requestId ? ledger.findByRequest(requestId) : ledger.findByRoom(roomId);
    if (!known) {
      this.record({
        requestId,
        quickJoinGroupId,
        roomId,
        status: 'pending',
        reconciliationRequired: true,
        unclassifiedRecoveryRoomId: requestId || quickJoinGroupId ? undefined : roomId,
      });
      return true;
    }
    if (isResolved(known) || (known.roomId && known.roomId !== roomId)) return false;
    const isSettled = known.status === 'seated' && known.roomId === roomId && !isUncertain(known);
    if (!isSettled) this.record({ ...known, roomId, quickJoinGroupId: known.quickJoinGroupId || quickJoinGroupId });
    return true;
  };

  /** The table belongs to no pool, or the seat was bought by hand. True when its placeholder is gone. */
  readonly resolveUnclassifiedCashRecovery = (roomId: string): boolean => {
    const { account } = this;
    const placeholder = account.ledger.findPlaceholder(roomId);
    if (!placeholder || placeholder.quickJoinGroupId || !account.isJournalReadable) return false;
    if (placeholder.unclassifiedRecoveryRoomId !== roomId) return false;
    account.ledger.remove(placeholder);
    const isUnconfirmed = account.ledger.uncertainParticipations.length > 0;
    if (account.passingError === 'ownershipUnconfirmed' && !isUnconfirmed) account.passingError = undefined;
    return account.commit();
  };

  /** The seat is that of a stay whose request is known. True when its placeholder is gone. */
  readonly bindDurableRecoveryRoom = (roomId: string, cashParticipationId: string): boolean => {
    const { account } = this;
    if (!account.isAuthenticated || !account.isJournalReadable || !isCashParticipationId(cashParticipationId)) {
      return false;
    }
    const placeholder = account.ledger.findPlaceholder(roomId);
    const buyer = account.ledger.participations.find(
      (record) => record.cashParticipationId === cashParticipationId && record.roomId === roomId && record.requestId,
    );
    if (!placeholder || !buyer?.quickJoinGroupId) return false;
    if (placeholder.quickJoinGroupId && placeholder.quickJoinGroupId !== buyer.quickJoinGroupId) return false;
    const wasLatest = account.ledger.latest === placeholder;
    account.ledger.remove(placeholder);
    if (wasLatest) account.ledger.latestKey = buyer.requestId;
    return account.commit();
  };

  private record(seat: Participation): void {
    const { account } = this;
    account.ledger.put(seat);
    account.commit();
    account.requestStatus(seat.requestId, seat.quickJoinGroupId);
  }
}
