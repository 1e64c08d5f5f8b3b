import { Tooltip } from '../ui/Tooltip';
import { formatDollars } from './lobbyAmounts';
import {
  gameColumn,
  joinColumn,
  moneyColumn,
  nameColumn,
  seatsColumn,
  type RoomColumn,
  type RoomListContext,
} from './roomColumns';
import { RoomList, type DesktopLobbyProps } from './RoomList';
import { describeBlinds, describeBuyInRange } from './roomStakes';

/** Hold'em for money. */
export default function DesktopCashLobby(props: DesktopLobbyProps) {
  return <RoomList {...props} list="cash" namespace="DesktopCashLobby" createColumns={createColumns} />;
}

function createColumns(context: RoomListContext): RoomColumn[] {
  const { t } = context;
  const buyIn: RoomColumn = {
    id: 'maxBuyIn',
    title: t('columns.buyIn'),
    minWidth: 124,
    sortValue: (room) => room.maxBuyIn,
    render: (room) => (
      <Tooltip
        content={
          <>
            <b>{t('tooltips.buyIn')}</b>
            <br />
            {t('tooltips.minBuyIn')}: {formatDollars(room.minBuyIn)}
            <br />
            {t('tooltips.maxBuyIn')}: {formatDollars(room.maxBuyIn)}
          </>
        }
      >
        <span>{describeBuyInRange(room)}</span>
      </Tooltip>
    ),
  };
  return [
    nameColumn(context),
    gameColumn(context),
    moneyColumn({
      id: 'stakes',
      title: t('columns.stakes'),
      sortValue: (room) => room.bigBlind,
      describe: (room) => ({ text: describeBlinds(room) }),
    }),
    buyIn,
    seatsColumn(context),
    joinColumn(context),
  ];
}
