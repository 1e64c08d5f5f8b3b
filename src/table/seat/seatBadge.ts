import { t } from '../../i18n/textFiles';
import { findByName } from '../../protocol/values';

const actionKeys = {
  fold: 'GameRoom:seat.actions.fold',
  check: 'GameRoom:seat.actions.check',
  call: 'GameRoom:seat.actions.call',
  bet: 'GameRoom:seat.actions.bet',
  raise: 'GameRoom:seat.actions.raise',
  allin: 'GameRoom:seat.actions.allIn',
};

/** What a player did last, or his position: "D/SB" stays as it is. */
export function describeBadge(badge: string): string {
  const key = findByName(actionKeys, normalizeBadge(badge));
  return key ? t(key) : badge;
}

export function isAllInBadge(badge: string | null): boolean {
  return badge !== null && normalizeBadge(badge) === 'allin';
}

/** "All In", "all-in" and "ALL_IN" are the same action. */
export function normalizeBadge(badge: string): string {
  return badge.toLowerCase().replace(/[\s_-]/g, '');
}
