import { useCallback, useMemo, useRef, type SyntheticEvent } from 'react';
import type { CashFundingNotice } from '../cash/vocabulary/fundingNotice';
import type { LobbyState, UserState } from '../core/model/AppState';
import { useTexts } from '../i18n';
import type { LobbyRoom } from '../protocol/lobby';
import { TooltipArea } from '../ui/TooltipArea';
import { VirtualGrid } from '../ui/VirtualGrid';
import { findLobbyRoomByElement, preloadLobbyRoomArtwork } from './CashLobbyRoomVisibility';
import { DragScrollArea } from './DragScrollArea';
import { FundingNoticeLine } from './FundingNoticeLine';
import { isPlayerSeatedAt, selectLobbyRooms, type LobbyList, type OpenTable } from './lobbyRoom';
import { NoRooms } from './NoRooms';
import type { JoinLobbyRoom } from './roomColumns';
import { RoomInformation } from './RoomInformation';
import styles from './RoomList.module.css';
import { RoomListHeading } from './RoomListHeading';
import { useRoomColumns, type CreateRoomColumns } from './useRoomColumns';
import { useRoomSelection } from './useRoomSelection';

/** What the shell gives to every list of tables. */
export interface LobbyProps {
  userState: UserState;
  lobbyState: LobbyState;
  /** The table in the main view. */
  selectedRoomId: string | null;
  joinRoom: (roomId: string, seatIndex?: number, requestWindow?: Window | null) => void;
  joinedRoomsState?: readonly OpenTable[];
  sendChatMessage?: (text: string) => void;
  /** Why no seat can be bought at the moment. */
  fundingNotice?: CashFundingNotice | null;
}

interface RoomListProps extends LobbyProps {
  list: LobbyList;
  /** Of the list's texts. */
  namespace: string;
  /** Defined once, outside the component. */
  createColumns: CreateRoomColumns;
}

const noRooms: readonly OpenTable[] = [];
const mostPlayersFirst = { column: 'seats', descending: true };
const keyOf = (room: LobbyRoom): string => String(room.roomId);

/** The tables of one kind, and beside them the one that is selected. */
export function RoomList({
  list,
  namespace,
  createColumns,
  userState,
  lobbyState,
  selectedRoomId,
  joinRoom,
  joinedRoomsState = noRooms,
  fundingNotice,
}: RoomListProps) {
  const t = useTexts();
  const scroller = useRef<HTMLDivElement>(null);
  const isTournamentList = list === 'tournamentTables';

  const { rooms } = lobbyState;
  const shownRooms = useMemo(() => selectLobbyRooms(rooms, list), [rooms, list]);
  const [selectedRoom, selectRoom] = useRoomSelection(rooms, list === 'cash' ? null : selectedRoomId);

  const preloadRoomArtwork = useCallback(
    (room: LobbyRoom): void => {
      if (!isTournamentList) void preloadLobbyRoomArtwork(room, 'desktop');
    },
    [isTournamentList],
  );

  const handleJoinRoom = useCallback<JoinLobbyRoom>(
    (room, seatIndex, requestWindow) => {
      preloadRoomArtwork(room);
      joinRoom(room.roomId, seatIndex, requestWindow);
    },
    [preloadRoomArtwork, joinRoom],
  );

  const columns = useRoomColumns(createColumns, namespace, joinedRoomsState, handleJoinRoom);

  /** Pointer and focus run ahead of the click: by then the picture of the table is there. */
  const handleRoomArtworkIntent = (event: SyntheticEvent): void => {
    const room = findLobbyRoomByElement(event.target, rooms);
    if (room) preloadRoomArtwork(room);
  };

  return (
    <div className={styles.lobby} data-wide={isTournamentList || undefined}>
      <RoomListHeading list={list} />
      <div className={styles.list}>
        {!isTournamentList && <FundingNoticeLine notice={fundingNotice} isOverList />}
        <TooltipArea className={styles.grid}>
          <DragScrollArea
            scroller={scroller}
            onMouseOver={handleRoomArtworkIntent}
            onFocus={handleRoomArtworkIntent}
            onPointerDown={handleRoomArtworkIntent}
          >
            <VirtualGrid
              label={t('lobby.tables')}
              columns={columns}
              rows={shownRooms}
              rowKey={keyOf}
              selectedKey={selectedRoom && keyOf(selectedRoom)}
              onRowClick={selectRoom}
              rowClass={(room) => (isPlayerSeatedAt(room, userState.id) ? 'active' : undefined)}
              defaultSort={mostPlayersFirst}
              scrollRef={scroller}
              empty={<NoRooms lobbyState={lobbyState} list={list} />}
            />
          </DragScrollArea>
        </TooltipArea>
      </div>
      <RoomInformation
        selectedRoom={selectedRoom}
        joinRoom={isTournamentList ? (room) => handleJoinRoom(room) : handleJoinRoom}
      />
    </div>
  );
}
