/*
 * Holds the looks of the card decks as plain data. A `DeckStyle` is what `drawFace` needs for the
 * cards of a deck: it paints paper and edge first, the ornament over them, then rank and suit in
 * the suit's colour. The decks in `imageDecks` also carry the function that draws their back,
 * which the writing script calls once per deck. Ornaments are SVG markup in the card's own units,
 * 123 by 174.
 */
import type { Typeface } from '../lib/letterforms';
import type { Suit } from '../lib/suits';
import {
  diamondBack,
  doodleBack,
  emeraldBack,
  infernoBack,
  neonBack,
  obsidianBack,
  sakuraBack,
  shorelineBack,
  signatureBack,
  velocityBack,
} from './backs';
import { panel } from './card';
import type { CourtColors } from './courts';

export type DeckStyle = {
  /** The folder below `images/card-decks`. */
  name: string;
  /**
   * Besides the shape of the letters it decides their size: a serif J or Q is drawn at 0.85 of the
   * usual height.
   */
  typeface: Typeface;
  /** The same colours in which the client writes the deck's cards as text. */
  suitColors: Record<Suit, string>;
  /** The card's colour at its top and at its foot. */
  paper: [string, string];
  edge: string;
  /**
   * The robe is left out because `drawFigure` fills it in with the suit's colour.
   */
  court: Omit<CourtColors, 'robe'>;
  /** How far above the card's foot a court figure is cut. */
  footInset: number;
  /** Drawn on the paper, below rank and suit. */
  ornament?: string;
};

/**
 * The classic deck is no `ImageDeck`: the writing script gives it two backs by name.
 */
export type ImageDeck = DeckStyle & { drawBack: () => string };

/**
 * The order is C, D, H, S. All four are strings, so a swapped pair still compiles.
 */
const fourColors = (C: string, D: string, H: string, S: string) => ({ C, D, H, S });

/**
 * The stroke lies half on each side of the inset: 4 wide at inset 4, it covers the card from 2 to
 * 6 units inside its edge.
 */
const hairline = (inset: number, color: string, width = 1, opacity = 1) =>
  panel(inset, `fill="none" stroke="${color}" stroke-width="${width}" stroke-opacity="${opacity}"`);

/**
 * These have no fill of their own: colour and place come from the group around them. They grow out
 * of (0, 0) in steps of 72 degrees.
 */
const petals = [0, 72, 144, 216, 288]
  .map((turn) => `<path d="M0 0C-10-5-11-14-4-19L0-16L4-19C11-14 10-5 0 0Z" transform="rotate(${turn})"/>`)
  .join('');

/**
 * The name does not make the folder here; the writing script passes `deck-01` instead. Without an
 * ornament, `drawFace` puts nothing between paper and rank.
 */
export const classicDeck: DeckStyle = {
  name: 'classic',
  typeface: 'sans',
  suitColors: fourColors('#3b242a', '#ef153d', '#ef153d', '#3b242a'),
  paper: ['#ffffff', '#f4f1f2'],
  edge: '#c9c1c4',
  court: { hair: '#3b242a', gold: '#e0a945', skin: '#ffffff' },
  footInset: 1,
};

/**
 * Each `name` becomes a folder, so two decks of one name would write to the same paths. A gradient
 * inside an ornament needs another id than `p`, which `drawFace` uses for the paper. `footInset`
 * fits the frame: the edge covers the outermost unit, hence 1 in most decks, while the line at 5.5
 * in emerald-royale covers 5 to 6, hence 6.
 */
