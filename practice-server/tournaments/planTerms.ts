/*
 * Makes the full terms of one tournament from a series and a start time, dividing durations by
 * `speed`: at speed 2, four minutes of late registration become two.
 */
import type { TournamentSeries } from './programme';
import type { TournamentTerms } from './terms';

/** One tournament of a series. `speed`: how many times faster than ordinary its time passes. */
export function planTerms(
  { openForMs, templateId, terms }: TournamentSeries,
  startsAt: number,
  speed = 1,
): TournamentTerms {
  const { addOn, breaks, lateRegistrationMs, levels } = terms;
  // Built from the series and the start alone, so planning the same tournament again gives the
  // same id, under which the book keeps its entries.
  const gameId = `${templateId}-${startsAt.toString(36)}`;
  return {
    ...terms,
    gameId,
    tournamentId: `${gameId}-t`,
    templateId,
    registrationOpensAt: startsAt - openForMs / speed,
    startsAt,
    lateRegistrationMs: lateRegistrationMs / speed,
    levels: levels.map((level) => ({ ...level, durationMs: level.durationMs / speed })),
    breaks: breaks && { ...breaks, durationMs: breaks.durationMs / speed },
    addOn: addOn && { ...addOn, durationMs: addOn.durationMs / speed },
  };
}
