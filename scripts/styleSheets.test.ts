/*
 * Reads the style sheets under `src` as plain text and searches them for two slips: a newer CSS
 * feature without its fallback for older browsers, and an animation without a known name.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';

const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.css'));
const sheets = files.map((file) => ({ file, text: readFileSync(join('src', file), 'utf8') }));
/**
 * Gathered from all sheets, since an animation may use keyframes that another sheet defines.
 */
const names = new Set(
  sheets.flatMap(({ text }) => [...text.matchAll(/@keyframes\s+([\w-]+)/g)].map(([, name]) => name)),
);

test.each([
  ['Firefox 115', ':has(', '@supports not selector(:has('],
  ['Safari and Firefox 140', 'tan(atan2(', "syntax: '<length>'"],
  ['Chrome 111', 'subgrid', '@supports not (grid-template-columns: subgrid)'],
])('a sheet also says what holds in %s, which can’t do %s', (_browser, part, otherwise) => {
  const waiting = sheets.filter(({ text }) => text.includes(part) && !text.includes(otherwise));
  expect(waiting.map(({ file }) => file)).toEqual([]);
});

/** The build leaves alone what holds a variable. */
const isNamed = (animation: string): boolean =>
  animation.includes('var(') || animation.split(/\s+/).some((word) => word === 'none' || names.has(word));

test('every animation is named where its time is set: the build turns a nameless one into none', () => {
  // Only commas outside brackets part the animations: "a 1s cubic-bezier(0, 0, 1, 1), b 2s" gives
  // two, not five. Longer names such as "-webkit-animation" don't match.
  const nameless = sheets.flatMap(({ file, text }) =>
    [...text.matchAll(/[\s;{]animation:([^;}]+)/g)]
      .flatMap(([, value = '']) => value.split(/,(?![^(]*\))/))
      .filter((animation) => !isNamed(animation))
      .map((animation) => `${file}: ${animation.trim()}`),
  );
  expect(nameless).toEqual([]);
});
