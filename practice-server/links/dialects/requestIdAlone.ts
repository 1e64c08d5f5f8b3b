import { leaveOut, sayEach } from './Dialect';

/** What else the answers say of whom they concern. */
const otherNames = ['gameId', 'roomId', 'tournamentId'];

/** Answers name the request, and nothing else. */
export const requestIdAlone = sayEach(({ answers, data }) =>
  answers ? { ...leaveOut(data, otherNames), requestId: answers } : data,
);
