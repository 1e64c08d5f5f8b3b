import Globe from 'lucide-react/icons/globe';
import { useTexts } from '../../i18n';
import { Tooltip } from '../../ui/Tooltip';
import styles from './CountryFlag.module.css';

/** In the flag's place, for a player in a recorded hand that names no country. */
export function CountryGlobe() {
  const t = useTexts('GameRoom');
  const label = t('GameRoom:seat.noCountry');
  return (
    <Tooltip content={label}>
      <span className={styles.globe} role="img" aria-label={label} data-poker-country-fallback="globe">
        <Globe aria-hidden />
      </span>
    </Tooltip>
  );
}
