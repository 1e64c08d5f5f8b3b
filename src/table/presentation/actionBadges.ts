import { serverClock } from '../../core/ServerClock';
import type { PlayerActionEvent } from '../../protocol/gameplay';
import { toFiniteNumber } from '../../protocol/values';
import { isSameHandOfTable, type HandIdentity } from './handIdentity';

/** The mark at a seat of what its player did last. */
export interface ActionBadge extends HandIdentity {
  readonly action: string;
  readonly amount: number;
  /** In the server's time. */
  readonly timestamp: number;
  /** A call that led to the showdown stays until the hand is over. */
  readonly stickyThroughShowdown?: true;
}

/** By user id. */
export type ActionBadges = ReadonlyMap<string, ActionBadge>;

export interface ActionBadgePresentation {
  userId: string;
  badge: ActionBadge;
  /** The player has acted: what was chosen in advance is settled. */
  shouldClearCurrentUserAutoAction: boolean;
}

export interface TerminalBadgeOptions {
  /** True when absent. */
  preserveShowdownCalls?: boolean;
}

export function buildActionBadgePresentation(
  event: PlayerActionEvent,
  currentUserId: string,
): ActionBadgePresentation | null {
  const { actorUserId, action, amount, roomId, gameId, handId } = event;
  if (!actorUserId || !action) return null;
  return {
    userId: actorUserId,
    badge: { action, amount: toFiniteNumber(amount) ?? 0, timestamp: serverClock.now(), roomId, gameId, handId },
    shouldClearCurrentUserAutoAction: actorUserId === currentUserId,
  };
}

/** What ends a player's part in the hand stays; checks, bets and raises go with their street. */
export function keepTerminalActionBadges(
  badges: ActionBadges,
  { preserveShowdownCalls = true }: TerminalBadgeOptions = {},
): ActionBadges {
  return mapBadges(badges, (badge) => {
    const isShowdownCall = badge.action === 'call' && badge.stickyThroughShowdown;
    return isTerminal(badge) || (preserveShowdownCalls && isShowdownCall) ? badge : null;
  });
}

export function retainShowdownActionBadgeMap(badges: ActionBadges, hand: HandIdentity): ActionBadges {
  return mapBadges(badges, (badge) => {
    if (!isSameHandOfTable(badge, hand) || isTerminal(badge)) return badge;
    if (badge.action !== 'call') return null;
    return badge.stickyThroughShowdown ? badge : { ...badge, stickyThroughShowdown: true };
  });
}

export function removeActionBadge(badges: ActionBadges, userId: string | null | undefined): ActionBadges {
  if (!userId || !badges.has(userId)) return badges;
  const others = new Map(badges);
  others.delete(userId);
  return others;
}

export function removeHandActionBadges(badges: ActionBadges, hand: HandIdentity): ActionBadges {
  return mapBadges(badges, (badge) => (isSameHandOfTable(badge, hand) ? null : badge));
}

function isTerminal({ action }: ActionBadge): boolean {
  return action === 'fold' || action === 'all-in';
}

/** Gives back the very same map when nothing changed, so that nothing is drawn anew. */
function mapBadges(badges: ActionBadges, change: (badge: ActionBadge) => ActionBadge | null): ActionBadges {
  const changed = new Map<string, ActionBadge>();
  let hasChanged = false;
  for (const [userId, badge] of badges) {
    const next = change(badge);
    if (next !== badge) hasChanged = true;
    if (next) changed.set(userId, next);
  }
  return hasChanged ? changed : badges;
}
