/*
 * Chooses which of several overlapping counts to show for a tournament, and writes entries as
 * text. Counts fall back with ??, so a real 0 is kept and only a missing value moves on to the
 * next field.
 */
import { setApart } from '../../i18n/setApart';
import type { TournamentRecord } from '../../protocol/tournament';
import { isFinishedTournamentStatus } from './registration';

export function getRegisteredPlayerCount(tournament: TournamentRecord): number {
  const { playerCount, registeredPlayerCount, totalRegisteredPlayerCount } = tournament;
  return totalRegisteredPlayerCount ?? registeredPlayerCount ?? playerCount ?? 0;
}

export function getPlayersRemaining({ playersRemaining, remainingPlayerCount, status }: TournamentRecord): number {
  // A finished tournament has nobody left, whatever counts the record still carries.
  return isFinishedTournamentStatus(status) ? 0 : (playersRemaining ?? remainingPlayerCount ?? 0);
}

export function getActivePlayerCount({
  activePlayerCount,
  playerCount,
}: Pick<TournamentRecord, 'activePlayerCount' | 'playerCount'>): number | undefined {
  // Stays undefined when neither is known, so the caller can tell that from 0.
  return activePlayerCount ?? playerCount;
}

/** Whether a list tells who is still in, instead of who has registered. */
export function showsPlayersRemaining({ playersRemaining, remainingPlayerCount, status }: TournamentRecord): boolean {
  if (isFinishedTournamentStatus(status)) return true;
  const isUnderWay = status === 'running' || status === 'paused';
  // Under way is not enough: without a known count there would be nothing to show.
  return isUnderWay && typeof (playersRemaining ?? remainingPlayerCount) === 'number';
}

/** "30 / 90", or "30" where there is no limit. */
export function formatEntries(registered: number, maxPlayers: number): string {
  return maxPlayers > 0 ? setApart(`${registered} / ${maxPlayers}`) : String(registered);
}
