import type { TournamentRecord } from '../../protocol/tournament';
import { isRecord, toIdentifier, toList, type JsonRecord } from '../../protocol/values';

/** By which lists tell tournaments apart. */
export const keyOfTournament = ({ gameId }: TournamentRecord): string => gameId;

/** The one id by which lists, look-ups and requests know a tournament. */
export function resolveTournamentGameId(item: unknown): string | null {
  return (isRecord(item) && listOwnIds(item)[0]) || null;
}

export function findScheduleItemByGameId(items: unknown, gameId: string | null | undefined): JsonRecord | undefined {
  if (!gameId) return undefined;
  return toList(items)
    .filter(isRecord)
    .find((item) => listOwnIds(item).includes(gameId));
}

/** A template's id is none of them: many tournaments bear it. */
function listOwnIds(item: JsonRecord): string[] {
  const templateId = toIdentifier(item.tournamentTemplateId);
  return [item.gameId, item.id].map(toIdentifier).filter((id) => id !== null && id !== templateId) as string[];
}
