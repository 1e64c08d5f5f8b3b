import { useMemo } from 'react';
import { useTexts } from '../i18n';
import type { LobbyRoom } from '../protocol/lobby';
import { useSteadyList } from '../ui/presses';
import { FundingNoticeLine } from './FundingNoticeLine';
import { selectLobbyRooms, type LobbyList } from './lobbyRoom';
import styles from './MobileRoomList.module.css';
import { MobileTableRow } from './MobileTableRow';
import { NoRooms } from './NoRooms';
import type { LobbyProps } from './RoomList';
import { RoomListHeading } from './RoomListHeading';

const noRooms = [] as const;
const keyOf = ({ roomId }: LobbyRoom): string => roomId;

/** The tables of one kind, one below the other. */
export function MobileRoomList({
  list,
  userState,
  lobbyState,
  joinedRoomsState = noRooms,
  joinRoom,
  fundingNotice,
}: LobbyProps & { list: LobbyList }) {
  const t = useTexts();
  const newest = useMemo(() => selectLobbyRooms(lobbyState.rooms, list, 'mobile'), [lobbyState.rooms, list]);
  const { rows: rooms, listRef } = useSteadyList(newest, keyOf);
  return (
    <div className={styles.list}>
      <RoomListHeading list={list} />
      <FundingNoticeLine notice={fundingNotice} />
      {rooms.length === 0 && <NoRooms lobbyState={lobbyState} list={list} />}
      <ul ref={listRef} aria-label={t('lobby.tables')}>
        {rooms.map((room) => (
          <li key={room.roomId}>
            <MobileTableRow
              table={room}
              userId={userState.id}
              joinedRooms={joinedRoomsState}
              joinRoom={joinRoom}
              artworkViewport="mobile"
            />
          </li>
        ))}
      </ul>
    </div>
  );
}
