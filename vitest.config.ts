import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
import { patience } from './e2e/patience.mjs';

const timeouts = {
  testTimeout: 2 * patience(),
  hookTimeout: 2 * patience(),
  expect: { poll: { timeout: patience() } },
};

/**
 * Files that come after one another share the modules that they import: loading the service takes far longer than most
 * of its tests. What is stubbed in one of them must not be left to the next.
 */
const inOneWorld = { isolate: false, unstubGlobals: true, unstubEnvs: true };

const pageTests = ['{app,page-modules}/**/*.test.{ts,tsx}'];

/** Begun last, one of these would keep everybody waiting for it alone. */
const LONG = /app\/nonsense-answers\/|e2e\/(?:every-screen|duels|peers|teams|interrupted-installs)\.test/;

/** Known durations set the order, too, but a fresh clone knows none. */
class LongFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isLong = ({ moduleId }: TestSpecification) => Number(LONG.test(moduleId));
    return (await super.sort(files)).sort((one, other) => isLong(other) - isLong(one));
  }
}

export default defineConfig({
  test: {
    sequence: { sequencer: LongFirst },
    projects: [
      {
        test: {
          name: 'unit',
          include: ['{shared,desktop,service}/**/*.test.ts'],
          exclude: pageTests,
          ...timeouts,
          ...inOneWorld,
        },
      },
      {
        test: {
          name: 'page',
          include: pageTests,
          setupFiles: 'page-modules/kit/testing/own-page.ts',
          isolate: false,
          ...timeouts,
        },
      },
      {
        test: {
          name: 'e2e',
          // A TV's page brings its style sheet along.
          css: true,
          include: ['e2e/**/*.test.ts'],
          setupFiles: 'e2e/each-file.ts',
          isolate: false,
          // Whatever a test starts is its own, and an application keeps about two processors busy.
          maxWorkers: '50%',
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
