/*
 * Draws the desktop footer with the time, the players online, the version, and the numbers of
 * tables and tournaments. The counts come from the app state, except that the tournament count
 * moves to the day's schedule once that is loaded. The clock keeps its time in a state of its own,
 * so the tick each second renders the clock alone and not the counts.
 */
import Clock from 'lucide-react/icons/clock';
import Trophy from 'lucide-react/icons/trophy';
import { useEffect, useState } from 'react';
import { formatExactClockTime } from '../../figures/clock';
import { useTexts } from '../../i18n';
import { useTournamentSchedule } from '../../tournaments/schedule/useTournamentSchedule';
import { useAppState } from '../AppShellContext';
import { CLIENT_VERSION } from '../version';
import { PlayersOnline } from './PlayersOnline';
import styles from './DesktopFooter.module.css';

export function DesktopFooter() {
  const t = useTexts('DesktopFooter');
  const roomCount = useAppState(({ lobby }) => lobby.rooms.length);
  return (
    <footer className={styles.footer}>
      <WallClock />
      <PlayersOnline label={t('DesktopFooter:playersOn')} />
      <p className={styles.version}>
        {t('DesktopFooter:clientVersion')} <strong>v{CLIENT_VERSION}</strong>
      </p>
      <p className={styles.count}>
        <img src="images/table-icon.svg" alt={t('DesktopFooter:tableIcon')} height={11} draggable={false} />
        {t('DesktopFooter:tables', { count: roomCount })}
      </p>
      <TournamentCount />
    </footer>
  );
}

/** The server tells no number but only the whole day's list, on a full day in a dozen requests. */
const COUNT_MAX_AGE_MS = 5 * 60_000;

/** Today's; until the schedule has come, those of the lobby. */
function TournamentCount() {
  const t = useTexts('DesktopFooter');
  const lobbyCount = useAppState(({ lobbyTournament }) => lobbyTournament.tournaments.length);
  // The presence of data decides, not the number: a loaded schedule without tournaments shows 0
  // and doesn't fall back to the lobby's count.
  const { data, tournaments } = useTournamentSchedule({ maxAgeMs: COUNT_MAX_AGE_MS });
  return (
    <p className={styles.count}>
      <Trophy aria-hidden />
      {t('DesktopFooter:tournaments', { count: data ? tournaments.length : lobbyCount })}
    </p>
  );
}

const SECOND_MS = 1000;

function WallClock() {
  const [time, setTime] = useState(() => new Date());
  useEffect(() => {
    // Each tick reads the time anew instead of adding a second, so late or skipped ticks don't
    // leave the clock behind. The cleanup stops the interval, which would otherwise run on after
    // unmount.
    const ticking = setInterval(() => setTime(new Date()), SECOND_MS);
    return () => clearInterval(ticking);
  }, []);
  return (
    <p className={styles.clock}>
      <Clock aria-hidden />
      <time>{formatExactClockTime(time)}</time>
    </p>
  );
}
