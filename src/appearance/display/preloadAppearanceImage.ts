/** What was being prepared is no longer wanted. */
export function createAppearanceAbortError(): Error {
  const error = new Error('Appearance preparation was cancelled');
  error.name = 'AbortError';
  return error;
}

export function isAppearanceAbortError(error: unknown): boolean {
  return error instanceof Error && error.name === 'AbortError';
}

/** Settles when the picture can be drawn without a wait. The document is that of the window which will show it. */
export async function preloadAppearanceImage(source: string, document: Document, signal: AbortSignal): Promise<void> {
  if (signal.aborted) throw createAppearanceAbortError();
  const image = document.createElement('img');
  image.decoding = 'async';
  await loadImage(image, source, signal);
  if (signal.aborted) throw createAppearanceAbortError();
  try {
    await image.decode();
  } catch (error) {
    if (signal.aborted) throw createAppearanceAbortError();
    // Some drawings have no pixels to decode, and show all the same.
    if (image.naturalWidth <= 0) throw error;
  }
}

function loadImage(image: HTMLImageElement, source: string, signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const finish = (settle: () => void): void => {
      image.removeEventListener('load', load);
      image.removeEventListener('error', fail);
      signal.removeEventListener('abort', abort);
      settle();
    };
    const load = (): void => finish(resolve);
    const fail = (): void => finish(() => reject(new Error('Appearance image failed to load')));
    const abort = (): void => {
      image.removeAttribute('src');
      finish(() => reject(createAppearanceAbortError()));
    };
    image.addEventListener('load', load);
    image.addEventListener('error', fail);
    signal.addEventListener('abort', abort);
    image.src = source;
  });
}
