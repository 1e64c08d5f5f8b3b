import CirclePlus from 'lucide-react/icons/circle-plus';
import RotateCcw from 'lucide-react/icons/rotate-ccw';
import type { SitOptions } from '../../core/model/IJoinedRoomState';
import { formatWideCountdown } from '../../figures/clock';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import styles from './OfferReminder.module.css';
import { useTournamentOffer, type TournamentOffer } from './useTournamentOffer';

interface OfferReminderProps {
  sitOptions: SitOptions | null;
  isAboveSeatStatus: boolean;
  onOpen: () => void;
}

/** Leads back to a tournament's offer whose dialog the player has closed. */
export function OfferReminder({ sitOptions, ...props }: OfferReminderProps) {
  const offer = useTournamentOffer(sitOptions);
  return offer && <Reminder offer={offer} {...props} />;
}

type ReminderProps = Omit<OfferReminderProps, 'sitOptions'> & { offer: TournamentOffer };

function Reminder({ offer, isAboveSeatStatus, onOpen }: ReminderProps) {
  const t = useTexts('RoomBar');
  const { kind, secondsLeft } = offer;
  return (
    <div className={styles.place} data-above-seat-status={isAboveSeatStatus || undefined}>
      <Button
        size="large"
        icon={kind === 'rebuy' ? <RotateCcw /> : <CirclePlus />}
        className={styles.reminder}
        onClick={onOpen}
      >
        {t(`RoomBar:${kind}Available`)}
        <time className={styles.time}>{formatWideCountdown(secondsLeft)}</time>
      </Button>
    </div>
  );
}
