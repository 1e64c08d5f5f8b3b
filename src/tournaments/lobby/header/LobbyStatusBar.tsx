/*
 * Draws a bar with up to two parts: a line with the start phase and the distance to the start,
 * left out when the lobby has no terms, and a row of actions. The row has two slots. The first
 * takes the join button or, failing that, the registration element; the second takes the tables
 * button or, failing that and with no join button, the rankings button.
 */
import type { ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import {
  formatStartDistance,
  getStartCountdownColor,
  getStartPhaseLabel,
  toLegibleColor,
} from '../../record/startTexts';
import type { TournamentLobby } from '../describeLobby';
import styles from './LobbyStatusBar.module.css';

interface LobbyStatusBarProps {
  lobby: TournamentLobby;
  joinButton: ReactNode;
  registration: ReactNode;
  onShowTables: () => void;
  onShowRankings: () => void;
}

/** On a telephone: how long until the start, and what can be done now. */
export function LobbyStatusBar({ lobby, joinButton, registration, ...actions }: LobbyStatusBarProps) {
  const t = useTexts('Tournament');
  const { hasTerms, leadsToTables, tournament } = lobby;
  // Falls back to an outline when a join button is given, and is the primary button otherwise.
  const tables = leadsToTables && (
    <Button variant={joinButton ? 'outline' : 'primary'} size="large" onClick={actions.onShowTables}>
      {t('Tournament:info.tables')}
    </Button>
  );
  const rankings = tournament.status === 'completed' && (
    <Button variant="primary" size="large" onClick={actions.onShowRankings}>
      {t('Tournament:info.rankings')}
    </Button>
  );
  return (
    <div className={styles.bar}>
      {hasTerms && (
        <p className={styles.phase}>
          <span style={{ color: toLegibleColor(getStartCountdownColor(tournament)) }}>
            {getStartPhaseLabel(tournament, t)}
          </span>{' '}
          {formatStartDistance(tournament)}
        </p>
      )}
      <div className={styles.actions}>
        {joinButton || registration}
        {tables || (!joinButton && rankings)}
      </div>
    </div>
  );
}
