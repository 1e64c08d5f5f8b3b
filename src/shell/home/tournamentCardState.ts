/*
 * Turns a tournament's status into the translated text and the colour of its card. Late
 * registration is worked out from the record and goes before the colour and text of the status
 * itself. Being registered replaces the text alone, and just while the status is 'registration'.
 */
import type { TournamentRecord } from '../../protocol/tournament';
import { findByName } from '../../protocol/values';
import { isLateRegistrationOpen, isUserRegisteredForTournament } from '../../tournaments/record/registration';
import { tournamentStatusColor } from '../../tournaments/record/startTexts';

/**
 * Keys are status names as the record carries them, values are translation keys with their
 * namespace in front.
 */
const statusTexts = {
  registration: 'Tournament:status.registration',
  registering: 'Tournament:status.registering',
  scheduled: 'Tournament:status.scheduled',
  late_registration: 'Tournament:status.lateRegistration',
  starting: 'Tournament:filter.starting',
  running: 'Tournament:status.inPlay',
  paused: 'Tournament:status.onBreak',
  completed: 'Tournament:status.completed',
  cancelled: 'Tournament:status.cancelled',
};

/** How a tournament stands, and while it takes players, whether this one is in. */
export function describeCardState(
  tournament: TournamentRecord,
  userId: string,
  t: (key: string) => string,
): { text: string; color: string } {
  const { status } = tournament;
  const isLate = isLateRegistrationOpen(tournament);
  const color = isLate ? '#EF1552' : tournamentStatusColor(status);
  if (status === 'registration' && isUserRegisteredForTournament(tournament, userId)) {
    return { text: t('Tournament:box.registered'), color };
  }
  const key = isLate ? statusTexts.late_registration : findByName(statusTexts, status);
  // A status without a translation key is shown as it came, so the card still has a text.
  return { text: key ? t(key) : status, color };
}
