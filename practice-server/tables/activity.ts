import type { ActivityMessage } from '../../src/protocol/room';
import { toDollars } from '../ground/money';
import type { PostKind } from '../poker/hand';
import { CURRENCY } from './TableSettings';

/** Lines for the table's log. */

const blindTypes: Partial<Record<PostKind, string>> = { smallBlind: 'small blind', bigBlind: 'big blind' };

export function describePost(username: string, kind: PostKind, cents: number): ActivityMessage {
  const data = { username, amount: toDollars(cents), currency: CURRENCY };
  if (kind === 'ante') return { template: 'antePosted', data };
  return { template: 'blindPost', data: { ...data, blindType: blindTypes[kind] ?? 'big blind' } };
}

export function describeArrival(username: string, isDealtInLater: boolean): ActivityMessage {
  return { template: isDealtInLater ? 'playerJoinNextHand' : 'playerJoin', data: { username } };
}

export function describeDeparture(username: string): ActivityMessage {
  return { template: 'playerLeave', data: { username } };
}
