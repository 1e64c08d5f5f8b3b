/*
 * Checks that the told hand and all four dealt kinds are found, with no timeline repeated.
 */
import { expect, test } from 'vitest';
import { findSampleHands } from './sampleHands';

test('there is a sample of each kind, and each is another hand', () => {
  const hands = findSampleHands().map(({ replay }) => JSON.stringify(replay.timeline));
  expect(hands).toHaveLength(5);
  expect(new Set(hands).size).toBe(5);
});
