import type { TournamentRecord, TournamentStatus } from '../../protocol/tournament';
import { isRecord, toList, toText, type JsonRecord } from '../../protocol/values';

const statuses: readonly string[] = [
  'registering',
  'registration',
  'late_registration',
  'starting',
  'running',
  'paused',
  'completed',
  'cancelled',
] satisfies TournamentStatus[];

const gameTypes: readonly string[] = ['texas', 'aof', 'omaha'];

/** By which lists tell tournaments apart. */
export const keyOfTournament = ({ gameId }: TournamentRecord): string => gameId;

/** Null for a status that this client doesn't know. */
export function normalizeTournamentStatus(status: unknown): TournamentStatus | null {
  const name = readName(status);
  if (name === 'scheduled') return 'registration';
  return statuses.includes(name) ? (name as TournamentStatus) : null;
}

export function statusOrRegistration(status: unknown): TournamentStatus {
  return normalizeTournamentStatus(status) ?? 'registration';
}

export function normalizeGameType(gameType: unknown): string | null {
  const name = readName(gameType);
  return gameTypes.includes(name) ? name : null;
}

/** The one id by which lists, look-ups and requests know a tournament. A template's id is none. */
export function resolveTournamentGameId(item: unknown): string | null {
  if (!isRecord(item)) return null;
  const isOwn = (id: unknown): boolean => toText(id) !== null && id !== item.tournamentTemplateId;
  return ([item.gameId, item.id].find(isOwn) as string | undefined) ?? null;
}

export function findScheduleItemByGameId(items: unknown, gameId: string | null | undefined): JsonRecord | undefined {
  if (!gameId) return undefined;
  return toList(items)
    .filter(isRecord)
    .find(
      (item) =>
        resolveTournamentGameId(item) === gameId || (item.id === gameId && item.id !== item.tournamentTemplateId),
    );
}

function readName(value: unknown): string {
  return typeof value === 'string' ? value.trim().toLowerCase() : '';
}
