/** Any call on another window may fail once that window has gone; nothing depends on the outcome then. */
export function attempt<T>(action: () => T): T | null {
  try {
    return action();
  } catch {
    return null;
  }
}
