import { useEffect, useState } from 'react';
import { createBrowserEnvironment } from '../../core/browserEnvironment';
import type { UserState } from '../../core/model/AppState';
import { useStore } from '../../ui/useStore';
import { describeTestBench } from './describeTestBench';
import styles from './GameRoomTestBenchSurface.module.css';
import { TestBenchAlignmentGrid } from './TestBenchAlignmentGrid';
import { TestBenchGameRoom } from './TestBenchGameRoom';
import { NO_GRID } from './testBenchGridOptions';
import { TestBenchSurfaceStore, type TestBenchWindows } from './TestBenchSurfaceStore';
import { GameRoomTestBenchControls } from './toolbar/GameRoomTestBenchControls';

interface GameRoomTestBenchSurfaceProps {
  roomId: string;
  windows: TestBenchWindows;
  userState: UserState;
  openWindowCount?: number;
  /** The surface has a window of its own. */
  isDetached?: boolean;
}

/** One bench: its table, the lines over it and its toolbar. */
export default function GameRoomTestBenchSurface(props: GameRoomTestBenchSurfaceProps) {
  const { roomId, windows, userState, openWindowCount = 0, isDetached = false } = props;
  const [store] = useState(() => new TestBenchSurfaceStore(createBrowserEnvironment(window).timers, windows));
  useEffect(() => store.dispose, [store]);
  const state = useStore(store);
  const configuration = { ...state, occupiedSeatCount: state.occupiedSeats[state.variant] };
  return (
    <div
      className={styles.surface}
      {...describeTestBench(configuration)}
      data-game-room-test-bench-surface={roomId}
      data-game-room-test-bench-forced-bet-revision={state.forcedBetRevision}
      data-game-room-test-bench-detached={isDetached}
    >
      <TestBenchGameRoom
        roomId={roomId}
        userState={userState}
        configuration={configuration}
        isDetached={isDetached}
        streetRevision={state.streetRevision}
        forcedBetRevision={state.forcedBetRevision}
        controlsOpen={state.controlsOpen}
        onControlsOpenChange={store.changeControlsOpen}
      />
      {state.grid !== NO_GRID && <TestBenchAlignmentGrid grid={state.grid} />}
      {state.controlsOpen && (
        <GameRoomTestBenchControls
          state={state}
          store={store}
          isDetached={isDetached}
          openWindowCount={openWindowCount}
        />
      )}
    </div>
  );
}
