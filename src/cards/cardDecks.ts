/*
 * Holds the decks as frozen data: the colours for a menu, the folder of the faces and the pictures
 * of the backs. The classic deck is written out by hand, while the others come from one builder
 * that derives their paths from the name. The kind of a face decides how cardImages addresses a
 * card, since only image sets get a revision. The catalogue is built while the module loads.
 */
import { withAppearanceRevision } from './appearanceRevision';

export type Suit = 'C' | 'D' | 'H' | 'S';

/** How a deck writes its cards where there is no room for a picture. */
export interface CardMicroStyle {
  readonly suitColors: Readonly<Record<Suit, string>>;
  readonly fontFamily: string;
}

/**
 * Only after a check for 'image-set' can the micro style be read; the classic kind has none.
 */
export type CardDeckFace =
  | { readonly kind: 'legacy-images'; readonly assetRoot: string }
  | { readonly kind: 'image-set'; readonly assetRoot: string; readonly microStyle: CardMicroStyle };

export interface CardDeck {
  readonly name: string;
  readonly displayName: string;
  /** The colours by which a menu shows the deck. */
  readonly swatch: string | readonly string[];
  readonly face: CardDeckFace;
  /**
   * Whole paths, unlike the asset root, to which a card's code is still added. Both may name the
   * same picture.
   */
  readonly backs: { readonly primary: string; readonly secondary: string };
}

/** The deck to which every unknown name leads. */
export const DEFAULT_CARD_DECK_NAME = 'classic';

/**
 * The fonts must stand above the catalogue, which reads them as it is built. The builder may stand
 * below, because function declarations are hoisted.
 */
const SANS = "Inter, 'Arial Black', sans-serif";
const SERIF = "Georgia, 'Times New Roman', serif";

/** The oldest deck. Its pictures have never changed, and carry no revision. */
export const classicDeck: CardDeck = Object.freeze({
  name: DEFAULT_CARD_DECK_NAME,
  displayName: 'Classic',
  swatch: Object.freeze(['#ffffff', '#ef153d', '#3b242a']),
  face: Object.freeze({ kind: 'legacy-images', assetRoot: '/images/deck-01' }),
  backs: Object.freeze({ primary: '/images/deck-01/1B.svg', secondary: '/images/deck-01/2B.svg' }),
});

/** In the order of the menu. Suit colours: clubs, diamonds, hearts, spades. */
export const cardDeckCatalog: readonly CardDeck[] = Object.freeze([
  classicDeck,
  buildImageSetDeck(
    'obsidian-crown',
    'Obsidian Crown',
    ['#090a0c', '#d9a84e', '#9e1c1c'],
    ['#e7c779', '#e14a35', '#e14a35', '#f1d895'],
    SANS,
  ),
  buildImageSetDeck(
    'arctic-circuit',
    'Shoreline',
    ['#12707f', '#e8c37a', '#e0334d'],
    ['#1d6b45', '#e8762a', '#e0334d', '#123a4a'],
    SANS,
  ),
  buildImageSetDeck(
    'sakura-lacquer',
    'Sakura Lacquer',
    ['#401027', '#e893a9', '#e6bb72'],
    ['#57233d', '#d54c69', '#d54c69', '#3d2133'],
    SERIF,
  ),
  buildImageSetDeck(
    'neon-pulse',
    'Neon Pulse',
    ['#07132d', '#10c9ff', '#fa279c'],
    ['#1ed7ff', '#ff4b90', '#ff4b90', '#8cecff'],
    SANS,
  ),
  buildImageSetDeck(
    'emerald-royale',
    'Emerald Royale',
    ['#073c2b', '#35bf85', '#e3c87a'],
    ['#126447', '#c94c3c', '#c94c3c', '#133e32'],
    SERIF,
  ),
  buildImageSetDeck(
    'velmora-signature',
    'Velmora Signature',
    ['#090a0c', '#d3aa62', '#ef1552'],
    ['#f2d591', '#ef1552', '#ef1552', '#d3aa62'],
    SERIF,
  ),
  buildImageSetDeck(
    'velmora-inferno',
    'Velmora Inferno',
    ['#09090b', '#ff6a18', '#ef1552'],
    ['#f5bd58', '#ff6a18', '#ef1552', '#ffd48a'],
    SANS,
  ),
  buildImageSetDeck(
    'velmora-velocity',
    'Velmora Velocity',
    ['#050a18', '#20d6ff', '#f2258c'],
    ['#20d6ff', '#ff3f91', '#f2258c', '#9eeeff'],
    SANS,
  ),
  buildImageSetDeck(
    'velmora-diamond',
    'Velmora Diamond',
    ['#fffdf7', '#c1a467', '#d1454f'],
    ['#30353b', '#d1454f', '#d1454f', '#202b33'],
    SERIF,
  ),
  buildImageSetDeck(
    'doodle-poker',
    'Doodle Poker',
    ['#fffaf2', '#151515', '#df423c', '#fb6530'],
    ['#151515', '#df423c', '#df423c', '#151515'],
    SANS,
  ),
]);

/**
 * The four colours are taken by position, so two that are swapped pass the type check. An empty
 * one passes here too and is refused only when a registry is made.
 */
export function buildImageSetDeck(
  name: string,
  displayName: string,
  swatch: readonly string[],
  [C, D, H, S]: readonly [string, string, string, string],
  fontFamily: string,
): CardDeck {
  // The back gets its revision here because resolveDeckBackSource adds none. Faces get theirs card
  // by card in resolveCardImageSource.
  const back = withAppearanceRevision(`/images/card-decks/${name}/back.svg`);
  // Freezing reaches one level only, hence the freeze on every inner object. The swatch is copied
  // first, so that the caller's own array stays writable.
  return Object.freeze({
    name,
    displayName,
    swatch: Object.freeze([...swatch]),
    face: Object.freeze({
      kind: 'image-set',
      assetRoot: `/images/card-decks/${name}/faces`,
      microStyle: Object.freeze({ suitColors: Object.freeze({ C, D, H, S }), fontFamily }),
    }),
    backs: Object.freeze({ primary: back, secondary: back }),
  });
}
