import { appendFileSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Lists that only grow, a line for each entry: the accounts are written whole with every hand, and what somebody has
 * played in a year is too long for that.
 */
export interface Diaries {
  read(name: string): string[];
  add(name: string, lines: readonly string[]): void;
  /** Leaves out what is too old to be kept. */
  replace(name: string, lines: readonly string[]): void;
}

export class MemoryDiaries implements Diaries {
  private readonly diaries = new Map<string, string[]>();

  read(name: string): string[] {
    return [...(this.diaries.get(name) ?? [])];
  }

  add(name: string, lines: readonly string[]): void {
    const diary = this.diaries.get(name) ?? [];
    for (const line of lines) diary.push(line);
    this.diaries.set(name, diary);
  }

  replace(name: string, lines: readonly string[]): void {
    this.diaries.set(name, [...lines]);
  }
}

const OWNER_ONLY = { mode: 0o600 };
const OWNERS_FOLDER = { mode: 0o700, recursive: true };

/** A file for each of them. */
export class DiaryFolder implements Diaries {
  constructor(private readonly folder: string) {}

  read(name: string): string[] {
    try {
      return readFileSync(this.getPath(name), 'utf8').split('\n').filter(Boolean);
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') return [];
      throw error;
    }
  }

  add(name: string, lines: readonly string[]): void {
    mkdirSync(this.folder, OWNERS_FOLDER);
    appendFileSync(this.getPath(name), toText(lines), OWNER_ONLY);
  }

  replace(name: string, lines: readonly string[]): void {
    const draftPath = `${this.getPath(name)}.new`;
    writeFileSync(draftPath, toText(lines), OWNER_ONLY);
    renameSync(draftPath, this.getPath(name));
  }

  private getPath(name: string): string {
    return join(this.folder, `${name}.jsonl`);
  }
}

/** Each line begins with its break, so that one which a crash has cut short spoils no other. */
function toText(lines: readonly string[]): string {
  return lines.map((line) => `\n${line}`).join('');
}
