import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

export interface Waiting {
  /** The tables at which it is the player's turn. */
  rooms: readonly IJoinedRoomState[];
  /** The table before him, whether it waits or not. */
  front: IJoinedRoomState | undefined;
  canCome(room: IJoinedRoomState): boolean;
}

/** Leads the player from table to table where several wait for him: first to the one whose time ends first. */
export class TurnQueue {
  /** Where he decides, or is being led. */
  private current: { turn: string; isInFront: boolean } | null = null;
  /** He has gone away from these knowingly, and isn't brought back to them. */
  private readonly leftTurns = new Set<string>();

  /** The table that has to come to the front now. None does while he decides, or while another one is on its way. */
  callNext(waiting: Waiting): IJoinedRoomState | undefined {
    const { rooms, front } = waiting;
    const turns = new Set(rooms.map(getTurn));
    for (const turn of this.leftTurns) if (!turns.has(turn)) this.leftTurns.delete(turn);
    if (front && rooms.includes(front)) {
      this.current = { turn: getTurn(front), isInFront: true };
      this.leftTurns.delete(this.current.turn);
      return undefined;
    }
    if (this.current && turns.has(this.current.turn)) {
      if (!this.current.isInFront) return undefined;
      this.leftTurns.add(this.current.turn);
    }
    const next = this.findNext(waiting);
    this.current = next ? { turn: getTurn(next), isInFront: false } : null;
    return next;
  }

  /** The table that needs the player next, whatever he does now. */
  findNext({ rooms, front, canCome }: Waiting): IJoinedRoomState | undefined {
    const others = rooms.filter((room) => room !== front && !this.leftTurns.has(getTurn(room)) && canCome(room));
    return others.toSorted((one, other) => getEnd(one) - getEnd(other))[0];
  }

  /** Something has come over the table in front by itself: the player hasn't left it. */
  forgetPlace(): void {
    this.current = null;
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
