import { defineConfig } from 'vitest/config';
import { patience } from './e2e/patience.mjs';

const timeouts = {
  testTimeout: 2 * patience(),
  hookTimeout: 2 * patience(),
  expect: { poll: { timeout: patience() } },
};

const pageTests = ['app/**/*.test.{ts,tsx}', 'shared/ui/**/*.test.ts', 'shared/*-ui/**/*.test.ts'];

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit',
          include: ['{shared,desktop,service}/**/*.test.ts'],
          exclude: pageTests,
          ...timeouts,
        },
      },
      {
        test: { name: 'page', environment: 'happy-dom', include: pageTests, ...timeouts },
      },
      {
        test: {
          name: 'e2e',
          include: ['e2e/**/*.test.ts'],
          ...timeouts,
          testTimeout: 20 * patience(),
          // Whatever a test starts is its own, and an application keeps about two processors busy.
          maxWorkers: '50%',
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
