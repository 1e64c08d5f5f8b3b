/*
 * Draws a round picture of the given size inside a coloured ring, and shows the initial when there
 * is no source or when loading it has failed.
 */
import { useState } from 'react';
import styles from './AvatarCircle.module.css';

interface AvatarCircleProps {
  source?: string;
  /** Empty where the name stands beside it. */
  alternativeText: string;
  /** Stands in for a missing picture. */
  initial: string;
  /** Pixels. */
  size: number;
  ringColor: string;
  ringWidth?: number;
}

export function AvatarCircle({ source, alternativeText, initial, size, ringColor, ringWidth = 2 }: AvatarCircleProps) {
  // Holds the address that failed instead of a flag, so a new `source` is tried at once without a
  // reset, while the broken one isn't drawn again.
  const [brokenSource, setBrokenSource] = useState<string | null>(null);
  const style = {
    width: size,
    height: size,
    fontSize: Math.round(size * 0.38),
    boxShadow: `0 0 0 ${ringWidth}px ${ringColor}`,
  };
  return (
    <span className={styles.circle} style={style}>
      {source && source !== brokenSource ? (
        <img
          src={source}
          alt={alternativeText}
          draggable={false}
          loading="lazy"
          onError={() => setBrokenSource(source)}
        />
      ) : (
        <span aria-hidden={!alternativeText} aria-label={alternativeText || undefined} role="img">
          {initial}
        </span>
      )}
    </span>
  );
}

/** Of a player's or a character's name. */
export function getInitial(name: string): string {
  // Spreading splits by code point, so a first character made of a surrogate pair stays whole. A
  // blank name gives '?'.
  return [...name.trim()][0]?.toUpperCase() ?? '?';
}
