import { toText, type JsonRecord } from '../../../src/protocol/values';
import { changeState, leaveOut, type Dialect, type Message } from './Dialect';

const NAMES = ['gameId', 'tournamentGameId', 'tournamentId'] as const;

const answers: readonly string[] = [
  'addPlayerResult',
  'registerWithTicketResult',
  'rebuyResult',
  'addonResult',
  'error',
  'playerUnregistered',
  'tournamentEnded',
  'tournamentEliminationStatus',
];
const joins: readonly string[] = ['joinSuccessful', 'joinInClient'];

/** Answers bear a field of their own for the tournament, and a player is led to a table by that name alone. */
export function nameByGame(): Dialect {
  return {
    say: (messages) =>
      messages.map((message) => {
        const tournamentGameId = findName(message);
        if (joins.includes(message.event)) return { ...message, data: forgetAtTable(message.data, 'tournamentId') };
        if (!answers.includes(message.event) || !tournamentGameId) return message;
        return { ...message, data: { ...leaveOut(message.data, NAMES), tournamentGameId } };
      }),
  };
}

/** Every tournament has a second id. Players are led to their tables, offered chips and answered by that one. */
export function nameByTournament(): Dialect {
  const tournamentIds = new Map<string, string>();
  const offers = ['rebuyOffer', 'addonOffer'];
  const learn = (data: JsonRecord): void => {
    const [gameId, tournamentId] = [toText(data.tournamentGameId), toText(data.tournamentId)];
    if (gameId && tournamentId) tournamentIds.set(gameId, tournamentId);
  };
  const tell = (message: Message): JsonRecord => {
    const { data, event } = message;
    learn(data);
    if (joins.includes(event)) return forgetAtTable(data, 'tournamentGameId');
    const gameId = findName(message);
    const tournamentId = gameId && tournamentIds.get(gameId);
    if (!tournamentId || ![...answers, ...offers].includes(event)) return data;
    return { ...leaveOut(data, NAMES), tournamentId };
  };
  return {
    say: (messages) => messages.map((message) => ({ ...message, data: tell(message) })),
    hear: (message) => {
      const known = [...tournamentIds].find(([, tournamentId]) => tournamentId === message.data.gameId);
      return known ? { ...message, data: { ...message.data, gameId: known[0] } } : message;
    },
  };
}

function forgetAtTable(data: JsonRecord, name: string): JsonRecord {
  return leaveOut(
    changeState(data, (state) => leaveOut(state, [name])),
    [name],
  );
}

/** By which the server itself calls the tournament. */
function findName({ data }: Message): string | undefined {
  return NAMES.map((name) => toText(data[name])).find((id) => id !== null) ?? undefined;
}
