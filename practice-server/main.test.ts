/*
 * Runs the practice server as a program of its own and checks what it survives and how it ends.
 * start launches it with a preloaded part that throws on SIGUSR2, collects its output in printed,
 * and waits until an address appears there. Each test has a fresh folder for the accounts;
 * afterwards the program is killed and the folder removed.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { AccountFile, AccountsInUseError } from './accounts/AccountFile';

/**
 * Far above the two failures that a test provokes, so only a chain of them reaches it.
 */
const MOST_FAILURES = 20;
/** Fails in a callback of its own whenever it is asked to, and ends a program in which one failure brings the next. */
const FAILING_PART = `data:text/javascript,
  let failures = 0;
  process.on("SIGUSR2", () => { throw new Error("broken"); });
  process.on("uncaughtException", () => { if (++failures > ${MOST_FAILURES}) process.exit(1); })`;

let folder: string;
let program: ChildProcess;
let printed: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'program-'));
});
afterEach(() => {
  program.kill('SIGKILL');
  rmSync(folder, { recursive: true });
});

/** The practice server as `npm start` runs it. Answers its address. */
async function start(): Promise<string> {
  const args = ['--import', FAILING_PART, 'scripts/run.mjs', 'practice-server/main.ts', '--port', '0', '--tables', '1'];
  // Which of the two variables leads to the data folder depends on the platform, so both point to
  // the temporary one.
  program = spawn(process.execPath, args, { env: { ...process.env, HOME: folder, XDG_DATA_HOME: folder } });
  printed = '';
  for (const output of [program.stdout!, program.stderr!]) output.on('data', (part) => (printed += String(part)));
  const findAddress = (): string | undefined => /http:\S+\//.exec(printed)?.[0];
  await expect.poll(findAddress).toBeDefined();
  return findAddress()!;
}

test('a callback that fails is logged, and the server goes on', async () => {
  const address = await start();
  program.kill('SIGUSR2');
  await expect.poll(() => printed).toContain('Error: broken');
  expect((await fetch(address)).status).toBe(200);
});

test('it goes on quietly when nobody reads its log any more', async () => {
  const address = await start();
  for (const output of [program.stdout!, program.stderr!]) output.destroy();
  // Each failure makes the server write to a closed pipe. If that error counted as a failure too,
  // the chain would pass 20 and the program would be gone before the fetch.
  for (const _failure of ['unheard', 'complained about']) {
    program.kill('SIGUSR2');
    await new Promise((resolve) => setTimeout(resolve, 300));
  }
  expect((await fetch(address)).status).toBe(200);
});

test('a closed terminal ends it cleanly, and its lock never outlives it', async () => {
  await start();
  const lockName = readdirSync(folder, { recursive: true, encoding: 'utf8' }).find((name) => name.endsWith('.lock'))!;
  const lockPath = join(folder, lockName);
  const accounts = lockPath.replace('.lock', '');
  const lock = readFileSync(lockPath, 'utf8');
  // The running program holds the lock, so this process is refused the same accounts.
  expect(() => new AccountFile(accounts)).toThrow(AccountsInUseError);

  program.kill('SIGHUP');
  // Code 0 and no signal mean that the program handled SIGHUP itself and wasn't simply ended by
  // it.
  expect(await once(program, 'exit')).toEqual([0, null]);
  expect(existsSync(lockPath)).toBe(false);

  // As after a power cut, when another process has the server's number since.
  writeFileSync(lockPath, lock.replace(/^\d+/, String(process.ppid)));
  // The lock now starts with the number of this process's parent, which is alive but doesn't hold
  // the accounts. Asking only whether such a process lives would refuse here.
  expect(() => new AccountFile(accounts)).not.toThrow();
});
