/*
 * Fills one library with an English and a smaller Polish set of texts, then reads keys from it in
 * Polish. The rows cover the namespace taken when a key names none, plural forms, English for what
 * Polish lacks, and the key itself when neither has it.
 */
import { expect, it } from 'vitest';
import { TextLibrary } from './TextLibrary';

const library = new TextLibrary();
library.add('en', 'common', { actions: { close: 'Close' }, left_one: '{{count}} day', left_other: '{{count}} days' });
library.add('en', 'Table', { pot: 'Pot: {{amount}}', seat: 'Seat' });
library.add('pl', 'common', {
  left_one: '{{count}} dzień',
  left_few: '{{count}} dni',
  left_many: '{{count}} dni temu',
});
library.add('pl', 'Table', { seat: 'Miejsce' });
// The region is cut off for the look-up, so the texts added as "pl" are found.
library.language = 'pl-PL';

it.each<[string, Record<string, unknown> | undefined, string]>([
  ['Table:seat', undefined, 'Miejsce'],
  ['actions.close', undefined, 'Close'],
  ['left', { count: 1 }, '1 dzień'],
  ['left', { count: 3 }, '3 dni'],
  ['left', { count: 5 }, '5 dni temu'],
  ['Table:pot', { amount: '$1 {{count}} $& <b>' }, 'Pot: $1 {{count}} $& <b>'],
  ['Table:none', undefined, 'Table:none'],
  ['Table:constructor', undefined, 'Table:constructor'],
])('%s with %o reads "%s"', (key, values, text) => {
  expect(library.t(key, values)).toBe(text);
});
