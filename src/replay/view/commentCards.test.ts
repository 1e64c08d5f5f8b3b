/*
 * Pins down how comments are cut into text and cards, which spaces may not break a line, and how a
 * card is spoken. The cases lean on other scripts, because card codes there can touch the words
 * around them.
 */
import { expect, test } from 'vitest';
import { holdSignsToWords, spokenCardName, splitCardRows, splitCommentCardCodes } from './commentCards';

/** Cards in brackets, and what lies between them. */
const split = (text: string): string =>
  splitCommentCardCodes(text)
    .map((segment) => (segment.kind === 'card' ? `[${segment.cardCode}]` : segment.value))
    .join('|');

// A ten may be written T or 10 and comes out as 10. Small letters don't count, nor does a code
// that touches a Latin letter or a digit, as in "XAS" or "110H".
test.each([
  ['AS KD 2C', '[AS]| |[KD]| |[2C]'],
  ['Turn: TH, then 10H.', 'Turn: |[10H]|, then |[10H]|.'],
  ['(QS)', '(|[QS]|)'],
  ['as 1B XAS ASX 2C3 110H éAS', 'as 1B XAS ASX 2C3 110H éAS'],
  ['', ''],
])('finds the cards in "%s"', (text, segments) => {
  expect(split(text)).toBe(segments);
});

// Pieces at odd indexes are the rows of cards. A text that ends with a row therefore yields an
// empty last piece.
test.each([
  ['Ann shows QS QD; Flop: AS, 7D, 2C.', ['Ann shows ', 'QS QD;', ' Flop: ', 'AS, 7D, 2C.', '']],
  ['翻牌AS, 7D, 2C。Ann亮出QS QD。', ['翻牌', 'AS, 7D, 2C。', 'Ann亮出', 'QS QD。', '']],
  ['แอนเปิดไพ่QS QDแล้ว', ['แอนเปิดไพ่', 'QS QD', 'แล้ว']],
  [
    'يكشف \u2066Ann\u2069 \u2066QS QD\u2069؛ والفلوب \u2066AS, 7D\u2069.',
    ['يكشف \u2066Ann\u2069 \u2066', 'QS QD\u2069؛', ' والفلوب \u2066', 'AS, 7D\u2069.', ''],
  ],
])('cards in a row stay together, with the full stop behind them: %s', (text, pieces) => {
  expect(splitCardRows(text)).toEqual(pieces);
});

// A percent sign before a digit belongs to the number behind it, so "Türk %56" keeps its ordinary
// space. "2 Ann" does too, as it lacks three capitals.
test('signs stay on the line of what they belong to', () => {
  const text = holdSignsToWords('Et voici : « non merci » ! 56 % ; Türk %56, 2 Ann 0.5 USD.');
  expect(text.split(' ')).toEqual([
    'Et',
    'voici\u00A0:',
    '«\u00A0non',
    'merci\u00A0»\u00A0!',
    '56\u00A0%\u00A0;',
    'Türk',
    '%56,',
    '2',
    'Ann',
    '0.5\u00A0USD.',
  ]);
});

test('cards are read as words', () => {
  expect(['AS', 'TH', '10H', '2C'].map(spokenCardName)).toEqual([
    'ace of spades',
    'ten of hearts',
    'ten of hearts',
    'two of clubs',
  ]);
});
