/*
 * Holds the card decks by name and builds the shared registry as soon as the module loads. The
 * base class runs validateCardDeck on each deck, which throws at the first mistake, so one bad
 * deck in the catalog makes the import fail. Looking up an unknown name doesn't throw: it gives
 * the default deck and says so in `didFallback`.
 */
import { cardDeckCatalog, DEFAULT_CARD_DECK_NAME, type CardDeck } from './cardDecks';
import { CheckedPresets } from './CheckedPresets';

/**
 * Single hyphens between filled parts: 'royal-2' passes, 'royal--2' and '-royal' don't.
 */
const NAME = /^[a-z0-9]+(?:-[a-z0-9]+)*$/;
/** A folder of the site: no way up, no query, no fragment. */
const ASSET_ROOT = /^\/?[a-z0-9][a-z0-9/_-]*$/i;

/** The decks that a table can be drawn with. */
export class CardDeckRegistry extends CheckedPresets<CardDeck> {
  constructor(decks: readonly CardDeck[]) {
    super(decks, { kind: 'poker card deck', defaultName: DEFAULT_CARD_DECK_NAME, validate: validateCardDeck });
  }

  /** The deck of that name, else the classic one. */
  resolve(name: string): { deck: CardDeck; didFallback: boolean } {
    const { preset: deck, didFallback } = this.find(name);
    return { deck, didFallback };
  }
}

export function validateCardDeck({ name, displayName, swatch, backs, face }: CardDeck): void {
  const swatches = typeof swatch === 'string' ? [swatch] : swatch;
  if (!NAME.test(name)) throw new Error(`Invalid poker card deck name: ${name}`);
  if (isBlank(displayName)) throw new Error(`Poker card deck '${name}' needs a display name`);
  // `some` is false for an empty list, hence the separate length test.
  if (swatches.length === 0 || swatches.some(isBlank)) throw new Error(`Poker card deck '${name}' needs a swatch`);
  if (isBlank(backs.primary) || isBlank(backs.secondary)) {
    throw new Error(`Poker card deck '${name}' needs both back variants`);
  }
  // '//cards' and 'cards/../x' both fail.
  if (!ASSET_ROOT.test(face.assetRoot)) throw new Error(`Poker card deck '${name}' has an invalid asset root`);
  // Only image sets carry the colours and font that CardText reads.
  if (face.kind !== 'image-set') return;
  const { suitColors, fontFamily } = face.microStyle;
  if ([fontFamily, suitColors.C, suitColors.D, suitColors.H, suitColors.S].some(isBlank)) {
    throw new Error(`Poker card deck '${name}' has an incomplete micro style`);
  }
}

function isBlank(text: string | undefined): boolean {
  return !text?.trim();
}

export const defaultCardDeckRegistry = new CardDeckRegistry(cardDeckCatalog);
