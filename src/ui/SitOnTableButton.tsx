import type { CSSProperties, ReactNode } from 'react';
import { useTexts } from '../i18n';
import { classNames } from './classNames';
import styles from './SitOnTableButton.module.css';

/** Pixels: width and height, height of the text, width of the border. */
const sizes = {
  xxsmall: [40, 10, 1],
  xsmall: [49, 9, 1],
  small: [60, 10, 1.2],
  medium: [70, 11, 2],
  large: [86, 13, 2],
} as const;

interface SitOnTableButtonProps {
  size?: keyof typeof sizes;
  /** Pixels; in place of the size's own. */
  diameter?: number;
  shortLabel?: boolean;
  /** Absent: it only marks the seat, and something around it takes the click. */
  onClick?: () => void;
  className?: string;
}

/** The round marker of an empty seat. */
export function SitOnTableButton({
  size = 'medium',
  diameter,
  shortLabel = false,
  onClick,
  className,
}: SitOnTableButtonProps): ReactNode {
  const t = useTexts();
  const [width, fontSize, borderWidth] = sizes[size];
  const style: CSSProperties = {
    width: diameter ?? width,
    height: diameter ?? width,
    borderWidth,
    fontSize: diameter ? Math.max(10, Math.round(diameter * 0.15)) : fontSize,
  };
  const label = t(shortLabel ? 'common:labels.sitOnTableShort' : 'common:labels.sitOnTable');
  if (!onClick) {
    return (
      <span className={classNames(styles.marker, className)} style={style}>
        {label}
      </span>
    );
  }
  return (
    <button type="button" className={classNames(styles.marker, className)} style={style} onClick={onClick}>
      {label}
    </button>
  );
}
