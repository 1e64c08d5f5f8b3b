/*
 * Shows the day's race in a panel: a header, the rules of scoring, and a body that depends on how
 * the request went. The panel fetches nothing itself; race, loading and error come in as props,
 * and closing and retrying go back out through callbacks. Once there is a race to show, the body
 * puts the player's own standing above the leaderboard.
 */
import Trophy from 'lucide-react/icons/trophy';
import X from 'lucide-react/icons/x';
import { useState, type ReactNode } from 'react';
import { formatDate } from '../../../figures/dates';
import { useTexts } from '../../../i18n';
import { IconButton } from '../../../ui/IconButton';
import { Spinner } from '../../../ui/Spinner';
import { PageFailure } from '../PageFailure';
import { RaceAvatar } from './CasinoRaceEntryRow';
import { CasinoRaceLeaderboardList } from './CasinoRaceLeaderboardList';
import styles from './CasinoRacePanel.module.css';
import type { CasinoRaceEntry, CasinoRaceRecord } from './fetchCasinoRace';
import { describeRaceStatus, formatRacePoints, formatRacePrize } from './raceTexts';

interface CasinoRacePanelProps {
  race: CasinoRaceRecord | null;
  loading: boolean;
  error: string | null;
  onClose: () => void;
  onRetry: () => void;
}

const MOST_ROWS = 300;
const dateFormat: Intl.DateTimeFormatOptions = { day: 'numeric', month: 'short', year: 'numeric' };

/** Who has earned the most points in the casino today. Covers the chat. */
export function CasinoRacePanel({ race, loading, error, onClose, onRetry }: CasinoRacePanelProps) {
  const t = useTexts('OperatorPages');
  // The order of the checks decides what wins: loading hides an earlier error or race, and an
  // error hides a race. Only when neither applies is a missing race reported, and that message
  // comes without a retry.
  const renderBody = (): ReactNode => {
    if (loading) {
      return (
        <div className={styles.loading} role="status">
          <Spinner />
          {t('OperatorPages:race.loading')}
        </div>
      );
    }
    if (error) return <PageFailure message={error} onRetry={onRetry} />;
    if (!race) return <PageFailure message={t('OperatorPages:race.unavailable')} />;
    return <Standings race={race} />;
  };
  return (
    <section className={styles.panel} aria-label={t('OperatorPages:race.title')}>
      <RaceHeader race={race} onClose={onClose} />
      <div className={styles.rules}>
        <p>
          {t('OperatorPages:race.casinoRule')} <span>{t('OperatorPages:race.casinoGames')}</span>
        </p>
        <p>{t('OperatorPages:race.pokerRule')}</p>
      </div>
      {renderBody()}
    </section>
  );
}

/**
 * Looks at the race alone and not at loading or error, so status and number of players stay
 * visible during a load as long as a race is still at hand. Without one, the facts are just the
 * date.
 */
function RaceHeader({ race, onClose }: Pick<CasinoRacePanelProps, 'race' | 'onClose'>) {
  const t = useTexts('common', 'OperatorPages');
  const [date] = useState(() => formatDate(new Date(), dateFormat));
  return (
    <header className={styles.header}>
      <Trophy aria-hidden />
      <div>
        <h2>{t('OperatorPages:race.title')}</h2>
        <p className={styles.facts}>
          {race && (
            <>
              <span className={styles.status}>{describeRaceStatus(race.status)}</span>
              <span>{t('OperatorPages:race.players', { count: race.totalEntries })}</span>
            </>
          )}
          <span>{date}</span>
        </p>
      </div>
      <IconButton label={t('actions.close')} onClick={onClose}>
        <X />
      </IconButton>
    </header>
  );
}

function Standings({ race }: { race: CasinoRaceRecord }) {
  const t = useTexts('OperatorPages');
  // Caps the rows drawn, however many arrive: of 450 entries the first 300 are kept, in the order
  // received. Nothing is sorted here.
  const entries = race.leaderboard.slice(0, MOST_ROWS);
  return (
    <div className={styles.standings}>
      <h3>{t('OperatorPages:race.position')}</h3>
      {race.currentUser ? (
        <OwnPosition entry={race.currentUser} />
      ) : (
        <p className={styles.invitation}>{t('OperatorPages:race.invitation')}</p>
      )}
      <h3>{t('OperatorPages:race.leaderboard')}</h3>
      {entries.length > 0 ? <CasinoRaceLeaderboardList entries={entries} /> : <p>{t('OperatorPages:race.empty')}</p>}
    </div>
  );
}

/**
 * Drawn from currentUser and not looked up in the leaderboard, so a player ranked 412th can still
 * see a standing here though the list ends earlier.
 */
function OwnPosition({ entry }: { entry: CasinoRaceEntry }) {
  const t = useTexts('OperatorPages');
  return (
    <div className={styles.own}>
      <RaceAvatar entry={entry} size={36} />
      <strong>#{entry.rank}</strong>
      <span>{t('OperatorPages:race.points', { points: formatRacePoints(entry.amount) })}</span>
      <span className={styles.prize}>{formatRacePrize(entry.prize)}</span>
    </div>
  );
}
