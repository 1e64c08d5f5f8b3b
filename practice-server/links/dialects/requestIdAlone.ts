import { leaveOut, sayEach } from './Dialect';

/** What else the answers say of whom they concern. */
const otherNames = new Map<string, readonly string[]>([
  ['addPlayerResult', ['gameId']],
  ['registerWithTicketResult', ['gameId']],
  ['rebuyResult', ['gameId']],
  ['addonResult', ['tournamentId']],
  ['error', ['gameId']],
  ['joinFailed', ['roomId']],
  ['sitFailed', ['roomId']],
  ['sitFailedNoMoney', ['roomId']],
]);

/** Answers name the request, and nothing else. */
export const requestIdAlone = sayEach(({ data, event }) =>
  data.requestId ? leaveOut(data, otherNames.get(event) ?? []) : data,
);