export const imageDecks: readonly ImageDeck[] = [
  {
    name: 'obsidian-crown',
    typeface: 'sans',
    suitColors: fourColors('#e7c779', '#e14a35', '#e14a35', '#f1d895'),
    paper: ['#24262c', '#0b0c0f'],
    edge: '#d9a84e',
    court: { hair: '#4b4f5a', gold: '#d9a84e', skin: '#f6e7c6' },
    footInset: 1,
    drawBack: obsidianBack,
  },
  {
    name: 'arctic-circuit',
    typeface: 'sans',
    suitColors: fourColors('#1d6b45', '#e8762a', '#e0334d', '#123a4a'),
    paper: ['#fffdf6', '#f2e7cf'],
    edge: '#12707f',
    court: { hair: '#123a4a', gold: '#e8b04f', skin: '#fffdf6' },
    footInset: 1,
    ornament:
      '<path fill="#12707f" fill-opacity=".13" d="M1 150Q31 138 62 150T122 150V165Q122 173 114 173H9Q1 173 1 165Z"/>' +
      '<path fill="none" stroke="#12707f" stroke-opacity=".35" stroke-width="1.3" d="M1 144Q31 132 62 144T122 144"/>',
    drawBack: shorelineBack,
  },
  {
    name: 'sakura-lacquer',
    typeface: 'serif',
    suitColors: fourColors('#57233d', '#d54c69', '#d54c69', '#3d2133'),
    paper: ['#fff9f9', '#fbe3e8'],
    edge: '#e893a9',
    court: { hair: '#401027', gold: '#dba851', skin: '#fff9f6' },
    footInset: 1,
    ornament: `<g fill="#e893a9" fill-opacity=".45" transform="translate(99 26)">${petals}</g>`,
    drawBack: sakuraBack,
  },
  {
    name: 'neon-pulse',
    typeface: 'sans',
    suitColors: fourColors('#1ed7ff', '#ff4b90', '#ff4b90', '#8cecff'),
    paper: ['#112150', '#060f27'],
    edge: '#10c9ff',
    court: { hair: '#3d56a6', gold: '#ffd35c', skin: '#e6f8ff' },
    footInset: 1,
    ornament: hairline(4, '#10c9ff', 4, 0.2) + hairline(4, '#5fdcff', 1, 0.8),
    drawBack: neonBack,
  },
  {
    name: 'emerald-royale',
    typeface: 'serif',
    suitColors: fourColors('#126447', '#c94c3c', '#c94c3c', '#133e32'),
    paper: ['#fffdf3', '#f1ead3'],
    edge: '#b99a48',
    court: { hair: '#073c2b', gold: '#d2ac4c', skin: '#fffdf3' },
    footInset: 6,
    ornament: hairline(5.5, '#d9c17c'),
    drawBack: emeraldBack,
  },
  {
    name: 'velmora-signature',
    typeface: 'serif',
    suitColors: fourColors('#f2d591', '#ef1552', '#ef1552', '#d3aa62'),
    paper: ['#1d1e23', '#08090b'],
    edge: '#d3aa62',
    court: { hair: '#474a54', gold: '#d3aa62', skin: '#f7e8c9' },
    footInset: 1,
    ornament: hairline(4.5, '#d3aa62', 0.8, 0.4),
    drawBack: signatureBack,
  },
  {
    name: 'velmora-inferno',
    typeface: 'sans',
    suitColors: fourColors('#f5bd58', '#ff6a18', '#ef1552', '#ffd48a'),
    paper: ['#17151a', '#2b0d0a'],
    edge: '#ff6a18',
    court: { hair: '#5d3c39', gold: '#ffb545', skin: '#ffe9cc' },
    footInset: 1,
    ornament:
      '<radialGradient id="e" cy="1" r=".75"><stop stop-color="#ff6a18" stop-opacity=".45"/>' +
      '<stop offset="1" stop-color="#ef1552" stop-opacity="0"/></radialGradient>' +
      panel(1, 'fill="url(#e)"'),
    drawBack: infernoBack,
  },
  {
    name: 'velmora-velocity',
    typeface: 'sans',
    suitColors: fourColors('#20d6ff', '#ff3f91', '#f2258c', '#9eeeff'),
    paper: ['#0f1b3d', '#050a18'],
    edge: '#20d6ff',
    court: { hair: '#42508a', gold: '#c9d6f5', skin: '#e9f6ff' },
    footInset: 1,
    ornament:
      '<path fill="#20d6ff" fill-opacity=".13" d="M122 20V78L70 173H34Z"/>' +
      '<path fill="#f2258c" fill-opacity=".45" d="M122 90V98L81 173H77Z"/>',
    drawBack: velocityBack,
  },
  {
    name: 'velmora-diamond',
    typeface: 'serif',
    suitColors: fourColors('#30353b', '#d1454f', '#d1454f', '#202b33'),
    paper: ['#fffefb', '#f1ece0'],
    edge: '#c1a467',
    court: { hair: '#30353b', gold: '#c1a467', skin: '#fffefb' },
    footInset: 1,
    ornament:
      '<path fill="#c1a467" fill-opacity=".16" d="M74 1H113Q122 1 122 10V50L100 24Z"/>' +
      '<path fill="none" stroke="#c1a467" stroke-opacity=".6" d="M74 1L100 24L122 50M100 24L119 4"/>',
    drawBack: diamondBack,
  },
  {
    name: 'doodle-poker',
    typeface: 'hand',
    suitColors: fourColors('#151515', '#df423c', '#df423c', '#151515'),
    paper: ['#fffaf2', '#fffaf2'],
    edge: '#151515',
    court: { hair: '#151515', gold: '#fb6530', skin: '#fffaf2' },
    footInset: 5,
    ornament:
      '<path fill="none" stroke="#151515" stroke-width="1.8" stroke-linejoin="round" ' +
      'd="M5 6C40 4 84 6 118 5C120 50 116 112 119 169C80 171 40 168 5 170C7 120 3 60 5 6Z"/>',
    drawBack: doodleBack,
  },
];
