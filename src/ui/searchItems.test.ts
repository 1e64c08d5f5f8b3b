/*
 * Runs searches over one fixed list and compares the codes found, in list order.
 */
import { expect, test } from 'vitest';
import { searchItems } from './searchItems';

const languages = [
  { value: 'bn', label: 'বাংলা' },
  { value: 'id', label: 'Bahasa Indonesia' },
  { value: 'ms', label: 'Bahasa Melayu' },
  { value: 'zh', label: '中文' },
];

// 'a i' spans the space in 'Bahasa Indonesia'; ' ba' finds nothing, as typed spaces count.
test.each([
  ['', ['bn', 'id', 'ms', 'zh']],
  ['  ', ['bn', 'id', 'ms', 'zh']],
  ['ba', ['id', 'ms']],
  ['ZH', ['zh']],
  ['a i', ['id']],
  [' ba', []],
  ['xx', []],
])('searching "%s"', (text, found) => {
  expect(searchItems(languages, text).map((item) => item.value)).toEqual(found);
});
