import type { GameplayEvent } from '../../protocol/gameplay';
import type { TableReactionEvent } from '../../protocol/tableReaction';

/** Delivers every event to everybody who listens at that moment, in the order in which they came. */
class EventBus<Event> {
  private readonly listeners = new Set<(event: Event) => void>();

  publish(event: Event): void {
    // Over a copy: a view that goes away during the delivery doesn't cut off the others.
    const listeners = Array.from(this.listeners);
    for (const listener of listeners) listener(event);
  }

  subscribe(listener: (event: Event) => void): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }
}

export class GameplayEventBus extends EventBus<GameplayEvent> {}
export class TableReactionEventBus extends EventBus<TableReactionEvent> {}

/** What happens at the joined tables; every table view listens and picks its own. */
export const gameplayEventBus = new GameplayEventBus();
export const tableReactionEventBus = new TableReactionEventBus();

/** A bus of one's own, to feed a table view from a recording. */
export function createGameplayEventBus(): GameplayEventBus {
  return new GameplayEventBus();
}
