import { toList, type JsonRecord } from '../../../src/protocol/values';
import { changeState, sayEach } from './Dialect';

const atTable = { tournamentGameId: null, tournamentId: null, isFinalTournamentTable: null, addonEndsAt: null };
const ofResult = { winAmount: null, balanceAfterSettlement: null };

/** What isn't said is null. */
export const nulls = sayEach(({ data, event }) => {
  if (event === 'stateUpdate') return changeState(data, (state) => ({ ...atTable, ...state }));
  if (event !== 'gameplayEvent' || !data.winners) return data;
  return { ...data, winners: toList<JsonRecord>(data.winners).map((winner) => ({ ...winner, ...ofResult })) };
});
