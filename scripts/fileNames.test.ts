/*
 * Fails when two modules in the listed folders have paths that differ only in upper and lower
 * case, or only in their endings.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';

const folders = ['src', 'desktop', 'practice-server', 'scripts', 'artwork', 'tests'];
const MODULE = /\.(?:tsx?|mjs)$/;

/** Without their endings, as imports name them. */
function listModules(folder: string): string[] {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  return files.filter((file) => MODULE.test(file)).map((file) => join(folder, file).replace(MODULE, ''));
}

test('no two modules have names that most Macs and Windows take for one', () => {
  const names = folders.flatMap(listModules).map((name) => name.toLowerCase());
  // A name whose first index is not its own has come before, so a failure prints the repeated
  // path.
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});
