import type { MainThread } from './MainThread';

export interface FrameCost {
  /** "gameplayEvent playerAction", "stateUpdate flop". */
  name: string;
  /** Until the record has it, all callbacks have run and the table is drawn. In milliseconds of work, as the next. */
  script: number;
  /** Its share in the layout of the table's next picture, which shows all that has come since the last one. */
  layout: number;
}

/** What each frame of a table cost the page, by the marks of `markFrames`. */
export function listFrameCosts({ marks }: MainThread): FrameCost[] {
  const costs: FrameCost[] = [];
  const waiting = new Map<string, FrameCost[]>();
  let arrived = { name: '', workedMs: 0 };
  let layoutBegan = 0;
  for (const { name, workedMs } of marks) {
    const [, roomId = '', step = ''] = /^(t\d+) (.+)$/.exec(name) ?? [];
    if (step.endsWith(' arrived')) arrived = { name: step.replace(' arrived', ''), workedMs };
    if (step === 'frame handled') {
      const cost = { name: arrived.name, script: workedMs - arrived.workedMs, layout: 0 };
      costs.push(cost);
      waiting.set(roomId, [...(waiting.get(roomId) ?? []), cost]);
    }
    if (step === 'layout begins') layoutBegan = workedMs;
    if (step === 'layout done') {
      const shown = waiting.get(roomId) ?? [];
      for (const cost of shown) cost.layout = (workedMs - layoutBegan) / shown.length;
      waiting.delete(roomId);
    }
  }
  return costs;
}
