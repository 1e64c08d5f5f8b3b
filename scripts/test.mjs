// npm test: everything that must hold before a change lands.
import { ensureChromium, ensurePackages } from './lib/setup.mjs';
import { runNode, tools } from './lib/node.mjs';

ensurePackages();
const chromium = ensureChromium();
// Asked before any step runs, so that a missing browser is reported at once and not after the
// build.
if (!chromium) {
  console.error('The browser tests need Chromium: install the package "chromium", or name a browser in CHROMIUM_PATH.');
  process.exit(1);
}

/**
 * Imported only now, because static imports would be loaded before `ensurePackages` has run.
 */
const { buildClient } = await import('./lib/buildClient.mjs');
/**
 * Each step gives an exit code, with 0 for success. `buildClient` answers with a truth value
 * instead, which is turned into one.
 */
const steps = [
  ['Format (npm run format mends it)', () => runNode(tools.format, ['--check'])],
  ['Type check', () => runNode(tools.typeCheck, ['--noEmit'])],
  ['Type check for old browsers', () => runNode(tools.typeCheck, ['--noEmit', '-p', 'src'])],
  ['Lint', () => runNode(tools.lint, ['--deny-warnings'])],
  ['Unit tests', () => runNode(tools.test, ['run', '--project', 'unit'])],
  ['Build', async () => ((await buildClient()) ? 0 : 1)],
  ['Browser tests', () => runNode(tools.test, ['run', '--project', 'browser'], { CHROMIUM_PATH: chromium })],
];

// One after the other: the first that fails ends the run with its own code, and later steps don't
// start.
for (const [name, run] of steps) {
  console.log(`\n— ${name}`);
  const code = await run();
  if (code !== 0) {
    console.error(`\n${name} failed.`);
    process.exit(code);
  }
}
