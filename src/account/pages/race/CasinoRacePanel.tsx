import Trophy from 'lucide-react/icons/trophy';
import X from 'lucide-react/icons/x';
import { useState, type ReactNode } from 'react';
import { getCurrentLanguage, useTexts } from '../../../i18n';
import { IconButton } from '../../../ui/IconButton';
import { Spinner } from '../../../ui/Spinner';
import { PageFailure } from '../PageFailure';
import { RaceAvatar } from './CasinoRaceEntryRow';
import { CasinoRaceLeaderboardList } from './CasinoRaceLeaderboardList';
import styles from './CasinoRacePanel.module.css';
import type { CasinoRaceEntry, CasinoRaceRecord } from './fetchCasinoRace';
import { formatRacePoints, formatRacePrize } from './raceTexts';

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
  const renderBody = (): ReactNode => {
    if (loading) {
      return (
        <div className={styles.loading} role="status">
          <Spinner />
          Loading casino race...
        </div>
      );
    }
    if (error) return <PageFailure message={error} onRetry={onRetry} />;
    if (!race) return <PageFailure message="Casino race is currently not available." />;
    return <Standings race={race} />;
  };
  return (
    <section className={styles.panel} aria-label="Daily Leaderboard">
      <RaceHeader race={race} onClose={onClose} />
      <div className={styles.rules}>
        <p>
          $1 wagered = 1 point <span>(Casino, Sports Bets, Velmora Games)</span>
        </p>
        <p>$1 Poker Rake = 1 point</p>
      </div>
      {renderBody()}
    </section>
  );
}

function RaceHeader({ race, onClose }: Pick<CasinoRacePanelProps, 'race' | 'onClose'>) {
  const t = useTexts();
  const [date] = useState(() => new Date().toLocaleDateString(getCurrentLanguage(), dateFormat));
  return (
    <header className={styles.header}>
      <Trophy aria-hidden />
      <div>
        <h2>Daily Leaderboard</h2>
        <p className={styles.facts}>
          {race && (
            <>
              <span className={styles.status}>{(race.status || 'race').toUpperCase()}</span>
              <span>{race.totalEntries} players</span>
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
  const entries = race.leaderboard.slice(0, MOST_ROWS);
  return (
    <div className={styles.standings}>
      <h3>Your position</h3>
      {race.currentUser ? (
        <OwnPosition entry={race.currentUser} />
      ) : (
        <p className={styles.invitation}>Start playing casino games to earn points and win cash prizes.</p>
      )}
      <h3>Leaderboard</h3>
      {entries.length > 0 ? <CasinoRaceLeaderboardList entries={entries} /> : <p>No players in this race yet.</p>}
    </div>
  );
}

function OwnPosition({ entry }: { entry: CasinoRaceEntry }) {
  return (
    <div className={styles.own}>
      <RaceAvatar entry={entry} size={36} />
      <strong>#{entry.rank}</strong>
      <span>{formatRacePoints(entry.amount)} pts</span>
      <span className={styles.prize}>{formatRacePrize(entry.prize)}</span>
    </div>
  );
}
