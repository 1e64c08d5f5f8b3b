/*
 * Shows a player's picture in a frame that reflects their state, with an icon on top when they are
 * disconnected. A missing picture and one that fails to load both end in the same drawn head.
 */
import { memo } from 'react';
import { useTexts } from '../../i18n';
import { getSeatPlateMetrics } from '../geometry/seatPlateMetrics';
import styles from './SeatAvatar.module.css';

const FALLBACK_AVATAR = './images/table/avatar.svg';

interface SeatAvatarProps {
  userId: string;
  username: string;
  /** Empty: a drawn head. */
  avatarUrl: string;
  isDisconnected: boolean;
  /**
   * Selects the plate metrics that size the disconnected icon at 28% of the avatar: an avatar of
   * 50 would give an icon of 14.
   */
  isUpright: boolean;
  frame: 'away' | 'turn' | 'viewer' | 'other';
}

export const SeatAvatar = memo(function SeatAvatar(props: SeatAvatarProps) {
  const t = useTexts('GameRoom');
  const { userId, username, avatarUrl, isDisconnected, isUpright, frame } = props;
  return (
    <div className={styles.avatar} data-frame={frame}>
      <img
        src={avatarUrl || FALLBACK_AVATAR}
        alt={username}
        draggable={false}
        onError={({ currentTarget }) => {
          // The check stops an endless chain of errors if the fallback itself fails to load. It
          // compares the ending because the browser reports `src` as a full URL.
          if (!currentTarget.src.endsWith('avatar.svg')) currentTarget.src = FALLBACK_AVATAR;
        }}
        data-poker-reaction-player-avatar={userId}
      />
      {isDisconnected && (
        <span className={styles.disconnected}>
          <img
            src="./images/table/disconnected.svg"
            alt={t('GameRoom:seat.disconnected')}
            width={Math.round(getSeatPlateMetrics(isUpright).avatarSize * 0.28)}
            draggable={false}
          />
        </span>
      )}
    </div>
  );
});
