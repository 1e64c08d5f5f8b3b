import type { JsonRecord } from '../../protocol/values';

const failureCodes: readonly string[] = [
  'PASSWORD_REQUIRED',
  'INVALID_PASSWORD',
  'RATE_LIMITED',
  'TOURNAMENT_NOT_FOUND',
  'INVALID_REQUEST',
  'ACCESS_CONFIGURATION_ERROR',
];

/** Whether a tournament's answer refuses what was asked. */
export function isTournamentFailure({ accepted, success }: JsonRecord, code: string): boolean {
  if (success === false || accepted === false) return true;
  const word = code.toUpperCase();
  return word.includes('FAILED') || word.includes('ERROR') || failureCodes.includes(word);
}
