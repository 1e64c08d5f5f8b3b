/*
 * Puts a tournament's state into one text and one colour, in a full and a brief version. Both ask
 * the registration rules about late entry and about the player, then look the status up in a table
 * of their own. The order of the checks decides which fact wins when several hold, so moving one
 * changes what players read.
 */
import { serverClock } from '../../core/ServerClock';
import type { TextLookUp } from '../../i18n';
import type { TournamentRecord } from '../../protocol/tournament';
import { findByName } from '../../protocol/values';
import { isLateRegistrationOpen, isUserRegisteredForTournament } from './registration';
import { tournamentStatusColor } from './startTexts';

export interface StateText {
  text: string;
  color: string;
}

const green = '#1BE958';
const red = '#EF1552';
const blue = '#6BD2FF';

/**
 * Completed, cancelled and paused are missing because describeTournamentState answers them before
 * it looks here.
 */
const states = {
  registration: { key: 'Tournament:status.registration', color: green },
  scheduled: { key: 'Tournament:status.registration', color: green },
  late_registration: { key: 'Tournament:status.lateRegistration', color: red },
  starting: { key: 'Tournament:status.registering', color: green },
  running: { key: 'Tournament:status.running', color: blue },
};

const briefTexts = {
  registering: 'Tournament:status.registering',
  registration: 'Tournament:status.registration',
  scheduled: 'Tournament:status.registration',
  late_registration: 'Tournament:status.lateRegistration',
  starting: 'Tournament:filter.starting',
  running: 'Tournament:status.inPlay',
  paused: 'Tournament:status.onBreak',
  completed: 'Tournament:status.completed',
  cancelled: 'Tournament:status.cancelled',
};

/** How the tournament stands, and until it is played, whether the player is in. */
export function describeTournamentState(
  tournament: TournamentRecord,
  userId: string,
  t: TextLookUp,
  now = serverClock.now(),
): StateText {
  const { status } = tournament;
  if (status === 'completed') return { text: t('Tournament:status.completed'), color: '#16EFC1' };
  if (status === 'cancelled') return { text: t('Tournament:status.cancelled'), color: red };
  const isUnderWay = status === 'running' || status === 'paused';
  // Late registration by status is not yet under way, so a registered player reads "registered"
  // there, but "late registration" once the status is running and entry is still open.
  if (!isUnderWay && isUserRegisteredForTournament(tournament, userId)) {
    return { text: t('Tournament:box.registered'), color: blue };
  }
  // Stands before the late check, so a break is named even while late entry is open.
  if (status === 'paused') return { text: t('Tournament:status.onBreak'), color: '#FF9800' };
  if (isLateRegistrationOpen(tournament, now)) return { text: t('Tournament:status.lateRegistration'), color: red };
  const state = findByName(states, status);
  // An unknown status is shown as it came, in white, rather than as an empty text.
  return state ? { text: t(state.key), color: state.color } : { text: status, color: '#FFFFFF' };
}

/**
 * The same on small cards and rows, in their own words and colours: late registration goes before a break, and that the
 * player is in counts only while the ordinary registration is open.
 */
export function describeBriefTournamentState(
  tournament: TournamentRecord,
  userId: string,
  t: TextLookUp,
  registeredColor?: string,
): StateText {
  const { status } = tournament;
  const isLate = isLateRegistrationOpen(tournament);
  // Worked out before the player is considered, because the registered text borrows this colour
  // when the caller gives none.
  const color = isLate ? red : tournamentStatusColor(status);
  if (status === 'registration' && isUserRegisteredForTournament(tournament, userId)) {
    return { text: t('Tournament:box.registered'), color: registeredColor ?? color };
  }
  // A running tournament that takes late entries uses the late text; without that it reads as in
  // play.
  const key = isLate ? briefTexts.late_registration : findByName(briefTexts, status);
  return { text: key ? t(key) : status, color };
}
