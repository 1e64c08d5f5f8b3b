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

/** What became of money is told by the request for it, without the table. */
export const namelessSeats = sayEach(({ data, event }) => {
  if (event !== 'cashRecoverySnapshot') return data;
  return changeRecords(data, (record) => leaveOut(record, ['roomId', 'reason', 'result']));
});

/** A top-up goes by the server's own name for it. */
export const namelessTopUps = sayEach(({ data, event }) => {
  if (event !== 'balanceUpdateResult' || !data.operationId) return data;
  return leaveOut(data, ['requestId', 'cashParticipationId', 'walletAmountUsd', 'walletBalance', 'simulated']);
});

/** Of a request that never came the server says that it doesn't know it, and promises nothing. */
export const unknownRequests: Dialect = {
  say: (messages) =>
    messages.flatMap((message) => denyRequest(message, { status: 'failed', reason: 'requestNotFound' })),
};

/** Of a quick join that never came the server says nothing at all: it is missing from the lists. */
export const missingRequests: Dialect = {
  say: (messages) => messages.flatMap((message) => denyRequest(message, null)),
};

/** `ofQuickJoin`: what the server says when it is asked about one. */
function denyRequest(message: Message, ofQuickJoin: JsonRecord | null): Message[] {
  const { data, event } = message;
  if (data.reason !== 'notReceived') return [message];
  if (event === 'balanceUpdateResult')
    return [{ ...message, data: { ...leaveOut(data, ['reason']), status: 'unknown' } }];
  if (event !== 'quickJoinUpdate') return [{ ...message, data: leaveOut(data, ['reason']) }];
  const isAnswer = ofQuickJoin && data.quickJoinGroupId;
  return isAnswer ? [{ ...message, data: { ...data, ...ofQuickJoin } }] : [];
}

/** While chips are on their way to a seat, its table marks it: until the server speaks of the table again. */
export function reloadMarks(): Dialect {
  const done = new Set<unknown>();
  const isNews = ({ data, event }: Message): boolean =>
    event === 'balanceUpdateResult' && data.status === 'completed' && !done.has(data.operationId);
  return {
    say: (messages) => {
      const news = messages.filter(isNews);
      for (const { data } of news) done.add(data.operationId);
      const marked = news.map(({ data }) =>
        messages.find((message) => message.event === 'stateUpdate' && message.data.roomId === data.roomId),
      );
      return messages.map((message) => (marked.includes(message) ? markOwnSeat(message) : message));
    },
  };
}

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
