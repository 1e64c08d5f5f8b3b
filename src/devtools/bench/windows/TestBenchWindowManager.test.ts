/*
 * Runs the window manager against fake popups and checks which windows it counts as open and what
 * it does with them. Every test gets a new manager whose ports write release, focus and tile into
 * calls, while blocked holds the numbers that reserve refuses. The tests speak of window numbers
 * from 1, and the helpers translate them into IDs.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { TestBenchWindowManager } from './TestBenchWindowManager';
import { parseTestBenchWindowNumber, testBenchWindowId } from './testBenchWindowIds';

let blocked: Set<number>;
/** What the manager has done with the popups, in order. */
let calls: string[];
let manager: TestBenchWindowManager;

beforeEach(() => {
  blocked = new Set();
  calls = [];
  manager = new TestBenchWindowManager({
    reserve: (id) => !blocked.has(parseTestBenchWindowNumber(id)),
    release: (id) => void calls.push(`release ${parseTestBenchWindowNumber(id)}`),
    focus: (id) => void calls.push(`focus ${parseTestBenchWindowNumber(id)}`),
    tileGrid: () => void calls.push('tile'),
  });
});

const openNumbers = () => manager.getState().map(parseTestBenchWindowNumber);
/**
 * IDs are built from indexes that begin at 0: draw(3) marks index 2, whose ID ends in 3.
 */
const draw = (...numbers: number[]) => {
  for (const number of numbers) manager.markReady(testBenchWindowId(number - 1));
};

/** These windows are open, drawn and laid out. */
const open = (...numbers: number[]) => {
  // A batch begins at number 1, so open(3) works by blocking the other eight. Drawing the windows
  // then tiles them, which is why calls is emptied at the end.
  blocked = new Set([1, 2, 3, 4, 5, 6, 7, 8, 9].filter((number) => !numbers.includes(number)));
  manager.openBatch(9);
  draw(...numbers);
  blocked.clear();
  calls = [];
};

describe('a batch', () => {
  test('adds the missing windows and lays all out once the last one is drawn', () => {
    open(1, 2);
    expect(manager.openBatch(6)).toEqual({
      requestedCount: 6,
      openedCount: 4,
      alreadyOpenCount: 2,
      blockedCount: 0,
      totalOpenCount: 6,
    });
    // Windows 1 and 2 still count as drawn from before, so the batch waits for number 3 alone.
    draw(6, 5, 4);
    expect(calls).toEqual([]);
    draw(3, 3);
    expect(calls).toEqual(['tile']);
  });

  test('goes on without the windows that the browser blocks', () => {
    blocked.add(3);
    expect(manager.openBatch(4)).toMatchObject({ openedCount: 3, blockedCount: 1, totalOpenCount: 3 });
    expect(openNumbers()).toEqual([1, 2, 4]);
    draw(1, 2, 3, 4);
    expect(calls).toEqual(['tile']);
  });

  test('goes on without a window that is closed before it is drawn', () => {
    manager.openBatch(4);
    draw(1, 2, 4);
    // Index 2 is window 3, the only one not yet drawn.
    manager.close(testBenchWindowId(2));
    expect(calls).toEqual(['release 3', 'tile']);
  });

  test('of more than nine opens nothing', () => {
    // All IDs are built before the first window is reserved, so index 9 throws while nothing is
    // open yet.
    expect(() => manager.openBatch(10)).toThrow(new RangeError('Test-bench window index must be between 0 and 8'));
    expect(openNumbers()).toEqual([]);
  });
});

test('a single window is raised when it is open, and opened otherwise', () => {
  // openOne looks at window 1 only, so an open window 3 doesn't count as already open.
  open(3);
  expect(manager.openOne()).toMatchObject({ openedCount: 1, alreadyOpenCount: 0, totalOpenCount: 2 });
  expect(openNumbers()).toEqual([1, 3]);
  expect(calls).toEqual([]);
  expect(manager.openOne()).toMatchObject({ openedCount: 0, alreadyOpenCount: 1 });
  expect(calls).toEqual(['focus 1']);
});

test('all windows close together, and nobody hears of it when none is open', () => {
  let changes = 0;
  manager.subscribe(() => (changes += 1));
  manager.closeAll();
  expect(changes).toBe(0);

  manager.openBatch(2);
  draw(1);
  manager.closeAll();
  // One change comes from opening the batch and one from closing both windows; drawing a window is
  // no change.
  expect([changes, openNumbers(), calls]).toEqual([2, [], ['release 1', 'release 2']]);

  // Neither a mark nor a wish of the former windows is left.
  manager.openBatch(2);
  // Had the mark of window 1 outlived closeAll, drawing 2 would complete the new batch and tile
  // it.
  draw(2);
  expect(calls).not.toContain('tile');
});

test.each(['game-room-test-bench-0', 'game-room-test-bench-10', 'room-1'])('%s is no bench window', (id) => {
  expect(() => parseTestBenchWindowNumber(id)).toThrow(`Unknown GameRoom test-bench window ID: ${id}`);
});
