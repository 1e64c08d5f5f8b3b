import { useCashQuickJoin } from '../../cash/context/CashQuickJoinContext';
import { CASH_FUNDING_NOTICE_MESSAGES } from '../../cash/vocabulary/fundingNotice';
import { isSittingOut } from '../../core/rooms/presence';
import { isManualSeatingRoom } from '../../core/rooms/quickJoinPool';
import { useTexts } from '../../i18n';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { describeQuickJoinStatus } from '../../cash/vocabulary/quickJoinTexts';
import { StatusBox } from '../../ui/StatusBox';
import { isMoneyPending } from '../picture/viewer';
import type { LiveTable } from './LiveTable';
import styles from './TableMoneyNotice.module.css';

/** Says why no seat, or no more chips, can be bought at this table just now, and what a player waits for who leaves. */
export function TableMoneyNotice({ table }: { table: LiveTable }) {
  const t = useTexts('Cash');
  const { fundingNotice, getRoomParticipation } = useCashQuickJoin();
  const { viewer, props } = table;
  const { roomState: room } = props;
  const isBlocked = isMoneyPending(viewer);
  // He sees them at his seat, and waits for nothing else, unless nobody can look after them.
  const areChipsComing = fundingNotice !== 'unavailable' && areChipsShown(table);
  // The dialog in which a seated player tops up is hidden meanwhile, or doesn't come at all.
  const isWaiting = viewer.isSeated
    ? !areChipsComing &&
      (room.cashQuickJoinReloadPending || (isBlocked && (room.showSitOptionsModal || needsChips(table))))
    : isBlocked && isManualSeatingRoom(room);
  const reason = fundingNotice && t(CASH_FUNDING_NOTICE_MESSAGES[fundingNotice]);
  const participation = viewer.isSeated ? getRoomParticipation(room.roomId) : null;
  const isLeaving = Boolean(participation?.leaveIntentRequestId);
  const text = isLeaving
    ? describeQuickJoinStatus(participation)
    : (viewer.isSeated && room.cashQuickJoinReloadError) || reason;
  // The table's own strip has said when he leaves.
  if (participation?.leavesAfterHand) return null;
  if (room.isTournamentTable || !(isWaiting || isLeaving) || !text) return null;
  return (
    <div className={styles.place} data-mobile={isMobileLayout || undefined} data-seated={viewer.isSeated || undefined}>
      <StatusBox severity={fundingNotice === 'checking' ? 'info' : 'warning'} className={styles.notice}>
        {text}
      </StatusBox>
    </div>
  );
}

/** His seat shows the chips that he has bought for the next hand. */
function areChipsShown({ props, viewer }: LiveTable): boolean {
  const { player } = viewer;
  const coming = props.roomState.pendingBalanceUpdates ?? [];
  // Those that come by themselves are shown there, too.
  return player?.reloadPending === true && coming.some(({ playerId }) => playerId === player.userId);
}

/** He sits out, and can't come back into the game with what he has left. */
function needsChips({ props, viewer }: LiveTable): boolean {
  const { player } = viewer;
  const stack = player?.balance ?? 0;
  return player !== null && isSittingOut(player) && (stack <= 0 || stack < props.roomState.ante);
}
