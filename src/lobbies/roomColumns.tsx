import type { TextLookUp } from '../i18n';
import type { LobbyRoom } from '../protocol/lobby';
import { Button } from '../ui/Button';
import type { GridColumn } from '../ui/VirtualGrid';
import { CoinAmount } from './CoinAmount';
import { GameStamp } from './GameStamp';
import { getCryptoIcon, playersIconUrl } from './lobbyAssets';
import { getGameLabel } from './lobbyRoom';
import styles from './roomColumns.module.css';
import type { StakesText } from './roomStakes';
import { formatSeatCount, getSeatState } from './seatState';

/** `requestWindow`: where the player clicked. */
export type JoinLobbyRoom = (room: LobbyRoom, seatIndex?: number, requestWindow?: Window | null) => void;
export type RoomColumn = GridColumn<LobbyRoom>;

/** What the columns of a list need to know. */
export interface RoomListContext {
  /** Answers in the list's own namespace. */
  t: TextLookUp;
  isOpened: (room: LobbyRoom) => boolean;
  joinRoom: JoinLobbyRoom;
}

export function nameColumn({ t }: RoomListContext, nameOf = (room: LobbyRoom): string => room.name): RoomColumn {
  return {
    id: 'name',
    title: t('columns.table'),
    share: 2,
    minWidth: 110,
    sortValue: (room) => room.name,
    render: (room) => <span className={styles.name}>{nameOf(room)}</span>,
  };
}

export function gameColumn({ t }: RoomListContext): RoomColumn {
  const labelOf = (room: LobbyRoom): string => getGameLabel(room.type, t);
  return {
    id: 'type',
    title: t('columns.game'),
    minWidth: 76,
    sortValue: labelOf,
    render: (room) => <GameStamp type={room.type}>{labelOf(room)}</GameStamp>,
  };
}

export function currencyColumn(title: string): RoomColumn {
  return {
    id: 'currency',
    title,
    minWidth: 86,
    sortValue: (room) => room.currency,
    render: (room) => <Currency code={room.currency} />,
  };
}

interface MoneyColumn extends Pick<RoomColumn, 'id' | 'title' | 'minWidth'> {
  /** A number, because as texts "$10" comes before "$2". */
  sortValue: (room: LobbyRoom) => number | undefined;
  describe: (room: LobbyRoom) => StakesText;
}

export function moneyColumn({ describe, ...column }: MoneyColumn): RoomColumn {
  return { minWidth: 108, ...column, render: (room) => <CoinAmount {...describe(room)} /> };
}

export function seatsColumn({ t }: RoomListContext): RoomColumn {
  return {
    id: 'seats',
    title: t('columns.players'),
    minWidth: 92,
    sortValue: (room) => room.playerSatCount,
    render: (room) => {
      const { color, backgroundColor, tooltipKey, count } = getSeatState(room);
      return (
        <span className={styles.seats} style={{ color, backgroundColor }} data-tooltip={t(tooltipKey, { count })}>
          <img src={playersIconUrl} alt="" width={15} height={13} draggable={false} />
          {formatSeatCount(room)}
        </span>
      );
    },
  };
}

export function joinColumn({ t, isOpened, joinRoom }: RoomListContext, openKey = 'buttons.openTable'): RoomColumn {
  return {
    id: 'join',
    title: '',
    share: 1.5,
    minWidth: 128,
    render: (room, isTabStop) => (
      <Button
        size="small"
        fullWidth
        className={isOpened(room) ? styles.opened : styles.join}
        tabIndex={isTabStop ? 0 : -1}
        onClick={(event) => joinRoom(room, undefined, event.currentTarget.ownerDocument.defaultView)}
      >
        {/* It still joins when the table is open: that brings it to the front. */}
        {t(isOpened(room) ? 'buttons.tableOpened' : openKey)}
      </Button>
    ),
  };
}

export function Currency({ code }: { code: string }) {
  const icon = getCryptoIcon(code);
  return (
    <span className={styles.currency}>
      {icon && <img src={icon} alt="" width={20} height={20} draggable={false} />}
      {code}
    </span>
  );
}
