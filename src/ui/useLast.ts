import { useState } from 'react';

/** What is there, else what was there last: a dialog, say, still shows it while it closes. */
export function useLast<Value>(value: Value | null): Value | null {
  const [last, setLast] = useState(value);
  if (value !== null && value !== last) setLast(value);
  return value ?? last;
}
