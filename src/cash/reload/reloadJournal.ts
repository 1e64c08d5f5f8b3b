import type { CashReloadObservationContext } from '../../core/model/cashState';
import { isRecord, parseJson, toRecord } from '../../protocol/values';
import { isFinal, readReloadEntry, type CashReloadEntry } from './reloadEntries';
import { isName } from './reloadNames';
import {
  cashReloadObservationKey,
  copyClosure,
  copyContext,
  isCashReloadObservationContext,
  isDurableClosure,
  type CashReloadDurableClosure,
} from './reloadObservations';

/** A full storage may recover; a corrupt or overflowing journal doesn't. */
export type ReloadErrorKind = 'storage' | 'corrupt' | 'overflow';

/** What one account's page remembers of its reloads. Replaced, never changed in place. */
export interface CashReloadJournal {
  /** Reloads whose outcome nobody here knows yet, oldest first. */
  readonly owners: readonly CashReloadEntry[];
  /** Settled ones, kept so that a repeated outcome is recognised. */
  readonly completed: readonly CashReloadEntry[];
  /** Seats of all-in-or-fold pools that were left with every reload settled. */
  readonly resolvedObservations: readonly CashReloadObservationContext[];
  readonly durableClosures: readonly CashReloadDurableClosure[];
  readonly error?: string;
  readonly errorKind?: ReloadErrorKind;
}

export const OWNER_LIMIT = 64;
/** Of each of the three histories. */
export const HISTORY_LIMIT = 128;

const VERSION = 2;
const ERROR_LENGTH = 300;

export const emptyJournal: CashReloadJournal = {
  owners: [],
  completed: [],
  resolvedObservations: [],
  durableClosures: [],
};

export function writeReloadJournal(journal: CashReloadJournal): string {
  const { owners, completed, resolvedObservations, durableClosures, error, errorKind } = journal;
  return JSON.stringify({
    version: VERSION,
    owners,
    completed,
    ...(resolvedObservations.length > 0 && { resolvedObservations }),
    ...(durableClosures.length > 0 && { durableClosures }),
    ...(error && { error, errorKind }),
  });
}

/** `isIntact`: false when something in the text can't be trusted. What could be read before that is kept. */
export function readReloadJournal(text: string, accountId: string): { content: CashReloadJournal; isIntact: boolean } {
  const document = toRecord(parseJson(text));
  const readEntry = (entry: unknown): CashReloadEntry | null => readReloadEntry(entry, accountId);
  const owners = readList(document.owners, OWNER_LIMIT, readEntry);
  const completed = readList(document.completed, HISTORY_LIMIT, readEntry);
  if (document.version !== VERSION || !owners || !completed || owners.some(isFinal) || !completed.every(isFinal)) {
    return { content: emptyJournal, isIntact: false };
  }
  const resolvedObservations = readObservations(document.resolvedObservations, accountId);
  const durableClosures = readClosures(document.durableClosures);
  const content = {
    owners,
    completed,
    resolvedObservations: resolvedObservations ?? [],
    durableClosures: durableClosures ?? [],
    ...readError(document),
  };
  return { content, isIntact: resolvedObservations !== null && durableClosures !== null };
}

/** The journal's first form: nothing but a list of tables. */
export function readFirstJournal(text: string): { content: CashReloadJournal; isIntact: boolean } {
  const roomIds = readList(parseJson(text), OWNER_LIMIT, (roomId) => (isName(roomId) ? roomId : null));
  const owners = [...new Set(roomIds)].map((roomId): CashReloadEntry => ({
    roomId,
    participationId: '',
    status: 'unknown',
    reason: 'legacyOutcomeUnknown',
  }));
  return { content: { ...emptyJournal, owners }, isIntact: roomIds !== null };
}

/** Null unless it is a list within its limit, all of whose items can be read. */
function readList<T>(list: unknown, limit: number, read: (item: unknown) => T | null): T[] | null {
  if (!Array.isArray(list) || list.length > limit) return null;
  const items = list.map(read).filter((item) => item !== null);
  return items.length === list.length ? items : null;
}

function readObservations(list: unknown, accountId: string): CashReloadObservationContext[] | null {
  if (list === undefined) return [];
  const read = (value: unknown): CashReloadObservationContext | null => {
    if (!isCashReloadObservationContext(value) || value.gameType !== 'aof') return null;
    return value.accountId === accountId ? copyContext(value) : null;
  };
  const contexts = readList(list, HISTORY_LIMIT, read);
  return contexts && areDistinct(contexts.map(cashReloadObservationKey)) ? contexts : null;
}

function readClosures(list: unknown): CashReloadDurableClosure[] | null {
  if (list === undefined) return [];
  const closures = readList(list, HISTORY_LIMIT, (value) => (isDurableClosure(value) ? copyClosure(value) : null));
  return closures && areDistinct(closures.map((closure) => closure.cashParticipationId)) ? closures : null;
}

function readError(document: unknown): Pick<CashReloadJournal, 'error' | 'errorKind'> {
  const { error, errorKind } = isRecord(document) ? document : {};
  if (typeof error !== 'string' || !error) return {};
  const isKnown = errorKind === 'storage' || errorKind === 'overflow';
  return { error: error.slice(0, ERROR_LENGTH), errorKind: isKnown ? errorKind : 'corrupt' };
}

function areDistinct(keys: string[]): boolean {
  return new Set(keys).size === keys.length;
}
