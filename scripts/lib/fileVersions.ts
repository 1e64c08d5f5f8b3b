import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { desktopProgramNamespace, signedInNamespaces, signedInTexts } from '../../src/i18n/namespaces.ts';

const PICTURES_FOLDER = 'public/images';
const TEXTS_FOLDER = 'public/locales';

/** The modules that stand empty in the sources, and what a build puts in their place. */
const tables = new Map([
  ['/src/cards/pictureVersions.ts', () => writeTable('pictureVersions', listPictureVersions(PICTURES_FOLDER))],
  ['/src/i18n/textVersions.ts', () => writeTable('textVersions', listTextVersions(TEXTS_FOLDER))],
]);

/** Tells the client a version of each picture and text, so that browsers keep them until they change, and no longer. */
export function fileVersions(): Plugin {
  const missing = new Set(tables.keys());
  return {
    name: 'file-versions',
    apply: 'build',
    enforce: 'pre',
    load(id) {
      for (const [path, write] of tables) {
        if (!id.endsWith(path)) continue;
        missing.delete(path);
        return write();
      }
      return null;
    },
    buildEnd(error) {
      if (!error && missing.size > 0)
        this.error(`No versions were put in, since nobody asks for ${[...missing].join()}`);
    },
  };
}

/** By the picture's path in its folder. */
export function listPictureVersions(folder: string): Map<string, string> {
  const pictures = readdirSync(folder, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile());
  const paths = pictures.map(({ parentPath, name }) => join(parentPath, name)).sort();
  return new Map(paths.map((path) => [path.slice(folder.length + 1).replaceAll('\\', '/'), hashFiles([path])]));
}

/** By file, for all languages at once: the login screen carries this list, and texts mostly change in all of them. */
export function listTextVersions(folder: string): Map<string, string> {
  const files = new Map<string, string[]>();
  for (const language of readdirSync(folder).sort()) {
    for (const file of readdirSync(join(folder, language)).sort()) {
      const namespace = file.replace('.json', '');
      if (namespace === desktopProgramNamespace) continue;
      const name = signedInNamespaces.includes(namespace) ? signedInTexts : namespace;
      files.set(name, [...(files.get(name) ?? []), join(folder, language, file)]);
    }
  }
  return new Map([...files].map(([name, paths]) => [name, hashFiles(paths)]));
}

function hashFiles(paths: readonly string[]): string {
  const hash = createHash('sha256');
  for (const path of paths) hash.update(readFileSync(path));
  return hash.digest('hex').slice(0, 8);
}

function writeTable(name: string, versions: Map<string, string>): string {
  return `export const ${name} = new Map(${JSON.stringify([...versions])});`;
}
