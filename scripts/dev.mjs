// npm run dev: the client with hot reload, against the practice server.
import { ensurePackages } from './lib/setup.mjs';
import { runNode } from './lib/node.mjs';

const args = process.argv.slice(2);
const port = args.includes('--port') ? args[args.indexOf('--port') + 1] : '4610';

ensurePackages();
const { createServer } = await import('vite');
const practice = `http://127.0.0.1:${port}`;

void runNode('scripts/run.mjs', ['practice-server/main.ts', '--port', port, ...args]).then((code) =>
  process.exit(code),
);
const server = await createServer({
  server: {
    // Each keeps the address that the browser asked for: the server gives it to the pages that the client frames.
    proxy: {
      '/socket': { target: practice, ws: true },
      '/websocket/': { target: practice, ws: true },
      '/graphql': { target: practice },
      '/site': { target: practice },
      '/settings.json': { target: practice },
    },
  },
});
await server.listen();
server.printUrls();
