import type { CardDeck } from './cardDecks';
import { listDeckImages } from './cardImages';

const preloadedDecks = new Set<string>();

/**
 * A card that is turned over must not wait for its picture. The files are only fetched into the browser's cache: each
 * vector image that a window holds is a document of its own, and with a deck in every window all tables would stall.
 */
export function preloadCardDeck(deck: CardDeck): void {
  if (preloadedDecks.has(deck.name)) return;
  preloadedDecks.add(deck.name);
  for (const source of listDeckImages(deck)) void fetchFile(source);
}

/** What fails here is fetched again, and reported, by the card that needs it. */
async function fetchFile(address: string): Promise<void> {
  try {
    await (await fetch(address)).arrayBuffer();
  } catch {
    // Nothing is lost yet.
  }
}
