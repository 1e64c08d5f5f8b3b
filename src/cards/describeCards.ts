import { t } from '../i18n/textFiles';
import { isValidCardCode, normalizeCardCode } from '../protocol/cards';

/** Cards as they are read aloud: "Ace of spades, 10 of hearts". Backs are "2 hidden cards". */
export function describeCards(cards: readonly string[]): string {
  const faces = cards.filter(isValidCardCode);
  if (faces.length === 0) return t('GameRoom:cards.hidden', { count: cards.length });
  return faces.map(describeCard).join(', ');
}

function describeCard(card: string): string {
  const code = normalizeCardCode(card);
  const rank = code.slice(0, -1);
  const isNumber = Number(rank) > 0;
  return t('GameRoom:cards.face', {
    rank: isNumber ? rank : t(`GameRoom:cards.ranks.${rank}`),
    suit: t(`GameRoom:cards.suits.${code.slice(-1)}`),
  });
}
