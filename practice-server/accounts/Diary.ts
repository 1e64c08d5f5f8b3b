import { createId } from '../ground/ids';
import { MOST_OPEN_DIARIES } from '../ground/limits';
import type { Diaries } from './Diaries';

interface DiaryForm<Entry> {
  write(entry: Entry): string;
  read(line: string): Entry;
  /** Older entries than so many are forgotten. */
  readonly most: number;
}

interface OpenDiary<Entry> {
  /** By id. */
  readonly entries: Map<string, Entry>;
  /** In the stored list, also those of forgotten entries. */
  lineCount: number;
}

/** So much longer than wanted the stored list may grow before it is written anew. */
const OVERLENGTH = 1.2;
/** Begins the first line of a diary that goes on from a shared one, whose name follows. */
const SHARED_PAST = 'past:';

/** What players have done, in order. It is read when somebody asks for it first; until then it only grows. */
export class Diary<Entry extends { readonly id: string }> {
  /** By player, the one that was asked for last at the end. */
  private readonly opened = new Map<string, OpenDiary<Entry>>();
  /** The names under which shared pasts are stored. */
  private readonly pasts = new WeakMap<readonly string[], string>();

  constructor(
    private readonly diaries: Diaries,
    private readonly kind: string,
    private readonly form: DiaryForm<Entry>,
  ) {}

  list(userId: string): Entry[] {
    return [...this.open(userId).entries.values()];
  }

  find(userId: string, id: string): Entry | undefined {
    return this.open(userId).entries.get(id);
  }

  /** In place of an earlier entry of the same id. */
  add(userId: string, entry: Entry): void {
    this.diaries.add(this.getName(userId), [this.form.write(entry)]);
    const diary = this.opened.get(userId);
    if (!diary) return;
    const { entries } = diary;
    entries.set(entry.id, entry);
    diary.lineCount += 1;
    for (const id of entries.keys()) {
      if (entries.size <= this.form.most) break;
      entries.delete(id);
    }
    this.shorten(userId, diary);
  }

  /** Begins a player's list. However many begin with the same lines, these are stored and read once. */
  begin(userId: string, past: readonly string[]): void {
    if (past.length === 0) return;
    const name = this.pasts.get(past) ?? this.storePast(past);
    this.diaries.add(this.getName(userId), [SHARED_PAST + name]);
  }

  private storePast(past: readonly string[]): string {
    const name = `past-${createId()}`;
    this.diaries.add(this.getName(name), past);
    this.pasts.set(past, name);
    return name;
  }

  private open(userId: string): OpenDiary<Entry> {
    const diary = this.opened.get(userId) ?? this.read(userId);
    this.opened.delete(userId);
    this.opened.set(userId, diary);
    for (const id of this.opened.keys()) {
      if (this.opened.size <= MOST_OPEN_DIARIES) break;
      this.opened.delete(id);
    }
    return diary;
  }

  private read(userId: string): OpenDiary<Entry> {
    const lines = this.diaries.read(this.getName(userId));
    const past = lines[0]?.startsWith(SHARED_PAST) ? this.list(lines.shift()!.slice(SHARED_PAST.length)) : [];
    const own = lines.slice(-this.form.most).flatMap((line) => this.readLine(line));
    const entries = [...past, ...own].slice(-this.form.most);
    const diary = {
      entries: new Map(entries.map((entry) => [entry.id, entry])),
      lineCount: past.length + lines.length,
    };
    this.shorten(userId, diary);
    return diary;
  }

  private shorten(userId: string, diary: OpenDiary<Entry>): void {
    if (diary.lineCount <= OVERLENGTH * this.form.most) return;
    const lines = [...diary.entries.values()].map((entry) => this.form.write(entry));
    this.diaries.replace(this.getName(userId), lines);
    diary.lineCount = lines.length;
  }

  /** None when a crash has cut the line short. */
  private readLine(line: string): Entry[] {
    try {
      return [this.form.read(line)];
    } catch {
      return [];
    }
  }

  private getName(userId: string): string {
    return `${userId}-${this.kind}`;
  }
}
