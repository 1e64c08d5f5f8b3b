import { useSyncExternalStore } from 'react';
import { testBenchWindowManager } from './testBenchWindows';

export function useTestBenchWindowIds(): readonly string[] {
  return useSyncExternalStore(testBenchWindowManager.subscribe, testBenchWindowManager.getSnapshot);
}
