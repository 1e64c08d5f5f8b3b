import { toText, type JsonRecord } from '../../protocol/values';

const failureCodes: readonly string[] = [
  'PASSWORD_REQUIRED',
  'INVALID_PASSWORD',
  'RATE_LIMITED',
  'TOURNAMENT_NOT_FOUND',
  'INVALID_REQUEST',
  'ACCESS_CONFIGURATION_ERROR',
];

/** Why nobody gets in, or gets more chips, and the name of the text that says so. */
export const refusals: ReadonlyMap<string, string> = new Map([
  ['ADDON_MAX_REACHED', 'limitReached'],
  ['ADDON_WINDOW_CLOSED', 'offerExpired'],
  ['ALREADY_REGISTERED', 'alreadyRegistered'],
  ['INSUFFICIENT_FUNDS', 'insufficientFunds'],
  ['LIMIT_REACHED', 'limitReached'],
  ['NOT_REGISTERED', 'notRegistered'],
  ['OFFER_EXPIRED', 'offerExpired'],
  ['REGISTRATION_CLOSED', 'registrationClosed'],
  ['TICKET_NOT_ACCEPTED', 'ticketNotAccepted'],
  ['TICKET_REQUIRED', 'ticketRequired'],
  ['TOURNAMENT_FULL', 'tournamentFull'],
  ['TOURNAMENT_NOT_FOUND', 'tournamentNotFound'],
]);

/** Only its words tell that an error is about a rebuy. */
const REBUY_FAILURE = /insufficient\s+funds\s+for\s+rebuy|rebuy\s+failed/i;

export function isRebuyFailure({ message }: JsonRecord): boolean {
  return REBUY_FAILURE.test(toText(message) ?? '');
}

/** The word that a tournament's answer has for its outcome. */
export function codeOf({ code, reason }: JsonRecord): string {
  return (toText(code) ?? toText(reason) ?? '').toUpperCase();
}

/** False while the server is only at it, and another answer to the same request will follow. */
export function isLastAnswer(event: string, answer: JsonRecord): boolean {
  if (typeof answer.terminal === 'boolean') return answer.terminal;
  return event !== 'addPlayerResult' || codeOf(answer) !== 'BUSY';
}

/** Whether a tournament's answer refuses what was asked. Some do so only by their code. */
export function isTournamentFailure(answer: JsonRecord): boolean {
  const { accepted, result, success } = answer;
  if (success === false || accepted === false || result === 'failed') return true;
  const code = codeOf(answer);
  if (code.includes('FAILED') || code.includes('ERROR') || failureCodes.includes(code)) return true;
  const isDone = success === true || accepted === true || result === 'success';
  return !isDone && refusals.has(code);
}
