/*
 * Shows a row of large pictures, each leading to a page of the operator's site. The pictures load
 * lazily, since the row stands far down the home.
 */
import { useTexts } from '../../../i18n';
import { openSitePage } from '../../header/openSitePage';
import styles from './PromoPictures.module.css';
import { SnapRow } from './SnapRow';

/**
 * The paths are the React keys and must differ from each other. The order here is the order on the
 * screen.
 */
const promos = [
  { picture: 'slider-1', textKey: 'DesktopHomeLobby:games.pokerSchedule', path: '/poker-schedule' },
  { picture: 'slider-2', textKey: 'DesktopHomeLobby:games.liveCasino', path: '/casino/category/live-dealer' },
  { picture: 'slider-3', textKey: 'DesktopHomeLobby:games.poker', path: '/poker' },
];

export function PromoPictures() {
  const t = useTexts('DesktopHomeLobby');
  return (
    <SnapRow className={styles.row}>
      {promos.map(({ textKey, path, picture }) => (
        <button key={path} type="button" className={styles.promo} onClick={() => openSitePage(path)}>
          <img src={`images/lobby/${picture}.webp`} alt="" loading="lazy" decoding="async" draggable={false} />
          <span className={styles.label}>{t(textKey)}</span>
        </button>
      ))}
    </SnapRow>
  );
}
