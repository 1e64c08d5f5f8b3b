/*
 * Pins the rules for leaving a table: when it may go at once, when a tournament holds the player,
 * and what the server's confirmation means. Seat lookup is tested on the same rooms, because
 * leaving at once depends on whether the player sits.
 */
import { describe, expect, it } from 'vitest';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { canLeaveRoomImmediately, canLeaveTournamentRoom, classifyRoomLeave } from './leaveRules';
import { seatIndexOfUser } from './presence';

describe('seats and leaving', () => {
  // The seat can be named twice, on the room and in the player's entry, so the cases can set the
  // two against each other.
  const room = (playerSeatIndex: number | null, seat: object, isTableClosed = false): IJoinedRoomState =>
    ({ playerSeatIndex, isTableClosed, players: [{ userId: 'u1', ...seat }] }) as IJoinedRoomState;

  // Seat 2 of the room wins over 4 of the entry, and seat 0 counts as a seat. A pending seat
  // counts as none, though both places name it.
  it.each([
    ['the server names the seat', room(2, { seatIndex: 4 }), 2, false],
    ['only the entry names it', room(null, { seatIndex: 0 }), 0, false],
    ['the seat is only reserved', room(2, { seatIndex: 2, seatPending: true }), null, true],
    ['there is no valid seat', room(-1, { seatIndex: Number.NaN }), null, true],
    ['the table is closed', room(2, { seatIndex: 2 }, true), 2, true],
  ])('%s', (_case, table, seatIndex, leavesAtOnce) => {
    expect(seatIndexOfUser(table, 'u1')).toBe(seatIndex);
    expect(canLeaveRoomImmediately(table, 'u1')).toBe(leavesAtOnce);
  });

  it('never drops a table that has no record', () => {
    expect(canLeaveRoomImmediately(undefined, 'u1')).toBe(false);
  });

  it('holds a player at a tournament table only while he plays there', () => {
    // Here all conditions for staying hold; each line after the first changes just one, and that
    // is enough to let him go.
    const playing = {
      isTournamentTable: true,
      isTableClosed: false,
      isUserSeated: true,
      isTournamentEliminated: false,
    };
    expect(canLeaveTournamentRoom(playing)).toBe(false);
    expect(canLeaveTournamentRoom({ ...playing, isTournamentEliminated: true })).toBe(true);
    expect(canLeaveTournamentRoom({ ...playing, isTableClosed: true })).toBe(true);
    expect(canLeaveTournamentRoom({ ...playing, isUserSeated: false })).toBe(true);
    expect(canLeaveTournamentRoom({ ...playing, isTournamentTable: false })).toBe(true);
  });

  it('reads the server’s confirmation', () => {
    // Standing up is recognised before deferred is looked at.
    expect(classifyRoomLeave({ action: 'stand', deferred: true })).toBe('stand');
    expect(classifyRoomLeave({ action: 'leaveRoom', deferred: true })).toBe('deferred');
    expect(classifyRoomLeave({})).toBe('final');
  });
});
