import type { GameplayEvent } from '../../protocol/gameplay';
import { keepNewest } from '../../store/keepNewest';
import { getHandKey } from './handIdentity';

const REMEMBERED_EVENTS = 200;
const REMEMBERED_HANDS = 50;

/** Lets every event of a table through once, and each hand's only in rising order. Gaps are allowed. */
export class GameplayEventAcceptance {
  private readonly handledEventIds = new Set<string>();
  private readonly lastSequenceByHandKey = new Map<string, number>();

  accept(event: GameplayEvent): boolean {
    const handKey = getHandKey(event);
    const lastSequence = this.lastSequenceByHandKey.get(handKey) ?? -Infinity;
    if (!event.eventId || this.handledEventIds.has(event.eventId)) return false;
    if (!Number.isFinite(event.sequence) || event.sequence <= lastSequence) return false;

    this.handledEventIds.add(event.eventId);
    this.lastSequenceByHandKey.set(handKey, event.sequence);
    keepNewest(this.handledEventIds, REMEMBERED_EVENTS);
    keepNewest(this.lastSequenceByHandKey, REMEMBERED_HANDS);
    return true;
  }

  reset(): void {
    this.handledEventIds.clear();
    this.lastSequenceByHandKey.clear();
  }
}
