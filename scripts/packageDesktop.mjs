// npm run desktop:package -- --settings <file>: packs the desktop program for players, for this system or, with --linux,
// --win or --mac, for others. Further arguments, as --publish always, go to the packer.
import { spawnSync } from 'node:child_process';
import { relative } from 'node:path';
import { ensurePackages } from './lib/setup.mjs';

/** Not among the packages, of which it would be the largest: it is fetched when it is wanted. */
const PACKER = 'electron-builder@26.18.1';
const CONFIGURATION = 'desktop/packaging.mjs';

const args = process.argv.slice(2);
const at = args.indexOf('--settings');
const [, settingsFile] = at < 0 ? [] : args.splice(at, 2);
if (!settingsFile) {
  console.error(
    'Name the settings of the room to which the program belongs: npm run desktop:package -- --settings <file>',
  );
  process.exit(2);
}

ensurePackages();
const { buildClient } = await import('./lib/buildClient.mjs');
const { readRoomSettings, STAGE, stageDesktop } = await import('./lib/stageDesktop.mjs');
const settings = await readRoomSettings(settingsFile);
if (!(await buildClient())) process.exit(1);
await stageDesktop(settings);

const isWindows = process.platform === 'win32';
const packing = ['--yes', PACKER, '--projectDir', STAGE, '--config', relative(STAGE, CONFIGURATION), ...args];
const { status } = spawnSync(isWindows ? 'npx.cmd' : 'npx', packing, { stdio: 'inherit', shell: isWindows });
process.exit(status ?? 1);
