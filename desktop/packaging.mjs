// How the program is packed for players. Paths count from the folder in which it is put together.
import { readFileSync } from 'node:fs';

const read = (path) => JSON.parse(readFileSync(new URL(path, import.meta.url), 'utf8'));
const { releaseBucket } = read('./settings.json');
const { version: electronVersion } = read('../node_modules/electron/package.json');

const name = 'Velmora Poker';
const icon = 'public/pwa-512x512.png';
/** Under which a Linux desktop looks for the icon. */
const linuxIconName = 'velmora-poker';

export default {
  appId: 'com.velmora.poker',
  productName: name,
  executableName: name,
  artifactName: '${productName}-${version}-${os}-${arch}.${ext}',
  electronVersion,
  // Its two scripts hold all that they need.
  npmRebuild: false,
  removePackageScripts: true,
  asar: true,
  // Electron's own switches. Left on, any program of the player's machine could run its scripts under our name.
  electronFuses: {
    runAsNode: false,
    enableNodeOptionsEnvironmentVariable: false,
    enableNodeCliInspectArguments: false,
    onlyLoadAppFromAsar: true,
  },
  directories: { buildResources: 'public', output: '../packages' },
  files: ['build/**/*', 'desktop/*.js', 'package.json'],
  extraResources: [
    { from: icon, to: 'icons/pwa-512x512.png' },
    // Where players can read it, as they can those of Electron.
    { from: 'build/licences.txt', to: 'licences.txt' },
  ],
  icon,
  linux: {
    icon,
    target: ['AppImage'],
    category: 'Game',
    desktop: { entry: { Name: name, StartupWMClass: name, Icon: linuxIconName } },
    extraFiles: [{ from: icon, to: `${linuxIconName}.png` }],
  },
  win: {
    icon,
    target: ['nsis', 'zip'].map((target) => ({ target, arch: ['x64'] })),
  },
  nsis: {
    oneClick: false,
    perMachine: false,
    allowToChangeInstallationDirectory: true,
    shortcutName: name,
  },
  mac: {
    icon,
    target: ['dmg', 'zip'].map((target) => ({ target, arch: ['universal'] })),
    category: 'public.app-category.entertainment',
    hardenedRuntime: false,
  },
  dmg: { background: 'public/dmg-background.png' },
  // Who publishes names the keys of the storage in the environment.
  publish: { provider: 's3', bucket: releaseBucket, region: 'us-east-1', path: 'vlm/releases' },
};
