/*
 * Puts a label and its value in a dt and dd pair, so callers must place it in a dl; the tooltip's
 * content may be missing or false.
 */
import type { ReactNode } from 'react';
import { Tooltip } from '../../ui/Tooltip';
import styles from './RankingStatLine.module.css';

interface RankingStatLineProps {
  label: string;
  value: ReactNode;
  color?: string;
  tooltip?: ReactNode;
}

export function RankingStatLine({ label, value, color, tooltip }: RankingStatLineProps) {
  return (
    <Tooltip content={tooltip}>
      <div className={styles.line}>
        <dt>{label}</dt>
        <dd style={{ color }}>{value}</dd>
      </div>
    </Tooltip>
  );
}
