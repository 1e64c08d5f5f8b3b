/*
 * Shows a status as a coloured badge, looking up colour and text by its name in small letters. A
 * status without a text is shown itself, with spaces for underscores: late_registration becomes
 * LATE REGISTRATION.
 */
import type { CSSProperties } from 'react';
import { getCurrentLanguage, useTexts } from '../../i18n';
import { findByName } from '../../protocol/values';
import styles from './RankingsStatusBadge.module.css';
import { rankingsStatusKeys } from './rankingTexts';

const colors = {
  scheduled: '#1976d2',
  registration: '#EFC216',
  starting: '#64dfdf',
  running: '#1BE958',
  paused: '#ff9800',
  completed: '#16EFC1',
  cancelled: '#B3B3B3',
};
/**
 * For a status that isn't among the colours, such as late_registration.
 */
const NEUTRAL = '#888888';

export function RankingsStatusBadge({ status }: { status: string }) {
  const t = useTexts('Tournament');
  const color = findByName(colors, status.toLowerCase()) ?? NEUTRAL;
  const textKey = findByName(rankingsStatusKeys, status.toLowerCase());
  return (
    <span className={styles.badge} style={{ '--badge-color': color } as CSSProperties}>
      {textKey ? t(textKey).toLocaleUpperCase(getCurrentLanguage()) : status.replaceAll('_', ' ').toUpperCase()}
    </span>
  );
}
