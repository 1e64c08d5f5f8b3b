import ChevronDown from 'lucide-react/icons/chevron-down';
import ChevronUp from 'lucide-react/icons/chevron-up';
import { useState } from 'react';
import { useTexts } from '../../i18n';
import { IconButton } from '../../ui/IconButton';
import { PlayingCard } from '../../cards/PlayingCard';
import type { DebugHandRankingRow } from '../presentation/debugCards';
import styles from './DebugCommunityBoard.module.css';

interface DebugCommunityBoardProps {
  cards: readonly string[];
  /** In the order of their places. */
  projectedHandRankings: readonly DebugHandRankingRow[];
}

/** The board that a hand will have, for accounts that test the game. */
export function DebugCommunityBoard({ cards, projectedHandRankings }: DebugCommunityBoardProps) {
  const t = useTexts('GameRoom');
  const [isOpen, setIsOpen] = useState(false);
  const context = t('GameRoom:debugCards.projectedHandRankContext');
  return (
    <div
      className={styles.panel}
      role="group"
      aria-label={t('GameRoom:debugCards.futureBoard')}
      data-debug-community-board="true"
    >
      <div className={styles.cards}>
        {cards.map((card, index) => (
          <div key={index} className={styles.card} data-debug-community-card={index}>
            <PlayingCard card={card} community type="dark" />
          </div>
        ))}
        {projectedHandRankings.length > 0 && (
          <IconButton
            label={t(isOpen ? 'GameRoom:debugCards.hideRankings' : 'GameRoom:debugCards.showRankings')}
            size="small"
            className={styles.toggle}
            aria-expanded={isOpen}
            onClick={() => setIsOpen(!isOpen)}
            data-debug-projected-hand-rankings-toggle="true"
          >
            {isOpen ? <ChevronUp /> : <ChevronDown />}
          </IconButton>
        )}
      </div>
      {isOpen && (
        <div
          role="group"
          aria-label={`${t('GameRoom:debugCards.projectedHandRank')}. ${context}`}
          data-debug-projected-hand-rankings="true"
        >
          <ol className={styles.rankings}>
            {projectedHandRankings.map((ranking) => (
              <RankingRow key={ranking.userId} ranking={ranking} context={context} />
            ))}
          </ol>
        </div>
      )}
    </div>
  );
}

function RankingRow({ ranking, context }: { ranking: DebugHandRankingRow; context: string }) {
  const t = useTexts('GameRoom');
  const { userId, place, displayName, handTitle, tied, isBest, isCurrentUser, isTu } = ranking;
  const tie = t('GameRoom:debugCards.tie');
  const remarks = [tied && tie, isBest && t('GameRoom:debugCards.bestProjectedHand')].filter(Boolean);
  const name = [`${displayName}, ${t('GameRoom:debugCards.projectedPlace')} ${place}, ${handTitle}`, ...remarks];
  return (
    <li
      className={styles.ranking}
      aria-label={`${name.join(', ')}. ${context}.`}
      data-debug-projected-hand-ranking-user-id={userId}
      data-debug-projected-hand-ranking-place={place}
      data-debug-projected-hand-ranking-best={isBest}
      data-debug-projected-hand-ranking-tied={tied}
    >
      <span title={`#${place}`} data-debug-projected-hand-ranking-place-cell="true">
        #{place}
      </span>
      <span className={styles.name} data-debug-projected-hand-ranking-current-user-name={isCurrentUser || undefined}>
        {displayName}
        {isTu && (
          <b data-debug-test-user-marker="true" data-debug-test-user-id={userId}>
            *
          </b>
        )}
      </span>
      <span className={styles.hand}>{handTitle}</span>
      {tied && <small>{tie}</small>}
    </li>
  );
}
