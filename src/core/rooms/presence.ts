import { AppSection } from '../model/AppSection';
import type { UserState } from '../model/AppState';
import type { IJoinedRoomState, RoomPatch, TableNotification } from '../model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';

type SeatedTable = Pick<IJoinedRoomState, 'players' | 'playerSeatIndex'>;

export function findPlayer(
  room: { players?: RoomPlayer[] } | null | undefined,
  userId: string | null | undefined,
): RoomPlayer | undefined {
  return userId ? room?.players?.find((player) => player.userId === userId) : undefined;
}

/** The seat of the signed-in user at a table, or null. A seat that is only reserved doesn't count. */
export function seatIndexOfUser(
  room: SeatedTable | null | undefined,
  userId: string | null | undefined,
): number | null {
  if (!room || !userId) return null;
  const player = findPlayer(room, userId);
  if (player?.seatPending === true) return null;
  return [room.playerSeatIndex, player?.seatIndex].find(isSeatIndex) ?? null;
}

export function isUserSeated(room: SeatedTable | null | undefined, userId: string | null | undefined): boolean {
  return seatIndexOfUser(room, userId) !== null;
}

/** Whether he is out of the hand on the table: without cards, and with nothing to decide. */
export function hasFolded({ isFolded, hasFoldedInCurrentGame }: RoomPlayer): boolean {
  return Boolean(isFolded || hasFoldedInCurrentGame);
}

/** Until its winners are known, or he has folded. */
export function isInHand(room: IJoinedRoomState, userId: string): boolean {
  const player = findPlayer(room, userId);
  if (!player || hasFolded(player)) return false;
  const hasCards = Boolean(player.isPlayingCurrentGame || player.cards?.length);
  return hasCards && room.winners.length === 0;
}

/**
 * For what only tells of players, maybe when the hand is over. A record's `hasFolded` doesn't say of which hand it
 * speaks, so it takes nobody's cards off the table.
 */
export function isListedAsFolded(player: RoomPlayer): boolean {
  return hasFolded(player) || player.hasFolded === true;
}

export function isSittingOut({ isSitOut, isTournamentSitOut }: RoomPlayer): boolean {
  return Boolean(isSitOut || isTournamentSitOut);
}

/** Also when nobody asks him anything: see `hasToAct`. */
export function isTurnOf({ activePlayerId }: Pick<IJoinedRoomState, 'activePlayerId'>, userId: string): boolean {
  return activePlayerId !== null && activePlayerId === userId;
}

/** Whether the table needs the user now. Whatever calls him there, or keeps him there, asks this. */
export function hasToAct(room: IJoinedRoomState, userId: string): boolean {
  return isTurnOf(room, userId) && !isPlayedFor(room, userId);
}

/** The table in the main window at which he has to act. Nothing takes its place by itself. */
export function findDecision(
  joinedRooms: readonly IJoinedRoomState[],
  { id, section, singleViewRoomId }: Pick<UserState, 'id' | 'section' | 'singleViewRoomId'>,
): IJoinedRoomState | undefined {
  if (section !== AppSection.POKER_SINGLE_ROOM_VIEW) return undefined;
  return joinedRooms.find((room) => room.roomId === singleViewRoomId && hasToAct(room, id));
}

/**
 * Whether the server acts for him in his turns: because he sits out, has chosen ahead, has let a turn run out or is
 * about to go. In the last three cases it may still need his answer, and asks for it right after it has named him.
 */
export function isPlayedFor(room: IJoinedRoomState, userId: string): boolean {
  const player = findPlayer(room, userId);
  if (player && isSittingOut(player)) return true;
  const mayBe = room.autoActionRoundName || player?.hasTimedOutThisGame || player?.willSitOutNextGame;
  return Boolean(mayBe) && !room.availableActions;
}

/** Whether a table's collection of user ids, such as those who sit out next, holds the user. */
export function includesUser(userIds: Iterable<string> | null | undefined, userId: string): boolean {
  return userIds ? Array.from(userIds).includes(userId) : false;
}

/** Without chips he may still have a seat, from which he can buy back in. */
export function hasChips(room: IJoinedRoomState | undefined, userId: string): boolean {
  return isUserSeated(room, userId) && (findPlayer(room, userId)?.balance ?? 0) > 0;
}

/** The player is back in the game, and the marks of his elimination are void. */
export function endElimination(room: IJoinedRoomState): IJoinedRoomState {
  const isMarked = room.tournamentEliminated || room.tournamentEliminationTime || room.earlyElimination;
  if (!isMarked && !isPlaceUnread(room)) return room;
  return {
    ...room,
    tournamentEliminated: false,
    tournamentEliminationTime: null,
    tournamentPosition: null,
    earlyElimination: null,
    eliminationNotice: null,
    // A table that he hasn't looked at since would still tell him.
    pendingNotification: isElimination(room.pendingNotification) ? null : room.pendingNotification,
  };
}

/** He was knocked out, and has not closed the notice that says in which place. */
export function isPlaceUnread({ eliminationNotice, pendingNotification }: IJoinedRoomState): boolean {
  return Boolean(eliminationNotice) || isElimination(pendingNotification);
}

/** For who leaves the table by himself: it has said how he came out, and nobody else needs to. */
export function markPlaceRead({ resultNotice }: IJoinedRoomState): RoomPatch {
  return { eliminationNotice: null, ...(resultNotice && { resultNotice: null }) };
}

export function isElimination(notification: TableNotification | null | undefined): notification is TableNotification {
  return notification?.type === 'TOURNAMENT_ELIMINATED';
}

export function isSeatIndex(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0;
}
