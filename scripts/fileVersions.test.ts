/*
 * Checks both lists of versions on a throwaway folder: each test writes files, lists their
 * versions, changes one file and compares the two lists. The folder is made anew before every test
 * and removed after it, so no test sees another's files.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { listPictureVersions, listTextVersions } from './lib/fileVersions';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'versions-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

function write(path: string, content: string): void {
  // The `..` takes the file's own name off again: `decks/ruby/back.svg` makes the folder
  // `decks/ruby`.
  mkdirSync(join(folder, path, '..'), { recursive: true });
  writeFileSync(join(folder, path), content);
}

it('gives another version to the picture that was drawn anew, and to no other', () => {
  write('logo.svg', 'logo');
  write('decks/ruby/back.svg', 'back');
  const before = listPictureVersions(folder);
  write('decks/ruby/back.svg', 'new back');
  const after = listPictureVersions(folder);
  expect([...after.keys()].filter((path) => after.get(path) !== before.get(path))).toEqual(['decks/ruby/back.svg']);
  expect(after.get('logo.svg')).toMatch(/^\w{8}$/);
});

it('gives another version to texts that changed in one language, with all that come in the same file', () => {
  for (const language of ['de', 'en']) {
    for (const name of ['Cash', 'Casino', 'DesktopProgram', 'common']) write(`${language}/${name}.json`, '{}');
  }
  const before = listTextVersions(folder);
  write('de/Cash.json', '{"table":"Tisch"}');
  const after = listTextVersions(folder);
  // Only the German Cash text changed, but its version is a hash over the joint texts of both
  // languages, so `SignedIn` changes and `common` stays.
  expect([...after.keys()].filter((name) => after.get(name) !== before.get(name))).toEqual(['SignedIn']);
  expect(after.get('common')).toMatch(/^\w{8}$/);
  // No page asks for that of the desktop program.
  expect([...after.keys()]).toEqual(['SignedIn', 'common']);
});
