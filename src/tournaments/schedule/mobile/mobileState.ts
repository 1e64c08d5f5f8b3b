/*
 * Turns a tournament's status into a short text and its colour, with two special cases that come
 * before the table.
 */
import type { TournamentRecord } from '../../../protocol/tournament';
import { findByName } from '../../../protocol/values';
import { isLateRegistrationOpen, isUserRegisteredForTournament } from '../../record/registration';
import { tournamentStatusColor } from '../../record/startTexts';

interface StateText {
  text: string;
  color: string;
}

const statusTexts = {
  running: 'Tournament:status.inPlay',
  registration: 'Tournament:status.registration',
  scheduled: 'Tournament:status.registration',
  registering: 'Tournament:status.registering',
  late_registration: 'Tournament:status.lateRegistration',
  starting: 'Tournament:filter.starting',
  completed: 'Tournament:status.completed',
  cancelled: 'Tournament:status.cancelled',
  paused: 'Tournament:status.onBreak',
};

/** How a tournament stands, and until it begins, whether the player is in. */
export function describeMobileState(tournament: TournamentRecord, userId: string, t: (key: string) => string): StateText {
  const { status } = tournament;
  // Holds for the status "registration" alone: a registered player sees "late registration" or the
  // status itself in any other.
  if (status === 'registration' && isUserRegisteredForTournament(tournament, userId)) {
    return { text: t('Tournament:box.registered'), color: '#ebc54f' };
  }
  // Comes before the table because it depends on more than the status's name: a tournament may be
  // running and still let players in.
  if (isLateRegistrationOpen(tournament)) return { text: t('Tournament:status.lateRegistration'), color: '#EF1552' };
  // A status that isn't in the table is shown as it came, instead of an empty text.
  const key = findByName(statusTexts, status);
  return { text: key ? t(key) : status, color: tournamentStatusColor(status) };
}
