/**
 * Turns at several tables come one after the other: when the player has acted, the table whose time ends first comes to
 * the front, in the main window or with its own. Nothing comes between while he decides, and a table that he has left
 * for the lobby isn't forced on him again in that turn. One that he has left only to press something at another table
 * comes back once he has acted. Until then the window in front says that it waits, wherever he has gone. What begins
 * while he is in another program he hasn't seen, even at the table that he had before him last.
 *
 * Chromium raises a window only for one in which the player has pressed something within the last five seconds, Firefox
 * only for a click in the main window. Where none comes, the window in front says at which table it is his turn, and a
 * click leads there, if need be to a new window.
 */
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { REST_MS } from '../../ui/presses';

export interface Waiting {
  /** The tables at which the player has to act. */
  rooms: readonly IJoinedRoomState[];
  /** The table before him, whether it waits or not. */
  front: IJoinedRoomState | undefined;
  /** He is in none of the page's windows, and so sees no turn begin, and hasn't gone anywhere else among them. */
  isAway: boolean;
  canCome(room: IJoinedRoomState): boolean;
}

/** Leads the player from table to table where several wait for him: first to the one whose time ends first. */
export class TurnQueue {
  /** Where he decides, or is being led, and since when he can have seen it. */
  private current: { turn: string; seenAt: number | null } | null = null;
  private lastFrontId: string | undefined;
  /** He has gone away from these knowingly, and isn't brought back to them. */
  private readonly leftTurns = new Set<string>();
  /** He has only gone to press something at another table, and is brought back once he has acted somewhere. */
  private readonly postponedTurns = new Set<string>();

  constructor(private readonly now: () => number) {}

  /** The table that has to come to the front now. None does while he decides, or while another one is on its way. */
  callNext(waiting: Waiting): IJoinedRoomState | undefined {
    const { rooms, front, isAway } = waiting;
    const turns = new Set(rooms.map(getTurn));
    for (const left of [this.leftTurns, this.postponedTurns]) {
      for (const turn of left) if (!turns.has(turn)) left.delete(turn);
    }
    const isDeciding = front !== undefined && rooms.includes(front);
    if (isDeciding) this.stayAt(front, isAway);
    this.lastFrontId = front?.roomId;
    if (isDeciding) return undefined;

    if (this.current && turns.has(this.current.turn)) {
      const { seenAt, turn } = this.current;
      if (seenAt === null || isAway) return undefined;
      if (this.now() >= seenAt) (front ? this.postponedTurns : this.leftTurns).add(turn);
    }
    const calling = rooms.filter((room) => !this.hasLeft(room));
    const next = this.findNext({ ...waiting, rooms: calling });
    this.current = next ? { turn: getTurn(next), seenAt: null } : null;
    return next;
  }

  /** A table that he has to come back to by himself, as long as no other one calls him. */
  findLeft({ rooms }: Waiting): IJoinedRoomState | undefined {
    return this.current ? undefined : rooms.find((room) => this.hasLeft(room));
  }

  /** The table that needs the player next, whatever he does now. */
  findNext({ rooms, front, canCome }: Waiting): IJoinedRoomState | undefined {
    const others = rooms.filter((room) => room !== front && canCome(room));
    return others.toSorted((one, other) => getEnd(one) - getEnd(other))[0];
  }

  /** A new window has opened over the table in front: the player hasn't left it. */
  forgetPlace(): void {
    if (this.current?.seenAt != null) this.current = null;
  }

  private hasLeft(room: IJoinedRoomState): boolean {
    const turn = getTurn(room);
    return this.leftTurns.has(turn) || this.postponedTurns.has(turn);
  }

  private stayAt(front: IJoinedRoomState, isAway: boolean): void {
    const turn = getTurn(front);
    this.leftTurns.delete(turn);
    this.postponedTurns.clear();
    const isKnown = this.current?.turn === turn;
    const seenAt = isKnown ? this.current?.seenAt : null;
    if (isAway) {
      if (seenAt == null || this.now() < seenAt) this.current = null;
      return;
    }
    if (seenAt != null) return;
    // Who was about to press something when the table came, or the turn, hasn't seen it yet.
    const cameByItself = isKnown || this.lastFrontId === front.roomId;
    this.current = { turn, seenAt: this.now() + (cameByItself ? REST_MS : 0) };
  }
}

function getTurn({ roomId, currentTurnStartTime }: IJoinedRoomState): string {
  return `${roomId} ${currentTurnStartTime}`;
}

/** By the server's clock. */
function getEnd({ currentTurnStartTime, turnTime }: IJoinedRoomState): number {
  const startTime = Date.parse(currentTurnStartTime ?? '');
  return Number.isNaN(startTime) ? Number.MAX_VALUE : startTime + turnTime * 1000;
}
