/**
 * Turns at several tables come one after the other: when the player has acted, the table whose time ends first comes to
 * the front, in the main window or with its own. Nothing comes between while he decides, and no table is forced on him
 * twice in a turn: once he has gone away from one, the window in which he is only names it. The exception is one that he
 * has left to press something at another table: it comes back when he has acted. What begins while he is in another
 * program he hasn't seen, even at the table that he had before him last.
 *
 * Chromium raises a window only for one in which the player has pressed something within the last five seconds, Firefox
 * only for a click in the main window. So whatever waits for him out of his sight, the window in front names the most
 * urgent of it, and a click leads there, if need be to a new window. It names none while he decides where the time
 * ends first: at several tables some other one always waits, and comes when he has acted. A table under a dialog is out
 * of his sight, too, though no other one comes in its place: a press on its name closes the dialog.
 */
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

export interface Waiting {
  /** The tables at which the player has to act. */
  rooms: readonly IJoinedRoomState[];
  /** The table before him, whether it waits or not. */
  front: IJoinedRoomState | undefined;
  /** He is in none of the page's windows, and so sees no turn begin, and hasn't gone anywhere else among them. */
  isAway: boolean;
  /** One is on its way to the front. */
  isComing: boolean;
  canCome(room: IJoinedRoomState): boolean;
}

/** Leads the player from table to table where several wait for him: first to the one whose time ends first. */
export class TurnQueue {
  /** The turn before him, which he has seen. */
  private here: string | null = null;
  /** He has been called to these, or has left them. True: he is called once more when he has acted at another one. */
  private readonly called = new Map<string, boolean>();

  /** The table that has to come to the front now. None does while he decides, or while another one is on its way. */
  callNext({ rooms, front, isAway, isComing, canCome }: Waiting): IJoinedRoomState | undefined {
    const turns = new Set(rooms.map(getTurn));
    for (const turn of this.called.keys()) if (!turns.has(turn)) this.called.delete(turn);
    if (front && rooms.includes(front)) {
      this.called.delete(getTurn(front));
      if (!isAway) this.stayAt(getTurn(front));
      return undefined;
    }
    if (this.here && turns.has(this.here)) {
      if (isAway) return undefined;
      this.called.set(this.here, front !== undefined);
    }
    this.here = null;
    if (isComing) return undefined;
    const next = findMostUrgent(rooms.filter((room) => canCome(room) && !this.called.has(getTurn(room))));
    if (next) this.called.set(getTurn(next), true);
    return next;
  }

  /** A new window has opened over the table in front: the player hasn't left it. */
  forgetPlace(): void {
    this.here = null;
  }

  private stayAt(turn: string): void {
    this.here = turn;
    for (const [called, isCalledAgain] of this.called) if (isCalledAgain) this.called.delete(called);
  }
}

/** The one whose time ends first. */
export function findMostUrgent(rooms: readonly IJoinedRoomState[]): IJoinedRoomState | undefined {
  return rooms.toSorted((one, other) => getEnd(one) - getEnd(other))[0];
}

function getTurn({ roomId, currentTurnStartTime }: IJoinedRoomState): string {
  return `${roomId} ${currentTurnStartTime}`;
}

/** By the server's clock. */
function getEnd({ currentTurnStartTime, turnTime }: IJoinedRoomState): number {
  const startTime = Date.parse(currentTurnStartTime ?? '');
  return Number.isNaN(startTime) ? Number.MAX_VALUE : startTime + turnTime * 1000;
}
