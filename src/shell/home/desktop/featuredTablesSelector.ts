import type { AppState } from '../../../core/model/AppState';
import type { LobbyRoom } from '../../../protocol/lobby';
import { selectTopTables } from '../selectTopTables';

const MOST_CANDIDATES = 6;
export const MOST_FEATURED_TABLES = 3;

/**
 * The liveliest tables of all-in or fold. Players come and go there by the second, so a table keeps its place for as
 * long as it is one of the best: nobody shall click on one and open another.
 */
export function createFeaturedTablesSelector(): (state: Pick<AppState, 'lobby'>) => readonly LobbyRoom[] {
  let knownRooms: readonly LobbyRoom[] | null = null;
  let shown: readonly LobbyRoom[] = [];
  return ({ lobby: { rooms } }) => {
    if (rooms === knownRooms) return shown;
    knownRooms = rooms;
    const candidates = selectTopTables(rooms, 'aof', MOST_CANDIDATES);
    const staying = shown.map(({ roomId }) => candidates.find((room) => room.roomId === roomId));
    const others = candidates.filter((room) => !staying.includes(room));
    shown = Array.from({ length: MOST_FEATURED_TABLES }, (_, place) => staying[place] ?? others.shift()).filter(
      (room) => room !== undefined,
    );
    return shown;
  };
}
