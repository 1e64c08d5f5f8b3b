/*
 * Shows how one participation stands, with its status text, the details of a re-entry offer and
 * the buttons that fit its state. The upper part leads to the review of an offer, and Actions
 * holds the ways to decline, cancel, open the table or leave it. Nothing is stored here: presses
 * go to the context or to the callbacks, and the result shows when new props or a new context
 * arrive.
 */
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { useTexts } from '../../i18n';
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
  const t = useTexts('Cash');
  const { participation, room, onReview } = props;
  const { connected, discoveryAvailable, fundingBlocked, getPoolParticipation } = useCashQuickJoin();
  const { requestId, quickJoinGroupId, status } = participation;
  const isOffer = isReentryOffer(participation);
  // The pool may meanwhile be held by a newer request. An offer that isn't the pool's current one
  // keeps its details but gets no review button.
  const isCurrent = getPoolParticipation(quickJoinGroupId)?.requestId === requestId;
  const isOpen = participation.reconciliationRequired || participation.leaveIntentRequestId;
  // A leave that waits for the end of the hand is open as planned, so it gets no hint. The same
  // leave intent without leavesAfterHand is called unresolved.
  const isUnclear = isOpen && !participation.leavesAfterHand;
  // A room that is no longer listed, or one without the flag, fails the last test. The button
  // itself is drawn only when there is a room to pass to onReview.
  const canReview = connected && discoveryAvailable && !fundingBlocked && room?.quickJoinEnabled === true;
  // The details below say what the offer asks for.
  const described = isOffer
    ? { ...participation, requiredBuyIn: undefined, normalBuyinResetAt: undefined }
    : participation;
  // Stands in for an empty pool id as well as an absent one, hence the || below. It is used as it
  // is in the heading and in lower case inside the label.
  const nameless = t('Cash:launcher.unidentified');
  const label = t('Cash:launcher.quickJoinTo', { name: quickJoinGroupId || nameless.toLocaleLowerCase() });
  return (
    <section className={styles.participation} aria-label={label}>
      <h3 className={styles.pool}>{quickJoinGroupId || nameless}</h3>
      <StatusBox severity={status === 'failed' ? 'error' : 'info'}>{describeQuickJoinStatus(described)}</StatusBox>
      {isUnclear && <p className={styles.hint}>{t('Cash:launcher.unresolved')}</p>}
      {isOffer && <CashQuickJoinReentryDetails room={room} state={participation} />}
      {isOffer && room && isCurrent && (
        <Button variant="primary" fullWidth disabled={!canReview} onClick={() => onReview(room, requestId)}>
          {t('Cash:actions.reviewReentry')}
        </Button>
      )}
      <Actions {...props} />
    </section>
  );
}

/**
 * Each button has its own condition instead of one choice by status, so a seated player can get
 * two of them and another state none.
 */
function Actions({ participation, onLeaveResult }: QuickJoinParticipationStatusProps) {
  const t = useTexts('Cash');
  const joins = useCashQuickJoin();
  const { connected, online, cancel, onFocusRoom, onLeaveRoom } = joins;
  const { requestId, quickJoinGroupId, status, cancelRequested, roomId, finalLeaveConfirmed } = participation;
  // Testing roomId here also narrows it to a string for the two click handlers. A confirmed final
  // leave hides both table buttons even if the status still says seated.
  const isSeated = status === 'seated' && roomId && !finalLeaveConfirmed;
  // A leave that has begun locks opening and leaving alike, so the table can't be left a second
  // time from here.
  const isTableLocked = !connected || Boolean(participation.leaveIntentRequestId);
  // Declining an offer asks for online, whereas cancelling and the table buttons ask for
  // connected. leavePool answers at once, and its result goes up to be shown by the home view.
  return (
    <div className={styles.actions}>
      {isReentryOfferActionable(participation) && (
        <Button variant="outline" disabled={!online} onClick={() => onLeaveResult(leavePool(joins, participation))}>
          {t('Cash:actions.leavePool')}
        </Button>
      )}
      {status === 'queued' && (
        <Button
          variant="outline"
          disabled={!connected || cancelRequested}
          onClick={() => cancel(requestId, quickJoinGroupId)}
        >
          {t(cancelRequested ? 'Cash:actions.cancelling' : 'Cash:actions.cancel')}
        </Button>
      )}
      {isSeated && onFocusRoom && (
        <Button disabled={isTableLocked} onClick={() => onFocusRoom(roomId)}>
          {t('Cash:actions.openTable')}
        </Button>
      )}
      {isSeated && onLeaveRoom && (
        <Button variant="outline" disabled={isTableLocked} onClick={() => onLeaveRoom(roomId)}>
          {t('Cash:actions.leaveTable')}
        </Button>
      )}
    </div>
  );
}
