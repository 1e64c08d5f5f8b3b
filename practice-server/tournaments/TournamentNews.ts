/*
 * Keeps a list of listeners and passes each event to them in the order they were added, skipping
 * those that have no handler for it.
 */
import type { TournamentListener } from './TournamentListener';

/** Passes on what happens in the tournaments. */
export class TournamentNews {
  private readonly listeners: TournamentListener[] = [];

  listen(listener: TournamentListener): void {
    this.listeners.push(listener);
  }

  tell<Event extends keyof TournamentListener>(
    event: Event,
    ...news: Parameters<NonNullable<TournamentListener[Event]>>
  ): void {
    for (const listener of this.listeners) {
      (listener[event] as ((...heard: typeof news) => void) | undefined)?.apply(listener, news);
    }
  }
}
