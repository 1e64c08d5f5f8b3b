/*
 * Builds one line of text from the recovery state and the records: first the cause, then the ids
 * of what is open. A record is open when its money may still move or when it waits to be
 * reconciled. The open records decide both the wording and the list.
 */
import type { CashRecoveryState } from '../../core/model/cashState';
import { splitCamelCase } from '../../core/splitCamelCase';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isCashRecoveryRecordUnresolved } from './recoveryRecords';

/**
 * Records come before admissions, so with two open records and three admissions just the first
 * admission is named.
 */
const MAX_ITEMS = 3;

/** Why cash recovery blocks funding, with the ids by which support finds the money. */
export function describeCashRecovery(state: CashRecoveryState, records: readonly CashRecoveryRecord[]): string {
  const open = records.filter(
    (record) => isCashRecoveryRecordUnresolved(record) || state.reconciliationRecordIds.includes(record.recordId),
  );
  const recorded = new Set(open.map((record) => record.requestId));
  // An admission whose request already shows up as an open record would otherwise be listed twice.
  const admissions = state.manualAdmissionRequestIds.filter((requestId) => !recorded.has(requestId));
  const items = [
    ...open.map(({ kind, requestId, operationId, cashParticipationId }) => {
      // Not every record has a request or an operation, but each has a participation id, so the
      // last choice always gives something to search for.
      return `${kind}: ${requestId ?? operationId ?? cashParticipationId}`;
    }),
    ...admissions.map((requestId) => `manual admission: ${requestId}`),
  ];
  // With no items the join is empty, and trim removes the space left after the cause.
  return `${describeCause(state, open)} ${items.slice(0, MAX_ITEMS).join('; ')}`.trim();
}

function describeCause(state: CashRecoveryState, open: CashRecoveryRecord[]): string {
  const { error, manualAdmissionRequestIds } = state;
  if (error) {
    return `Cash recovery needs confirmation (${splitCamelCase(error)}). Check status or contact support.`;
  }
  // Must come before the general case below: these records are open too, but waiting alone may not
  // settle them.
  if (open.some((record) => record.legacy || record.status === 'unknown')) {
    return (
      'The server still reports an unresolved cash outcome. Do not replace its funding. ' +
      'Check status or contact support.'
    );
  }
  if (open.length > 0) return 'Confirming cash admission, reload or exit automatically.';
  if (manualAdmissionRequestIds.length > 0) {
    return 'Cash buy-in needs confirmation. Checking the original action; do not submit replacement funding.';
  }
  return 'Checking account cash recovery before another buy-in.';
}
