import type { UserState } from '../../core/model/AppState';
import GameRoomTestBenchSurface from '../../devtools/bench/GameRoomTestBenchSurface';
import { testBenchRoomId } from '../../devtools/bench/state/testBenchRoomId';
import { testBenchWindows } from './testBenchWindows';
import { useTestBenchWindowIds } from './useTestBenchWindowIds';

/** The bench in the main view. */
export default function GameRoomTestBenchPage({ userState }: { userState: UserState }) {
  return (
    <GameRoomTestBenchSurface
      roomId={testBenchRoomId}
      userState={userState}
      windows={testBenchWindows}
      openWindowCount={useTestBenchWindowIds().length}
    />
  );
}
