/*
 * Gives each tournament refusal a protocol code, an English message and a key for the client's
 * translation. The table is a Record over the whole TournamentRefusal type, so a new refusal
 * doesn't compile until it has its texts here.
 */
import type { TournamentRefusal } from '../../tournaments/TournamentRefusal';

interface RefusalText {
  /**
   * Not always the refusal's own name in capitals: accessRequired is sent as PASSWORD_REQUIRED.
   */
  readonly code: string;
  readonly message: string;
}

/** In the words of the protocol, and in those of the player. */
export const refusalTexts: Readonly<Record<TournamentRefusal, RefusalText>> = {
  tournamentNotFound: { code: 'TOURNAMENT_NOT_FOUND', message: 'This tournament is no longer available.' },
  accessRequired: { code: 'PASSWORD_REQUIRED', message: 'A password is required for this tournament.' },
  alreadyRegistered: { code: 'ALREADY_REGISTERED', message: 'You are already registered for this tournament.' },
  notRegistered: { code: 'NOT_REGISTERED', message: 'You are not in this tournament.' },
  registrationClosed: { code: 'REGISTRATION_CLOSED', message: 'Registration for this tournament is closed.' },
  tournamentFull: { code: 'TOURNAMENT_FULL', message: 'This tournament is full.' },
  ticketRequired: { code: 'TICKET_REQUIRED', message: 'You need a ticket to enter this tournament.' },
  ticketNotAccepted: { code: 'TICKET_NOT_ACCEPTED', message: 'This ticket is not valid for this tournament.' },
  insufficientFunds: { code: 'INSUFFICIENT_FUNDS', message: 'You don’t have enough money for this tournament.' },
  offerExpired: { code: 'OFFER_EXPIRED', message: 'This offer is no longer open.' },
  limitReached: { code: 'LIMIT_REACHED', message: 'You can’t buy any more chips.' },
};

/** `messageKey` names the client's own text, which says the same in the player's language. */
export function describeRefusal(refusal: TournamentRefusal): RefusalText & { readonly messageKey: string } {
  // The key is built from the refusal, not from the code: limitReached gives LIMIT_REACHED and
  // tournamentRefusals.limitReached. Renaming a refusal therefore changes a key that clients look
  // up.
  return { ...refusalTexts[refusal], messageKey: `tournamentRefusals.${refusal}` };
}
