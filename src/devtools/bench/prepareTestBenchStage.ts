import type { UserState } from '../../core/model/AppState';
import type { GameplayEvent } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { buildTestBenchForcedBetPlan, type TestBenchForcedBetStep } from './simulations/buildTestBenchForcedBetPlan';
import { buildTestBenchSettlementEvent } from './simulations/buildTestBenchSettlementEvent';
import { buildTestBenchStreetReplay } from './simulations/buildTestBenchStreetReplay';
import { buildTestBenchRoomState } from './state/buildTestBenchRoomState';
import type { TestBenchConfiguration } from './TestBenchConfiguration';

/** Each rises when its simulation is asked for; 0: never yet. */
export interface TestBenchRevisions {
  readonly street: number;
  readonly forcedBets: number;
}

interface TestBenchStageRequest {
  readonly roomId: string;
  readonly userState: UserState;
  readonly configuration: TestBenchConfiguration;
  readonly revisions: TestBenchRevisions;
  /** What was played already isn't played again. */
  readonly played: TestBenchRevisions;
}

/** The table as it is first drawn, and what happens on it then. */
export interface TestBenchStagePlan {
  readonly initialState: IJoinedRoomState;
  /** Told to the table as soon as it is there. */
  readonly events: readonly GameplayEvent[];
  readonly forcedBets: readonly TestBenchForcedBetStep[];
  /** The revision that counts as played once the plan has begun. */
  readonly plays: Partial<TestBenchRevisions>;
}

export function prepareTestBenchStage(request: TestBenchStageRequest): TestBenchStagePlan {
  const { roomId, userState, configuration, revisions, played } = request;
  const room = buildTestBenchRoomState({
    roomId,
    viewerUserId: userState.id,
    viewerUsername: userState.username,
    viewerAvatarUrl: userState.avatarUrl,
    configuration,
    baseUrl: './',
  });
  const nothing = { initialState: room, events: [], forcedBets: [], plays: {} };
  if (configuration.winnerPresentationVisible) {
    const settlement = buildTestBenchSettlementEvent(room);
    return { ...nothing, events: settlement ? [settlement] : [] };
  }
  if (isDue(revisions.forcedBets, played.forcedBets)) {
    const { initialState, steps } = buildTestBenchForcedBetPlan(room, revisions.forcedBets);
    return { ...nothing, initialState, forcedBets: steps, plays: { forcedBets: revisions.forcedBets } };
  }
  if (configuration.mode === 'river' && isDue(revisions.street, played.street)) {
    return { ...nothing, ...buildTestBenchStreetReplay(room, revisions.street), plays: { street: revisions.street } };
  }
  return nothing;
}

function isDue(revision: number, played: number): boolean {
  return Number.isSafeInteger(revision) && revision > 0 && revision !== played;
}
