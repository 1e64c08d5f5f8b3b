// Draws the card decks: node scripts/run.mjs artwork/cards.ts
import { drawJoker, primaryClassicBack, secondaryClassicBack } from './cards/backs';
import { classicDeck, imageDecks, type DeckStyle } from './cards/decks';
import { drawFace, ranks } from './cards/face';
import { suits } from './lib/suits';
import { reportPictures, writePicture, type Picture } from './lib/svg';

/**
 * Rank and suit are joined with nothing between them, so rank '10' and suit 'S' give `10S.svg`.
 */
const drawFaces = (deck: DeckStyle, folder: string): Picture[] =>
  ranks.flatMap((rank) =>
    suits.map((suit) => writePicture(`${folder}/${rank}${suit}.svg`, drawFace(rank, suit, deck))),
  );

// Backs and jokers of the classic deck go into the same folder as its faces. Their names cannot
// meet a face's, since neither B nor J is a suit.
reportPictures([
  ...drawFaces(classicDeck, 'deck-01'),
  writePicture('deck-01/1B.svg', primaryClassicBack()),
  writePicture('deck-01/2B.svg', secondaryClassicBack()),
  writePicture('deck-01/1J.svg', drawJoker('#ef153d', '#3b242a')),
  writePicture('deck-01/2J.svg', drawJoker('#7d6b70', '#3b242a')),
  ...imageDecks.flatMap((deck) => [
    ...drawFaces(deck, `card-decks/${deck.name}/faces`),
    writePicture(`card-decks/${deck.name}/back.svg`, deck.drawBack()),
  ]),
]);
