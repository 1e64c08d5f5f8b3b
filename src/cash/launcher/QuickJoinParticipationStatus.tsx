import type { QuickJoinParticipation } from '../../core/model/cashState';
import { Button } from '../../ui/Button';
import { StatusBox } from '../../ui/StatusBox';
import { CashQuickJoinReentryDetails } from '../buyIn/CashQuickJoinReentryDetails';
import { leavePool } from '../buyIn/leavePool';
import type { PoolRoom } from '../buyIn/stakes';
import { useCashQuickJoin } from '../context/CashQuickJoinContext';
import { isReentryOffer, isReentryOfferActionable } from '../vocabulary/quickJoinRules';
import { describeQuickJoinStatus } from '../vocabulary/quickJoinTexts';
import styles from './QuickJoinParticipationStatus.module.css';

interface QuickJoinParticipationStatusProps {
  participation: QuickJoinParticipation;
  /** The pool's own room; absent when it is no longer listed. */
  room?: PoolRoom;
  onReview: (room: PoolRoom, requestId: string) => void;
  /** Whether the re-entry offer could be declined. */
  onLeaveResult: (isDone: boolean) => void;
}

/** How one quick join stands, and what the player can do about it. */
export function QuickJoinParticipationStatus(props: QuickJoinParticipationStatusProps) {
  const { participation, room, onReview } = props;
  const { connected, discoveryAvailable, fundingBlocked, getPoolParticipation } = useCashQuickJoin();
  const { requestId, quickJoinGroupId, status } = participation;
  const isOffer = isReentryOffer(participation);
  const isCurrent = getPoolParticipation(quickJoinGroupId)?.requestId === requestId;
  const isUnclear = participation.reconciliationRequired || participation.leaveIntentRequestId;
  const canReview = connected && discoveryAvailable && !fundingBlocked && room?.quickJoinEnabled === true;
  // The details below say what the offer asks for.
  const described = isOffer
    ? { ...participation, requiredBuyIn: undefined, normalBuyinResetAt: undefined }
    : participation;
  return (
    <section className={styles.participation} aria-label={`Quick Join ${quickJoinGroupId || 'unidentified pool'}`}>
      <h3 className={styles.pool}>{quickJoinGroupId || 'Unidentified pool'}</h3>
      <StatusBox severity={status === 'failed' ? 'error' : 'info'}>{describeQuickJoinStatus(described)}</StatusBox>
      {isUnclear && (
        <p className={styles.hint}>
          If status remains unresolved, contact support before submitting another buy-in. A missing seat does not
          confirm a refund.
        </p>
      )}
      {isOffer && <CashQuickJoinReentryDetails room={room} state={participation} />}
      {isOffer && room && isCurrent && (
        <Button variant="primary" fullWidth disabled={!canReview} onClick={() => onReview(room, requestId)}>
          Review re-entry buy-in
        </Button>
      )}
      <Actions {...props} />
    </section>
  );
}

function Actions({ participation, onLeaveResult }: QuickJoinParticipationStatusProps) {
  const joins = useCashQuickJoin();
  const { authenticated, connected, cancel, onFocusRoom, onLeaveRoom } = joins;
  const { requestId, quickJoinGroupId, status, cancelRequested, roomId, finalLeaveConfirmed } = participation;
  const isSeated = status === 'seated' && roomId && !finalLeaveConfirmed;
  const isTableLocked = !connected || Boolean(participation.leaveIntentRequestId);
  return (
    <div className={styles.actions}>
      {isReentryOfferActionable(participation) && (
        <Button
          variant="outline"
          disabled={!authenticated || !connected}
          onClick={() => onLeaveResult(leavePool(joins, participation))}
        >
          Leave Pool
        </Button>
      )}
      {status === 'queued' && (
        <Button
          variant="outline"
          disabled={!connected || cancelRequested}
          onClick={() => cancel(requestId, quickJoinGroupId)}
        >
          {cancelRequested ? 'Cancelling…' : 'Cancel'}
        </Button>
      )}
      {isSeated && onFocusRoom && (
        <Button disabled={isTableLocked} onClick={() => onFocusRoom(roomId)}>
          Open table
        </Button>
      )}
      {isSeated && onLeaveRoom && (
        <Button variant="outline" disabled={isTableLocked} onClick={() => onLeaveRoom(roomId)}>
          Leave table
        </Button>
      )}
    </div>
  );
}
