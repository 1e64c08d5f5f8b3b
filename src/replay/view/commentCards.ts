import { isValidCardCode, normalizeCardCode } from '../../protocol/cards';

export type CommentSegment = { kind: 'text'; value: string } | { kind: 'card'; value: string; cardCode: string };

/** A card's code that stands alone: not the end or the beginning of a word. */
const CARD = '(?<![\\p{Script=Latin}\\p{Nd}])(?:10|[2-9TJQKA])[CDHS](?![\\p{Script=Latin}\\p{Nd}])';
const CARDS = new RegExp(CARD, 'gu');

/**
 * As many cards as lie on a board, with what stands between them and the full stop behind. The mark before that is the
 * end of what is set apart from a text that runs from right to left.
 */
const CARDS_IN_A_ROW = new RegExp(`(${CARD}(?:,? ${CARD}){0,4}\\u2069?[^\\s\\p{L}\\p{N}]?)`, 'u');

const rankWords = new Map([
  ['A', 'ace'],
  ['K', 'king'],
  ['Q', 'queen'],
  ['J', 'jack'],
  ['10', 'ten'],
  ['9', 'nine'],
  ['8', 'eight'],
  ['7', 'seven'],
  ['6', 'six'],
  ['5', 'five'],
  ['4', 'four'],
  ['3', 'three'],
  ['2', 'two'],
]);

const suitWords = new Map([
  ['C', 'clubs'],
  ['D', 'diamonds'],
  ['H', 'hearts'],
  ['S', 'spades'],
]);

/** A comment as the text and the cards that it consists of. */
export function splitCommentCardCodes(text: string): CommentSegment[] {
  const segments: CommentSegment[] = [];
  let end = 0;
  for (const { 0: value, index } of text.matchAll(CARDS)) {
    const cardCode = normalizeCardCode(value);
    if (!isValidCardCode(cardCode)) continue;
    if (index > end) segments.push({ kind: 'text', value: text.slice(end, index) });
    segments.push({ kind: 'card', value, cardCode });
    end = index + value.length;
  }
  if (end < text.length || segments.length === 0) segments.push({ kind: 'text', value: text.slice(end) });
  return segments;
}

/** Where a language has a space beside such signs, no line may end there: "56 %", "Et voici : « non »", "12.5 USD". */
export function holdSignsToWords(text: string): string {
  return text.replace(/(?<=«) | (?=[%:;!?»](?!\d))|(?<=\d) (?=[A-Z]{3})/g, '\u00A0');
}

/** Text and cards in turn: each second piece is a row of cards, which should stay on one line. */
export function splitCardRows(text: string): string[] {
  return text.split(CARDS_IN_A_ROW);
}

/** "ace of spades" */
export function spokenCardName(code: string): string {
  const card = normalizeCardCode(code);
  return `${rankWords.get(card.slice(0, -1))} of ${suitWords.get(card.slice(-1))}`;
}

/** Chinese, Japanese and Korean letters are twice as wide as others. */
const WIDE_LETTER = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/gu;
const LONG_COMMENT = 100;

/** Whether a comment takes more than two lines of a small frame. */
export function isLongComment(text: string): boolean {
  return text.replace(WIDE_LETTER, '  ').length > LONG_COMMENT;
}
