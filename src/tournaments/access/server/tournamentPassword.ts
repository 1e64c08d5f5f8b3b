/**
 * Checks a tournament password's length in UTF-8 bytes, both limits included. 'abc' has 3 bytes
 * and is too short, while 'äö' has only two characters but 4 bytes, and passes.
 */
export const MIN_PASSWORD_BYTES = 4;
export const MAX_PASSWORD_BYTES = 72;

export type PasswordLength =
  | { valid: true; byteLength: number }
  | { valid: false; byteLength: number; reason: 'TOO_SHORT' | 'TOO_LONG' };

export class TournamentPasswordValidationError extends Error {
  override readonly name = 'TournamentPasswordValidationError';

  constructor(
    readonly byteLength: number,
    readonly reason: 'TOO_SHORT' | 'TOO_LONG',
  ) {
    // The limits are written out in this text, so it has to change together with the two
    // constants.
    super('Tournament password must be between 4 and 72 UTF-8 bytes');
  }
}

/** The server counts bytes, not characters. */
export function validateTournamentPasswordLength(password: string): PasswordLength {
  const byteLength = new TextEncoder().encode(password).length;
  if (byteLength < MIN_PASSWORD_BYTES) return { valid: false, byteLength, reason: 'TOO_SHORT' };
  if (byteLength > MAX_PASSWORD_BYTES) return { valid: false, byteLength, reason: 'TOO_LONG' };
  return { valid: true, byteLength };
}
