import type { AllInEquityUpdate } from '../../protocol/gameplay';
import { isSameHand } from '../../protocol/sameHand';
import { isRecord, toFiniteNumber, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolSnapshot } from '../controller/operations';
import { parseAllInEquityUpdate } from './allInEquity';
import { hideDebugCards } from './debugCards';
import { findPlayer } from './presence';
import type { ProtocolMemory } from './ProtocolMemory';
import { readTableState } from './tableState';

/** The frame's field that holds the state: "roomState" when the server seats the player, else "state". */
export type StateField = 'state' | 'roomState';

/** Undefined: the snapshot says nothing about it; null: there is none any more. */
export type SnapshotEquity = AllInEquityUpdate | null | undefined;

/** Reads table snapshots, and asks for a fresh one when one is wrong. */
export class SnapshotReader {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
  ) {}

  read(frame: unknown, field: StateField): RoomProtocolSnapshot | null {
    const { model, names, operations, serverClock } = this.context;
    const snapshot = readSnapshot(toRecord(frame), field);
    serverClock.hear(snapshot?.serverTime);
    if (!snapshot) {
      operations.requestRoomStateForProtocolError(toText(toRecord(frame).roomId), `Invalid ${field} snapshot`, frame);
      return null;
    }
    const { state } = snapshot;
    const viewerId = model.getState().user.id;
    Object.assign(state, names.nameTournamentOfTable(frame));
    // Who isn't among the players has stood up, also where nothing more is said of it.
    if (!findPlayer(state, viewerId)) state.playerSeatIndex ??= null;
    return operations.acceptsDebugCards() ? snapshot : { ...snapshot, state: hideDebugCards(state, viewerId) };
  }

  /** `isInvalid`: what the snapshot says can't be used, and has been asked for anew. */
  readEquity(snapshot: RoomProtocolSnapshot): { value: SnapshotEquity; isInvalid: boolean } {
    const { roomId, gameId, handId, stateVersion, seq, serverTime, state } = snapshot;
    if (state.showdownEquity === undefined) return { value: undefined, isInvalid: false };
    if (state.showdownEquity === null) return { value: null, isInvalid: false };

    const value = parseAllInEquityUpdate(state.showdownEquity, {
      eventId: `snapshot:${roomId}:${handId}:${stateVersion}:${seq}`,
      sequence: snapshot.lastAppliedGameplaySequence ?? 0,
      roomId,
      gameId,
      handId,
      serverTime,
    });
    if (value?.roomId === roomId && isSameHand(value, snapshot)) return { value, isInvalid: false };
    console.error('[room-protocol-v2] Invalid showdownEquity snapshot', state.showdownEquity);
    if (!this.memory.of(roomId).recovery) this.context.operations.requestRoomState(roomId);
    return { value: undefined, isInvalid: true };
  }
}

export function readSnapshot(frame: JsonRecord, field: StateField): RoomProtocolSnapshot | null {
  const source = frame[field];
  if (!isRecord(source)) return null;
  if (source.players != null && !Array.isArray(source.players)) return null;

  const text = (name: string): string | null => toText(frame[name]) ?? toText(source[name]);
  const number = (name: string): number | null => toFiniteNumber(frame[name]) ?? toFiniteNumber(source[name]);
  const roomId = text('roomId');
  const gameId = text('gameId');
  const handId = text('handId');
  const stateVersion = number('stateVersion');
  if (!roomId || !gameId || !handId || stateVersion === null) return null;

  return {
    roomId,
    gameId,
    handId,
    stateVersion,
    seq: number('seq') ?? stateVersion,
    lastAppliedGameplaySequence: number('lastAppliedGameplaySequence') ?? undefined,
    serverTime: text('serverTime') ?? undefined,
    state: readTableState({ ...source, ...readPoolIdentity(frame), name: readName(frame) ?? readName(source) }),
  };
}

/** A pool's table may be named as such by the frame alone. */
function readPoolIdentity(frame: JsonRecord): JsonRecord {
  const { seatingMode, quickJoinGroupId, quickJoinEnabled } = frame;
  if (seatingMode !== 'pool' || !toText(quickJoinGroupId)) return {};
  const pool = { seatingMode, quickJoinGroupId };
  return typeof quickJoinEnabled === 'boolean' ? { ...pool, quickJoinEnabled } : pool;
}

function readName({ name }: JsonRecord): string | undefined {
  return (typeof name === 'string' && name.trim()) || undefined;
}
