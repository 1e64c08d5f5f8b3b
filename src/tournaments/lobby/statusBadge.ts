/*
 * Picks one word and colour for a tournament by going through the cases in order, the first match
 * winning. An ended tournament comes first, then the player's own registration, then a break, then
 * open late registration, and last a lookup by status.
 */
import type { TournamentRecord } from '../../protocol/tournament';
import { findByName } from '../../protocol/values';
import { isLateRegistrationOpen, isUserRegisteredForTournament } from '../record/registration';

export interface StatusBadge {
  text: string;
  color: string;
}

const open = '#1BE958';
const late = '#EF1552';
const running = '#6BD2FF';

const badges = {
  running: { key: 'Tournament:status.running', color: running },
  registration: { key: 'Tournament:status.registration', color: open },
  scheduled: { key: 'Tournament:status.registration', color: open },
  late_registration: { key: 'Tournament:status.lateRegistration', color: late },
  starting: { key: 'Tournament:status.registering', color: open },
};

/** How the tournament stands, and the player to it, in a word. */
export function tournamentLobbyStatusBadge(
  tournament: TournamentRecord,
  userId: string,
  t: (key: string) => string,
  now = Date.now(),
): StatusBadge {
  const { status } = tournament;
  if (status === 'completed') return { text: t('Tournament:status.completed'), color: '#16EFC1' };
  if (status === 'cancelled') return { text: t('Tournament:status.cancelled'), color: late };
  // Completed and cancelled have returned by now, so this covers every other status, unknown ones
  // included.
  const isWaiting = status !== 'running' && status !== 'paused';
  if (isWaiting && isUserRegisteredForTournament(tournament, userId)) {
    return { text: t('Tournament:box.registered'), color: running };
  }
  // Asked before late registration, so a tournament on its break says so even while players can
  // still join.
  if (status === 'paused') return { text: t('Tournament:status.onBreak'), color: '#FF9800' };
  if (isLateRegistrationOpen(tournament, now)) return { text: t('Tournament:status.lateRegistration'), color: late };
  const badge = findByName(badges, status);
  // A status without an entry is shown as the server wrote it, in white.
  return badge ? { text: t(badge.key), color: badge.color } : { text: status, color: '#FFFFFF' };
}
