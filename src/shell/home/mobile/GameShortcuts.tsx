/*
 * A fixed list of games becomes a row of picture buttons, and a press hands the chosen path to
 * openSitePage. Nothing here depends on the player or the lobby, so the row can be drawn at once.
 */
import { useTexts } from '../../../i18n';
import { openSitePage } from '../../header/openSitePage';
import styles from './GameShortcuts.module.css';
import { SnapRow } from './SnapRow';

/**
 * The row keeps this order. Each path is also the React key, so two entries must not share one.
 */
const games = [
  { textKey: 'DesktopHomeLobby:games.blackjack', picture: 'blackjack', path: '/casino/category/blackjack' },
  { textKey: 'DesktopHomeLobby:games.slots', picture: 'slots', path: '/casino/category/slots' },
  { textKey: 'DesktopHomeLobby:games.predict', picture: 'predict', path: '/prediction' },
  { textKey: 'DesktopHomeLobby:games.liveCasino', picture: 'live-casino', path: '/casino/category/live-dealer' },
  { textKey: 'DesktopHomeLobby:games.crash', picture: 'crash', path: '/games/crash' },
];

/** To the games of the operator's web site. */
export function GameShortcuts() {
  const t = useTexts('DesktopHomeLobby');
  return (
    <SnapRow>
      {games.map(({ textKey, picture, path }) => (
        <button key={path} type="button" className={styles.game} onClick={() => openSitePage(path)}>
          <img src={`images/lobby/home/${picture}.webp`} alt="" width={42} height={42} draggable={false} />
          {t(textKey)}
        </button>
      ))}
    </SnapRow>
  );
}
