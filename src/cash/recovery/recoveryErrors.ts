import type { MergeError } from './mergeRecords';

/** Pass as soon as the server answers again. */
const transientErrors = [
  'cashRecoveryTimeout',
  'cashRecoveryTransportUnavailable',
  'cashRecoveryBusy',
  'cashRecoveryUnavailable',
] as const;
export type TransientRecoveryError = (typeof transientErrors)[number];

/** Stay until the next sign-in: something contradicts itself, and no later answer makes that good. */
export type LastingRecoveryError =
  | MergeError
  | 'cashRecoveryCacheUnreadable'
  | 'cashRecoveryCacheWriteFailed'
  | 'cashRecoveryInvalidQueryId'
  | 'cashRecoveryInvalidRequest'
  | 'cashRecoveryInvalidSnapshot'
  | 'cashRecoveryLookupConflict'
  | 'cashRecoveryManualAdmissionConflict'
  | 'cashRecoveryManualJournalCapacity'
  | 'cashRecoveryManualJournalUnavailable'
  | 'cashRecoveryManualRequestIdConflict'
  | 'cashRecoveryPaginationLimit'
  | 'cashRecoveryQueueCapacity'
  | 'cashRecoveryUnexpectedSimulatedAccount';

export type RecoveryError = TransientRecoveryError | LastingRecoveryError;

export function isTransient(error: RecoveryError): error is TransientRecoveryError {
  return (transientErrors as readonly string[]).includes(error);
}
