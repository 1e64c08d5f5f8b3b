/*
 * Answers for translation files that don't exist under `public`: the list of them is made once,
 * when the plugin is created, then the development server replies with an empty object and a build
 * emits the same as assets.
 */
import { existsSync } from 'node:fs';
import type { Plugin } from 'vite';
import { supportedLanguages } from '../../src/i18n/languages.ts';
import { componentNamespaces, coreNamespaces } from '../../src/i18n/namespaces.ts';

const NO_TEXTS = '{}\n';

/** Gives each language a file for every namespace. One that nobody has written yet is empty: its texts are English. */
export function untranslatedTexts(): Plugin {
  const files = supportedLanguages
    .flatMap(({ code }) => [...coreNamespaces, ...componentNamespaces].map((name) => `locales/${code}/${name}.json`))
    .filter((file) => !existsSync(`public/${file}`));
  return {
    name: 'untranslated-texts',
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        // Leaves the form used in the list: "/locales/de/x.json?v=1" becomes "locales/de/x.json".
        const path = (request.url ?? '').replace(/^\/|\?.*$/g, '');
        if (!files.includes(path)) return next();
        response.setHeader('Content-Type', 'application/json');
        response.end(NO_TEXTS);
      });
    },
    generateBundle() {
      for (const fileName of files) this.emitFile({ type: 'asset', fileName, source: NO_TEXTS });
    },
  };
}
