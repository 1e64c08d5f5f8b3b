import { toRecord } from '../../protocol/values';

/** Two refusals of a sign-in that are none: one that is still being worked on, and one that was not needed. */

export function isAuthenticationInProgressFailure(data: unknown): boolean {
  return saysWord(data, 'AUTHENTICATION_IN_PROGRESS');
}

export function isAlreadyAuthenticatedFailure(data: unknown): boolean {
  return toRecord(data).authenticated === true && saysWord(data, 'ALREADY_AUTHENTICATED');
}

/** Servers write the words with blanks, hyphens or underscores, in either case. */
function saysWord(data: unknown, word: string): boolean {
  const { code, reason } = toRecord(data);
  return [code, reason].some(
    (text) =>
      typeof text === 'string' &&
      text
        .trim()
        .replace(/[\s-]+/g, '_')
        .toUpperCase() === word,
  );
}
