/*
 * Runs diaries against a real temporary folder, new for each test and deleted afterwards. Entries
 * go in through one diary and are read back through the same one or through another on the same
 * folder, which tells what is held in memory from what has reached the disk.
 */
import { appendFileSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { MOST_OPEN_DIARIES } from '../ground/limits';
import { DiaryFolder } from './Diaries';
import { Diary } from './Diary';

interface Entry {
  id: string;
  startedAt: number;
}

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'diary-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

/**
 * Each call starts with nothing in memory, as after a restart.
 */
const open = (most = 10): Diary<Entry> => {
  const read = (line: string): Entry => JSON.parse(line) as Entry;
  return new Diary<Entry>(new DiaryFolder(folder), 'hands', { read, write: JSON.stringify, most });
};
const listIds = (diary: Diary<Entry>, userId = 'ann'): string =>
  diary
    .list(userId)
    .map(({ id }) => id)
    .join('');
const write = (diary: Diary<Entry>, ids: string): void => {
  for (const id of ids) diary.add('ann', { id, startedAt: 0 });
};

test('keeps what each player has played, whether somebody looks at it meanwhile or not', () => {
  const diary = open();
  write(diary, 'ab');
  expect(listIds(diary)).toBe('ab');
  write(diary, 'c');
  diary.add('bob', { id: 'x', startedAt: 0 });
  expect([listIds(diary), listIds(diary, 'bob'), listIds(diary, 'cem')]).toEqual(['abc', 'x', '']);
  expect([listIds(open()), listIds(open(), 'bob')]).toEqual(['abc', 'x']);
});

test('takes a later word on the same entry in place of the earlier one', () => {
  write(open(), 'ab');
  // The file now holds a, b, a. The map keeps the first a's place but takes the last one's value.
  open().add('ann', { id: 'a', startedAt: 7 });
  expect(open().list('ann')).toEqual([
    { id: 'a', startedAt: 7 },
    { id: 'b', startedAt: 0 },
  ]);
});

test('loses no more than the line that a crash has cut short', () => {
  write(open(), 'ab');
  // The fragment has no line break at its end; d stays readable because its own line begins with
  // one.
  appendFileSync(join(folder, readdirSync(folder)[0]!), '\n{"id":"c","star');
  write(open(), 'd');
  expect(listIds(open())).toBe('abd');
});

test('stores a past once, however many players have it, and goes on from there', () => {
  const past = ['a', 'b', 'c'].map((id) => JSON.stringify({ id, startedAt: 0 }));
  const diary = open(5);
  // The same array must be passed each time, since a stored past is recognised by identity, not by
  // content.
  for (const userId of ['ann', 'bob', 'cem']) diary.begin(userId, past);
  write(diary, 'd');
  expect([listIds(diary), listIds(diary, 'bob')]).toEqual(['abcd', 'abc']);
  const stored = readdirSync(folder)
    .map((name) => readFileSync(join(folder, name), 'utf8'))
    .join('');
  expect(stored.split(past[0]!)).toHaveLength(2);

  // Four lines are counted so far, and g makes seven, over the limit of 5 × 1.2 = 6. Ann's file is
  // then rewritten as cdefg without its reference to the past, which Bob still reads.
  write(diary, 'efg');
  expect([listIds(diary), listIds(open(5)), listIds(open(5), 'bob')]).toEqual(['cdefg', 'cdefg', 'abc']);
});

test('keeps few diaries in memory, and loses nothing by it', () => {
  const diary = open();
  write(diary, 'a');
  const [first] = diary.list('ann');
  expect(diary.list('ann')[0]).toBe(first);
  // These push Ann's diary out of memory, so b goes to the disk alone and the next list reads both
  // entries anew.
  for (let count = 0; count < MOST_OPEN_DIARIES; count += 1) diary.list(`guest-${count}`);
  write(diary, 'b');
  expect(listIds(diary)).toBe('ab');
  expect(diary.list('ann')[0]).not.toBe(first);
});

test('forgets the oldest entries, also on the disk', () => {
  const diary = open(3);
  // Opening the diary first matters: adding to an unopened one only appends. Here the fourth line
  // exceeds 3 × 1.2 = 3.6, so the file shrinks to three lines with d and with each later entry.
  expect(listIds(diary)).toBe('');
  write(diary, 'abcdefgh');
  expect(listIds(diary)).toBe('fgh');
  expect(new DiaryFolder(folder).read('ann-hands').length).toBeLessThan(4);
  expect(listIds(open(3))).toBe('fgh');
  expect(listIds(open(10))).toBe('fgh');
});
