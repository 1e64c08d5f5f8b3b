/** As many as a large screen has room for. */
const MOST_TEST_BENCH_WINDOWS = 9;

const ID_PREFIX = 'game-room-test-bench-';
const WINDOW_ID = new RegExp(`^${ID_PREFIX}([1-9])$`);

/** Indexes count from 0, the windows' numbers from 1. */
export function testBenchWindowId(index: number): string {
  if (!Number.isInteger(index) || index < 0 || index >= MOST_TEST_BENCH_WINDOWS) {
    throw new RangeError(`Test-bench window index must be between 0 and ${MOST_TEST_BENCH_WINDOWS - 1}`);
  }
  return `${ID_PREFIX}${index + 1}`;
}

export function parseTestBenchWindowNumber(id: string): number {
  const digit = WINDOW_ID.exec(id)?.[1];
  if (!digit) throw new Error(`Unknown GameRoom test-bench window ID: ${id}`);
  return Number(digit);
}
