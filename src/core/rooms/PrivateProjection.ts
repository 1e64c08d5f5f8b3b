/*
 * Merges an incoming snapshot with the table as it is shown, and returns the players and turn
 * fields for the room's patch. The checks build on one another: same hand and viewer, then same
 * seat, then same turn, then a command that fits; when one fails, whatever depends on it is
 * dropped. Without a shown room nothing is carried over. A command that is dropped in the viewer's
 * own hand is also retired, so that a repeated request doesn't open it again.
 */
import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import type { RoomPlayer, TurnCommand } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolSnapshot } from '../controller/operations';
import type { ProtocolMemory } from './ProtocolMemory';
import { findPlayer, isSeatIndex } from './presence';
import type { PassedSnapshot } from './SnapshotGate';
import type { TableState } from './tableState';

const turnFields = ['activePlayerId', 'roundName', 'stateName', 'currentTurnStartTime'] as const;
/**
 * Any one of these set on the incoming player ends his preselected actions, even if the turn
 * itself is kept.
 */
const endOfTurnMarks = [
  'hasFolded',
  'isFolded',
  'hasFoldedInCurrentGame',
  'hasActed',
  'hasActedThisRound',
  'isSitOut',
  'isTournamentSitOut',
] as const;

/**
 * Decides what of the player's private view outlives a snapshot: the hole cards, the open turn and the actions that
 * may be chosen beforehand.
 */
export class PrivateProjection {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
  ) {}

  project(
    snapshot: PassedSnapshot,
    room: IJoinedRoomState | undefined,
  ): Pick<RoomPatch, 'players' | 'availableActions' | 'turnId' | 'actionRequestId'> {
    const { answersJoin, roomId, state } = snapshot;
    const { money, operations } = this.context;
    const allowsTurn = this.memory.trustsTurn(roomId);
    const players = money.normalizeCashReloadMarker(roomId, state, room);
    if (!room) return { players, availableActions: null, turnId: undefined, actionRequestId: undefined };

    const viewerId = this.context.model.getState().user.id;
    const viewer = findPlayer({ players }, viewerId);
    const oldViewer = findPlayer(room, viewerId);
    const isOwnHand = isSameHand(room, snapshot) && ownsPrivateView(room, viewerId);
    const keepsSeat = isOwnHand && this.keepsParticipation(room, state) && isSameSeat(oldViewer, viewer);
    // The shown table is ahead if it has already moved past the viewer's turn, or if his command
    // is no older than the snapshot. With a command of version 12, snapshots 11 and 12 leave the
    // turn open; 13 does so only if its turn fields match.
    const isAhead = room.activePlayerId !== viewerId || isNoOlder(room.availableActions, snapshot);
    const isSnapshotBehind = state.activePlayerId === viewerId && isAhead;
    const keepsTurn = keepsSeat && allowsTurn && (isSameTurn(room, state) || isSnapshotBehind);

    const keepsCommand = keepsTurn && isCommandFor(room.availableActions, viewerId, snapshot);
    const command = keepsCommand ? room.availableActions : null;
    // While the turn isn't trusted after a lost link, the command is dropped without being
    // retired, so the server can still ask for the same action again.
    if (allowsTurn && isOwnHand && !command) operations.retireRoomTurnCommand(roomId, room.availableActions);

    const withPrivateView = (player: RoomPlayer): RoomPlayer => {
      if (!keepsSeat || !oldViewer || player !== viewer) return player;
      const keepsPotentialActions = keepsTurn && !endOfTurnMarks.some((mark) => player[mark]);
      return {
        ...player,
        cards: keepCards(oldViewer, player, answersJoin),
        availableActions: command ? oldViewer.availableActions : null,
        potentialActions:
          player.potentialActions !== undefined
            ? player.potentialActions
            : (keepsPotentialActions && oldViewer.potentialActions) || null,
      };
    };
    return {
      players: players.map(withPrivateView),
      availableActions: command,
      turnId: command ? room.turnId : undefined,
      actionRequestId: command ? room.actionRequestId : undefined,
    };
  }

  /** A seat that now belongs to another quick join has another private view. */
  private keepsParticipation(room: IJoinedRoomState, state: TableState): boolean {
    // An owner that isn't known doesn't count against the seat. If the room has request "a", an
    // owner "b" from either source ends the private view.
    const requestId = room.cashQuickJoinRequestId;
    if (!requestId) return true;
    const participation = this.context.money.getQuickJoinParticipation(room.roomId);
    const owners = [participation?.requestId, state.cashQuickJoinRequestId];
    return owners.every((owner) => !owner || owner === requestId);
  }
}

function ownsPrivateView(room: IJoinedRoomState, viewerId: string): boolean {
  return (room.privateStateViewerId || room.availableActions?.userId) === viewerId;
}

function isSameSeat(before: RoomPlayer | undefined, now: RoomPlayer | undefined): boolean {
  if (!before || !now || before.seatPending === true || now.seatPending === true) return false;
  if (!isSeatIndex(before.seatIndex) || before.seatIndex !== now.seatIndex) return false;
  const { cashParticipationId } = before;
  // Ids are compared only when both sides have one.
  return !cashParticipationId || !now.cashParticipationId || cashParticipationId === now.cashParticipationId;
}

function isSameTurn(room: IJoinedRoomState, state: TableState): boolean {
  // A field that the snapshot leaves undefined counts as unchanged, whereas null is compared like
  // any value.
  return turnFields.every((field) => state[field] === undefined || state[field] === room[field]);
}

/** The request for an action may arrive just before the snapshot that gives the player the turn. */
function isNoOlder(command: TurnCommand | null, { stateVersion }: RoomProtocolSnapshot): boolean {
  // A command without a version counts as older than every snapshot.
  return (command?.stateVersion ?? -Infinity) >= stateVersion;
}

function isCommandFor(command: TurnCommand | null, viewerId: string, snapshot: RoomProtocolSnapshot): boolean {
  return command?.userId === viewerId && isSameHand(command, snapshot);
}

/** A join reply may be silent about cards that the player has seen; a later snapshot hides them with null. */
function keepCards(before: RoomPlayer, now: RoomPlayer, answersJoin: boolean): RoomPlayer['cards'] {
  const isKnown = before.cards?.length === 2;
  // In a join reply anything but two cards counts as silence, even null or an empty list.
  const isSilent = answersJoin ? now.cards?.length !== 2 : now.cards === undefined;
  return isKnown && isSilent ? before.cards : now.cards;
}
