import type { Plugin } from 'vite';

/** What the bundler puts behind every `import()`. */
const BUNDLERS_HELPER = '\0vite/preload-helper.js';
const OUR_HELPER = '/src/loading/importWithFiles.ts';

/**
 * Puts our `importWithFiles` in the place of the bundler's helper, which leaves it to the browser to fetch a module's
 * files; and browsers remember for good which ones once failed.
 */
export function importsWithFiles(): Plugin {
  let isInPlace = false;
  return {
    name: 'imports-with-files',
    apply: 'build',
    enforce: 'pre',
    config: () => ({
      build: {
        modulePreload: {
          polyfill: false,
          // The bundler leaves out a module that needs no other file.
          resolveDependencies: (file, files, { hostType }) =>
            hostType === 'js' && !files.includes(file) ? [file, ...files] : files,
        },
      },
    }),
    load(id) {
      if (id !== BUNDLERS_HELPER) return null;
      isInPlace = true;
      return `export { importWithFiles as __vitePreload } from '${OUR_HELPER}';`;
    },
    buildEnd(error) {
      if (!error && !isInPlace) this.error('The bundler no longer asks for its helper by the name that we know.');
    },
  };
}
