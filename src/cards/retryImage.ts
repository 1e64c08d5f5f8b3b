/** Milliseconds before each further attempt to fetch a picture that has failed. */
const RETRY_WAITS_MS = [300, 600, 900];

const runningRetries = new Map<string, Promise<boolean>>();

/** Whether a picture that has failed comes in the end. Cards that wait for the same one share the attempts. */
export function retryImage(source: string, load: (source: string) => Promise<unknown>): Promise<boolean> {
  const running = runningRetries.get(source) ?? attempt(source, load).finally(() => runningRetries.delete(source));
  runningRetries.set(source, running);
  return running;
}

async function attempt(source: string, load: (source: string) => Promise<unknown>): Promise<boolean> {
  for (const waitMs of RETRY_WAITS_MS) {
    await new Promise((resolve) => setTimeout(resolve, waitMs));
    try {
      await load(source);
      return true;
    } catch {
      console.error(`Failed to load card image: ${source}`);
    }
  }
  return false;
}
