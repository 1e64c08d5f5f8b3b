/*
 * Offers the way into a pool from one of its tables: a main button that opens the buy-in dialog, a
 * second one that declines a re-entry offer, and a line of status text. On each render it reads
 * the participation in the room's pool from the quick join context and derives labels, locks and
 * texts from it. Local state holds just the open dialog and whether the last attempt to leave
 * failed.
 */
import Zap from 'lucide-react/icons/zap';
import { useState } from 'react';
import { isQuickJoinPoolRoom } from '../../core/rooms/quickJoinPool';
import { t, useLoadedTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { StatusBox } from '../../ui/StatusBox';
import { Tooltip } from '../../ui/Tooltip';
import { describeLock } from '../buyIn/describeLock';
import { leavePool } from '../buyIn/leavePool';
import { isStakeOpen, selectStakes, type PoolRoom } from '../buyIn/stakes';
import {
  useCashQuickJoin,
  useQuickJoinPools,
  useReentryOfferSuperseded,
  type CashQuickJoin,
} from '../context/CashQuickJoinContext';
import { CASH_FUNDING_NOTICE_MESSAGES } from '../vocabulary/fundingNotice';
import {
  isOfferDismissed,
  isQuickJoinParticipationActive,
  isReentryOffer,
  isReentryOfferActionable,
} from '../vocabulary/quickJoinRules';
import { describeQuickJoinStatus, LEAVE_POOL_FAILED_MESSAGE } from '../vocabulary/quickJoinTexts';
import { BuyInDialog } from './BuyInDialog';
import styles from './CashQuickJoinButton.module.css';

/** On a pool's table at which the player has no seat: the way to one, at whichever table the server finds. */
export default function CashQuickJoinButton({ room }: { room: PoolRoom }) {
  useLoadedTexts('Cash');
  const joins = useCashQuickJoin();
  const isSuperseded = useReentryOfferSuperseded();
  const stakes = selectStakes(
    useQuickJoinPools().map((pool) => pool.room),
    room.type,
  );
  // Null is a closed dialog. An empty object opens it for a plain quick join, and one with an id
  // opens it to review that offer; the object is spread into the dialog's props.
  const [dialog, setDialog] = useState<{ reentryRequestId?: string } | null>(null);
  const [hasLeaveFailed, setHasLeaveFailed] = useState(false);
  // Must stay below the hooks: React needs the same hooks in the same order at each render, even
  // if the room stops being a pool room.
  if (!isQuickJoinPoolRoom(room)) return null;

  const participation = joins.getPoolParticipation(room.quickJoinGroupId);
  const isOffered =
    participation !== null &&
    isReentryOffer(participation) &&
    !isOfferDismissed(participation) &&
    !isSuperseded(participation);
  const isUnderWay = isQuickJoinParticipationActive(participation);
  // An offer leads back to this room's own pool, so that pool must be open. Without an offer one
  // open stake of the game is enough, even if this room's pool is closed.
  const lock = describeLock(joins, isOffered ? findPoolProblem(room) : findPoolsProblem(joins, stakes));

  const open = (): void => {
    setHasLeaveFailed(false);
    // The id is kept in state, so an open dialog goes on reviewing this request even if a later
    // render finds no offer.
    setDialog(isOffered ? { reentryRequestId: participation.requestId } : {});
  };
  // The assertion holds because the button that calls this is drawn only while isOffered is true,
  // which rules out null.
  const leave = (): void => {
    const isLeft = leavePool(joins, participation!);
    setHasLeaveFailed(!isLeft);
    if (isLeft) setDialog(null);
  };
  // The tooltip hangs on a span around the button, since a disabled button may give no pointer
  // events and the reason for the lock is wanted just then. In the status line a join under way
  // comes first, then the funding notice, then the general lock.
  return (
    <div className={styles.place}>
      <div className={styles.buttons}>
        <Tooltip content={lock ?? t(isOffered ? 'Cash:lock.offered' : 'Cash:lock.choose')}>
          <span className={styles.reason}>
            <Button variant="primary" size="large" icon={<Zap />} disabled={lock !== null} onClick={open}>
              {t(isOffered ? 'Cash:actions.reviewReentry' : 'Cash:actions.quickJoin')}
            </Button>
          </span>
        </Tooltip>
        {isOffered && isReentryOfferActionable(participation) && (
          <Button size="large" disabled={!joins.online} onClick={leave}>
            {t('Cash:actions.leavePool')}
          </Button>
        )}
      </div>
      {(isUnderWay || lock) && (
        <p className={styles.status} role="status">
          {isUnderWay ? describeQuickJoinStatus(participation) : (describeFunding(joins) ?? lock)}
        </p>
      )}
      {hasLeaveFailed && (
        <StatusBox severity="warning" className={styles.failure}>
          {t(LEAVE_POOL_FAILED_MESSAGE)}
        </StatusBox>
      )}
      {dialog && <BuyInDialog {...dialog} room={room} stakes={stakes} onClose={() => setDialog(null)} />}
    </div>
  );
}

/** What is waited for, where the money of an earlier buy-in is the reason. */
function describeFunding({ fundingNotice }: CashQuickJoin): string | null {
  return fundingNotice && t(CASH_FUNDING_NOTICE_MESSAGES[fundingNotice]);
}

/**
 * A flag that is absent counts as closed, just as false does.
 */
function findPoolProblem({ quickJoinEnabled }: PoolRoom): string | null {
  return quickJoinEnabled === true ? null : t('Cash:lock.poolClosed');
}

/**
 * An empty list of stakes gives the reason too, because some() is false for it.
 */
function findPoolsProblem(joins: CashQuickJoin, stakes: readonly PoolRoom[]): string | null {
  return stakes.some((stake) => isStakeOpen(joins, stake)) ? null : t('Cash:lock.noPools');
}
