import { memo, useState } from 'react';
import { Tooltip } from '../../ui/Tooltip';
import { countryNameFor } from './countryNames';
import styles from './CountryFlag.module.css';

/** On the corner of a player's plate. */
export const CountryFlag = memo(function CountryFlag({ countryCode }: { countryCode: string }) {
  const [hasFailed, setHasFailed] = useState(false);
  const name = countryNameFor(countryCode);
  return (
    <Tooltip content={name}>
      {hasFailed ? (
        <span className={styles.flag} role="img" aria-label={name}>
          {countryCode}
        </span>
      ) : (
        <img
          className={styles.flag}
          src={`./images/flags/${countryCode}.svg`}
          alt={name}
          draggable={false}
          onError={() => setHasFailed(true)}
        />
      )}
    </Tooltip>
  );
});
