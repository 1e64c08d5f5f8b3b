import {
  currencyColumn,
  gameColumn,
  joinColumn,
  moneyColumn,
  nameColumn,
  seatsColumn,
  type RoomColumn,
  type RoomListContext,
} from './roomColumns';
import { describeAnte, describeFixedBuyIn } from './roomStakes';

/** The two lists of these tables differ in where their texts stand. */
export function createAllInOrFoldColumns(
  context: RoomListContext,
  { currency, ante }: { currency: string; ante: string },
): RoomColumn[] {
  const { t } = context;
  const anteLabel = t(ante);
  return [
    nameColumn(context),
    gameColumn(context),
    currencyColumn(t(currency)),
    moneyColumn({
      id: 'stakes',
      title: t('columns.stakes'),
      minWidth: 124,
      sortValue: (room) => room.ante,
      describe: (room) => describeAnte(room, anteLabel),
    }),
    moneyColumn({
      id: 'buyIn',
      title: t('columns.buyIn'),
      minWidth: 90,
      sortValue: (room) => room.maxBuyIn,
      describe: describeFixedBuyIn,
    }),
    seatsColumn(context),
    joinColumn(context),
  ];
}
