/*
 * Reads figures and journeys out of a tournament's event history. Everything rests on listEvents,
 * which narrows the events to one type, and findEvent, which takes the first of them.
 * summarizeProgression gathers totals for the whole tournament, while buildPlayerJourney collects
 * what concerns one player. The functions keep no state and leave the history as it is.
 */
import type { StructureEvent, StructureHistory } from '../../../protocol/tournamentRankings';
import type { EventOf } from './timeline';

export interface ProgressionSummary {
  totalPlayers: number;
  totalTables: number;
  totalEliminations: number;
  totalMoves: number;
  tablesBroken: number;
  totalHands: number;
  durationMinutes: number;
  winner: { username: string; prize: number } | null;
  finalTablePlayers: number;
  isComplete: boolean;
}

/** A stop on a player's way through the tournament. */
export interface PlayerJourneyStep {
  event: 'Started' | 'Moved' | 'Eliminated' | 'Won';
  timestamp: string;
  tableNumber?: number;
  fromTableNumber?: number;
  toTableNumber?: number;
  seatNumber?: number;
  chips?: number;
  reason?: string;
  position?: number;
  /**
   * Names joined by commas. It is an empty string if nobody is credited, and the journey view then
   * leaves the line out.
   */
  eliminatedBy?: string;
  prize?: number;
}

export function summarizeProgression({ events, totalPlayers, totalTables }: StructureHistory): ProgressionSummary {
  // The end event decides several fields at once: without it winner is null, isComplete is false,
  // and hands and duration are 0, which then means not known yet.
  const end = findEvent(events, 'tournament_end');
  return {
    totalPlayers: totalPlayers ?? 0,
    totalTables: totalTables ?? 0,
    totalEliminations: listEvents(events, 'player_elimination').length,
    totalMoves: listEvents(events, 'player_move').length,
    tablesBroken: listEvents(events, 'table_break').length,
    totalHands: end?.totalHands ?? 0,
    durationMinutes: end?.durationMinutes ?? 0,
    winner: end ? { username: end.winnerUsername, prize: end.winnerPrize } : null,
    finalTablePlayers: findEvent(events, 'final_table_formed')?.players.length ?? 0,
    isComplete: end !== undefined,
  };
}

/**
 * Steps come in a fixed order: start, moves, elimination, win. They are not sorted by time, and
 * moves keep the order of the events. A player missing from the start seating has no Started step,
 * and an unknown id gives an empty list.
 */
export function buildPlayerJourney({ events }: StructureHistory, playerId: string): PlayerJourneyStep[] {
  const start = findEvent(events, 'tournament_start');
  const table = start?.tables.find(({ players }) => players.some((player) => player.playerId === playerId));
  const seat = table?.players.find((player) => player.playerId === playerId);
  const elimination = listEvents(events, 'player_elimination').find((event) => event.playerId === playerId);
  const win = listEvents(events, 'tournament_end').find((event) => event.winnerId === playerId);
  // A step whose event is missing becomes undefined here and is dropped at the end. A seat is only
  // ever found through its table, which is what the ! relies on.
  const steps: (PlayerJourneyStep | false | undefined)[] = [
    start &&
      seat && {
        event: 'Started',
        timestamp: start.timestamp,
        tableNumber: table!.tableNumber,
        seatNumber: seat.seatNumber,
        chips: seat.chips,
      },
    ...listEvents(events, 'player_move')
      .filter((event) => event.playerId === playerId)
      .map(({ chips, fromTableNumber, reason, timestamp, toSeatNumber, toTableNumber }): PlayerJourneyStep => ({
        event: 'Moved',
        timestamp,
        fromTableNumber,
        toTableNumber,
        seatNumber: toSeatNumber,
        chips,
        reason,
      })),
    elimination && {
      event: 'Eliminated',
      timestamp: elimination.timestamp,
      tableNumber: elimination.tableNumber,
      position: elimination.position,
      eliminatedBy: elimination.eliminatedBy.map(({ username }) => username).join(', '),
    },
    win && { event: 'Won', timestamp: win.timestamp, prize: win.winnerPrize },
  ];
  return steps.filter((step) => step !== undefined && step !== false);
}

export function listEvents<Type extends StructureEvent['type']>(
  events: readonly StructureEvent[],
  type: Type,
): EventOf<Type>[] {
  // Comparing with a generic type does not narrow the elements, so the cast states what the filter
  // has ensured.
  return events.filter((event) => event.type === type) as EventOf<Type>[];
}

export function findEvent<Type extends StructureEvent['type']>(
  events: readonly StructureEvent[],
  type: Type,
): EventOf<Type> | undefined {
  return listEvents(events, type)[0];
}
