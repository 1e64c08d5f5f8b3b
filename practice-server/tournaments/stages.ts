import type { TournamentTerms } from './terms';

/** A blind level, or a break between two of them. The last level never ends. */
export interface Stage {
  readonly kind: 'level' | 'scheduledBreak' | 'addOnBreak';
  /** From 1. A break bears the level before it. */
  readonly level: number;
  readonly startsAt: number;
  readonly endsAt: number;
}

/** The blinds and the breaks follow the clock alone, so all of them are known from the start. */
export function planStages({ addOn, breaks, levels }: TournamentTerms, startsAt: number): Stage[] {
  const stages: Stage[] = [];
  const add = (kind: Stage['kind'], level: number, durationMs: number): void => {
    const start = stages.at(-1)?.endsAt ?? startsAt;
    stages.push({ kind, level, startsAt: start, endsAt: start + durationMs });
  };
  for (const [index, { durationMs }] of levels.entries()) {
    const level = index + 1;
    if (level === levels.length) {
      add('level', level, Infinity);
      break;
    }
    add('level', level, durationMs);
    if (addOn?.afterLevel === level) add('addOnBreak', level, addOn.durationMs);
    else if (breaks && level % breaks.everyLevels === 0) add('scheduledBreak', level, breaks.durationMs);
  }
  return stages;
}

export function findStage(stages: readonly Stage[], now: number): Stage {
  return stages.find((stage) => now < stage.endsAt) ?? stages.at(-1)!;
}
