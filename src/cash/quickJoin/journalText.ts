/*
 * Turns a ledger into JSON and reads it back from three layouts: version 3, version 2 and one
 * without a version. `listRecords` brings each layout to one plain list, and `addRecord` checks
 * its entries and puts them into the ledger. Only then can the latest key and the preferred
 * requests be resolved, since both must point at records already there. Retired ids join the
 * filter of used ids last, before the ledger is tidied.
 */
import { isRecord, parseJson, type JsonRecord } from '../../protocol/values';
import { isCashRequestId } from '../vocabulary/cashShapes';
import { getRecordKey, isResolved, type Participation } from './participation';
import { isGroupId, isLeaveIntentId, isRoomId, readStoredParticipation } from './participationFields';
import { HISTORY_LIMIT, QuickJoinLedger, RECORD_LIMIT, UNCERTAIN_LIMIT, type CompletedExit } from './QuickJoinLedger';

const VERSION = 3;
const EARLIER_VERSION = 2;
/**
 * Counted in UTF-16 units, not bytes. A text of exactly this length is still read; one unit more
 * and it isn't even parsed.
 */
const TEXT_LENGTH_LIMIT = 262_144;

/** The journal's text. Approvals are kept for the record only, so they go first when the text grows too long. */
export function writeJournal(ledger: QuickJoinLedger): string {
  const text = write(ledger, ledger.participations);
  if (text.length <= TEXT_LENGTH_LIMIT) return text;
  return write(
    ledger,
    ledger.participations.map((record) => ({ ...record, durableApproval: undefined })),
  );
}

function write(ledger: QuickJoinLedger, records: Participation[]): string {
  // `JSON.stringify` leaves out keys that are `undefined`, which is how `durableApproval` and
  // `ownershipConflict` vanish from the text. The spread of `exitingParticipations` gives the
  // pairs of id and exit that `isExitEntry` expects.
  return JSON.stringify({
    version: VERSION,
    participations: records.map((record) => ({ ...record, ownershipConflict: undefined })),
    latestRequestId: ledger.latestKey,
    retiredRequestIds: [...ledger.retiredRequestIds],
    exitingParticipations: [...ledger.exitingParticipations],
    latestRequestIdsByGroup: Object.fromEntries(ledger.preferredByGroup),
    capacityExceeded: ledger.capacityExceeded,
    submittedIdFilter: ledger.submittedIds.toString(),
  });
}

/**
 * Reads a journal's text into an empty ledger. False at the first thing that can't be trusted; what was read until
 * then stays, for the player to see.
 */
export function readJournal(text: string, ledger: QuickJoinLedger): boolean {
  const document = text.length <= TEXT_LENGTH_LIMIT ? parseJson(text) : undefined;
  if (!isRecord(document) || !isFlagOrAbsent(document.capacityExceeded)) return false;
  const records = listRecords(document, ledger.accountId);
  // `every` stops at the first refused record, so those before it are already in the ledger.
  const isRead = records !== null && records.every((record) => addRecord(ledger, record));
  if (!isRead) return false;
  ledger.latestKey = findLatestKey(document, ledger);
  // Journals without a version carry no history, so none is asked of them.
  if (document.version !== undefined && !readHistory(document, ledger)) return false;
  for (const requestId of ledger.retiredRequestIds) ledger.submittedIds.add(requestId);
  ledger.tidy();
  return true;
}

function listRecords(document: JsonRecord, accountId: string): unknown[] | null {
  if (document.version === VERSION) return readList(document.participations, RECORD_LIMIT);
  if (document.version === EARLIER_VERSION) {
    const { state, unknownOwners } = document;
    const isStateValid = state === null || readStoredParticipation(state, accountId) !== null;
    const uncertain = readList(unknownOwners, UNCERTAIN_LIMIT);
    // The state goes after the uncertain records because `findLatestKey` falls back to the last
    // key for this version.
    return isStateValid && uncertain ? [...uncertain, ...(state === null ? [] : [state])] : null;
  }
  return document.version === undefined ? listFirstRecords(document) : null;
}

/** The earliest journals hold one record, with the ids of others whose outcome was open. */
function listFirstRecords(document: JsonRecord): unknown[] | null {
  const { requestId, unresolvedPreviousRequestId: previousId = '', unresolvedRequestIds = [] } = document;
  const otherIds = readList(unresolvedRequestIds, UNCERTAIN_LIMIT);
  if (!otherIds || ![...otherIds, previousId].every((id) => id === '' || isCashRequestId(id))) return null;
  // Drops blanks, repeats and the document's own request, which would otherwise be refused as a
  // duplicate by `addRecord`. With request A, other ids [B, A] and previous id B, only B is left,
  // and the list becomes the document and B.
  const openIds = new Set([...otherIds, previousId].filter((id) => id !== '' && id !== requestId));
  // Nothing but the id is known, so the record is made to count as uncertain until the server
  // settles it.
  const open = [...openIds].map((id) => ({
    requestId: id,
    quickJoinGroupId: '',
    status: 'pending',
    reconciliationRequired: true,
  }));
  return [document, ...open];
}

