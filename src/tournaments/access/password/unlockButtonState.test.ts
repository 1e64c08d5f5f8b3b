import { expect, it } from 'vitest';
import { unlockButtonState } from './unlockButtonState';

const ready = { byteLength: 8, isSubmitting: false, terminalFailure: false, rateLimitUntil: null, now: 1000 };
it.each([
  [{}, false, 0],
  [{ byteLength: 3 }, true, 0],
  [{ byteLength: 73 }, true, 0],
  [{ isSubmitting: true }, true, 0],
  [{ terminalFailure: true }, true, 0],
  [{ rateLimitUntil: 1001 }, true, 1],
  [{ rateLimitUntil: 1000 }, false, 0],
  [{ rateLimitUntil: Infinity }, false, 0],
])('with %o the button’s being disabled is %s, for %i s', (attempt, disabled, seconds) => {
  expect(unlockButtonState({ ...ready, ...attempt })).toMatchObject({ disabled, remainingRateLimitSeconds: seconds });
});
