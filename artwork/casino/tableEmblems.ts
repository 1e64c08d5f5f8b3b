/*
 * Draws hands of cards, dice and the roulette wheel as markup for the square of 200 units in which
 * emblems live. These parts carry class names and get their colours from the picture around them.
 * drawPlayingCard is the exception: it returns a whole SVG with its own styles, and shares
 * drawCard with the hands so that both show the same faces.
 */
import { suitOutlines, type Suit } from '../lib/suits';
import { lean } from '../lib/svg';
import { inTenths, outlineLine } from './lettering';
import { around, box, circle, path, round, turn } from './shapes';

const CARD_WIDTH = 84;
const CARD_HEIGHT = 122;

/** A hand, fanned out. A card is its rank and its suit: "AS". */
export function drawCards(cards: readonly string[]): string {
  const spread = cards.length > 2 ? 20 : 24;
  return cards
    .map((card, index) => {
      // Counted from the middle of the hand: two cards get -0.5 and 0.5, three get -1, 0 and 1.
      // Two cards are thus turned by -12 and 12 degrees around a point below the square, and later
      // cards lie on top.
      const place = index - (cards.length - 1) / 2;
      const content = drawCard(card);
      return turn(place * spread, `<g transform="translate(${round(58 + place * 34)} 36)">${content}</g>`, 100, 230);
    })
    .join('');
}

function drawCard(card: string): string {
  const suit = card.slice(-1) as Suit;
  // All but the last character, so "10D" gives "10".
  const rank = card.slice(0, -1);
  const paint = suit === 'H' || suit === 'D' ? 'red' : 'black';
  const large = `<g transform="translate(18 50) scale(.56)"><path d="${suitOutlines[suit]}"/></g>`;
  const corner = outlineLine({ text: rank, typeface: 'fat', height: 28, maxWidth: 40, centre: 24, top: 12 });
  return `${box('w', 0, 0, CARD_WIDTH, CARD_HEIGHT, 10)}<g class="${paint}"><path ${inTenths} d="${corner}"/>${large}</g>`;
}

/** A card as it is dealt; without one, the back. */
export function drawPlayingCard(card?: string): string {
  const frame = '<rect x="1" y="1" width="82" height="120" rx="9" fill="#fbf8f0" stroke="#0003" stroke-width="1"/>';
  const back = `<rect x="6" y="6" width="72" height="110" rx="6" fill="#b3123f"/><path d="M42 26L66 61L42 96L18 61Z"
    fill="none" stroke="#ffffff8c" stroke-width="3"/><path d="M42 44L54 61L42 78L30 61Z" fill="#ffffff8c"/>`;
  // The frame already is the card's paper, so the box that drawCard adds gets no fill here and
  // leaves the frame's border visible.
  const paints = '<style>.w{fill:none}.red{fill:#d01f3c}.black{fill:#221a2a}</style>';
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 84 122" width="168" height="244">
    ${frame}${card ? paints + drawCard(card) : back}</svg>`);
}

const POCKETS = 18;

export function drawWheel(): string {
  const pocket = 360 / POCKETS;
  // The tangent of half a pocket: 18 pockets take 20 degrees each, and tan 10° is about 0.176. At
  // a height of 76 that gives 13.4 to each side, so the wedge runs from 86.6 to 113.4.
  const reach = Math.tan((Math.PI * pocket) / 360);
  const outline = `M100 100L${round(100 - 76 * reach)} 24L${round(100 + 76 * reach)} 24Z`;
  return (
    circle('b', 100, 100, 90) +
    Array.from({ length: POCKETS }, (_, index) => {
      // Pocket 0 has a colour of its own and the others alternate, so no two neighbours are alike.
      const paint = index === 0 ? 'c' : index % 2 === 0 ? 'k' : 'a';
      return turn(index * pocket, `<path class="${paint} flat" d="${outline}"/>`);
    }).join('') +
    circle('n', 100, 100, 77) +
    circle('b', 100, 100, 50) +
    around(4, path('c', 'M96 100L92 62L100 54L108 62L104 100Z')) +
    circle('c', 100, 100, 15) +
    circle('w', 132, 40, 9) +
    path('h', 'M28 72A78 78 0 0 1 70 28L74 38A68 68 0 0 0 38 76Z')
  );
}

const pips: Record<number, readonly (readonly [number, number])[]> = {
  1: [[0, 0]],
  2: [
    [-1, -1],
    [1, 1],
  ],
  3: [
    [-1, -1],
    [0, 0],
    [1, 1],
  ],
  4: [
    [-1, -1],
    [1, -1],
    [-1, 1],
    [1, 1],
  ],
  5: [
    [-1, -1],
    [1, -1],
    [0, 0],
    [-1, 1],
    [1, 1],
  ],
  6: [
    [-1, -1],
    [1, -1],
    [-1, 0],
    [1, 0],
    [-1, 1],
    [1, 1],
  ],
};

export function drawDice(faces: readonly number[]): string {
  return faces
    .map((face, index) => {
      // There are two places only; a third die would cover the second exactly.
      const [x, y, degrees] = index === 0 ? [20, 74, -14] : [92, 18, 16];
      const die =
        box(index === 0 ? 'a' : 'c', x!, y!, 90, 90, 20) +
        pips[face]!.map(([column, row]) =>
          circle(index === 0 ? 'w' : 'k', x! + 45 + column * 24, y! + 45 + row * 24, 9),
        ).join('');
      return turn(degrees!, die, x! + 45, y! + 45);
    })
    .join('');
}

/** A suit on its own, for the grounds of tables. */
export const placeSuit = (suit: Suit, x: number, y: number, size: number): string =>
  `<path transform="translate(${x} ${y}) scale(${round(size) / 100})" d="${suitOutlines[suit]}"/>`;
