import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';

export interface PageFile {
  readonly type: string;
  readonly content: string;
}

/** Seen from the project's folder, in which the server runs. */
const SOURCES = 'practice-server/casino/page/client';

let script: Promise<string> | undefined;

/** What the games' pages load. Null for any other name. */
export async function loadPageFile(name: string): Promise<PageFile | null> {
  if (name === 'game.css') {
    return { type: 'text/css; charset=utf-8', content: await readFile(resolve(SOURCES, name), 'utf8') };
  }
  if (name !== 'game.js') return null;
  script ??= bundleScript();
  return { type: 'text/javascript; charset=utf-8', content: await script };
}

async function bundleScript(): Promise<string> {
  const { rolldown } = await import('rolldown');
  const bundle = await rolldown({ input: resolve(SOURCES, 'main.ts'), platform: 'browser' });
  const { output } = await bundle.generate({ format: 'esm', minify: true });
  await bundle.close();
  return output[0].code;
}
