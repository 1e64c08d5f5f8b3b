import { describeCards } from '../../cards/describeCards';
import { PlayingCard } from '../../cards/PlayingCard';
import { serverClock } from '../../core/ServerClock';
import { useTexts } from '../../i18n';
import { RunningBar } from '../../ui/RunningBar';
import { useMediaQueryMatch } from '../../ui/useMediaQueryMatch';
import styles from './HandBesideKeyboard.module.css';
import type { LiveTable } from './LiveTable';

/** As in the sheets of the controls, the table's view and `TurnElsewhere`: so little only a turned telephone's keyboard leaves. */
const NO_ROOM_FOR_TABLE = '(max-height: 260px) and (min-width: 481px)';

/** Lies over the table where that would be too small to read, and shows what the player needs for his bet. */
export function HandBesideKeyboard({ table: { picture, viewer, formatCurrency } }: { table: LiveTable }) {
  const t = useTexts('GameRoom');
  const hasNoRoom = useMediaQueryMatch(NO_ROOM_FOR_TABLE);
  if (!hasNoRoom || !viewer.isOnTurn) return null;
  const { holeCards, turn } = picture.seats.find(({ occupant }) => occupant?.isViewer)?.occupant ?? {};
  return (
    <div className={styles.hand}>
      <div className={styles.own}>
        <Cards cards={holeCards?.cards} />
        {turn && (
          <RunningBar
            key={turn.startTime}
            seconds={turn.seconds}
            elapsedMs={serverClock.now() - Date.parse(turn.startTime)}
            className={styles.time}
          />
        )}
      </div>
      <Cards cards={picture.communityCards} />
      <p className={styles.pot}>
        {t('GameRoom:gameInfo.labels.pot')}: {formatCurrency(picture.pots.totalPot)}
      </p>
    </div>
  );
}

function Cards({ cards = [] }: { cards?: readonly string[] }) {
  if (cards.length === 0) return null;
  return (
    <div className={styles.cards} role="img" aria-label={describeCards(cards)}>
      {cards.map((card, place) => (
        <PlayingCard key={place} card={card} community />
      ))}
    </div>
  );
}
