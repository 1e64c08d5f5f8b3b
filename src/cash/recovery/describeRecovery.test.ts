/*
 * Checks the sentence that tells why cash recovery blocks funding, and the ids listed after it.
 * One shared state holds a single manual admission; each case varies the error, the records or
 * that admission.
 */
import { expect, it } from 'vitest';
import type { CashRecoveryState } from '../../core/model/cashState';
import { createRecord, participationOf } from '../testing/recoveryFixtures';
import { describeCashRecovery } from './describeRecovery';

const state = { reconciliationRecordIds: [], manualAdmissionRequestIds: ['m1'] } as unknown as CashRecoveryState;

it('names the cause and up to three open items', () => {
  const reload = createRecord({ kind: 'reload', status: 'pending' });
  // The middle record is a seated player and must not be listed. The third has no request id, so
  // its operation id stands in.
  const records = [reload, createRecord(), { ...reload, recordId: '3', requestId: undefined, operationId: 'o3' }];
  expect(describeCashRecovery({ ...state, error: 'cashRecoveryTimeout' }, records)).toBe(
    'Cash recovery needs confirmation (cash Recovery Timeout). Check status or contact support. ' +
      'reload: request-1; reload: o3; manual admission: m1',
  );
  // With neither request nor operation id, the participation id is shown.
  expect(describeCashRecovery(state, [{ ...reload, requestId: undefined }])).toBe(
    'Confirming cash admission, reload or exit automatically. ' +
      `reload: ${participationOf('a')}; manual admission: m1`,
  );
  expect(describeCashRecovery({ ...state, manualAdmissionRequestIds: [] }, [])).toBe(
    'Checking account cash recovery before another buy-in.',
  );
});
