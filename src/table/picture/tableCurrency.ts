import { isTournamentChipRoom } from '../../core/rooms/tournamentMarks';
import type { TableCurrency } from '../../figures/money';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

type StakedRoom = Pick<
  IJoinedRoomState,
  'isTournamentTable' | 'currencyType' | 'currency' | 'currencyPrecision' | 'tournamentGameId' | 'tournamentId'
>;

export function getTableCurrency(room: StakedRoom): TableCurrency {
  if (isTournamentChipRoom(room)) return { currencyType: 'tournament_chips', currency: '' };
  const { currencyType, currency, currencyPrecision } = room;
  return { currencyType, currency, currencyPrecision };
}
