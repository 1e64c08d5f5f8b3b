import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { isUserSeated } from '../../src/core/rooms/presence';
import type { PracticeRoom } from '../room/PracticeRoom';
import type { Tournament } from '../tournaments/Tournament';
import { getOwnId } from './checkPage';
import type { ShakyPage } from './ShakyPage';

/** The offer, or the answer to it, is under way. */
const LONGEST_WAIT_MS = 3_000;

/** Sees whether everybody who can buy back into a tournament is told so, and where. */
export class OfferWatch {
  /** Since when each player has been waiting, by tournament. */
  private readonly waiting = new Map<string, number>();

  /** The empty text when all is well. */
  findMissedOffer(room: PracticeRoom, { client, presentMs }: ShakyPage): string {
    const now = room.clock.now();
    const { joinedRooms, user } = client.model.getState();
    const missed = room.tournaments.all.find((tournament) => {
      const waiter = `${tournament.terms.gameId} ${user.id}`;
      const tables = joinedRooms.filter((table) => isAt(room, table, tournament));
      const isWaiting = canBuyBackIn(room, tournament, user.id) && !isOffered('rebuyOffer', tables, user.id);
      if (isWaiting) this.waiting.set(waiter, this.waiting.get(waiter) ?? now);
      else this.waiting.delete(waiter);
      return isWaiting && Math.min(now - this.waiting.get(waiter)!, presentMs) > LONGEST_WAIT_MS;
    });
    if (!missed) return '';
    const offering = joinedRooms.filter(({ sitOptions }) => sitOptions?.rebuyOffer).map(({ roomId }) => roomId);
    const { place } = missed.findEntrant(user.id)!;
    return `${user.username} can buy back in at ${place?.roomId}, and is told so at [${offering}]`;
  }
}

/** The tournament waits for his answer: else it would have let him go. Who can't pay is told that only once. */
function canBuyBackIn({ book }: PracticeRoom, tournament: Tournament, userId: string): boolean {
  const { phase, terms } = tournament;
  const entrant = tournament.findEntrant(userId);
  if (phase !== 'running' || entrant?.elimination !== null || entrant.chips > 0) return false;
  return book.get(userId).wallet >= (terms.rebuy?.price ?? 0);
}

/** Where he sits, if he sees that table; who sees none of the tournament can't be told. */
export function isOffered(
  kind: 'rebuyOffer' | 'addonOffer',
  tables: readonly IJoinedRoomState[],
  userId: string,
): boolean {
  const own = tables.filter((table) => isUserSeated(table, userId));
  const places = own.length > 0 ? own : tables;
  return places.length === 0 || places.some(({ sitOptions }) => sitOptions?.[kind]);
}

function isAt(room: PracticeRoom, table: IJoinedRoomState, { terms }: Tournament): boolean {
  return room.findTable(getOwnId(room, table))?.table.settings.tournament?.gameId === terms.gameId;
}
