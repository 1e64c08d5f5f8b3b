/*
 * Answers a request with a file of the built client from `dist`, or with 404 when it can't be
 * read. When a later build is given, it may name another file for the path and change the content
 * before it is sent.
 */
import { readFile } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { contentTypes } from '../../../practice-server/gateway/staticFiles';
import type { LaterBuild } from './LaterBuild';

export async function serveBuiltFile(path: string, response: ServerResponse, build?: LaterBuild | null): Promise<void> {
  const name = normalize(decodeURIComponent(build?.findFile(path) ?? path)).replace(/^(\.\.[/\\])+/, '');
  if (name === '/cashier') {
    // As servers do with the name of a folder.
    response.writeHead(301, { Location: '/cashier/' }).end();
    return;
  }
  // `/cashier/` is read from `dist/cashier/index.html`.
  const file = join('dist', name.endsWith('/') ? `${name}index.html` : name);
  try {
    const content = await readFile(file);
    response.setHeader('Content-Type', contentTypes[extname(file)] ?? 'application/octet-stream');
    // Files with a hash in their name never change.
    const patience = path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache';
    // A value that the caller has set beforehand stays.
    if (!response.hasHeader('Cache-Control')) response.setHeader('Cache-Control', patience);
    response.end(build?.rewrite(path, content) ?? content);
  } catch {
    response.writeHead(404).end();
  }
}
