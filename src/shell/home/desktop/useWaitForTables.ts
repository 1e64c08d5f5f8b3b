import { useWaitForFeed } from '../../../lobbies/useWaitForFeed';
import { useAppState } from '../../AppShellContext';

/** Whether the first tables are still on their way. A lobby that has said that it is empty is not waited for. */
export function useWaitForTables(): boolean {
  const lobby = useAppState((state) => state.lobby);
  const hasAnswered = useAppState((state) => state.cashQuickJoinDiscoveryAvailable);
  return useWaitForFeed(lobby, 'cash') && !hasAnswered;
}
