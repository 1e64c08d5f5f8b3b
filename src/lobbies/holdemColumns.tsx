import { formatDollars, formatMoney } from '../figures/money';
import type { LobbyRoom } from '../protocol/lobby';
import { CoinAmount } from './CoinAmount';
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
  const describeLimits = (room: LobbyRoom): string => {
    const format = room.currencyType === 'crypto' ? (amount: number) => formatMoney(amount, room) : formatDollars;
    return [
      t('tooltips.buyIn'),
      `${t('tooltips.minBuyIn')}: ${format(room.minBuyIn)}`,
      `${t('tooltips.maxBuyIn')}: ${format(room.maxBuyIn)}`,
    ].join('\n');
  };
  const buyIn: RoomColumn = {
    id: 'maxBuyIn',
    title: t('columns.buyIn'),
    minWidth: 124,
    sortValue: (room) => room.maxBuyIn,
    render: (room) => (
      <span data-tooltip={describeLimits(room)}>
        <CoinAmount {...describeBuyInRange(room)} />
      </span>
    ),
  };
  return [
    nameColumn(context),
    gameColumn(context),
    moneyColumn({
      id: 'stakes',
      title: t('columns.stakes'),
      minWidth: 124,
      sortValue: (room) => room.bigBlind,
      describe: describeBlinds,
    }),
    buyIn,
    seatsColumn(context),
    joinColumn(context),
  ];
}
