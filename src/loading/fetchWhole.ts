/**
 * An answer with all that belongs to it. It may take its time as long as something comes: the request fails when the
 * server is silent for so long, before its answer or in the middle of it.
 */
export async function fetchWhole(
  address: string,
  { signal, ...request }: RequestInit,
  patienceMs: number,
): Promise<Response> {
  const patience = new AbortController();
  const giveUp = (): void => patience.abort(new Error(`The server is silent about ${address}`));
  const obey = (): void => patience.abort(signal?.reason);
  let timer = setTimeout(giveUp, patienceMs);
  const hear = (): void => {
    clearTimeout(timer);
    timer = setTimeout(giveUp, patienceMs);
  };
  if (signal?.aborted) obey();
  signal?.addEventListener('abort', obey);
  try {
    const response = await fetch(address, { ...request, signal: patience.signal });
    return response.body ? new Response(await readAll(response.body, hear), response) : response;
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', obey);
  }
}

async function readAll(body: ReadableStream<Uint8Array<ArrayBuffer>>, hear: () => void): Promise<Blob> {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  const reader = body.getReader();
  hear();
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return new Blob(parts);
    hear();
    parts.push(value);
  }
}
