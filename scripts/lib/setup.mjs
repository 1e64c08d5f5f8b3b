/*
 * Makes sure that the packages and a Chromium are there before other scripts need them. It imports
 * from Node alone, since it has to run before any package is installed. `ensurePackages` compares
 * a hash of the lock file with the stamp of the last install, and `ensureChromium` searches,
 * installs where it may, and searches again.
 */
import { execFileSync, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const INSTALL_STAMP = 'node_modules/.cache/installed-lock';

/** Installs the packages that package-lock.json names, unless they are there already. */
export function ensurePackages() {
  const lock = createHash('sha1').update(readFileSync('package-lock.json')).digest('hex');
  if (existsSync(INSTALL_STAMP) && readFileSync(INSTALL_STAMP, 'utf8') === lock) return;

  console.log('Installing packages …');
  const npm = process.platform === 'win32' ? 'npm.cmd' : 'npm';
  execFileSync(npm, ['ci', '--include=dev', '--no-fund', '--no-audit', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  mkdirSync('node_modules/.cache', { recursive: true });
  // A failed install throws above, so the stamp stands only for a complete one. `npm ci` deletes
  // node_modules first, and the old stamp with it.
  writeFileSync(INSTALL_STAMP, lock);
}

const BROWSER_NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** The browser named by CHROMIUM_PATH, else the first one on the PATH. */
export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of BROWSER_NAMES) {
      const file = join(folder, name);
      // An empty part of the PATH would make `join` name a file in the working directory.
      if (folder && existsSync(file)) return file;
    }
  }
  const mac = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';
  return existsSync(mac) ? mac : null;
}

/** Finds Chromium, or installs Debian's package where that is allowed. */
export function ensureChromium() {
  const found = findChromium();
  if (found) return found;

  // Windows has no `getuid`, so the comparison fails there and nothing is installed.
  const mayInstall = process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0;
  if (mayInstall) {
    console.log('Installing Chromium for the browser tests …');
    const quiet = {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    };
    spawnSync('apt-get', ['update', '-qq'], quiet);
    spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', 'chromium'], quiet);
  }
  // `spawnSync` doesn't throw when apt-get fails, so this second search decides: null means that
  // there is still no browser.
  return findChromium();
}
