// npm run build: the client in dist/, and what its first screen weighs.
import { ensurePackages } from './lib/setup.mjs';

ensurePackages();
const { buildClient, loginSize, LOGIN_SIZE_LIMIT_KB } = await import('./lib/buildClient.mjs');
if (!(await buildClient())) process.exit(1);

const { kilobytes } = loginSize();
console.log(`Login screen: ${kilobytes} KB of scripts and styles, compressed (limit ${LOGIN_SIZE_LIMIT_KB} KB).`);
if (kilobytes > LOGIN_SIZE_LIMIT_KB) process.exit(1);
