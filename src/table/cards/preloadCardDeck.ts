import type { CardDeck } from './cardDecks';
import { listDeckImages } from './cardImages';

/** The pictures are held for as long as their window, so that the browser keeps them at hand. */
const preloadedDecks = new WeakMap<Document, Map<string, HTMLImageElement[]>>();

/** A card that is turned over must not show an empty picture first. */
export function preloadCardDeck(deck: CardDeck, document: Document): void {
  const decks = preloadedDecks.get(document) ?? new Map<string, HTMLImageElement[]>();
  preloadedDecks.set(document, decks);
  if (decks.has(deck.name)) return;
  const images = listDeckImages(deck).map((source) => {
    const image = document.createElement('img');
    image.src = source;
    return image;
  });
  decks.set(deck.name, images);
}
