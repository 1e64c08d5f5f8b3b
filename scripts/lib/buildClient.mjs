/*
 * Builds the client when its sources have changed, and weighs its login screen. `buildClient`
 * compares a key over the sources with the one stored after the last good build, and stores the
 * new key only once building and compressing have succeeded. `loginSize` reads the manifest in
 * dist/, so a build has to come first. All paths are relative to the project's root, which must be
 * the working directory.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { compressFiles } from './compressFiles.mjs';

const SOURCES = [
  'src',
  'public',
  'scripts/lib',
  'index.html',
  'hand-replay.html',
  'vite.config.ts',
  'package-lock.json',
];
const BUILD_STAMP = 'node_modules/.cache/built-sources';
export const LOGIN_SIZE_LIMIT_KB = 180;

function listFiles(path) {
  if (!existsSync(path)) return [];
  if (!statSync(path).isDirectory()) return [path];
  return readdirSync(path)
    .sort()
    .flatMap((name) => listFiles(join(path, name)));
}

function sourcesKey() {
  const hash = createHash('sha1');
  for (const file of SOURCES.flatMap(listFiles)) {
    // Size and modification time stand in for the contents, so merely touching a file causes a new
    // build.
    const { size, mtimeMs } = statSync(file);
    hash.update(`${file} ${size} ${mtimeMs}\n`);
  }
  return hash.digest('hex');
}

/** Builds the client into dist/, unless its sources are those of the last build. False when it failed. */
export async function buildClient() {
  // Taken before the build, so that a source edited meanwhile no longer matches the stamp and is
  // built next time.
  const key = sourcesKey();
  const isCurrent =
    existsSync('dist/index.html') && existsSync(BUILD_STAMP) && readFileSync(BUILD_STAMP, 'utf8') === key;
  if (isCurrent) return true;

  const { build } = await import('vite');
  try {
    await build({ logLevel: 'warn' });
    await compressFiles('dist');
  } catch (error) {
    console.error(error);
    return false;
  }
  mkdirSync('node_modules/.cache', { recursive: true });
  writeFileSync(BUILD_STAMP, key);
  return true;
}

/** What the login screen loads, compressed: the page's own scripts and styles with all they import at once. */
export function loginSize() {
  const manifest = JSON.parse(readFileSync('dist/.vite/manifest.json', 'utf8'));
  const files = new Set();
  const visit = (key) => {
    const chunk = manifest[key];
    // Ends the walk at files already counted, also where imports run in a circle.
    if (!chunk || files.has(chunk.file)) return;
    files.add(chunk.file);
    for (const style of chunk.css ?? []) files.add(style);
    for (const next of chunk.imports ?? []) visit(next);
  };
  for (const key of Object.keys(manifest)) {
    if (key === 'index.html' || /\/LoginScreen\./.test(key)) visit(key);
  }
  const bytes = [...files].reduce((sum, file) => sum + gzipSync(readFileSync(join('dist', file))).length, 0);
  // Dividing by 102.4 gives tenths of a KB: 184320 bytes make 1800, and so 180 KB.
  return { kilobytes: Math.round(bytes / 102.4) / 10, files: [...files] };
}
