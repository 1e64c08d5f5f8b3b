import { expect, test } from 'vitest';
import { spokenCardName, splitCardRows, splitCommentCardCodes } from './commentCards';

/** Cards in brackets, and what lies between them. */
const split = (text: string): string =>
  splitCommentCardCodes(text)
    .map((segment) => (segment.kind === 'card' ? `[${segment.cardCode}]` : segment.value))
    .join('|');

test.each([
  ['AS KD 2C', '[AS]| |[KD]| |[2C]'],
  ['Turn: TH, then 10H.', 'Turn: |[10H]|, then |[10H]|.'],
  ['(QS)', '(|[QS]|)'],
  ['as 1B XAS ASX 2C3 110H éAS', 'as 1B XAS ASX 2C3 110H éAS'],
  ['', ''],
])('finds the cards in "%s"', (text, segments) => {
  expect(split(text)).toBe(segments);
});

test('cards in a row stay together, with the full stop behind them', () => {
  expect(splitCardRows('Ann shows QS QD; Flop: AS, 7D, 2C.')).toEqual(['Ann shows ', 'QS QD;', ' Flop: ', 'AS, 7D, 2C.', '']);
});

test('cards are read as words', () => {
  expect(['AS', 'TH', '10H', '2C'].map(spokenCardName)).toEqual([
    'ace of spades',
    'ten of hearts',
    'ten of hearts',
    'two of clubs',
  ]);
});
