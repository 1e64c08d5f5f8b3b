/*
 * Joins what is known of a seat into one line of text, in a fixed order, and leaves out what
 * doesn't apply.
 */
import { formatMoney, type TableCurrency } from '../../figures/money';
import { t } from '../../i18n/textFiles';
import { describeBadge } from './seatBadge';
import type { SeatOccupant } from './SeatPicture';

/** A seat as it is read aloud: "East, $198.00, to act, BB, bets $2.00". */
export function describeSeat(occupant: SeatOccupant, badge: string | null, currency: TableCurrency): string {
  const { username, balance, isViewer, isOnTurn, isDisconnected, isSittingOut, bet } = occupant;
  // The checks yield false, null or an empty text for what is to be left out. A balance of 0 is
  // still read, since only null is ruled out, and a player who is both offline and sitting out is
  // read as offline.
  const parts = [
    isViewer ? t('GameRoom:seat.you', { name: username }) : username,
    balance !== null && formatMoney(balance, currency),
    isOnTurn && t('GameRoom:seat.toAct'),
    isDisconnected ? t('GameRoom:seat.offline') : isSittingOut && t('GameRoom:seat.sitOut'),
    badge && describeBadge(badge),
    bet > 0 && t('GameRoom:seat.bet', { amount: formatMoney(bet, currency) }),
  ];
  return parts.filter(Boolean).join(', ');
}
