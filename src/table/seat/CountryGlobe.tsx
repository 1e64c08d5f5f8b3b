import Globe from 'lucide-react/icons/globe';
import { Tooltip } from '../../ui/Tooltip';
import styles from './CountryFlag.module.css';

const LABEL = 'Country not provided';

/** In the flag's place, for a player in a recorded hand that names no country. */
export function CountryGlobe() {
  return (
    <Tooltip content={LABEL}>
      <span className={styles.globe} role="img" aria-label={LABEL} data-poker-country-fallback="globe">
        <Globe aria-hidden />
      </span>
    </Tooltip>
  );
}
