import { toList, type JsonRecord } from '../../../src/protocol/values';
import { changeState, leaveOut, sayEach, type Dialect, type Message } from './Dialect';

/** Records and results write currencies in small letters, tables in capitals. */
export const smallCurrencies = sayEach(({ data, event }) => {
  if (event === 'cashRecoverySnapshot') return changeRecords(data, writeSmall);
  return event === 'balanceUpdateResult' || event === 'quickJoinUpdate' ? writeSmall(data) : data;
});

function writeSmall(record: JsonRecord): JsonRecord {
  return typeof record.currency === 'string' ? { ...record, currency: record.currency.toLowerCase() } : record;
}

/** What became of a seat is told by the request for it, without its table. */
export const namelessSeats = sayEach(({ data, event }) => {
  if (event !== 'cashRecoverySnapshot') return data;
  return changeRecords(data, (record) => {
    const isSeat = record.kind === 'admission' && record.source === 'manual';
    return isSeat ? leaveOut(record, ['roomId', 'reason', 'result']) : record;
  });
});

/** A top-up goes by the server's own name for it. */
export const namelessTopUps = sayEach(({ data, event }) => {
  if (event !== 'balanceUpdateResult' || !data.operationId) return data;
  return leaveOut(data, ['requestId', 'cashParticipationId', 'walletAmountUsd', 'walletBalance', 'simulated']);
});

/** Of a request that never came the server says that it doesn't know it, and promises nothing. */
export const unknownRequests = sayEach(({ data, event }) => {
  if (data.reason !== 'notReceived') return data;
  if (event === 'cashRecoverySnapshot') return leaveOut(data, ['reason']);
  return event === 'quickJoinUpdate' ? { ...data, status: 'failed', reason: 'requestNotFound' } : data;
});

/** While chips are on their way to a seat, its table marks it. */
export const reloadMarks: Dialect = {
  say: (messages) => {
    const results = messages.filter(({ event }) => event === 'balanceUpdateResult');
    const marked = results.map(({ data }) =>
      messages.find((message) => message.event === 'stateUpdate' && message.data.roomId === data.roomId),
    );
    return messages.map((message) => (marked.includes(message) ? markOwnSeat(message) : message));
  },
};

function markOwnSeat(message: Message): Message {
  const data = changeState(message.data, (state) => ({
    ...state,
    players: toList<JsonRecord>(state.players).map((player) =>
      player.seatIndex === state.playerSeatIndex ? { ...player, reloadPending: true } : player,
    ),
  }));
  return { ...message, data };
}

function changeRecords(data: JsonRecord, change: (record: JsonRecord) => JsonRecord): JsonRecord {
  return { ...data, records: toList<JsonRecord>(data.records).map(change) };
}
