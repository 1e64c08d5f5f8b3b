// npm run dev: the client with hot reload, against the practice server.
import { ensurePackages } from './lib/setup.mjs';
import { runNode } from './lib/node.mjs';

const PRACTICE_PORT = 4610;

ensurePackages();
const { createServer } = await import('vite');
const practice = `http://127.0.0.1:${PRACTICE_PORT}`;

void runNode('scripts/run.mjs', [
  'practice-server/main.ts',
  '--port',
  String(PRACTICE_PORT),
  ...process.argv.slice(2),
]).then((code) => process.exit(code));
const server = await createServer({
  server: {
    proxy: {
      '/socket': { target: practice, ws: true },
      '/websocket/': { target: practice, ws: true },
      '/graphql': practice,
      '/site': practice,
      '/settings.json': practice,
    },
  },
});
await server.listen();
server.printUrls();
