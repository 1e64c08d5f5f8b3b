/** Milliseconds before each further attempt to fetch a picture that has failed. */
const RETRY_WAITS_MS = [300, 600, 900];

const runningRetries = new Map<string, Promise<boolean>>();

type LoadImage = (source: string) => Promise<unknown>;

/** Whether a picture that has failed comes in the end. Those who wait for the same one share the attempts. */
export function retryImage(source: string, load: LoadImage, kind = 'card image'): Promise<boolean> {
  const running =
    runningRetries.get(source) ?? attempt(source, load, kind).finally(() => runningRetries.delete(source));
  runningRetries.set(source, running);
  return running;
}

async function attempt(source: string, load: LoadImage, kind: string): Promise<boolean> {
  for (const waitMs of RETRY_WAITS_MS) {
    await new Promise((resolve) => setTimeout(resolve, waitMs));
    // The browser may keep a page that once came in its place.
    await fetch(source, { cache: 'reload', mode: 'no-cors' }).catch(() => {});
    try {
      await load(source);
      return true;
    } catch {
      console.error(`Failed to load ${kind}: ${source}`);
    }
  }
  return false;
}
