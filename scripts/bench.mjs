// npm run bench: how fast everything is, against how fast it has to be.
import { ensureChromium, ensurePackages } from './lib/setup.mjs';
import { runNode } from './lib/node.mjs';

ensurePackages();
const chromium = ensureChromium();
if (!chromium) {
  console.error('This needs Chromium: install the package "chromium", or name a browser in CHROMIUM_PATH.');
  process.exit(1);
}

const { buildClient } = await import('./lib/buildClient.mjs');
if (!(await buildClient())) process.exit(1);
const measures = process.argv.slice(2);
process.exit(await runNode('scripts/run.mjs', ['tests/bench/main.ts', ...measures], { CHROMIUM_PATH: chromium }));
