/*
 * Lays out the result of one finished hand: a table of what each player held and won, then a
 * replay and a summary that both read the same list of turns. Whether the panel is pinned belongs
 * to the parent, which hears of a click through onPinToggle; whether the analysis is open is kept
 * here. Without turns or without winners nothing is drawn at all.
 */
import Microscope from 'lucide-react/icons/microscope';
import Pin from 'lucide-react/icons/pin';
import { useState } from 'react';
import type { TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import type { HandResult } from '../../protocol/gameplay';
import type { PlayerTurnRecord, RoomPlayer } from '../../protocol/room';
import { IconButton } from '../../ui/IconButton';
import { GameAnalysisPanel } from './GameAnalysisPanel';
import { HandResultsTable } from './HandResultsTable';
import { TurnHistoryReplay } from './TurnHistoryReplay';
import { TurnSummaryTable } from './TurnSummaryTable';
import styles from './WinnersDisplay.module.css';

/** One finished hand. It fills the element in which it stands. */
export interface WinnersDisplayProps {
  winners: readonly HandResult[];
  /**
   * Null and undefined both become an empty list below, so the table and the analysis get a real
   * list.
   */
  nonWinners: readonly HandResult[] | null | undefined;
  communityCards: readonly string[];
  players: readonly RoomPlayer[];
  playerTurnHistory: readonly PlayerTurnRecord[];
  /**
   * Only read here, for the data-pinned attribute and the pressed button. A click changes nothing
   * until the parent passes a new value.
   */
  isPinned: boolean;
  onPinToggle: () => void;
  currency: TableCurrency;
  roomId: string;
  /**
   * Any falsy id, an empty text too, leaves out its label as well.
   */
  gameId: string | null | undefined;
}

/** Who won what with which cards, and every turn that led there. */
export default function WinnersDisplay(props: WinnersDisplayProps) {
  const { winners, communityCards, players, playerTurnHistory, isPinned, currency, roomId, gameId } = props;
  const t = useTexts('GameRoom');
  // Has to stand above the early return, because React needs the same hooks in the same order in
  // every render. The analysis panel is mounted only while this is true, so closing it also drops
  // the state it holds.
  const [isAnalysisOpen, setIsAnalysisOpen] = useState(false);
  if (playerTurnHistory.length === 0 || winners.length === 0) return null;
  const nonWinners = props.nonWinners ?? [];
  const title = t('GameRoom:winnersDisplay.gameResults');
  return (
    <section className={styles.panel} aria-label={title} data-pinned={isPinned}>
      <header className={styles.head}>
        <p className={styles.ids}>
          <span>
            {t('GameRoom:winnersDisplay.roomId')} {roomId}
          </span>
          {gameId && (
            <span>
              {t('GameRoom:winnersDisplay.gameId')} {gameId}
            </span>
          )}
        </p>
        <h2 className={styles.title}>{title}</h2>
        <div className={styles.buttons}>
          <IconButton label={t('GameRoom:analysis.title')} onClick={() => setIsAnalysisOpen(true)}>
            <Microscope aria-hidden />
          </IconButton>
          <IconButton label={t('GameRoom:results.pin')} pressed={isPinned} onClick={props.onPinToggle}>
            <Pin aria-hidden />
          </IconButton>
        </div>
      </header>
      <HandResultsTable
        players={players}
        winners={winners}
        nonWinners={nonWinners}
        communityCards={communityCards}
        currency={currency}
      />
      <div className={styles.halves}>
        <section>
          <h3 className={styles.subtitle}>{t('GameRoom:winnersDisplay.gameReplay')}</h3>
          <TurnHistoryReplay turns={playerTurnHistory} currency={currency} />
        </section>
        <section>
          <h3 className={styles.subtitle}>{t('GameRoom:winnersDisplay.gameplaySummary')}</h3>
          <TurnSummaryTable turns={playerTurnHistory} currency={currency} />
        </section>
      </div>
      {isAnalysisOpen && (
        <GameAnalysisPanel hand={{ playerTurnHistory, winners, nonWinners }} onClose={() => setIsAnalysisOpen(false)} />
      )}
    </section>
  );
}
