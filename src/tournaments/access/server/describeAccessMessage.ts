/*
 * Translates the message of an access outcome by looking up its text key. The outcomes carry plain
 * messages, so the message itself serves as the key of the map, and one that isn't listed is shown
 * as it stands.
 */
import type { TextLookUp } from '../../../i18n';
import {
  accessRefreshFailedOutcome,
  tournamentAccessCodeOutcomes as byCode,
  tournamentAccessErrorMessages as byError,
} from './accessOutcomes';

/**
 * Built from the outcome objects rather than from copied wording, so a message can be reworded
 * there without losing its translation. Two outcomes with equal messages would share the later
 * key.
 */
const textKeys = new Map([
  [byCode.PASSWORD_REQUIRED.message, 'Tournament:access.outcomes.passwordRequired'],
  [byCode.INVALID_PASSWORD.message, 'Tournament:access.outcomes.invalidPassword'],
  [byCode.TOURNAMENT_NOT_FOUND.message, 'Tournament:access.outcomes.notFound'],
  [byCode.INVALID_REQUEST.message, 'Tournament:access.outcomes.rejected'],
  [byCode.ACCESS_CONFIGURATION_ERROR.message, 'Tournament:access.outcomes.unavailable'],
  [byError.authentication.message, 'Tournament:access.outcomes.sessionExpired'],
  [byError.connection.message, 'Tournament:access.outcomes.connection'],
  [byError.insecureTransport.message, 'Tournament:access.outcomes.insecure'],
  [byError.serverResponse.message, 'Tournament:access.outcomes.serverError'],
  [byError.malformedResponse.message, 'Tournament:access.outcomes.invalidAnswer'],
  [accessRefreshFailedOutcome.message, 'Tournament:access.outcomes.notRefreshed'],
]);

/** What an outcome says, in the player's language. */
export function describeAccessMessage(message: string | null, t: TextLookUp): string | null {
  // Null has no entry, so it finds no key and comes back as null.
  const textKey = textKeys.get(message ?? undefined);
  const text = textKey && t(textKey);
  // A key says nothing to anybody: it stands there until the texts have come.
  return text && text !== textKey ? text : message;
}
