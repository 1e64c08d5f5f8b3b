/*
 * Shows a country's flag with its name as a tooltip, and swaps to the bare country code when the
 * image cannot be loaded. The name labels both forms for screen readers.
 */
import { memo, useState } from 'react';
import { classNames } from '../../ui/classNames';
import { Tooltip } from '../../ui/Tooltip';
import { countryNameFor } from './countryNames';
import styles from './CountryFlag.module.css';

interface CountryFlagProps {
  countryCode: string;
  /** Its place; absent: the corner of a player's plate. `--seat-flag-width` sets its size. */
  className?: string;
}

/**
 * A className that is passed in replaces the plate's corner class instead of adding to it, so two
 * positions never compete.
 */
export const CountryFlag = memo(function CountryFlag({ countryCode, className = styles.onPlate }: CountryFlagProps) {
  const [hasFailed, setHasFailed] = useState(false);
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