function addRecord(ledger: QuickJoinLedger, value: unknown): boolean {
  const record = readStoredParticipation(value, ledger.accountId);
  if (!record || ledger.has(record)) return false;
  const { requestId, quickJoinGroupId, roomId } = record;
  // A stored leave that is final and has the reason `leftTable` counts as a confirmed exit,
  // provided that pool and table are known.
  const hasLeft = record.finalLeaveConfirmed && record.status === 'idle' && record.reason === 'leftTable';
  // Looked up before `put`, so that the test below judges the record preferred until now. A
  // resolved one gives way to the later record of its pool; an open one keeps its place.
  const preferred = ledger.findByRequest(ledger.preferredByGroup.get(quickJoinGroupId));
  ledger.put(hasLeft && quickJoinGroupId && roomId ? { ...record, participationExitConfirmed: true } : record);
  if (requestId) ledger.submittedIds.add(requestId);
  if (requestId && preferred && isResolved(preferred)) ledger.preferredByGroup.set(quickJoinGroupId, requestId);
  return true;
}

function findLatestKey(document: JsonRecord, ledger: QuickJoinLedger): string | null {
  const keys = ledger.participations.map(getRecordKey);
  // Despite its name the field holds a record key, which may be a table placeholder, so it is
  // compared with keys and not tested as a request id.
  const isNamed = document.version === VERSION && keys.includes(document.latestRequestId as string);
  return isNamed ? (document.latestRequestId as string) : (keys.at(-1) ?? null);
}

function readHistory(document: JsonRecord, ledger: QuickJoinLedger): boolean {
  const retiredIds = readList(document.retiredRequestIds, HISTORY_LIMIT);
  const exits = readList(document.exitingParticipations, HISTORY_LIMIT);
  if (!retiredIds || !exits || !readPreferred(document.latestRequestIdsByGroup, ledger)) return false;
  // Both lists are checked in full before either is added. The preferred requests have been set by
  // then and stay even if this fails.
  if (!retiredIds.every(isCashRequestId) || !exits.every(isExitEntry)) return false;
  for (const requestId of retiredIds) ledger.retiredRequestIds.add(requestId);
  for (const [requestId, exit] of exits) ledger.exitingParticipations.set(requestId, exit);
  // Compares sizes, which works only because the ledger starts empty: three ids with one repeated
  // leave a set of two, and the journal is refused.
  const hasDuplicates =
    ledger.retiredRequestIds.size < retiredIds.length || ledger.exitingParticipations.size < exits.length;
  if (hasDuplicates) return false;
  const { capacityExceeded, submittedIdFilter } = document;
  // The flag can only be raised here; a stored `false` doesn't clear one that reading the records
  // has set.
  ledger.capacityExceeded ||= capacityExceeded === true;
  // The stored filter is merged, so ids added along with the records stay in it.
  return submittedIdFilter === undefined || ledger.submittedIds.addAll(submittedIdFilter);
}

function readPreferred(value: unknown, ledger: QuickJoinLedger): boolean {
  // Without stored preferences, those that `addRecord` chose remain.
  if (value === undefined) return true;
  const entries = isRecord(value) ? Object.entries(value) : null;
  if (!entries || entries.length > RECORD_LIMIT) return false;
  return entries.every(([groupId, requestId]) => {
    const record = isCashRequestId(requestId) ? ledger.findByRequest(requestId) : undefined;
    // A preference must name a record already read, and one of that same pool.
    if (!record || !isGroupId(groupId) || record.quickJoinGroupId !== groupId) return false;
    ledger.preferredByGroup.set(groupId, record.requestId);
    return true;
  });
}

function isExitEntry(value: unknown): value is [string, CompletedExit] {
  if (!Array.isArray(value) || value.length !== 2 || !isCashRequestId(value[0]) || !isRecord(value[1])) return false;
  const { finalLeaveConfirmed, leaveIntentId, roomId } = value[1];
  if (!isRoomId(roomId) || finalLeaveConfirmed !== true) return false;
  return leaveIntentId === undefined || isLeaveIntentId(leaveIntentId);
}

/**
 * A list over the limit is refused whole, not cut, since a cut would silently lose entries.
 */
function readList(value: unknown, limit: number): unknown[] | null {
  return Array.isArray(value) && value.length <= limit ? value : null;
}

function isFlagOrAbsent(value: unknown): boolean {
  return value === undefined || typeof value === 'boolean';
}
