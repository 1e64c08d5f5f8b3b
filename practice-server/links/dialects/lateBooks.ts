import { toList, toRecord, type JsonRecord } from '../../../src/protocol/values';
import { changeState, hideRecords, leaveOut, sayEach, type Dialect, type Message } from './Dialect';

/** Longer than a client asks for a request that got lost with its link. */
export const UNWRITTEN_MS = 150_000;

/**
 * Money is taken, and written down, minutes after a seat or chips were promised. A seat that was taken during a hand is
 * only kept for the player until the next one.
 */
export function lateRecords(): Dialect {
  /** Stays that have been dealt in, or needn't wait for it. */
  const begun = new Set<unknown>();
  const note = ({ cashParticipationId, isWaitingForNextHand }: JsonRecord): void => {
    if (cashParticipationId && !isWaitingForNextHand) begun.add(cashParticipationId);
  };
  const keepSeat = (player: JsonRecord): JsonRecord => {
    const isKept = player.cashParticipationId && !begun.has(player.cashParticipationId);
    return isKept ? { ...leaveOut(player, ['cashParticipationId']), seatPending: true } : player;
  };
  return {
    say: (messages, moment) => {
      const now = moment.clock.now();
      for (const { data } of messages) listPlayers(data).forEach(note);
      const isUnwritten = ({ createdAt }: JsonRecord): boolean => now - Date.parse(String(createdAt)) < UNWRITTEN_MS;
      const tell = ({ data, event }: Message): JsonRecord =>
        event === 'cashRecoverySnapshot' ? hideRecords(data, isUnwritten) : changePlayers(data, keepSeat);
      return sayEach(tell).say(messages, moment);
    },
  };
}

/** Who waits for a seat in a pool is "pending", and the books don't know him yet. */
export const pendingJoins = sayEach(({ data, event }) => {
  switch (event) {
    case 'quickJoinUpdate':
      return delay(data);
    case 'quickJoinSnapshot':
      return { ...data, participations: toList<JsonRecord>(data.participations).map(delay) };
    case 'cashRecoverySnapshot':
      return hideRecords(data, (record) => record.participationState === 'queued');
    default:
      return data;
  }
});

function delay(participation: JsonRecord): JsonRecord {
  if (participation.status !== 'queued') return participation;
  return { ...leaveOut(participation, ['cashParticipationId']), status: 'pending' };
}

function listPlayers({ roomState, state }: JsonRecord): JsonRecord[] {
  return toList<JsonRecord>(toRecord(state ?? roomState).players);
}

function changePlayers(data: JsonRecord, change: (player: JsonRecord) => JsonRecord): JsonRecord {
  return changeState(data, (state) =>
    state.players ? { ...state, players: toList<JsonRecord>(state.players).map(change) } : state,
  );
}
