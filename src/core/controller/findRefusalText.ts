import { toText, type JsonRecord } from '../../protocol/values';
import type { Texts } from './ControllerContext';

/** Why nobody gets into a tournament, by the word that servers have for it. */
const reasons = new Map([
  ['ALREADY_REGISTERED', 'alreadyRegistered'],
  ['INSUFFICIENT_FUNDS', 'insufficientFunds'],
  ['REGISTRATION_CLOSED', 'registrationClosed'],
  ['TICKET_NOT_ACCEPTED', 'ticketNotAccepted'],
  ['TICKET_REQUIRED', 'ticketRequired'],
  ['TOURNAMENT_FULL', 'tournamentFull'],
  ['TOURNAMENT_NOT_FOUND', 'tournamentNotFound'],
]);

/** For a tournament's refusal without a sentence of its own. Null: it gives no reason that a player could read. */
export function findRefusalText({ code, reason }: JsonRecord, texts: Texts): string | null {
  const key = reasons.get(toText(reason) ?? '') ?? reasons.get(toText(code) ?? '');
  return key ? texts.t(`Notifications:tournamentRefusals.${key}`) : toText(reason);
}
