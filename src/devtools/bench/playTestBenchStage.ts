import type { Timers } from '../../core/environment';
import { gameplayEventBus } from '../../core/rooms/gameplayEventBus';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { BLIND_PLACEMENT_MS } from '../../table/seat/BlindPlacement';
import type { ForcedBetPlacementCue } from '../../table/seat/forcedBets';
import type { TestBenchStagePlan } from './prepareTestBenchStage';

const FORCED_BET_INTERVAL_MS = 180;

interface TestBenchScreen {
  readonly timers: Timers;
  /** From here on the plan counts as played, even if another table takes the place of this one. */
  readonly onBegin: () => void;
  readonly showRoom: (room: IJoinedRoomState) => void;
  readonly showCue: (cue: ForcedBetPlacementCue | null) => void;
}

/** Plays a plan on the table that is on the screen now. Returns what ends it. */
export function playTestBenchStage(plan: TestBenchStagePlan, screen: TestBenchScreen): () => void {
  const { timers, onBegin, showRoom, showCue } = screen;
  const { events, forcedBets, initialState } = plan;
  const running: unknown[] = [];
  const after = (delayMs: number, action: () => void): void => {
    running.push(timers.setTimeout(action, delayMs));
  };

  // Not at once: a table that is drawn and taken away again in the same moment has played nothing.
  after(0, () => {
    onBegin();
    for (const event of events) gameplayEventBus.publish(event);
  });
  for (const [index, { roomState, cue }] of forcedBets.entries()) {
    after((index + 1) * FORCED_BET_INTERVAL_MS, () => {
      showRoom(roomState);
      showCue(cue);
    });
  }
  if (forcedBets.length > 0) {
    after((forcedBets.length + 1) * FORCED_BET_INTERVAL_MS + 1, () => showCue(null));
    after(forcedBets.length * FORCED_BET_INTERVAL_MS + BLIND_PLACEMENT_MS, () => showRoom(initialState));
  }
  return () => {
    for (const timer of running) timers.clearTimeout(timer);
  };
}
