import { isRecord, type JsonRecord } from '../../../src/protocol/values';
import { changeState, leaveOut, sayEach, type Dialect, type Message } from './Dialect';

const head = ['name', 'serverTime', 'type', 'tournamentGameId', 'tournamentId'];

/** What clients know, or can do without. */
const optional = new Map<string, readonly string[]>([
  ['joinSuccessful', head],
  ['joinInClient', head],
  ['stateUpdate', head],
  ['playerTurn', ['playerId', 'stateVersion']],
  ['sitOptionsResponse', ['seatIndex', 'currency', 'currencyType', 'exchangeCurrencyValue']],
  ['quickJoinUpdate', ['seatIndex', 'cashParticipationId']],
  ['rebuyResult', ['success']],
  ['addonOffer', ['maxPerPlayer']],
  ['addonResult', ['chipsGranted']],
  ['tournamentEliminationStatus', ['tournamentName', 'eliminationTime', 'position']],
  ['tournamentEnded', ['name', 'position', 'winnerInformation', 'rankingData', 'closeLastTableUponWinSeconds']],
]);
const optionalAtTable = ['isTournamentTable', 'isActive', 'currencyType', 'playerSeatIndex', 'playerSatCount'];

/** Of tables and tournaments, whatever may be left out is left out. */
export const fewWords = sayEach(({ data, event }) => {
  if (event === 'leaveSuccessful' && isPlainExit(data)) return { roomId: data.roomId };
  return changeState(leaveOut(data, optional.get(event) ?? []), (state) => leaveOut(state, optionalAtTable));
});

/** Any other word than this one would need its name. */
function isPlainExit({ action, deferred, leaveIntentId }: JsonRecord): boolean {
  return action === 'leaveRoom' && deferred === false && !leaveIntentId;
}

/** Who signs in hears who he is, who comes to a lobby that he is there, and all else afterwards. */
export const shortWelcome: Dialect = {
  say: (messages) => messages.flatMap(welcome),
};

function welcome(message: Message): Message[] {
  const { data, event, type } = message;
  if (event === 'loginSuccess') {
    const { balance, id, sessionToken, username } = data;
    return [{ type, event, data: { balance, id, sessionToken, username } }];
  }
  if (type !== 'lobby' || event !== 'joinSuccessful' || !isRecord(data.lobbyData)) return [message];
  const lobby = { type: data.type };
  return [
    { type, event, data: lobby },
    { type, event: 'lobbyUpdate', data: { ...lobby, ...data.lobbyData } },
  ];
}
