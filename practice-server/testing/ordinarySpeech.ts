import { toList, type JsonRecord } from '../../src/protocol/values';
import { changeState, hideRecords, leaveOut, type Dialect, type Message, type Moment } from '../links/dialects/Dialect';
import { randomBelow, type Random } from '../poker/random';

type Rewrite = (messages: readonly Message[], moment: Moment) => Message[];

/** They needn't name their request, but some servers do. */
const namelessAnswers: readonly string[] = [
  'addPlayerResult',
  'registerWithTicketResult',
  'rebuyResult',
  'addonResult',
  'error',
  'joinFailed',
  'sitFailed',
  'sitFailedNoMoney',
];
const arrivals: readonly string[] = ['joinSuccessful', 'joinInClient'];
const PROMISE_MS = 1_500;
const LAST_WORD_MS = 500;

/** Ordinary servers say each thing once and in order, and differ in how they say it. This is one of them. */
export function chooseSpeech(random: Random): Dialect {
  const named = namelessAnswers.filter(() => random() < 0.2);
  const habits = [hideRefusals, answerAlone, promiseSeats, complainAboutAddOns, delayChips(), keepSeats()];
  const rewrites = [
    ...habits.filter(() => random() < 0.4),
    tournamentNames[randomBelow(tournamentNames.length, random)]!,
    each(({ answers, data, event }) => (answers && named.includes(event) ? { ...data, requestId: answers } : data)),
  ];
  return { say: (messages, moment) => rewrites.reduce((said, rewrite) => rewrite(said, moment), [...messages]) };
}

function each(tell: (message: Message) => JsonRecord): Rewrite {
  return (messages) => messages.map((message) => ({ ...message, data: tell(message) }));
}

/** At tables. Lists always know both ids. */
const tournamentNames: readonly Rewrite[] = [
  each(({ data }) => data),
  nameTournaments(({ tournamentGameId }) => ({ tournamentGameId })),
  nameTournaments(({ tournamentGameId }) => ({ tournamentId: tournamentGameId })),
];

function nameTournaments(choose: (names: JsonRecord) => JsonRecord): Rewrite {
  const rename = (record: JsonRecord): JsonRecord =>
    record.tournamentGameId ? { ...leaveOut(record, ['tournamentGameId', 'tournamentId']), ...choose(record) } : record;
  return each(({ data, event }) =>
    arrivals.includes(event) || event === 'stateUpdate' ? rename(changeState(data, rename)) : data,
  );
}

/** The books know nothing of what was refused. */
const hideRefusals = each(({ data, event }) =>
  event === 'cashRecoverySnapshot' ? hideRecords(data, ({ status }) => status === 'rejected') : data,
);

/** The books say only what they are asked. */
const answerAlone: Rewrite = (messages) =>
  messages.filter(({ data, event }) => event !== 'cashRecoverySnapshot' || data.queryId !== undefined);

/** Whoever asks for a seat may have it with the next hand. Then he doesn't get it. */
const promiseSeats: Rewrite = (messages, { clock, say }) =>
  messages.map((message) => {
    const { answers, data, event, type } = message;
    // Who has only asked for the terms hears the refusal at once.
    if (event !== 'sitFailed' || !answers) return message;
    clock.setTimeout(() => say(message), PROMISE_MS);
    return { type, event: 'sitSuccessNextRound', data: { roomId: data.roomId } };
  });

const complainAboutAddOns: Rewrite = (messages) =>
  messages.map((message) => {
    const { data, event, type } = message;
    if (event !== 'addonResult' || data.result === 'success') return message;
    return { type, event: 'error', data: { gameId: data.tournamentId, message: 'You can’t buy this add-on.' } };
  });

/** Chips that were bought at a tournament come to its table with the next hand. */
function delayChips(): Rewrite {
  /** What each table has told its player: his chips, and whether they stay so until the next hand. */
  const told = new Map<unknown, { handId: unknown; balance: unknown; isHeld: boolean }>();
  const isSold = ({ data, event }: Message): boolean =>
    (event === 'rebuyResult' && data.success === true) || (event === 'addonResult' && data.result === 'success');
  return (messages) =>
    messages.map((message) => {
      const { handId, roomId, tournamentGameId } = message.data;
      const known = told.get(roomId);
      if (!known && !tournamentGameId) return message;
      return changeOwnSeat(message, (seat) => {
        const isHeld = known?.handId === handId && (known?.isHeld || messages.some(isSold));
        const balance = isHeld ? known!.balance : seat.balance;
        told.set(roomId, { handId, balance, isHeld: isHeld === true });
        return { ...seat, balance };
      });
    });
}

/** Until the hand is over, a table lists who has left it, and has one more word for him. */
function keepSeats(): Rewrite {
  /** By table: the last message that has shown him there, and his seat in it. */
  const lastWords = new Map<unknown, { message: Message; seat: JsonRecord; hasLeft?: true }>();
  return (messages, { clock, say }) =>
    messages.map((message) => {
      const { data, event } = message;
      const last = lastWords.get(data.roomId);
      if (last && !last.hasLeft && event === 'leaveSuccessful' && data.action === 'leaveRoom' && !data.deferred) {
        last.hasLeft = true;
        clock.setTimeout(() => say(last.message), LAST_WORD_MS);
      }
      const isSameHand = last?.hasLeft && data.handId === last.message.data.handId;
      if (isSameHand && event === 'joinSuccessful')
        return changePlayers(message, (players) => [...players, last!.seat]);
      return changeOwnSeat(message, (seat) => {
        if (event === 'stateUpdate') lastWords.set(data.roomId, { message, seat });
        return seat;
      });
    });
}

function changeOwnSeat(message: Message, change: (seat: JsonRecord) => JsonRecord): Message {
  return changePlayers(message, (players, { playerSeatIndex }) =>
    players.map((player) => (player.seatIndex === playerSeatIndex ? change(player) : player)),
  );
}

function changePlayers(message: Message, change: (players: JsonRecord[], state: JsonRecord) => JsonRecord[]): Message {
  const data = changeState(message.data, (state) =>
    state.players ? { ...state, players: change(toList<JsonRecord>(state.players), state) } : state,
  );
  return { ...message, data };
}
