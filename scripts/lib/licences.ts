import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';

const PACKAGE_FOLDER = /^.*node_modules\/(?:@[^/]+\/)?[^/]+(?=\/)/;
const LICENCE_FILE = /^(?:licen[cs]e|copying)/i;
/** Of packages that only name theirs. */
const MISSING_LICENCES = 'scripts/lib/licences';

/**
 * Libraries may be passed on only with their licences. Adds those of all whose scripts, fonts or pictures are in a
 * bundle to this file; one without a licence fails the build.
 */
export function licences(file: string): Plugin {
  return {
    name: 'licences',
    writeBundle(_, bundle) {
      const sources = Object.values(bundle).flatMap((part) =>
        part.type === 'chunk' ? part.moduleIds : part.originalFileNames,
      );
      const folders = new Set(sources.flatMap((source) => PACKAGE_FOLDER.exec(source.replaceAll('\\', '/')) ?? []));
      const known = existsSync(file) ? readFileSync(file, 'utf8') : '';
      const added = new Set([...folders].map(readLicence).filter((licence) => !known.includes(licence)));
      writeFileSync(file, known + [...added].sort().join(''));
    },
  };
}

function readLicence(folder: string): string {
  const { name, version } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  const own = readdirSync(folder).find((file) => LICENCE_FILE.test(file));
  const path = own ? join(folder, own) : join(MISSING_LICENCES, `${name}.txt`);
  if (!existsSync(path)) throw new Error(`The package of ${name} has no licence in it: put it into ${path}`);
  return `${name} ${version}\n\n${readFileSync(path, 'utf8').trim()}\n\n\n`;
}
