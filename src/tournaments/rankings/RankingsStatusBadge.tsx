import type { CSSProperties } from 'react';
import { findByName } from '../../protocol/values';
import styles from './RankingsStatusBadge.module.css';

const colors = {
  scheduled: '#1976d2',
  registration: '#EFC216',
  starting: '#64dfdf',
  running: '#1BE958',
  paused: '#ff9800',
  completed: '#16EFC1',
  cancelled: '#B3B3B3',
};
const NEUTRAL = '#888888';

export function RankingsStatusBadge({ status }: { status: string }) {
  const color = findByName(colors, status.toLowerCase()) ?? NEUTRAL;
  return (
    <span className={styles.badge} style={{ '--badge-color': color } as CSSProperties}>
      {status.replaceAll('_', ' ').toUpperCase()}
    </span>
  );
}
