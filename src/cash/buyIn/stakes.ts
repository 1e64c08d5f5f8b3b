import { isQuickJoinPoolRoom, type PoolTable } from '../../core/rooms/quickJoinPool';
import { withCurrencyCode } from '../../figures/money';
import { t } from '../../i18n/textFiles';
import type { LobbyRoom } from '../../protocol/lobby';
import type { CashQuickJoin } from '../context/CashQuickJoinContext';
import { getRoomCurrencyPrecision } from '../vocabulary/cashAmounts';
import { isQuickJoinParticipationActive } from '../vocabulary/quickJoinRules';
import { formatRoomAmount } from './roomAmounts';

/** What a lobby's room or a joined table tells of its pool. */
export type PoolRoom = PoolTable & Partial<Pick<LobbyRoom, 'roomId' | 'name' | 'ante' | 'smallBlind' | 'bigBlind'>>;

type Pools = Pick<CashQuickJoin, 'getPoolParticipation'>;

/** The pools among these rooms in which the same game is played. */
export function selectStakes<T extends PoolRoom>(rooms: readonly T[], type: string | undefined): T[] {
  return rooms.filter((room) => isQuickJoinPoolRoom(room) && room.type === type);
}

export function isSameStake(one: PoolRoom, other: PoolRoom): boolean {
  return one.quickJoinGroupId === other.quickJoinGroupId && one.currency === other.currency && one.type === other.type;
}

export function isStakeJoined({ getPoolParticipation }: Pools, { quickJoinGroupId }: PoolRoom): boolean {
  return isQuickJoinParticipationActive(getPoolParticipation(quickJoinGroupId));
}

/** Whether the player can ask for a seat there. */
export function isStakeOpen(pools: Pools, stake: PoolRoom): boolean {
  return stake.quickJoinEnabled === true && !isStakeJoined(pools, stake);
}

/** What is played for, as in "Blinds 1.00 / 2.00 USD". */
export function describeStake(stake: PoolRoom): string {
  const { type, ante, smallBlind, bigBlind, currency } = stake;
  const precision = getRoomCurrencyPrecision(stake);
  const amounts = type === 'aof' ? [ante] : [smallBlind, bigBlind];
  const figures = amounts.map((amount) => formatRoomAmount(amount, precision)).join(' / ');
  return nameStake(type, withCurrencyCode(figures, currency));
}

export function nameStake(type: string | undefined, amounts: string): string {
  return type === 'aof' ? t('Cash:stake.ante', { amount: amounts }) : t('Cash:stake.blinds', { amounts });
}
