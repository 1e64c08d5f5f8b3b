import { useCallback, useState } from 'react';

/** What could not be shown here, and is not tried again for as long as the component lives. */
export function useFailures(): [failures: ReadonlySet<string>, addFailure: (failure: string) => void] {
  const [failures, setFailures] = useState<ReadonlySet<string>>(new Set());
  const addFailure = useCallback(
    (failure: string) => setFailures((known) => (known.has(failure) ? known : new Set([...known, failure]))),
    [],
  );
  return [failures, addFailure];
}
