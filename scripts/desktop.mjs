// npm run desktop: the client as a program of its own. It plays at a practice server that starts with it, or with
// --settings <file> at the room of those settings.
import { spawnSync } from 'node:child_process';
import { setTimeout as wait } from 'node:timers/promises';
import { runNode, startNode, tools } from './lib/node.mjs';
import { ensurePackages } from './lib/setup.mjs';

const PRACTICE_PORT = '4620';
const PAUSE_MS = 100;

ensurePackages();
const { buildClient } = await import('./lib/buildClient.mjs');
const { readRoomSettings, STAGE, stageDesktop, withWholeAddresses } = await import('./lib/stageDesktop.mjs');

const args = process.argv.slice(2);
const readOption = (name) => (args.includes(name) ? args[args.indexOf(name) + 1] : undefined);

if (!(await buildClient())) process.exit(1);
const settingsFile = readOption('--settings');
const practice = settingsFile ? null : startPracticeServer();
const settings = practice ? await askForSettings(practice) : await readRoomSettings(settingsFile);
await stageDesktop(settings);

const code = canStart() ? await runNode(tools.desktopProgram, [STAGE]) : 1;
practice?.server.stop();
process.exit(code);

function startPracticeServer() {
  const port = readOption('--port') ?? PRACTICE_PORT;
  const serverArgs = ['practice-server/main.ts', '--client', 'dist', '--port', port, ...args];
  return { url: `http://localhost:${port}/`, server: startNode('scripts/run.mjs', serverArgs) };
}

async function askForSettings({ url, server }) {
  void server.ended.then((code) => process.exit(code));
  for (;;) {
    const response = await fetch(`${url}settings.json`).catch(() => null);
    if (response?.ok) return withWholeAddresses(await response.json(), url);
    await wait(PAUSE_MS);
  }
}

/** The program comes from its makers when it is started for the first time. */
function canStart() {
  const output = { stdio: ['ignore', 'inherit', 'pipe'], encoding: 'utf8' };
  const { status, stderr } = spawnSync(process.execPath, [tools.desktopInstaller], output);
  if (status === 0) return true;
  const [reason] = stderr.trim().split('\n');
  console.error(`
  The desktop program is not on this machine and could not be fetched: ${reason}
  What it would run lies in ${STAGE}. "npm start" plays the same client in a browser.
`);
  return false;
}
