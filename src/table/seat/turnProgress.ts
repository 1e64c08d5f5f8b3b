/** The clock of a recorded hand. */
export interface TurnTimerClock {
  nowMs: () => number;
  running: boolean;
  /** The recording brings no sounds: the timer makes its own. */
  derivedAudioEnabled: boolean;
}

export interface TurnProgress {
  /** What is left of the turn, in percent. */
  readonly progress: number;
  readonly remainingSeconds: number;
}

const GREEN_HUE = 140;

export function measureTurn(turnSeconds: number, turnStartTime: string, nowMs: number): TurnProgress {
  const startMs = Date.parse(turnStartTime);
  if (Number.isNaN(startMs) || turnSeconds <= 0) {
    return { progress: 0, remainingSeconds: Math.max(0, turnSeconds) };
  }
  const elapsedSeconds = Math.max(0, nowMs - startMs) / 1000;
  const remainingSeconds = Math.max(0, turnSeconds - elapsedSeconds);
  return { progress: (remainingSeconds / turnSeconds) * 100, remainingSeconds };
}

/** Green while there is time, red at its end. */
export function hueForProgress(progress: number): number {
  return Math.round((Math.min(Math.max(progress, 0), 100) / 100) * GREEN_HUE);
}
