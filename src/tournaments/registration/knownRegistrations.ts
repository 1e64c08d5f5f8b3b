import type { TournamentRecord } from '../../protocol/tournament';
import { useStore, type Store } from '../../ui/useStore';

/** Whether the player is in, by game id. */
type Registrations = ReadonlyMap<string, boolean>;

/**
 * What the server has said last of the player's registrations, in whichever answer. A schedule says nothing of them, and
 * the answer that does may be late or fail; and with a lost link goes all else that the page has loaded.
 */
class KnownRegistrations implements Store<Registrations> {
  private known: Registrations = new Map();
  private readonly listeners = new Set<() => void>();

  readonly getState = (): Registrations => this.known;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  remember(answered: readonly Pick<TournamentRecord, 'gameId' | 'isUserRegistered'>[]): void {
    const news = answered
      .map(({ gameId, isUserRegistered = false }) => [gameId, isUserRegistered] as const)
      .filter(([gameId, isIn]) => this.known.get(gameId) !== isIn);
    if (news.length > 0) this.change(new Map([...this.known, ...news]));
  }

  /** The player is gone, or another one has come. */
  forget(): void {
    this.change(new Map());
  }

  private change(known: Registrations): void {
    this.known = known;
    for (const listener of this.listeners) listener();
  }
}

export const knownRegistrations = new KnownRegistrations();

export function useKnownRegistrations(): Registrations {
  return useStore(knownRegistrations, (known) => known);
}

export function withKnownRegistration(tournament: TournamentRecord, known: Registrations): TournamentRecord {
  const isUserRegistered = known.get(tournament.gameId) ?? tournament.isUserRegistered;
  return isUserRegistered === tournament.isUserRegistered ? tournament : { ...tournament, isUserRegistered };
}
