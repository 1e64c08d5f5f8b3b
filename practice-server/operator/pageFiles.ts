import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { bundleScript } from '../gateway/bundleScript';
import { pageNames } from './PageVisits';

export interface PageFile {
  readonly type: string;
  readonly content: string | Buffer;
}

const PAGES = 'practice-server/operator/pages';
const FONT = 'node_modules/@fontsource-variable/inter/files/inter-latin-wght-normal.woff2';

const files = new Map<string, () => Promise<PageFile>>([
  ['style.css', readStyles],
  ['inter.woff2', async () => ({ type: 'font/woff2', content: await readFile(FONT) })],
  ...pageNames.map((page) => [`${page}.js`, () => bundle(page)] as const),
]);
const kept = new Map<string, Promise<PageFile>>();

/** What the operator's pages are made of; undefined when there is no such file. */
export function findPageFile(name: string): Promise<PageFile> | undefined {
  const make = files.get(name);
  if (make && !kept.has(name)) {
    const file = make();
    kept.set(name, file);
    file.catch(() => kept.delete(name));
  }
  return kept.get(name);
}

/** The operator's pages have the client's colours and measures. */
async function readStyles(): Promise<PageFile> {
  const sheets = ['src/ui/tokens.css', 'src/ui/reset.css', join(PAGES, 'style.css')];
  const texts = await Promise.all(sheets.map((sheet) => readFile(sheet, 'utf8')));
  return { type: 'text/css; charset=utf-8', content: texts.join('\n') };
}

async function bundle(page: string): Promise<PageFile> {
  return { type: 'text/javascript; charset=utf-8', content: await bundleScript(join(PAGES, `${page}.ts`)) };
}
