import { siteUrlWithSessionToken } from '../../../core/connection/siteLinks';
import { useTexts } from '../../../i18n';
import styles from './CasinoQuickLinks.module.css';

interface CasinoQuickLinksProps {
  /** Below what stands in the table's corner, rather than in the corner of a window of its own. */
  embedded: boolean;
}

const games = [
  {
    path: '/casino/play/blackjack-18',
    picture: './images/casino/blackjack.svg',
    textKey: 'Casino:quickLinks.blackjack',
  },
  { path: '/casino/play/baccarat-31', picture: './images/casino/baccarat.svg', textKey: 'Casino:quickLinks.baccarat' },
  { path: '/casino/play/roulette-21', picture: './images/casino/roulette.svg', textKey: 'Casino:quickLinks.roulette' },
];

/** Beside a poker table: the way to three tables of the operator's casino. */
export default function CasinoQuickLinks({ embedded }: CasinoQuickLinksProps) {
  const t = useTexts('Casino');
  return (
    <nav className={styles.links} data-embedded={embedded || undefined} aria-label={t('Casino:lobby.games')}>
      <span className={styles.line} aria-hidden />
      {games.map(({ path, picture, textKey }) => (
        <a key={path} href={siteUrlWithSessionToken(path)} target="_blank" rel="noopener noreferrer">
          <img src={picture} alt={t(textKey)} width={44} height={40} />
        </a>
      ))}
    </nav>
  );
}
