/*
 * Checks how readOutcome settles conflicting signs: `terminal` outranks everything, then a no
 * outranks a yes.
 */
import { expect, it } from 'vitest';
import { readOutcome, type Outcome } from './outcomes';

// In the last row `terminal: true` rules out pending; BUSY still counts as a known word, so the
// answer is refused rather than unsaid.
it.each<[string, object, Outcome]>([
  ['addonResult', { result: 'declined', chipsGranted: 1000 }, 'refused'],
  ['addPlayerSuccess', { success: false }, 'refused'],
  ['addPlayerResult', { success: true, terminal: false }, 'pending'],
  ['addPlayerResult', { code: 'BUSY', terminal: true }, 'refused'],
])('an answer that contradicts itself is no yes: %s %o', (event, answer, outcome) => {
  expect(readOutcome(event, { ...answer })).toBe(outcome);
});
