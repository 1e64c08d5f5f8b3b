import { formatDollars } from '../figures/money';
import type { LobbyRoom } from '../protocol/lobby';
import {
  gameColumn,
  joinColumn,
  moneyColumn,
  nameColumn,
  seatsColumn,
  type RoomColumn,
  type RoomListContext,
} from './roomColumns';
import { describeBlinds, describeBuyInRange } from './roomStakes';

/** Of tables for money. Their texts stand in each list's own namespace. */
export function createHoldemColumns(context: RoomListContext): RoomColumn[] {
  const { t } = context;
  const describeLimits = ({ minBuyIn, maxBuyIn }: LobbyRoom): string =>
    [
      t('tooltips.buyIn'),
      `${t('tooltips.minBuyIn')}: ${formatDollars(minBuyIn)}`,
      `${t('tooltips.maxBuyIn')}: ${formatDollars(maxBuyIn)}`,
    ].join('\n');
  const buyIn: RoomColumn = {
    id: 'maxBuyIn',
    title: t('columns.buyIn'),
    minWidth: 124,
    sortValue: (room) => room.maxBuyIn,
    render: (room) => <span data-tooltip={describeLimits(room)}>{describeBuyInRange(room)}</span>,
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
