import { openSitePage } from '../../header/openSitePage';
import styles from './PromoPictures.module.css';
import { SnapRow } from './SnapRow';

const promos = [
  { picture: 'slider-1', label: 'Poker Schedule', path: '/poker-schedule' },
  { picture: 'slider-2', label: 'Live Casino', path: '/casino/category/live-dealer' },
  { picture: 'slider-3', label: 'Poker', path: '/poker' },
];

export function PromoPictures() {
  return (
    <SnapRow className={styles.row}>
      {promos.map(({ label, path, picture }) => (
        <button key={path} type="button" className={styles.promo} onClick={() => openSitePage(path)}>
          <img src={`images/lobby/${picture}.webp`} alt="" loading="lazy" decoding="async" draggable={false} />
          <span className={styles.label}>{label}</span>
        </button>
      ))}
    </SnapRow>
  );
}
