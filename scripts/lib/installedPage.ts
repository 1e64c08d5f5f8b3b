import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import { VitePWA } from 'vite-plugin-pwa';
import { licences } from './licences.ts';

const WORKER_FOLDER = 'src/shell/installation';

/** Builds the worker of the installed page, and tells it which files the start page needs. */
export function installedPage(): Plugin[] {
  return VitePWA({
    strategies: 'injectManifest',
    srcDir: WORKER_FOLDER,
    filename: 'sw.ts',
    manifest: false,
    injectRegister: false,
    integration: {
      configureCustomSWViteBuild: (config) => {
        config.logLevel = 'warn';
      },
    },
    injectManifest: {
      rollupFormat: 'iife',
      buildPlugins: { vite: [licences('dist/licences.txt')] },
      globPatterns: ['index.html', 'manifest.json', 'missing-files.js', 'assets/*.{js,css}'],
      // Their names change with what they hold.
      dontCacheBustURLsMatching: /^assets\//,
      manifestTransforms: [(entries) => ({ manifest: entries.map(sealPage) })],
    },
  });
}

/** While a new build is brought to its servers, one may send its worker and another an old page: they don't go together. */
function sealPage<Entry extends { url: string; revision: string | null }>(entry: Entry) {
  if (entry.url !== 'index.html') return entry;
  const hash = createHash('sha256').update(readFileSync(`dist/${entry.url}`));
  return { ...entry, integrity: `sha256-${hash.digest('base64')}` };
}
