import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { isCompressed } from './compressFiles.mjs';

/** What the desktop program runs, and what is packed for players. */
export const STAGE = 'dist-desktop/program';

const description = {
  name: 'velmora-poker',
  productName: 'Velmora Poker',
  description: 'The Velmora Poker application',
  author: 'Velmora Poker',
  main: 'desktop/main.js',
  // From this, a Linux desktop knows whose windows they are.
  desktopName: 'Velmora Poker.desktop',
};
const scripts = ['main', 'bridge'];
/** For relative addresses, which are refused by a sentence of their own. Not https: the program may use any server. */
const ANY_PAGE = 'http://page.invalid/';
const pictures = ['public/pwa-512x512.png', 'public/dmg-background.png'];

/** Puts the program's scripts together with the built client, which gets these settings in place of its own. */
export async function stageDesktop(settings, folder = STAGE) {
  rmSync(folder, { recursive: true, force: true });
  // There the bundler's own notes are of no use, nor is what only a server would send.
  const isOfUse = (file) => basename(file) !== '.vite' && !isCompressed(file);
  cpSync('dist', join(folder, 'build'), { recursive: true, filter: isOfUse });
  writeJson(join(folder, 'build/settings.json'), settings);
  writeJson(join(folder, 'package.json'), { ...description, version: readClientVersion() });
  for (const picture of pictures) cpSync(picture, join(folder, picture));
  await Promise.all(scripts.map((name) => bundleScript(name, folder)));
}

/** A file of settings for a room. One with which the client couldn't start ends this process. */
export async function readRoomSettings(file) {
  const { parseSettings } = await importSource('./src/core/settings.ts');
  try {
    const settings = JSON.parse(readFileSync(file, 'utf8'));
    parseSettings(settings, ANY_PAGE);
    return withWholeAddresses(settings);
  } catch (error) {
    console.error(`The settings in ${file} can't be used: ${error.message}`);
    return process.exit(2);
  }
}

/**
 * Beside the program's pages there is no server, so all addresses must be whole. Relative ones count from `base`, or are
 * refused without one.
 */
export function withWholeAddresses(settings, base) {
  const entries = Object.entries(settings).map(([name, value]) => {
    if (!name.endsWith('Url') || value === null) return [name, value];
    if (!URL.canParse(value, base)) throw new Error(`"${name}" must be a whole address, not "${value}".`);
    return [name, new URL(value, base).href];
  });
  return Object.fromEntries(entries);
}

/** By it, installed programs see whether a release is newer. */
function readClientVersion() {
  return JSON.parse(readFileSync('package.json', 'utf8')).version;
}

async function importSource(file) {
  const { runnerImport } = await import('vite');
  return (await runnerImport(file)).module;
}

/** One plain script, which needs nothing but the program itself. */
async function bundleScript(name, folder) {
  const { rolldown } = await import('rolldown');
  const { licences } = await importSource('./scripts/lib/licences.ts');
  const bundle = await rolldown({
    input: `desktop/${name}.ts`,
    platform: 'node',
    external: ['electron'],
    plugins: [licences(join(folder, 'build/licences.txt'))],
  });
  await bundle.write({ file: join(folder, `desktop/${name}.js`), format: 'cjs', codeSplitting: false });
  await bundle.close();
}

function writeJson(file, content) {
  writeFileSync(file, `${JSON.stringify(content, null, 2)}\n`);
}
