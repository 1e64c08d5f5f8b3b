import { readdirSync, statSync } from 'node:fs';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const TEXTS = /\.(?:css|js|json|svg)$/;
/** Smaller ones come with the first packets anyway. */
const WORTHWHILE_BYTES = 2000;
/** Whoever serves the build may write his own. */
const SETTINGS = 'settings.json';

const forms = {
  // The highest quality saves another fiftieth, and takes three times as long.
  '.br': (text) => promisify(brotliCompress)(text, { params: { [constants.BROTLI_PARAM_QUALITY]: 10 } }),
  '.gz': (text) => promisify(gzip)(text, { level: constants.Z_BEST_COMPRESSION }),
};

/** Puts beside each larger text what servers may send in its place: `main.js.br` and `main.js.gz`. */
export async function compressFiles(folder) {
  const files = readdirSync(folder, { recursive: true })
    .filter((name) => TEXTS.test(name) && name !== SETTINGS)
    .map((name) => join(folder, name))
    .filter((file) => statSync(file).size >= WORTHWHILE_BYTES);
  await Promise.all(
    files.map(async (file) => {
      const text = await readFile(file);
      for (const [ending, compress] of Object.entries(forms)) await writeFile(file + ending, await compress(text));
    }),
  );
}

export function isCompressed(file) {
  return Object.keys(forms).some((ending) => file.endsWith(ending));
}
