import type { GameplayEvent, GameplayEventKind } from '../../protocol/gameplay';
import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import { isSameHand } from '../../protocol/sameHand';
import { toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { GameplayEventOperations, RoomProtocolCache } from '../controller/operations';
import { changeRoom, findRoom, noteInRoom } from './changeRoom';
import { gameplayEventBus } from './gameplayEventBus';
import { readGameplayEvent } from './gameplayPayloads';
import type { ProtocolMemory } from './ProtocolMemory';

const MAX_STAGED_GAMEPLAY_EVENTS_PER_ROOM = 32;
const MAX_REMEMBERED_EVENT_IDS = 200;

/** With these the equity of the last snapshot is outdated. */
const kindsThatOutdateEquity: readonly GameplayEventKind[] = [
  'handStarted',
  'showdownStarted',
  'showdownCardsRevealed',
  'streetDealt',
  'allInEquityUpdated',
];

/** Takes in what happens in a hand, each event once and in order, and hands it to the table views. */
export class GameplayEvents implements GameplayEventOperations {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
  ) {}

  readonly handleGameplayEvent = (data: unknown): void => {
    const frame = toRecord(data);
    const { operations, serverClock } = this.context;
    const roomId = toText(frame.roomId);
    if (operations.isProtectedTournamentRoomFrameDenied(data)) return;

    const event = readGameplayEvent(frame);
    if (typeof event === 'string') {
      operations.requestRoomStateForProtocolError(roomId, event, data);
      return;
    }
    serverClock.hear(event.serverTime);
    // A hand begins with its snapshot. Events of a hand that the table doesn't show belong nowhere.
    const cache = this.memory.cacheOf(event.roomId);
    if (!cache || !isSameHand(cache, event)) return;
    if (event.kind === 'playerAction' && !cache.playerIds.has(event.actorUserId)) {
      const reason = 'playerAction actorUserId not found in current players';
      operations.requestRoomStateForProtocolError(roomId, reason, data);
      return;
    }
    const expected = cache.lastGameplayEventSequence + 1;
    if (cache.seenGameplayEventIds.includes(event.eventId) || event.sequence < expected) return;

    // Before the request: its answer is compared with what had been taken in when it was sent.
    rememberProtocolGameplayEvent(cache, event);
    if (event.sequence !== expected) {
      operations.requestRoomStateForProtocolError(roomId, 'Non-contiguous gameplayEvent sequence', data);
    }
    if (this.stageGameplayEventUntilSnapshotCommit(event) || this.publishCommittedGameplayEvent(event)) return;
    const reason = 'gameplayEvent arrived before matching room snapshot commit';
    operations.requestRoomStateForProtocolError(roomId, reason, data);
  };

  /** Returns whether the table shows the event's hand, so that the event went out. */
  readonly publishCommittedGameplayEvent = (event: GameplayEvent): boolean => {
    const { model, timers } = this.context;
    if (!isSameHand(findRoom(model, event.roomId), event)) return false;

    gameplayEventBus.publish(event);
    const lay = (patch: RoomPatch) => (room: IJoinedRoomState) =>
      isSameHand(room, event) ? { ...room, ...patch } : room;
    // Most events change nothing else in the record: the table's view has them from the bus.
    const counters = { lastGameplayEventSequence: event.sequence, lastGameplayEventId: event.eventId };
    noteInRoom(model, event.roomId, lay(counters));
    if (event.kind === 'winnerDeclared') {
      const lastWinnerDeclaredReceivedAt = timers.now();
      changeRoom(model, event.roomId, lay({ lastWinnerDeclaredEvent: event, lastWinnerDeclaredReceivedAt }));
    }
    if (kindsThatOutdateEquity.includes(event.kind) && findRoom(model, event.roomId)?.showdownEquity) {
      changeRoom(model, event.roomId, lay({ showdownEquity: null }));
    }
    return true;
  };

  /** False when no snapshot of the event's hand waits to be drawn. */
  private stageGameplayEventUntilSnapshotCommit(event: GameplayEvent): boolean {
    const table = this.memory.of(event.roomId);
    if (!isSameHand(table.pendingCommit, event)) return false;

    const staged = table.stagedGameplayEvents.filter((other) => isSameHand(other, event));
    if (staged.length < MAX_STAGED_GAMEPLAY_EVENTS_PER_ROOM) {
      table.stagedGameplayEvents = [...staged, event];
      return true;
    }
    table.stagedGameplayEvents = [];
    const reason = 'Snapshot commit gameplayEvent staging overflow';
    this.context.operations.requestRoomStateForProtocolError(event.roomId, reason, event);
    return true;
  }
}

function rememberProtocolGameplayEvent(cache: RoomProtocolCache, { eventId, sequence }: GameplayEvent): void {
  cache.lastGameplayEventSequence = sequence;
  cache.seenGameplayEventIds.push(eventId);
  if (cache.seenGameplayEventIds.length > MAX_REMEMBERED_EVENT_IDS) cache.seenGameplayEventIds.shift();
}
