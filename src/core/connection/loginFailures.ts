import { toRecord, toText } from '../../protocol/values';

/** Two refusals of a sign-in that are none: one that is still being worked on, and one that was not needed. */

export function isAuthenticationInProgressFailure(data: unknown): boolean {
  return saysWord(data, 'AUTHENTICATION_IN_PROGRESS');
}

export function isAlreadyAuthenticatedFailure(data: unknown): boolean {
  return toRecord(data).authenticated === true && saysWord(data, 'ALREADY_AUTHENTICATED');
}

/** The name or the password is wrong. The reason says more than the code. */
export function isCredentialFailure(data: unknown): boolean {
  const { code, reason } = toRecord(data);
  return /^\s*invalid[\s_-]*credentials\s*$/i.test(toText(reason) ?? toText(code) ?? '');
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
