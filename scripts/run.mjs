// Runs a TypeScript file of this project in Node: node scripts/run.mjs <file.ts> [arguments]
import { createHash } from 'node:crypto';
import { basename, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { rolldown } from 'rolldown';

const [file, ...args] = process.argv.slice(2);
if (!file) {
  console.error('Usage: node scripts/run.mjs <file.ts> [arguments]');
  process.exit(2);
}

const entry = resolve(file);
/**
 * Two files may share a name, as `main.ts` in two folders: the hash of the whole path keeps their
 * outputs apart.
 */
const key = createHash('sha1').update(entry).digest('hex').slice(0, 8);
const output = resolve('node_modules/.cache/run', `${basename(entry, '.ts')}-${key}.mjs`);

const bundle = await rolldown({
  input: entry,
  platform: 'node',
  // Only the project's own modules are bundled. Package names stay imports, which Node resolves
  // from the output's place inside `node_modules`.
  external: (id) => !id.startsWith('.') && !id.startsWith('/') && !id.startsWith('\0'),
});
await bundle.write({ file: output, format: 'esm', sourcemap: 'inline', codeSplitting: false });
await bundle.close();

process.setSourceMapsEnabled(true);
// The script finds its arguments where it would if Node had started it directly.
process.argv = [process.argv[0], entry, ...args];
await import(pathToFileURL(output).href);
