/*
 * Draws one large button for a game, with its texts, its number of tables and players, and two
 * cards as decoration. The rooms serve only for the two counts; a click opens the section given by
 * the caller. Everything inside is a span or an image, since a button may not hold block elements.
 */
import ArrowRight from 'lucide-react/icons/arrow-right';
import { useTexts } from '../../i18n';
import type { LobbyRoom } from '../../protocol/lobby';
import { useInteractionHandler } from '../AppShellContext';
import styles from './GameEntry.module.css';

type Game = 'holdem' | 'aof';

interface GameEntryProps {
  game: Game;
  title: string;
  description: string;
  section: string;
  rooms: readonly LobbyRoom[];
}

/**
 * File names in the deck's folder: AS becomes images/deck-01/AS.svg. They are the keys of the
 * images as well, so the two of a pair must differ.
 */
const cardsOf: Record<Game, readonly [string, string]> = { holdem: ['AS', 'KS'], aof: ['AH', 'AD'] };

/** The way to one game's tables. */
export function GameEntry({ game, title, description, section, rooms }: GameEntryProps) {
  const t = useTexts('DesktopHomeLobby');
  const { setSection } = useInteractionHandler();
  // Rooms with 3 and 5 players give 8, and no rooms give 0. Somebody counted in two rooms counts
  // twice.
  const players = rooms.reduce((sum, room) => sum + room.playerSatCount, 0);
  return (
    <button type="button" className={styles.entry} data-game={game} onClick={() => setSection(section)}>
      <span className={styles.text}>
        <span className={styles.title}>{title}</span>
        <span className={styles.description}>{description}</span>
        <span className={styles.foot}>
          <span className={styles.go}>
            {t('DesktopHomeLobby:start.showTables')} <ArrowRight aria-hidden />
          </span>
          <span className={styles.count}>
            {t('DesktopHomeLobby:start.tables', { count: rooms.length })} ·{' '}
            {t('DesktopHomeLobby:start.players', { count: players })}
          </span>
        </span>
      </span>
      <span className={styles.cards} aria-hidden>
        {cardsOf[game].map((card) => (
          <img key={card} src={`images/deck-01/${card}.svg`} alt="" draggable={false} />
        ))}
      </span>
    </button>
  );
}
