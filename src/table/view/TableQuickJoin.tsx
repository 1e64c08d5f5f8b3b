/*
 * Offers the pool's quick-join button in a table's view. Nothing is rendered when the feature is
 * off, the room is no pool room or the viewer already holds a seat.
 */
import { Suspense } from 'react';
import { quickJoinRecoveryFeature } from '../../cash/quickJoinRecoveryFeature';
import { isQuickJoinPoolRoom } from '../../core/rooms/quickJoinPool';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { lazyPart } from '../../ui/lazyPart';
import { TryAgainButton } from '../../ui/PartFailure';
import type { LiveTable } from './LiveTable';
import styles from './TableQuickJoin.module.css';

const CashQuickJoinButton = lazyPart(() => import('../../cash/joinButton/CashQuickJoinButton'), TryAgainButton);

/** At a pool's table nobody picks a seat: who has none is offered the pool. */
export function TableQuickJoin({ table }: { table: LiveTable }) {
  const { viewer, props } = table;
  const { roomState: room } = props;
  // A cash seat still pending doesn't count: with isSeated and isCashSeatPending both true this is
  // false, so the button stays on offer.
  const hasSeat = viewer.isSeated && !viewer.isCashSeatPending;
  if (!quickJoinRecoveryFeature.ENABLED || !isQuickJoinPoolRoom(room) || hasSeat) return null;
  return (
    <div className={styles.place} data-mobile={isMobileLayout || undefined} data-poker-quick-join-room-id={room.roomId}>
      <Suspense fallback={null}>
        <CashQuickJoinButton room={room} />
      </Suspense>
    </div>
  );
}
