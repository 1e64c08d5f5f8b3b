/*
 * Shows a game type or a tournament status as a small coloured label. Both exported badges get
 * their text and tone from historyFormat and leave the markup to HistoryBadge.
 */
import { useTexts } from '../../../i18n';
import {
  historyGameTypeLabel,
  historyGameTypeTone,
  tournamentStatusStyle,
  type GameTypeTone,
  type TournamentStatusTone,
} from '../data/historyFormat';
import styles from './HistoryBadge.module.css';

/**
 * The tone only reaches the stylesheet, through `data-tone`; a new tone needs its rule there.
 */
function HistoryBadge({ label, tone }: { label: string; tone: GameTypeTone | TournamentStatusTone }) {
  return (
    <span className={styles.badge} data-tone={tone}>
      {label}
    </span>
  );
}

export function GameTypeBadge({ gameType }: { gameType: string | null }) {
  const t = useTexts('History', 'Tournament');
  return <HistoryBadge label={historyGameTypeLabel(gameType, t)} tone={historyGameTypeTone(gameType)} />;
}

export function TournamentStatusBadge({ status }: { status: string | null }) {
  const t = useTexts('Tournament');
  return <HistoryBadge {...tournamentStatusStyle(status, t)} />;
}
