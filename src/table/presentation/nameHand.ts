import { hasText, t } from '../../i18n/textFiles';

/** "Two Pair" in the player's language. What the server calls otherwise, as in "Pair Of Kings", stays as it is. */
export function nameHand(name: string): string {
  const key = `GameRoom:hands.${name.toLowerCase().replace(/[^a-z]/g, '')}`;
  return hasText(key) ? t(key) : name;
}
