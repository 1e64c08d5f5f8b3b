import Hourglass from 'lucide-react/icons/hourglass';
import { formatCountdown } from '../../figures/clock';
import { t, useLoadedTexts } from '../../i18n';
import type { SitOutBank } from '../../protocol/room';
import { Button } from '../../ui/Button';
import { useSeatBankSeconds } from './seatBank';
import styles from './SeatStatus.module.css';

interface SeatStatusProps {
  isSitOut: boolean;
  isTournamentSitOut: boolean;
  sitOutBank: SitOutBank | null | undefined;
  onRejoinClick: () => void;
}

/** In place of the action buttons, for a player who sits out or waits for the big blind. */
export function SeatStatus({ isSitOut, isTournamentSitOut, sitOutBank, onRejoinClick }: SeatStatusProps) {
  useLoadedTexts('TurnActionControls');
  const bankSeconds = useSeatBankSeconds(sitOutBank);
  const secondsLeft = isSitOut && !isTournamentSitOut ? bankSeconds : null;
  const status = describeStatus({ isSitOut, isTournamentSitOut, secondsLeft });
  return (
    <div className={styles.status} role="group" aria-label={status}>
      {(isSitOut || isTournamentSitOut) && (
        <Button variant="success" className={styles.rejoin} onClick={onRejoinClick}>
          {t(isTournamentSitOut ? 'TurnActionControls:sitBackIn' : 'TurnActionControls:rejoinGame')}
        </Button>
      )}
      {secondsLeft === null ? (
        <p className={styles.text}>{status}</p>
      ) : (
        <div className={styles.countdown} role="timer" aria-label={status}>
          <Hourglass aria-hidden />
          <span>{t('TurnActionControls:timeLeft')}</span>
          <time dateTime={`PT${secondsLeft}S`}>{formatCountdown(secondsLeft)}</time>
        </div>
      )}
    </div>
  );
}

function describeStatus(seat: { isSitOut: boolean; isTournamentSitOut: boolean; secondsLeft: number | null }): string {
  if (seat.isTournamentSitOut) return t('TurnActionControls:seatStatus.tournament');
  if (!seat.isSitOut) return t('TurnActionControls:seatStatus.waitingForBB');
  if (seat.secondsLeft === null) return t('TurnActionControls:seatStatus.sittingOut');
  return t('TurnActionControls:seatStatus.expiresIn', { time: formatCountdown(seat.secondsLeft) });
}
