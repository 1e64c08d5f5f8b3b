import type { Diaries } from '../accounts/Diaries';

interface DiaryForm<Entry> {
  write(entry: Entry): string;
  read(line: string): Entry;
  /** Older entries than so many are forgotten. */
  readonly most: number;
}

/** So much longer than wanted the stored list may grow before it is written anew. */
const OVERLENGTH = 1.2;

/** What players have done, in order. It is read when somebody asks for it first; until then it only grows. */
export class Diary<Entry extends { readonly id: string }> {
  private readonly diaries: Diaries;
  private readonly kind: string;
  private readonly form: DiaryForm<Entry>;
  /** By player, then by the entry's id. */
  private readonly opened = new Map<string, Map<string, Entry>>();

  constructor(diaries: Diaries, kind: string, form: DiaryForm<Entry>) {
    this.diaries = diaries;
    this.kind = kind;
    this.form = form;
  }

  list(userId: string): Entry[] {
    return [...this.open(userId).values()];
  }

  find(userId: string, id: string): Entry | undefined {
    return this.open(userId).get(id);
  }

  /** In place of an earlier entry of the same id. */
  add(userId: string, entry: Entry): void {
    this.diaries.add(this.getName(userId), [this.form.write(entry)]);
    const entries = this.opened.get(userId);
    if (!entries) return;
    entries.set(entry.id, entry);
    for (const id of entries.keys()) {
      if (entries.size <= this.form.most) break;
      entries.delete(id);
    }
  }

  /** Before anybody has asked for the list. */
  addLines(userId: string, lines: readonly string[]): void {
    this.diaries.add(this.getName(userId), lines);
  }

  private open(userId: string): Map<string, Entry> {
    const known = this.opened.get(userId);
    if (known) return known;
    const { form } = this;
    const name = this.getName(userId);
    const lines = this.diaries.read(name);
    const kept = lines.slice(-form.most);
    if (lines.length > OVERLENGTH * form.most) this.diaries.replace(name, kept);
    const entries = new Map(kept.flatMap((line) => this.readLine(line)).map((entry) => [entry.id, entry]));
    this.opened.set(userId, entries);
    return entries;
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
