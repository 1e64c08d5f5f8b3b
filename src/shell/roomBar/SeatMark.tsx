import Armchair from 'lucide-react/icons/armchair';
import Eye from 'lucide-react/icons/eye';
import Pause from 'lucide-react/icons/pause';
import RotateCw from 'lucide-react/icons/rotate-cw';
import { memo, Suspense, type CSSProperties } from 'react';
import { useTexts } from '../../i18n';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { describeCards } from '../../cards/describeCards';
import type { PlayingCardProps } from '../../cards/PlayingCard';
import { classNames } from '../../ui/classNames';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';
import styles from './SeatMark.module.css';
import { getSeatStatus } from './seatStatus';

const PlayingCard = lazyPart<PlayingCardProps>(() => import('../../cards/PlayingCard'), MissingCard);

/** Not drawn again when its tab is, which happens with every record of the table. */
const SeatIcon = memo(function SeatIcon({ kind }: { kind: 'watching' | 'seated' }) {
  const t = useTexts('RoomBar');
  const Icon = kind === 'watching' ? Eye : Armchair;
  return <Icon className={styles.icon} aria-label={t(`RoomBar:${kind}`)} />;
});

interface SeatMarkProps {
  room: IJoinedRoomState;
  cardStyle?: CSSProperties;
}

/** The player's cards at a table, or why there are none. */
export function SeatMark({ room, cardStyle }: SeatMarkProps) {
  const userId = useAppState(({ user }) => user.id);
  const status = getSeatStatus(room, userId);
  switch (status.kind) {
    case 'watching':
    case 'seated':
      return <SeatIcon kind={status.kind} />;
    case 'paused':
      return (
        <span className={styles.paused}>
          <Pause className={styles.icon} fill="currentColor" strokeWidth={0} aria-hidden />
          {status.reason}
        </span>
      );
    case 'cards':
      return (
        <span className={styles.cards} role="img" aria-label={describeCards(status.cards)}>
          {status.cards.map((card) => (
            <Suspense key={card} fallback={<span className={styles.blank} style={cardStyle} />}>
              <PlayingCard card={card} hole tiny style={cardStyle} />
            </Suspense>
          ))}
        </span>
      );
  }
}

/** A tab has no room for words. The card comes by itself as soon as it can be had. */
function MissingCard({ style }: PlayingCardProps) {
  return (
    <span className={classNames(styles.blank, styles.missing)} style={style}>
      <RotateCw aria-hidden />
    </span>
  );
}
