/*
 * Adds fields with the value null to snapshots, results and records that lack them, and passes
 * other events through unchanged. The nulls are always spread first, so that a field which the
 * message does have, even a false or a zero, replaces its null.
 */
import { toList, type JsonRecord } from '../../../src/protocol/values';
import { changeState, sayEach } from './Dialect';

const atTable = { tournamentGameId: null, tournamentId: null, isFinalTournamentTable: null, addonEndsAt: null };
const ofResult = { winAmount: null, balanceAfterSettlement: null };
const ofMoney = { requestId: null, quickJoinGroupId: null, roomId: null, operationId: null, reason: null };
const ofRecord = { ...ofMoney, participationState: null, result: null };

/** What isn't said is null. */
export const nulls = sayEach(({ data, event }) => {
  switch (event) {
    case 'stateUpdate':
      return changeState(data, (state) => ({ ...atTable, ...state }));
    case 'gameplayEvent':
      // Without this check, an event that has no winners would gain a list of them.
      return data.winners ? fillIn(data, 'winners', ofResult) : data;
    case 'cashRecoverySnapshot':
      return { queryId: null, reason: null, requestDisposition: null, ...fillIn(data, 'records', ofRecord) };
    case 'quickJoinSnapshot':
      return fillIn(data, 'participations', ofMoney);
    case 'quickJoinUpdate':
    case 'balanceUpdateResult':
      // Here the message is itself the record, so the fields are added at its top and not in a
      // list.
      return { ...ofMoney, cashParticipationId: null, currency: null, ...data };
    default:
      return data;
  }
});

function fillIn(data: JsonRecord, list: string, nothing: JsonRecord): JsonRecord {
  return { ...data, [list]: toList<JsonRecord>(data[list]).map((entry) => ({ ...nothing, ...entry })) };
}
