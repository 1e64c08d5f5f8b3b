/*
 * Reads the file of each signed-in namespace in every language folder and emits them as one JSON
 * asset per language, so a file that is missing or malformed in any language stops the build.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { signedInNamespaces, signedInTexts } from '../../src/i18n/namespaces.ts';

const TEXTS_FOLDER = 'public/locales';

/** For each language one more file, with all that whoever signs in needs, by namespace. */
export function jointTexts(): Plugin {
  return {
    name: 'joint-texts',
    apply: 'build',
    generateBundle() {
      for (const language of readdirSync(TEXTS_FOLDER)) {
        const read = (name: string): unknown =>
          JSON.parse(readFileSync(join(TEXTS_FOLDER, language, `${name}.json`), 'utf8'));
        // Each namespace keeps its own key, as in `{"Cash":{…},"Casino":{…}}`, so equal keys in
        // two of them don't clash.
        const texts = Object.fromEntries(signedInNamespaces.map((name) => [name, read(name)]));
        this.emitFile({
          type: 'asset',
          fileName: `locales/${language}/${signedInTexts}.json`,
          source: JSON.stringify(texts),
        });
      }
    },
  };
}
