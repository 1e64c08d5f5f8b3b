import { toList, toRecord, type JsonRecord } from '../../../src/protocol/values';
import { changeState, hideRecords, leaveOut, sayEach, type Dialect, type Message } from './Dialect';

/** Dollars are "usd" in one message and "Usd" in the next. */
export function smallCurrencies(): Dialect {
  let spelling = 'usd';
  return sayEach(({ data }) => {
    spelling = spelling === 'usd' ? 'Usd' : 'usd';
    const spell = (name: string, value: unknown): unknown =>
      name === 'currency' && value === 'USD' ? spelling : value;
    return JSON.parse(JSON.stringify(data), spell) as JsonRecord;
  });
}

/** What became of money is told without the table, and who asks for a request isn't told again which one it was. */
export const namelessSeats = sayEach(({ data, event }) => {
  if (event !== 'cashRecoverySnapshot') return data;
  const isNamed = toRecord(data.lookup).requestId !== undefined;
  return changeRecords(data, (record) =>
    leaveOut(record, ['roomId', 'reason', 'result', ...(isNamed ? ['requestId'] : [])]),
  );
});

/** A top-up goes by the server's own name for it. */
export const namelessTopUps = sayEach(({ data, event }) => {
  if (event !== 'balanceUpdateResult' || !data.operationId) return data;
  return leaveOut(data, ['requestId', 'cashParticipationId', 'walletAmountUsd', 'walletBalance', 'simulated']);
});

/**
 * Of a request that never came the server says that it doesn't know it, when it is asked, and promises nothing. What it
 * refuses at once it doesn't write down, and of refused chips it doesn't say which request that was.
 */
export const unknownRequests: Dialect = {
  say: (messages) => messages.filter((message) => !isPromise(message)).map(doubt),
};

/** Of a request that never came it says nothing at all: it is missing from the lists. */
export const missingRequests: Dialect = {
  say: (messages, moment) =>
    unknownRequests
      .say(messages, moment)
      .filter(({ data }) => data.reason !== 'requestNotFound')
      .map(listNothing),
};

function listNothing(message: Message): Message {
  const isUnknown = message.event === 'cashRecoverySnapshot' && message.data.status === 'unknown';
  return isUnknown ? { ...message, data: { ...message.data, status: 'ok' } } : message;
}

function doubt(message: Message): Message {
  const { data, event, type } = message;
  const isPromised = data.reason === 'notReceived';
  const unknown = leaveOut(data, ['reason']);
  switch (event) {
    case 'cashRecoverySnapshot':
      return { type, event, data: hideRecords(isPromised ? unknown : data, isRefusal) };
    case 'quickJoinUpdate':
      return isPromised ? { type, event, data: { ...data, status: 'failed', reason: 'requestNotFound' } } : message;
    case 'balanceUpdateResult':
      if (data.status !== 'rejected' || data.operationId) return message;
      if (isPromised) return { type, event, data: { ...unknown, status: 'unknown' } };
      return { type, event: 'balanceUpdateFailed', data: { roomId: data.roomId, reason: data.reason } };
    default:
      return message;
  }
}

/** Chips that were promised first have the name of an operation. */
function isRefusal({ operationId, source, status }: JsonRecord): boolean {
  return source === 'manual' && status === 'rejected' && !operationId;
}

/** An answer names the pool. */
function isPromise({ data, event }: Message): boolean {
  return event === 'quickJoinUpdate' && data.reason === 'notReceived' && !data.quickJoinGroupId;
}

/** While chips are on their way to a seat, its table marks it. */
export const reloadMarks: Dialect = {
  say: (messages) => {
    // Who has just bought them hears what is left in the wallet.
    const purchases = messages.filter(({ data, event }) => event === 'balanceUpdateResult' && 'walletBalance' in data);
    const marked = purchases.map(({ data }) =>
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
