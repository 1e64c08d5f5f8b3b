/*
 * Lists up to five cash tables in a grid that is just as high as its rows. The tables are picked
 * from the lobby's rooms, the shared hold'em columns are adapted to count listed players, and
 * opening a row joins its room. Handlers on the section watch all rows at once and fetch a table's
 * artwork ahead of the click. The section vanishes when there is nothing to show and nothing to
 * wait for.
 */
import Spade from 'lucide-react/icons/spade';
import { useCallback, useMemo, type SyntheticEvent } from 'react';
import { useTexts } from '../../../i18n';
import { findLobbyRoomByElement, preloadLobbyRoomArtwork } from '../../../lobbies/CashLobbyRoomVisibility';
import { isPlayerSeatedAt } from '../../../lobbies/lobbyRoom';
import { createHoldemColumns } from '../../../lobbies/holdemColumns';
import type { JoinLobbyRoom, RoomColumn, RoomListContext } from '../../../lobbies/roomColumns';
import { useRoomColumns } from '../../../lobbies/useRoomColumns';
import type { LobbyRoom } from '../../../protocol/lobby';
import { Skeleton } from '../../../ui/Skeleton';
import { TooltipArea } from '../../../ui/TooltipArea';
import { VirtualGrid } from '../../../ui/VirtualGrid';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { useOpenTables } from '../../useJoinedRooms';
import { selectTopTables } from '../selectTopTables';
import styles from './HoldemTables.module.css';
import { SectionHeading } from './SectionHeading';
import { useWaitForTables } from './useWaitForTables';

/**
 * This is both the limit of the selection and the number of placeholder rows, so the section keeps
 * its height when a full list arrives.
 */
const MOST_TABLES = 5;
/**
 * The grid is given these three sizes, and the box around it is computed from the same ones. Five
 * rows take 30 + 5 * (49 + 2) = 285 pixels, two rows 132.
 */
const HEADER_PX = 30;
const ROW_PX = 49;
const ROW_GAP_PX = 2;

/**
 * "seats" must be the id of the column that createColumns changes below, or the rows would be
 * sorted by another count.
 */
const mostPlayersFirst = { column: 'seats', descending: true };
const keyOf = (room: LobbyRoom): string => String(room.roomId);

/** The liveliest hold'em tables with a free seat. */
export function HoldemTables() {
  const t = useTexts('DesktopHomeLobby');
  const { joinRoom } = useInteractionHandler();
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  const userId = useAppState(({ user }) => user.id);
  const isWaiting = useWaitForTables();
  // The selection is made again only when the rooms change, not when the player or the waiting
  // state does.
  const tables = useMemo(() => selectTopTables(rooms, 'cash', MOST_TABLES), [rooms]);

  const openTable = useCallback<JoinLobbyRoom>(
    (room, _, requestWindow) => {
      void preloadLobbyRoomArtwork(room, 'desktop');
      joinRoom(room.roomId, undefined, requestWindow);
    },
    [joinRoom],
  );
  // createColumns stands outside the component, so the hook gets the same function on every
  // render.
  const columns = useRoomColumns(createColumns, 'DesktopHomeLobby', useOpenTables(), openTable);

  /** Pointer and focus run ahead of the click: by then the picture of the table is there. */
  const handleRoomArtworkIntent = (event: SyntheticEvent): void => {
    // The events bubble up from whatever lies in a row, so the row's room has to be found from the
    // target. A target that belongs to none of these tables, such as the heading, is ignored.
    const room = findLobbyRoomByElement(event.target, tables);
    if (room) void preloadLobbyRoomArtwork(room, 'desktop');
  };

  // This return has to stay below all the hooks, since React needs the same hooks in the same
  // order on every render.
  if (tables.length === 0 && !isWaiting) return null;
  const title = t('DesktopHomeLobby:sections.holdemTables');
  // With no tables yet, 0 falls through to five, which leaves room for the placeholders.
  const rowCount = tables.length || MOST_TABLES;
  return (
    <section
      onMouseOver={handleRoomArtworkIntent}
      onFocus={handleRoomArtworkIntent}
      onPointerDown={handleRoomArtworkIntent}
    >
      <SectionHeading icon={<Spade aria-hidden />}>{title}</SectionHeading>
      <TooltipArea className={styles.grid}>
        <div style={{ height: HEADER_PX + rowCount * (ROW_PX + ROW_GAP_PX) }}>
          <VirtualGrid
            label={title}
            columns={columns}
            rows={tables}
            rowKey={keyOf}
            rowClass={(room) => (isPlayerSeatedAt(room, userId) ? 'active' : undefined)}
            defaultSort={mostPlayersFirst}
            rowHeight={ROW_PX}
            rowGap={ROW_GAP_PX}
            headerHeight={HEADER_PX}
            empty={<PlaceholderRows />}
          />
        </div>
      </TooltipArea>
    </section>
  );
}

/**
 * The grid shows these when it has no rows, which here means while the tables are awaited.
 */
function PlaceholderRows() {
  return (
    <div className={styles.placeholders}>
      {Array.from({ length: MOST_TABLES }, (_, index) => (
        <Skeleton key={index} height={ROW_PX} />
      ))}
    </div>
  );
}

/** The list counts who sits at a table; the whole lobby goes by the server's count. */
function createColumns(context: RoomListContext): RoomColumn[] {
  // The list is capped at the seats there are: seven players listed at a table for six count as 6.
  const countPlayers = ({ maxPlayers, players }: LobbyRoom): number => Math.min(players.length, maxPlayers);
  // The changed column is a copy, so the one that createHoldemColumns made stays as it was.
  return createHoldemColumns(context).map((column) =>
    column.id === 'seats' ? { ...column, sortValue: countPlayers } : column,
  );
}
