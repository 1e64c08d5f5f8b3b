import { fetchWhole } from './fetchWhole';

const PATIENCE_MS = 10_000;
/** A glitch is over by then. */
const PAUSE_MS = 700;

/** The server has answered, but not with the file. */
export class MissingFileError extends Error {}

/**
 * A file of the client, whole. A request that fails, or to which no answer comes, is made once more; then it fails for
 * good, and leaves nothing behind that would stand in the way of the next. The second goes past what the browser keeps:
 * that may be a page which once came in place of the file.
 */
export async function fetchFile(address: string, cache?: RequestCache): Promise<Response> {
  try {
    return await request(address, cache);
  } catch {
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    return request(address, 'reload');
  }
}

async function request(address: string, cache?: RequestCache): Promise<Response> {
  const response = await fetchWhole(address, { cache }, PATIENCE_MS);
  if (response.status >= 500) throw new Error(`No answer about ${address} (${response.status})`);
  if (!response.ok) throw new MissingFileError(`No ${address} (${response.status})`);
  if (!isFileItself(address, response)) throw new MissingFileError(`Something else in place of ${address}`);
  return response;
}

/**
 * Some servers answer with their page when they don't have a file. Others don't know its type, and browsers use no script
 * and no style sheet that is called something else.
 */
export function isFileItself(address: string, { headers }: Response): boolean {
  const type = headers.get('Content-Type');
  const ending = /\.(\w+)(?:\?|$)/.exec(address)?.[1];
  if (type === null || ending === 'html') return true;
  if (ending === 'js') return type.includes('script');
  if (ending === 'css') return type.includes('css');
  return !type.startsWith('text/html');
}
