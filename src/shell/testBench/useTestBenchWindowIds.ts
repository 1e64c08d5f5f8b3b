/*
 * Gives a component the window ids that the test bench's manager holds, through the shared store
 * hook.
 */
import { useStore } from '../../ui/useStore';
import { testBenchWindowManager } from './testBenchWindows';

export function useTestBenchWindowIds(): readonly string[] {
  return useStore(testBenchWindowManager);
}
