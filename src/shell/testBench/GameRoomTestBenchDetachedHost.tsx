import { memo, useEffect } from 'react';
import type { UserState } from '../../core/model/AppState';
import { parseTestBenchWindowNumber } from '../../devtools/bench/windows/testBenchWindowIds';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';
import { WindowPortal } from '../windows/WindowPortal';
import { closeGameRoomTestBenchWindow, testBenchWindowManager, testBenchWindows } from './testBenchWindows';
import { useTestBenchWindowIds } from './useTestBenchWindowIds';

const GameRoomTestBenchSurface = lazyPart(() => import('../../devtools/bench/GameRoomTestBenchSurface'));

const WIDTH_PX = 1120;
const HEIGHT_PX = 680;

/** Draws every bench window that is open. They stay while the developer looks at other sections. */
export default function GameRoomTestBenchDetachedHost() {
  const userState = useAppState(({ user }) => user, isSameViewer);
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
      onClose={() => closeGameRoomTestBenchWindow(id)}
      onPopupBlocked={() => closeGameRoomTestBenchWindow(id)}
    >
      <TestBenchDetachedWindowBody windowId={id} userState={userState} />
    </WindowPortal>
  ));
}

interface TestBenchDetachedWindowBodyProps {
  windowId: string;
  userState: UserState;
}

/** Nine tables aren't drawn anew because another window opens. */
const TestBenchDetachedWindowBody = memo(function TestBenchDetachedWindowBody(props: TestBenchDetachedWindowBodyProps) {
  const { windowId, userState } = props;
  useEffect(() => testBenchWindowManager.markReady(windowId), [windowId]);
  return <GameRoomTestBenchSurface roomId={windowId} userState={userState} windows={testBenchWindows} isDetached />;
});

/** What else is known of the developer (the section that he looks at, for one) doesn't show at the tables. */
function isSameViewer(a: UserState, b: UserState): boolean {
  return a.id === b.id && a.username === b.username && a.avatarUrl === b.avatarUrl && a.balance === b.balance;
}
