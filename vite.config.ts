import react from '@vitejs/plugin-react';
import { defineConfig, type Plugin } from 'vite';
import { countryFlags } from './scripts/lib/countryFlags.ts';
import { fileVersions } from './scripts/lib/fileVersions.ts';
import { importsWithFiles } from './scripts/lib/importsWithFiles.ts';
import { installedPage } from './scripts/lib/installedPage.ts';
import { jointTexts } from './scripts/lib/jointTexts.ts';
import { lazyScripts } from './scripts/lib/lazyScripts.ts';
import { licences } from './scripts/lib/licences.ts';

/**
 * No inline script or style, and nothing from elsewhere but pictures, frames and connections: their addresses are
 * settings, read when the page starts. The development server needs both for hot reload, so only builds carry it.
 */
const contentSecurityPolicy = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self'",
  "img-src 'self' data: blob: https: http:",
  "media-src 'self' data: blob:",
  "font-src 'self' data:",
  "connect-src 'self' ws: wss: https: http:",
  "frame-src 'self' https: http:",
  "object-src 'none'",
  "base-uri 'self'",
  "form-action 'self'",
].join('; ');

function contentSecurityPolicyTag(): Plugin {
  return {
    name: 'content-security-policy',
    apply: 'build',
    transformIndexHtml: () => [
      {
        tag: 'meta',
        attrs: { 'http-equiv': 'Content-Security-Policy', content: contentSecurityPolicy },
        injectTo: 'head-prepend',
      },
    ],
  };
}

/** What is newer is kept out by the types and the linter; the bundler only translates the syntax and the styles. */
const oldestBrowsers = ['safari16.4', 'firefox115', 'chrome111'];

export default defineConfig({
  // Relative addresses: the same build runs under any path and in the desktop shell.
  base: './',
  plugins: [
    react(),
    contentSecurityPolicyTag(),
    countryFlags(),
    fileVersions(),
    jointTexts(),
    importsWithFiles(),
    lazyScripts(),
    licences('dist/licences.txt'),
    installedPage(),
  ],
  build: {
    target: oldestBrowsers,
    assetsInlineLimit: 2048,
    manifest: true,
    // What the first screen weighs is checked by `npm run build` itself.
    chunkSizeWarningLimit: 1000,
    rolldownOptions: { input: { main: 'index.html', handReplay: 'hand-replay.html' } },
  },
  // Also the kit's gallery, which is no page of the build.
  optimizeDeps: { entries: ['*.html'] },
  css: { modules: { generateScopedName: '[name]_[local]_[hash:base64:4]' } },
});
