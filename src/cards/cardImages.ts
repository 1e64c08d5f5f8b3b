import { isValidCardCode, normalizeCardCode } from '../protocol/cards';
import { findByName } from '../protocol/values';
import { withAppearanceRevision } from './appearanceRevision';
import type { CardDeck, Suit } from './cardDecks';

const ranks = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'];
const suits: readonly Suit[] = ['C', 'D', 'H', 'S'];
const suitNames = { S: 'spade', H: 'heart', D: 'diamond' };

/** Site paths are fetched relative to the page, which may lie in any folder. Whole addresses pass through. */
export function resolveAssetUrl(path: string, base = './'): string {
  if (/^(?:data:|blob:|https?:\/\/|\/\/)/i.test(path)) return path;
  return `${base.replace(/\/?$/, '/')}${path.replace(/^\/+/, '')}`;
}

export function resolveDeckBackSource(deck: CardDeck, variant: 'primary' | 'secondary'): string {
  return resolveAssetUrl(deck.backs[variant]);
}

/** The picture of a card, of a back ("1B", "2B") or of a joker. What is no card shows its back. */
export function resolveCardImageSource(card: string, deck: CardDeck): string {
  const code = normalizeCardCode(card);
  const { kind, assetRoot } = deck.face;
  const isClassicJoker = kind === 'legacy-images' && (code === '1J' || code === '2J');
  if (!isValidCardCode(code) && !isClassicJoker) {
    return resolveDeckBackSource(deck, code === '2B' ? 'secondary' : 'primary');
  }
  const path = `${assetRoot}/${code}.svg`;
  return resolveAssetUrl(kind === 'image-set' ? withAppearanceRevision(path) : path);
}

export function resolveSuitImageSource(card: string): string {
  return resolveAssetUrl(`images/suits/${suitNameForCode(card)}.svg`);
}

export function suitNameForCode(card: string): string {
  return findByName(suitNames, card.slice(-1).toUpperCase()) ?? 'club';
}

/** Every picture that a hand may need. */
export function listDeckImages(deck: CardDeck): string[] {
  const faces = ranks.flatMap((rank) => suits.map((suit) => `${rank}${suit}`));
  return [...new Set([...faces, '1B', '2B'].map((card) => resolveCardImageSource(card, deck)))];
}
