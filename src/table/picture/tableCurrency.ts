/*
 * Settles in which currency and with how many decimals a table's amounts are written.
 */
import { getRoomCurrencyPrecision, type CashRoomCurrency } from '../../cash/vocabulary/cashAmounts';
import { isTournamentChipRoom } from '../../core/rooms/tournamentMarks';
import type { TableCurrency } from '../../figures/money';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

type StakedRoom = Pick<IJoinedRoomState, 'currencyType' | 'currency'> & CashRoomCurrency;

export function getTableCurrency(room: StakedRoom): Required<TableCurrency> {
  // Has to come first: a tournament room may still carry a cash currency and fractional blinds,
  // which would otherwise set the decimals.
  if (isTournamentChipRoom(room)) return { currencyType: 'tournament_chips', currency: '', currencyPrecision: 0 };
  const { currencyType, currency } = room;
  return { currencyType, currency, currencyPrecision: getRoomCurrencyPrecision(room) };
}
