import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { bundleScript } from '../../gateway/bundleScript';
import { findPageFile } from '../../operator/pageFiles';

export interface PageFile {
  readonly type: string;
  readonly content: string | Buffer;
}

/** Seen from the project's folder, in which the server runs. */
const SOURCES = 'practice-server/casino/page/client';

let script: Promise<string> | undefined;

/** What the games' pages load. Null for any other name. */
export async function loadPageFile(name: string): Promise<PageFile | null> {
  if (name === 'game.css') {
    return { type: 'text/css; charset=utf-8', content: await readFile(resolve(SOURCES, name), 'utf8') };
  }
  if (name === 'inter.woff2') return (await findPageFile(name)) ?? null;
  if (name !== 'game.js') return null;
  script ??= bundleScript(resolve(SOURCES, 'main.ts'));
  return { type: 'text/javascript; charset=utf-8', content: await script };
}
