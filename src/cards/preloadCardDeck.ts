import type { CardDeck } from './cardDecks';
import { listDeckImages } from './cardImages';
import { retryImage } from './retryImage';

/** A deck that is chosen in the middle of a hand must hold up neither the table nor the pictures that it shows. */
const FETCHED_AT_ONCE = 4;

const runningPreloads = new Map<string, Promise<boolean>>();
const preloadedDecks = new Set<string>();

/** Whether all its pictures have come. */
export function isCardDeckPreloaded(deck: CardDeck): boolean {
  return preloadedDecks.has(deck.name);
}

/**
 * A card that is turned over must not wait for its picture. The files are only fetched into the browser's cache: each
 * vector image that a window holds is a document of its own, and with a deck in every window all tables would stall.
 * False: some could not be had. They are fetched again when the deck is next wanted.
 */
export function preloadCardDeck(deck: CardDeck): Promise<boolean> {
  if (isCardDeckPreloaded(deck)) return Promise.resolve(true);
  const running = runningPreloads.get(deck.name) ?? preload(deck).finally(() => runningPreloads.delete(deck.name));
  runningPreloads.set(deck.name, running);
  return running;
}

async function preload(deck: CardDeck): Promise<boolean> {
  const waiting = listDeckImages(deck).values();
  const lines = await Promise.all(Array.from({ length: FETCHED_AT_ONCE }, () => fetchFiles(waiting)));
  const haveAllCome = lines.every(Boolean);
  if (haveAllCome) preloadedDecks.add(deck.name);
  return haveAllCome;
}

/** Gives up at the first file that can't be had. */
async function fetchFiles(waiting: Iterable<string>): Promise<boolean> {
  for (const address of waiting) {
    const hasCome = await fetchFile(address).then(
      () => true,
      () => retryImage(address, fetchFile),
    );
    if (!hasCome) return false;
  }
  return true;
}

async function fetchFile(address: string): Promise<void> {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`${response.status} for ${address}`);
  await response.arrayBuffer();
}
