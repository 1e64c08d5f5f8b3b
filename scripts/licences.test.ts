/*
 * Runs real builds in a temporary folder to see what the licences plugin writes down and when it
 * refuses. Each test lays out its own packages and a `main.js`, then `buildPage` builds them and
 * gives back the text of the licence file. The folder is made anew before each test and removed
 * after it, so no package of one test is found by the next.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { licences } from './lib/licences';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'licences-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

function write(path: string, content: string): void {
  mkdirSync(join(folder, path, '..'), { recursive: true });
  writeFileSync(join(folder, path), content);
}

function writePackage(name: string, files: Record<string, string>): void {
  write(`node_modules/${name}/package.json`, JSON.stringify({ name, version: '1.0.0' }));
  for (const [file, content] of Object.entries(files)) write(`node_modules/${name}/${file}`, content);
}

async function buildPage(): Promise<string> {
  const file = join(folder, 'dist/licences.txt');
  // The project's own configuration stays out, so only the plugin under test is added. With an
  // inline limit of 0 the tiny font stays a file instead of becoming a data address in the style
  // sheet.
  await build({
    configFile: false,
    publicDir: false,
    logLevel: 'silent',
    build: {
      outDir: join(folder, 'dist'),
      assetsInlineLimit: 0,
      rolldownOptions: { input: join(folder, 'main.js') },
    },
    plugins: [licences(file)],
  });
  return readFileSync(file, 'utf8');
}

it('names the libraries that have gone into a build, and the fonts that its style sheets bring along', async () => {
  writePackage('@maker/sums', { 'index.js': 'export const sum = (a, b) => a + b;', 'license.md': 'Free to all' });
  writePackage('letters', { 'a.woff2': 'a', 'letters.css': '@font-face { src: url(a.woff2) }', LICENSE: 'Free, too' });
  writePackage('unused', { 'index.js': 'export const unused = 1;' });
  write('page.css', '@import "letters/letters.css";');
  write('main.js', 'import "./page.css"; import { sum } from "@maker/sums/index.js"; console.log(sum(1, 2));');
  // Blank lines part the entries, and the one at the end gives the last empty string. `unused` is
  // installed but never imported, so it must not appear.
  expect((await buildPage()).split(/\s{2,}/)).toEqual([
    '@maker/sums 1.0.0',
    'Free to all',
    'letters 1.0.0',
    'Free, too',
    '',
  ]);
});

it('lets no library go out without its licence', async () => {
  writePackage('sums', { 'index.js': 'console.log(1 + 2);' });
  write('main.js', 'import "sums/index.js";');
  await expect(buildPage()).rejects.toThrow('The package of sums has no licence');
});
