import type { ControllerContext } from '../controller/ControllerContext';
import type { ProtocolMemory, RecoveryMark } from './ProtocolMemory';

const REQUESTS_AT_ONCE = 3;
const FIRST_WAIT_MS = 1000;
const LONGEST_WAIT_MS = 30_000;

interface UnansweredRequests {
  count: number;
  /** The next request, which waits for its time. */
  timer: unknown;
}

/**
 * Asks the server for fresh snapshots: at once, until several in a row have led to nothing. A server that keeps
 * answering with what can't be used would otherwise be asked as fast as the link allows.
 */
export class SnapshotRequests {
  private readonly unanswered = new Map<string, UnansweredRequests>();

  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
  ) {
    const { link, table } = context.lifetimes;
    link.atEnd(() => {
      for (const roomId of this.unanswered.keys()) this.forget(roomId);
    });
    table.atEnd((roomId) => this.forget(roomId));
  }

  ask(roomId: string): void {
    if (!this.isWanted(roomId)) return;
    const { count, timer } = this.unanswered.get(roomId) ?? { count: 0, timer: null };
    if (timer !== null) return;
    if (count < REQUESTS_AT_ONCE) {
      this.sendNow(roomId, count + 1);
      return;
    }
    const waitMs = Math.min(FIRST_WAIT_MS * 2 ** (count - REQUESTS_AT_ONCE), LONGEST_WAIT_MS);
    this.unanswered.set(roomId, {
      count,
      timer: this.context.timers.setTimeout(() => this.sendNow(roomId, count + 1), waitMs),
    });
  }

  /**
   * A snapshot has been accepted: the table is in step again. `answered` is the mark that stood before it was read;
   * a newer one belongs to a request that the snapshot itself has caused.
   */
  settle(roomId: string, answered: RecoveryMark | null): void {
    const table = this.memory.of(roomId);
    if (table.recovery === answered) table.recovery = null;
    this.forget(roomId);
  }

  forget(roomId: string): void {
    const request = this.unanswered.get(roomId);
    if (request && request.timer !== null) this.context.timers.clearTimeout(request.timer);
    this.unanswered.delete(roomId);
  }

  /** Not at a table that is over for the player: a server may take whoever asks about it for present. */
  private isWanted(roomId: string): boolean {
    const { isLeaving, phase } = this.memory.of(roomId);
    if (phase === 'refused' || (phase === 'awaited' && isLeaving)) return false;
    return phase !== 'gone' || this.context.money.isQuickJoinRoom(roomId);
  }

  private sendNow(roomId: string, count: number): void {
    const table = this.memory.of(roomId);
    const { cache } = table;
    table.recovery = {
      gameId: cache?.gameId ?? null,
      handId: cache?.handId ?? null,
      gameplaySequenceAtRequest: cache?.lastGameplayEventSequence ?? -1,
    };
    this.unanswered.set(roomId, { count, timer: null });
    this.context.connection.requestRoomState(roomId);
  }
}
