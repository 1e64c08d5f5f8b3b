/*
 * Draws the small coloured label that shows what a player did, or which blind or button they hold.
 * The action string takes two paths: its normalized form picks a colour pair, while the raw string
 * goes to describeBadge for the words.
 */
import { memo } from 'react';
import { getCurrentLanguage, useLoadedTexts } from '../../i18n';
import { findByName } from '../../protocol/values';
import { classNames } from '../../ui/classNames';
import styles from './ActionBadge.module.css';
import { describeBadge, normalizeBadge } from './seatBadge';

/** Background and text. */
const ACTION_BADGE_COLOURS = {
  fold: ['#F52740', '#2A1116'],
  check: ['#5C626E', '#FFFFFF'],
  call: ['#2E9E6B', '#FFFFFF'],
  bet: ['#E08A2B', '#241503'],
  raise: ['#E08A2B', '#241503'],
  allin: ['#E5C353', '#2A1F04'],
  sb: ['#2F7FE0', '#FFFFFF'],
  bb: ['#2F7FE0', '#FFFFFF'],
  d: ['#EDE9DC', '#1B1E26'],
} as const;
const otherColours = ['#3E414D', '#FFFFFF'] as const;

interface ActionBadgeProps {
  action: string;
  /** Part of another badge, which gives it its outline. */
  embedded?: boolean;
}

export const ActionBadge = memo(function ActionBadge({ action, embedded = false }: ActionBadgeProps) {
  useLoadedTexts('GameRoom');
  // Each entry is a pair, background first and then text, so both are destructured at once. A name
  // that has no entry falls back to the neutral grey pair, so a new kind of action still gets a
  // readable badge.
  const [background, color] = findByName(ACTION_BADGE_COLOURS, normalizeBadge(action)) ?? otherColours;
  return (
    <span
      className={classNames(styles.badge, embedded && styles.embedded)}
      style={{ background, color }}
      // Turkish players use the English words. Their capital "I" has no dot.
      lang={getCurrentLanguage() === 'tr' ? 'en' : undefined}
    >
      {describeBadge(action)}
    </span>
  );
});
