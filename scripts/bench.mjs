// Runs the benchmarks in bench/: all of them, or those whose name contains the argument.
import { buildStale } from './build.mjs';
import { root, setUp } from './setup.mjs';

setUp();
await buildStale();

process.env.QUILLMOOR_BENCH = process.argv[2] ?? '';

// The benchmarks use the helpers of e2e/, which only work inside of Vitest.
const { startVitest } = await import('vitest/node');
const vitest = await startVitest('test', [], {
  config: false,
  root,
  watch: false,
  include: ['bench/run.ts'],
  disableConsoleIntercept: true,
  reporters: ['minimal'],
});
await vitest.close();
