/*
 * Drives the issue log with a fake page and a clock that the tests move by hand. Both console
 * methods lead to one mock, so a test counts printed lines whatever their level, and reads the
 * kept issues from the page itself.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { DetachedIssueLog } from './DetachedIssueLog';
import { FakeWindow } from './testing/FakeWindow';

let page: Window;
let log: DetachedIssueLog;
/**
 * It runs on from test to test, which does no harm: each test has a new log that remembers no
 * earlier print.
 */
let now = 0;
const printed = vi.fn();

beforeEach(() => {
  page = new FakeWindow().asWindow();
  log = new DetachedIssueLog(page, () => now);
  printed.mockReset();
  vi.spyOn(console, 'warn').mockImplementation(printed);
  vi.spyOn(console, 'error').mockImplementation(printed);
});

afterEach(() => vi.restoreAllMocks());

it('keeps every issue, and prints one line for each table in a while', () => {
  for (const roomId of ['a', 'a', 'b', 'a', 'c']) log.logDetachedIssue('popup_blocked', { roomId });
  expect(page.__VLM_DETACHED_ISSUES).toHaveLength(5);
  expect(printed.mock.calls.map(([, data]) => data.roomId)).toEqual(['a', 'b', 'c']);
  // A wait of exactly 2000 ms is enough, since only a shorter one holds a line back.
  now += 2000;
  log.logDetachedIssue('popup_blocked', { roomId: 'a' });
  expect(printed).toHaveBeenCalledTimes(4);
});

it('prints every refused join', () => {
  // The clock stands still here, yet errors aren't held back.
  for (let count = 0; count < 3; count += 1) log.logDetachedIssue('join_failed', { roomId: 'a' }, 'error');
  expect(printed).toHaveBeenCalledTimes(3);
});

it('prints the quiet ones only when the page asks for them', () => {
  log.logDetachedIssue('reserve_failed', { roomId: 'a' });
  expect(printed).not.toHaveBeenCalled();
  page.__VLM_POPUP_DEBUG = true;
  // The first call left no print time behind, so this one isn't held back although no time has
  // passed.
  log.logDetachedIssue('reserve_failed', { roomId: 'a' });
  expect(printed).toHaveBeenCalledWith('[vlmDetached] reserve_failed', { roomId: 'a' });
});

it('keeps the last hundred for the console', () => {
  log.installDetachedDiagnostics();
  for (let number = 1; number <= 150; number += 1) log.logDetachedIssue('reserve_failed', { number });
  const issues = page.vlmDetached!.getIssues();
  expect(issues).toHaveLength(100);
  // Of 150 issues the oldest 50 are dropped, so the list starts with number 51.
  expect(issues[0]?.data).toEqual({ number: 51 });
  page.vlmDetached!.clearIssues();
  expect(page.vlmDetached!.getIssues()).toEqual([]);
});
