import { spawn } from 'node:child_process';
import { join } from 'node:path';

const modules = 'node_modules';

/** The script behind a package's command, run by this very Node. */
export const tools = {
  typeCheck: join(modules, 'typescript/bin/tsc'),
  format: join(modules, 'oxfmt/bin/oxfmt'),
  lint: join(modules, 'oxlint/bin/oxlint'),
  test: join(modules, 'vitest/vitest.mjs'),
  desktopInstaller: join(modules, 'electron/install.js'),
  desktopProgram: join(modules, 'electron/cli.js'),
};

/** Starts a script in Node with its output shown. `ended` resolves with its exit code. */
export function startNode(script, args = [], env = {}) {
  const child = spawn(process.execPath, [script, ...args], {
    stdio: 'inherit',
    env: { ...process.env, ...env },
  });
  // Whoever ends this process means the script, which would keep its port.
  const stop = () => child.kill();
  process.once('SIGTERM', stop);
  const ended = new Promise((resolve) => {
    child.on('close', (code) => {
      process.off('SIGTERM', stop);
      resolve(code ?? 1);
    });
  });
  return { ended, stop };
}

/** Runs a script in Node with its output shown, and resolves with its exit code. */
export function runNode(script, args, env) {
  return startNode(script, args, env).ended;
}
