import type { PracticeRoom } from '../room/PracticeRoom';
import { getOwnId } from './checkPage';
import { findShownTurn, LONGEST_THOUGHT_MS } from './HandPlayer';
import type { ShakyPage } from './ShakyPage';

/** A turn and its answer are under way, perhaps twice, or nobody acted for a while (`hearOut`). */
const LONGEST_WAIT_MS = LONGEST_THOUGHT_MS + 6_000;

/** Sees whether every player is offered his turns. */
export class TurnWatch {
  /** Since when each turn has been waiting for a player who sees its table. */
  private readonly waiting = new Map<string, number>();

  /**
   * The table that waits for a player in vain; the empty text when there is none. Who is there answers soon, so either
   * he was not offered his turn, or his answer was never sent.
   */
  findMissedTurn(room: PracticeRoom, { client, presentMs }: ShakyPage): string {
    const now = room.clock.now();
    const { joinedRooms, user } = client.model.getState();
    const table = room.listAllTables().find(({ feed, hand }) => {
      const turn = hand?.turns.turn;
      if (turn?.player.userId !== user.id || turn.isSettled) return false;
      const since = feed.getViewer(user.id) ? Math.min(now, this.waiting.get(turn.turnId) ?? now) : Infinity;
      this.waiting.set(turn.turnId, since);
      return Math.min(now - since, presentMs) > LONGEST_WAIT_MS;
    });
    if (!table) return '';
    const { roomId } = table.settings;
    const shown = joinedRooms.find((other) => getOwnId(room, other) === roomId);
    return `${roomId} waits for ${user.username}, who ${shown && findShownTurn(shown, user.id) ? 'answers in vain' : 'is offered nothing'}`;
  }
}
