import { randomBelow, type Random } from '../poker/random';
import type { Table } from '../tables/Table';

/** How many tables so many players need. */
export function countTables(players: number, seatsPerTable: number): number {
  return Math.ceil(players / seatsPerTable);
}

export function shuffle<T>(items: readonly T[], random: Random): T[] {
  const shuffled = [...items];
  for (let last = shuffled.length - 1; last > 0; last -= 1) {
    const other = randomBelow(last + 1, random);
    [shuffled[last], shuffled[other]] = [shuffled[other]!, shuffled[last]!];
  }
  return shuffled;
}

export function findFreeSeats(table: Table): number[] {
  const seats = Array.from({ length: table.settings.seats }, (_, seat) => seat);
  return seats.filter((seat) => table.isSeatFree(seat));
}

/** Of those with a free seat the one with the fewest players. */
export function findEmptiest(tables: readonly Table[]): Table | undefined {
  const open = tables.filter((table) => findFreeSeats(table).length > 0);
  return open.sort((one, other) => one.players.length - other.players.length)[0];
}

/** Whether its players fit at the other tables, and no smaller table should go first. */
export function canBreak(table: Table, others: readonly Table[]): boolean {
  const free = others.reduce((sum, other) => sum + findFreeSeats(other).length, 0);
  const isSmallest = others.every((other) => other.players.length >= table.players.length);
  return others.length > 0 && isSmallest && free >= table.players.length;
}
