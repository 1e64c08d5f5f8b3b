/*
 * Draws the face of a card from rank, suit and deck. The rank stands at the upper left with a
 * small suit below it, and to the right comes either a large suit or, for J, Q and K, a court
 * figure. Paper, edge and ornament are painted before them.
 */
import { short } from '../lib/svg';
import { suitOutlines, type Suit } from '../lib/suits';
import { measureText, textOutline } from '../lib/text';
import { cardHeight, cardPicture, panel, shade } from './card';
import { courtHeight, drawCourt, isCourt, type Court } from './courts';
import type { DeckStyle } from './decks';

export const ranks = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'] as const;
export type Rank = (typeof ranks)[number];

const indexCenter = 36;
const mainCenter = 80;
const rankTop = 11;
const rankHeight = 55;
const maxRankWidth = 58;

/** A serif J and Q hang below the base line, so they are drawn smaller to keep clear of the suit. */
const hangs = (rank: Rank, deck: DeckStyle) => deck.typeface === 'serif' && (rank === 'J' || rank === 'Q');

function drawRank(rank: Rank, deck: DeckStyle, color: string): string {
  const style = {
    typeface: deck.typeface,
    height: hangs(rank, deck) ? rankHeight * 0.85 : rankHeight,
    tracking: rank === '10' ? -0.06 : 0,
    maxWidth: maxRankWidth,
  };
  // Measured with the same style that draws it, or the rank would not stand centred on
  // `indexCenter`.
  const left = indexCenter - measureText(rank, style) / 2;
  return `<path fill="${color}" d="${textOutline(rank, left, rankTop, style)}"/>`;
}

/**
 * Centred across, but placed by the upper edge of its box: the large suit runs from y = 88 to 166.
 */
const drawSuit = (suit: Suit, centerX: number, top: number, size: number) =>
  `<path d="${suitOutlines[suit]}" transform="translate(${centerX - size / 2} ${top})scale(${size / 100})"/>`;

function drawFigure(rank: Court, color: string, deck: DeckStyle): string {
  const scale = 0.82;
  // Counted up from the foot, so that the cut of the bust meets it: 174 - 1 - 126 * 0.82 = 69.68.
  const top = cardHeight - deck.footInset - courtHeight * scale;
  return `<g transform="translate(${mainCenter} ${short(top)})scale(${scale})">
    ${drawCourt(rank, { robe: color, ...deck.court })}</g>`;
}

export function drawFace(rank: Rank, suit: Suit, deck: DeckStyle): string {
  const color = deck.suitColors[suit];
  return cardPicture(`
    ${shade('p', ...deck.paper)}
    ${panel(0.5, `fill="url(#p)" stroke="${deck.edge}"`)}
    ${deck.ornament ?? ''}
    ${drawRank(rank, deck, color)}
    <g fill="${color}">${drawSuit(suit, indexCenter - 2, 75, 29)}
      ${isCourt(rank) ? '' : drawSuit(suit, mainCenter - 1, 88, 78)}</g>
    ${isCourt(rank) ? drawFigure(rank, color, deck) : ''}`);
}
