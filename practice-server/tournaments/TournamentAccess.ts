import { isSameText } from '../accounts/secrets';
import type { TournamentTerms } from './terms';
import type { Tournament } from './Tournament';

/** What has to be known of a tournament to keep strangers out. */
export interface GuardedTournament extends Pick<Tournament, 'findEntrant' | 'phase'> {
  readonly terms: Pick<TournamentTerms, 'gameId' | 'password'>;
}

/** Who may see a protected tournament. An unlock holds for the account as long as the server runs. */
export class TournamentAccess {
  private readonly unlocked = new Map<string, Set<string>>();

  hasAccess(userId: string, tournament: GuardedTournament): boolean {
    const { gameId, password } = tournament.terms;
    if (password === null || tournament.findEntrant(userId)) return true;
    return this.unlocked.get(gameId)?.has(userId) ?? false;
  }

  /** False when the password is wrong. */
  unlock(userId: string, { terms }: GuardedTournament, password: string): boolean {
    if (terms.password === null) return true;
    if (!isSameText(password, terms.password)) return false;
    const users = this.unlocked.get(terms.gameId) ?? new Set();
    this.unlocked.set(terms.gameId, users.add(userId));
    return true;
  }
}
