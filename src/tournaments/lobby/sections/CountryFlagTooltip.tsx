import { CountryFlag } from '../../../ui/CountryFlag';
import styles from './CountryFlagTooltip.module.css';

/** In front of a player's name. Nothing for a player whose country is unknown. */
export function CountryFlagTooltip({ countryCode }: { countryCode: string | null | undefined }) {
  const code = countryCode?.trim().toUpperCase();
  return code ? <CountryFlag countryCode={code} className={styles.flag} /> : null;
}
