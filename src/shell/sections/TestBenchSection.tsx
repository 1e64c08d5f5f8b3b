import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';
import { isDeveloperAccount } from '../isDeveloperAccount';

const TestBenchPage = lazyPart(() => import('../testBench/GameRoomTestBenchPage'));

/** Empty for everybody else. */
export function TestBenchSection() {
  const userState = useAppState(({ user }) => user);
  return isDeveloperAccount(userState.username) && <TestBenchPage userState={userState} />;
}
