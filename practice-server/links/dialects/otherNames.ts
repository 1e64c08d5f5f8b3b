import { toText, type JsonRecord } from '../../../src/protocol/values';
import { changeState, leaveOut, sayEach, type Dialect } from './Dialect';

const NAMES = ['gameId', 'tournamentGameId', 'tournamentId'] as const;

const named: readonly string[] = [
  'addPlayerResult',
  'registerWithTicketResult',
  'rebuyOffer',
  'rebuyResult',
  'addonOffer',
  'addonResult',
  'error',
  'playerUnregistered',
  'tournamentEnded',
  'tournamentEliminationStatus',
];

/** Offers, answers and news of a tournament bear its game id, in the field that tables have for it. */
export const nameByGame = sayEach(({ data, event }) => {
  const tournamentGameId = findName(data);
  if (event === 'joinSuccessful' || event === 'joinInClient') return forgetAtTable(data, 'tournamentId');
  return named.includes(event) && tournamentGameId ? { ...leaveOut(data, NAMES), tournamentGameId } : data;
});

/** Every tournament has a second id, by which the server answers. Whoever is led to a table learns both. */
export function nameByTournament(): Dialect {
  const tournamentIds = new Map<string, string>();
  return sayEach(({ data, event }) => {
    const { tournamentGameId, tournamentId } = data;
    if (tournamentGameId && tournamentId) tournamentIds.set(String(tournamentGameId), String(tournamentId));
    if (event === 'joinSuccessful') return forgetAtTable(data, 'tournamentGameId');
    const secondId = tournamentIds.get(findName(data) ?? '');
    return named.includes(event) && secondId ? { ...leaveOut(data, NAMES), tournamentId: secondId } : data;
  });
}

function forgetAtTable(data: JsonRecord, name: string): JsonRecord {
  return leaveOut(
    changeState(data, (state) => leaveOut(state, [name])),
    [name],
  );
}

/** By which the server itself calls the tournament. */
function findName(data: JsonRecord): string | null {
  return NAMES.map((name) => toText(data[name])).find((id) => id !== null) ?? null;
}
