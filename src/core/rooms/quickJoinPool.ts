import type { LobbyRoom } from '../../protocol/lobby';

/** What tells a pool's table from others; lobby rooms, snapshots and records all carry it. */
export interface PoolMarks {
  seatingMode?: unknown;
  quickJoinGroupId?: unknown;
  currencyType?: unknown;
  tournamentId?: unknown;
  isTournamentTable?: unknown;
}

/** A table of a quick-join pool: a lobby's room, or a joined table. */
export type PoolTable = Partial<
  Pick<
    LobbyRoom,
    | 'type'
    | 'seatingMode'
    | 'quickJoinGroupId'
    | 'quickJoinEnabled'
    | 'currency'
    | 'currencyType'
    | 'currencyPrecision'
    | 'minBuyIn'
    | 'maxBuyIn'
    | 'tournamentId'
    | 'isTournamentTable'
  >
>;

/** What a table has of its pool, as the lobby publishes it. */
export const poolFields = [
  'seatingMode',
  'quickJoinGroupId',
  'quickJoinEnabled',
  'canAcceptQuickJoinSeat',
  'tableNumber',
  'minBuyIn',
  'maxBuyIn',
  'currency',
  'currencyType',
  'currencyPrecision',
] as const satisfies (keyof LobbyRoom)[];

/** Whether players choose their seats. Those of a pool's table are given out by the server alone. */
export function isManualSeatingRoom({ seatingMode }: Pick<PoolMarks, 'seatingMode'>): boolean {
  return seatingMode !== 'pool';
}

/** Whether players get to this table by a quick join, with money: a tournament's may be seated in the same way. */
export function isQuickJoinPoolRoom(room: PoolMarks | null | undefined): boolean {
  if (!room || isManualSeatingRoom(room)) return false;
  if (typeof room.quickJoinGroupId !== 'string' || room.quickJoinGroupId.trim() === '') return false;
  return room.currencyType !== 'tournament_chips' && !room.tournamentId && !room.isTournamentTable;
}
