// npm start: the client and the practice server, behind one address.
import { ensurePackages } from './lib/setup.mjs';
import { runNode } from './lib/node.mjs';

ensurePackages();
const { buildClient } = await import('./lib/buildClient.mjs');
if (!(await buildClient())) process.exit(1);

process.exit(
  await runNode('scripts/run.mjs', ['practice-server/main.ts', '--client', 'dist', ...process.argv.slice(2)]),
);
