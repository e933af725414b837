import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
import { patience } from './e2e/patience.mjs';

const timeouts = {
  testTimeout: 2 * patience(),
  hookTimeout: 2 * patience(),
  expect: { poll: { timeout: patience() } },
};

/**
 * Test files that run in the same worker share their modules, because loading the service takes much longer than most
 * of its tests. Stubbed globals and variables are reset after each test.
 */
const inOneWorld = { isolate: false, unstubGlobals: true, unstubEnvs: true };

/** These files take longest. They start first, so that the run doesn't end with waiting for a single one. */
const LONG = /app\/nonsense-answers\/|e2e\/(?:every-screen|duels|peers|teams|interrupted-installs)\.test/;

/** Needed for fresh clones: Vitest only sorts by duration after a first run. */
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
          ...timeouts,
          ...inOneWorld,
        },
      },
      {
        test: {
          name: 'page',
          include: ['{app,page-modules}/**/*.test.{ts,tsx}'],
          setupFiles: 'page-modules/kit/testing/own-page.ts',
          isolate: false,
          ...timeouts,
        },
      },
      {
        test: {
          name: 'e2e',
          // Needed for the pages of TVs, which contain their style sheets.
          css: true,
          include: ['e2e/**/*.test.ts'],
          setupFiles: 'e2e/each-file.ts',
          isolate: false,
          // Each test starts its own service, and an application keeps about two processors busy.
          maxWorkers: '50%',
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
