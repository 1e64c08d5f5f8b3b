import { execFileSync } from 'node:child_process';

/** The browser tests run against the built client; an up-to-date build costs nothing. */
export default function setup(): void {
  execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: ['ignore', 'ignore', 'inherit'] });
}
