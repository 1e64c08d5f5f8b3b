import { HandReplaySourceError } from './HandReplaySourceError';

/** The origin of a web page's address; fails for any other kind of address. */
export function normalizeParentOrigin(text: string): string {
  try {
    const { origin, protocol } = new URL(text.trim());
    if (origin !== 'null' && (protocol === 'http:' || protocol === 'https:')) return origin;
    throw new Error('Unsupported parent origin protocol');
  } catch (error) {
    const reason = (error instanceof Error && error.message) || 'invalid origin';
    throw new HandReplaySourceError(
      'invalid_parent_origin',
      `The hand replay parent origin must be an absolute HTTP(S) origin: ${reason}`,
    );
  }
}

/** Null where the browser names no web page from which this one was opened. */
export function referrerOrigin(referrer: string): string | null {
  try {
    return normalizeParentOrigin(referrer);
  } catch {
    return null;
  }
}
