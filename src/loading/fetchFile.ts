/** So long a server may be silent, before its answer and in the middle of it. */
const PATIENCE_MS = 10_000;
/** A glitch is over by then. */
const PAUSE_MS = 700;

/** The server has answered, but not with the file. */
export class MissingFileError extends Error {}

/**
 * A file of the client, whole. A request that fails, or to which no answer comes, is made once more; then it fails for
 * good, and leaves nothing behind that would stand in the way of the next.
 */
export async function fetchFile(address: string, cache?: RequestCache): Promise<Response> {
  try {
    return await request(address, cache);
  } catch {
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    return request(address, cache);
  }
}

async function request(address: string, cache?: RequestCache): Promise<Response> {
  const patience = new AbortController();
  const giveUp = (): void => patience.abort(new Error(`The server is silent about ${address}`));
  let timer = setTimeout(giveUp, PATIENCE_MS);
  const hear = (): void => {
    clearTimeout(timer);
    timer = setTimeout(giveUp, PATIENCE_MS);
  };
  try {
    const response = await fetch(address, { cache, signal: patience.signal });
    if (response.status >= 500) throw new Error(`No answer about ${address} (${response.status})`);
    if (!response.ok) throw new MissingFileError(`No ${address} (${response.status})`);
    // Some servers answer with their page when they don't have a file.
    if (response.headers.get('Content-Type')?.startsWith('text/html')) throw new MissingFileError(`A page in place of ${address}`);
    return new Response(await readAll(response, hear));
  } finally {
    clearTimeout(timer);
  }
}

async function readAll({ body }: Response, hear: () => void): Promise<Blob> {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  const reader = body!.getReader();
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return new Blob(parts);
    hear();
    parts.push(value);
  }
}
