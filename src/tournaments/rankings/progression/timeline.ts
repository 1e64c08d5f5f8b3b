/*
 * Turns a tournament's flat list of events into the entries of a timeline. Moves that share a
 * batch are first folded into one entry, and the shortened list then goes through the ordering of
 * eliminations. The input arrays are left as they are.
 */
import type { StructureEvent } from '../../../protocol/tournamentRankings';

export type EventOf<Type extends StructureEvent['type']> = Extract<StructureEvent, { type: Type }>;
export type MoveEvent = EventOf<'player_move'>;
type EliminationEvent = EventOf<'player_elimination'>;

/** Players who were moved together. */
export interface GroupedMoves extends Pick<MoveEvent, 'timestamp' | 'playersRemaining' | 'tablesActive' | 'reason'> {
  type: 'grouped_moves';
  batchId: string;
  moves: MoveEvent[];
  sourceTable: number;
}

export type TimelineEntry = StructureEvent | GroupedMoves;

/** Players who go out within this time of each other went out together. */
const BURST_MS = 2000;

export function groupProgressionEvents(events: readonly StructureEvent[]): TimelineEntry[] {
  const batches = new Map<string, MoveEvent[]>();
  for (const event of events) {
    if (event.type !== 'player_move' || !event.batchId) continue;
    batches.set(event.batchId, [...(batches.get(event.batchId) ?? []), event]);
  }
  const entries = events.flatMap((event): TimelineEntry[] => {
    // The pass above has stored every move that has a batch, so this lookup finds a list. A batch
    // of one stays a plain move.
    const moves = event.type === 'player_move' && event.batchId ? batches.get(event.batchId)! : [];
    if (moves.length < 2) return [event];
    // The group stands where its first move stood.
    return moves[0] === event ? [groupMoves(moves)] : [];
  });
  return orderEliminationBursts(entries);
}

/** Who finished lower comes first, in whatever order the server has written them down. */
export function orderEliminationBursts(entries: readonly TimelineEntry[]): TimelineEntry[] {
  const ordered: TimelineEntry[] = [];
  let burst: EliminationEvent[] = [];
  const closeBurst = (): void => {
    ordered.push(...burst.sort((one, other) => other.position - one.position));
    burst = [];
  };
  let last = 0;
  for (const entry of entries) {
    const time = Date.parse(entry.timestamp);
    // The gap is measured from the entry just before, not from the start of the burst, so a burst
    // can outlast the limit: exits at 10, 11.5 and 13 seconds form one, and 15.5 opens the next.
    // Any other kind of entry ends it too, so no elimination is sorted past a table break.
    if (entry.type !== 'player_elimination' || Math.abs(time - last) > BURST_MS) closeBurst();
    if (entry.type === 'player_elimination') burst.push(entry);
    else ordered.push(entry);
    last = time;
  }
  closeBurst();
  return ordered;
}

function groupMoves(moves: MoveEvent[]): GroupedMoves {
  // The group takes its time, counts and table from its first move.
  const { batchId, fromTableNumber, playersRemaining, reason, tablesActive, timestamp } = moves[0]!;
  return {
    type: 'grouped_moves',
    batchId: batchId!,
    moves,
    timestamp,
    playersRemaining,
    tablesActive,
    reason,
    sourceTable: fromTableNumber,
  };
}
