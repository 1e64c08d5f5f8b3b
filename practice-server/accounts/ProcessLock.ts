import { execFileSync } from 'node:child_process';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { platform } from 'node:os';

/** A file that says which process has taken what lies beside it. */
export class ProcessLock {
  constructor(private readonly path: string) {}

  /** Answers the number of the living process that has it already, or null when it is taken now. */
  take(): number | null {
    const owner = this.findOwner();
    if (owner === null) writeFileSync(this.path, `${process.pid} ${findBirth(process.pid)}`);
    return owner;
  }

  release(): void {
    rmSync(this.path, { force: true });
  }

  private findOwner(): number | null {
    const [, number, birth] = /^(\d+) ?(.*)/.exec(this.read()) ?? [];
    const processId = Number(number);
    if (!processId || processId === process.pid || !isRunning(processId)) return null;
    // Numbers are given again, most of all after a restart of the machine.
    const found = findBirth(processId);
    return birth && found && birth !== found ? null : processId;
  }

  private read(): string {
    try {
      return readFileSync(this.path, 'utf8');
    } catch {
      return '';
    }
  }
}

function isRunning(processId: number): boolean {
  try {
    process.kill(processId, 0);
    return true;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM';
  }
}

/** When a process began, in its system's own words; empty where the system doesn't say. */
function findBirth(processId: number): string {
  try {
    if (platform() === 'linux') {
      // The name before the last bracket may hold anything.
      return (
        readFileSync(`/proc/${processId}/stat`, 'utf8')
          .replace(/^.*\) /s, '')
          .split(' ')[19] ?? ''
      );
    }
    if (platform() !== 'darwin') return '';
    const env = { LC_ALL: 'C', TZ: 'UTC' };
    return execFileSync('/bin/ps', ['-o', 'lstart=', '-p', String(processId)], { env })
      .toString()
      .trim();
  } catch {
    return '';
  }
}
