import { trimmedOrUndefined } from '../protocol/values';

const DEFAULT_CONCURRENCY = 6;

/** By address, for the life of the page. An image that failed is not tried again. */
const endedLoads = new Set<string>();
const runningLoads = new Map<string, Promise<void>>();

/** Loads an image before it is shown. Resolves when it is there or has failed; never rejects. */
export function preloadImage(address: string | null | undefined): Promise<void> {
  const source = trimmedOrUndefined(address);
  const hasImages = typeof Image !== 'undefined';
  if (!source || !hasImages || endedLoads.has(source)) return Promise.resolve();

  const load = runningLoads.get(source) ?? loadImage(source);
  runningLoads.set(source, load);
  return load;
}

/** Loads them in their order, at most so many at a time, so that what the screen needs now is not held up. */
export async function preloadImages(
  addresses: readonly (string | null | undefined)[],
  { concurrency = DEFAULT_CONCURRENCY }: { concurrency?: number } = {},
): Promise<void> {
  const waiting = new Set(addresses.map(trimmedOrUndefined).filter((address) => address !== undefined)).values();
  const work = async (): Promise<void> => {
    for (const address of waiting) await preloadImage(address);
  };
  await Promise.all(Array.from({ length: Math.max(1, concurrency) }, work));
}

function loadImage(source: string): Promise<void> {
  return new Promise((resolve) => {
    const image = new Image();
    image.decoding = 'async';
    const finish = (): void => {
      runningLoads.delete(source);
      endedLoads.add(source);
      resolve();
    };
    image.addEventListener('load', finish, { once: true });
    image.addEventListener('error', finish, { once: true });
    image.src = source;
  });
}
