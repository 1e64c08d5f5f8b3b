import { openSitePage } from '../../header/openSitePage';
import styles from './GameShortcuts.module.css';
import { SnapRow } from './SnapRow';

const games = [
  { label: 'Blackjack', picture: 'blackjack', path: '/casino/category/blackjack' },
  { label: 'Slots', picture: 'slots', path: '/casino/category/slots' },
  { label: 'Predict', picture: 'predict', path: '/prediction' },
  { label: 'Live Casino', picture: 'live-casino', path: '/casino/category/live-dealer' },
  { label: 'Crash', picture: 'crash', path: '/games/crash' },
];

/** To the games of the operator's web site. */
export function GameShortcuts() {
  return (
    <SnapRow>
      {games.map(({ label, picture, path }) => (
        <button key={path} type="button" className={styles.game} onClick={() => openSitePage(path)}>
          <img src={`images/lobby/home/${picture}.webp`} alt="" width={42} height={42} draggable={false} />
          {label}
        </button>
      ))}
    </SnapRow>
  );
}
