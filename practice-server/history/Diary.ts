import type { Diaries } from '../accounts/Diaries';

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

/** What players have done, in order. It is read when somebody asks for it first; until then it only grows. */
export class Diary<Entry extends { readonly id: string }> {
  private readonly diaries: Diaries;
  private readonly kind: string;
  private readonly form: DiaryForm<Entry>;
  /** By player. */
  private readonly opened = new Map<string, OpenDiary<Entry>>();

  constructor(diaries: Diaries, kind: string, form: DiaryForm<Entry>) {
    this.diaries = diaries;
    this.kind = kind;
    this.form = form;
  }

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

  /** Before anybody has asked for the list. */
  addLines(userId: string, lines: readonly string[]): void {
    this.diaries.add(this.getName(userId), lines);
  }

  private open(userId: string): OpenDiary<Entry> {
    const known = this.opened.get(userId);
    if (known) return known;
    const lines = this.diaries.read(this.getName(userId));
    const entries = lines.slice(-this.form.most).flatMap((line) => this.readLine(line));
    const diary = { entries: new Map(entries.map((entry) => [entry.id, entry])), lineCount: lines.length };
    this.shorten(userId, diary);
    this.opened.set(userId, diary);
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
