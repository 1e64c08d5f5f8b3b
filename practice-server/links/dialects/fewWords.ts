import { isRecord, toList, type JsonRecord } from '../../../src/protocol/values';
import { changeState, leaveOut, type Dialect, type Message } from './Dialect';

const head = ['name', 'serverTime', 'type', 'tournamentGameId', 'tournamentId'];

/** What clients know, or can do without. */
const optional = new Map<string, readonly string[]>([
  ['loginSuccess', ['authenticated', 'firstname', 'lastname', 'avatarUrl', 'tickets', 'pokerUserSettings']],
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
const optionalOfTopUp = ['requestId', 'cashParticipationId', 'walletAmountUsd', 'walletBalance', 'simulated'];
const optionalOfSeat = ['roomId', 'reason', 'result'];

/** Whatever may be left out is left out. */
export const fewWords: Dialect = {
  say: (messages) => messages.flatMap(leaveLobbyForLater).map((message) => ({ ...message, data: shorten(message) })),
};

/** Who comes to a lobby is told so, and only then what there is. */
function leaveLobbyForLater(message: Message): Message[] {
  const { data, event, type } = message;
  if (type !== 'lobby' || event !== 'joinSuccessful' || !isRecord(data.lobbyData)) return [message];
  const { lobbyData, ...welcome } = data;
  return [
    { type, event, data: welcome },
    { type, event: 'lobbyUpdate', data: { ...welcome, ...lobbyData } },
  ];
}

function shorten({ data, event, type }: Message): JsonRecord {
  if (type === 'lobby') return data;
  const short = changeState(leaveOut(data, optional.get(event) ?? []), (state) => leaveOut(state, optionalAtTable));
  if (event === 'balanceUpdateResult' && data.operationId) return leaveOut(short, optionalOfTopUp);
  if (event === 'leaveSuccessful' && isPlainExit(data)) return { roomId: data.roomId };
  if (event !== 'cashRecoverySnapshot') return short;
  const records = toList<JsonRecord>(data.records).map((record) =>
    isSeat(record) ? leaveOut(record, optionalOfSeat) : record,
  );
  return { ...short, records };
}

function isSeat({ kind, source }: JsonRecord): boolean {
  return kind === 'admission' && source === 'manual';
}

/** Any other word than this one would need its name. */
function isPlainExit({ action, deferred, leaveIntentId }: JsonRecord): boolean {
  return action === 'leaveRoom' && deferred === false && !leaveIntentId;
}
