import type { PracticeRoom } from '../room/PracticeRoom';
import type { SeatedPlayer } from '../tables/SeatedPlayer';
import type { Table } from '../tables/Table';

/** The blinds are higher than all chips together long before. */
const LONGEST_TOURNAMENT_MS = 600_000;
/** Who comes in the middle of a hand waits for the next one. */
const MOST_HANDS_WITHOUT_HIM = 2;

/** Sees whether tournaments go on to their end, with everybody who has chips. */
export class TournamentWatch {
  /** The hand that each player saw first without being dealt in. Who is moved to another table begins there anew. */
  private readonly waiting = new WeakMap<SeatedPlayer, number>();

  /** The empty text when all is well. */
  findStandstill({ clock, tournaments }: PracticeRoom): string {
    const endless = tournaments.all.find(
      ({ phase, startedAt }) => phase === 'running' && clock.now() - startedAt! > LONGEST_TOURNAMENT_MS,
    );
    if (endless) return `${endless.terms.gameId} doesn't end`;
    for (const { table } of tournaments.rooms.values()) {
      const forgotten = this.findForgottenPlayer(table);
      if (forgotten) return `${forgotten} has chips at ${table.settings.roomId}, and gets no cards`;
    }
    return '';
  }

  private findForgottenPlayer({ hand, handsPlayed, players }: Table): string | undefined {
    if (!hand) return undefined;
    const forgotten = players.find((player) => {
      const isWaiting = player.stack > 0 && !hand.isIn(player);
      if (isWaiting) this.waiting.set(player, this.waiting.get(player) ?? handsPlayed);
      else this.waiting.delete(player);
      return isWaiting && handsPlayed - this.waiting.get(player)! >= MOST_HANDS_WITHOUT_HIM;
    });
    return forgotten?.username;
  }
}
