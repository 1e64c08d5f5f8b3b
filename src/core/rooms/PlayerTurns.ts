import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { RoomPlayer, TableAction, TurnCommand } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import { toFiniteNumber, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { PlayerTurnOperations, RoomProtocolCache } from '../controller/operations';
import { changeRoom } from './changeRoom';
import { getEmbeddedDebugVisibilityProjection, isEmbeddedDebugVisibilityCorrelated } from './embeddedDebugCards';
import { findPlayer, isSeatIndex } from './presence';
import type { ProtocolMemory } from './ProtocolMemory';
import { readTableActions } from './readRoomPlayer';
import type { TableState } from './tableState';

/** The player in his hand. What he has answered there is known only of a table that is shown. */
type PlayedHand = Pick<RoomProtocolCache, 'gameId' | 'handId' | 'viewerId'> & Partial<RoomProtocolCache>;

const MAX_RETIRED_TURN_COMMANDS = 32;
const DEFAULT_TURN_TIMER_MS = 10_000;

/** Opens the player's turn when the server asks for an action, once for each request. */
export class PlayerTurns implements PlayerTurnOperations {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
  ) {}

  readonly handlePlayerTurnRequest = (data: unknown): void => {
    const frame = toRecord(data);
    const { model, money, operations } = this.context;
    const roomId = toText(frame.roomId);
    if (operations.isProtectedTournamentRoomFrameDenied(data)) return;
    if (roomId && money.shouldIgnoreExitedQuickJoinHydration(roomId)) {
      // He has left the table. If he is back there, the client may hear of his new seat after this.
      this.memory.of(roomId).earlyTurn = frame;
      return;
    }
    const viewerId = model.getState().user.id;
    if (frame.playerId != null && frame.playerId !== viewerId) return;

    const command = readTurnCommand(frame, viewerId);
    if (!roomId || !command) {
      operations.requestRoomStateForProtocolError(roomId, 'Invalid playerTurn payload', data);
      return;
    }
    const cache = this.memory.cacheOf(roomId);
    if (!cache || !isSameHand(cache, command)) {
      this.memory.of(roomId).earlyTurn = frame;
      operations.requestRoomStateForProtocolError(roomId, 'playerTurn hand/game mismatch', data);
      return;
    }
    if (isOutdated(cache, command)) return;
    changeRoom(model, roomId, (room) => this.openTurn(room, cache, command, frame.state));
  };

  /** The command has been answered or has passed: the server may repeat it, the player isn't asked again. */
  readonly retireRoomTurnCommand = (roomId: string, command: TurnCommand | null | undefined): void => {
    const cache = this.memory.cacheOf(roomId);
    if (!cache || !command?.turnId || !command.actionRequestId) return;
    if (command.userId !== cache.viewerId) return;
    if (!isSameHand(command, cache)) return;
    const key = toKey(command);
    const others = (cache.retiredTurnCommands ?? []).filter((retired) => retired !== key);
    cache.retiredTurnCommands = [...others, key].slice(-MAX_RETIRED_TURN_COMMANDS);
  };

  private openTurn(
    room: IJoinedRoomState,
    cache: RoomProtocolCache,
    command: TurnCommand,
    debugCards: unknown,
  ): IJoinedRoomState {
    if (!isSameHand(room, command)) return room;
    if (!this.isViewersSeat(room, cache) || hasPassed(room, command)) return room;

    this.memory.of(room.roomId).hasFreshTurn = true;
    if (command.stateVersion !== undefined) cache.latestPlayerTurnVersion = command.stateVersion;
    const showsDebugCards =
      this.context.operations.acceptsDebugCards() &&
      isEmbeddedDebugVisibilityCorrelated(debugCards, {
        ...command,
        roomId: room.roomId,
        responseStateVersion: command.stateVersion ?? null,
        minimumStateVersion: cache.stateVersion,
      });
    const shown = showsDebugCards ? { ...room, ...getEmbeddedDebugVisibilityProjection(room, debugCards) } : room;
    const { actions } = command;
    const offerActions = (player: RoomPlayer): RoomPlayer =>
      player.userId === command.userId ? { ...player, availableActions: actions, potentialActions: actions } : player;
    return {
      ...shown,
      players: shown.players.map(offerActions),
      privateStateViewerId: command.userId,
      availableActions: command,
      turnId: command.turnId,
      actionRequestId: command.actionRequestId,
    };
  }

  /** The turn belongs to a seat. It must still be the one that the last snapshot gave the player. */
  private isViewersSeat(room: IJoinedRoomState, cache: RoomProtocolCache): boolean {
    const viewerId = this.context.model.getState().user.id;
    const viewer = findPlayer(room, viewerId);
    if (!viewer || viewer.seatPending === true || cache.viewerId !== viewerId) return false;
    if (!isSeatIndex(viewer.seatIndex) || viewer.seatIndex !== cache.viewerSeatIndex) return false;
    const participationId = cache.viewerCashParticipationId;
    if (participationId && viewer.cashParticipationId !== participationId) return false;

    const requestId = room.cashQuickJoinRequestId;
    const owner = this.context.money.getQuickJoinParticipation(room.roomId);
    return !requestId || !owner?.requestId || owner.requestId === requestId;
  }
}

