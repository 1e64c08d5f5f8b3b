/*
 * Finds the participation that speaks for a request, a pool or a room. For the latter two, the
 * request that the account lists as active for its pool goes first; otherwise the last in the list
 * wins, so the list's order matters. A missing or empty id finds nothing.
 */
import type { CashQuickJoinAccountState, QuickJoinParticipation } from '../../core/model/cashState';

type Account = Pick<CashQuickJoinAccountState, 'participations' | 'activeRequestIdsByGroup'>;
type Found = QuickJoinParticipation | null;

export function findRequestParticipation({ participations }: Account, requestId: string | undefined): Found {
  if (!requestId) return null;
  return participations.find((participation) => participation.requestId === requestId) ?? null;
}

/** The request that holds the pool, else the latest one. */
export function findPoolParticipation(account: Account, groupId: string | undefined): Found {
  if (!groupId) return null;
  const active = account.participations.find(
    (participation) => participation.quickJoinGroupId === groupId && isActiveInPool(account, participation),
  );
  return active ?? account.participations.findLast(({ quickJoinGroupId }) => quickJoinGroupId === groupId) ?? null;
}

export function findRoomParticipation(account: Account, roomId: string | undefined): Found {
  if (!roomId) return null;
  const inRoom = account.participations.filter((participation) => participation.roomId === roomId);
  // The active id is looked up by each participation's own pool, since a room id alone doesn't
  // name one.
  return inRoom.find((participation) => isActiveInPool(account, participation)) ?? inRoom.at(-1) ?? null;
}

function isActiveInPool(account: Account, { quickJoinGroupId, requestId }: QuickJoinParticipation): boolean {
  // An empty id holds no pool, even where the pool's entry is empty as well.
  return Boolean(requestId) && account.activeRequestIdsByGroup[quickJoinGroupId] === requestId;
}
