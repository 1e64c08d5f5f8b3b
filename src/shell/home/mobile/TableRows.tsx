/*
 * Draws short lists of cash tables from the rooms of the lobby. OwnTables and TopTables differ
 * only in how they choose the rooms; TableRows draws them and passes on what a row needs for
 * joining. A list without rows leaves no heading behind.
 */
import { useMemo } from 'react';
import { MobileTableRow } from '../../../lobbies/MobileTableRow';
import type { LobbyRoom } from '../../../protocol/lobby';
import { useSteadyList } from '../../../ui/presses';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { useOpenTables } from '../../useJoinedRooms';
import { selectTopTables, type TopList } from '../selectTopTables';
import { HomeSection } from './HomeSection';
import styles from './TableRows.module.css';

const MOST_TABLES = 4;
const keyOf = ({ roomId }: LobbyRoom): string => roomId;

/** The tables that the player has opened. */
export function OwnTables({ title }: { title: string }) {
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  const openTables = useOpenTables();
  // The lobby's list is filtered, not the open tables, so the rows keep the lobby's order. An open
  // table that the lobby doesn't list is left out.
  return (
    <TableRows title={title} rooms={rooms.filter(({ roomId }) => openTables.some((open) => open.roomId === roomId))} />
  );
}

export function TopTables({ title, list }: { title: string; list: TopList }) {
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  // The choice is made again only when the rooms or the kind of list change, not at each render.
  return <TableRows title={title} rooms={useMemo(() => selectTopTables(rooms, list, MOST_TABLES), [rooms, list])} />;
}

function TableRows({ title, rooms }: { title: string; rooms: readonly LobbyRoom[] }) {
  const { rows, listRef } = useSteadyList(rooms, keyOf);
  const { joinRoom } = useInteractionHandler();
  const userId = useAppState(({ user }) => user.id);
  const joinedRooms = useOpenTables();
  // This must come after all the hooks above, since React needs them called in the same order
  // whether or not there are rows.
  if (rows.length === 0) return null;
  return (
    <HomeSection title={title}>
      <ul ref={listRef} className={styles.rows}>
        {rows.map((room) => (
          <li key={room.roomId}>
            <MobileTableRow
              table={room}
              userId={userId}
              joinedRooms={joinedRooms}
              joinRoom={joinRoom}
              artworkViewport="mobile"
            />
          </li>
        ))}
      </ul>
    </HomeSection>
  );
}
