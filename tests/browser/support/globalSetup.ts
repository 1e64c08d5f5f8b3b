import { execFileSync } from 'node:child_process';

/** The browser tests run against the built client; an up-to-date build costs nothing. */
export default function setup(): void {
  // The test runner's own environment would bring the view library's development build.
  const env = { ...process.env, NODE_ENV: 'production' };
  execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: ['ignore', 'ignore', 'inherit'], env });
}
