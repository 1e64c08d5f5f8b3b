/*
 * Exercises NarrationGrammar and its seeded number source without any narrator. Random sources are
 * passed in as plain functions, so each test settles beforehand which way every draw falls.
 */
import { expect, test } from 'vitest';
import { createSeededNarrationRandom } from './createSeededNarrationRandom';
import { NarrationGrammar } from './NarrationGrammar';

/**
 * Given in sorted order, so that a sorted round of picks can be compared with it. The grammar
 * keeps its bag by the array itself: a fresh array with the same phrases would start a new bag at
 * each pick.
 */
const pool = ['a', 'b', 'c', 'd'];

test('all phrases come once before any comes again, and none twice in a row', () => {
  for (let seed = 0; seed < 50; seed += 1) {
    const grammar = new NarrationGrammar(createSeededNarrationRandom(seed));
    const picks = Array.from({ length: 20 }, () => grammar.pick(pool));
    for (let start = 0; start < picks.length; start += pool.length) {
      expect(picks.slice(start, start + pool.length).sort()).toEqual(pool);
    }
    expect(picks.every((phrase, index) => phrase !== picks[index - 1])).toBe(true);
  }
});

test('a line that was just said is said with a lead and a remark', () => {
  // 0.99 lies above both default chances (0.18 and 0.26), so the first line stays bare. The second
  // comes out equal to it and is put together again with chances of 1, which 0.99 is below.
  const grammar = new NarrationGrammar(() => 0.99);
  const frame = { openers: ['Well:'], closers: ['Really.'] };
  expect(grammar.compose('Ann checks', frame)).toBe('Ann checks.');
  expect(grammar.compose('Ann checks', frame)).toBe('Well: Ann checks. Really.');
  expect(grammar.compose('Ann checks!')).toBe('Ann checks!');
});

// Only the part after the point counts: -3.25 becomes 0.75, 7 and 1 become 0, and so do NaN and
// Infinity. Each index drawn thus stays inside the bag.
test.each([Number.NaN, Infinity, -3.25, 7, 1])('a random source that gives %s does no harm', (number) => {
  const grammar = new NarrationGrammar(() => number);
  expect([1, 2, 3, 4].map(() => grammar.pick(pool)).sort()).toEqual(pool);
});

test('a seed gives the same numbers everywhere', () => {
  const random = createSeededNarrationRandom('river');
  expect(Array.from({ length: 3 }, random)).toEqual([0.7705713140312582, 0.24811900244094431, 0.7174455388449132]);
});
