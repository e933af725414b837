import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';

const pageTests = ['app/**/*.test.{ts,tsx}', 'shared/ui/**/*.test.ts', 'shared/*-ui/**/*.test.ts'];

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit',
          environment: 'node',
          include: ['{shared,desktop,service,scripts}/**/*.test.ts'],
          exclude: pageTests,
        },
      },
      {
        plugins: [react()],
        test: { name: 'page', environment: 'happy-dom', include: pageTests },
      },
      {
        test: {
          name: 'e2e',
          environment: 'node',
          include: ['e2e/**/*.test.ts'],
          // Only what hangs reaches these, however busy the machine is.
          testTimeout: 180_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 30_000 } },
          fileParallelism: false,
        },
      },
    ],
  },
});