/** A turn inside a join reply names its hand by the reply's snapshot. Null when it could not be answered. */
export function bindAvailableActionsToSnapshot(
  value: unknown,
  { gameId, handId }: { gameId: string; handId: string },
): TurnCommand | null {
  const actions = readTableActions(toRecord(value).actions);
  return actions ? ({ ...toRecord(value), gameId, handId, actions } as unknown as TurnCommand) : null;
}

/** The player's own turn inside a table's state. Null when it can't be answered, or has been. */
export function readTurnOfState(state: TableState, cache: PlayedHand): TurnCommand | null {
  const command = bindAvailableActionsToSnapshot(state.availableActions, cache);
  if (!command) return null;
  const turn: TurnCommand = {
    ...command,
    userId: command.userId || state.activePlayerId || cache.viewerId,
    turnId: command.turnId || state.turnId || '',
    actionRequestId: command.actionRequestId || state.actionRequestId || '',
  };
  const isAnswerable = turn.userId === cache.viewerId && turn.turnId && turn.actionRequestId;
  return isAnswerable && !isOutdated(cache, turn) ? turn : null;
}

function readTurnCommand(frame: JsonRecord, userId: string): TurnCommand | null {
  const gameId = toText(frame.gameId);
  const handId = toText(frame.handId);
  const turnId = toText(frame.turnId);
  const actionRequestId = toText(frame.actionRequestId);
  const stateVersion = toFiniteNumber(frame.stateVersion);
  const actions = readTableActions(frame.availableActions);
  if (!gameId || !handId || !turnId || !actionRequestId || !actions) return null;
  if (frame.stateVersion != null && stateVersion === null) return null;
  return {
    userId,
    gameId,
    handId,
    turnId,
    actionRequestId,
    ...(stateVersion !== null && { stateVersion }),
    actions: actions.map(withTimer),
  };
}

function withTimer({ type, minAmount, maxAmount, timer }: TableAction): TableAction {
  return { type, minAmount, maxAmount, timer: timer || DEFAULT_TURN_TIMER_MS };
}

function isOutdated(cache: PlayedHand, command: TurnCommand): boolean {
  if (cache.retiredTurnCommands?.includes(toKey(command))) return true;
  return (command.stateVersion ?? Infinity) < (cache.latestPlayerTurnVersion ?? -Infinity);
}

/** The request was held up on its way: a newer snapshot already says that it is somebody else's turn. */
function hasPassed(room: IJoinedRoomState, { stateVersion = Infinity, userId }: TurnCommand): boolean {
  return stateVersion < room.stateVersion && room.activePlayerId !== null && room.activePlayerId !== userId;
}

function toKey({ turnId, actionRequestId }: TurnCommand): string {
  return JSON.stringify([turnId, actionRequestId]);
}
