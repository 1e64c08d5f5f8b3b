import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { toRecord } from '../../protocol/values';
import { isUserSeated } from './presence';

export interface TournamentPresence {
  isTournamentTable: boolean;
  isTableClosed: boolean;
  isUserSeated: boolean;
  isTournamentEliminated: boolean;
}

/** A player who still plays in a tournament stays at its table. */
export function canLeaveTournamentRoom(presence: TournamentPresence): boolean {
  return (
    !presence.isTournamentTable || presence.isTableClosed || !presence.isUserSeated || presence.isTournamentEliminated
  );
}

/** Whether a table may go at once, without waiting for the server to confirm that the player left. */
export function canLeaveRoomImmediately(
  room: IJoinedRoomState | null | undefined,
  userId: string | null | undefined,
): boolean {
  if (!room) return false;
  return room.isTableClosed === true || !isUserSeated(room, userId);
}

/** "stand": only the seat was left; "deferred": the table goes after the current hand. */
export type RoomLeave = 'stand' | 'deferred' | 'final';

export function classifyRoomLeave(confirmation: unknown): RoomLeave {
  const { action, deferred } = toRecord(confirmation);
  if (action === 'stand') return 'stand';
  return deferred === true ? 'deferred' : 'final';
}
