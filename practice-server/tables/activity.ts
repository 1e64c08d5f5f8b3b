/*
 * Turns events at a table into log messages, each a template name with the data to fill it.
 * Nothing is sent or stored here: the caller gets a plain object, with cents already converted to
 * the table's money.
 */
import type { ActivityMessage } from '../../src/protocol/room';
import { toAmount, type Money } from '../ground/money';
import type { PostKind } from '../poker/hand';

/** Lines for the table's log. */

const blindTypes: Partial<Record<PostKind, string>> = { smallBlind: 'small blind', bigBlind: 'big blind' };

export function describePost(username: string, kind: PostKind, cents: number, money: Money): ActivityMessage {
  const data = { username, amount: toAmount(cents, money), currency: money.currency };
  if (kind === 'ante') return { template: 'antePosted', data };
  // Of the kinds that are no ante, one without an entry in `blindTypes` is logged as a big blind,
  // so the line never lacks a type.
  return { template: 'blindPost', data: { ...data, blindType: blindTypes[kind] ?? 'big blind' } };
}

export function describeArrival(username: string, isDealtInLater: boolean): ActivityMessage {
  return { template: isDealtInLater ? 'playerJoinNextHand' : 'playerJoin', data: { username } };
}

export function describeDeparture(username: string): ActivityMessage {
  return { template: 'playerLeave', data: { username } };
}
