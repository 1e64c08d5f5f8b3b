import { useEffect, useState, type RefObject } from 'react';
import { createBrowserEnvironment } from '../../core/browserEnvironment';
import type { UserState } from '../../core/model/AppState';
import { DETACHED_TABLE_ASPECT_RATIO } from '../../table/geometry/tableScale';
import type { ForcedBetPlacementCue } from '../../table/seat/forcedBets';
import GameRoomView from '../../table/view/GameRoomView';
import type { GameRoomViewProps } from '../../table/model/GameRoomViewProps';
import { useDebugCardAccess } from '../debugCards/DebugCardAccessProvider';
import { LazyDebugPanel } from '../debugPanel/LazyDebugPanel';
import { createTestBenchOperations } from './createTestBenchOperations';
import { describeTestBench } from './describeTestBench';
import { playTestBenchStage } from './playTestBenchStage';
import { prepareTestBenchStage, type TestBenchRevisions } from './prepareTestBenchStage';
import type { TestBenchConfiguration } from './TestBenchConfiguration';
import styles from './TestBenchGameRoomStage.module.css';

interface TestBenchGameRoomStageProps extends Pick<
  GameRoomViewProps,
  | 'isDetached'
  | 'additionalHeaderActions'
  | 'appearanceSelectorOpen'
  | 'onAppearanceSelectorOpenChange'
  | 'appearanceSelectorExpandedSections'
  | 'onAppearanceSelectorExpandedSectionsChange'
> {
  roomId: string;
  userState: UserState;
  /** Complete and without contradictions. */
  configuration: TestBenchConfiguration;
  revisions: TestBenchRevisions;
  /** Outlives the stage. */
  played: RefObject<TestBenchRevisions>;
}

/** The real table over a record that no server has sent. It is drawn anew for every other configuration. */
export function TestBenchGameRoomStage(props: TestBenchGameRoomStageProps) {
  const { roomId, userState, configuration, revisions, played, ...viewProps } = props;
  const [plan] = useState(() =>
    prepareTestBenchStage({ roomId, userState, configuration, revisions, played: played.current }),
  );
  const [roomState, setRoomState] = useState(plan.initialState);
  const [forcedBetPlacementCue, setForcedBetPlacementCue] = useState<ForcedBetPlacementCue | null>(null);
  const [operations] = useState(() =>
    createTestBenchOperations(plan.initialState, userState.id, (change) =>
      setRoomState((room) => ({ ...room, ...change(room) })),
    ),
  );
  useEffect(
    () =>
      playTestBenchStage(plan, {
        timers: createBrowserEnvironment(window).timers,
        onBegin: () => (played.current = { ...played.current, ...plan.plays }),
        showRoom: setRoomState,
        showCue: setForcedBetPlacementCue,
      }),
    [plan, played],
  );
  return (
    <div
      className={styles.stage}
      {...describeTestBench(configuration)}
      data-game-room-test-bench-room={roomId}
      data-game-room-test-bench-mode={configuration.mode}
      data-game-room-test-bench-uses-production-game-room
      data-game-room-test-bench-debug-cards-visible={false}
      data-game-room-test-bench-debug-snapshot-present={false}
      data-game-room-test-bench-viewer-seated
    >
      <GameRoomView
        {...operations}
        {...viewProps}
        roomState={roomState}
        userState={userState}
        isSingleRoomView
        tableCardsVisible={configuration.tableCardsVisible}
        debugCardAccess={useDebugCardAccess()}
        debugCardsVisible={false}
        forcedBetPlacementCue={forcedBetPlacementCue}
        desktopTableAspectRatioOverride={DETACHED_TABLE_ASPECT_RATIO}
        appearanceSelectorMode="debug"
        DebugPanel={LazyDebugPanel}
        isTurnTimerDiscreet
      />
    </div>
  );
}
