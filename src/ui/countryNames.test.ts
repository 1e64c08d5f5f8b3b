/*
 * Checks that a country's name follows the language set at the time of the call, and that `??`, no
 * valid code, comes back as it is.
 */
import { afterEach, expect, it } from 'vitest';
import { library } from '../i18n/textFiles';
import { countryNameFor } from './countryNames';

afterEach(() => {
  library.language = 'en';
});

it.each([
  ['en', 'DE', 'Germany'],
  ['uk', 'DE', 'Німеччина'],
  ['pt-BR', 'DE', 'Alemanha'],
  ['de', '??', '??'],
])('in %s, %s is %s', (language, code, name) => {
  library.language = language;
  expect(countryNameFor(code)).toBe(name);
});
