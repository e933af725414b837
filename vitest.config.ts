import { defineConfig } from 'vitest/config';

/** Only what hangs reaches these, however busy the machine is. */
const patience = { testTimeout: 60_000, hookTimeout: 60_000, expect: { poll: { timeout: 30_000 } } };

const pageTests = ['app/**/*.test.{ts,tsx}', 'shared/ui/**/*.test.ts', 'shared/*-ui/**/*.test.ts'];

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit',
          include: ['{shared,desktop,service}/**/*.test.ts'],
          exclude: pageTests,
          ...patience,
        },
      },
      {
        test: { name: 'page', environment: 'happy-dom', include: pageTests, ...patience },
      },
      {
        test: {
          name: 'e2e',
          include: ['e2e/**/*.test.ts'],
          // Only what hangs reaches these, however busy the machine is.
          testTimeout: 600_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 30_000 } },
          fileParallelism: false,
        },
      },
    ],
  },
});
