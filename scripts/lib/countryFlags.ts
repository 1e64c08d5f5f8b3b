/*
 * Serves the flags in development and writes them into the build, from the same package folder.
 * The development server reads a flag when it is asked for, while `generateBundle` emits them all
 * at once. Both leave out the codes that have a painted picture.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';

const FLAGS_FOLDER = 'node_modules/flag-icons/flags/4x3';
/** Flags that would weigh too much: artwork/flags.ts paints them. */
const PAINTED_FOLDER = 'public/images/flags';

const isPainted = (code: string): boolean => existsSync(join(PAINTED_FOLDER, `${code}.svg`));

/** Every country's flag under images/flags/<COUNTRY CODE>.svg, taken from the package of flags. */
export function countryFlags(): Plugin {
  return {
    name: 'country-flags',
    configureServer(server) {
      server.middlewares.use('/images/flags', (request, response, next) => {
        // The mount path is already off the address, and a query may follow: `/DE.svg?v=1` gives
        // `DE`, whose file is `de.svg`.
        const code = /^\/([A-Z]{2})\.svg/.exec(request.url ?? '')?.[1];
        if (!code || isPainted(code)) return next();
        response.setHeader('Content-Type', 'image/svg+xml');
        response.end(readFileSync(join(FLAGS_FOLDER, `${code.toLowerCase()}.svg`)));
      });
    },
    generateBundle() {
      for (const file of readdirSync(FLAGS_FOLDER)) {
        // Longer names don't match, so `gb-eng.svg` stays out of the build.
        const code = /^([a-z]{2})\.svg$/.exec(file)?.[1]?.toUpperCase();
        if (!code || isPainted(code)) continue;
        this.emitFile({
          type: 'asset',
          fileName: `images/flags/${code}.svg`,
          originalFileName: join(FLAGS_FOLDER, file),
          source: readFileSync(join(FLAGS_FOLDER, file)),
        });
      }
    },
  };
}
