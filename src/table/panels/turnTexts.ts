import { hasText, t } from '../../i18n/textFiles';

/** The record of a hand has its own words for rounds and actions. One that has no text is shown as it is. */

export function nameRound(roundName: string | undefined): string {
  if (!roundName) return t('GameRoom:winnersDisplay.unknown');
  return find('rounds', roundName) ?? roundName;
}

export function nameAction(action: string): string {
  return find('actions', action === 'all-in' ? 'allIn' : action) ?? action;
}

function find(kind: 'rounds' | 'actions', name: string): string | null {
  const key = `GameRoom:winnersDisplay.${kind}.${name}`;
  return hasText(key) ? t(key) : null;
}
