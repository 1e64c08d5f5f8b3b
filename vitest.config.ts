import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';

/** How many files run at a time. Each has a browser of its own, which needs more than one core to keep its pace. */
const browserTestWorkers = Math.min(Math.max(Math.floor(availableParallelism() / 2), 4), 8);

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit',
          environment: 'node',
          setupFiles: ['src/i18n/testing/speakEnglish.ts'],
          include: ['src/**/*.test.ts', 'practice-server/**/*.test.ts', 'desktop/**/*.test.ts', 'scripts/**/*.test.ts'],
          // The long random runs take seconds, and more of them on a busy machine.
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 30_000 } },
        },
      },
      {
        test: {
          name: 'browser',
          environment: 'node',
          include: ['tests/browser/**/*.test.ts'],
          globalSetup: ['tests/browser/support/globalSetup.ts'],
          // A busy machine draws late. What waits gives up before its test does, and says what it has waited for.
          testTimeout: 240_000,
          hookTimeout: 240_000,
          expect: { poll: { timeout: 30_000 } },
          maxWorkers: browserTestWorkers,
          // One slow moment of a shared machine refuses no landing. The report names each test that was tried again.
          retry: process.env.CI ? 1 : 0,
        },
      },
    ],
  },
});
