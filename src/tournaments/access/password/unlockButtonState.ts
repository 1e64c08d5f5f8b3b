import { MAX_PASSWORD_BYTES, MIN_PASSWORD_BYTES } from '../server/tournamentPassword';

interface UnlockAttempt {
  byteLength: number;
  isSubmitting: boolean;
  terminalFailure: boolean;
  /** No attempt before this moment, in milliseconds since the epoch. */
  rateLimitUntil: number | null;
  now: number;
}

export function unlockButtonState({ byteLength, isSubmitting, terminalFailure, rateLimitUntil, now }: UnlockAttempt) {
  const remainingRateLimitMs = Number.isFinite(rateLimitUntil) ? Math.max(0, rateLimitUntil! - now) : 0;
  const isLengthValid = byteLength >= MIN_PASSWORD_BYTES && byteLength <= MAX_PASSWORD_BYTES;
  return {
    disabled: isSubmitting || terminalFailure || remainingRateLimitMs > 0 || !isLengthValid,
    remainingRateLimitMs,
    remainingRateLimitSeconds: Math.ceil(remainingRateLimitMs / 1000),
  };
}
