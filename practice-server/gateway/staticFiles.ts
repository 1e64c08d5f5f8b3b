import { createReadStream, type Stats } from 'node:fs';
import { stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream/promises';

export const contentTypes: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.webm': 'video/webm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/** Built files with a hash in their name never change. */
const HASHED_FILES = /^\/assets\//;
const FOREVER = 'public, max-age=31536000, immutable';
const ASK_AGAIN = 'no-cache';
/**
 * The page also draws pictures it knows while this server can't be reached. For ten minutes it doesn't ask at all, or
 * it would for each card that is dealt and each row that is scrolled into view.
 */
const PICTURES_AND_SOUNDS = /\.(?:gif|jpg|mp3|png|svg|webp)$/;
const ASK_LATER = 'max-age=600, stale-while-revalidate=604800';

/** What a build has compressed lies beside it, with these endings. The smallest comes first. */
const compressedForms = [
  { encoding: 'br', ending: '.br' },
  { encoding: 'gzip', ending: '.gz' },
];

/** Sends a file of the folder, or its start page. False when there is none. */
export async function serveFile(
  folder: string,
  path: string,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  const file = findFile(folder, path);
  const details = file === null ? null : await stat(file).catch(() => null);
  if (details?.isDirectory() && !path.endsWith('/')) {
    response.writeHead(301, { Location: `${path.slice(path.lastIndexOf('/') + 1)}/` }).end();
    return true;
  }
  if (!file || !details?.isFile()) return false;

  const { encoding, ending, size } = await chooseForm(file, details, request);
  const tag = `"${size.toString(36)}-${details.mtimeMs.toString(36)}${ending}"`;
  const headers = {
    'Content-Type': contentTypes[extname(file)] ?? 'application/octet-stream',
    ...(encoding && { 'Content-Encoding': encoding }),
    'Cache-Control': chooseCaching(path),
    'X-Content-Type-Options': 'nosniff',
    ETag: tag,
    Vary: 'Accept-Encoding',
  };
  if (request.headers['if-none-match'] === tag) {
    response.writeHead(304, headers).end();
    return true;
  }
  response.writeHead(200, { ...headers, 'Content-Length': size });
  if (request.method === 'HEAD') response.end();
  // Who hangs up in the middle needs no answer.
  else await pipeline(createReadStream(file + ending), response).catch(() => {});
  return true;
}

/** The smallest that the browser reads. A file that has changed since it was compressed is sent itself. */
async function chooseForm(
  file: string,
  { mtimeMs, size }: Stats,
  request: IncomingMessage,
): Promise<{ ending: string; encoding?: string; size: number }> {
  for (const form of compressedForms) {
    if (!isAccepted(form.encoding, request)) continue;
    const details = await stat(file + form.ending).catch(() => null);
    if (details && details.mtimeMs >= mtimeMs) return { ...form, size: details.size };
  }
  return { ending: '', size };
}

function isAccepted(encoding: string, { headers }: IncomingMessage): boolean {
  const offers = String(headers['accept-encoding'] ?? '').split(',');
  return offers.some((offer) => {
    const [name, weight = '1'] = offer.split(/;\s*q=/);
    return name!.trim() === encoding && Number(weight) > 0;
  });
}

function chooseCaching(path: string): string {
  if (HASHED_FILES.test(path)) return FOREVER;
  return PICTURES_AND_SOUNDS.test(path) ? ASK_LATER : ASK_AGAIN;
}

/** Null for a path that leads out of the folder. */
function findFile(folder: string, path: string): string | null {
  try {
    const root = resolve(folder);
    const file = join(root, decodeURIComponent(path.endsWith('/') ? `${path}index.html` : path));
    return file.startsWith(root + sep) && !file.includes('\0') ? file : null;
  } catch {
    return null;
  }
}
