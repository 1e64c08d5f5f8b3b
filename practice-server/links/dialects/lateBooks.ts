import { toList, toRecord, type JsonRecord } from '../../../src/protocol/values';
import { changeState, hideRecords, leaveOut, sayEach, type Dialect, type Message } from './Dialect';

/** Longer than a client asks for a request that got lost with its link. */
export const UNWRITTEN_MS = 150_000;

/**
 * Money is taken, and written down, minutes after a seat or chips were promised. A seat that was taken during a hand is
 * only kept for the player until the next one. If he leaves a pool's table before that, he hears that his quick join is
 * cancelled, and then that he is out.
 */
export function lateRecords(): Dialect {
  /** Stays that have been dealt in, or needn't wait for it. */
  const begun = new Set<unknown>();
  /** By pools, since the server was started. */
  const promised = new Set<unknown>();
  const note = ({ cashParticipationId, isWaitingForNextHand }: JsonRecord): void => {
    if (cashParticipationId && !isWaitingForNextHand) begun.add(cashParticipationId);
  };
  const keepSeat = (player: JsonRecord): JsonRecord => {
    const isKept = player.cashParticipationId && !begun.has(player.cashParticipationId);
    return isKept ? { ...leaveOut(player, ['cashParticipationId']), seatPending: true } : player;
  };
  const delaySeat = (participation: JsonRecord): JsonRecord => {
    const { cashParticipationId, reason, status } = participation;
    if (status === 'seating') promised.add(cashParticipationId);
    if (!promised.has(cashParticipationId) || begun.has(cashParticipationId)) return participation;
    if (reason === 'leftTable') return { ...leaveOut(participation, ['reason']), status: 'cancelled' };
    return status === 'seated' ? { ...participation, status: 'seating' } : participation;
  };
  return {
    say: (messages, moment) => {
      const now = moment.clock.now();
      for (const { data } of messages) listPlayers(data).forEach(note);
      const isUnwritten = ({ createdAt }: JsonRecord): boolean => now - Date.parse(String(createdAt)) < UNWRITTEN_MS;
      const tell = ({ data, event }: Message): JsonRecord => {
        if (event === 'cashRecoverySnapshot') return hideRecords(data, isUnwritten);
        if (event === 'quickJoinSnapshot') return changeParticipations(data, delaySeat);
        return event === 'quickJoinUpdate' ? delaySeat(data) : changePlayers(data, keepSeat);
      };
      const said = sayEach(tell).say(messages, moment);
      return [...said.filter(isCancellation), ...said.filter((message) => !isCancellation(message))];
    },
  };
}

function isCancellation({ data, event }: Message): boolean {
  return event === 'quickJoinUpdate' && data.status === 'cancelled';
}

/** Who waits for a seat in a pool is "pending", and the books don't know him yet. */
export const pendingJoins = sayEach(({ data, event }) => {
  switch (event) {
    case 'quickJoinUpdate':
      return delay(data);
    case 'quickJoinSnapshot':
      return changeParticipations(data, delay);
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

function changeParticipations(data: JsonRecord, change: (participation: JsonRecord) => JsonRecord): JsonRecord {
  return { ...data, participations: toList<JsonRecord>(data.participations).map(change) };
}

function listPlayers({ roomState, state }: JsonRecord): JsonRecord[] {
  return toList<JsonRecord>(toRecord(state ?? roomState).players);
}

function changePlayers(data: JsonRecord, change: (player: JsonRecord) => JsonRecord): JsonRecord {
  return changeState(data, (state) =>
    state.players ? { ...state, players: toList<JsonRecord>(state.players).map(change) } : state,
  );
}
