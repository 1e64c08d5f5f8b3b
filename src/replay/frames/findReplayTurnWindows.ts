import type { ReplayFrame } from '../document/HandReplayDocument';

/** One decision: from the frame in which the player's turn began to that of the action. */
export interface ReplayTurnWindow {
  playerId: string;
  startFrameIndex: number;
  actionFrameIndex: number;
}

export function findReplayTurnWindows(timeline: readonly ReplayFrame[]): ReplayTurnWindow[] {
  const windows: ReplayTurnWindow[] = [];
  let previousActionIndex = -1;
  for (const [actionFrameIndex, { event }] of timeline.entries()) {
    if (event.kind !== 'playerAction') continue;
    const { playerId } = event;
    const startFrameIndex =
      findTurnStart(timeline, playerId, actionFrameIndex, previousActionIndex) ??
      findFirstTurnState(timeline, playerId, actionFrameIndex, previousActionIndex);
    if (startFrameIndex !== null) windows.push({ playerId, startFrameIndex, actionFrameIndex });
    previousActionIndex = actionFrameIndex;
  }
  return windows;
}

function findTurnStart(
  timeline: readonly ReplayFrame[],
  playerId: string,
  actionIndex: number,
  previousActionIndex: number,
): number | null {
  for (let index = actionIndex - 1; index > previousActionIndex; index -= 1) {
    const { event } = timeline[index]!;
    if (event.kind === 'turnStarted' && event.playerId === playerId) return index;
  }
  return null;
}

/** Recordings without turn events tell by their states whose turn it was; the last action may have begun it. */
function findFirstTurnState(
  timeline: readonly ReplayFrame[],
  playerId: string,
  actionIndex: number,
  previousActionIndex: number,
): number | null {
  const isOnTurn = (index: number): boolean => timeline[index]?.state.activePlayerId === playerId;
  if (!isOnTurn(actionIndex - 1)) return null;
  let start = actionIndex - 1;
  while (start > Math.max(previousActionIndex, 0) && isOnTurn(start - 1)) start -= 1;
  return start;
}
