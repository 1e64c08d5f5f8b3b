import { memo, useState } from 'react';
import { useLoadedTexts } from '../i18n';
import { classNames } from './classNames';
import styles from './CountryFlag.module.css';
import { countryNameFor } from './countryNames';
import { Tooltip } from './Tooltip';

interface CountryFlagProps {
  countryCode: string;
  /** Its place; `--flag-width` sets its size. */
  className?: string;
}

export const CountryFlag = memo(function CountryFlag({ countryCode, className }: CountryFlagProps) {
  const [hasFailed, setHasFailed] = useState(false);
  // Another language has another name for the country.
  useLoadedTexts();
  const name = countryNameFor(countryCode);
  return (
    <Tooltip content={name}>
      {hasFailed ? (
        <span className={classNames(styles.flag, className)} role="img" aria-label={name}>
          {countryCode}
        </span>
      ) : (
        <img
          className={classNames(styles.flag, className)}
          src={`./images/flags/${countryCode}.svg`}
          alt={name}
          draggable={false}
          onError={() => setHasFailed(true)}
        />
      )}
    </Tooltip>
  );
});
