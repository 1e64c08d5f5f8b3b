import type { CardDeck } from './cardDecks';
import { listDeckImages } from './cardImages';

/** A deck that is chosen in the middle of a hand must hold up neither the table nor the pictures that it shows. */
const FETCHED_AT_ONCE = 4;

const preloadedDecks = new Set<string>();

/**
 * A card that is turned over must not wait for its picture. The files are only fetched into the browser's cache: each
 * vector image that a window holds is a document of its own, and with a deck in every window all tables would stall.
 */
export function preloadCardDeck(deck: CardDeck): void {
  if (preloadedDecks.has(deck.name)) return;
  preloadedDecks.add(deck.name);
  const waiting = listDeckImages(deck).values();
  for (let line = 0; line < FETCHED_AT_ONCE; line++) void fetchFiles(waiting);
}

async function fetchFiles(waiting: Iterable<string>): Promise<void> {
  for (const address of waiting) await fetchFile(address);
}

/** What fails here is fetched again, and reported, by the card that needs it. */
async function fetchFile(address: string): Promise<void> {
  try {
    await (await fetch(address)).arrayBuffer();
  } catch {
    // Nothing is lost yet.
  }
}
