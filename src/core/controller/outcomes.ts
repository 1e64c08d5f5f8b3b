import { toAmount, toText, type JsonRecord } from '../../protocol/values';

/** What an answer says of its request. */
export type Outcome =
  /** The server is still at it, and more will follow: another answer, or the chips. */
  | 'pending'
  | 'done'
  | 'refused'
  /** Nothing, or nothing that we know. Who wants to know has to look into the lists. */
  | 'unsaid';

/** Events that are an answer by themselves. */
const GRANTS = /Success(ful)?$|^joinInClient$/;
const REFUSALS = /Failed$|^error$/;

const SUCCESS_CODE = /^(OK|ACCEPTED|REGISTERED|PURCHASED)$|(^|_)SUCCESS(FUL)?$/;
const pendingCodes: readonly string[] = ['BUSY', 'PENDING'];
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

/** What they say in words that we don't know may be a yes, too. The lists tell; of chips that were bought none does. */
const registrationResults: readonly string[] = ['addPlayerResult', 'registerWithTicketResult'];

/** Only its words tell that an error is about a rebuy. */
const REBUY_FAILURE = /insufficient\s+funds\s+for\s+rebuy|rebuy\s+failed/i;

export function isRebuyFailure({ message }: JsonRecord): boolean {
  return REBUY_FAILURE.test(toText(message) ?? '');
}

/** The word that a tournament's answer has for its outcome. */
export function codeOf({ code, reason }: JsonRecord): string {
  return (toText(code) ?? toText(reason) ?? '').toUpperCase();
}

/**
 * Whether an answer is a yes. Only what says so is one: servers refuse in words of their own, and whoever takes these for
 * a yes tells the player that he has what he hasn't.
 */
export function readOutcome(event: string, answer: JsonRecord): Outcome {
  if (!isLastAnswer(event, answer)) return 'pending';
  if (isNo(event, answer)) return 'refused';
  if (isYes(event, answer)) return 'done';
  const isLeftToLists = registrationResults.includes(event) && !hasKnownWord(answer);
  return hasReason(answer) && !isLeftToLists ? 'refused' : 'unsaid';
}

/** False while the server is only at it, and more will follow. */
function isLastAnswer(event: string, answer: JsonRecord): boolean {
  if (typeof answer.terminal === 'boolean') return answer.terminal;
  // Some servers let the new chips speak for themselves.
  if (event === 'rebuyResult' && isBare(event, answer)) return false;
  const isBusy = pendingCodes.includes(codeOf(answer)) || pendingCodes.includes(resultOf(answer));
  // A registration that is only begun may bear a `success: false`: the player isn't in yet.
  return !isBusy || (event !== 'addPlayerResult' && isNo(event, answer));
}

function isNo(event: string, answer: JsonRecord): boolean {
  const code = codeOf(answer);
  const isFailureCode = code.includes('FAILED') || code.includes('ERROR') || failureCodes.includes(code);
  const result = resultOf(answer);
  const isOtherResult = result !== '' && !SUCCESS_CODE.test(result) && !pendingCodes.includes(result);
  return (
    REFUSALS.test(event) || answer.success === false || answer.accepted === false || isFailureCode || isOtherResult
  );
}

function isYes(event: string, answer: JsonRecord): boolean {
  const isSaid = answer.success === true || answer.accepted === true;
  const isCoded = SUCCESS_CODE.test(resultOf(answer)) || SUCCESS_CODE.test(codeOf(answer));
  return GRANTS.test(event) || isSaid || isCoded || (toAmount(answer.chipsGranted) ?? 0) > 0;
}

function isBare(event: string, answer: JsonRecord): boolean {
  return !isNo(event, answer) && !isYes(event, answer) && !hasReason(answer);
}

function hasKnownWord({ code, reason }: JsonRecord): boolean {
  const words = [code, reason].map((word) => (toText(word) ?? '').toUpperCase());
  return words.some((word) => refusals.has(word) || pendingCodes.includes(word));
}

function hasReason({ code, message, messageKey, reason, result }: JsonRecord): boolean {
  return [code, message, messageKey, reason, result].some(Boolean);
}

function resultOf({ result }: JsonRecord): string {
  return (toText(result) ?? '').toUpperCase();
}
