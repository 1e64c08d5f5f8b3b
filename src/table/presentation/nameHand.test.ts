/*
 * Checks hand names against the German texts, including one that has no translation and stays as
 * it is. The language is shared by the whole library, so it is put back after each test.
 */
import { readFileSync } from 'node:fs';
import { afterEach, expect, test } from 'vitest';
import { library } from '../../i18n/textFiles';
import { nameHand } from './nameHand';

const { language } = library;
afterEach(() => {
  library.language = language;
});

test("a hand has its name in the player's language, and so has a win without a showdown", () => {
  library.add('de', 'GameRoom', JSON.parse(readFileSync('public/locales/de/GameRoom.json', 'utf8')));
  library.language = 'de';
  expect(['Two Pair', 'Won Before Showdown', 'Pair Of Kings'].map(nameHand)).toEqual([
    'Zwei Paare',
    'Ohne Showdown',
    'Pair Of Kings',
  ]);
});
