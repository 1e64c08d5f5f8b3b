/*
 * Runs each text through both functions, so a row such as 1B shows that normalizing lets pass a
 * code which validation then refuses.
 */
import { describe, expect, it } from 'vitest';
import { isValidCardCode, normalizeCardCode } from './cards';

describe('card codes', () => {
  it.each([
    [' td ', '10D', true],
    ['10s', '10S', true],
    ['as', 'AS', true],
    ['1b', '1B', false],
    ['T', 'T', false],
    ['11H', '11H', false],
    ['AX', 'AX', false],
    ['', '', false],
  ])('%j is %j', (text, code, isCard) => {
    expect(normalizeCardCode(text)).toBe(code);
    expect(isValidCardCode(text)).toBe(isCard);
  });
});
