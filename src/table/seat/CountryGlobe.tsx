import Globe from 'lucide-react/icons/globe';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { Tooltip } from '../../ui/Tooltip';
import styles from './CountryGlobe.module.css';

/** In the flag's place, for a player in a recorded hand that names no country. */
export function CountryGlobe({ className }: { className?: string }) {
  const t = useTexts('GameRoom');
  const label = t('GameRoom:seat.noCountry');
  return (
    <Tooltip content={label}>
      <span
        className={classNames(styles.globe, className)}
        role="img"
        aria-label={label}
        data-poker-country-fallback="globe"
      >
        <Globe aria-hidden />
      </span>
    </Tooltip>
  );
}
