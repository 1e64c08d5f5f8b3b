import { useEffect } from 'react';
import type { UserState } from '../../core/model/AppState';
import { parseTestBenchWindowNumber } from '../../devtools/bench/windows/testBenchWindowIds';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';
import { WindowPortal } from '../windows/WindowPortal';
import { testBenchWindowManager, testBenchWindows } from './testBenchWindows';
import { useTestBenchWindowIds } from './useTestBenchWindowIds';

const GameRoomTestBenchSurface = lazyPart(() => import('../../devtools/bench/GameRoomTestBenchSurface'));

const WIDTH_PX = 1120;
const HEIGHT_PX = 680;

/** Draws every bench window that is open. They stay while the developer looks at other sections. */
export default function GameRoomTestBenchDetachedHost() {
  const userState = useAppState(({ user }) => user);
  const windowIds = useTestBenchWindowIds();
  useEffect(() => testBenchWindowManager.closeAll, []);
  return windowIds.map((id) => (
    <WindowPortal
      key={id}
      roomId={id}
      title={`GameRoom Test Bench #${parseTestBenchWindowNumber(id)}`}
      loadingLabel="Loading production GameRoom test bench..."
      width={WIDTH_PX}
      height={HEIGHT_PX}
      onClose={() => testBenchWindowManager.close(id)}
      onPopupBlocked={() => testBenchWindowManager.close(id)}
    >
      <TestBenchDetachedWindowBody windowId={id} userState={userState} />
    </WindowPortal>
  ));
}

interface TestBenchDetachedWindowBodyProps {
  windowId: string;
  userState: UserState;
}

function TestBenchDetachedWindowBody({ windowId, userState }: TestBenchDetachedWindowBodyProps) {
  useEffect(() => testBenchWindowManager.markReady(windowId), [windowId]);
  return <GameRoomTestBenchSurface roomId={windowId} userState={userState} windows={testBenchWindows} isDetached />;
}
