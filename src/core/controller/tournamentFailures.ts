import { toText, type JsonRecord } from '../../protocol/values';

const failureCodes: readonly string[] = [
  'PASSWORD_REQUIRED',
  'INVALID_PASSWORD',
  'RATE_LIMITED',
  'TOURNAMENT_NOT_FOUND',
  'INVALID_REQUEST',
  'ACCESS_CONFIGURATION_ERROR',
];

/** Only its words tell that an error is about a rebuy. */
const REBUY_FAILURE = /insufficient\s+funds\s+for\s+rebuy|rebuy\s+failed/i;

export function isRebuyFailure({ message }: JsonRecord): boolean {
  return REBUY_FAILURE.test(toText(message) ?? '');
}

/** Whether the player is in. Some refusals say so only by giving a reason, so without a clear word that counts as one. */
export function isRegistered(result: JsonRecord): boolean {
  const { accepted, code, reason, success } = result;
  if (isTournamentFailure(result, toText(code) ?? '')) return false;
  return success === true || accepted === true || result.result === 'success' || !(toText(code) ?? toText(reason));
}

/** Whether a tournament's answer refuses what was asked. */
export function isTournamentFailure({ accepted, result, success }: JsonRecord, code: string): boolean {
  if (success === false || accepted === false || result === 'failed') return true;
  const word = code.toUpperCase();
  return word.includes('FAILED') || word.includes('ERROR') || failureCodes.includes(word);
}
