import { useState } from 'react';
import { classNames } from './classNames';
import styles from './Avatar.module.css';

interface AvatarProps {
  /** Whose picture it is: its spoken text, and the letter that stands in for a missing picture. */
  name: string;
  /** Spoken in place of the name. */
  label?: string;
  src?: string | null;
  /** Pixels. */
  size?: number;
  /** The name stands beside it; screen readers skip the picture. */
  decorative?: boolean;
  className?: string;
}

export function Avatar({ name, label = name, src, size = 32, decorative = false, className }: AvatarProps) {
  const [brokenSrc, setBrokenSrc] = useState<string | null>(null);
  const hasPicture = Boolean(src) && src !== brokenSrc;
  const naming = decorative ? { 'aria-hidden': true } : { role: 'img', 'aria-label': label };
  return (
    <span
      {...naming}
      className={classNames(styles.avatar, className)}
      style={{ width: size, height: size, fontSize: size * 0.42, '--avatar-hue': hueOf(name) }}
    >
      {hasPicture ? (
        <img src={src!} alt="" draggable={false} loading="lazy" onError={() => setBrokenSrc(src!)} />
      ) : (
        [...name.trim()][0]?.toUpperCase()
      )}
    </span>
  );
}

/** The same colour for the same name, wherever it appears. */
function hueOf(name: string): number {
  let sum = 0;
  for (const letter of name) sum = (sum * 31 + (letter.codePointAt(0) ?? 0)) % 360;
  return sum;
}
