import { Suspense } from 'react';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';
import { isDeveloperAccount } from '../isDeveloperAccount';

/** Without it there is only nothing to see, and nobody to tell but a developer. */
const DetachedHost = lazyPart(() => import('./GameRoomTestBenchDetachedHost'), () => null);

/** The bench's own windows, which only developers fetch and see. */
export function TestBenchWindows() {
  const isDeveloper = useAppState(({ user }) => isDeveloperAccount(user.username));
  if (!isDeveloper) return null;
  return (
    <Suspense fallback={null}>
      <DetachedHost />
    </Suspense>
  );
}
